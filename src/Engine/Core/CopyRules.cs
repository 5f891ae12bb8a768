using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;

namespace Orvane.Engine;

/// <summary>Something that knows better than the copier what a copy of it should start with.</summary>
public interface ICopied
{
    object Copy();
}

/// <summary>A field that a copy starts without: a cache, a running task, whatever belongs to the one original.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>A class, or one field, of which a template and all its copies hold the very same object.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class SharedAttribute : Attribute;

/// <summary>What a copy of a component does with an object that it holds.</summary>
enum CopyKind
{
    /// <summary>Keeps it: it is marked so, or can never change.</summary>
    Shared,

    /// <summary>Keeps it for want of a way to copy it: it belongs to a library and may hold a handle.</summary>
    Foreign,

    /// <summary>Always has its own: a collection, a signal, captured variables, a record of scene objects.</summary>
    Container,

    /// <summary>Has its own, unless a living original was only handed it, as it is handed player data.</summary>
    Plain,
}

/// <summary>Sorts types by what copies do with them.</summary>
static class CopyRules
{
    static readonly ConcurrentDictionary<Type, CopyKind> kinds = new();
    static readonly ConcurrentDictionary<Assembly, bool> ownAssemblies = new();

    public static CopyKind KindOf(Type type) => kinds.GetOrAdd(type, static type => Sort(type));

    /// <summary>Whether values of this type can be parts of what is copied.</summary>
    public static bool IsInTree(Type type) => type.IsAssignableTo(typeof(EngineObject)) && !type.IsAssignableTo(typeof(Asset));

    /// <summary>Whether copies keep whatever a field of this type may hold.</summary>
    public static bool IsAlwaysShared(Type type) => CannotChange(type, []);

    public static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                yield return field;
    }

    /// <summary>What all copies share must not call back into the one template that was being built.</summary>
    public static T RefuseCaptures<T>(T listener) where T : Delegate?
    {
        if (Templates.IsBuilding && Captures(listener?.Target))
            throw new InvalidOperationException("A callback of a clip or state captures a scene object, but all copies share it. Use a static lambda.");
        return listener;

        static bool Captures(object? target) => target is not null && (IsInTree(target.GetType())
            || IsClosure(target.GetType()) && FieldsOf(target.GetType())
                .Any(f => IsInTree(f.FieldType) || IsClosure(f.FieldType) && Captures(f.GetValue(target))));
    }

    static CopyKind Sort(Type type)
    {
        if (IsMarked(type) || type.IsAssignableTo(typeof(MemberInfo)) || IsComparer(type))
            return CopyKind.Shared;
        if (type.IsArray || IsClosure(type) || type.IsAssignableTo(typeof(ISignal)) || IsLibraryContainer(type))
            return CopyKind.Container;
        if (!type.IsValueType && !IsOwn(type.Assembly))
            return CopyKind.Foreign;
        if (HasFixedFields(type, []))
            return CopyKind.Shared;
        return HoldsSceneObjects(type, []) ? CopyKind.Container : CopyKind.Plain;
    }

    static bool IsMarked(Type type) => type == typeof(string) || type.IsAssignableTo(typeof(Asset)) || type.IsDefined(typeof(SharedAttribute), inherit: true);

    static bool CannotChange(Type type, HashSet<Type> seen) =>
        type.IsPrimitive || type.IsEnum || type.IsPointer || type.IsFunctionPointer || IsMarked(type)
        || (type.IsValueType || type.IsSealed && !type.IsArray && IsOwn(type.Assembly) && !IsInTree(type) && !type.IsAssignableTo(typeof(Delegate)))
            && (!seen.Add(type) || HasFixedFields(type, seen));

    static bool HasFixedFields(Type type, HashSet<Type> seen) =>
        !type.IsAssignableTo(typeof(ICopied))
        && FieldsOf(type).All(f => (f.IsInitOnly || type.IsValueType) && !f.IsDefined(typeof(NotCopiedAttribute)) && CannotChange(f.FieldType, seen));

    /// <summary>Whether scene objects can be reached through nothing but collections and fields that are set once.</summary>
    static bool HoldsSceneObjects(Type type, HashSet<Type> seen)
    {
        if (IsInTree(type))
            return true;
        if (IsMarked(type) || type.IsAssignableTo(typeof(Delegate)) || !seen.Add(type))
            return false;
        if (type.IsArray || !IsOwn(type.Assembly))
            return (type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments).Any(inner => HoldsSceneObjects(inner, seen));
        return FieldsOf(type).All(f => f.IsInitOnly || type.IsValueType) && FieldsOf(type).Any(f => HoldsSceneObjects(f.FieldType, seen));
    }

    static bool IsClosure(Type type) => type.Name.Contains("DisplayClass") && type.IsDefined(typeof(CompilerGeneratedAttribute));

    static bool IsComparer(Type type) => !IsOwn(type.Assembly) && type.GetInterfaces().Any(static i => i.Name.Contains("Comparer"));

    static bool IsLibraryContainer(Type type) =>
        type.Namespace is "System.Collections.Generic" or "System.Collections.ObjectModel" || type == typeof(System.Collections.BitArray)
        || type == typeof(StringBuilder) || type == typeof(Stopwatch) || type.IsAssignableTo(typeof(ITuple));

    static bool IsOwn(Assembly assembly) => ownAssemblies.GetOrAdd(assembly, static assembly =>
    {
        var engine = typeof(CopyRules).Assembly;
        return assembly == engine || assembly.GetReferencedAssemblies().Any(other => other.Name == engine.GetName().Name);
    });
}
