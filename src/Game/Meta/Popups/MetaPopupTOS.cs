using Orvane.AccountManagement;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Localize;

namespace Orvane.MetaPopup;

/// <summary>Has the player accept the terms once, and tells the server. What fails is tried again at the next arrival in the lobby.</summary>
public sealed class MetaPopupTOS
{
    const string DialogLink = "DEEP_LINK_TOS", Lock = "TermsOfService";

    bool isPutOff;

    /// <summary>From the question until the server's answer.</summary>
    public bool isAsking { get; private set; }

    static bool HasAccepted => DataManager.instance?.playerData?.tosAcceptAt != null;

    public bool IsReady() => MetaPopupSubManager.IsPlayerSettled && !HasAccepted && !isAsking && !isPutOff;

    public void Execute()
    {
        if (isAsking || HasAccepted)
            return;
        isAsking = true;
        MetaPopupSubManager.Queue(DialogLink, Ask, DeepLink.PRIORITY_LOW + 1);
    }

    public void OnPolicyAccepted()
    {
        PolicyManager.instance?.onAccepted -= OnPolicyAccepted;
        Zarkona.MetaTutorialManager.instance?.SetTutorial(Lock, false);
        DeepLinkManager.instance?.RemoveByDeepLinkId(MetaPopupSubManager.Deeplink_Id_Tos);
        ServerAcceptTos(() => isAsking = false);
    }

    /// <summary>Calls back whatever the answer.</summary>
    public void ServerAcceptTos(Action? doneCallback)
    {
        var settled = new Dictionary<string, object?> { ["language"] = LanguageManager.GetCurrentLanguageCode() };
        OrvRestAPI.InvokeRestAPI("PolicyEvent", settled, (error, reply) =>
        {
            if (!OrvRestAPI.IsValidErr(error))
                Reply.UpdatePlayer(reply);
            doneCallback?.Invoke();
        }, mode: OrvRestAPI.Mode.Queue);
    }

    /// <summary>A battle that began first has swept the question out of the line, or its dialog off the screen.</summary>
    internal void OnLobbyEntered()
    {
        isPutOff = false;
        isAsking &= MetaPopupSubManager.IsQueued(DialogLink) || UIPolicyAcceptDialog.instance is { isOpen: true }
            || OrvRestAPI.instance is { isAPIQueueEmpty: false };
        if (UIPolicyAcceptDialog.instance is not { isOpen: true })
            Zarkona.MetaTutorialManager.instance?.SetTutorial(Lock, false);
    }

    void Ask()
    {
        // Without the documents' addresses there is no dialog, and nothing must wait for its answer.
        if (PolicyManager.instance is not { } policies || !policies.IsInitialized())
        {
            (isAsking, isPutOff) = (false, true);
            return;
        }
        Zarkona.MetaTutorialManager.instance?.SetTutorial(Lock, true);
        policies.onAccepted -= OnPolicyAccepted;
        policies.onAccepted += OnPolicyAccepted;
        policies.ForceCheckPolicy();
    }
}
