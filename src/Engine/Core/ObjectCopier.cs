using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Orvane.Engine;

/// <summary>Something that a copied component wants as a value of its own; without it, copies share what their fields hold.</summary>
public interface ICopied
{
    object Copy();
}

/// <summary>A field that a copy starts without: a cache, a running task, whatever belongs to the one original.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>
/// Copies an object with everything below it. Fields are copied as they are; then whatever pointed into the original
/// points into the copy, also through lists, arrays, dictionaries, event listeners and their captured variables,
/// and in templates through records and other small objects of the game.
/// </summary>
static class ObjectCopier
{
    static readonly List<Component> originals = [];
    static readonly List<GameObject> objects = [];
    static readonly Dictionary<object, object> holders = new(ReferenceEqualityComparer.Instance);
    static readonly ConcurrentDictionary<Type, Func<object, object>?> collectionCopiers = new();
    static readonly ConcurrentDictionary<Type, bool> closureTypes = new(), holderTypes = new();
    static readonly Func<object, object> shallowCopy =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    /// <summary>The component in work has never lived: all it holds was put there for its copies.</summary>
    static bool isTemplate;

    /// <summary>How often something was led into the copy.</summary>
    static int led;

    public static GameObject Copy(GameObject source, Transform? parent, bool keepWorldPlace)
    {
        var copy = Clone(source);
        foreach (var original in originals)
            if (original is not Transform && FieldFixer.Of(original.GetType()) is { } fix)
            {
                isTemplate = !original.isCreated;
                fix(original.copy!);
            }
        foreach (var original in originals)
            original.copy = null;
        foreach (var original in objects)
            original.copy = null;
        originals.Clear();
        objects.Clear();
        holders.Clear();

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
        objects.Add(source);
        foreach (var component in source.components)
        {
            var clone = component is Transform place ? place.CopyAlone() : component.ShallowCopy();
            clone.GameObject = copy;
            component.copy = clone;
            copy.components.Add(clone);
            originals.Add(component);
            if (clone is Transform transform)
                copy.TakeTransform(transform);
        }
        foreach (var child in source.Transform.Children)
            copy.Transform.HangCopy(Clone(child.GameObject).Transform);
        return copy;
    }

    /// <summary>What a copied field holds in place of the original's value.</summary>
    internal static object? Map(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            case EngineObject engineObject:
                led += engineObject.copy is null ? 0 : 1;
                return engineObject.copy ?? engineObject;
            case ICopied own:
                return own.Copy();
            case Delegate listener:
                return MapDelegate(listener);
        }
        var type = value.GetType();
        if (IsClosure(type) || isTemplate && HoldsObjects(type))
            return CopyHolder(value, isShared: !IsClosure(type));
        return collectionCopiers.GetOrAdd(type, static type => CollectionCopierOf(type)) is { } copier ? copier(value) : value;
    }

    internal static bool IsClosure(Type type) => closureTypes.GetOrAdd(type, static type =>
        type.Name.Contains("DisplayClass") && type.IsDefined(typeof(CompilerGeneratedAttribute)));

    /// <summary>Whether values of this type can be parts of what is copied.</summary>
    internal static bool IsInTree(Type type) => type.IsAssignableTo(typeof(EngineObject)) && !type.IsAssignableTo(typeof(Asset));

    /// <summary>Whether this is a class of the game with scene objects or components among its fields.</summary>
    internal static bool HoldsObjects(Type type) => holderTypes.GetOrAdd(type, static type =>
    {
        if (!type.IsClass || type.Assembly == typeof(ObjectCopier).Assembly || type.Namespace?.StartsWith("System") == true || type.IsAssignableTo(typeof(EngineObject)))
            return false;
        for (var at = type; at != null; at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (IsInTree(field.FieldType.GetElementType() ?? field.FieldType.GenericTypeArguments.FirstOrDefault() ?? field.FieldType))
                    return true;
        return false;
    });

    /// <param name="isShared">Copies keep the original when nothing in it leads into the tree.</param>
    static object CopyHolder(object holder, bool isShared)
    {
        if (!holders.TryGetValue(holder, out var copy))
        {
            int before = led;
            copy = holders[holder] = shallowCopy(holder);
            FieldFixer.Of(holder.GetType())?.Invoke(copy);
            if (isShared && led == before)
                copy = holders[holder] = holder;
        }
        led += ReferenceEquals(copy, holder) ? 0 : 1;
        return copy;
    }

    static Delegate MapDelegate(Delegate listener)
    {
        if (!listener.HasSingleTarget)
            return Delegate.Combine(Array.ConvertAll(listener.GetInvocationList(), MapDelegate))!;
        if (listener.Target is not { } target || Map(target) is not { } mapped || ReferenceEquals(mapped, target))
            return listener;
        return listener.Method.CreateDelegate(listener.GetType(), mapped);
    }

    static Func<object, object>? CollectionCopierOf(Type type)
    {
        if (type.IsSZArray)
            return Make(nameof(CopyArray), type.GetElementType()!);
        if (!type.IsGenericType)
            return null;
        var arguments = type.GetGenericArguments();
        return type.GetGenericTypeDefinition() switch
        {
            var t when t == typeof(List<>) => Make(nameof(CopyList), arguments),
            var t when t == typeof(Dictionary<,>) => Make(nameof(CopyDictionary), arguments),
            var t when t == typeof(HashSet<>) => Make(nameof(CopySet), arguments),
            var t when t == typeof(Queue<>) => Make(nameof(CopyQueue), arguments),
            var t when t == typeof(Stack<>) => Make(nameof(CopyStack), arguments),
            _ => null,
        };

        static Func<object, object> Make(string method, params Type[] arguments) =>
            typeof(ObjectCopier).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(arguments).CreateDelegate<Func<object, object>>();
    }

    static object CopyArray<T>(object source) => Array.ConvertAll((T[])source, Element);

    static object CopyList<T>(object source)
    {
        var list = (List<T>)source;
        var copy = new List<T>(list.Count);
        foreach (var item in list)
            copy.Add(Element(item));
        return copy;
    }

    static object CopyDictionary<TKey, TValue>(object source) where TKey : notnull
    {
        var map = (Dictionary<TKey, TValue>)source;
        var copy = new Dictionary<TKey, TValue>(map.Count, map.Comparer);
        foreach (var (key, value) in map)
            copy.Add(Element(key), Element(value));
        return copy;
    }

    static object CopySet<T>(object source) => new HashSet<T>(((HashSet<T>)source).Select(Element), ((HashSet<T>)source).Comparer);

    static object CopyQueue<T>(object source) => new Queue<T>(((Queue<T>)source).Select(Element));

    static object CopyStack<T>(object source) => new Stack<T>(((Stack<T>)source).Reverse().Select(Element));

    static T Element<T>(T item)
    {
        if (!RuntimeHelpers.IsReferenceOrContainsReferences<T>())
            return item;
        if (!typeof(T).IsValueType)
            return (T)Map(item)!;
        if (FieldFixer.Of(typeof(T)) is not { } fix)
            return item;
        object boxed = item!;
        fix(boxed);
        return (T)boxed;
    }
}
