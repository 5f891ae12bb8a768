namespace Orvane.AccountManagement;

/// <summary>Knows where terms of service and privacy policy are, and has the player accept them.</summary>
public sealed class PolicyManager : SceneSingleton<PolicyManager>
{
    public string? termsOfServiceURL { get; private set; }
    public string? privacyPolicyURL { get; private set; }

    public void Init(string? termsOfServiceURL, string? privacyPolicyURL)
    {
    }
}
