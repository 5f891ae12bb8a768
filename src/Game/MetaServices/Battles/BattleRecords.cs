using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona;

/// <summary>What a battle starts from, as the server drew it.</summary>
public sealed class MetaDungeonEnterResponse
{
    public MetaDungeonManager.SimpleDungeonData? dungeonData;
    public int boardSeed;
    public int gameSeed;
    public int aiSeed;
    /// <summary>The opponent's trophies; the computer plays at this strength.</summary>
    public uint targetMmr;
    public int matchAcc;
    public bool isShowStartAnim = true;
    public MetaDungeonManager.TargetPlayerInfo? targetPlayerInfo;
}

/// <summary>What a finished battle has brought.</summary>
public sealed class MetaDungeonCompleteResponse
{
    public LootData.Chest[]? lootsGranted;
    public string? zarkonaChestId;
    /// <summary>The slot that got the chest, or -1.</summary>
    public int chestSlotGranted = -1;
    public PvPResult? pvpResult;
    /// <summary>The player's groups of the season and of the event, as the battle has left them.</summary>
    public DynamicLeaderboardInfo? dynamicLeaderboardInfo, liveEventLeaderboardInfo;
    public DraftMode.DraftModeSessionInfo? draftSessionInfo;
    public BattlePass.OrvBattlePassPointsReport? battlePassPointsReport;
}

public sealed partial class MetaDungeonManager
{
    public enum OrvEventType
    {
        SEASONS = 0,
        DRAFT = 1,
    }

    /// <summary>The teams and buffs of one battle.</summary>
    public sealed class SimpleDungeonData
    {
        /// <summary>When there are any, the player fights with these instead of a team of his own.</summary>
        public List<PvPUnitDesc?>? pvpPlayerUnitDescs;
        /// <summary>The enemy's heroes, by place.</summary>
        public List<PvPUnitDesc?>? pvpUnitDescs;
        public DateTimeOffset expiresAt;
        /// <summary>Buffs of the whole game.</summary>
        public PersistBuffData[]? buffUnitBuffs;
        public PersistBuffData[]? playerBuffToAdd;
        public PersistBuffData[]? enemyBuffToAdd;
    }

    /// <summary>The opponent, as the battle shows him.</summary>
    public sealed class TargetPlayerInfo
    {
        public StringParamLoc? playerName;
        public string? guildName;
        public string? guildIconID;
        public int teamLvl;
        public bool isNameHighlighted;

        public static TargetPlayerInfo CreateFakePlayer() => new() { playerName = "Fake Player", teamLvl = 1 };
    }
}

/// <summary>The right to fight one battle against one opponent.</summary>
public sealed class dbDungeonAccess
{
    public uint id;
    /// <summary>Goes back to the server with the entry and with the result.</summary>
    public string token = null!;
    public uint target_id;
    public DateTimeOffset expireAt;
    public dbDungeonAccessJson json = new();

    /// <summary>Whether the player may still ask for another opponent.</summary>
    public bool IsCanReroll() => MetaSettingsData.Settings is { maxRerolls: { Count: > 0 } limits } settings
        && json.numRerolls < CurrentPlayer.PickAbove(limits, settings.minUidRerolls);
}

public sealed class dbDungeonAccessJson
{
    public int boardSeed;
    public int gameSeed;
    public bool isRevenge;
    public PvPUnitDesc?[]? attackerUnits;
    public PvPTargetDesc? targetDesc;
    public short numRerolls;
}
