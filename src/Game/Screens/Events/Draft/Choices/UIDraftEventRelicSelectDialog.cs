/*
 * Lets the player take one relic for the next open claim. Initialize checks the draft's state
 * before the page opens; the coroutine then asks for the offer, shows the team with its present
 * relics, deals the options, sends the choice and waits for the reply before it closes. An empty
 * offer skips the choice and closes at once.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Offers the relics that a win has brought, below the team that will carry the one that is taken.</summary>
public sealed class UIDraftEventRelicSelectDialog : DraftChoiceView<UIDraftEventRelicSelectDialog>
{
    public UIDraftEventTeam uiTeam = null!;
    public UIDraftEventRelics uiCurrentRelics = null!;

    [NotCopied] UIDraftEventSubPanel? parentView_;

    public void Initialize(UIDraftEventSubPanel? parentView)
    {
        parentView_ = parentView;
        Prepare(DraftModeState.ChooseRelic, "[UIDraftEventRelicSelectDialog] Null data or not in Choose Relic mode");
    }

    public override void Unload()
    {
        // The base stops the coroutine first, so it no longer uses the team and relic widgets when
        // they are unloaded.
        base.Unload();
        parentView_ = null;
        uiTeam.Unload();
        uiCurrentRelics.Unload();
    }

    protected override IEnumerator PlayDraftSelection()
    {
        string[]? relicIds = null;
        // Read once and used for both the offer and the choice, so the two concern the same claim.
        int relicIndex = Service.GetNextRelicClaimIndex();
        // A missing offer becomes an empty array. Null thus means only that no answer has come,
        // and the wait below ends either way.
        Service.ServerGetRelicDraftChoices(relicIndex, offer => relicIds = offer ?? []);
        uiTeam.ShowDrafted();
        uiCurrentRelics.Initialize();
        yield return Wait.Seconds(displayStartDelay);
        yield return StartTask(Await(() => relicIds != null));
        if (relicIds!.Length > 0)
        {
            yield return StartTask(Deal<UIDraftEventRelicOption>(relicIds.Length, (option, index) => option.Initialize(index, toggleGroup, relicIds[index])));
            // The callback uses this local copy because Unload sets the field to null, and the
            // reply may come after that.
            var (panel, isAnswered) = (parentView_, false);
            // The player may have gone back to the panel before the answer.
            Service.ServerSetRelicDraftChoices(relicIndex, relicIds[selectedIndex_], _ =>
            {
                isAnswered = true;
                if (panel != null)
                    panel.Reload();
            });
            yield return StartTask(Await(() => isAnswered));
        }
        Close();
    }

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftRelics")]
    static GameObject Make(string name)
    {
        const float height = UIDraftEventSubPanel.TeamHeight;
        var (screen, room, _) = Build.Page<UIDraftEventRelicSelectDialog>(name, "DraftEvent/ChooseRelicShort");
        var plate = Build.Patch(room, Tone.Dark, Sizes.Column, height).FromTop(Sizes.BelowBand + height / 2);
        (screen.uiTeam, screen.uiCurrentRelics) = (UIDraftEventTeam.MakeRow(plate), UIDraftEventRelics.Make(plate));
        var middle = Build.Group(room, "Middle").Place(0, -160);
        Build.Note(middle, "DraftEvent/RelicAdvice", Letters.Body).Place(0, 730);
        var table = Build.Group(middle, "Table").SetSize(Sizes.Column, 1300).Stacked(Sizes.PlatePadding);
        screen.Furnish(room, table, UIDraftEventRelicOption.Make, "DraftEvent/Take");
        return screen.GameObject;
    }
}
