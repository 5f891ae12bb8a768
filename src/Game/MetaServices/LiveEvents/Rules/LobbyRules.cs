/*
 * Defines event rules that pay for deeds outside battle, such as giving cards away, opening chests
 * or buying from the store. They need no free chest slot and inherit empty short and explaining
 * texts, so a subclass supplies only its points and a description. The points are shown as one
 * number, except for cards paid by stars, which show a range.
 */
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>Points for each time that something is done between battles.</summary>
public abstract class OrvChallengeRuleMetaPlay(int pointsPerAction) : OrvChallengeRule(isNeedFreeChestSlot: false, pointsPerAction)
{
    public override StringParamLoc GetPointsDescription() => Digits(points[0]);
}

/// <summary>For each card that is given away, by the stars of its hero.</summary>
public sealed class OrvChallengeRuleDonateCardByStars : OrvChallengeRuleMetaPlay
{
    /// <summary>
    /// The 1 passed to the base is overwritten at once by the three values. They must stay in
    /// rising order, because the first and last are shown as the range, here 3-60.
    /// </summary>
    public OrvChallengeRuleDonateCardByStars() : base(1) => points = [3, 20, 60];

    public override StringParamLoc GetDescription() => Words("ChallengeRuleDonateSpecificDes", 1, 3, TooltipConstants.Star);
    public override StringParamLoc GetPointsDescription() => Range(points[0], points[2]);
}

public sealed class OrvChallengeRuleDonateAnyCard() : OrvChallengeRuleMetaPlay(6)
{
    public override StringParamLoc GetDescription() => Words("ChallengeRuleDonateAnyDes");
}

public sealed class OrvChallengeRuleOpenChests() : OrvChallengeRuleMetaPlay(30)
{
    public override StringParamLoc GetDescription() => Words("ChallengeRuleOpenChestDes");
}

public sealed class OrvChallengeRuleQuestCompleted() : OrvChallengeRuleMetaPlay(20)
{
    public override StringParamLoc GetDescription() => Words("ChallengeRuleQuestPointsDes");
}

public sealed class OrvChallengeRuleRequestCards() : OrvChallengeRuleMetaPlay(40)
{
    public override StringParamLoc GetDescription() => Words("ChallengeRuleCardRequestDes");
}

public sealed class OrvChallengeRuleStoreItemBought() : OrvChallengeRuleMetaPlay(25)
{
    public override StringParamLoc GetDescription() => Words("ChallengeRuleStoreItemDes");
}
