using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.Gallery;

/// <summary>
/// The game's own battle scene without a server. One battle follows another, each with other heroes in the next arena;
/// they are the same ones in every run.
/// </summary>
sealed class SampleBattle : Component
{
    const int Seed = 13;

    static readonly string[] places =
    [
        "kitchens", "field", "steps", "hats", "laundry", "roofs", "library", "station", "glasshouse", "fair", "hill", "colosseum",
        "league1", "league2", "league3", "league4", "league5", "league6", "league7",
    ];

    RandomBattles battles = null!;

    public MatchCombatGameManager Manager { get; private set; } = null!;

    /// <summary>How many battles have begun.</summary>
    public int Number { get; private set; }

    [Scene("gallery/battle")]
    static void ToPlay() => Open(isWatched: false);

    [Scene("gallery/battle/auto"), Exhibit("A battle to watch", "The computer plays both sides", "Dice", Tone.Red)]
    static void ToWatch() => Open(isWatched: true);

    /// <summary>Starts the battle that a record describes, against the computer.</summary>
    public static void Begin(MatchCombatGameManager manager, ValidatorRequest battle) => manager.InitializeCombatGame(
        new() { playerName = "Ottoline", guildName = "The Late Geese" }, battle.boardSeed, battle.gameSeed, battle.aiSeed, battle.topTeamMmr, battle.topTeamMatchAcc,
        isShowStartAnim: false, battle.botTeam!, battle.topTeam!, battle.playerBuffs, battle.enemyBuffs, battle.gameBuffs);

    /// <summary>Battles of a player against a middling computer, by number.</summary>
    public static ValidatorRequest Make(RandomBattles battles, int number)
    {
        var battle = battles.Make(number);
        (battle.botTeamIsAI, battle.topTeamMmr) = (false, 1284);
        return battle;
    }

    public void Next()
    {
        Begin(Manager, Make(battles, Number));
        Manager.ShowArena(ArenaBackground.Of(places[Number++ % places.Length]));
    }

    static void Open(bool isWatched)
    {
        if (!HotfixLoader.instance.IsLoaded || !RandomBattles.FindHeroes().Any())
            BattleData.Load(BattleData.ShippedFolder);
        Page.AddStage(() =>
        {
            GameStateManager.instance!.AssumeGameState(GameState.Battle);
            Scenes.Load(BattleScene.Name, beside: true);
            var manager = Scenes.Find<MatchCombatGameManager>()!;
            var sample = manager.GameObject.AddComponent<SampleBattle>(made => (made.Manager, made.battles) = (manager, new(Seed, RandomBattles.FindHeroes(), [])));
            if (isWatched)
                manager.GameObject.AddComponent<StandIn>();
            manager.gameView.EventGameEndPlayed += (_, _, _) => sample.Delay(1.5, sample.Next);
            Build.SignButton(manager.gameView.uiParent, Tone.Blue, "Arrow_Left", Page.Leave, Sizes.Info).Pin(1, 1, -350, -90);
            sample.Next();
        });
    }
}
