namespace Orvane.Engine;

/// <summary>A named node of the scene: a place in the tree and a list of components that make it what it is.</summary>
public sealed class GameObject : EngineObject
{
    internal readonly List<Component> components = [];
    internal Scene? scene;

    /// <summary>How often it has been switched off.</summary>
    internal int life;
    bool activeSelf = true;

    /// <summary>Makes an object under a parent, or at the top of the active scene.</summary>
    public GameObject(string name, Transform? parent = null) : this(name, new Transform(), parent) { }

    internal GameObject(string name, Transform transform, Transform? parent)
    {
        Name = name;
        Transform = transform;
        transform.GameObject = this;
        components.Add(transform);
        if (parent == null)
            (Scenes.Building ?? Scenes.Active).Adopt(this);
        else
            transform.AttachTo(parent);
        LifeCycle.Activated(this);
    }

    /// <summary>An object with a rectangle, for everything on a canvas.</summary>
    public static GameObject WithRect(string name, Transform? parent = null) => new(name, new RectTransform(), parent);

    GameObject(GameObject source)
    {
        Name = source.Name;
        Tag = source.Tag;
        Layer = source.Layer;
        activeSelf = source.activeSelf;
        components.Capacity = source.components.Count;
        Transform = null!;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>Which cameras see it; children have a layer of their own.</summary>
    public Layer Layer { get; set; }

    public Transform Transform { get; private set; }

    /// <summary>The rectangle of an object on a canvas.</summary>
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The scene that the topmost parent belongs to.</summary>
    public Scene? Scene => Transform.Root.GameObject.scene;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own switch; it only shows while all parents are on as well.</summary>
    public bool ActiveSelf => activeSelf;

    public bool IsActive { get; internal set; }

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed)
            return;
        activeSelf = active;
        LifeCycle.Activated(this);
    }

    public T AddComponent<T>() where T : Component, new() => Add(new T(), null);

    /// <summary>Adds a component whose fields are set before any of its hooks runs.</summary>
    public T AddComponent<T>(Action<T> setUp) where T : Component, new() => Add(new T(), setUp);

    public Component AddComponent(Type type) => Add((Component)Activator.CreateInstance(type)!, null);

    T Add<T>(T component, Action<T>? setUp) where T : Component
    {
        if (component is Graphic or Mask or LayoutGroup && Transform is not RectTransform)
            throw new InvalidOperationException($"{component.GetType().Name} needs a rectangle: make {Name} with {nameof(GameObject)}.{nameof(WithRect)}.");
        component.GameObject = this;
        setUp?.Invoke(component);
        components.Add(component);
        if (IsActive)
            LifeCycle.Refresh(component);
        return component;
    }

    /// <summary>The first component of this kind on the object itself; interfaces count too.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T match && !component.IsDestroyed)
                return match;
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>Adds all components of this kind on the object itself to the list, in their order.</summary>
    public void GetComponents<T>(List<T> into) where T : class
    {
        foreach (var component in components)
            if (component is T match && !component.IsDestroyed)
                into.Add(match);
    }

    /// <summary>The first of this kind on the object or below it, from the top down.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeSelf)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in Transform.children)
            if (child.GameObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    public void GetComponentsInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeSelf)
            return;
        GetComponents(into);
        foreach (var child in Transform.children)
            child.GameObject.GetComponentsInChildren(into, includeInactive);
    }

    /// <summary>The nearest of this kind on the object or above it.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (Transform? at = Transform; at is not null; at = at.Parent)
            if (at.GameObject.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>A child by its name, or by a path of names joined with slashes.</summary>
    public GameObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            GameObject? next = null;
            foreach (var child in at.Transform.children)
                if (child.GameObject.Name == part)
                {
                    next = child.GameObject;
                    break;
                }
            if (next is null)
                return null;
            at = next;
        }
        return at;
    }

    /// <summary>
    /// Copies the object with everything below it. References inside lead to the copy, which has its own of all that its components
    /// reach, but for assets and what is <see cref="SharedAttribute"/>. A component that has lived shares the plain objects it was handed.
    /// </summary>
    public GameObject Copy(Transform? parent = null, bool keepWorldPlace = false) => ObjectCopier.Copy(this, parent, keepWorldPlace);

    public void SetLayerBelow(Layer layer)
    {
        Layer = layer;
        foreach (var child in Transform.children)
            child.GameObject.SetLayerBelow(layer);
    }

    public override void Destroy() => LifeCycle.QueueDestroy(this);

    public void DestroyNow() => LifeCycle.Destroy(this);

    public override string ToString() => IsDestroyed ? $"{Name} (destroyed)" : Name;

    internal void MarkDestroyed() => IsDestroyed = true;

    internal static GameObject Shell(GameObject source) => new(source);

    internal void TakeTransform(Transform transform) => Transform = transform;
}

/// <summary>What a camera may choose to see, in the order in which the game's layers lie over each other.</summary>
public enum Layer
{
    Default,
    Decorations,
    GameContent,
    Cutscenes,
    UI,
    Overlays,
    Notifications,
    Debug,
}
