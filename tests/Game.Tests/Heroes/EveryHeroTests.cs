/*
 * Checks every concrete ability type in the loaded logic assembly, without naming any hero. The
 * static constructor collects the type names once; one test compares each description with the
 * number tables behind it, and the other lets random teams fight. Fight builds a whole battle from
 * a seed through MakeTeam and DrawRelics, and returns its fingerprints, so two runs of one seed
 * can be compared move for move.
 */
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Game.Tests.Buffs;
using Orvane.Game.Tests.Combat;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>What must hold for all heroes that the logic assembly knows.</summary>
[Collection(SharedState.Name)]
public partial class EveryHeroTests
{
    static readonly string[] skills;

    static EveryHeroTests()
    {
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        // The ordinal order matters beyond neatness: MakeTeam shuffles this list by seed, so a
        // seed gives the same teams whatever order reflection returns the types in.
        skills = [.. HotfixLoader.instance.GetReflectionTypes().Where(type => type.IsSubclassOf(typeof(PlayerAbility)) && !type.IsAbstract)
            .Select(type => type.Name).Order(StringComparer.Ordinal)];
    }

    /// <summary>Each key in a description has its number and each number its key. Shares are percentages; counts and mana are not.</summary>
    [Fact]
    public void Pages_say_what_the_skills_do()
    {
        var reader = new Duel()[0];
        Assert.NotEmpty(skills);
        foreach (string skill in skills)
        {
            var ability = PlayerAbility.GetPlayerAbility(skill)!;
            Assert.NotEqual("", LocalizationTable.Translate(ability.abilityName!));
            string text = LocalizationTable.Translate(ability.abilityDescription.term!);
            Assert.NotEqual("", text);
            // Both sides are sorted and keep their repeats, so a key that stands twice in the text
            // needs two entries.
            Assert.Equal(KeyPattern().Matches(text).Select(match => match.Value).Order(),
                (ability.abilityDesKeyToName ?? []).Select(entry => entry.key).Order());

            foreach (var entry in ability.abilityDesKeyToName ?? [])
            {
                Assert.True(DynamicTooltip.TryReadMember(ability, entry.fieldName, out object? field), $"{skill} has no {entry.fieldName}");
                int[] table = Assert.IsType<int[]>(field);
                Assert.Equal(PlayerAbility.MAX_SKILL_LVL, table.Length);
                // The kind of number is told from the table and the text: a first value of 3 is a
                // count, 30 is a share, and 30 whose key is followed by "mana" is an amount of
                // mana.
                bool isCountOrMana = table[0] < 10 || text.Contains(entry.key + " mana");
                Assert.True(entry.valueMode == (isCountOrMana ? DynamicTooltip.ValueMode.Simple : DynamicTooltip.ValueMode.Percent),
                    $"{skill} writes {entry.key} wrongly");
            }
            // A key left in the finished text would mean that its number was never filled in.
            Assert.DoesNotMatch(KeyPattern(), ability.CreateDynamicTooltip().ToDynamicString(new(reader, 1, 2)));
        }
    }

    /// <summary>Random teams of all heroes, with relics, fight to the end without a single error, and move for move the same when somebody watches.</summary>
    [Fact]
    public void Any_teams_fight_to_the_end()
    {
        using var errors = LogEar.ForErrors();
        // Each seed is fought twice, unwatched and watched, and null means that no difference was
        // found.
        for (int seed = 0; seed < 200; seed++)
            Assert.Null(Fight(seed).FindDifference(Fight(seed, isWatched: true)));
        Assert.Empty(errors.Heard.Distinct());
    }

    static StateFingerprints Fight(int seed, bool isWatched = false)
    {
        // Teams and relics draw from this one generator in turn, so adding or moving a draw
        // changes the battles that all seeds stand for.
        var luck = new RandomUtil.Generator(seed);
        // The battle is not started yet, because the board's two callbacks have to be in place
        // when Start runs. The relics follow after it, before the first move.
        var battle = new Battle(seed, MakeTeam(luck), MakeTeam(luck), isWatched, isStarted: false);
        battle.game.OverrideBoardElement = battle.board.OverrideAllowedElements;
        battle.game.ResetBoardElement = battle.board.ResetAllowedElements;
        battle.game.Start();
        battle.game.AddInitialBuffs(DrawRelics(luck), DrawRelics(luck), null);
        battle.Fight(seed);
        Assert.True(battle.game.IsGameOver());
        return battle.game.Fingerprints!;
    }

    static PersistBuffData[] DrawRelics(RandomUtil.Generator luck) =>
        [.. ArrayUtil.Shuffle([.. RelicTrial.FindRelics()], luck).Take(luck.Range(0, 5)).Select(relic => new PersistBuffData(relic))];

    static PlayerUnitData[] MakeTeam(RandomUtil.Generator luck)
    {
        var heroes = skills.Where(skill => skill.EndsWith("Active")).ToArray();
        // Shuffles a copy. Shuffling the shared list would make the second fight of a seed begin
        // from another order and get other teams.
        ArrayUtil.Shuffle(heroes, luck);
        return [.. heroes.Take(Team.MAX_TEAM_SIZE).Select(skill =>
        {
            string passive = skill.Replace("Active", "Passive");
            var template = Combat.Heroes.Make(TileElementExtension.FromIndex(luck.Range(0, TileElementExtension.NUM_ELEMENTS))).GetStarUnitData()!;
            // The id joins unit and skill, so the made-up unit does not replace the template's own
            // entry in the shared table. Teams often repeat an id, and the indexer then overwrites
            // where Add would throw.
            string id = $"{template.unitID}-{skill}";
            StaticDataService.GetInstanceModel<StarUnitDataModel>()!.dataByDict[id] = new StarUnitData
            {
                unitID = id, element = template.element, maxStarLvl = 1, hpMul = 2, atkMul = 1, defMul = 1,
                abilityID = skill, passiveAbilityID = skills.Contains(passive) ? passive : null,
            };
            return new PlayerUnitData { id = id, playerUnitId = id, lvl = 1 + luck.Range(0, StarStatsByLevel.MAX_UNIT_LEVEL) };
        })];
    }

    [GeneratedRegex("_[A-Z][0-9]")]
    private static partial Regex KeyPattern();
}
