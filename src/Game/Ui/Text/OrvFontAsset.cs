/*
 * Wraps a font and keeps one FontAssetData for each fallback path that GetFallback is asked for.
 * Making one loads nothing; Load must be called before IsHaveCharacter can find a letter. Unload
 * lets go of the font but allows another Load, while Dispose rules that out for good. Destroy
 * disposes all of them and leaves the main font alone.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Localize;

namespace Orvane.UI;

/// <summary>A font with the paths of the fonts that stand in for its missing letters; those are loaded only when somebody asks.</summary>
public sealed class OrvFontAsset(FontAsset font) : Asset
{
    /// <summary>One such font: "$AB:" and its place in a bundle, or a path among the resources.</summary>
    public sealed class FontAssetData(string path) : IDisposable
    {
        bool m_isValid = true, wasAskedFor;

        public FontAsset? loadedFontAsset { get; private set; }

        bool IsInBundle => LanguageManager.GetAssetType(path) == LanguageManager.AssetType.AssetBundle;

        public FontAsset? Load()
        {
            if (!m_isValid)
                return null;
            // Set before the attempt, so IsInitialized is true even if no font was found. A failed
            // attempt is not remembered, and the next call tries again.
            wasAskedFor = true;
            return loadedFontAsset ??= IsInBundle ? OrvAssetBundle.LoadFromPath<FontAsset>(path) : Resources.Load<FontAsset>(path);
        }

        public void Unload()
        {
            // Only a font from a bundle is handed back; for one from the resources just the
            // reference is dropped.
            if (IsLoaded() && IsInBundle)
                OrvAssetBundle.TryUnloadFromPath(path, loadedFontAsset);
            loadedFontAsset = null;
        }

        public void Dispose()
        {
            Unload();
            m_isValid = wasAskedFor = false;
        }

        public bool IsLoaded() => loadedFontAsset != null;

        public bool IsInitialized() => wasAskedFor;

        /// <summary>
        /// A path among the resources is ready at once; one in a bundle must be readable as such,
        /// and its bundle must have finished loading.
        /// </summary>
        public bool IsReady() => m_isValid
            && (!IsInBundle || OrvAssetBundle.ParseAsAssetBundlePath(path, out var bundle, out _, out _) && OrvAssetBundle.IsLoadingDoneForBundle(bundle));

        public bool IsHaveCharacter(int c)
        {
            if (!wasAskedFor)
                OrvDebug.LogWarning("[OrvFontAsset] Font asset not initialized yet, make sure you load the asset first");
            return loadedFontAsset?.Has(c) == true;
        }
    }

    public readonly List<string> fallbackBundleFontAssets = [];

    readonly Dictionary<string, FontAssetData> m_fallbackBundleFontAssets = [];

    public FontAsset Font => font;

    public FontAssetData GetFallback(string path) =>
        m_fallbackBundleFontAssets.TryGetValue(path, out var known) ? known : m_fallbackBundleFontAssets[path] = new(path);

    public override void Destroy()
    {
        foreach (var fallback in m_fallbackBundleFontAssets.Values)
            fallback.Dispose();
        m_fallbackBundleFontAssets.Clear();
    }
}
