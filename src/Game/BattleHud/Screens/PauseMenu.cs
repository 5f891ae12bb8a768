/*
 * Runs the pause menu of a battle, from its layout to giving up. Intialize hands over the game
 * manager, OnOpen shows the saved sound settings and connects the controls, and OnClosed
 * disconnects them and drops the manager. Giving up goes from OnQuit through a question to
 * OnQuitConfirmed, which ends the game as a defeat.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The menu of a battle: music, sound, and the way out that counts as a defeat.</summary>
public sealed class PauseMenu : UIOverlay
{
    public UIToggle? musicToggle, sfxToggle;
    public UIButton quitButton = null!;

    /// <summary>
    /// Held for one opening only: OnClosed clears it, so the next opening needs Intialize again.
    /// </summary>
    MatchCombatGameManager? gameManager_;

    /// <summary>
    /// The name must equal the one in the template attribute on Make.
    /// </summary>
    public static OrvAssetPrefab Prefab => new(BattleCeremony.Bundle, "Overlay_PauseMenu");

    /// <summary>Comes before every opening.</summary>
    public void Intialize(MatchCombatGameManager gameManager) => gameManager_ = gameManager;

    /// <summary>
    /// The switch says "on" where the audio manager stores "mute", hence the negation here and in
    /// OnOpen.
    /// </summary>
    public void OnMusicToggleChanged(bool value) => AudioManagerMeta.SetMusicMute(!value, true);

    public void OnSfxToggleChanged(bool value) => AudioManagerMeta.SetSfxMute(!value, true);

    public void OnQuit()
    {
        // Comparing with true makes missing player data or a missing tutorial state count as
        // unfinished, so the menu then refuses too.
        if (CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() != true)
        {
            MetaUIManager.DisplayErrorFloatingText(CommonUtil.LString("Tutorial/TrainingProgress"), quitButton.Transform.Position);
            return;
        }
        // Only asks; nothing ends until OnQuitConfirmed is called back. Without a dungeon manager
        // isDraft is false.
        ForfeitQuestion.Ask(OnQuitConfirmed, MatchCombatGameManager.RequesterId,
            isDraft: MetaDungeonManager.instance?.eventType == MetaDungeonManager.OrvEventType.DRAFT);
    }

    public void OnQuitConfirmed()
    {
        // The top side is the opponent, so its win is the local player's defeat, as EndGameView
        // reads it. Without a manager the menu merely closes.
        if (gameManager_ != null)
            gameManager_.ForceAbandonGame(GameEventGameEnd.Result.TopSideWin, false, true);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Set before the handlers are added, so that on a fresh opening showing a setting does not
        // write it back.
        musicToggle?.isOn = !AudioManagerMeta.GetMusicMute();
        sfxToggle?.isOn = !AudioManagerMeta.GetSfxMute();
        // It may be opened again before it has faded.
        StopListening();
        musicToggle?.onValueChanged.Add(OnMusicToggleChanged);
        sfxToggle?.onValueChanged.Add(OnSfxToggleChanged);
        quitButton.onClick.Add(OnQuit);
    }

    protected override void OnClosed()
    {
        StopListening();
        gameManager_ = null;
        base.OnClosed();
    }

    /// <summary>
    /// Also runs on the first opening, when no handler has been added yet.
    /// </summary>
    void StopListening()
    {
        musicToggle?.onValueChanged.Remove(OnMusicToggleChanged);
        sfxToggle?.onValueChanged.Remove(OnSfxToggleChanged);
        quitButton.onClick.Remove(OnQuit);
    }

    /// <summary>
    /// The forfeit button gets its handler in OnOpen, whereas Resume and Settings are wired here
    /// for good.
    /// </summary>
    [Template(BattleCeremony.Bundle, "Overlay_PauseMenu")]
    static GameObject Make()
    {
        var frame = Build.Dialog<PauseMenu>("Overlay_PauseMenu", "MatchCombat/Pause");
        var (menu, room) = (frame.Screen, frame.Room);
        // IgnoreLayout takes the button out of the paper's layout, so that it can sit at the
        // corner.
        Build.SignButton(frame.Paper, Tone.Blue, "Settings", menu.GameObject.AddComponent<UIOverlayButtonHelper>().OpenSettings)
            .At(0, 1).Place(-34, 34).GameObject.AddComponent<LayoutElement>().IgnoreLayout = true;
        Build.Icon(room, Look.Thing("Hourglass"), 260);
        Build.Body(room, "MatchCombat/PauseLine", Sizes.DialogRoom).Tinted(Look.Ink);
        // Two rows and one gap high: with y at 1 and 0 the rows touch top and bottom, and the gap
        // stays between them.
        var switches = Build.Group(room, "Switches").SetSize(Sizes.DialogRoom, 2 * Sizes.RowHeight + Sizes.Gap);
        (menu.musicToggle, menu.sfxToggle) = (SwitchRow(switches, "Music", 1), SwitchRow(switches, "Sound", 0));
        var answers = Build.Group(room, "Answers").SetSize(Sizes.DialogRoom, Sizes.Large);
        menu.quitButton = Build.Button(answers, Tone.Red, ForfeitQuestion.Word).FromLeft(Sizes.Third / 2).Named("Forfeit");
        // What the forfeit button and the gap leave over. Both buttons are placed by their
        // centres, hence the halves.
        const float width = Sizes.DialogRoom - Sizes.Third - Sizes.Gap;
        Build.Button(answers, Tone.Gold, "MatchCombat/Resume", menu.Close, width, Sizes.Large).FromRight(width / 2).Named("Resume");
        return menu.GameObject;
    }

    /// <summary>
    /// The name picks the icon and the term and names the switch, so a new row needs all of them.
    /// The initial true gives way to the saved setting in OnOpen.
    /// </summary>
    static UIToggle SwitchRow(Component parent, string name, float y)
    {
        var row = Build.Inset(parent, Sizes.DialogRoom, Sizes.RowHeight, isLight: true).At(0.5f, y);
        Build.Icon(row, Look.Piece($"Sign_{name}"), 88).Left(28);
        Build.InkTitle(row, $"MatchCombat/{name}", maxWidth: Sizes.Half).Left(136);
        return Build.Switch(row, true).Right(Sizes.RowPadding).Named(name);
    }
}
