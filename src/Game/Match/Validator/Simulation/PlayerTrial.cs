/*
 * Plays the same numbered battles for each habit against computers of several ratings and prints a
 * table of wins and slides. Run gives the bottom side to a Player and lets Record lead the battle
 * to its end, with Player.Move and BattleValidator.PlayNext supplying the moves by whose turn it
 * is. Battles run in parallel, each with its own manager and Player; they share only the failure
 * count and an array in which each has its own slot.
 */
using System.Globalization;
using Orvane.Util;
using Orvane.Zarkona.Model;
using Side = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>What a battle asks of a player: the same even battles, led by people who care about different things.</summary>
public static class PlayerTrial
{
    public enum Slides { Random, Hinted, Longest, Weighed }

    /// <param name="Casts">Every skill as soon as it is ready.</param>
    /// <param name="Aims">At whoever suits the skill, else at anybody.</param>
    public sealed record Habit(Slides Slides, bool Casts = true, bool Aims = false);

    static readonly int[] ratings = [45, 130, 300, 1000, 2000];

    static readonly (string Name, Habit Habit)[] people =
    [
        ("Slides at random, no skills", new(Slides.Random, Casts: false)), ("Slides at random", new(Slides.Random)),
        ("Slides at random, aims skills", new(Slides.Random, Aims: true)), ("Follows the hint", new(Slides.Hinted)),
        ("Slides the longest match", new(Slides.Longest)), ("Weighs slides, no skills", new(Slides.Weighed, Casts: false)),
        ("Weighs slides", new(Slides.Weighed)), ("Weighs slides, aims skills", new(Slides.Weighed, Aims: true)),
    ];

    /// <summary>Answers whether every battle came to an end.</summary>
    public static bool Run(RandomBattles draw, int battles, int threads, TextWriter output)
    {
        int failures = 0;
        output.WriteLine("Wins in 100, and own slides (median), by the computer's rating");
        // The margin of 32 is two spaces and a name of 30; each column is 12 wide, as is the text
        // from Describe.
        output.WriteLine(new string(' ', 32) + string.Concat(ratings.Select(rating => $"{rating,12}")));
        foreach (var (name, habit) in people)
            output.WriteLine($"  {name,-30}" + string.Concat(ratings.Select(rating => Describe(Play(habit, rating)))));
        output.WriteLine($"{battles} battles for each, {failures} without an end");
        return failures == 0;

        List<(bool IsWon, int Slides)> Play(Habit habit, int rating)
        {
            // A battle that fails leaves its slot null, and OfType drops it below, so averages
            // rest on finished battles only.
            var ends = new (bool IsWon, int Slides)?[battles];
            Parallel.For(0, battles, new ParallelOptions { MaxDegreeOfParallelism = threads }, number =>
            {
                // Make depends on seed and number alone, so every habit and rating meets the same
                // teams, board and rolls.
                var battle = draw.Make(number);
                (battle.botTeamIsAI, battle.topTeamMmr) = (false, (uint)rating);
                battle.topTeamMatchAcc = CombatAISettingsData.GetSettings().AccuracyAt(rating);
                try
                {
                    int slides = Record(battle, habit);
                    // A tie counts as not won.
                    ends[number] = (battle.result == GameEventGameEnd.Result.BottomSideWin, slides);
                }
                catch (GameError)
                {
                    Interlocked.Increment(ref failures);
                }
            });
            return [.. ends.OfType<(bool IsWon, int Slides)>()];
        }
    }

    /// <summary>
    /// Needs at least one finished battle, since Average throws on an empty list. With an even
    /// count the median is the upper of the middle two: slides of 12, 14, 15 and 20 give 15.
    /// </summary>
    static string Describe(List<(bool IsWon, int Slides)> ends) => string.Create(CultureInfo.InvariantCulture,
        $"{ends.Average(end => end.IsWon ? 100 : 0),7:0} ({ends.Select(end => end.Slides).Order().ElementAt(ends.Count / 2),2})");

    /// <summary>Plays the battle to its end, writes its moves and its result into the record, and answers the number of own slides.</summary>
    public static int Record(ValidatorRequest battle, Habit habit)
    {
        var manager = new MatchCombatValidationManager();
        BattleValidator.Begin(manager, battle);
        // Seeded from the battle, so the same battle and habit lead to the same choices, yet with
        // another seed than the computer's.
        var player = new Player(manager, habit, new(~battle.aiSeed));
        battle.actions = [];
        while (!manager.IsGameOver())
        {
            bool isMine = manager.Game.currentBoardTurn == Side.BottomSide;
            battle.actions.Add(isMine ? player.Move() : BattleValidator.PlayNext(manager));
            // Move only chooses, so the own move is played here, after it has entered the record;
            // PlayNext's move must not be played again.
            if (isMine)
                manager.PlayAction(battle.actions[^1]);
        }
        battle.result = manager.GetGameResult();
        return battle.actions.Count(action => action is PlayerActionSwapTile { teamSide: Side.BottomSide });
    }

    sealed class Player(MatchCombatValidationManager battle, Habit habit, Random luck)
    {
        /// <summary>What a full bar is worth, in attacks.</summary>
        const double Skill = 3;

