using Orvane;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;

namespace Orvnae.MetaPopup;

/// <summary>Invites the player to write what should be better. A build that names no address for that shows the help page instead.</summary>
public static class MetaPopupFeedback
{
    public static void Execute() =>
        PopupMessageManager.PopupMessage("", "Rating/Improve", "Word/Ok", isShowRejectButton: true, rejectButtonText: "Word/No",
            acceptedCallback: WriteLetter, isRejectOnClose: true, mode: UIDialogGeneric.Mode.Alert);

    /// <summary>Mail programs take a plus for a plus, so a space is never written as one.</summary>
    public static string MyEscapeURL(string url) => Uri.EscapeDataString(url);

    static void WriteLetter()
    {
        string subject = new StringParamLoc("Tessoral Feedback from PlayerID: {0}", (object?[])[DataManager.instance?.playerData?.id ?? ""]).ToString();
        string opening = $"{(StringParamLoc)"I wish that the game:"}\n";
        Device.Open(BuildInfo.Find("support") is { Length: > 0 } address
            ? $"mailto:{address}?subject={MyEscapeURL(subject)}&body={MyEscapeURL(opening)}" : ServerPages.Help);
    }
}
