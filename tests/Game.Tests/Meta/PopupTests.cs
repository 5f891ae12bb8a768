/*
 * Checks when the rating and special-offer popups come due and what the rating and language
 * dialogs do with an answer. Time comes from a clock that the tests move by hand, and memory from
 * Preferences, so days and restarts take no real time. The constructor sets a player and that
 * clock on the stage, and Dispose withdraws both before the stage itself goes. Dialogs are worked
 * by tapping a button by its name, with Settle before it so that the dialog is there to be hit.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Data;
using Orvane.MetaPopup;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;

namespace Orvane.Game.Tests.Meta;

/// <summary>When the lobby's popups are due, and the two dialogs that no tour meets while rating is off and there is one language.</summary>
public sealed class PopupTests : StageTest
{
    readonly TestClock clock = new();

    public PopupTests()
    {
        // Tests write to ABTestManager.Current, so the model behind it is cleared before and after
        // each one, and no switch is carried into the next.
        StaticDataService.ClearService(typeof(ABClientDataModel));
        ServerTime.Clock = clock;
        DataManager.instance!.playerData = new() { uid = 1, teamLvl = 5 };
    }

    public override void Dispose()
    {
        DataManager.instance!.Logout();
        ServerTime.Clock = TimeProvider.System;
        StaticDataService.ClearService(typeof(ABClientDataModel));
        base.Dispose();
    }

    [Fact]
    public void A_rating_is_asked_for_three_times_and_then_once_in_each_later_version()
    {
        var winsNeeded = new List<int>();
        for (int wins = 1; wins < 200; wins++)
        {
            MetaPopupRateUs.OnWinGame();
            if (!MetaPopupRateUs.IsReady())
                continue;
            winsNeeded.Add(MetaPopupRateUs.GetNumWinsFromLastAsk());
            MetaPopupRateUs.OnAsked();
        }
        // The count starts again at each ask, so the asks fall on wins 12, 32 and 62. The 137 wins
        // that remain bring no fourth.
        Assert.Equal([12, 20, 30], winsNeeded);
        // A stored version that differs from the running one makes an ask due again. OnAsked then
        // stores the running one, which is why IsReady turns false.
        Preferences.Shared.SetString("ZARKONA_RATE_US_VER", "older");
        Assert.True(MetaPopupRateUs.IsReady());
        MetaPopupRateUs.OnAsked();
        Assert.Equal(4, MetaPopupRateUs.GetNumTimesAsked());
        Assert.False(MetaPopupRateUs.IsReady());
    }

    [Theory]
    [InlineData("Reject", true, 0)]
    [InlineData("Accept", true, 1)]
    [InlineData("Accept", false, 1)]
    public void A_request_to_rate_ends_whatever_the_answer_though_there_is_no_page(string button, bool isReviewOn, int rated)
    {
        int ends = 0;
        ABTestManager.Current.isUseAndroidNativeRateUs = isReviewOn;
        MetaPopupRateUs.Execute(() => ends++);
        Settle();
        Assert.True(MetaPopupRateUs.isExecuting);
        Finger.Tap(button);
        Settle();
        // The callback runs once whichever button is hit, but only Accept leaves a 1 in the
        // preferences.
        Assert.Equal((1, false, rated), (ends, MetaPopupRateUs.isExecuting, Preferences.Shared.GetInt("ZARKONA_RATE_US")));
    }

    [Fact]
    public void Offers_keep_their_distance_also_across_starts()
    {
        ABTestManager.Current.isShowSpecialOfferPopup = [true];
        // Unreadable stored data must not stop the offers: the first manager still proposes "a".
        Preferences.Shared.SetString("MetaPopupSpecialOffers_Data", "[{ torn");
        string[] sets = ["a"];
        Assert.Equal("a", Fresh().GetSpecialOfferIdToShow());
        Fresh().OnSpecialOfferShow("a");
        sets = ["a", "b"];
        // After 11 hours the new set "b" is held back, and after 23 it may be shown.
        clock.Now += TimeSpan.FromHours(11);
        Assert.Null(Fresh().GetSpecialOfferIdToShow());
        clock.Now += TimeSpan.FromHours(12);
        var offers = Fresh();
        Assert.Equal("b", offers.GetSpecialOfferIdToShow());
        offers.OnLoadingEndedInMain();
        Assert.True(offers.IsCanShowSpecialOfferPopup());
        // The popup may open for a short while after loading has ended in Main. Eleven seconds are
        // too late.
        FrameLoop.Update(11);
        Assert.False(offers.IsCanShowSpecialOfferPopup());
        // By now 120 hours have passed since "a" was shown, and the record of it has been dropped.
        clock.Now += TimeSpan.FromHours(97);
        Assert.Equal(0, Fresh().GetLastShowSpecialOfferTime());

        // Each call makes a manager that knows only what was stored, as after a restart. The
        // lambda reads the variable itself, so a later assignment to sets reaches it.
        MetaPopupSpecialOffers Fresh() => new() { getOpenSets = () => sets };
    }

    [Fact]
    public void Another_language_is_confirmed_and_then_starts_the_game_anew()
    {
        int reloads = 0;
        LocalizationTable.Import("Key,fr\nWord/GameTitle,Zarkona");
        MetaManager.onForceReloadGame += Count;
        try
        {
            var list = UILanguageSelection.Open(UILanguageSelection.Prefab)!;
            Settle();
            Finger.Tap(Cell(list, "English (United States)"));
            Assert.Empty(PopupMessageManager.Open);
            Finger.Tap(Cell(list, "French"));
            Settle();
            Assert.Equal(0, reloads);
            Finger.Tap("Accept");
            Assert.Equal((1, "fr"), (reloads, LanguageManager.GetCurrentLanguageCode()));
            // SetLanguage returns false both for the language already in use and for one that does
            // not exist.
            Assert.False(LanguageManager.SetLanguage("French") || LanguageManager.SetLanguage("Goose"));
        }
        finally
        {
            // The event and the language outlive the test, so both are put back even when an
            // assertion fails.
            MetaManager.onForceReloadGame -= Count;
            LocalizationTable.SetLanguage("English");
        }

        void Count(Mordrel.GameStateManagement.GameState? _) => reloads++;
    }

    static UILanguageCellView Cell(UILanguageSelection list, string language) =>
        list.languageScroller.activeCellViews.OfType<UILanguageCellView>().Single(cell => cell.language == language);
}
