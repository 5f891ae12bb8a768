using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

/// <summary>What the game tells while the player waits.</summary>
static class GameTips
{
    internal static KeyValuePair<StringParamLoc, OrvAssetPrefab?>[] Defaults =>
    [
        Tip("ElementStrength1", ""),
        Tip("ArenaLevel"),
        Tip("VorgerAndElement1"),
        Tip("ManaGain1"),
        Tip("Silence"),
        Tip("VorgerLevel"),
        Tip("Stealth"),
        Tip("VorgersStrength"),
        Tip("ChooseDefense1"),
        Tip("ElementWeakness1", ""),
        Tip("Swap"),
        Tip("EpicSunday"),
        Tip("GuildDonate"),
        Tip("ElementStrength2", "_RvG"),
        Tip("ManaGain2"),
        Tip("PlayerLevel"),
        Tip("ElementStrength3", "_GvB"),
        Tip("PlayerShield"),
        Tip("Revenge1"),
        Tip("ChooseDefense2"),
        Tip("VorgerAndElement2"),
        Tip("GoldGain"),
        Tip("VorgerStars"),
        Tip("ManaGain3"),
        Tip("ElementStrength4", "_YvP"),
        Tip("ManaGain4"),
        Tip("TeamCost"),
        Tip("ElementWeakness2", "_BvR"),
        Tip("Revenge2"),
        Tip("TrophiesGain"),
    ];

    /// <summary>Some tips show the wheel of elements, or the two that they are about.</summary>
    static KeyValuePair<StringParamLoc, OrvAssetPrefab?> Tip(string term, string? elements = null) =>
        new("GameTips/" + term, elements == null ? null : new OrvAssetPrefab("ui/gametips/prefabs", "Image_ElementCycle" + elements));
}
