using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Orvane.Engine;

/// <summary>
/// Whom every encrypted connection takes for the game's server: whoever this device trusts, or the holder of one very
/// certificate. A server at home has nobody who vouches for its name, so only the certificate itself counts there.
/// </summary>
public static class ServerIdentity
{
    /// <summary>The SHA-256 of the only certificate that is taken, in hexadecimal digits; none to go by the device.</summary>
    public static string? Fingerprint { get; set; }

    public static string FingerprintOf(X509Certificate certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>Nothing but the greeting has been sent when this is asked.</summary>
    public static bool IsProven(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        Fingerprint == null ? errors == SslPolicyErrors.None
            : certificate != null && FingerprintOf(certificate).Equals(Fingerprint, StringComparison.OrdinalIgnoreCase);
}
