/*
 * Defines rules that pay for a won battle according to the player's trophies. The base turns
 * trophies into sets and pays one rate for those below the leagues and another for those within
 * them; subclasses add a Term for their texts and, where needed, the elements concerned.
 * IsOtherRulesAcceptable decides which rules may share an event: another win rule is refused, and
 * so is a rule that rewards what this one forbids.
 */
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>Points for a battle that is won on some condition: so many for each set of the player's trophies, and fewer for those in the leagues.</summary>
public abstract class OrvChallengeRuleMetaCombat : OrvChallengeRule
{
    public const string TROPHIES_PER_SET_KEY = "trophiesPerSet";

    protected OrvChallengeRuleMetaCombat(int pointsPerSet = 12, int pointsPerSetChallenger = 6, int trophiesPerSet = 300)
        : base(isNeedFreeChestSlot: true, pointsPerSet, pointsPerSetChallenger) => values[TROPHIES_PER_SET_KEY] = Digits(trophiesPerSet);

    protected abstract string Term { get; }

    public int GetPointsPerArenaTier() => points[0];
    public int GetPointsPerChallengerTier() => points[1];
    public int GetTrophiesPerSet() => GetInt(TROPHIES_PER_SET_KEY);

    public int GetPoints(int ptsPerSet, int ptsPerSetChallenger) => GetPoints(ptsPerSet, ptsPerSetChallenger, CurrentPlayer.trophies);

    /// <summary>While no leagues are known, all trophies count as those below them.</summary>
    public int GetPoints(int ptsPerSet, int ptsPerSetChallenger, int trophies)
    {
        // A missing or unreadable size comes back as -1, which the next line turns into one set
        // instead of dividing by it.
        int size = GetTrophiesPerSet();
        // Rounds up, so a set that has only been started counts in full: with a size of 300, 300
        // trophies make 1 set and 301 make 2.
        int Sets(int count) => size > 0 ? (count + size - 1) / size : 1;
        // At least one trophy is assumed, so that a player with 0 still earns one set.
        int sets = Sets(Math.Max(1, trophies));
        // At least one set is paid at the lower leagues' rate, even if the leagues were to begin
        // at 0 trophies.
        int below = CurrentPlayer.season?.GetChallengerTier() is { } leagues ? Math.Min(sets, Math.Max(1, Sets(leagues.trophies))) : sets;
        // With rates of 12 and 6, 700 trophies and leagues from 600, 2 of the 3 sets lie below: 12
        // * 2 + 6 * 1 = 30.
        return ptsPerSet * below + ptsPerSetChallenger * (sets - below);
    }

    /// <summary>Whether an event may have that rule beside this one.</summary>
    public virtual bool IsOtherRulesAcceptable(Type otherRule) =>
        otherRule.IsSubclassOf(typeof(OrvChallengeRule)) && !otherRule.IsSubclassOf(typeof(OrvChallengeRuleMetaCombat));

    public override StringParamLoc GetDescription() => Words($"ChallengeRule{Term}Des");
    public override StringParamLoc GetDescriptionShort() => Words($"ChallengeRule{Term}DesShort");
    public override StringParamLoc GetPointsDescription() => Digits(GetPoints(points[0], points[1]));
    public override StringParamLoc GetExplainDescription() => Words("ChallengeRuleMetaExplain", points[0], points[1], GetTrophiesPerSet());
}

public sealed class OrvChallengeRuleJustWin : OrvChallengeRuleMetaCombat
{
    protected override string Term => "Win";
}

public sealed class OrvChallengeRuleAllColors : OrvChallengeRuleMetaCombat
{
    public const string KEY_ELEMENT1 = "element1", KEY_ELEMENT2 = "element2", KEY_ELEMENT3 = "element3", KEY_ELEMENT4 = "element4", KEY_ELEMENT5 = "element5";
    static readonly string[] keys = [KEY_ELEMENT1, KEY_ELEMENT2, KEY_ELEMENT3, KEY_ELEMENT4, KEY_ELEMENT5];

    public OrvChallengeRuleAllColors()
    {
        // Zip pairs by position and stops at the shorter list, so a further key needs a further
        // element here.
        foreach (var (key, element) in keys.Zip([TileElement.Red, TileElement.Green, TileElement.Blue, TileElement.Yellow, TileElement.Purple]))
            values[key] = element.ToString();
    }

    /// <summary>
    /// Parsed anew from values on each enumeration; an entry that names no element comes out as
    /// TileElement.None.
    /// </summary>
    public IEnumerable<TileElement> Elements => keys.Select(GetElement);

    protected override string Term => "AllColors";
}

public sealed class OrvChallengeRuleNoSpecificColor : OrvChallengeRuleMetaCombat
{
    public const string KEY_NO_ELEMENT = "noElement";

    public OrvChallengeRuleNoSpecificColor(TileElement noElement) => values[KEY_NO_ELEMENT] = noElement.ToString();

    protected override string Term => "Team";

    public override StringParamLoc GetDescription() => Words("ChallengeRuleNoElementDes", IconOf(KEY_NO_ELEMENT), NameOf(KEY_NO_ELEMENT));
    /// <summary>
    /// The inherited version writes empty parentheses, which would not suit a constructor that
    /// takes an element.
    /// </summary>
    public override string ToCodeString() => $"new {nameof(OrvChallengeRuleNoSpecificColor)}(TileElement.{GetText(KEY_NO_ELEMENT)})";
}

public sealed class OrvChallengeRuleNoHeal : OrvChallengeRuleMetaCombat
{
    protected override string Term => "NoHeal";

    /// <summary>
    /// Healing points would reward just what this rule forbids, so the two are kept apart; the
    /// check runs one way only, from this rule to the other.
    /// </summary>
    public override bool IsOtherRulesAcceptable(Type otherRule) => otherRule != typeof(OrvChallengeRuleHeal) && base.IsOtherRulesAcceptable(otherRule);
}

public sealed class OrvChallengeRuleNoMinion : OrvChallengeRuleMetaCombat
{
    protected override string Term => "NoMinion";

    public override bool IsOtherRulesAcceptable(Type otherRule) => otherRule != typeof(OrvChallengeRuleMinion) && base.IsOtherRulesAcceptable(otherRule);
}

public sealed class OrvChallengeRuleNoShield : OrvChallengeRuleMetaCombat
{
    protected override string Term => "NoShield";

    public override bool IsOtherRulesAcceptable(Type otherRule) => otherRule != typeof(OrvChallengeRuleShield) && base.IsOtherRulesAcceptable(otherRule);
}
