namespace Orvane.Engine;

/// <summary>A set of objects that come and go together.</summary>
[Shared]
public sealed class Scene
{
    /// <summary>For those who look through it in every frame.</summary>
    internal readonly List<GameObject> roots = [];

    internal Scene(string name, bool isLive) => (Name, IsLive) = (name, isLive);

    public string Name { get; }

    public IReadOnlyList<GameObject> Roots => roots;

    /// <summary>Objects of a scene that is not live sleep: none of their hooks run.</summary>
    internal bool IsLive { get; private set; }

    internal void Adopt(GameObject root)
    {
        root.scene?.roots.Remove(root);
        root.scene = this;
        roots.Add(root);
        Transform.TreeVersion++;
    }

    internal void Release(GameObject root)
    {
        roots.Remove(root);
        root.scene = null;
        Transform.TreeVersion++;
    }

    internal void MoveToIndex(GameObject root, int index)
    {
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
        Transform.TreeVersion++;
    }

    internal int IndexOf(GameObject root) => roots.IndexOf(root);

    internal void WakeUp()
    {
        IsLive = true;
        LifeCycle.Activated(roots);
    }

    internal void Clear()
    {
        while (roots.FindLast(static r => !r.isLeaving) is { } root)
            root.DestroyNow();
    }
}
