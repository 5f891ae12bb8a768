using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>
/// Copies an object with everything below it. The copy of a template has its own of all that the components reach, but for
/// what <see cref="CopyRules"/> calls shared; whatever pointed into the original points into the copy, listeners included.
/// </summary>
static class ObjectCopier
{
    /// <summary>A fresh copy that still holds what its original holds.</summary>
    /// <param name="OwnsAll">It is reached from a component that has never lived: all that one holds was put there for its copies.</param>
    readonly record struct Unfinished(object Copy, bool OwnsAll);

    static readonly List<EngineObject> originals = [];
    static readonly List<Unfinished> unfinished = [];
    static readonly List<object> withListeners = [];
    static readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    static readonly ConcurrentDictionary<Type, Action<object>?> rehashers = new();
    static readonly Func<object, object> shallowCopy =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    static bool ownsAll, areListenersDue, hasMetListener;

    public static GameObject Copy(GameObject source, Transform? parent, bool keepWorldPlace)
    {
        GameObject copy;
        try
        {
            copy = Clone(source);
            Finish();
        }
        finally
        {
            foreach (var original in originals)
                original.copy = null;
            originals.Clear();
            unfinished.Clear();
            withListeners.Clear();
            copies.Clear();
        }
        if (parent == null)
            (Scenes.Building ?? Scenes.Active).Adopt(copy);
        else
            copy.Transform.AttachTo(parent);
        if (keepWorldPlace)
            copy.Transform.Position = source.Transform.Position;
        LifeCycle.Activated(copy);
        return copy;
    }

    static GameObject Clone(GameObject source)
    {
        var copy = GameObject.Shell(source);
        source.copy = copy;
        originals.Add(source);
        foreach (var component in source.components)
        {
            var clone = component is Transform place ? place.CopyAlone() : component.ShallowCopy();
            clone.GameObject = copy;
            component.copy = clone;
            copy.components.Add(clone);
            originals.Add(component);
            if (clone is Transform transform)
                copy.TakeTransform(transform);
            else
                unfinished.Add(new(clone, OwnsAll: !component.isCreated));
        }
        foreach (var child in source.Transform.children)
            copy.Transform.HangCopy(Clone(child.GameObject).Transform);
        return copy;
    }

    // Listeners come last. They follow a target that was copied, but are no reason to copy one: it may be a service.
    static void Finish()
    {
        areListenersDue = false;
        int done = FixFrom(0);
        (areListenersDue, ownsAll) = (true, false);
        foreach (var holder in withListeners)
            FieldFixer.Of(holder.GetType())!(holder);
        FixFrom(done);
        foreach (var (copy, _) in unfinished)
            if (copy is System.Collections.IEnumerable)
                rehashers.GetOrAdd(copy.GetType(), static type => RehasherOf(type))?.Invoke(copy);
    }

    static int FixFrom(int index)
    {
        for (; index < unfinished.Count; index++)
        {
            (object copy, ownsAll) = unfinished[index];
            hasMetListener = false;
            FieldFixer.Of(copy.GetType())?.Invoke(copy);
            if (hasMetListener)
                withListeners.Add(copy);
        }
        return index;
    }

    /// <summary>What a copied field holds in place of the original's value.</summary>
    /// <param name="isOwn">The field is a component's and read-only, so the component made the value itself.</param>
    internal static object? Map(object? value, bool isOwn)
    {
        switch (value)
        {
            case null or string or Array { Length: 0 }:
                return value;
            case EngineObject engineObject:
                return engineObject.copy ?? engineObject;
            case Delegate listener:
                hasMetListener = !areListenersDue;
                return areListenersDue ? MapListener(listener) : listener;
        }
        if (copies.TryGetValue(value, out var copy))
            return copy;
        if (value is ICopied own)
        {
            copy = own.Copy();
        }
        else
        {
            var kind = CopyRules.KindOf(value.GetType());
            if (kind is CopyKind.Shared or CopyKind.Foreign || kind == CopyKind.Plain && !ownsAll && !isOwn)
                return value;
            copy = shallowCopy(value);
            unfinished.Add(new(copy, ownsAll));
        }
        return copies[value] = copies[copy] = copy;
    }

    static Delegate MapListener(Delegate listener)
    {
        if (!listener.HasSingleTarget)
            return Delegate.Combine(Array.ConvertAll(listener.GetInvocationList(), MapListener))!;
        if (listener.Target is not { } target || Map(target, isOwn: false) is not { } mapped || ReferenceEquals(mapped, target))
            return listener;
        return listener.Method.CreateDelegate(listener.GetType(), mapped);
    }

    /// <summary>For arrays of any rank.</summary>
    internal static void FixElements<T>(object array)
    {
        var all = (Array)array;
        foreach (ref var item in MemoryMarshal.CreateSpan(ref Unsafe.As<byte, T>(ref MemoryMarshal.GetArrayDataReference(all)), all.Length))
            if (typeof(T).IsValueType)
            {
                object boxed = item!;
                if (boxed is null)
                    continue;
                FieldFixer.Of(boxed.GetType())?.Invoke(boxed);
                item = (T)boxed;
            }
            else
            {
                item = (T)Map(item, isOwn: false)!;
            }
    }

    // Keys that were copied belong in other buckets than their originals.
    static Action<object>? RehasherOf(Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
        {
            var kind = at.IsGenericType ? at.GetGenericTypeDefinition() : null;
            if (kind != typeof(Dictionary<,>) && kind != typeof(HashSet<>) || CopyRules.IsAlwaysShared(at.GenericTypeArguments[0]))
                continue;
            var item = kind == typeof(HashSet<>) ? at.GenericTypeArguments[0] : typeof(KeyValuePair<,>).MakeGenericType(at.GenericTypeArguments);
            return typeof(ObjectCopier).GetMethod(nameof(Refill), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(item).CreateDelegate<Action<object>>();
        }
        return null;
    }

    static void Refill<T>(object collection)
    {
        var hashed = (ICollection<T>)collection;
        T[] items = [.. hashed];
        hashed.Clear();
        foreach (var item in items)
            hashed.Add(item);
    }
}
