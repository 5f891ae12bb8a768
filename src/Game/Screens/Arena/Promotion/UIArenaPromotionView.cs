/*
 * Presents the step from one arena to a higher one. Make builds the template with its staggered
 * entrances, Initialize fills in poster, names and heroes for the two tiers, and OnOpened sets off
 * confetti and sound. ArenaPromotionDialogDisplay waits until this overlay is no longer open
 * before it claims the promotion, so closing it is what lets that go on.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Celebrates a new arena: its picture, the step up, and the heroes who can be found from now on.</summary>
public sealed class UIArenaPromotionView : UIOverlayDialog
{
    public const string Asset = "Overlay_ArenaPromotion";

    public ArenaPoster poster = null!;
    public LocalizedLabel oldArenaText = null!, newArenaText = null!;
    public GameObject unlockUnitsPanel = null!;
    public UIObjectPool unlockLinePool = null!;

    RectTransform column = null!;
    ParticleSystem confetti = null!;

    public void Initialize(int oldTier, int newTier)
    {
        // Both tiers must exist in the current season; otherwise nothing is filled in.
        if (CurrentPlayer.season is not { } season || season.GetArenaTier(oldTier) == null || season.GetArenaTier(newTier) is not { } arena)
            return;
        poster.Show(arena);
        (oldArenaText.Term, newArenaText.Term) = (season.GetArenaTierNumberName(oldTier), season.GetArenaTierNumberName(newTier));
        var heroes = UIArenaPathCardsUnlockLine.HeroesOf(arena);
        unlockUnitsPanel.SetActive(heroes.Count > 0);
        // A fixed head for the caption plus one height for each line the heroes need, so the panel
        // fits what Fill puts into it.
        unlockUnitsPanel.Rect.SetHeight(Sizes.Regular + UIArenaPathCardsUnlockLine.LinesFor(heroes.Count) * UIArenaPathCardsUnlockLine.LineHeight);
        UIArenaPathCardsUnlockLine.Fill(unlockLinePool, heroes);
        // The panel's height and visibility have just changed, so the stacked column has to be
        // arranged again.
        LayoutPass.Mark(column.GameObject);
    }

    public override void Unload()
    {
        poster.Unload();
        // Hands the hero lines back to the pool.
        unlockLinePool.ReleaseAll();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        confetti.Play();
        AudioManagerMeta.PlaySFX(SFX.EventGood);
    }

    [Template(UIArenaRewardPath.Bundle, Asset)]
    static GameObject Make()
    {
        // The parts enter in turn: headline and poster after one beat, then names, heroes and
        // button after two.
        const int beat = 4;
        const float width = Sizes.DialogWidth;
        var screen = Build.Overlay<UIArenaPromotionView>(Asset);
        Build.Rays(screen, Color.Hex(0xFFE08A, 0.6f), 2200).Place(0, 320).Arriving(from: 0.3f);
        screen.confetti = Build.Particles(screen, Festive.Confetti(70)).Place(0, 400).Scaled(2);
        var column = screen.column = Build.Group(screen, "Column").Fill().Stacked(Sizes.Margin);
        Build.Headline(column, "MainView/ArenaPath/Promoted", Letters.Shout).Arriving(beat);
        screen.poster = ArenaPoster.Make(column, width, 700).Arriving(beat, 0.3f);

        var step = Build.Group(column, "Step").SetSize(width, Sizes.HeaderHeight).Arriving(beat * 2);
        // The two names keep 72 from the middle on either side; the arrow between them is 80 wide
        // and takes 40 of that, which leaves 32 of air.
        screen.oldArenaText = Build.Title(step, "", Letters.Heading, Sizes.Third).Right(width / 2 + 72).Tinted(Look.Pale);
        Build.Icon(step, Look.Piece("Arrow_Right"), 80);
        screen.newArenaText = Build.Title(step, "", Letters.Heading, Sizes.Third).Left(width / 2 + 72).Tinted(Look.Good);

        var heroes = Build.Panel(column, Tone.Dark, width, Sizes.TaskRow).Arriving(beat * 2);
        Build.Note(heroes, "MainView/ArenaPath/NewHeroes", Letters.Body, maxWidth: Sizes.DialogRoom).FromTop(68);
        screen.unlockUnitsPanel = heroes.GameObject;
        // The 112 at the top keeps the lines clear of the caption.
        screen.unlockLinePool = Build.Pool(Build.Group(heroes, "Lines").Fill(0, 0, 0, 112), static () => UIArenaPathCardsUnlockLine.Make(0.2f));

        // The button gets no handler of its own; it acts through its two roles, as the overlay's
        // close button and the dialog's accept button.
        screen.closeButton = screen.dialog.acceptButton =
            Build.Button(column, Tone.Gold, "Word/Ok", null, Sizes.Half, Sizes.Large).Arriving(beat * 2).Named("Accept");
        return screen.GameObject;
    }
}
