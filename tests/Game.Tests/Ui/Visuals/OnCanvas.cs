using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui;

/// <summary>A bare canvas that goes after each test, with everything that the test put beside it.</summary>
public abstract class OnCanvas : IDisposable
{
    readonly GameObject[] before = [.. Scenes.AllRoots()];

    static OnCanvas() => Templates.Register(typeof(Build).Assembly);

    protected OnCanvas() => Root = GameObject.WithRect("Stage").AddComponent<Canvas>();

    protected Canvas Root { get; }

    public void Dispose()
    {
        foreach (var made in Scenes.AllRoots().Except(before).ToArray())
            made.DestroyNow();
        GC.SuppressFinalize(this);
    }

    protected T Add<T>(Action<T>? setUp = null, Component? under = null) where T : Component, new() =>
        GameObject.WithRect(typeof(T).Name, (under ?? Root).Transform).AddComponent(setUp ?? (_ => { }));
}
