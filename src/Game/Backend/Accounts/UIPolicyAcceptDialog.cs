using Orvane.Engine;

namespace Orvane.AccountManagement;

/// <summary>Two buttons show the documents, the third accepts them.</summary>
public sealed class UIPolicyAcceptDialog : Component
{
    public delegate void AcceptDelegate(UIPolicyAcceptDialog dialog);

    public Button? termsOfServiceButton, privacyPolicyButton, acceptButton;
    public AcceptDelegate? onAccepted;

    public void Open() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);

    protected override void OnEnabled()
    {
        termsOfServiceButton?.Clicked.Add(ShowTerms);
        privacyPolicyButton?.Clicked.Add(ShowPrivacy);
        acceptButton?.Clicked.Add(Accept);
    }

    protected override void OnDisabled()
    {
        termsOfServiceButton?.Clicked.Remove(ShowTerms);
        privacyPolicyButton?.Clicked.Remove(ShowPrivacy);
        acceptButton?.Clicked.Remove(Accept);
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
