using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>How each thing the game counts is named and drawn.</summary>
public sealed class SpecTypeSettings
{
    public sealed class SettingData
    {
        public SpecType specType;
        /// <summary>Whether gains fly up to the status bar.</summary>
        public bool isCanFlyup;
        /// <summary>Terms of the localization table.</summary>
        public string name = "";
        public string description = "";
        public Color color = Color.White;
        public OrvAssetSprite? spriteAsset;
        /// <summary>Shown when the player need not pay this price, such as an ad that a pass skips.</summary>
        public OrvAssetSprite? notNeededSpriteAsset;
    }

    /// <summary>Lies beside the data files, but comes with the game only.</summary>
    public const string FileName = "SpecTypeSettings.json";

    public SettingData?[]? settings;

    /// <summary>The table that came with the game; without it things go by their own names.</summary>
    public static SpecTypeSettings Load()
    {
        string path = FileStore.StreamPath(FileName);
        return File.Exists(path) ? FullSerializerUtil.Deserialize<SpecTypeSettings>(File.ReadAllText(path))! : new();
    }

    public SettingData? GetSetting(SpecType specType)
    {
        foreach (var setting in settings ?? [])
            if (setting?.specType == specType)
                return setting;
        return null;
    }
}
