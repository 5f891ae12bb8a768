using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.AccountManagement;

/// <summary>Two buttons show the documents, the third accepts them. There is no other way out.</summary>
public sealed class UIPolicyAcceptDialog : UIOverlay<UIPolicyAcceptDialog>
{
    public delegate void AcceptDelegate(UIPolicyAcceptDialog dialog);

    const string Asset = "Overlay_PolicyAcceptDialog";

    public UIButton? termsOfServiceButton, privacyPolicyButton, acceptButton;
    public AcceptDelegate? onAccepted;

    public static OrvAssetPrefab Prefab => new(DialogTemplates.Bundle, Asset);

    protected override void OnEnabled()
    {
        termsOfServiceButton?.onClick.Add(ShowTerms);
        privacyPolicyButton?.onClick.Add(ShowPrivacy);
        acceptButton?.onClick.Add(Accept);
    }

    protected override void OnDisabled()
    {
        termsOfServiceButton?.onClick.Remove(ShowTerms);
        privacyPolicyButton?.onClick.Remove(ShowPrivacy);
        acceptButton?.onClick.Remove(Accept);
    }

    [Template(DialogTemplates.Bundle, Asset)]
    static GameObject Make()
    {
        const float half = (Sizes.DialogRoom - Sizes.Gap) / 2;
        var frame = Build.Dialog<UIPolicyAcceptDialog>(Asset, "Policy/Title");
        var (screen, room) = (frame.Screen, frame.Room);
        (screen.closeOnBackgroundClick, screen.closeButton) = (false, null);
        frame.Close.GameObject.SetActive(false);
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 360);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1300);
        Build.Icon(stage, Look.Thing("Handshake"), 280);
        Build.Body(room, "Policy/Text", Sizes.DialogRoom).Tinted(Look.Ink);
        var documents = Build.Group(room, "Documents").SetSize(Sizes.DialogRoom, Sizes.Small);
        screen.termsOfServiceButton = Build.Button(documents, Tone.Blue, "Policy/TermsOfService", null, half, Sizes.Small).FromLeft(half / 2);
        screen.privacyPolicyButton = Build.Button(documents, Tone.Blue, "Policy/PrivacyPolicy", null, half, Sizes.Small).FromRight(half / 2);
        screen.acceptButton = Build.Button(room, Tone.Gold, "Policy/Accept", null, Sizes.Half, Sizes.Large).Named("Accept");
        return screen.GameObject;
    }

    static void ShowTerms() => Show(PolicyManager.instance?.termsOfServiceURL);

    static void ShowPrivacy() => Show(PolicyManager.instance?.privacyPolicyURL);

    static void Show(string? address)
    {
        if (address != null)
            Device.Open(address);
    }

    void Accept() => onAccepted?.Invoke(this);
}