        /// <summary>
        /// Shared by all slides that are weighed: each preview must be read before the next one is
        /// made.
        /// </summary>
        readonly List<MatchBoardTile> matched = [];

        Team Mine => battle.Game.BottomSideTeam;
        Team Theirs => battle.Game.TopSideTeam;

        public PlayerAction Move()
        {
            // A ready skill goes before any slide, and the first ready hero in team order casts.
            if (habit.Casts && Array.Find(Mine.GetAllUnits(ignoreDead: true), hero => hero.IsSkillReady()) is { } ready)
            {
                // Luck stays below 1, so with Aims it decides only between enemies whose Suit
                // differs by less than 0.01. An enemy with full mana and half its life suits 1 +
                // 0.4 + 0.5 = 1.9 times the skill's multiplier. At least one enemy must be
                // targetable.
                int target = Theirs.GetAllUnits(ignoreDead: true).Where(enemy => Theirs.CanBePrimaryTarget(enemy.unitCombatId))
                    .MaxBy(enemy => luck.NextDouble() + (habit.Aims ? 100 * Suit(ready, enemy) : 0))!.unitCombatId;
                return new PlayerActionUseSkill(Side.BottomSide, ready.unitCombatId, target, target, 0, 0, 0);
            }
            // Without a hint from the board, a Hinted player falls through to Weigh, which gives
            // it a random slide.
            if (habit.Slides != Slides.Hinted || !battle.Board.GetValidMove(out var from, out var to))
                (from, to) = battle.Board.GetAllPossibleMoves().MaxBy(Weigh);
            return new PlayerActionSwapTile(Side.BottomSide, from, to, 0, 0, 0);
        }

        /// <summary>Whoever the skill is made for, who is about to cast, or who has lost most.</summary>
        double Suit(Unit hero, Unit enemy) => (float)hero.activeAbility!.AbilityTemplate!.GetAiTargetingMultiplier(enemy, Theirs)
            * (1 + 0.4 * enemy.mana / Math.Max(1, enemy.manaMax) + (enemy.lifeMax - enemy.life) / (double)enemy.lifeMax);

        /// <summary>
        /// Luck below 1 breaks ties but never lifts a match of three over one of four; for Random
        /// it is the whole score.
        /// </summary>
        double Weigh((VecInt2 From, VecInt2 To) slide)
        {
            battle.Board.GetMatchBoardData().PreviewMatchedTiles(slide.From, slide.To, matched);
            return luck.NextDouble() + habit.Slides switch { Slides.Longest => matched.Count, Slides.Weighed => Worth(), _ => 0 };
        }

        /// <summary>The damage to whoever stands in the columns, and the mana on both sides.</summary>
        double Worth()
        {
            var rules = battle.Game.CombatOptions;
            var attack = rules.attackFormulaOptions;
            double worth = 0;
            // Summed over all tiles first, because whether an enemy falls depends on the whole
            // slide.
            var dealt = new Dictionary<Unit, double>();
            foreach (var tile in matched)
            {
                var struck = Theirs.TargetUnitsToHitByTile(tile);
                // The fallen are included: their attack counts in the damage, while the mana below
                // goes to the living only.
                var strikers = Array.FindAll(Mine.GetAllUnits(ignoreDead: false), hero => hero.element == tile.element);
                foreach (var place in struck)
                {
                    var enemy = place.unit;
                    double damage = (double)attack.tileDamageMultiplier * (tile.element.IsStrongAgainst(enemy.element) ? (double)attack.elemStrongMultiplier
                        : tile.element.IsWeakAgainst(enemy.element) ? (double)attack.elemWeakMultiplier : 1);
                    // The strikers' attack is split among those struck: 300 and 200 against two
                    // enemies make 250 each, before the multipliers.
                    dealt[enemy] = dealt.GetValueOrDefault(enemy) + damage * strikers.Sum(hero => hero.attack.value) / struck.Count;
                    // Being struck also fills the enemy's bar, which counts against the slide.
                    worth -= rules.manaSpeedAttacked * WorthOfMana(enemy);
                }
                // A tile that strikes nobody brings more mana: a bonus of 50 makes it 1.5 times as
                // much.
                double mana = rules.manaSpeedMatched[TileType.BasicTile] * (struck.Count == 0 ? 1 + rules.manaSpeedBonusMultiplierNoHit / 100.0 : 1);
                worth += strikers.Where(hero => !hero.IsDead()).Sum(hero => mana * WorthOfMana(hero));
            }
            // A fall earns a quarter of full life on top, and excess damage earns nothing. An
            // enemy with 400 of 1000 life left is worth 399 for 399 damage, but 650 for 400 or
            // 900.
            foreach (var (enemy, damage) in dealt)
                worth += damage < enemy.life ? damage : enemy.life + enemy.lifeMax / 4;
            return worth;
        }

        /// <summary>
        /// Value of one point of mana: attack 200 and a bar of 100 give 6. A full bar gains nothing
        /// more, and this test also keeps an empty manaMax out of the division.
        /// </summary>
        static double WorthOfMana(Unit hero) => hero.mana >= hero.manaMax ? 0 : Skill * hero.attack.value / hero.manaMax;
    }
}
