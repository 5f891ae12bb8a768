/*
 * Sets up the shared ground for tests of the game's services and takes it down again. The
 * constructor swaps in small static data, a test clock and a client whose server looks its answers
 * up in a dictionary, then loads a player and two teams. A test scripts answers, starts a service,
 * settles the frames and reads what the server heard. Much of this state is static, so disposal
 * has to put it back for the next test.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Data;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;
using Orvane.Zarkona;
using Answer = Orvane.Engine.Tests.ScriptedServer.Answer;

namespace Orvane.Game.Tests.MetaServices;

/// <summary>A player in the lobby with four heroes, and a server that answers each action as the test says.</summary>
public abstract class ServiceTest : IDisposable
{
    protected const string Refused = """{ "errorMessage": "REFUSED" }""";

    const string Player = """
        { "uid": 42, "id": "p42", "teamLvl": 1, "playerUnits": {
          "dear": { "id": "dear", "playerUnitId": "Dear", "lvl": 1 }, "cheap": { "id": "cheap", "playerUnitId": "Cheap", "lvl": 1 },
          "vaella": { "id": "vaella", "playerUnitId": "VaellaStarUnitData", "lvl": 1 },
          "paladin": { "id": "paladin", "playerUnitId": "PaladinStarUnitData", "lvl": 1 } } }
        """;

    readonly System.Collections.Concurrent.ConcurrentDictionary<string, string> answers = [];
    readonly MetaSettingsModel settings = StaticDataService.GetInstanceModel<MetaSettingsModel>()!;
    readonly StarUnitDataModel heroes = StaticDataService.GetInstanceModel<StarUnitDataModel>()!;
    /// <summary>
    /// The data in place before the test, to be put back by Dispose.
    /// </summary>
    readonly (MetaSettingsData, Dictionary<string, StarUnitData>) before;

    private protected ServiceTest()
    {
        before = (settings.data, heroes.dataByDict);
        // "Nobody" has no hero template below, so the starting team has a gap in its second place.
        settings.data = new() { maxBattleTeamCount = 2, maxBattleUnitCount = 5, startingUnitTypes = ["Cheap", "Nobody", "Dear"] };
        // The number is the highest star level, and the tier is one less: Dear gets 4 stars and
        // tier value 3.
        heroes.dataByDict = new[] { ("Cheap", 1), ("Dear", 4), ("VaellaStarUnitData", 2), ("PaladinStarUnitData", 3) }
            .ToDictionary(hero => hero.Item1,
                hero => new StarUnitData { unitID = hero.Item1, maxStarLvl = hero.Item2, tier = (StarUnitData.Tier)(hero.Item2 - 1) });
        ServerTime.Clock = Clock;
        // Looks the answer up at each call, so a test can change it midway. A call without an
        // action goes by its function name, and one that nobody scripted gets an empty object.
        Client = new((function, call) => (Answer)answers.GetValueOrDefault(JsonUtil.ToText(call.GetValueOrDefault("action") ?? function), "{}"));
        Client.HavePlayer(Player);
        States.AssumeGameState(GameState.Main);
        // Places count from 0: team 0 has cheap at 0 and dear at 2, team 1 only vaella. The ids
        // are those of the player loaded above.
        Presets.Load(new() { teams = [["cheap", null, "dear", null, null], ["vaella"]] });
    }

    private protected TestClient Client { get; }

    private protected TestClock Clock { get; } = new();

    protected static GameStateManager States => GameStateManager.instance!;

    protected static BattleUnitsManager Presets => BattleUnitsManager.instance;

    public virtual void Dispose()
    {
        Client.Dispose();
        (settings.data, heroes.dataByDict) = before;
        (ServerTime.Clock, CurrentPlayer.data) = (TimeProvider.System, null);
        StaticDataService.GetInstance<ChestUnlockClientModel>().Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Returns once the first requests are answered. These stay in the server's record, so a test
    /// that counts later calls must empty it with Asked first.
    /// </summary>
    protected static T Start<T>() where T : MetaSubManager, new()
    {
        var service = new T();
        MetaManager.instance!.AddSubManager(service);
        service.OnStart();
        service.Initialize(MetaManager.instance, CurrentPlayer.data);
        Settle();
        return service;
    }

    /// <summary>Lets so much time pass, and then waits for every answer that is on its way.</summary>
    protected static void Settle(double seconds = 0)
    {
        FrameLoop.Update(seconds);
        // An answer can set off another request in a later frame, as a forfeit does with a new
        // listing. Waiting only once could return before that one was sent.
        for (int i = 0; i < 3; i++)
        {
            FrameLoop.Update(0.0001);
            TestClient.Wait(() => OrvRestAPI.instance!.isAPIQueueEmpty);
        }
    }

    /// <summary>
    /// Takes a fragment with just the keys that a test wants to change.
    /// </summary>
    protected static void Change(string playerJson) => DataManager.instance!.UpdatePlayerData(playerJson, false);

    /// <param name="action">For a function without actions, its name.</param>
    protected void Answers(string action, string json) => answers[action] = json;

    /// <summary>The actions that were asked for since the last look.</summary>
    protected string Asked() => string.Join(' ', Client.Heard().Select(call => call.GetValueOrDefault("action")));

    /// <summary>One key of the only call since the last look, as JSON.</summary>
    protected string Sent(string key) => JsonUtil.ToText(Assert.Single(Client.Heard())[key]);
}
