using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Localize;

/// <summary>The languages that the game speaks, and the change from one to another, for which it starts anew.</summary>
public static class LanguageManager
{
    public enum AssetType
    {
        None = 0,
        AssetBundle = 1,
        Resources = 2,
    }

    public const string s_AssetBundlePrefix = "$AB:";

    public static AssetType GetAssetType(string fullPath) =>
        fullPath.StartsWith(s_AssetBundlePrefix, StringComparison.Ordinal) ? AssetType.AssetBundle : AssetType.Resources;

    public static string GetAssetPath(string fullPath) => GetAssetType(fullPath) == AssetType.AssetBundle ? fullPath[s_AssetBundlePrefix.Length..] : fullPath;

    public static string GetCurrentLanguage() => LocalizationTable.CurrentLanguage;

    public static string GetCurrentLanguageCode() => LocalizationTable.CurrentLanguageCode;

    /// <summary>Those that have texts; the server's texts may bring more.</summary>
    public static List<string> GetAllLanguages() => [.. LocalizationTable.Languages];

    public static int GetLanguageCount() => LocalizationTable.Languages.Count();

    /// <summary>False when that is the language already, or none that the game speaks.</summary>
    public static bool SetLanguage(string language)
    {
        if (language == GetCurrentLanguage())
            return false;
        if (!LocalizationTable.SetLanguage(language))
        {
            OrvDebug.LogWarning("[LanguageManager] Language not supported: " + language);
            return false;
        }
        StaticDataService.GetInstance<LocalizationDataModel>().Reset();
        MetaManager.ForceReloadGame();
        return true;
    }

    /// <summary>As its own speakers write it.</summary>
    public static string? GetLanguageDisplayName(string language)
    {
        if (language is "English (United States)" or "French" or "German" or "Italian (Italy)" or "Japanese" or "Korean" or "Russian" or "Spanish (Spain)")
            return ScriptLocalization.Get("Languages/" + language.Split(' ')[0]);
        Log.Error("[LanguageManager] Language not supported: " + language);
        return null;
    }
}
