namespace Orvane.Engine;

/// <summary>
/// A component that places or sizes rectangles. The pass first asks for sizes from the innermost to the outermost,
/// then lets them place from the outermost in; the horizontal axis first, since a height may depend on the width.
/// </summary>
public interface ILayoutController
{
    void CalculateLayoutInputHorizontal() { }

    void SetLayoutHorizontal();

    void CalculateLayoutInputVertical() { }

    void SetLayoutVertical();
}

/// <summary>Lays out once a frame what was marked since the last one.</summary>
public static class LayoutPass
{
    // A layout may change what another one depends on; some never come to rest.
    const int MostRounds = 8;

    static readonly List<GameObject> marked = [];
    static readonly List<GameObject> now = [];
    static GameObject? inWork;

    static LayoutPass() => FrameLoop.Layout += Run;

    /// <summary>Another number whenever something was laid out.</summary>
    internal static int Version { get; private set; }

    /// <summary>Something that matters to layouts has changed on this object.</summary>
    public static void Mark(GameObject target)
    {
        if (target is null || target.Transform is not RectTransform || !target.IsActive)
            return;
        var top = target;
        for (var above = target.Transform.Parent; above is not null && Places(above.GameObject); above = above.Parent)
            top = above.GameObject;
        if (!HasController(top) || inWork is not null && IsReached(top, inWork) || marked.Contains(top))
            return;
        marked.Add(top);
    }

    /// <summary>Lays out an object and all below it at once, for code that needs the sizes now.</summary>
    public static void Rebuild(GameObject top)
    {
        var outer = inWork;
        inWork = top;
        Version++;
        Calculate(top, static c => c.CalculateLayoutInputHorizontal(), static c => c.SetLayoutHorizontal());
        Apply(top, static c => c.SetLayoutHorizontal());
        Calculate(top, static c => c.CalculateLayoutInputVertical(), static c => c.SetLayoutVertical());
        Apply(top, static c => c.SetLayoutVertical());
        inWork = outer;
    }

    /// <summary>Lays out everything that is marked. The frame does this by itself.</summary>
    public static void Run()
    {
        for (int round = 0; round < MostRounds && marked.Count > 0; round++)
        {
            now.Clear();
            now.AddRange(marked);
            marked.Clear();
            now.Sort(static (a, b) => Depth(a) - Depth(b));
            foreach (var top in now)
                if (top.IsActive)
                    Rebuild(top);
        }
        now.Clear();
        marked.Clear();
    }

    // A group that leaves its children their size has to know that size: those that fit themselves do so on the way.
    static void Calculate(GameObject at, Action<ILayoutController> step, Action<ILayoutController> fit)
    {
        if (!HasController(at))
            return;
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].GameObject.IsActive)
                Calculate(children[i].GameObject, step, fit);
        Call(at, step, isGroup: false);
        Call(at, step, isGroup: true);
        Call(at, fit, isGroup: false);
    }

    static void Apply(GameObject top, Action<ILayoutController> step)
    {
        Call(top, step, isGroup: false);
        PlaceChildren(top, step);
    }

    // Children that size themselves do so before their group places them.
    static void PlaceChildren(GameObject at, Action<ILayoutController> step)
    {
        if (!HasController(at))
            return;
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].GameObject.IsActive)
                Call(children[i].GameObject, step, isGroup: false);
        Call(at, step, isGroup: true);
        for (int i = 0; i < children.Count; i++)
            if (children[i].GameObject.IsActive)
                PlaceChildren(children[i].GameObject, step);
    }

    static void Call(GameObject at, Action<ILayoutController> step, bool isGroup)
    {
        for (int i = 0; i < at.components.Count; i++)
            if (at.components[i] is ILayoutController controller && at.components[i].IsActiveAndEnabled && controller is LayoutGroup == isGroup)
            {
                try
                {
                    step(controller);
                }
                catch (Exception error)
                {
                    Log.Exception(error, at);
                }
            }
    }

    static bool HasController(GameObject at)
    {
        foreach (var component in at.components)
            if (component is ILayoutController && component.IsActiveAndEnabled)
                return true;
        return false;
    }

    static bool Places(GameObject at)
    {
        foreach (var component in at.components)
            if (component is LayoutGroup && component.IsActiveAndEnabled)
                return true;
        return false;
    }

    /// <summary>The pass goes down only through objects with a controller.</summary>
    static bool IsReached(GameObject what, GameObject top)
    {
        for (Transform? at = what.Transform; at is not null && HasController(at.GameObject); at = at.Parent)
            if (ReferenceEquals(at.GameObject, top))
                return true;
        return false;
    }

    static int Depth(GameObject at)
    {
        int depth = 0;
        for (var above = at.Transform.Parent; above is not null; above = above.Parent)
            depth++;
        return depth;
    }
}
