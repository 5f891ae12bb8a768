/*
 * Turns the game's callback services into plain calls that return when the answer is there. The
 * constructor boots a headless client, adds the services that a full game needs and goes to the
 * lobby. Await and Until run the client's frames until a callback or a condition has come, and
 * nearly everything else is built on them. A battle goes from Search to Enter, or straight to
 * EnterRevenge, and then to Fight, which hands in the result and returns to the lobby for the next
 * one.
 */
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.SocketIO;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>
/// Somebody who plays one run of the game through its services, as the screens would call them. The computer chooses
/// the moves of the battles.
/// </summary>
public sealed class Gamer : IDisposable
{
    /// <summary>
    /// Strength and accuracy with which the computer plays this player's side; those of the enemy
    /// come from the entry.
    /// </summary>
    const uint Skill = 3000;
    const int Care = 600;

    readonly HeadlessClient client;
    readonly ServerTimeSubManager time;
    readonly MetaDungeonManager battles;

    /// <summary>Starts the game and waits for the lobby.</summary>
    public Gamer(string device, string server, string buildPassword)
    {
        client = new(device, Paths.Shipped, server, buildPassword);
        // If the constructor throws, the caller has no object to dispose, so the client is shut
        // down here. Otherwise its root object and its reload handler would stay behind for the
        // next test.
        try
        {
            client.Start();
            HotfixLoader.instance.LoadUnlessThere(Paths.Shipped);
            var root = MetaManager.instance!.GameObject;
            Scenes.Keep(root);
            // Without a window there is nothing to build in a scene, so each gets an empty action.
            foreach (string scene in (string[])["main", "BattleScene", "empty"])
                Scenes.Register(scene, () => { });
            battles = root.GetOrAddComponent<MetaDungeonManager>();
            (time, Socket, Arena) = (Start<ServerTimeSubManager>(), Start<SocketIOSubManager>(), Start<PvPManager>());
            // GoToLobby waits for Arena, so that must be started before it; time and teams are
            // waited for first.
            var teams = Start<PlayerTeamSubManager>();
            Until(() => time.IsInit() && teams.IsInit(), "time and teams");
            GoToLobby();
        }
        catch
        {
            client.Dispose();
            throw;
        }
    }

    public PvPManager Arena { get; }

    public SocketIOSubManager Socket { get; }

    public PlayerData Player => client.Player;

    public ChestUnlockManager Chests => Player.chestUnlocks!;

    /// <summary>Runs before every frame: the place for accidents.</summary>
    public Action? Meanwhile { get; set; }

    public void Dispose() => client.Dispose();

    /// <summary>
    /// The condition is tested before the first frame, so Meanwhile runs at least once even when
    /// nothing has to be waited for. Meanwhile must not wait through Until or Await while it is
    /// still set, or it would call itself without end.
    /// </summary>
    public void Until(Func<bool> isReached, string what) => client.RunUntil(() =>
    {
        Meanwhile?.Invoke();
        return isReached();
    }, what);

    /// <summary>Starts something and waits for what it calls back with.</summary>
    public T Await<T>(Action<Action<T>> start, [System.Runtime.CompilerServices.CallerMemberName] string what = "")
    {
        // A list tells an answer of null from no answer yet, and lets Single fail when the
        // callback has come twice. The caller's name serves as the text of a time-out.
        var answers = new List<T>();
        start(answers.Add);
        Until(() => answers.Count > 0, what);
        return Assert.Single(answers);
    }

    /// <summary>The server's clock has been moved.</summary>
    public void LookAtTheClock()
    {
        // The time has to be marked as stale before the wait, because Until returns at once if its
        // condition already holds.
        time.SetDirty();
        Until(time.IsInit, "the time");
        FrameLoop.Update();
    }

    public dbDungeonAccess Search() => Await<dbDungeonAccess?>(done => PvPRestAPI.StartFindGame((access, _) => done(access)))!;

    public void Enter(dbDungeonAccess found) => Enter(done => battles.EnterDungeon(-1, new() { dungeonAccessToken = found.token }, doneCallback: done));

    public void EnterRevenge(ulong historyId) => Enter(done => battles.EnterRevengeDungeon(historyId, -1, done));

