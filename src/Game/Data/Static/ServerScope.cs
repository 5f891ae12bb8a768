namespace Orvane.Zarkona;

/// <summary>
/// Lets a server use the rules that records bring along. On the thread that enters it they take the server's clock and
/// data, and <see cref="CurrentPlayer"/> is whom it works for; the game that may run beside it notices nothing.
/// </summary>
public sealed class ServerScope : IDisposable
{
    [ThreadStatic] static ServerScope? current;

    readonly Func<Type, IStaticDataModel> getModel;
    readonly ServerScope? outer = current;

    public ServerScope(DateTimeOffset now, Func<Type, IStaticDataModel> getModel)
    {
        Now = now;
        this.getModel = getModel;
        current = this;
    }

    internal static ServerScope? Current => current;

    internal DateTimeOffset Now { get; }

    internal CurrentPlayer.Seat Seat { get; } = new();

    internal IStaticDataModel GetModel(Type type) => getModel(type);

    public void Dispose() => current = outer;
}
