using System.Reflection;

namespace Orvane.Zarkona.Server;

/// <summary>The name under which a class's records are kept. Saved games know them by it, so it never changes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
sealed class RecordAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>A record that others search for: whenever it is saved, it writes what they search by into its table.</summary>
interface ISearchable
{
    void Index(Store store, uint owner);
}

/// <summary>Which class goes by which name in the file.</summary>
sealed class RecordNames
{
    readonly Dictionary<Type, string> names = new() { [typeof(PlayerData)] = "PlayerData" };

    /// <exception cref="InvalidOperationException">Two classes want the same name, and would write over each other.</exception>
    public RecordNames(IEnumerable<Type> classes)
    {
        foreach (var type in classes)
            if (type.GetCustomAttribute<RecordAttribute>() is { Name: var name })
                names.Add(type, names.ContainsValue(name) ? throw new InvalidOperationException($"Two records are called {name}.") : name);
    }

    public string Of(Type type) => names.GetValueOrDefault(type) ?? throw new InvalidOperationException($"{type} needs a [Record] name to be kept.");
}
