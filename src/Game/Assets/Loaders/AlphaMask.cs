using Orvane.Engine;

namespace Orvane;

/// <summary>
/// The transparency of a sprite as a picture of its own, from the bundle beside the sprite's. While it is on, the sprite is
/// drawn with a material that has room for it.
/// </summary>
public sealed class AlphaMask
{
    const string MASK_TEX_SUFFIX = "_mask", First = "_AlphaTexR", Second = "_AlphaTexR2";

    /// <summary>Which shader takes a mask in the place of which, and whether it can take one beside the mask that is there.</summary>
    static readonly Dictionary<string, (string Target, string? Beside)> shaders = new()
    {
        ["Sprites/Default"] = ("Sprites/AlphaMask", null),
        ["Sprites/AlphaMask"] = ("Sprites/AlphaMask", "Sprites/AlphaMask 2"),
        ["UI/Default"] = ("UI/AlphaMask", null),
        ["UI/DefaultETC1"] = ("UI/AlphaMask", null),
        ["UI/AlphaMask"] = ("UI/AlphaMask", "UI/AlphaMask 2"),
        ["UI/AlphaMask 2"] = ("UI/AlphaMask 2", null),
        ["UI/Grayscale + AlphaMask"] = ("UI/Grayscale + AlphaMask", "UI/Grayscale + AlphaMask 2"),
        ["UI/Grayscale + AlphaMask 2"] = ("UI/Grayscale + AlphaMask 2", null),
        ["UI/Overlay Additive"] = ("UI/Overlay Additive Mask", null),
        ["UI/Overlay Additive Mask"] = ("UI/Overlay Additive Mask", null),
        ["UI Extensions/SoftMaskShader"] = ("UI/SoftAlphaMask", null),
        ["UI/SoftAlphaMask"] = ("UI/SoftAlphaMask", null),
    };

    readonly ISpriteRenderable renderable;
    readonly Material? originalMat;
    readonly AssetLoan texture;

    AlphaMask(ISpriteRenderable renderable, Material? originalMat, AssetLoan texture) =>
        (this.renderable, this.originalMat, this.texture) = (renderable, originalMat, texture);

    /// <summary>Puts a sprite's mask on; none when the sprite has no mask, or when the shader in use has no room for one.</summary>
    public static AlphaMask? Put(ISpriteRenderable renderable, string spriteBundleName, string spriteAssetName)
    {
        var (bundle, asset) = GetAlphaMaskAssetPath(spriteBundleName, spriteAssetName);
        if (OrvAssetBundle.LoadAsset<Texture>(bundle, asset, isIgnoreError: true) is not { } texture)
            return null;
        var loan = new AssetLoan(texture, bundle, asset);
        var original = renderable.GetGraphic()?.Material ?? renderable.GetSpriteRenderer()?.Material;
        string shader = original?.Shader ?? "Sprites/Default";
        if (!shaders.TryGetValue(shader, out var target))
        {
            OrvDebug.LogWarning($"[UIUnitImage] Assigned shader not supported ({shader})");
            loan.GiveBack();
            return null;
        }
        var other = target.Beside == null ? null : original?.GetTexture(First);
        var material = new Material(other == null ? target.Target : target.Beside!);
        if (original != null)
            material.CopyPropertiesFrom(original);
        if (other != null)
        {
            material.SetTexture(Second, other);
            material.SetTextureOffset(Second, original!.GetTextureOffset(First));
            material.SetTextureScale(Second, original.GetTextureScale(First));
        }
        material.SetTexture(First, texture);
        Apply(renderable, material);
        return new(renderable, original, loan);
    }

    /// <summary>A mask lies in a bundle called like the sprite's, with the suffix before the variant's.</summary>
    public static (string Bundle, string Asset) GetAlphaMaskAssetPath(string bundleName, string assetName)
    {
        int end = bundleName.EndsWith(".hd", StringComparison.Ordinal) || bundleName.EndsWith(".sd", StringComparison.Ordinal) ? 3 : 0;
        return (bundleName[..^end] + MASK_TEX_SUFFIX + bundleName[^end..], assetName + MASK_TEX_SUFFIX);
    }

    public void Remove()
    {
        Apply(renderable, originalMat);
        texture.GiveBack();
    }

    static void Apply(ISpriteRenderable renderable, Material? material)
    {
        if (renderable.GetGraphic() is { } graphic)
            graphic.Material = material;
        else if (renderable.GetSpriteRenderer() is { } renderer)
            renderer.Material = material;
    }
}
