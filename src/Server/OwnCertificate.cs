using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The certificate of a server that was given none: made at its first start and kept beside the players. Friends know it by
/// its fingerprint alone, so it names nobody and lasts.
/// </summary>
static class OwnCertificate
{
    const int Years = 100;

    /// <exception cref="IOException">It cannot be read or kept.</exception>
    public static X509Certificate2 FindOrMake(string folder)
    {
        string path = Path.Combine(folder, "certificate.pfx");
        if (!File.Exists(path))
            Paths.Replace(path, Make(), isSecret: true);
        byte[] content = File.ReadAllBytes(path);
        try
        {
            return X509CertificateLoader.LoadPkcs12(content, null);
        }
        catch (CryptographicException error)
        {
            throw new IOException($"{path} is damaged. Put a copy in its place, or delete it and invite everybody anew.", error);
        }
    }

    static byte[] Make()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Zarkona", key, HashAlgorithmName.SHA256);
        var today = DateTimeOffset.UtcNow.Date;
        using var certificate = request.CreateSelfSigned(today.AddDays(-1), today.AddYears(Years));
        return certificate.Export(X509ContentType.Pfx);
    }
}
