using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui;

/// <summary>The base of tests of single widgets: a canvas on the game's stage, and a note of what was raised in which order.</summary>
[Shared]
public abstract class WidgetTest : StageTest
{
    readonly List<string> heard = [];

    protected Canvas Root { get; }

    protected WidgetTest() => Root = GameObject.WithRect("Test").AddComponent<Canvas>();

    protected static void Frames(int count = 1) => FrameLoop.Run(count * FrameLoop.Step);

    protected T Add<T>(Action<T>? setUp = null, Component? under = null) where T : Component, new() =>
        Build.Group(under ?? Root, typeof(T).Name).GameObject.AddComponent(setUp ?? (_ => { }));

    /// <summary>Builds it asleep and hands out a copy, as screens get theirs.</summary>
    protected T Copied<T>(Func<RectTransform, Component> build) where T : class =>
        Templates.Build(() => build(GameObject.WithRect("Template").Rect.Fill()).Transform.Root.GameObject).Copy(Root.Transform).GetComponentInChildren<T>()!;

    protected void Note(string what) => heard.Add(what);

    protected void Listen(params (Signal Signal, string Name)[] events)
    {
        foreach (var (signal, name) in events)
            signal.Add(() => Note(name));
    }

    /// <summary>Since it was last asked.</summary>
    protected string Heard()
    {
        string all = string.Join(" ", heard);
        heard.Clear();
        return all;
    }
}
