using System.Collections.Concurrent;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>Which per-frame hooks a component type has, so that a frame visits nobody who has nothing to do.</summary>
sealed record HookSet(bool Update, bool LateUpdate, bool RectChanged, bool ChildrenChanged, bool ParentChanged)
{
    static readonly ConcurrentDictionary<Type, HookSet> known = new();

    public bool EachFrame => Update || LateUpdate;

    public static HookSet Of(Type type) => known.GetOrAdd(type, static type => new HookSet(
        Has(type, "OnUpdate"),
        Has(type, "OnLateUpdate"),
        Has(type, "OnRectChanged"),
        Has(type, "OnChildrenChanged"),
        Has(type, "OnParentChanged")));

    static bool Has(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType != typeof(Component);
}
