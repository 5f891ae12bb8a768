/*
 * Looks up options in the command line of the running process, where the value of an option is the
 * argument right after its name. The constants are the exact names, with the plus sign. Nothing is
 * cached: each call reads the arguments again.
 */
namespace Orvane.Util;

/// <summary>Options that the program was started with, each followed by its value.</summary>
public static class CommandLine
{
    public const string ARG_BACKEND_PATH = "+backendPath";
    public const string ARG_BUILD_LOCATION = "+buildlocation";
    public const string ARG_BUILDER_PLATFORM = "+builderPlatform";
    public const string ARG_PERFORCE_PATH = "+perforcePath";
    public const string ARG_IMAGEMAGICK_BIN_PATH = "+imageMagickBinPath";
    public const string ARG_IS_BUILD_VARIANT = "+isBuildVariant";
    public const string ARG_IS_FORCE_REBUILD_VARIANT = "+isForceRebuildVariant";
    public const string ARG_IS_BUILD_ASSETBUNDLE = "+isBuildAssets";
    public const string ARG_IS_BUILD_INIT_ASSETS_ONLY = "+isBuildInitAssets";
    public const string ARG_IS_SAVE_ORVMETA = "+isSaveOrvMeta";
    public const string ARG_IS_QA_BUILD = "+isQABuild";
    public const string ARG_IS_ZIP = "+isZip";
    public const string ARG_IS_SERVER_DATA = "+isServerData";
    public const string ARG_DEV_BUILD = "+isDevBuild";
    public const string ARG_EXPORT_TEST_EVENTS = "+exportTestEvents";
    public const string ARG_ANDROID_KEYSTORE_NAME = "+androidKeyStoreName";
    public const string ARG_ANDROID_KEYALIAS_NAME = "+androidKeyAliasName";
    public const string ARG_ANDROID_BUNDLE_VERSION_CODE = "+androidBundleVersionCode";
    public const string ARG_ANDROID_SDK_PATH = "+androidSdkPath";
    public const string ARG_ANDROID_BUILD_APP_BUNDLE = "+androidBuildAppBundle";
    public const string ARG_ANDROID_ARTIFACT_NAME = "+androidArtifactName";
    public const string ARG_LINUX_ARTIFACT_PATH = "+gameServerBuildPath";
    public const string ARG_LINUX_ARTIFACT_NAME = "+gameServerArtifactName";

    /// <summary>
    /// Gives null when the name is absent or is the last argument. Names are compared whole and
    /// with letter case, and the first match wins. For "+isZip true" the result is "true". The next
    /// argument is returned whatever it is, so "+isZip +isQABuild" gives "+isQABuild" for the first
    /// name, and an option must not be passed without its value.
    /// </summary>
    public static string? GetArg(string argName)
    {
        var arguments = Environment.GetCommandLineArgs();
        int index = Array.IndexOf(arguments, argName);
        return index >= 0 && index + 1 < arguments.Length ? arguments[index + 1] : null;
    }

    /// <summary>
    /// One argument to a line, each line ended by a line break; the first is the program itself.
    /// </summary>
    public static string GetAllArgs() => string.Concat(Environment.GetCommandLineArgs().Select(argument => argument + "\n"));
}
