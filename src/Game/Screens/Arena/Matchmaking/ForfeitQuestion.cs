using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Asks whether a battle is really to be given up, before it begins or in the middle of it.</summary>
public static class ForfeitQuestion
{
    public const string Word = "MainView/Matchmaking/ForfeitWord";

    /// <returns>Its dialog; none without a display.</returns>
    public static UIDialogGeneric? Ask(PopupMessageManager.DialogCallback forfeit, string? requesterId = null, bool isDraft = false)
    {
        string price = isDraft ? "DraftEvent/ForfeitNote" : "MainView/Matchmaking/ForfeitNote";
        var dialog = PopupMessageManager.GetDialog(PopupMessageManager.PopupMessage(Word, "MainView/Matchmaking/ForfeitQues", Word,
            footnote: new StringParamLoc(price, TooltipConstants.ColorType.Bad), isShowRejectButton: true,
            rejectButtonText: (StringParamLoc)"Word/Stay", acceptedCallback: forfeit, isRejectOnClose: true, closeOnUnfocus: true,
            requesterId: requesterId, mode: UIDialogGeneric.Mode.Alert));
        dialog?.acceptTone = Tone.Red;
        return dialog;
    }
}
