/*
 * Settles who owns a singleton when several ask: SceneSingleton has one place for each type,
 * SingletonObject one for each singletonId. The first keeps the place, a later one removes only
 * its own component, and destroying the owner frees the place. Objects made by Child hang below
 * root, so Dispose takes them along; the scene test unloads its own.
 */
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class SingletonTests : IDisposable
{
    sealed class Manager : SceneSingleton<Manager>;

    sealed class Beside : Component;

    readonly GameObject root = new("root");

    public void Dispose() => root.DestroyNow();

    GameObject Child(string name) => new(name, root.Transform);

    [Fact]
    public void The_first_one_stays_and_a_later_one_only_takes_itself_away()
    {
        Assert.Null(Manager.instance);
        var first = Child("first").AddComponent<Manager>();
        var second = Child("second").AddComponent<Manager>();
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal((first, true, false), (Manager.instance, second.IsDestroyed, second.GameObject.IsDestroyed));
        first.DestroyNow();
        Assert.Null(Manager.instance);
    }

    [Fact]
    public void One_that_was_found_before_it_woke_stays()
    {
        Manager? found = null;
        Scenes.Register("singleton", () =>
        {
            new GameObject("manager").AddComponent<Manager>();
            // Asks while the scene is still being built, so the getter has to find a manager that
            // has not woken. On waking, it must not take itself for a rival and go.
            found = Manager.instance;
        });
        Scenes.Load("singleton", beside: true);
        FrameLoop.Run(FrameLoop.Step);
        Assert.NotNull(found);
        Assert.Equal((found, false), (Manager.instance, found!.IsDestroyed));
        Scenes.Unload(Scenes.Loaded[^1]);
        Assert.Null(Manager.instance);
    }

    [Fact]
    public void A_name_belongs_to_the_first_who_takes_it()
    {
        SingletonObject Named(string name) => Child(name).AddComponent<SingletonObject>(s => s.singletonId = "texts");
        Assert.Null(SingletonObject.GetSingleton("texts"));
        var (first, second) = (Named("first"), Named("second"));
        var beside = first.GameObject.AddComponent<Beside>();
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(second.IsDestroyed);
        Assert.Same(first, SingletonObject.GetSingleton("texts"));
        // The typed form looks for a component on the owner's object: Beside is there, Manager is
        // not and gives null.
        Assert.Same(beside, SingletonObject.GetSingleton<Beside>("texts"));
        Assert.Null(SingletonObject.GetSingleton<Manager>("texts"));
        first.DestroyNow();
        Assert.Null(SingletonObject.GetSingleton("texts"));
    }
}
