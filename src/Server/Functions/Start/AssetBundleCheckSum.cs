/*
 * Answers with a manifest that joins the checksums and sizes in the backend's bundle list to the
 * loading patterns of a new ServerOnlyData.
 */
using Orvane.AssetBundle;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Which bundles there are, and when they are needed. One set serves every platform and screen.</summary>
[Answers("AssetBundleCheckSum")]
sealed class AssetBundleCheckSum : ServerFunction
{
    protected override void Run()
    {
        var (list, when) = (Backend.Files.Bundles, new ServerOnlyData());
        // The patterns come from the HD fields alone and are spread into new collections, while
        // the checksums and sizes are assigned just as the list holds them.
        Reply["manifest"] = new OrvAssetBundleManifest
        {
            checksums = list.checksums,
            zipChecksums = list.zipChecksums,
            filesizesKB = list.filesizesKB,
            initialRequiredPatterns = [.. when.initialRequiredListHD],
            initialBlackListPatterns = [.. when.initialBundleBlackListHD],
            ignoreBlackListPatterns = [.. when.ignoreBundleBlackListHD],
            initialPriorityPatterns = [.. when.initialPriorityListHD],
            skinPattern = when.skinsHD,
            skinIdentifier = when.skinsIdentifier,
        };
    }
}
