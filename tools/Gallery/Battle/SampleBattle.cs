/*
 * Plays the real battle scene with made-up battles, one after another. The scene entries all go
 * through Open, which loads the scene, puts this component beside its manager and calls Next for
 * the first battle. The manager's end event then calls Next again after a pause. Number picks both
 * the heroes and the arena, and with the fixed seed it gives the same sequence in each run.
 */
using Orvane.Engine;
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

    public static readonly string[] Places =
    [
        "kitchens", "field", "steps", "hats", "laundry", "roofs", "library", "station", "glasshouse", "fair", "hill", "colosseum",
        "league1", "league2", "league3", "league4", "league5", "league6", "league7",
    ];

    RandomBattles battles = null!;
    bool isDressed;

    public MatchCombatGameManager Manager { get; private set; } = null!;

    /// <summary>How many battles have begun.</summary>
    public int Number { get; private set; }

    [Scene("gallery/battle")]
    static void ToPlay() => Open(isWatched: false);

    [Scene("gallery/battle/auto"), Exhibit("A battle to watch", "The computer plays both sides", "Dice", Tone.Red)]
    static void ToWatch() => Open(isWatched: true);

    [Scene("gallery/battle/costumes"), Exhibit("Costumes in battle", "Everybody has dressed up", "Dice", Tone.Blue)]
    static void InCostume() => Open(isWatched: true, isDressed: true);

    /// <summary>Starts the battle that a record describes, against the computer.</summary>
    public static void Begin(MatchCombatGameManager manager, ValidatorRequest battle) => manager.InitializeCombatGame(
        new() { playerName = "Ottoline", guildName = "The Late Geese" }, battle.boardSeed, battle.gameSeed, battle.aiSeed, battle.topTeamMmr,
        battle.topTeamMatchAcc, isShowStartAnim: false, battle.botTeam!, battle.topTeam!, battle.playerBuffs, battle.enemyBuffs, battle.gameBuffs);

    /// <summary>Battles of a player against a middling computer, by number.</summary>
    public static ValidatorRequest Make(RandomBattles battles, int number)
    {
        var battle = battles.Make(number);
        (battle.botTeamIsAI, battle.topTeamMmr) = (false, 1284);
        return battle;
    }

    /// <summary>
    /// Needs Manager and battles, which Open sets right after adding the component.
    /// </summary>
    public void Next()
    {
        var battle = Make(battles, Number);
        // The costumes have to be on before Begin hands the teams to the manager. Taking the first
        // skin relies on Open having left out heroes without any.
        if (isDressed)
            foreach (var hero in battle.botTeam!.Concat(battle.topTeam!))
                hero!.skinId = SkinsOf(hero.playerUnitId)[0];
        Begin(Manager, battle);
        // Number rises only here, after Make has used it, so battle and arena share one number.
        // With 19 places, battle 19 is back in the kitchens.
        Manager.ShowArena(ArenaBackground.Of(Places[Number++ % Places.Length]));
    }

    /// <summary>
    /// A hero without a list of skins gives an empty one, so callers can test the length.
    /// </summary>
    static string[] SkinsOf(string hero) => StarUnitData.GetByTemplateID(hero)!.skinIds ?? [];

    static void Open(bool isWatched, bool isDressed = false)
    {
        Page.AddStage(() =>
        {
            // Without costumes everybody may play; with them only heroes that own at least one
            // skin.
            var cast = RandomBattles.FindHeroes().Where(hero => !isDressed || SkinsOf(hero).Length > 0);
            GameStateManager.instance!.AssumeGameState(GameState.Battle);
            Scenes.Load(BattleScene.Name, beside: true);
            var manager = Scenes.Find<MatchCombatGameManager>()!;
            // Sits on the manager's own object, as StandIn must too, because that one finds the
            // manager with GetComponent.
            var sample = manager.GameObject.AddComponent<SampleBattle>();
            (sample.Manager, sample.battles, sample.isDressed) = (manager, new(Seed, cast, []), isDressed);
            if (isWatched)
                manager.GameObject.AddComponent<StandIn>();
            // Subscribed once, before the first battle, and serves all later ones. The 1.5 seconds
            // leave the ending on screen for a moment.
            manager.gameView.EventGameEndPlayed += (_, _, _) => sample.Delay(1.5, sample.Next);
            Build.SignButton(manager.gameView.uiParent, Tone.Blue, "Arrow_Left", Page.Leave, Sizes.Info).Pin(1, 1, -350, -90);
            sample.Next();
        });
        SamplePlayer.Join();
    }
}
