using System.Text.RegularExpressions;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>
/// Plays every skill, passive, buff and relic on the <see cref="Stage"/> and holds what happens against its text.
/// The numbers of a promise are those that a player reads there, in their order: tuning changes no row, and a text that lies fails.
/// </summary>
[Collection(SharedState.Name)]
public partial class PromiseTests
{
    /// <param name="Id">The class; after a colon, which of its cases this is.</param>
    /// <param name="Promise">Where it says "e?", any enemy will do.</param>
    /// <param name="Play">None for one cast of a skill, or nothing at all for the others.</param>
    sealed record Row(string Id, Func<int[], string> Promise, Action<Stage>? Play = null);

    /// <summary>The main number of the buffs that are tried by themselves.</summary>
    const int Inc = 30;

    /// <summary>What lasts until the end of your next turn, in turns.</summary>
    const int UntilYourNextTurnEnds = 2;

    static Row[] Table => [.. Skills, .. Passives, .. Buffs, .. Relics];

    public static TheoryData<string> Ids => [.. Table.Select(row => row.Id)];

    [Theory]
    [MemberData(nameof(Ids))]
    public void It_does_what_its_text_says(string id)
    {
        var row = Table.Single(row => row.Id == id);
        var (stage, numbers) = Play(row);
        string promise = row.Promise(numbers), story = stage.Tell();
        if (promise.Contains("e?"))
            story = EnemiesPattern().Replace(story, enemies => "e" + new string('?', enemies.Length - 1));
        Assert.True(IsKept(promise, story), $"promised: {promise}\nhappened: {story}");
    }

    [Fact]
    public void Nothing_is_missing_from_the_table()
    {
        var played = Table.SelectMany(row => Play(row).stage.Given.Append(row.Id.Split(':')[0])).ToHashSet();
        Assert.Empty(HotfixLoader.instance.GetReflectionTypes()
            .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(PlayerAbility)) || type.IsSubclassOf(typeof(Buff))))
            .Select(type => type.Name).Except(played));
    }

    static (Stage stage, int[] numbers) Play(Row row)
    {
        var stage = new Stage();
        string name = row.Id.Split(':')[0], text;
        if (name.EndsWith("Active") || name.EndsWith("Passive"))
        {
            text = PlayerAbility.GetPlayerAbility(name)!.CreateDynamicTooltip().ToDynamicString(new(stage.Hero, Stage.Level));
            stage.Learn(name).Forget();
        }
        else if (name.StartsWith("Buff"))
            text = stage.Give(stage.Hero, name, Inc).Hero.buffManager.BuffList.Single(buff => buff.GetType().Name == name)
                .GetDynamicTooltip().ToDynamicString(null);
        else
        {
            text = BuffRelic.GetBuffRelic(name)!.GetRelicDescription();
            stage.Game.AddInitialBuffs([new PersistBuffData(name)], null, null);
        }
        if (row.Play != null)
            row.Play(stage);
        else if (name.EndsWith("Active"))
            stage.Cast();
        return (stage, [.. NumberPattern().Matches(text).Where(match => match.Value[0] != '<').Select(match => int.Parse(match.Value))]);
    }

    /// <summary>The rules round in fixed point, so an amount may be off by one.</summary>
    static bool IsKept(string promise, string story) => AmountPattern().Replace(promise, "#") == AmountPattern().Replace(story, "#")
        && AmountPattern().Matches(promise).Zip(AmountPattern().Matches(story), (said, done) => int.Parse(said.Value) - int.Parse(done.Value))
            .All(difference => Math.Abs(difference) <= 1);

    [GeneratedRegex(@"(?<!at )\b\d{2,}")]
    private static partial Regex AmountPattern();

    [GeneratedRegex(@"\be[0-4]+")]
    private static partial Regex EnemiesPattern();

    /// <summary>Also finds colour tags, so that the digits in them are not taken for numbers.</summary>
    [GeneratedRegex(@"<[^>]*>|\d+")]
    private static partial Regex NumberPattern();
}
