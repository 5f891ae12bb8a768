/*
 * Builds the page's parts and keeps its head, the banner and the season button, in step with what
 * is shown below. Make lays everything out and stores the parts in the page's fields, which the
 * other methods read without checks. UpdateHead then derives the whole head from the current tab,
 * curEventType_ and isShowingPrevEvent_, so code that changes one of these has to call it
 * afterwards.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>Tabs, and below them a banner that names what the page shows. The panels hang their clocks on it.</summary>
public sealed partial class UIMainPageLeaderboard
{
    public const string Bundle = "meta/leaderboard/prefabs";
    const string Art = "meta/leaderboard/textures.hd";
    const float BannerHeight = 376;

    public OrvAssetSpriteRenderer bannerL = null!, bannerR = null!;
    public OrvAssetSprite leaderboardBannerLSprite = new(Art, "BannerL"), leaderboardBannerRSprite = new(Art, "BannerR");
    public LocalizedLabel bannerText = null!;
    /// <summary>Leads to the other kind of event, and back.</summary>
    public UIButton selectSeasonButton = null!;
    /// <summary>Shines while there is good reason to press it.</summary>
    public GameObject seasonButtonBgAnim = null!;

    void UpdateHead()
    {
        UpdateBanner();
        UpdateEventSelectSeasonButton();
    }

    void UpdateBanner()
    {
        // None stands for the boards. With LiveEvent as the current kind and the other one asked
        // for, this gives DraftEvent, or None if the draft is locked or has no end date.
        var type = GetCurrentTab() != TabType.Event ? EventType.None : isShowingPrevEvent_ ? GetPreviousEventType(curEventType_) : curEventType_;
        var shown = TimedEvent.Of(type);
        // Both halves must be there, or the pair of the boards is used, so that halves of two
        // different banners never meet.
        bool hasOwn = shown is { BannerL: not null, BannerR: not null };
        bannerL.SetAndUpdateSprite(new(hasOwn ? shown.BannerL! : leaderboardBannerLSprite));
        bannerR.SetAndUpdateSprite(new(hasOwn ? shown.BannerR! : leaderboardBannerRSprite));
        bannerText.Term = type == EventType.None ? "MainView/Leaderboard/Title" : shown.Name;
    }

    void UpdateEventSelectSeasonButton()
    {
        var other = GetPreviousEventType(curEventType_);
        // The button stays while the other event is shown, even if that event no longer qualifies,
        // so that the player can still go back.
        bool isShown = GetCurrentTab() == TabType.Event && (isShowingPrevEvent_ || other != EventType.None);
        // Counted only while the current event is shown, since the button then leads to the
        // rewards. If the draft has some, the button is green, glows and offers the claim; once
        // pressed, it turns blue and leads back, still glowing.
        bool hasRewards = !isShowingPrevEvent_ && TimedEvent.Of(other).HasRewards;
        selectSeasonButton.GameObject.SetActive(isShown);
        seasonButtonBgAnim.SetActive(isShown && (isShowingPrevEvent_ || hasRewards));
        ((LocalizedLabel)selectSeasonButton.Toned(hasRewards ? Tone.Green : Tone.Blue).buttonText!).Term =
            hasRewards ? "Common/ClaimRewards"
            // It has begun while the page was open, which goes on showing the one that it was opened for.
            : TimedEvent.Of(other).IsActive ? TimedEvent.ShortNameOf(isShowingPrevEvent_ ? curEventType_ : other)
            : isShowingPrevEvent_ ? "Common/SeasonCurrent" : "Common/SeasonPrevious";
    }

    [Template(UIMainView.Bundle, "Page_Events")]
    static GameObject Make(string name)
    {
        const float bannerAt = Sizes.TabsHeight + Sizes.BelowBand;
        var (page, room) = Build.LobbyPage<UIMainPageLeaderboard>(name);
        var banner = Build.Group(room, "Banner").SetSize(Sizes.Column, BannerHeight).FromTop(bannerAt + BannerHeight / 2);
        (page.bannerL, page.bannerR) = (Half(-1), Half(1));
        page.bannerText = Build.Headline(banner, "", Letters.Title, 680).Place(0, 26);

        (page.liveEventWidget, page.prevEventWidget, page.leaderboardWidget) = (Host("Event"), Host("PreviousEvent"), Host("Boards"));
        // The boards have one fixed panel. The two event hosts get their prefabs in Load, which
        // decides the kind for each.
        page.leaderboardWidget.widgetPrefab = UILeaderboardSubPanel.Prefab;

        // Across the banner's lower edge, below the feet of its pictures.
        var corner = Build.Group(room, "Season").SetSize(Sizes.Third, Sizes.Info).FromTop(bannerAt + BannerHeight, 456);
        page.seasonButtonBgAnim = Build.Glow(corner).GameObject;
        page.selectSeasonButton = Build.Button(corner, Tone.Blue, "Common/SeasonPrevious", page.OnSelectSeasonButtonClick, Sizes.Third, Sizes.Info);

        // The order must match TabType, whose values are cast from tab indexes: 0 is the event, 1
        // to 3 are the boards.
        page.tabBar = Build.TabBand(page, null,
            "LiveEvents/ChallengeName", "MainView/Leaderboard/Local", "MainView/Leaderboard/Global", "MainView/Leaderboard/Guilds");
        var tabs = page.tabBar.tabToggles;
        page.eventTabText = (LocalizedLabel)tabs[0].text!;
        page.liveEventLock = Build.Picture(tabs[0], Look.Piece("Lock"), 56).Pin(0, 1, 28, -20).GameObject;
        (page.liveEventAlert, page.leaderboardAlert) = (Alert(tabs[0]), Alert(tabs[1]));
        return page.GameObject;

        // Half of 728 is 364, so the halves are centred at -364 and 364 and meet in the middle.
        OrvAssetSpriteRenderer Half(int side) =>
            Build.Picture(banner, (OrvAssetSprite?)null, 728, 390).Place(side * 364, 0).GetComponent<OrvAssetSpriteRenderer>()!;

        // Makes an empty place that fills the room below the banner; its panel comes only when
        // Load is called on the host.
        UIWidgetLoadDelay Host(string what)
        {
            var anchor = Build.Anchor(room).Fill(0, 0, 0, bannerAt + BannerHeight).Named(what);
            return anchor.GameObject.AddComponent<UIWidgetLoadDelay>(host => host.anchorWidget = anchor);
        }

        static UIAnchor Alert(Component tab) => Build.Anchor(tab, ObjectType.AttentionStaticRound, 64, 64).Pin(1, 1, -40, -14);
    }
}
