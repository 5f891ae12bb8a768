using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona;

/// <summary>What the game tells while the player waits.</summary>
static class GameTips
{
    /// <summary>They come in this order, from anywhere on: so what helps in the next battle is never far.</summary>
    internal static KeyValuePair<StringParamLoc, OrvAssetPrefab?>[] Defaults =>
    [
        Tip("ElementStrength1", ""),
        Tip("Swap"),
        Tip("VorgerLevel"),
        Tip("VorgersStrength"),
        Tip("ManaGain1"),
        Tip("ElementStrength2", "_RvG"),
        Tip("VorgerAndElement1"),
        Tip("ArenaLevel"),
        Tip("Silence"),
        Tip("ElementWeakness1", ""),
        Tip("ChooseDefense1"),
        Tip("ManaGain2"),
        Tip("PlayerLevel"),
        Tip("ElementStrength3", "_GvB"),
        Tip("VorgerAndElement2"),
        Tip("GuildDonate"),
        Tip("Stealth"),
        Tip("ElementStrength4", "_YvP"),
        Tip("PlayerShield"),
        Tip("VorgerStars"),
        Tip("ManaGain3"),
        Tip("ElementWeakness2", "_BvR"),
        Tip("Revenge1"),
        Tip("GoldGain"),
        Tip("ManaGain4"),
        Tip("TeamCost"),
        Tip("ChooseDefense2"),
        Tip("EpicSunday"),
        Tip("Revenge2"),
        Tip("TrophiesGain"),
    ];

    /// <summary>Some tips show the wheel of elements, or the two that they are about.</summary>
    static KeyValuePair<StringParamLoc, OrvAssetPrefab?> Tip(string term, string? elements = null) =>
        new("GameTips/" + term, elements == null ? null : new OrvAssetPrefab("ui/gametips/prefabs", "Image_ElementCycle" + elements));
}
