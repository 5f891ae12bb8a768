/*
 * Keeps each override as text in the device's shared preferences, under a key of its own. Reads
 * end in Get, where a missing key becomes empty text, and writes end in Set, so callers test for
 * emptiness rather than null. The bundle mode and variant are kept as enum member names and
 * interpreted only when read. Nothing here calls the preferences' Save.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>A developer's overrides, kept on the device. The game itself asks for the two backend paths only.</summary>
public static class AdminSettings
{
    /// <summary>
    /// Stored by name, so renaming a member orphans values already on devices, while its number is
    /// not what gets written.
    /// </summary>
    public enum AssetBundleMode
    {
        Simulator = 0,
        MatchBackend = 1,
    }

    public enum AssetBundleVariant
    {
        HD = 0,
        SD = 1,
    }

    public const string ASSET_BUNDLE_MODE = "ASSET_BUNDLE_MODE";
    public const string ASSET_BUNDLE_VARIANT = "ASSET_BUNDLE_VARIANT";
    public const string BACKEND_PATH = "BACKEND_PATH";
    public const string STAGING_BACKEND_PATH = "STAGING_BACKEND_PATH";
    public const string BACKEND_URL = "BACKEND_URL";
    public const string P4_PATH = "P4_PATH";
    public const string DEFAULT_ENV = "development";
    public const string ENV = "ENV";
    public const string LOCAL_LAMBDA = "LAMBDA_LOCAL";
    public const string BACKEND = "BACKEND";
    public const string DEVICE_ID = "LOGIN_ID";
    public const string GAMECENTER_ID = "GAMECENTER_ID";
    public const string NEW_INSTALL = "NEW_INSTALL";
    public const string LOCAL_DB_PATH = "LOCAL_DB_PATH";

    const string AB_OVERRIDE = "SETTING_AB_OVERRIDE", REDIS_PATH = "SETTINGS_REDIS";

    /// <summary>
    /// Missing and empty both mean Simulator; a stored "MatchBackend" goes through the parser and
    /// gives MatchBackend.
    /// </summary>
    public static AssetBundleMode GetAssetBundleMode() =>
        Get(ASSET_BUNDLE_MODE) is { Length: > 0 } name ? EnumUtil.ParseEnum<AssetBundleMode>(name) : AssetBundleMode.Simulator;

    public static void SetAssetBundleMode(string mode) => Set(ASSET_BUNDLE_MODE, mode);

    /// <summary>
    /// A missing key means HD, but once the key exists only the exact text "HD" does: "SD", "hd"
    /// and empty text all give false.
    /// </summary>
    public static bool IsAssetBundleHD() => !Preferences.Shared.Has(ASSET_BUNDLE_VARIANT) || Get(ASSET_BUNDLE_VARIANT) == nameof(AssetBundleVariant.HD);

    /// <summary>Another variant means other files, so the next start checks them all.</summary>
    public static void SetAssetBundleVariant(string variant)
    {
        // Get answers empty text for a missing key, so Has is needed to tell "never set" from "set
        // to empty". The first call therefore always stores and forces the check, even for "HD",
        // which was already in effect.
        if (Preferences.Shared.Has(ASSET_BUNDLE_VARIANT) && Get(ASSET_BUNDLE_VARIANT) == variant)
            return;
        Set(ASSET_BUNDLE_VARIANT, variant);
        Preferences.Shared.SetInt("FORCE_CHECK_MD5", 1);
    }

    public static string GetBackendUri() => Get(BACKEND_URL);
    public static void SetBackendUri(string uri) => Set(BACKEND_URL, uri);

    public static string GetBackendPath() => Get(BACKEND_PATH);
    public static void SetBackendPath(string path) => Set(BACKEND_PATH, path);

    public static string GetStagingBackendPath() => Get(STAGING_BACKEND_PATH);
    public static void SetStagingBackendPath(string path) => Set(STAGING_BACKEND_PATH, path);

    public static string GetABOverride() => Get(AB_OVERRIDE);
    public static void SetABOverride(string text) => Set(AB_OVERRIDE, text);

    public static string GetLocalDbPath() => Get(LOCAL_DB_PATH);
    public static void SetLocalDbPath(string path) => Set(LOCAL_DB_PATH, path);

    public static string GetLocalRedisPath() => Get(REDIS_PATH);
    public static void SetLocalRedisPath(string path) => Set(REDIS_PATH, path);

    /// <summary>The working copy of the sources; the command line goes before what is kept.</summary>
    public static string GetPerforcePath() => CommandLine.GetArg(CommandLine.ARG_PERFORCE_PATH) ?? Get(P4_PATH);
    public static void SetPerforcePath(string path) => Set(P4_PATH, path);

    /// <summary>
    /// Null when no root is known, so that callers never get a bare relative "ZIR". An empty
    /// command line argument also ends here, because ?? passes over null only.
    /// </summary>
    public static string? GetZirPath() => GetPerforcePath() is { Length: > 0 } root ? FileUtil.PathCombine(root, "ZIR") : null;

    static string Get(string key) => Preferences.Shared.GetString(key) ?? "";

    static void Set(string key, string value) => Preferences.Shared.SetString(key, value);
}
