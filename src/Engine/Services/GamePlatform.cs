namespace Orvane.Engine;

public enum SignInPrompt { Once, Always }

public enum SignInStatus { Success, Canceled, Failed, NotAvailable }

/// <summary>
/// Signing in to the games service of the player's system, which vouches for them to a game's server.
/// A computer has none, and that is what this class says; a system that has one puts its own in <see cref="Current"/>.
/// </summary>
public class GamePlatform
{
    public static GamePlatform Current { get; set; } = new();

    public virtual bool IsAvailable => false;

    /// <summary>None while nobody is signed in.</summary>
    public virtual string? UserId => null;

    /// <summary>Good for one exchange at the game's server.</summary>
    public virtual string? ServerAuthCode => null;

    public bool IsSignedIn => UserId != null;

    /// <summary>Gets ready to hand out codes that prove these rights.</summary>
    public virtual void Activate(string scope) { }

    public virtual void Authenticate(SignInPrompt prompt, Action<SignInStatus> done) => done(SignInStatus.NotAvailable);

    public virtual void SignOut() { }
}
