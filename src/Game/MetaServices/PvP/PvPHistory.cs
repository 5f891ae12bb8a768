using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.PvP;

/// <summary>One battle between two players, as the server recorded it. The getters tell it from the side of the player who asks.</summary>
public sealed class PvPHistory
{
    public enum AttackType
    {
        YourAttack = 0,
        YourRevenge = 1,
        EnemyAttack = 2,
        EnemyRevenge = 3,
    }

    /// <summary>What a revenge is asked for by.</summary>
    public ulong id;
    public uint seasonId;
    public uint attackerId;
    public uint defenderId;
    public DateTimeOffset timestamp;
    public PvPHistoryJSONData jsonData = new();

    // The client fills these in from the rest of the answer. The first two are about the attacker.
    public bool isOnline;
    public bool isShielded;
    public string? attackerGuildName;
    public string? attackerGuildIconID;
    public string? defenderGuildName;
    public string? defenderGuildIconID;

    public bool IsAttackerMe()
    {
        if (CurrentPlayer.data is { } player)
            return player.uid == attackerId;
        OrvDebug.LogWarning("[PvPTypes] Player data not loaded");
        return false;
    }

    public bool IsMyVictory() => IsAttackerMe() == jsonData.isAttackVictory;
    public bool IsAbleToRevenge() => !IsAttackerMe() && jsonData is { isAttackVictory: true, isRevengeAttack: false };
    public DateTimeOffset GetTimestamp() => timestamp;

    public AttackType GetAttackType() => jsonData.isRevengeAttack
        ? Mine(AttackType.YourRevenge, AttackType.EnemyRevenge)
        : Mine(AttackType.YourAttack, AttackType.EnemyAttack);

    public int GetMyMMR() => Mine(jsonData.attackerMmr, jsonData.defenderMmr);
    public int GetOtherMMR() => Theirs(jsonData.attackerMmr, jsonData.defenderMmr);
    public int GetMyScoreDelta() => Mine(jsonData.attackerMmrDelta, jsonData.defenderMmrDelta);
    public int GetTargetScoreDelta() => Theirs(jsonData.attackerMmrDelta, jsonData.defenderMmrDelta);
    public int GetMyKillScore() => Theirs(jsonData.attackerUnitsLost, jsonData.defenderUnitsLost);
    public int GetTargetKillScore() => Mine(jsonData.attackerUnitsLost, jsonData.defenderUnitsLost);
    public uint GetTargetPlayerId() => Theirs(attackerId, defenderId);
    public string? GetTargetPlayerName() => Theirs(jsonData.attackerPlayerName, jsonData.defenderPlayerName);
    public bool GetTargetIsNameHighlighted() => Theirs(jsonData.attackerNameIsHighlight, jsonData.defenderNameIsHighlight);
    public string? GetTargetGuildName() => Theirs(attackerGuildName, defenderGuildName);
    public string? GetTargetGuildIconID() => Theirs(attackerGuildIconID, defenderGuildIconID);

    public string GetGameResultText() => (StringParamLoc)(IsMyVictory() ? "MainView/Battle/YouWon"
        : jsonData.isAbandoned ? "MainView/Matchmaking/ForfeitWord" : "MainView/Battle/YouLost");

    public string GetAttackTypeText() => (StringParamLoc)(GetAttackType() switch
    {
        AttackType.YourAttack => "MainView/Battle/LogPlayerAttack",
        AttackType.YourRevenge => "MainView/Battle/LogPlayerRevenge",
        AttackType.EnemyAttack => "MainView/Battle/LogEnemyAttack",
        _ => "MainView/Battle/LogEnemyRevenge",
    });

    T Mine<T>(T attackers, T defenders) => IsAttackerMe() ? attackers : defenders;
    T Theirs<T>(T attackers, T defenders) => Mine(defenders, attackers);
}

public sealed class PvPHistoryJSONData
{
    public int version;
    public bool isAttackVictory;
    /// <summary>This battle was itself a revenge.</summary>
    public bool isRevengeAttack;
    /// <summary>The defender has already taken revenge for it.</summary>
    public bool isRevenged;
    public bool isAbandoned;
    public int attackerMmrDelta;
    public int defenderMmrDelta;
    public int attackerMmr;
    public int defenderMmr;
    public string? attackerPlayerName;
    public bool attackerNameIsHighlight;
    public string? defenderPlayerName;
    public bool defenderNameIsHighlight;
    public int attackerUnitsLost;
    public int defenderUnitsLost;
}

/// <summary>The attacks on a player since the player last looked at them.</summary>
public sealed class PvPDefendHistory
{
    public string? groupId;
    public List<PvPHistory>? defenderHistory;
    /// <summary>Goes back to the server as it came, to say how far the player has seen.</summary>
    public DateTimeOffset defenderHistoryCheckTime;

    public List<PvPHistory>? GetDefenderHistory() => defenderHistory;

    public int GetMyMMRDelta() => defenderHistory?.Sum(attack => attack.GetMyScoreDelta()) ?? 0;
}

/// <summary>Whether another player could be attacked right now.</summary>
public sealed class PvPTargetStatus
{
    public uint playerId;
    public DateTimeOffset shieldExpireAt;
    public bool isOnline;

    public bool IsShielded() => shieldExpireAt >= ServerTime.Now;
}
