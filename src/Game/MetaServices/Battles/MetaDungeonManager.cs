using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona;

/// <summary>
/// The one door into a battle and out of it. The battle's scene loads while the server is asked, takes over when the
/// answer is there, and hands its result back here. An entry that fails leads back to the lobby.
/// </summary>
public sealed partial class MetaDungeonManager : SceneSingleton<MetaDungeonManager>
{
    public const string LAST_ALLY_USED = "MetaDungeonManager_LastAllyUsed";

    GameStateManager? states;
    int m_teamIndex;
    bool isReadyForStateChange;
    bool isEnterDungeonError;

    /// <summary>What the battle that is being fought, or the last one, started from.</summary>
    public MetaDungeonEnterResponse? dungeonEnterResp { get; private set; }

    public string? dungeonAccessToken { get; private set; }
    public OrvEventType eventType { get; private set; }
    public MetaDungeonEnterContext? setupContext { get; private set; }

    /// <summary>Enters the battle that a search has found. Nothing but the team, the token and the callback has any say.</summary>
    public void EnterDungeon(int teamIndex, PvPEnterDungeonContext context, Dictionary<string, object?>? customParams = null,
        Action<DungeonEnterError>? doneCallback = null, DungeonEnterError[]? bypassErrors = null,
        Func<StarUnitData, bool>? unitFilter = null, Func<PlayerUnitData, bool>? playerUnitFilter = null) =>
        EnterWithOwnTeam(teamIndex, doneCallback, (accounts, answer) => accounts.EnterGame(context.dungeonAccessToken ?? "", teamIndex, answer));

    public void EnterRevengeDungeon(ulong historyId, int teamIndex, Action<DungeonEnterError>? doneCallback = null, DungeonEnterError[]? bypassErrors = null) =>
        EnterWithOwnTeam(teamIndex, doneCallback, (accounts, answer) => accounts.EnterRevengeGame(historyId, teamIndex, answer));

    public void EnterDraftDungeon(Action<DungeonEnterError>? doneCallback = null)
    {
        const string DraftLock = "MetaDungeonManager.EnterDraftDungeon";
        void Answer(MetaDungeonEnterResponse? response, dbDungeonAccess? access)
        {
            MetaManager.LoadingEnd(DraftLock);
            if (response != null && access != null)
                SetDungeonAccessToken(access.token, OrvEventType.DRAFT);
            OnEntryAnswered(access == null ? null : response, BattleUnitsManager.instance.GetSelectedTeamIndex(), doneCallback);
        }

        LeaveForBattle();
        MetaManager.LoadingStart(DraftLock);
        if (DraftMode.DraftModeSubManager.instance is { } draft)
            draft.ServerEnterBattle(Answer);
        else
            Answer(null, null);
    }

    /// <summary>
    /// Whether the server has answered, so that the battle's scene may take over. After a failure the player reads why
    /// first: the way back to the lobby would close the message.
    /// </summary>
    public bool IsReadyForStateChange() => isReadyForStateChange && !(isEnterDungeonError && PopupMessageManager.IsErrorDialogOpen());

    public void SetDungeonAccessToken(string? token, OrvEventType eventType) => (dungeonAccessToken, this.eventType) = (token, eventType);

    /// <summary>The player's heroes by place: those that the server named, else the chosen team.</summary>
    public List<PlayerUnitData?> GetPlayerTeam() => dungeonEnterResp?.dungeonData?.pvpPlayerUnitDescs is { Count: > 0 } named
        ? Muster(named, "__PvP_P") : BattleUnitsManager.instance.GetAllUnits(m_teamIndex, true);

    public List<PlayerUnitData?> GetEnemyTeam() => Muster(dungeonEnterResp?.dungeonData?.pvpUnitDescs ?? [], "__PvP_E");

    public void ResetAllObjects() => OrvDebug.Log("[MetaDungeonManager] ResetAllObjects()");

    public void OnDungeonEnd() { }

    public void PreEnterContextUpdate() => setupContext = new();

    public void PreEnterContextClear() => setupContext = null;

    // Whether a team may enter is the server's to say.
    public DungeonEnterError ValidateCanEnterDungeon(MetaDungeonEnterContext context, DungeonEnterError[]? bypassErrors) => DungeonEnterError.None;
    public bool ValidateDungeonCooldown(MetaDungeonEnterContext context) => true;
    public bool ValidateEnterCost(MetaDungeonEnterContext context) => true;
    public bool ValidateDungeonRestriction(MetaDungeonEnterContext context) => true;
    public bool ValidateRequiredElements(int teamIndex) => true;
    public bool ValidateFactions(int teamIndex) => true;
    public bool ValidateElements(int teamIndex) => true;

