namespace Orvane.Engine;

/// <summary>
/// The service through which a game's server can reach a device while the game does not run. A computer has none, and that
/// is what this class says; a system that has one puts its own in <see cref="Current"/>.
/// </summary>
public class PushService
{
    public static PushService Current { get; set; } = new();

    /// <summary>What the server calls this device; none until the service has given it a name.</summary>
    public virtual string? DeviceId => null;

    /// <summary>It asks the player nothing by itself, opens no links inside the game, and shows what comes also while the game is in front.</summary>
    public virtual void Start(string? appId) { }

    public virtual void AskPermission(Action<bool> answered) => answered(false);
}
