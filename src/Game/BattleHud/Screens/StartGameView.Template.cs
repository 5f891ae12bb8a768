/*
 * Builds the screen that opens a battle: two cloths with a team, a player row and names, and a
 * rosette between them. Make lays out the parts and gives them to the screen's fields, and Motion
 * moves them by path, so names and paths belong together. The clip stands at its first picture
 * until the trigger "Start". On its way it calls back into the screen to let the loading screen
 * go.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>The cloths that the loading screen has kept closed get their teams and names, and then part.</summary>
public sealed partial class StartGameView
{
    /// <summary>
    /// Times are seconds within the clip. Over is both its length and the screen's duration; Away
    /// is how far each cloth travels.
    /// </summary>
    const float Closed = 0.12f, Parting = 1.35f, Over = 1.7f, Away = 2100;
    const int OverLoadingScreen = 120;

    [Template(Bundle, nameof(StartGameView))]
    static GameObject Make()
    {
        var screen = Staging.Ceremony<StartGameView>(nameof(StartGameView), Staging.Motion().Cue("Start", Motion()),
            SortingLayer.Foreground, OverLoadingScreen, out var sheet);
        (screen.canvas, screen.duration) = (sheet.Fading(), Over);

        var (theirs, ours) = Build.Cloths(sheet);
        Build.Light(ours, Color.Hex(0x9AD8FF, 0.45f), 1700, 900).Place(0, -560);
        (screen.playerTeam, screen.playerInfo, screen.playerMmrPanel) = Side(ours, Tone.Cream, -860);
        (screen.enemyTeam, screen.enemyInfo, _) = Side(theirs, Tone.Dark, 330);
        // A child of the upper cloth, so the arena's name leaves with it.
        var place = Build.Group(theirs, "Place").Place(0, 1130);
        screen.arenaNumText = Build.Title(place, "", Letters.Heading).Place(0, 100);
        screen.arenaNameText = Build.Headline(place, "", Letters.Shout);

        var middle = Build.Group(sheet, "Middle");
        Build.Rays(middle, Color.Hex(0xFFE08A, 0.5f), 760);
        // Off until the clip switches it on at Closed, when the cloths land.
        Build.Particles(middle, Festive.Fountain(Look.Gold, 36) with { Direction = (0, 360) }, isLight: true).Named("Sparks").GameObject.SetActive(false);
        var rosette = Build.Picture(middle, new OrvAssetSprite("ui/guild/textures.hd", "Cloth_Scallop"), 300, 300);
        Build.Title(rosette, "MainView/Matchmaking/Versus", Letters.Shout, 220).Place(0, 14).Scaled(1, Build.ClothTilt);
        return screen.GameObject;
    }

    /// <summary>
    /// The team stands 80 above its row. The caller drops the enemy's trophy chip, but its number
    /// is still set through info.
    /// </summary>
    static (TeamPhoto, UIPvPPlayerInfo, GameObject) Side(Component half, Tone tone, float y)
    {
        var team = TeamPhoto.Make(half).Place(0, y + 80);
        var row = Build.Panel(half, tone, Sizes.Column, 208).Place(0, y).Named("Row");
        var info = Build.PlayerInfo(row, Sizes.RowPadding, tone, 820);
        var trophies = Build.Chip(row, Goods.Thing("Trophy", 0), Letters.Heading).Right(Sizes.Margin);
        info.mmrText = trophies.Number;
        return (team, info, trophies.GameObject);
    }

    static Clip Motion()
    {
        // The sheet is opaque at 0.12 s, the loading screen goes at 0.22 s behind it, and the
        // cloths part from 1.35 to 1.7 s. The rosette swells once more as they part and is gone by
        // 1.51 s.
        var clip = new Clip(Over).Appears("Sheet", 0, Closed)
            .Slides("Sheet/Theirs/Row", AnimatedProperty.X, 1900, 0).Slides("Sheet/Ours/Row", AnimatedProperty.X, -1900, 0)
            .Move("Sheet/Theirs", AnimatedProperty.Y, Curtain(Away))
            .Move("Sheet/Ours", AnimatedProperty.Y, Curtain(-Away))
            .Move("Sheet/Middle", AnimatedProperty.Scale, Curve.Through(Closed - 0.04f, 0, Closed + 0.1f, 1.45f, Closed + 0.24f, 0.95f, Closed + 0.34f, 1,
                Parting - 0.1f, 1, Parting, 1.2f, Parting + 0.16f, 0))
            .SwitchesOn("Sheet/Middle/Sparks", Closed)
            .Pops("Sheet/Theirs/Place", Closed + 0.25f)
            .At(Closed, static _ => AudioManagerMeta.PlaySFX(SFX.ChestImpactCommon))
            // Unseen behind the closed cloths, so that they part in front of the board.
            .At<StartGameView>(Closed + 0.1f, static screen => screen.KeepLoadingScreen(false))
            .At(Parting, static _ => AudioManagerMeta.PlaySFX(SFX.PanelOpen));
        return TeamPhoto.Rise(TeamPhoto.Rise(clip, "Sheet/Theirs/Team", 0.22f), "Sheet/Ours/Team", 0.3f);

        // The end slope is 2 * 2100 / 0.35 = 12000 a second, twice the mean speed, as steady
        // acceleration from rest would give. A negative distance turns the sign and sends the
        // cloth the other way.
        static Curve Curtain(float away) => new(new(Parting, 0), new(Over, away, In: 2 * away / (Over - Parting)));
    }
}