    protected override void OnStart() => Follow(GameStateManager.instance);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Follow(null);
    }

    /// <summary>Empty places count for the numbers in the ids too.</summary>
    static List<PlayerUnitData?> Muster(List<PvPUnitDesc?> heroes, string idPrefix) => [.. heroes.Select((described, slot) =>
    {
        var hero = described == null ? null : PlayerUnitData.Create(described.playerUnitId, described.lvl, described.skinId);
        hero?.id = idPrefix + (slot + 1);
        return hero;
    })];

    /// <summary>Without an enemy, or with a hero that this game does not know, no battle could be what the server expects.</summary>
    static bool IsPlayable(SimpleDungeonData? battle) => battle?.pvpUnitDescs is { } enemies && enemies.Exists(hero => hero != null)
        && enemies.Concat(battle.pvpPlayerUnitDescs ?? []).All(hero => hero == null || hero.GetPlayerUnitData() != null);

    void EnterWithOwnTeam(int teamIndex, Action<DungeonEnterError>? doneCallback, Action<AccountManager, Action<MetaDungeonEnterResponse?>> ask)
    {
        // Kept with this entry: one that is asked for meanwhile is not sent, and must not change who fights.
        int team = teamIndex < 0 ? BattleUnitsManager.instance.GetSelectedTeamIndex() : teamIndex;
        Preferences.Shared.Delete(LAST_ALLY_USED);
        LeaveForBattle();
        ask(AccountManager.Instance!, response => OnEntryAnswered(response, team, doneCallback));
    }

    /// <summary>Comes before the call, since an error may be there at once and the change of state forgets what was before it.</summary>
    void LeaveForBattle()
    {
        Follow(GameStateManager.instance);
        // Screens that close now would start the lobby's tune otherwise.
        AudioManagerMeta.FadeOutMusic();
        states?.SetGameState(GameState.Battle, false);
        AudioManagerMeta.Play("SFX/Main/DungeonEnter");
    }

    void OnEntryAnswered(MetaDungeonEnterResponse? response, int teamIndex, Action<DungeonEnterError>? doneCallback)
    {
        var error = response == null ? DungeonEnterError.DungeonRestrictionFailed
            : IsPlayable(response.dungeonData) ? DungeonEnterError.None : DungeonEnterError.DungeonDeserialization;
        (isReadyForStateChange, isEnterDungeonError) = (true, error != DungeonEnterError.None);
        if (isEnterDungeonError)
        {
            OrvDebug.LogWarning("[MetaDungeonManager] No battle: " + error);
        }
        else
        {
            (dungeonEnterResp, m_teamIndex) = (response, teamIndex);
            BattleUnitsManager.instance.SetSelectedTeamIndex(teamIndex);
            BattleUnitsManager.instance.SaveTeamSelection();
        }
        doneCallback?.Invoke(error);
    }

    /// <summary>Also called at every entry, which may come before this component's first frame.</summary>
    void Follow(GameStateManager? manager)
    {
        states?.onGameStateBeginChange -= OnGameStateBeginChange;
        states?.onGameStateChanged -= OnGameStateChanged;
        states?.onGameStateEndChange -= OnGameStateEndChange;
        states = manager;
        states?.onGameStateBeginChange += OnGameStateBeginChange;
        states?.onGameStateChanged += OnGameStateChanged;
        states?.onGameStateEndChange += OnGameStateEndChange;
    }

    /// <summary>A saved battle that is being restored is ready at once.</summary>
    void OnGameStateBeginChange(GameState current, GameState next) => (isReadyForStateChange, isEnterDungeonError) = (SaveController.isLoading, false);

    void OnGameStateChanged(GameState old, GameState state)
    {
        if (state != GameState.Battle)
            return;
        OrvDebug.Log("[MetaDungeonManager] OnDungeonStart()");
        OrvDebug.Log("[MetaDungeonManager] Process Enter Dungeon");
        ResetAllObjects();
        if (!isEnterDungeonError && dungeonEnterResp is { } entry)
            StartBattle(entry);
    }

    void OnGameStateEndChange(GameState old, GameState state)
    {
        if (state != GameState.Battle || !isEnterDungeonError)
            return;
        AudioManagerCore.BackToTown();
        states?.SetGameState(GameState.Main, true);
    }

    void StartBattle(MetaDungeonEnterResponse entry)
    {
        var report = BugsnagCombatLogs.instance;
        report.ClearLogs();
        (report.dungeonToken, report.targetMMR, report.matchAcc) = (dungeonAccessToken, (int)entry.targetMmr, entry.matchAcc);
        (report.aiSeed, report.boardSeed, report.gameSeed) = (entry.aiSeed, entry.boardSeed, entry.gameSeed);
        var scene = Scenes.Find<MatchCombatGameManager>();
        OrvDebug.Assert(scene != null, "[MetaDungeonManager] MatchCombatGameManager NOT FOUND!");
        var battle = entry.dungeonData!;
        scene?.SetDungeonData(dungeonAccessToken, battle.expiresAt == default ? null : battle.expiresAt, (int)eventType);
        scene?.InitializeCombatGame(entry.targetPlayerInfo, entry.boardSeed, entry.gameSeed, entry.aiSeed, entry.targetMmr, entry.matchAcc,
            entry.isShowStartAnim, GetPlayerTeam(), GetEnemyTeam(), battle.playerBuffToAdd, battle.enemyBuffToAdd, battle.buffUnitBuffs);
    }
}
