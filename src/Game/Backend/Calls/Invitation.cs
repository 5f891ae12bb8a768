using Orvane.Engine;

namespace Orvane;

/// <summary>
/// What the keeper of a server sends to friends: its address and, where nobody else vouches for it, the fingerprint of
/// its certificate behind that. All of it stands in one word that no shell or messenger changes.
/// </summary>
public static class Invitation
{
    public static string Write(string address, string fingerprint) => $"{address}/{fingerprint}";

    /// <summary>Makes this run a guest of that server.</summary>
    public static void Accept(Uri invitation)
    {
        // Only digits may become a folder's name. A fingerprint that lacks some is still one, which fits no server.
        string fingerprint = string.Concat(invitation.AbsolutePath.Where(char.IsAsciiHexDigit)).ToLowerInvariant();
        ServerIdentity.Fingerprint = invitation.AbsolutePath == "/" ? null : fingerprint;
        // Each server has accounts of its own, and none may be shown the secrets of another. At home the address changes, the certificate stays.
        Paths.Persistent = Path.Combine(Paths.Persistent, "servers",
            fingerprint.Length > 0 ? fingerprint : $"{invitation.Scheme}-{invitation.IdnHost.Replace(':', '.')}-{invitation.Port}");
        BuildInfo.Set("backend", invitation.GetLeftPart(UriPartial.Authority));
    }
}
