using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// The transparency of a sprite as a picture of its own, from the bundle beside the sprite's. While it is on, the sprite is
/// drawn with a material that has room for it.
/// </summary>
public sealed partial class OrvAssetSpriteRenderer
{
    public const string MASK_TEX_SUFFIX = "_mask";

    const string First = "_AlphaTexR", Second = "_AlphaTexR2";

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

    static OrvAssetSpriteRenderer() => RestartHelper.AtEveryRestart(alphaMaskCacheManager.OnRestart);

    public static MaterialCacheManager alphaMaskCacheManager { get; } = new();

    /// <summary>
    /// Puts a sprite's mask on; false when the sprite has none, or when a picture's shader has no room for one.
    /// What it hands out goes back into <see cref="UnloadAlphaMask"/>.
    /// </summary>
    public static bool SetAlphaMask(string spriteBundleName, string spriteAssetName, ISpriteRenderable renderable,
        out Material? originalMat, out Texture? loadedMaskTex)
    {
        originalMat = GetOriginalMaterial(renderable);
        loadedMaskTex = GetAlphaMaskTexture(spriteBundleName, spriteAssetName);
        if (loadedMaskTex == null)
            return false;
        if (ShaderFor(originalMat, renderable.IsSpriteRenderer()) is not { } shader)
        {
            UnloadAlphaMask(spriteBundleName, spriteAssetName, null, null, loadedMaskTex);
            loadedMaskTex = null;
            return false;
        }
        var material = alphaMaskCacheManager.GetCachedMaterial(spriteBundleName, spriteAssetName, shader) ?? MakeMasked(shader, originalMat!, loadedMaskTex);
        alphaMaskCacheManager.CacheMaterial(spriteBundleName, spriteAssetName, shader, material);
        Apply(renderable, material);
        return true;
    }

    public static void UnloadAlphaMask(string spriteBundleName, string spriteAssetName, ISpriteRenderable? renderable,
        Material? originalMat, Texture? loadedAlphaMask)
    {
        GetAlphaMaskAssetPath(spriteBundleName, spriteAssetName, out string bundle, out string asset);
        if (loadedAlphaMask is { IsDestroyed: false })
            OrvAssetBundle.UnloadAsset(loadedAlphaMask, bundle, asset);
        if (renderable == null)
            return;
        alphaMaskCacheManager.UncacheMaterial(spriteBundleName, spriteAssetName, GetOriginalMaterial(renderable)?.Shader);
        Apply(renderable, originalMat);
    }

    public static Material? GetOriginalMaterial(ISpriteRenderable renderable) =>
        renderable.IsSpriteRenderer() ? renderable.GetSpriteRenderer()?.Material ?? CommonUtil.DefaultSpriteMaterial : renderable.GetGraphic()?.Material;

    /// <summary>Most sprites have no mask, so a missing one is no error.</summary>
    public static Texture? GetAlphaMaskTexture(string requestBundleName, string requestAssetName)
    {
        GetAlphaMaskAssetPath(requestBundleName, requestAssetName, out string bundle, out string asset);
        return OrvAssetBundle.LoadAsset<Texture>(bundle, asset, isIgnoreError: true);
    }

    /// <summary>A mask lies in a bundle called like the sprite's, with the suffix before the variant's.</summary>
    public static void GetAlphaMaskAssetPath(string requestBundleName, string requestAssetName, out string maskBundleName, out string maskAssetName)
    {
        int end = Path.GetExtension(requestBundleName) is ".hd" or ".sd" ? 3 : 0;
        (maskBundleName, maskAssetName) = (requestBundleName[..^end] + MASK_TEX_SUFFIX + requestBundleName[^end..], requestAssetName + MASK_TEX_SUFFIX);
    }

    /// <summary>A sprite in the world gets the plain mask whatever it was drawn with.</summary>
    static string? ShaderFor(Material? current, bool isInWorld)
    {
        if (current != null && shaders.TryGetValue(current.Shader, out var known))
            return known.Beside != null && current.GetTexture(First) != null ? known.Beside : known.Target;
        string family = isInWorld ? "Sprites" : "UI";
        OrvDebug.LogWarning(current == null ? "Material not assigned"
            : $"[UIUnitImage] Assigned shader not supported ({current.Shader})Currently only supporting {family}/AlphaMask and {family}/Default");
        return isInWorld ? "Sprites/AlphaMask" : null;
    }

    static Material MakeMasked(string shader, Material original, Texture mask)
    {
        var material = new Material(shader);
        material.CopyPropertiesFrom(original);
        if (shaders.GetValueOrDefault(original.Shader).Beside == shader)
        {
            material.SetTexture(Second, original.GetTexture(First));
            material.SetTextureOffset(Second, original.GetTextureOffset(First));
            material.SetTextureScale(Second, original.GetTextureScale(First));
        }
        material.SetTexture(First, mask);
        return material;
    }

    static void Apply(ISpriteRenderable renderable, Material? material)
    {
        if (renderable.IsSpriteRenderer())
            renderable.GetSpriteRenderer()?.Material = material;
        else
            renderable.GetGraphic()?.Material = material;
    }

    /// <summary>One material for all who mask the same sprite with the same shader, so that they are drawn in one go.</summary>
    public sealed class MaterialCacheManager
    {
        readonly Dictionary<(string?, string?, string?), Material> cachedAlphaMasks = [];

        public Material? GetCachedMaterial(string? spriteBundleName, string? spriteAssetName, string? shaderName) =>
            cachedAlphaMasks.GetValueOrDefault((spriteBundleName, spriteAssetName, shaderName));

        public void CacheMaterial(string? spriteBundleName, string? spriteAssetName, string? shaderName, Material material) =>
            cachedAlphaMasks[(spriteBundleName, spriteAssetName, shaderName)] = material;

        public void UncacheMaterial(string? spriteBundleName, string? spriteAssetName, string? shaderName) =>
            cachedAlphaMasks.Remove((spriteBundleName, spriteAssetName, shaderName));

        public void OnRestart() => cachedAlphaMasks.Clear();
    }
}
