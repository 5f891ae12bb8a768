using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.AssetBundle;

/// <summary>One object of an asset. A sheet has its sprites, most others only themselves.</summary>
public readonly record struct AssetPart(string Name, object Asset)
{
    internal bool Is<T>(string name) => Asset is T && Name.Equals(name, StringComparison.OrdinalIgnoreCase);
}

/// <summary>
/// What a bundle's name stands for: a file of pictures, fonts and texts, templates that are built in code, or both.
/// Records and materials lie in it as JSON texts.
/// </summary>
public sealed class BundleContent
{
    BundleFile? file;

    BundleContent(string name, BundleFile? file) => (Name, this.file) = (name, file);

    public string Name { get; }

    /// <summary>None when there is nothing of this name, or when its file is damaged.</summary>
    public static BundleContent? Open(string name, string? path)
    {
        var file = path == null ? null : Bundles.Open(name, path);
        return file != null || Templates.HasBundle(name) ? new(name, file) : null;
    }

    /// <summary>False while a bundle of both kinds has only its templates. Its file is taken in as soon as it has come.</summary>
    public bool IsWhole()
    {
        if (file == null && OrvAssetBundle.GetBundleLoadPath(Name) is { } path)
            file = Bundles.Open(Name, path);
        return file != null || !OrvAssetBundle.bundleDownloader.IsHasAssetBundle(Name);
    }

    public bool Contains(string asset) => file?.Contains(asset) == true || Templates.Known.Contains((Name.ToLowerInvariant(), asset.ToLowerInvariant()));

    /// <summary>Whatever the asset has of a type; of other things than sprites, the one part that is asked for.</summary>
    public IEnumerable<AssetPart> Read(Type type, string asset, string part)
    {
        if (type == typeof(Sprite))
            return file?.GetSprites(asset).Where(IsSound).Select(sprite => new AssetPart(sprite.Name, sprite)) ?? [];
        return ReadOne(type, part == asset ? asset : $"{asset}/{part}") is { } found ? [new(part, found)] : [];
    }

    /// <summary>Does on another thread what takes long, so that reading the asset holds no frame up.</summary>
    public Task Prepare(Type type, string asset) =>
        file == null ? Task.CompletedTask :
        type == typeof(Sprite) ? file.GetSpritesAsync(asset) :
        type == typeof(Texture) && FindTexture(asset) is { } texture ? Task.Run(texture.Decode) :
        Task.CompletedTask;

    public void Close()
    {
        if (file != null)
            Bundles.Close(file);
    }

    object? ReadOne(Type type, string name) =>
        type == typeof(GameObject) ? Templates.Find(Name, name) :
        type == typeof(Texture) ? FindTexture(name) :
        type == typeof(FontAsset) ? file?.GetFont(name) is { } font ? FontAsset.Of(font) : null :
        type == typeof(byte[]) ? file?.GetBytes(name) :
        file?.GetText(name) is not { } text ? null :
        type == typeof(string) ? text :
        type == typeof(Material) ? FullSerializerUtil.Deserialize<MaterialRecipe>(text)?.Make(FindTexture) :
        FullSerializerUtil.Deserialize(type, text);

    static bool IsSound(Sprite sprite) => !sprite.Texture.IsDecoded || sprite.Texture.Image != null;

    Texture? FindTexture(string name) =>
        file?.Textures.FirstOrDefault(texture => texture.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? file?.GetSprite(name)?.Texture;
}

/// <summary>How a material is written down. Its textures lie in the same bundle.</summary>
sealed class MaterialRecipe
{
    public string shader = Material.Default.Shader;
    public Dictionary<string, float> numbers = [];
    public Dictionary<string, Color> colors = [];
    public Dictionary<string, string> textures = [];

    public Material Make(Func<string, Texture?> find)
    {
        var material = new Material(shader);
        foreach (var (name, value) in numbers)
            material.SetFloat(name, value);
        foreach (var (name, value) in colors)
            material.SetColor(name, value);
        foreach (var (name, value) in textures)
            material.SetTexture(name, find(value));
        return material;
    }
}
