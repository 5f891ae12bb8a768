/*
 * Hosts the swapping of places as a full page and hands the result on. OnOpened fills the
 * formation from the drafted team, or closes the page if there is none. On done, a changed order
 * goes to the opener's callback at once and to the server after it; a refusal calls the callback
 * again with the team as the service has it.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Lets the player put the drafted team in another order. Its opener shows the new one at once, and the old again if it is not kept.</summary>
public sealed class UIDraftEventTeamUnitSwapView : UIOverlay<UIDraftEventTeamUnitSwapView>
{
    public string bgMusic = AudioManagerMeta.ChestMusic;
    public UIDraftEventTeamUnitSwap uiUnitSwap = null!;
    public UIButton doneButton = null!;

    [NotCopied] Action<PlayerUnitData?[]?>? doneCallback_;

    public void Initialize(Action<PlayerUnitData?[]?>? doneCallback)
    {
        doneCallback_ = doneCallback;
        AudioManagerMeta.SetInterlude(bgMusic, isOn: true);
    }

    public void OnDoneButtonClick()
    {
        // Ignores a further tap once the page is no longer open, so the order is not sent twice.
        if (!isOpen)
            return;
        if (uiUnitSwap.IsHaveSwapped && DraftModeSubManager.instance is { } service)
        {
            // Kept in a local because Unload clears the field, possibly before the server answers.
            var show = doneCallback_;
            show?.Invoke(uiUnitSwap.GetUnits());
            service.ServerSetTeamFormation(uiUnitSwap.GetUnitIds(), isKept =>
            {
                if (isKept)
                    return;
                show?.Invoke(service.teamInfo?.GetTeam());
                MetaUIManager.DisplayErrorFloatingText("Common/Unavailable");
            });
        }
        Close();
    }

    public override void Unload()
    {
        doneCallback_ = null;
        uiUnitSwap.Unload();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        if (DraftModeSubManager.instance?.teamInfo is { } team)
        {
            uiUnitSwap.Initialize(team.GetTeam());
            return;
        }
        OrvDebug.LogWarning("[UIDraftEventTeamUnitSwapView] Null team info");
        Close();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        // Ends the interlude that Initialize began, so both must name the same music.
        AudioManagerMeta.SetInterlude(bgMusic, isOn: false);
    }

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftFormation")]
    static GameObject Make(string name)
    {
        var (screen, room, _) = Build.Page<UIDraftEventTeamUnitSwapView>(name, "DraftEvent/Formation");
        screen.uiUnitSwap = UIDraftEventTeamUnitSwap.Make(room, screen.OnDoneButtonClick, out screen.doneButton);
        return screen.GameObject;
    }
}
