using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.AccountManagement;

/// <summary>Knows where terms of service and privacy policy are, and has the player accept them.</summary>
public sealed class PolicyManager : SceneSingleton<PolicyManager>
{
    public const string POLICY_READ_ACCEPT = "POLICY_READ_ACCEPT";

    public OrvAssetPrefab? policyDialogPrefab = UIPolicyAcceptDialog.Prefab;

    /// <summary>Called once for each acceptance.</summary>
    public Action? onAccepted;

    public string? termsOfServiceURL { get; private set; }
    public string? privacyPolicyURL { get; private set; }

    /// <summary>The first complete pair holds for the run.</summary>
    public void Init(string? termsOfServiceURL, string? privacyPolicyURL)
    {
        if (IsInitialized())
            return;
        (this.termsOfServiceURL, this.privacyPolicyURL) = (termsOfServiceURL, privacyPolicyURL);
        if (!IsInitialized())
            Log.Error("[PolicyManager].Init(): Got null URL(s)");
    }

    public bool IsInitialized() => !string.IsNullOrEmpty(termsOfServiceURL) && !string.IsNullOrEmpty(privacyPolicyURL);

    /// <summary>New players learn to play first.</summary>
    public static bool IsNeedToCheckPolicy() => DataManager.instance?.playerData?.tutorialState?.IsTutorialDone("Tutorial4") ?? false;

    public void ForceCheckPolicy()
    {
        if (IsInitialized())
            CheckPolicy();
    }

    /// <summary>Opens the dialog; the same one each time.</summary>
    public void CheckPolicy()
    {
        if (UIOverlayController.instance?.CreateOverlay<UIPolicyAcceptDialog>(policyDialogPrefab, isRoot: true) is not { } dialog)
        {
            Log.Error("[PolicyManager] There is no dialog to accept the policies in");
            return;
        }
        dialog.onAccepted -= OnDialogAccepted;
        dialog.onAccepted += OnDialogAccepted;
        dialog.Open();
    }

    void OnDialogAccepted(UIPolicyAcceptDialog dialog)
    {
        dialog.Close();
        onAccepted?.Invoke();
    }
}
