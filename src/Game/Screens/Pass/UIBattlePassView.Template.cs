/*
 * Builds the pass screen in code and fills the fields that the rest of the class works with. Make
 * lays out the page from top to bottom, with DressPoster filling the poster, and returns the
 * finished object. Several parts are alternatives that share a place: they are built together, one
 * side starts hidden, and the screen's Initialize later decides which of them shows.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The poster, two rows that inform, and below them two lanes beside one rail: what is free at the left, the front row at the right.</summary>
public sealed partial class UIBattlePassView
{
    public const string Bundle = "meta/battlepass/prefabs", Asset = "Overlay_BattlePass";
    /// <summary>
    /// ListTop is where the tiers begin, measured from the top of the room; the lanes' names hang
    /// from it too, so both move together.
    /// </summary>
    const float PosterHeight = 480, ListTop = 1016, WordsAt = 290;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, head) = Build.Page<UIBattlePassView>(Asset, "BattlePass/Title");
        screen.HoldPurses(head);
        screen.scroller = UIBattlePassScroller.Make(Build.Group(room, "Tiers").Fill(0, 0, 0, ListTop));
        screen.DressPoster(Build.Poster(room, PosterHeight, 300).FromTop(Sizes.BelowBand + PosterHeight / 2));
        screen.pointConvert = UIBattlePassPointConvert.Make(room).FromTop(600);
        screen.uiBank = UIBattlePassBank.Make(room).FromTop(780);
        // Takes the same place as the money box, 780 from the top. ShowProgress switches on one of
        // the two, so this one starts hidden.
        screen.pointProgress = UIBattlePassPointProgress.Make(Build.Row(room, Tone.Dark, 184).FromTop(780), Sizes.Margin, 1160, 0);
        screen.pointProgress.GameObject.SetActive(false);

        const float lane = UIBattlePassCellView.Lane, laneAt = UIBattlePassCellView.LaneAt;
        var heads = Build.Group(room, "Lanes").SetSize(Sizes.Column, 112).FromTop(ListTop - 68);
        // Built wider by 1 / 0.9 and then scaled by 0.9, so the ribbon ends up exactly one lane
        // wide while its lettering shrinks. Lane and LaneAt come from the row itself, which keeps
        // names and cells in line.
        Build.Ribbon(heads, Tone.Blue, "BattlePass/FreeLane", lane / 0.9f).Scaled(0.9f).Place(-laneAt, -8);
        Build.Ribbon(heads, Tone.Red, "BattlePass/PaidLane", lane / 0.9f).Scaled(0.9f).Place(laneAt, -8);
        Build.Icon(heads, Look.Thing("BattlePassPoints"), 128);
        return screen.GameObject;
    }

    void DressPoster(Plate poster)
    {
        const string textures = "meta/battlepass/textures.hd";
        bannerL = Build.Picture(poster, new OrvAssetSprite(textures, "BannerL"), 280, 150).FromLeft(180);
        bannerR = Build.Picture(poster, new OrvAssetSprite(textures, "BannerR"), 280, 150).FromLeft(460);
        bannerL.GameObject.SetActive(false);
        bannerR.GameObject.SetActive(false);
        skinUnitInfo = Build.UnitImage(poster, UIUnitImage.UiType.FullFigure, 430).FromLeft(260, 6);
        Build.Picture(poster, Goods.Shelf("Pass_Battle").Reference, 260).FromLeft(490, -110).Scaled(1, 8);
        Build.Sparkles(poster, (-640, -150, 80), (-210, 150, 100));
        Build.Headline(poster, "BattlePass/FrontRow", Letters.Title, 760).Place(WordsAt, 156);
        Build.Note(poster, "BattlePass/Pitch", Letters.Body, Color.White, 760).Place(WordsAt, 72);
        seasonTimer = Build.Clock(poster).FromLeft(170, -184);
        // The button and the chip below lie almost on the same spot; InitializeActivateButtons
        // shows the button before the purchase and the chip after it.
        premiumButton = Build.Button(poster, Tone.Gold, "Word/Activate", OnActivateButtonClick, 620, Sizes.Large).Place(WordsAt, -92);
        premiumPurchasedIcon = Build.Chip(poster, new(Look.Piece("Sign_Tick"), "BattlePass/Yours"), Letters.Heading, maxWidth: 700)
            .Place(WordsAt, -80).Arriving(from: 0.4f).GameObject;
        premiumPurchasedIcon.SetActive(false);
    }
}
