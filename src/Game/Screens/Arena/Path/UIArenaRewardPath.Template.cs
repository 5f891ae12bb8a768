/*
 * Builds the page's template and wires it to the handlers in the other half of the class. The list
 * gets one template for each kind of row, from which the scroller takes its views and the page
 * reads sizes and stops. The rail and the marker are laid into the scrolled content, while the two
 * buttons back to the player stay fixed in the page.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A page on its arena's cloth, with the rail at the left and the way back to the player at its two ends.</summary>
public sealed partial class UIArenaRewardPath
{
    public const string Bundle = "meta/arena/prefabs", Asset = "Overlay_ArenaPath";

    /// <summary>
    /// RailAt counts from the row's left edge, this from the middle: in a column 1,400 wide, 108
    /// would become -592.
    /// </summary>
    const float RailX = UIArenaPathCell.RailAt - Sizes.Column / 2;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, head) = Build.Page<UIArenaRewardPath>(Asset, "MainView/ArenaPath/Title");
        screen.cloth = screen.GameObject.Find("Ground")!.AddComponent<ArenaCloth>();
        screen.HoldPurses(head);

        var list = screen.scroller = Build.RecyclingList(room, spacing: 0, padding: Sizes.PlatePadding);
        list.snapTweenTime = 0.6f;
        list.onScrolled.Add(screen.UpdateScrollButtons);
        list.onCellViewVisibilityChanged.Add(screen.Restack);
        screen.headerPrefab = Row(UIArenaPathCellTierHeader.Make);
        screen.cardsUnlockPrefab = Row(UIArenaPathCellTierCardsUnlock.Make);
        screen.subTierPrefab = Row(UIArenaPathCellSubTierReward.Make);
        screen.tierDividerPrefab = Row(UIArenaPathCellTierDivider.Make);
        screen.challengerDividerPrefab = Row(UIArenaPathCellChallengeDivider.Make);

        // Being children of the content, rail and marker travel with the rows and can be placed in
        // the same distances from its top.
        var road = list.scrollRect.Content!;
        screen.trophyBar = Build.Rail(road, 0, fillsUpwards: true);
        // Parked above the content's top until LayRail knows where the player stands.
        screen.myMmrRect = Build.Row(road, Tone.Cream, 104, 216).FromTop(-Sizes.Column).Named("Marker").Rect;
        Build.Icon(screen.myMmrRect, Look.Thing("Trophy"), 72).Left(10);
        screen.myMmrText = Build.InkTitle(screen.myMmrRect, "", Letters.Label, 120).Place(36, 0).GameObject.AddComponent<UITextInt>();

        screen.scrollUpButton = WayBack("Arrow_Up").FromTop(Sizes.Small, RailX);
        screen.scrollDownButton = WayBack("Arrow_Down").FromBottom(Sizes.Small, RailX);
        return screen.GameObject;

        UIButton WayBack(string sign)
        {
            var button = Build.SignButton(room, Tone.Blue, sign, screen.OnScrollButtonClick, Sizes.Regular + Sizes.Gap).Arriving(from: 0.4f);
            // Hidden until UpdateScrollButtons finds the marker out of sight.
            button.GameObject.SetActive(false);
            return button;
        }

        static T Row<T>(Func<T> make) where T : UIArenaPathCell => Templates.Build(() => make().GameObject).GetComponent<T>()!;
    }
}
