/*
 * Answers the client's calls for the weekly draft: picking heroes, setting the formation,
 * fighting, taking relics or level-ups after wins, and buying or claiming on the reward track.
 * DraftStep is the common ground. It reads the player's stored progress through DraftRun and the
 * week's offers through DraftOfTheWeek, and works out in Due which step comes next. A step checks
 * Due or its own counters, changes session or team in place, and Tell then sends both back with
 * fresh hashes.
 */
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Server.Functions;

[Answers("DraftMode", "list")]
sealed class ListDraft : PlayerQuery
{
    /// <summary>Of the records that the client has.</summary>
    public uint? draftClientDataHash, draftSessionInfoHash, draftTeamInfoHash;

    protected override void Run()
    {
        var (run, draft) = (DraftRun.Of(Me, Call), new DraftOfTheWeek(Me, Call));
        // Data is built once per DraftOfTheWeek, so the hash is stamped on the very object that is
        // sent. A client without a record sends no hash, which differs from every stamp, and gets
        // the record.
        if (DraftRun.Stamped(draft.Data, ref draft.Data.hash).hash != draftClientDataHash)
            Reply["draftModeDataClient"] = draft.Data;
        if (run.StampedSession().hash != draftSessionInfoHash)
            Reply["sessionInfo"] = run.session;
        if (run.StampedTeam().hash != draftTeamInfoHash)
            Reply["teamInfo"] = run.team;
        Reply["nextDraftAt"] = draft.Week.Next;
    }
}

[Answers("DraftMode", "listNextDraftAt")]
sealed class ListNextDraftAt : PlayerQuery
{
    protected override void Run() => Reply["nextDraftAt"] = Calendar.Draft(Now).Next;
}

/// <summary>A step in the draft. Taken or refused, it is answered with progress and team as they are.</summary>
abstract class DraftStep : PlayerFunction
{
    protected DraftOfTheWeek Draft => new(Me, Call);
    /// <summary>
    /// Each read goes through DraftRun.Of, which may first move the player into the present draft
    /// or hand out the day's keys.
    /// </summary>
    protected DraftRun Way => DraftRun.Of(Me, Call);
    protected DraftModeSessionInfo Session => Way.session;
    protected PlayerUnitData[] Heroes => Way.team.units!;
    protected bool IsUnlocked => Player.teamLvl >= MetaSettingsData.Settings.draftModeUnlockLvl;

    /// <summary>
    /// None for a locked player or a draft that has ended, which makes each step that compares Due
    /// refuse without a test of its own.
    /// </summary>
    protected DraftModeState Due => IsUnlocked && Draft.IsRunning ? Session.GetNextStep(Draft.Data, Way.team) : DraftModeState.None;

    /// <summary>What wins bring to the team is settled in their order.</summary>
    protected void RequireDue(DraftModeState step, int win) => Require(Due == step && win == Session.relicClaimIndex + 1);

    protected override void Tell() => (Reply["sessionInfo"], Reply["teamInfo"]) = (Way.StampedSession(), Way.StampedTeam());
}

[Answers("DraftMode", "getUnitDraftChoice")]
class OfferDraftHeroes : DraftStep
{
    protected override bool IsRead => true;

    protected override void Run() { }

    /// <summary>
    /// The offer is made here and not in Run, so that PickDraftHero inherits it: its reply already
    /// holds the choices for the next place, or the same ones again after a refusal.
    /// </summary>
    protected override void Tell()
    {
        base.Tell();
        if (Due == DraftModeState.DraftUnit)
            Reply["unitChoices"] = Draft.OfferHeroes(Heroes);
    }
}

[Answers("DraftMode", "setUnitDraftChoice")]
sealed class PickDraftHero : OfferDraftHeroes
{
    public string playerUnitUUID = "";

    protected override bool IsRead => false;

    protected override void Run()
    {
        Require(Due == DraftModeState.DraftUnit);
        // The offer is rolled again from the same dice, so an id counts only if it was offered for
        // this very place. Ids and heroes must grow together, as the number of heroes decides
        // which place is next.
        var (team, hero) = (Way.team, Require(Array.Find(Draft.OfferHeroes(Heroes), offered => offered.id == playerUnitUUID)));
        (team.team, team.units) = ([.. team.team!, hero.id], [.. Heroes, hero]);
    }
}

[Answers("DraftMode", "setTeamFormation")]
sealed class SetDraftFormation : DraftStep
{
    public string[] unitIds = [];

    protected override void Run()
    {
        // Only the order may change. For a, b, c the call may bring c, a, b, but a, a, c or a
        // missing id is refused.
        Require(unitIds.Order(StringComparer.Ordinal).SequenceEqual(Way.team.team!.Order(StringComparer.Ordinal)));
        Way.team.team = unitIds;
    }
}

