/*
 * Defines rules that pay for a win with featured heroes, chosen either by unit id or by element.
 * The lower rates come from points and the higher ones from values, and both go through the
 * inherited GetPoints to give the range shown to the player. Subclasses say through IsFeatured
 * which heroes count and through Counts how many are wanted. Their constructors must also call
 * AddMostPoints, since the base does not store the higher rates itself.
 */
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>A win with certain heroes, which is worth the more the more of them are in the team.</summary>
public abstract class FeaturedHeroesRule : OrvChallengeRuleMetaCombat
{
    public const string KEY_PTS_MAX_COUNT = "ptsMaxCount", KEY_PTS_MAX_COUNT_CHALLENGER = "ptsMaxCountChallenger";

    /// <summary>So many it takes, and more than so many bring nothing more.</summary>
    public abstract (int Fewest, int Most) Counts { get; }

    /// <summary>
    /// With the default rates of 12 and 18 per set of 300 trophies and no leagues known, 700
    /// trophies make 3 sets, so the range runs from 36 to 54.
    /// </summary>
    public int FewestPoints(int trophies) => GetPoints(points[0], points[1], trophies);
    public int MostPoints(int trophies) => GetPoints(GetInt(KEY_PTS_MAX_COUNT), GetInt(KEY_PTS_MAX_COUNT_CHALLENGER), trophies);

    public abstract bool IsFeatured(StarUnitData hero);

    public override StringParamLoc GetDescriptionShort() => Words("ChallengeRuleTeamDesShort");
    public override StringParamLoc GetPointsDescription() => Range(FewestPoints(CurrentPlayer.trophies), MostPoints(CurrentPlayer.trophies));

    /// <summary>
    /// The title depends on Term and gives the hero counts; the second line pairs the lowest and
    /// highest rates, first below the leagues and then within them.
    /// </summary>
    public override StringParamLoc GetExplainDescription() => new("{0}\n{1}", new[]
    {
        Words($"ChallengeRule{Term}ExplainTitle", Counts.Fewest, Counts.Most),
        Words("ChallengeRuleMetaRangeExplain", points[0], GetInt(KEY_PTS_MAX_COUNT), points[1], GetInt(KEY_PTS_MAX_COUNT_CHALLENGER), GetTrophiesPerSet()),
    });

    /// <summary>
    /// Without these two entries GetInt would give -1 for both rates, and MostPoints would turn
    /// negative.
    /// </summary>
    protected void AddMostPoints() => (values[KEY_PTS_MAX_COUNT], values[KEY_PTS_MAX_COUNT_CHALLENGER]) = ("18", "9");
}

public sealed class OrvChallengeRuleSpecificHero : FeaturedHeroesRule
{
    public const string KEY_UNIT_ID1 = "unitId1", KEY_UNIT_ID2 = "unitId2", KEY_UNIT_ID3 = "unitId3";
    public const string KEY_NUM_UNITS_MIN = "numUnitsMin", KEY_NUM_UNITS_MAX = "numUnitsMax";
    static readonly string[] keys = [KEY_UNIT_ID1, KEY_UNIT_ID2, KEY_UNIT_ID3];

    /// <summary>
    /// The third id may be null. Its key is stored all the same, and ToCodeString writes it as a
    /// bare null so that the code still passes three arguments.
    /// </summary>
    public OrvChallengeRuleSpecificHero(string unitId1, string unitId2, string? unitId3)
    {
        (values[KEY_UNIT_ID1], values[KEY_UNIT_ID2], values[KEY_UNIT_ID3]) = (unitId1, unitId2, unitId3);
        AddMostPoints();
        (values[KEY_NUM_UNITS_MIN], values[KEY_NUM_UNITS_MAX]) = ("1", "2");
    }

    public override (int Fewest, int Most) Counts => (GetInt(KEY_NUM_UNITS_MIN), GetInt(KEY_NUM_UNITS_MAX));

    protected override string Term => "SpecificHero";

    /// <param name="index">From 1.</param>
    public StarUnitData? GetStarUnitData(int index) =>
        keys.ElementAtOrDefault(index - 1) is { } key ? StaticDataService.GetInstanceModel<StarUnitDataModel>()?.GetByID(GetText(key)) : null;

    /// <summary>
    /// Slots for which no hero is found are dropped, so the list can be shorter than three.
    /// </summary>
    public override List<string> GetUnitTemplateIds() =>
        [.. Enumerable.Range(1, keys.Length).Select(GetStarUnitData).OfType<StarUnitData>().Select(static hero => hero.GetTemplateId()!)];

    public override bool IsFeatured(StarUnitData hero) => Array.Exists(keys, key => GetText(key) == hero.unitID);
    public override StringParamLoc GetDescription() => Words("ChallengeRuleSpecificHeroDes", Counts.Fewest, Counts.Most);

    public override string ToCodeString() =>
        $"new {nameof(OrvChallengeRuleSpecificHero)}({string.Join(", ", keys.Select(key => GetText(key) is { } hero ? $"\"{hero}\"" : "null"))})";
}

public sealed class OrvChallengeRuleSpecificColor : FeaturedHeroesRule
{
    public const string KEY_COUNT_MIN = "countMin", KEY_COUNT_MAX = "countMax", KEY_ELEMENT1 = "element1", KEY_ELEMENT2 = "element2";

    public OrvChallengeRuleSpecificColor(int countMin, int countMax, TileElement e1, TileElement e2)
    {
        // Equal counts are accepted and ask for an exact number; only a maximum below the minimum
        // throws, before this constructor stores anything.
        if (countMax < countMin)
            throw new ArgumentException("countMin must be less than countMax");
        AddMostPoints();
        (values[KEY_COUNT_MIN], values[KEY_COUNT_MAX]) = (Digits(countMin), Digits(countMax));
        (values[KEY_ELEMENT1], values[KEY_ELEMENT2]) = (e1.ToString(), e2.ToString());
    }

    public override (int Fewest, int Most) Counts => (GetInt(KEY_COUNT_MIN), GetInt(KEY_COUNT_MAX));

    protected override string Term => "SpecificElement";

    /// <summary>
    /// Either element is enough, so a team may reach the count with a mix of both.
    /// </summary>
    public override bool IsFeatured(StarUnitData hero) => hero.element == GetElement(KEY_ELEMENT1) || hero.element == GetElement(KEY_ELEMENT2);

    public override StringParamLoc GetDescription() =>
        Words("ChallengeRuleSpecificElementDes", Counts.Fewest, IconOf(KEY_ELEMENT1), NameOf(KEY_ELEMENT1), IconOf(KEY_ELEMENT2), NameOf(KEY_ELEMENT2));

    public override string ToCodeString() => $"new {nameof(OrvChallengeRuleSpecificColor)}({Counts.Fewest}, {Counts.Most}, "
        + $"TileElement.{GetText(KEY_ELEMENT1)}, TileElement.{GetText(KEY_ELEMENT2)})";
}