    /// <summary>Plays the battle that was entered from nothing but what the entry told, hands it in and goes back to the lobby.</summary>
    public MetaDungeonCompleteResponse Fight()
    {
        // Needs a successful Enter or EnterRevenge before it, since seeds, teams and the enemy's
        // strength are all read from that entry.
        var entry = battles.dungeonEnterResp!;
        var battle = new ValidatorRequest
        {
            boardSeed = entry.boardSeed, gameSeed = entry.gameSeed, aiSeed = entry.aiSeed,
            botTeam = battles.GetPlayerTeam(), botTeamMmr = Skill, botTeamMatchAcc = Care,
            topTeam = battles.GetEnemyTeam(), topTeamMmr = entry.targetMmr, topTeamMatchAcc = entry.matchAcc, topTeamIsAI = true,
        };
        // Plays the whole battle within this call and leaves the result and the actions in the
        // request, where the next lines read them.
        BattleRecorder.Record(battle);
        // This player has the bottom side, so every result other than a win of the top side is
        // handed in as a victory.
        bool isVictory = battle.result != GameEventGameEnd.Result.TopSideWin;
        var result = Await<MetaDungeonCompleteResponse?>(done => battles.ServerCompleteDungeon(battles.dungeonAccessToken, isVictory, false,
            new() { playerActions = battle.actions! }, (_, response) => done(response)))!;
        // The server's verdict on the actions must agree with the one reached here.
        Assert.Equal(isVictory, result.pvpResult!.isVictory);
        GoToLobby();
        return result;
    }

    public MetaDungeonCompleteResponse Attack()
    {
        Enter(Search());
        return Fight();
    }

    public List<PvPHistory> History() => Await<List<PvPHistory>?>(done => Arena.ServerUpdateHistory((_, history) => done(history)))!;

    /// <summary>
    /// The callback brings an error or null, and anything but null fails the test.
    /// </summary>
    public void Unlock(int slot) => Assert.Null(Await<string?>(done => Chests.StartUnlockChest(slot, done)));

    /// <summary>What was in it.</summary>
    public LootData.Chest[] Open(int slot) =>
        [.. Await<LootReport[]>(done => Chests.OpenChest(slot, (_, _, _, reports) => done(reports ?? []))).SelectMany(report => report.lootsGranted ?? [])];

    /// <summary>
    /// A hero without a cost entry needs no gold, so only the shards decide.
    /// </summary>
    public bool CanLevelUp(PlayerUnitData hero) =>
        hero.IsHaveEnoughShardsToLevelUp() && Player.GetResourceCount(SpecType.GOLD) >= (hero.GetCostNeededToLevelUp()?.dropCount ?? 0);

    /// <summary>
    /// Asks the server without looking at CanLevelUp; a refusal comes back as an error and fails
    /// the assertion.
    /// </summary>
    public void LevelUp(string heroId) =>
        Assert.Null(Await<string?>(done => ServerAction.Change("PlayerUnit", "LevelUpConsumeShard", new() { ["targetUnitID"] = heroId }, done)));

    /// <summary>The first step of the path whose reward waits.</summary>
    public (int Tier, int Step)? FindReward()
    {
        // Goes through tiers and their steps in the order of the season's data and skips tiers
        // without steps. Null means that nothing is unlocked and still unclaimed.
        var progress = Player.arenaProgress!;
        foreach (var arena in Arena.GetCurSeasonData()!.tiers!)
            foreach (var step in arena.subNodes ?? [])
                if (progress.IsRewardsUnlocked(arena.tier, step.subTier) && !progress.IsRewardsClaimed(arena.tier, step.subTier))
                    return (arena.tier, step.subTier);
        return null;
    }

    /// <summary>Whether it brought anything.</summary>
    public bool Claim((int Tier, int Step) reward) =>
        Await<bool>(done => Player.arenaProgress!.RequestClaimRewards(reward.Tier, reward.Step, (_, loot) => done(loot is { Length: > 0 })));

    /// <summary>Changes the selected team, which also defends.</summary>
    public void Field(IEnumerable<PlayerUnitData> heroes)
    {
        // The team is set in the client first and then saved. SaveUnits calls back without a
        // value, so true is passed on only to end the wait.
        BattleUnitsManager.instance.SetTeam(-1, new(heroes));
        Await<bool>(done => BattleUnitsManager.instance.SaveUnits(() => done(true)));
    }

    /// <summary>
    /// The service is added to the manager before it starts and is initialized last, with the
    /// current player. This does not wait until it is ready; callers do that through Until and
    /// IsInit.
    /// </summary>
    public T Start<T>() where T : MetaSubManager, new()
    {
        var service = new T();
        MetaManager.instance!.AddSubManager(service);
        service.OnStart();
        service.Initialize(MetaManager.instance, Player);
        return service;
    }

    /// <summary>
    /// The answer to the request comes before the battle has loaded, so an error is checked first,
    /// then the loading is waited for, and only then is the state certain to be read after the
    /// change.
    /// </summary>
    void Enter(Action<Action<DungeonEnterError>> ask)
    {
        Assert.Equal(DungeonEnterError.None, Await(ask));
        Until(() => !GameStateManager.instance!.isLoading, "the battle");
        Assert.Equal(GameState.Battle, GameStateManager.instance!.GetGameState());
    }

    /// <summary>
    /// Waits for the arena as well as the loading, so a search can follow at once.
    /// </summary>
    void GoToLobby()
    {
        GameStateManager.instance!.SetGameState(GameState.Main, true);
        Until(() => !GameStateManager.instance.isLoading && Arena.IsInit(), "the lobby");
    }
}
