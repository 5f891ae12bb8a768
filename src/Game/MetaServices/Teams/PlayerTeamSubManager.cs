using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>
/// Carries the player's teams between the server and <see cref="BattleUnitsManager"/>, and sees to it that no team is
/// left without a hero. The lobby does not open before it has started.
/// </summary>
public sealed class PlayerTeamSubManager : MetaSubManager
{
    const string Calls = "DEFAULT";

    /// <summary>Whom a team takes first when it is filled, before the cheapest.</summary>
    static readonly string[] favourites = ["ExcaliburStarUnitData", "PaladinStarUnitData", "VaellaStarUnitData"];

    static readonly int[] firstPlaces = [3, 1, 2];

    readonly GrowingPause pause = new(2, 60);
    bool m_isUnitCountChanged;

    /// <summary>The last save did not get through and is sent again.</summary>
    bool isUnsaved;
    Action? onSaved;

    /// <summary>What was last listed or saved.</summary>
    public Teams? teams { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        PlayerData.onUnitCountChanged += OnUnitCountChanged;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        PlayerData.onUnitCountChanged -= OnUnitCountChanged;
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (isUnsaved && pause.IsOver && !HasOngoingApi())
            SendTeams();
        if (!m_isUnitCountChanged)
            return;
        m_isUnitCountChanged = false;
        CheckToFillUnits();
    }

    public void OnUnitCountChanged(int countDelta) => m_isUnitCountChanged = true;

    /// <summary>The callback gets an error, or the teams; none when the server has none.</summary>
    public void ServerList(Action<string?, Teams?>? doneCallback) =>
        Call("list", [], (error, reply) => doneCallback?.Invoke(error, Reply.Record<Teams>(reply, "teams")));

    public void ServerSave(Teams toSave, Action<string?>? doneCallback) =>
        Call("save", new() { ["teams"] = toSave }, (error, _) => doneCallback?.Invoke(error));

    /// <param name="onDone">Runs when the server has them, however many tries that takes. When it will not have them, the game starts over.</param>
    public void Save(List<BattleUnits.Team> teams, int defTeamIndex, Action? onDone)
    {
        this.teams = new() { teams = [.. teams.Select(team => team.unitIds?.ToArray() ?? [])], defTeamIndex = (byte)defTeamIndex };
        onSaved += onDone;
        SendTeams();
    }

    /// <summary>Gives every team a hero; during the first lessons, all that fit.</summary>
    public void CheckToFillUnits()
    {
        if (CurrentPlayer.data is not { } player)
            return;
        bool isFillToFull = player.tutorialState is { } lessons && !lessons.IsBasicTutorialDone() && lessons.chainState != "SwapHero";
        var (presets, heroes) = (BattleUnitsManager.instance, player.GetPlayerUnits());
        bool isChanged = false;
        for (int teamIndex = 0; teamIndex < presets.GetMaxTeamCount(); teamIndex++)
        {
            var team = presets.CreateTeam(teamIndex)!;
            team.ClearInvalidUnits();
            if (team.GetUnitCount() < heroes.Count)
                isChanged |= FillWithPlayerUnits(presets, teamIndex, heroes, isFillToFull);
        }
        if (isChanged)
            presets.SaveUnits(() => onInitialized?.Invoke());
    }

    /// <summary>Says whether the team changed.</summary>
    public static bool FillWithPlayerUnits(BattleUnitsManager tm, int teamIndex, List<PlayerUnitData> playerUnits, bool isFillToFull)
    {
        if (tm.CreateTeam(teamIndex) is not { } team)
            return false;
        int wanted = isFillToFull ? BattleUnitsManager.GetMaxBattleUnitCount() : 1;
        bool isChanged = team.ClearInvalidUnits();
        if (team.GetUnitCount() >= wanted)
            return isChanged;
        var candidates = playerUnits.Where(hero => team.GetUnitIndex(hero.id) < 0)
            .OrderBy(hero => Rank(favourites, hero.playerUnitId)).ThenBy(hero => hero.GetUnitTeamCost());
        var places = Enumerable.Range(0, wanted).Where(slot => team.unitIds?.ElementAtOrDefault(slot) == null).OrderBy(slot => Rank(firstPlaces, slot));
        foreach (var (hero, slot) in candidates.Zip(places).ToArray())
        {
            tm.SetUnit(hero, teamIndex, slot, false);
            isChanged = true;
        }
        return isChanged;
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) => base.IsReadyToInit(metaManager, playerData) && pause.IsOver;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList((error, listed) =>
    {
        if (error != null)
        {
            Log.Error("[PlayerTeamSubManager].list error " + error);
            pause.Begin();
            OrvRestAPI.HandleTypicalErrors(error);
            return;
        }
        pause.Reset();
        (teams, isUnsaved, onSaved) = (listed, false, null);
        BattleUnitsManager.instance.Load(listed);
        base.OnInit(metaManager, playerData);
        CheckToFillUnits();
    });

    /// <summary>The place in a list of preferences; last for what is not in it.</summary>
    static int Rank<T>(T[] preferred, T thing) => Array.IndexOf(preferred, thing) is >= 0 and var index ? index : preferred.Length;

    void SendTeams()
    {
        var (sent, waiting) = (teams!, onSaved);
        (isUnsaved, onSaved) = (false, null);
        ServerSave(sent, error =>
        {
            if (error == null)
            {
                pause.Reset();
                waiting?.Invoke();
                return;
            }
            Log.Error("[PlayerTeamSubManager].Save Error: " + error);
            if (!OrvRestAPI.IsPassingError(error))
            {
                OrvRestAPI.HandleTypicalErrors(error);
                return;
            }
            (isUnsaved, onSaved) = (true, waiting + onSaved);
            pause.Begin();
        });
    }

    void Call(string action, Dictionary<string, object?> keys, Action<string?, Dictionary<string, object?>?> done)
    {
        NumApiCallsInc(Calls);
        ServerAction.Send("Teams", action, keys, (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            done(error, reply);
        }, ServerAction.AllErrors);
    }
}