[Answers("DraftMode", "enterBattle")]
sealed class EnterDraftBattle : DraftStep
{
    protected override void Run()
    {
        // Comes before Session and Due are read, so both show the run as it stands once a battle
        // left behind is settled.
        Tickets.SettleLeft(Me);
        var session = Session;
        if (Due != DraftModeState.ReadyToBattle || session.numKeysLeft <= 0 || session.wins >= Draft.Data.GetMaxWinsToday())
            throw new CallError(BattleEntry.NoBattle);
        // Lost until it is won, also for a player who never comes back to it.
        session.numKeysLeft--;
        // DraftKeeper turns this last entry to true if the battle is won.
        session.recentBattles = [.. session.recentBattles, false];

        var ticket = Draft.Arrange(session.wins);
        // The ticket gets clones because LiftDraftHeroes raises lvl on the team's own heroes.
        ticket.battle.botTeam = [.. Way.team.GetTeam()!.Select(hero => (PlayerUnitData)hero!.Clone())];
        ticket.battle.playerBuffs = [.. session.relics.Select(relic => new PersistBuffData(relic))];
        Tickets.Enter(Me, ticket, Call);
        ticket.TellEntered(Call);
        Reply["dungeonAccessData"] = ticket.ToAccess(Me, Call);
    }
}

[Answers("DraftMode", "getRelicDraftChoice")]
sealed class OfferDraftRelics : DraftStep
{
    public int relicIndex;

    protected override bool IsRead => true;

    protected override void Run()
    {
        RequireDue(DraftModeState.ChooseRelic, relicIndex);
        Reply["relicChoices"] = Draft.OfferRelics(Session.relics);
    }
}

[Answers("DraftMode", "setRelicDraftChoice")]
sealed class PickDraftRelic : DraftStep
{
    public int relicIndex;
    public string choiceId = "";

    protected override void Run()
    {
        RequireDue(DraftModeState.ChooseRelic, relicIndex);
        // Must be checked before the relic is added: the offer depends on which relics are held
        // and how many.
        Require(Draft.OfferRelics(Session.relics).Contains(choiceId));
        Session.relics = [.. Session.relics, choiceId];
        Session.relicClaimIndex++;
    }
}

[Answers("DraftMode", "claimLevelUpRelic")]
sealed class LiftDraftHeroes : DraftStep
{
    public int relicIndex;

    protected override void Run()
    {
        RequireDue(DraftModeState.LevelUp, relicIndex);
        // The old level is read before the increment, so a hero at 5 is reported as 5 and 6.
        // ConvertAll runs at once, which raises each chosen hero exactly once.
        Reply["levelUpReports"] = Draft.ChooseToLift(Heroes, relicIndex)
            .ConvertAll(hero => new LevelUpReport { unitId = hero.id, originalLvl = (short)hero.lvl, newLvl = (short)++hero.lvl });
        Session.relicClaimIndex++;
    }
}

[Answers("DraftMode", "buyKeys")]
sealed class BuyDraftKeys : DraftStep
{
    protected override void Run()
    {
        var draft = Draft.Data;
        // Keys are sold only when none are left and today's limit of wins still leaves a battle to
        // fight.
        Require(Due != DraftModeState.None && Session.numKeysLeft <= 0 && Session.wins < draft.GetMaxWinsToday());
        Ledger.Charge(draft.refreshKeyCost);
        Way.Refill(draft.numRefreshKeys);
    }
}

/// <summary>Also after the end, for as long as it has something to give.</summary>
[Answers("DraftMode", "buyPremium")]
sealed class BuyDraftTrack : DraftStep
{
    protected override void Run()
    {
        Require(IsUnlocked && !Session.isPremium && (Draft.IsRunning || Session.wins > 0));
        Ledger.Charge(Draft.Data.premiumRewardCost);
        Session.isPremium = true;
    }
}

[Answers("DraftMode", "claimReward")]
sealed class ClaimDraftReward : DraftStep
{
    public int rewardIndex;
    public bool isPremium;

    protected override void Run()
    {
        var session = Session;
        // A reference to the counter of the chosen track, so that the increment below reaches the
        // session itself.
        ref short claimed = ref isPremium ? ref session.premiumClaimIndex : ref session.freeClaimIndex;
        // Rewards are claimed in order and only for wins achieved. With 3 wins and a counter at 0,
        // index 1 is accepted, 2 must wait for it, and 3 has not been won.
        Require((session.isPremium || !isPremium) && rewardIndex == claimed + 1 && rewardIndex < session.wins);
        claimed++;
        Ledger.Grant(Draft.Data.rewards[rewardIndex].GetReward(isPremium));
    }
}
