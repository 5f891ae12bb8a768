using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Loader;

namespace Orvane.Hotfix;

/// <summary>
/// One loaded copy of the logic assembly, in a context of its own that goes when nothing of it is used any more.
/// Its classes derive from the very classes that run here, so it brings none of the game along.
/// </summary>
sealed class LogicAssembly
{
    sealed class Context() : AssemblyLoadContext("LogicProject", isCollectible: true)
    {
        protected override Assembly? Load(AssemblyName name) =>
            GetLoadContext(typeof(LogicAssembly).Assembly)!.LoadFromAssemblyName(name);
    }

    readonly Dictionary<string, Type> types = [];
    readonly ConcurrentDictionary<(string type, string method, int arguments), MethodInfo?> methods = [];

    public LogicAssembly(byte[] bytes)
    {
        var assembly = new Context().LoadFromStream(new MemoryStream(bytes, writable: false));
        foreach (var type in assembly.GetTypes())
            if (type.FullName != null)
                types.Add(type.FullName, type);
    }

    public IEnumerable<Type> Types => types.Values;

    public Type? Find(string typeName) => types.GetValueOrDefault(typeName);

    /// <summary>The method of that name that takes as many arguments. Looked up once: battles ask for every skill of every hero.</summary>
    public MethodInfo? FindMethod(string type, string method, int arguments)
    {
        const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        return methods.GetOrAdd((type, method, arguments), key =>
            Find(key.type)?.GetMethods(Any).FirstOrDefault(m => m.Name == key.method && m.GetParameters().Length == key.arguments));
    }
}
