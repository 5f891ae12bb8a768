/*
 * Plays the scripted lesson battles in a real battle scene, steered by finger gestures. Begin
 * starts a lesson, AwaitGesture waits until the hand shows a move that may be made, and Follow
 * carries it out; MakeAFreeMove shows that the player is no longer held to the script. Do runs
 * combat effects directly, and Give, Fell and Hit build on it to bring about what a script did not
 * foresee. Await drives the frames for nearly all of this and taps speeches away as they come.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Game.Tests.InBattle;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using Result = Orvane.Zarkona.MatchCombat.GameEventGameEnd.Result;

namespace Orvane.Game.Tests.Tutorial;

/// <summary>The three scripted battles as they are shipped, and what becomes of a script when its battle goes another way.</summary>
public sealed class LessonBattleTests : BattleSceneTest
{
    /// <summary>
    /// Read from the shipped file for each test, since xUnit makes a new instance every time. That
    /// is why tests may change enemies and buffs in it.
    /// </summary>
    readonly LessonBattle[] lessons =
        FullSerializerUtil.Deserialize<WorldData>(File.ReadAllText(Path.Combine(BattleData.ShippedFolder, "server", "WorldData.json")))!.lessonBattles;

    UIBattleSceneTutorial Lesson => Manager.gameView.GetTutorial()!;

    Unit[] Heroes => Rules.BottomSideTeam.GetAllUnits(false);

    /// <summary>When this fails after a change of heroes or rules, the content tool's "seeds" finds new ones.</summary>
    [Fact]
    public void The_seeds_carry_their_scripts()
    {
        Assert.Equal([null, null, null], lessons.Select(Rehearsal.FindFault));
        // One enemy is exchanged to prove that the rehearsal does notice a script that no longer
        // fits; otherwise three nulls would say little.
        lessons[2].enemies[2] = "Zion";
        Assert.NotNull(Rehearsal.FindFault(lessons[2]));
    }

    [Theory]
    [InlineData(0, "swap cast cast cast swap")]
    [InlineData(1, "swap swap cast cast")]
    [InlineData(2, "swap swap cast swap")]
    public void Only_what_the_hand_shows_can_be_done_until_the_script_ends(int number, string moves)
    {
        Begin(lessons[number].ToBattle());
        // Each round first tries what the hand does not show and checks that nothing was played,
        // then follows the hand. The loop ends when the moves are those of the row.
        while (OwnMoves() != moves)
        {
            var (from, to) = AwaitGesture();
            string before = OwnMoves();
            // Adding both ends makes the comparison independent of direction: a swap from A to B
            // and one from B to A have the same sum, and either would be the move that is shown.
            var other = Manager.Board.GetAllPossibleMoves().First(swap => PlaceOf(swap.from) + PlaceOf(swap.to) != from + to);
            Drag(other.from, other.to);
            // The hero the hand points to is left out, as tapping him would be the right move.
            // When a swap is shown, no hero stands at its end and all are tapped.
            foreach (var hero in Heroes.Where(hero => Manager.gameView.GetUnitPosition(hero.unitCombatId).AsVector2() != to))
                TapHero(hero.unitCombatId);
            Assert.Equal(before, OwnMoves());
            FrameLoop.Run(0.5);
            Follow();
        }
        // The later two lessons give the battle over to the player. The first ends by itself, with
        // a win and one hero left standing.
        if (number > 0)
        {
            MakeAFreeMove();
            return;
        }
        Result? ending = null;
        Rules.TutorialForceQuitGame += result => ending = result;
        Await(() => ending != null);
        Assert.Equal((Result.BottomSideWin, "VaellaStarUnitData"), (ending, Assert.Single(Rules.BottomSideTeam.GetAllUnits(true)).unitTemplateId));
    }

    [Fact]
    public void A_press_takes_the_word_on_a_swap_away_but_not_the_hand()
    {
        Begin(lessons[1].ToBattle());
        var gesture = AwaitGesture();
        Settle();
        Assert.True(Lesson.battleUnitSpeechBubble.isDisplayed);
        Finger.Tap(gesture.From);
        Settle();
        // The tap lands where the swap begins and takes only the words away. The gesture must be
        // unchanged, so that the player still sees what to do.
        Assert.Equal((false, gesture), (Lesson.battleUnitSpeechBubble.isDisplayed, Lesson.Gesture));
        Follow();
        Assert.Equal("swap", OwnMoves());
    }

    [Fact]
    public void A_speech_waits_behind_the_pause()
    {
        Begin(lessons[0].ToBattle());
        var speech = MetaTutorialManager.instance!.inlineTutorialManager.fullFigureSpeechBubble;
        FrameLoop.Run(4);
        // The line is kept to show that neither the pause nor the tap on "Resume" has moved the
        // speech on.
        string line = speech.message;
        Manager.OpenGameMenu();
        Settle();
        Finger.Tap("Resume");
        Settle();
        Assert.Equal((false, true, line), (Manager.IsPaused, speech.isDisplayed, speech.message));
    }

    [Fact]
    public void The_hand_steps_aside_for_a_held_hero_and_follows_one_that_moves()
    {
        Begin(lessons[0].ToBattle());
        // The first move of this script is a swap. Following it brings up the cast, whose hand
        // points to a hero.
        Follow();
        var (_, place) = AwaitGesture();
        var overlay = MetaTutorialManager.instance!.inlineTutorialManager;
        Finger.Press(place);
        Settle();
        Assert.Equal((true, 0f), (overlay.IsAside, overlay.everything.Alpha));
        Finger.Release();
        Settle();
        Assert.False(overlay.IsAside);

        // The hero has to be looked up by place before the view is moved, as afterwards nobody
        // stands there. The hand must then shift by the same 90.
        int hero = Heroes.Single(hero => Manager.gameView.GetUnitPosition(hero.unitCombatId).AsVector2() == place).unitCombatId;
        Manager.gameView.GetUnitView(hero)!.Transform.Position += new Vector3(90, 0, 0);
        Settle();
        Assert.Equal(place + new Vector2(90, 0), Lesson.Gesture!.Value.To);
    }

    [Fact]
    public void A_player_whose_teacher_has_fallen_plays_on_alone()
    {
        Begin(lessons[1].ToBattle());
        Follow();
        // Only the first of four scripted moves is done, so a free move can succeed only if the
        // fall has ended the script.
        Fell(Heroes[0]);
        MakeAFreeMove();
    }

    [Fact]
    public void A_swap_that_the_board_lacks_gives_way_to_any_other()
    {
        Begin(lessons[1].ToBattle());
        AwaitGesture();
        // The new colour takes away the match that the script's swap from (2, 2) to (3, 2) relies
        // on.
        Do(context => Fx.Board.ConvertTile(context, [new(2, 2)], TileElement.Purple));
        FrameLoop.Run(2);
        // The error is expected exactly once. RemoveAll counts it and also takes it out of the
        // list.
        Assert.Equal(1, Errors.RemoveAll(static error => error.Contains("Invalid Match (2, 2) to (3, 2)")));
        MakeAFreeMove();
    }

    [Fact]
    public void A_skill_that_waits_two_turns_is_pointed_out_also_after_the_first_hero_has_fallen()
    {
        (lessons[1].buffs, lessons[1].enemies) = ([nameof(BuffTutorialGuidedSpells)], ["", "FrostGuard", "Paladin", "Coral", ""]);
        Begin(lessons[1].ToBattle());
        // With full mana the skill could be used at once, so the missing hint after the first free
        // move is due to the wait, not to the mana.
        Do(_ => Fx.ModifyMana(Heroes[2], Heroes[2].manaMax, ManaModReason.None));
        MakeAFreeMove();
        Assert.False(IsHintedNextTurn());
        Fell(Heroes[0]);
        MakeAFreeMove();
        Assert.True(IsHintedNextTurn());

        bool IsHintedNextTurn()
        {
            AwaitTurn();
            FrameLoop.Run(1);
            return Lesson.battleUnitSpeechBubble.isDisplayed;
        }
    }

    /// <summary>
    /// A hit of 100 makes the loss of life read as a percentage, give or take one for rounding. The
    /// heroes fall from the front and the last one is measured. System damage must stay at 100,
    /// which Fell relies on.
    /// </summary>
    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 75)]
    [InlineData(2, 65)]
    [InlineData(3, 50)]
    [InlineData(4, 34)]
    public void The_more_have_fallen_the_less_the_others_take(int fallen, int percent)
    {
        lessons[1].buffs = [nameof(BuffTutorialDeathPreventionMaster)];
        Begin(lessons[1].ToBattle());
        Array.ForEach(Heroes[..fallen], Fell);
        Assert.InRange(Hit(Heroes[^1], 100, DamageTypes.Bleed), percent - 1, percent + 1);
        Assert.Equal(100, Hit(Heroes[^1], 100, DamageTypes.System));
    }

    /// <summary>Column by column. Each board has the red swap that is asked for, and a blue one.</summary>
    [Theory]
    [InlineData(typeof(BuffTutorial2EnemyTurn2), "gyprypyrrgrgpgyrgygypgypbpgypgbgypgygbpgypbpgypg", 1, 3, 1, 4)]
    [InlineData(typeof(BuffTutorial4EnemyTurn3), "bypgypbpgypgpbypgybypgypypgrpgpgyrgygypgrpypgypg", 6, 3, 6, 4)]
    public void An_opponent_who_is_told_a_swap_makes_that_one(Type order, string board, int x, int y, int otherX, int otherY)
    {
        // Without the lesson's own buffs, only the order given below directs the opponent.
        lessons[1].buffs = [];
        Begin(lessons[1].ToBattle());
        Give(order, Rules.TopSideTeam.GetAllUnits(true)[1]);
        MakeAFreeMove();
        // The board is laid only once the opponent's turn has begun, so that the player's move and
        // the tiles falling after it cannot disturb it.
        Await(() => Rules.GetCurrentBoardTurn() == MatchCombatGame.TeamSide.TopSide);
        Do(context => Fx.Tutorial.ForceBoardLayout(context, [.. board.Select(BuffTutorialBattle.ElementFromChar)]));
        Await(() => Manager.PlayerActions[^1] is PlayerActionSwapTile { teamSide: MatchCombatGame.TeamSide.TopSide });
        var swap = (PlayerActionSwapTile)Manager.PlayerActions[^1];
        // The swap may be made from either end, so both cells are put in order of y before they
        // are compared.
        Assert.Equal([new(x, y), new(otherX, otherY)], new[] { swap.from, swap.to }.OrderBy(static cell => cell.y));
    }

    [Fact]
    public void The_last_talk_waits_for_the_server_and_then_leaves_the_battle()
    {
        lessons[1].buffs = [];
        Begin(lessons[1].ToBattle());
        var speech = MetaTutorialManager.instance!.inlineTutorialManager.fullFigureSpeechBubble;
        var talk = DialogSequence.Create(DialogMessage.Create(Heroes[0].unitTemplateId, UnitSpeechBubble.Position.Left, "Word/Yes", "Word/No"));
        var enemies = Rules.TopSideTeam.GetAllUnits(true);
        Give(typeof(BuffTutorialEndOfGameDialogSequence), enemies[0], new() { ["dialogSequence"] = talk });
        List<Result?> endings = [];
        // Assigned, not added, so that this list alone hears of the ending and nothing else acts
        // on it.
        Rules.TutorialForceQuitGame = endings.Add;
        MakeAFreeMove();
        AwaitTurn();
        Fell(enemies[0]);
        // Ten seconds without a speech show that the talk does not start on the enemy's fall
        // alone.
        FrameLoop.Run(10);
        Assert.False(speech.isDisplayed);

        Rules.OnGameEndServer!();
        Settle();
        Assert.Equal((true, 0), (speech.isDisplayed, endings.Count));
        // Await taps the talk away line by line, and only then may the ending come. It carries no
        // result, hence null.
        Await(() => endings.Count > 0);
        Assert.Equal([null], endings);
    }

    string OwnMoves() => string.Join(" ", Manager.PlayerActions.Where(static move => move.teamSide == MatchCombatGame.TeamSide.BottomSide)
        .Select(static move => move is PlayerActionUseSkill ? "cast" : "swap"));

    /// <summary>Whatever is said on the way is tapped away.</summary>
    void Await(Func<bool> isReached)
    {
        // The condition is checked before the first frame, so one already met costs no time. After
        // 3600 frames the test fails instead of hanging.
        for (int frame = 0; !isReached(); frame++, FrameLoop.Run(FrameLoop.Step))
        {
            Assert.True(frame < 60 * 60, "The lesson stands still.");
            // A hero's bubble is left alone in the player's own turn, because there it belongs to
            // the hint that tests look at. The large speech is tapped away at any time.
            if (Lesson.battleUnitSpeechBubble.isDisplayed && !Player.IsMyTurn()
                || MetaTutorialManager.instance!.inlineTutorialManager.fullFigureSpeechBubble.isDisplayed)
                Finger.Tap(Vector2.Zero);
        }
    }

    (Vector2 From, Vector2 To) AwaitGesture()
    {
        // The hand may show before the rules accept a move, so both are waited for.
        Await(() => Lesson.Gesture != null && Player.CanSubmitMoves());
        return Lesson.Gesture!.Value;
    }

    void Follow()
    {
        var (from, to) = AwaitGesture();
        Finger.Press(from);
        Finger.MoveTo(to);
        Finger.Release();
        // Waits until the hand shows something else or is gone; otherwise the next AwaitGesture
        // could return the same move again.
        Await(() => Lesson.Gesture != (from, to));
    }

    void MakeAFreeMove()
    {
        AwaitTurn();
        FrameLoop.Run(0.2);
        string before = OwnMoves();
        Drag(AnySwap().From, AnySwap().To);
        // A drag that the lesson or the board refuses leaves the list as it was, so this is what
        // proves that the player is free.
        Assert.NotEqual(before, OwnMoves());
    }

    void Do(Func<IAbilityContext, CombatEffect> act)
    {
        var context = Rules.OnGetNewAbilityContext!();
        context.RunCombatEffect(null, act(context));
    }

    void Give(Type buff, Unit owner, Dictionary<string, object?>? parameters = null) => Do(context =>
    {
        // The effect wants a place to write an id to. Nobody here reads it.
        uint id = 0;
        return Fx.Buff.Add(context, ref id, new BuffData(buff, parameters ?? []), owner, owner);
    });

    /// <summary>
    /// The damage is of the System type because the protective buffs do not lessen it.
    /// </summary>
    void Fell(Unit hero) => Hit(hero, 1_000_000, DamageTypes.System);

    int Hit(Unit hero, int damage, DamageTypes type)
    {
        int before = hero.life, done = 0;
        Do(context => new CombatEffectDamage(context, Rules.TopSideTeam.GetAllUnits(true)[0], hero, damage, type, ref done, new() { dmgType = type }, false));
        // The result is the life actually lost, not the damage asked for, so reductions show in
        // it. The first unit of the top side deals the hit, so that side must have one.
        return before - hero.life;
    }
}
