using System.Reflection;

namespace LogicProject;

/// <summary>Finds this assembly's classes, so that a new ability or relic is one new file and no list.</summary>
static class ClassFinder
{
    /// <summary>An object of each concrete class of that kind, by the short name of its class.</summary>
    public static Dictionary<string, T> MakeAll<T>() where T : class
    {
        var found = new Dictionary<string, T>();
        foreach (var type in Assembly.GetExecutingAssembly().GetTypes())
            if (type is { IsClass: true, IsAbstract: false } && type.IsSubclassOf(typeof(T)))
                found.Add(type.Name, (T)Activator.CreateInstance(type)!);
        return found;
    }
}
