using System.Numerics;

namespace Orvane.Zarkona;

/// <summary>Remembers what the player had, to tell later what has changed.</summary>
public sealed class LootGainData(PlayerData playerData, Vector2? startPos)
{
    /// <summary>What changed, from how much to how much, when by the server's clock, and where on screen it came from.</summary>
    public delegate void Update(SpecType specType, int oldValue, int newValue, long updatedAtTicks, Vector2? startPos);

    static readonly SpecType[] watched = [SpecType.GOLD, SpecType.GEMS, SpecType.TEAM_XP, SpecType.QUEST_POINTS];

    public readonly int gold = Count(playerData, SpecType.GOLD);
    public readonly int gems = Count(playerData, SpecType.GEMS);
    public readonly int teamXp = Count(playerData, SpecType.TEAM_XP);
    public readonly int questPts = Count(playerData, SpecType.QUEST_POINTS);
    public readonly Vector2? startPos = startPos;

    public void OnUpdatedPlayerData(PlayerData? updated, Update? onUpdate)
    {
        if (updated == null || onUpdate == null)
            return;
        int[] before = [gold, gems, teamXp, questPts];
        for (int i = 0; i < watched.Length; i++)
        {
            int now = Count(updated, watched[i]);
            if (now != before[i])
                onUpdate(watched[i], before[i], now, updated.updatedAt?.Ticks ?? 0, startPos);
        }
    }

    static int Count(PlayerData player, SpecType specType) => specType switch
    {
        SpecType.TEAM_XP => player.teamXp,
        SpecType.QUEST_POINTS => player.quest?.questPts ?? 0,
        _ => player.GetResourceCount(specType),
    };
}
