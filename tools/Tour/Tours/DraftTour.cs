/*
 * Plays one draft from the first pick to the end of its season, then meets the next draft and lets
 * it run out in the middle of a pick. The scenes build on one another: the picked team is
 * reordered, gets a relic, fights and rises in level, and the claims counted in one scene are the
 * starting point of a later one. Arrange sets wins and keys on the server between scenes, so their
 * course does not hang on how the battle went. OpenDraft and TapThrough bring the tour back to a
 * known page after a restart, a battle or a chest.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("draft", "A draft: picks with a restart between them, the formation, a relic, a battle, a level-up, keys, the paid track, and its end")]
sealed class DraftTour : FightingTour
{
    /// <summary>
    /// The gems pay for the keys and the paid track, which together cost 170 in BuyKeysAndTheTrack.
    /// </summary>
    protected override Preparation Newcomer => Preparation.FarAdvanced with { Gems = 500 };

    static DraftModeSubManager Draft => DraftModeSubManager.instance!;
    static DraftModeSessionInfo Session => Draft.sessionInfo!;

    protected override void Play()
    {
        OpenGame();
        StayAway(TimeSpan.FromDays(2));
        See(Thing<UIDraftEventMainViewButton>());
        Admire("button");
        PickATeam();
        ChangeTheFormation();
        TakeARelic();
        FightWithIt();
        LiftTwoHeroes();
        BuyKeysAndTheTrack();
        TheEnd();
        ALastPickComesTooLate();
    }

    void PickATeam()
    {
        OpenDraft();
        Tap("Common/Great");
        Tap("DraftEvent/PickHeroes");
        Pick(0);
        Pick(1);
        // The restart falls between the second and third pick. Going on with place 2 shows that
        // the first two were kept.
        CloseGame();
        OpenGame();
        OpenDraft();
        Tap("DraftEvent/PickHeroes");
        for (int place = 2; place < 5; place++)
            Pick(place);
        Swap(0, 1, "the first order");
    }

    void Pick(int place)
    {
        // An open view is not enough: its button has to be enabled before a pick can be made.
        Until(() => UIDraftEventSelectionView.instance is { isOpen: true } view && !view.selectButton.IsDisabled());
        var offered = UIDraftEventSelectionView.instance!.optionPool.GetActiveObjects<UIDraftEventUnitOption>().Last();
        Tap(Thing<UIDraftEventUnitOption>(option => option == offered));
        // The id is read before the pick is confirmed, then looked up in the team. Pick(2), for
        // example, takes the picture "pick 3" and waits until that hero stands at index 2.
        string wanted = offered!.GameObject.GetComponentInChildren<UIUnit>()!.playerUnitData!.id;
        Admire($"pick {place + 1}");
        Tap("DraftEvent/Pick");
        Until(() => Draft.teamInfo!.GetDraftedUnitIndex(wanted) == place);
    }

    void ChangeTheFormation()
    {
        Tap("DraftEvent/Formation");
        Swap(4, 3, "another order");
        Drag(At(0.15f, 0.3f), At(0.85f, 0.3f), flings: true);
        // The vanished rewards prove that the fling has left the draft's page; the tap on its name
        // leads back.
        SeeNoMore("DraftEvent/PaidRewards");
        Tap("DraftEvent/NameShort");
        See("DraftEvent/PaidRewards");
    }

    void Swap(int from, int to, string title)
    {
        See("DraftEvent/SwapWho");
        // Both ids are noted before the first tap, because the indices point to other heroes once
        // the swap is done.
        var (mover, other) = (Draft.teamInfo!.team![from], Draft.teamInfo.team[to]);
        Tap(Thing<UIUnit>(card => card.playerUnitData?.id == mover));
        See("DraftEvent/SwapWhere");
        Admire(title);
        Tap(Thing<UIUnit>(card => card.playerUnitData?.id == other));
        Tap("Word/Completed");
        Until(() => Draft.teamInfo!.GetDraftedUnitIndex(mover) == to && IsInLobby);
    }

    void TakeARelic()
    {
        // One win is what brings up the choice of a relic.
        Arrange(new() { DraftWins = 1 });
        Tap("DraftEvent/ChooseRelicShort");
        Until(() => UIDraftEventRelicSelectDialog.instance is { isOpen: true } view && !view.selectButton.IsDisabled());
        Admire("relics");
        Tap("DraftEvent/Take");
        Until(() => Session.relics.Length == 1 && IsInLobby);
        Tap(Thing<UIRelicInfoTooltipButton>());
        See($"DraftRelic/{Session.relics[0]}");
        Admire("with a relic");
        // A tap at the screen's edge puts the tooltip away.
        Tap(At(0.02f, 0.5f));
    }

    void FightWithIt()
    {
        Tap("Word/Battle");
        AwaitBattle();
        AwaitTurn();
        Admire("battle");
        Tap(Picture("Sign_Pause"));
        Tap(ForfeitQuestion.Word);
        See("DraftEvent/ForfeitNote");
        // Staying must leave the battle playable, so the same battle is then fought to its end.
        Tap("Word/Stay");
        Until(() => !Sees("DraftEvent/ForfeitNote") && IsCalm);
        Press(Key.Escape);
        int trophies = Trophies;
        FightToTheEnd();
        // Read while the battle still stands, as TapThrough leaves it.
        bool isWon = Enemies.TrueForAll(static card => card.Unit!.IsDead());
        TapThrough();
        // Either result is fine. Starting from one win, a victory makes two and a defeat leaves
        // one, while the keys come to four and the trophies stay untouched both ways.
        Check(Session.wins == (isWon ? 2 : 1) && Session.numKeysLeft == 4 && Trophies == trophies);
        OpenDraft();
    }

    void LiftTwoHeroes()
    {
        // Sets two wins whatever the battle brought, so that the level-up is due.
        Arrange(new() { DraftWins = 2 });
        Tap("DraftEvent/LevelUpVorger");
        See("DraftEvent/WhoRises");
        for (int heroes = 0; heroes < 2; heroes++)
        {
            Tap("Common/Great");
            // The heroes are presented one after the other. Without this wait the second tap could
            // hit the button of the first.
            Until(() => UIHeroLevelUpView.instance!.openState != UIOverlay.OpenState.Opened);
        }
        See("Word/Battle");
        Check(Draft.teamInfo!.units!.Count(static hero => hero.lvl == 13) == 2);
    }

    void BuyKeysAndTheTrack()
    {
        int gems = Record.GetResourceCount(SpecType.GEMS), gold = Record.GetResourceCount(SpecType.GOLD);
        Arrange(new() { DraftKeys = 0 });
        See("DraftEvent/NewKeysIn");
        Admire("no keys");
        Tap("DraftEvent/ContinueToBattle");
        Tap("Word/Ok");
        See("Word/Battle");
        Tap("Word/Activate");
        See("DraftEvent/PaidRewardsDesc");
        Tap("Word/Activate");
        Until(() => IsInLobby && Count("Word/Claim") == 2);
        See("Common/WonAndWaiting");
        Admire("both tracks");
        for (int claims = 1; claims <= 2; claims++)
        {
            Tap("Word/Claim");
            // Both indices start at -1, so their sum is -2. It becomes -1 after the first claim
            // and 0 after the second.
            Until(() => Session.freeClaimIndex + Session.premiumClaimIndex == claims - 2);
        }
        // The 170 gems cover the keys and the track together, and the 150 gold come from the two
        // claims.
        Check(Record.GetResourceCount(SpecType.GEMS) == gems - 170 && Record.GetResourceCount(SpecType.GOLD) == gold + 150);
        Arrange(new() { DraftWins = 3, DraftKeys = 0 });
        See("DraftEvent/EnoughForToday");
        Admire("enough for today");
    }

    void TheEnd()
    {
        int ended = Draft.draftModeDataClient!.seasonId;
        StayAway(TimeSpan.FromDays(3));
        Arrange(new() { DraftKeys = 0 });
        See("DraftEvent/ContinueToBattle");
        Check(!Sees("DraftEvent/NewKeysIn"), "the last day promises no new keys");
        Admire("the last day");
        StayAway(TimeSpan.FromDays(1));
        // The event's state means something only when the data is loaded again, hence IsInit
        // first.
        Until(() => Draft.IsInit() && !Draft.IsEventActive());
        See("DraftEvent/Over");
        Admire("over");
        Tap("Word/Claim");
        TapThrough();
        // The sum stood at 0 after the two earlier claims, so 1 means that one more reward was
        // taken.
        Check(Session.freeClaimIndex + Session.premiumClaimIndex == 1);
        LetPass(TimeSpan.FromDays(3));
        Until(() => Draft.draftModeDataClient!.seasonId == ended + 1);
        Check(Draft.GetDraftModeState() == DraftModeState.DraftUnit && !Draft.IsCanClaimRewards());
        // A draft that begins on the open page is presented there.
        PutTheAttacksAside();
        Tap("Common/Great");
        PutTheAttacksAside();
    }

    void ALastPickComesTooLate()
    {
        for (int place = 0; place < 4; place++)
        {
            // Four picks go straight through the manager, each taking the first hero offered. The
            // wait for the count keeps the next request from overtaking the last answer, and the
            // fifth pick is left to be made by hand.
            Draft.ServerGetUnitDraftChoices(static (_, offer) => Draft.ServerSetUnitDraftChoices(offer![0].id, null));
            Until(() => Draft.teamInfo!.GetDraftedUnitCount() > place);
        }
        Tap("DraftEvent/PickHeroes");
        Until(() => UIDraftEventSelectionView.instance is { isOpen: true } view && !view.selectButton.IsDisabled());
        // The event ends while the selection is still open, so the tap below confirms a pick that
        // comes too late.
        LetPass(TimeSpan.FromDays(4));
        Tap("DraftEvent/Pick");
        // A view that no longer exists counts as closed too.
        Until(() => UIDraftEventSelectionView.instance?.isOpen != true);
        PutTheAttacksAside();
        See("DraftEvent/Over");
        Check(!Sees("Word/Activate"), "a track that can give nothing any more is not offered");
    }

    /// <summary>Their news may come before another dialog or after it.</summary>
    void PutTheAttacksAside()
    {
        // No news within three seconds is fine, and nothing is tapped then.
        if (Within(3, () => Sees("MainView/Battle/LogAway")))
            Tap(Picture("Arrow_Left"));
    }

    void OpenDraft()
    {
        // Works from the lobby and from the draft itself, where the button need not be tapped.
        if (!Within(2, () => Sees("DraftEvent/PaidRewards")))
            Tap(Thing<UIDraftEventMainViewButton>());
        See("DraftEvent/PaidRewards");
    }

    /// <summary>Stands in for battles that would take too long to win.</summary>
    void Arrange(Preparation progress)
    {
        World.Server.Prepare(Record.uid, progress);
        // The server is changed first; marking the client's copy as dirty afterwards makes it load
        // the new progress.
        Draft.SetDirty();
        Until(Draft.IsInit);
    }

    /// <summary>Through a battle's end or a chest, back to the lobby.</summary>
    void TapThrough()
    {
        Frames(30);
        for (int taps = 0; taps < 120 && !IsInLobby; taps++)
        {
            // The draft's own page has a Word/Claim as well. Seeing the paid rewards tells it
            // apart from a loot page, so that its reward is not claimed by accident.
            bool hasLoot = Sees("Word/Claim") && !Sees("DraftEvent/PaidRewards");
            Tap(Sees("MatchCombat/Onward") ? See("MatchCombat/Onward") : hasLoot ? See("Word/Claim") : At(0.5f, 0.93f));
            Frames(20);
        }
        Until(() => IsInLobby);
    }
}
