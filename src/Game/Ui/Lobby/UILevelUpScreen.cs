/*
 * Builds and fills the dialog that celebrates a new team level. Make lays out the template: rays,
 * confetti, a star with the level on it, a headline, the cost panel and the button. Initialize
 * then writes the new level and the team costs before and after it, and OnOpened starts the
 * confetti and the sound. The team level data must be there before Initialize is called, as it has
 * no way round a missing one.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Celebrates a new team level, and says so when a team may cost more from now on.</summary>
public sealed class UILevelUpScreen : UIOverlayDialog
{
    public const string Bundle = "meta/levelup/prefabs", Asset = "Overlay_LevelUp";

    public UITextInt levelText = null!;
    public GameObject teamCostPanel = null!;
    public UITextInt teamCostPreText = null!, teamCostPostText = null!;

    ParticleSystem confetti = null!;

    public void Initialize(int oldLevel, int newLevel)
    {
        var levels = TeamLevelData.GetTeamLevelData()!;
        int before = levels.GetTeamCost(oldLevel), after = levels.GetTeamCost(newLevel);
        (levelText.value, teamCostPreText.value, teamCostPostText.value) = (newLevel, before, after);
        // Equal costs hide the whole panel: with 30 before and 30 after, its note, arrow and both
        // numbers go with it, while 30 and 32 show it.
        teamCostPanel.SetActive(before != after);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        confetti.Play();
        AudioManagerMeta.PlaySFX(SFX.EventGood);
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        // A ceremony goes light, thing, name, numbers, button, so many steps of Arriving apart.
        const int beat = 4;
        var screen = Build.Overlay<UILevelUpScreen>(Asset);
        Build.Rays(screen, Color.Hex(0xFFE08A, 0.6f), 1700).Place(0, 300).Arriving(from: 0.3f);
        screen.confetti = Build.Particles(screen, Festive.Confetti(70)).Place(0, 300).Scaled(2);
        var star = Build.Icon(screen, Look.Piece("Star_Large"), 640).Place(0, 320).Arriving(beat, 0.3f);
        // Built on the star and not on the screen, so its place is counted from the star and it
        // arrives with it.
        screen.levelText = Build.Number(star, 0, Letters.Display).Size(300, 240).Place(0, -24);
        Build.Headline(screen, "LevelUp/Title", Letters.Shout).Place(0, 800).Arriving(beat);

        var costs = Build.Patch(screen, Tone.Dark, Sizes.DialogRoom, Sizes.TaskRow).Place(0, -280).Arriving(beat * 2);
        Build.Note(costs, "LevelUp/TeamCost", Letters.Body, maxWidth: Sizes.DialogRoom - Sizes.PlatePadding * 2).FromTop(88);
        screen.teamCostPanel = costs.GameObject;
        screen.teamCostPreText = Build.Number(costs, 0, Letters.Title).Size(200, 120).Place(-170, -40);
        Build.Icon(costs, Look.Piece("Arrow_Right"), 80).Place(0, -40);
        screen.teamCostPostText = Build.Number(costs, 0, Letters.Title).Size(200, 120).Place(170, -40);
        screen.teamCostPostText.color = Look.Good;

        // Stands on the screen and not on the cost panel, so it stays when Initialize hides that.
        var accept = Build.Button(screen, Tone.Gold, "Word/Ok", null, Sizes.Half, Sizes.Large).Place(0, -680).Arriving(beat * 2).Named("Accept");
        screen.closeButton = screen.dialog.acceptButton = accept;
        return screen.GameObject;
    }
}
