using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>A guild's sign: a shield and what is painted on it.</summary>
public sealed class GuildIcon
{
    static string? pattern;

    static GuildIcon() => RestartHelper.AtEveryRestart(static () => pattern = null);

    string? background;
    string? foreground;

    public GuildIcon(string? iconID) => SetIconID(iconID);

    public string? iconID { get; private set; }

    /// <summary>Finds the two halves of an id.</summary>
    public static string IconIDPattern => pattern ??= $@"(\w+){GuildsData.GetData()?.iconDelimiter}(\w+)";

    public void SetIconID(string? iconID)
    {
        this.iconID = iconID;
        ParseIconID(iconID, out background, out foreground);
    }

    public void SetIconID(GuildsData.GuildIconType type, string partID)
    {
        if (GuildsData.GetData() is not { } rules || !rules.IsHaveIconSprite(type, partID))
        {
            OrvDebug.LogWarning("[GuildIcon] GuildsData or icon ID not found");
            return;
        }
        if (type == GuildsData.GuildIconType.Background)
            background = partID;
        else
            foreground = partID;
        iconID = CreateIconID(background, foreground);
    }

    public OrvAssetSprite? GetSprite(GuildsData.GuildIconType type) =>
        GuildsData.GetData()?.GetIconSprite(type, type == GuildsData.GuildIconType.Background ? background : foreground);

    public static void ParseIconID(string? iconID, out string? background, out string? foreground)
    {
        background = foreground = null;
        if (GuildsData.GetData() is { } rules && !TryParse(iconID, out background, out foreground))
            (background, foreground) = (rules.defaultIconId_BG, rules.defaultIconId_FG);
    }

    /// <summary>A part that nobody knows becomes the usual one.</summary>
    public static string? CreateIconID(string? background, string? foreground) => GuildsData.GetData() is not { } rules ? null
        : (rules.IsHaveIconSprite(GuildsData.GuildIconType.Background, background) ? background : rules.defaultIconId_BG)
          + rules.iconDelimiter
          + (rules.IsHaveIconSprite(GuildsData.GuildIconType.Foreground, foreground) ? foreground : rules.defaultIconId_FG);

    public static string? GetDefaultIconID() => GuildsData.GetData() is { } rules ? CreateIconID(rules.defaultIconId_BG, rules.defaultIconId_FG) : null;

    public static bool IsValidIconID(string? iconID) =>
        GuildsData.GetData() is { } rules && !string.IsNullOrEmpty(iconID) && TryParse(iconID, out var background, out var foreground)
        && rules.IsHaveIconSprite(GuildsData.GuildIconType.Background, background)
        && rules.IsHaveIconSprite(GuildsData.GuildIconType.Foreground, foreground);

    static bool TryParse(string? iconID, out string? background, out string? foreground)
    {
        var match = Regex.Match(iconID ?? "", IconIDPattern);
        background = match.Groups[1].Value;
        foreground = match.Groups[2].Value;
        if (!match.Success)
            Log.Error("[GuildIcon] Invalid icon ID: " + iconID);
        return match.Success;
    }
}
