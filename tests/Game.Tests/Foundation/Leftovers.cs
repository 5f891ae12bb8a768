/*
 * Finds out which scene objects can still be reached from static fields, and by which path. The
 * constructor does all the work: it runs the class constructors, puts the value of every readable
 * static field into a queue, and then takes values out one by one, queueing what each of them
 * refers to. Add decides what is worth following and Look how to open it. The results are complete
 * once the constructor returns, and they are a picture of that moment.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

/// <summary>Walks through everything that static fields of engine and game lead to, as the collector would, and counts the scene objects it meets.</summary>
sealed class Leftovers
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// This is the open generic method; HoldsReferences closes it over a type that is known only at
    /// run time.
    /// </summary>
    static readonly MethodInfo hasReferences = typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!;
    static readonly Assembly[] ours = [typeof(GameObject).Assembly, typeof(OrvDebug).Assembly];

    /// <summary>
    /// Comparing by identity ends cycles, and it still visits two different objects that call
    /// themselves equal.
    /// </summary>
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Queue<(object Value, string Path)> open = [];

    /// <summary>Those that live, by class.</summary>
    public SortedDictionary<string, int> Alive { get; } = [];

    /// <summary>Those that are destroyed, but that somebody still holds, with the first way that leads there.</summary>
    public SortedDictionary<string, string> Dead { get; } = [];

    /// <summary>Every static field in few words: a number, how many things it holds, or whether it holds one.</summary>
    public SortedDictionary<string, string> Places { get; } = [];

    public Leftovers()
    {
        var types = ours.SelectMany(assembly => assembly.GetTypes()).ToArray();
        // Some begin to listen to others only now.
        foreach (var type in types.Where(type => !type.ContainsGenericParameters))
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var type in types)
        {
            ReadStatics(type);
            // What a generic base holds, it holds for each class that derives from it.
            for (var above = type.BaseType; above is { IsConstructedGenericType: true, ContainsGenericParameters: false }; above = above.BaseType)
                if (ours.Contains(above.Assembly))
                    ReadStatics(above);
        }
        // The queue makes the walk go breadth first, so a path that is reported has as few steps
        // as this walk can find.
        while (open.TryDequeue(out var next))
            Look(next.Value, next.Path);
    }

    void ReadStatics(Type type)
    {
        if (type.ContainsGenericParameters)
            return;
        foreach (var field in type.GetFields(BindingFlags.Static | Own))
            if (!field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute)))
            {
                string name = $"{type.Name}.{field.Name}";
                var value = field.GetValue(null);
                Places[name] = Describe(value);
                Add(value, name);
            }
    }

    /// <summary>
    /// The order of the arms matters: numbers and enums are IFormattable and show their value,
    /// while bool is not and needs an arm of its own.
    /// </summary>
    static string Describe(object? value) => value switch
    {
        null => "nothing",
        string or IFormattable => value.ToString()!,
        ICollection collection => $"{collection.Count} things",
        Delegate listeners => $"{listeners.GetInvocationList().Length} listeners",
        bool isOn => isOn ? "on" : "off",
        _ => value.GetType().Name,
    };

    void Add(object? value, string path)
    {
        if (value is null or string or Type or MemberInfo or Assembly or Pointer || value.GetType().IsPrimitive || value.GetType().IsEnum)
            return;
        // A struct is boxed anew at each read, so its identity says nothing and it skips the set;
        // it is followed only if it can lead to an object. A class instance is queued the first
        // time it is met.
        if (value.GetType().IsValueType ? HoldsReferences(value.GetType()) : seen.Add(value))
            open.Enqueue((value, path));
    }

    void Look(object value, string path)
    {
        if (value is GameObject or Component)
        {
            var type = value.GetType();
            if (((EngineObject)value).IsDestroyed)
            {
                // Only the first path for each class name is kept. The walk stops here, so
                // whatever is held by a destroyed object alone is not reported.
                Dead.TryAdd(type.Name, path);
                return;
            }
            Alive[type.Name] = Alive.GetValueOrDefault(type.Name) + 1;
        }
        switch (value)
        {
            case Delegate listener:
                // Each listener is followed to the object its method belongs to; a static method
                // has no target, and Add drops the null.
                foreach (var one in listener.GetInvocationList())
                    Add(one.Target, $"{path}.{one.Method.Name}");
                return;
            case Array array:
                if (!array.GetType().GetElementType()!.IsPrimitive)
                    foreach (var item in array)
                        Add(item, path + "[]");
                return;
            // Collections are followed through their items, not their inner fields, so that paths
            // read as "[]" rather than by buckets and spare slots.
            case IEnumerable items when value.GetType().Namespace?.StartsWith("System.Collections") == true:
                foreach (var item in items)
                    Add(item, path + "[]");
                return;
        }
        bool isOurs = ours.Contains(value.GetType().Assembly) || value.GetType().Namespace == "System";
        // Reflection does not return the private fields of a base class, so each level of the
        // hierarchy is asked for its own. Types outside both assemblies and the plain System
        // namespace are not opened.
        for (var type = value.GetType(); isOurs && type != null; type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | Own))
                if (!field.FieldType.IsPointer)
                    Add(field.GetValue(value), $"{path}.{field.Name}");
    }

    static bool HoldsReferences(Type type) => (bool)hasReferences.MakeGenericMethod(type).Invoke(null, null)!;
}
