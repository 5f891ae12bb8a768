/*
 * Builds the panel's object tree in code and fills the fields that the rest of the class works
 * with. The tree is a set of alternatives: locked or unlocked, on the unlocked side's paper
 * running or ended, and under ended ranked or unranked. Nothing here chooses between them;
 * ShowPanels does so later by switching the stored objects on and off. The nested star row shows
 * the league tier.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The league and the clock on the page's banner, a sheet of paper below it, and the list in the rest.</summary>
public sealed partial class UILiveEventSubPanel
{
    /// <summary>
    /// The list, the fade and the paper all take their place from this height, so a change moves
    /// them together.
    /// </summary>
    const float PaperHeight = 580;

    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "LiveEventPanel");

    [Template(UIMainPageLeaderboard.Bundle, "LiveEventPanel")]
    internal static GameObject Make(string name)
    {
        var panel = Build.EventPanel<UILiveEventSubPanel>(name);
        var (prefix, timer) = Build.BannerClock(panel);
        panel.uiEventInfo = UILiveEventInfoTimer.On(panel, prefix, timer);

        (panel.lockedPanel, panel.lockedLvlTextInt) = Build.LockedEvent(panel, "MainView/LiveEvents/LockedAdvice");

        var open = Build.Group(panel, "Unlocked").Fill();
        panel.unlockedPanel = open.GameObject;
        panel.uiLeagueTier = LeagueStars.Make(open).FromTop(-300);
        panel.list = BoardList.Make(open, PaperHeight + Sizes.DenseGap, tuck: Sizes.PlatePadding);
        Build.Fade(open, Look.Ink.WithAlpha(0.85f), Look.Ink.WithAlpha(0)).Size(Sizes.Column, 160).FromTop(PaperHeight + Sizes.Margin);
        // Placed by its centre: half of 580 is 290, so the paper reaches from DenseGap down to
        // DenseGap + 580, which is the offset given to the list.
        var paper = Build.Patch(open, Tone.Light, Sizes.Column, PaperHeight).FromTop(Sizes.DenseGap + PaperHeight / 2);

        var running = Build.Group(paper, "Running").Fill();
        panel.activeSeasonPanel = running.GameObject;
        panel.eventTipText = Build.Note(running, "", Letters.Body, Look.SoftInk, Sizes.DialogWidth).FromTop(78);
        panel.uiRules = UILiveEventInfoRules.Make(running, 1336).FromTop(328);

        var ended = Build.Group(paper, "Ended").Fill();
        var (ranked, unranked) = (Build.Group(ended, "Ranked").Fill(), Build.Group(ended, "Unranked").Fill());
        (panel.inactiveSeasonPanel, panel.claimedRewardsPanel, panel.noRewardsPanel) = (ended.GameObject, ranked.GameObject, unranked.GameObject);
        panel.rankText = Build.Number(ranked, 0, Letters.Title, "MainView/LiveEvents/FinalRank").FromTop(124);
        (panel.rankText.text.Style, panel.rankText.fontSize) = (Look.InkTitle, Letters.Title);
        panel.claimedRewardsPool = RewardRow.Make(ranked, Sizes.ResultCell, Sizes.Column).FromTop(360);
        UILiveEventInfoPointIcon.Make(unranked, 220).FromTop(190);
        Build.InkTitle(unranked, "MainView/LiveEvents/Missed", Letters.Heading, Sizes.DialogWidth).FromTop(372);
        Build.Note(unranked, "MainView/LiveEvents/MissedAdvice", Letters.Body, Look.SoftInk, Sizes.DialogWidth).FromTop(456);
        // Both sides stay hidden until ShowPanels has asked the manager whether the event is
        // unlocked; otherwise the wrong one could be seen first.
        foreach (var part in (GameObject[])[panel.lockedPanel, panel.unlockedPanel])
            part.SetActive(false);
        return panel.GameObject;
    }

    /// <summary>One star for each league that the player has climbed to.</summary>
    sealed class LeagueStars : UIByStarLevel
    {
        const int Leagues = 5;

        public static LeagueStars Make(Component parent)
        {
            var row = Build.Stars(parent, Leagues, 60).GameObject;
            row.AddComponent<HorizontalGroup>(static line => line.ChildAlignment = ChildAlignment.MiddleCenter);
            return row.AddComponent<LeagueStars>();
        }

        /// <summary>
        /// Stars beyond the level are switched off, not just drawn empty. Level 3 keeps the
        /// children 0, 1 and 2 and hides 3 and 4. ShowPanels passes the tier plus one, so tier 0
        /// still shows one star.
        /// </summary>
        public override void SetStarLevel(int starLevel)
        {
            base.SetStarLevel(starLevel);
            foreach (var (index, star) in Transform.Children.Index())
                star.GameObject.SetActive(index < starLevel);
        }
    }
}
