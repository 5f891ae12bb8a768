using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// How bundles, their variants and their files are called. Data may name either variant of a bundle; the layer always
/// works on the one that suits this device.
/// </summary>
public static partial class OrvAssetBundle
{
    public enum VariantType { None = 0, HD = 1, SD = 2 }

    public const int LOW_SYSTEM_MEMORY_SIZE_THRESHOLD = 768;

    /// <summary>The variants are bundles of their own, whose names differ in the suffix.</summary>
    public const bool IS_VARIANT_UNIQUE_NAME = true;

    static int lowSystemMemorySizeThresholdParam_ = LOW_SYSTEM_MEMORY_SIZE_THRESHOLD;
    static bool? isLowMemory;

    /// <summary>Where downloaded bundles lie; a bundle's name follows directly. Taking none leads back to the usual place.</summary>
    [AllowNull]
    public static string BundleRootPath
    {
        get => field ?? DataPath.persistentDataPath + "/AssetBundles/";
        set;
    }

    /// <summary>Where the bundles lie that came with the game.</summary>
    public static string BundleRootPathStream => DataPath.streamingDataPath + "/AssetBundles/";

    /// <summary>The variant that this run uses. Every computer has screen and memory enough for HD, whatever the window's size.</summary>
    public static VariantType Variant { get; set; } = VariantType.HD;

    public static bool IsHD() => Variant != VariantType.SD;

    /// <summary>In megabytes; a new value lets <see cref="IsLowMemory"/> decide again.</summary>
    public static int lowSystemMemorySizeThreshold
    {
        get => lowSystemMemorySizeThresholdParam_;
        set
        {
            lowSystemMemorySizeThresholdParam_ = value;
            isLowMemory = null;
        }
    }

    public static bool IsLowMemory() => isLowMemory ??= Device.MemoryMegabytes <= lowSystemMemorySizeThreshold;

    public static string GetPlatformName() => Device.Platform;

    /// <summary>The folder that a server keeps a system's bundles in; none for a system that it has none for.</summary>
    public static string? GetPlatformForAssetBundles(OSPlatform platform) => platform.ToString().ToUpperInvariant() switch
    {
        "OSX" => "OSX",
        "WINDOWS" => "Windows",
        "LINUX" => "Linux",
        "IOS" => "iOS",
        "ANDROID" => "Android",
        "BROWSER" => "WebGL",
        _ => null,
    };

    /// <summary>The address that records of downloads are found by, whatever server a file comes from. A bundle's name follows directly.</summary>
    public static string BackendURLFixed => BundlesAt(OrvRestAPI.backendWeightedPaths.GetBackendUrl(true, null, false));

    /// <summary>The same at a server chosen by weight, if possible not the one that has just failed.</summary>
    public static string BackendURLDownload(string? urlToAvoid = null) => BundlesAt(OrvRestAPI.backendWeightedPaths.GetBackendUrl(false, urlToAvoid, false));

    static string BundlesAt(string server) => $"{server}/assetbundles/{GetPlatformName()}/";

    public static string? GetVariantName(VariantType variantType) => variantType switch
    {
        VariantType.HD => "hd",
        VariantType.SD => "sd",
        _ => null,
    };

    public static string GetVariantAssetBundleNameExtension() => IsHD() ? ".hd" : ".sd";

    /// <summary>The name of a bundle's variant for this device.</summary>
    public static string? GetVariantAssetBundleName(string? bundleName)
    {
        if (string.IsNullOrEmpty(bundleName))
            return null;
        return bundleName.EndsWith(IsHD() ? ".sd" : ".hd", StringComparison.Ordinal)
            ? bundleName[..^3] + GetVariantAssetBundleNameExtension()
            : bundleName;
    }

    /// <summary>What an asset is called in that bundle: outside HD bundles, names end in the variant's.</summary>
    public static string? GetVariantAssetName(string? bundleName, string? originalAssetName)
    {
        if (string.IsNullOrEmpty(bundleName) || string.IsNullOrEmpty(originalAssetName))
            return originalAssetName;
        string? ending =
            bundleName.EndsWith(".lowres", StringComparison.Ordinal) ? "_lowres" :
            !IsHD() && (bundleName.EndsWith(".hd", StringComparison.Ordinal) || bundleName.EndsWith(".sd", StringComparison.Ordinal)) ? "_sd" :
            null;
        return ending == null || originalAssetName.Contains(ending, StringComparison.Ordinal) ? originalAssetName : originalAssetName + ending;
    }

    /// <summary>The small bundle that is shown while the right one is on its way.</summary>
    public static string? GetLowResBundleName(string? bundleName)
    {
        if (string.IsNullOrEmpty(bundleName))
            return null;
        if (!bundleName.EndsWith(".hd", StringComparison.Ordinal) && !bundleName.EndsWith(".sd", StringComparison.Ordinal))
            return bundleName;
        return (bundleName[..^3] + "_lowres.lowres").Replace("_zip/", "_lowres_zip/");
    }

    /// <summary>
    /// The file to load a bundle from: a sound downloaded copy, else the one that came with the game, else none.
    /// A missing one is reported and fetched again when the caller wants that.
    /// </summary>
    public static string? GetBundleLoadPath(string? variantName, bool isTriggerFileCheckOnError = false)
    {
        if (IsBundleFileName(variantName))
        {
            string downloaded = BundleRootPath + variantName, shipped = BundleRootPathStream + variantName;
            if (bundleDownloader.IsDownloaded(variantName) && FileUtil.FileExists(downloaded, false))
                return downloaded;
            if (FileUtil.FileExists(shipped, true))
                return shipped;
        }
        if (isTriggerFileCheckOnError)
        {
            Log.Error("[OrvAssetBundle] AssetBundle not found: " + variantName);
            if (IsBundleFileName(variantName))
                bundleDownloader.TriggerFileChecksOnLoad(variantName);
        }
        return null;
    }

    /// <summary>Names come from data and servers; one that leads out of the bundle folder is no bundle's.</summary>
    public static bool IsBundleFileName([NotNullWhen(true)] string? name) =>
        !string.IsNullOrEmpty(name) && !Path.IsPathRooted(name) && !name.Contains(':') && !name.Contains('\0')
        && !name.Split('/', '\\').Contains("..");
}
