using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>Lets the button on its object start a share, and keeps it grey until that has ended.</summary>
public sealed class UIShareButton : Component
{
    const string WaitId = "UIShareButton.FacebookShare";

    /// <summary>Its press is left to a social network's own flow, which reports through the two operations for it.</summary>
    public bool isFacebook;

    public Button button => GetComponent<Button>()!;

    public void OnButtonClick()
    {
        if (isFacebook || MetaUIManager.instance is not { } ui)
            return;
        button.Interactable = false;
        ui.Share(OnShareDone);
    }

    public void OnShareDone() => button.Interactable = true;

    public void OnFacebookShareConfirmed() => MetaManager.ShowPleaseWaitCanvas(WaitId);

    public void OnFacebookShareDone(bool isSuccess)
    {
        if (isSuccess)
            UIUtil.AddFloatingText("Common/Success", 1.5f);
        MetaManager.HidePleaseWaitCanvas(WaitId);
    }

    protected override void OnEnabled() => button.Clicked.Add(OnButtonClick);

    protected override void OnDisabled() => GetComponent<Button>()?.Clicked.Remove(OnButtonClick);
}
