using System.Reflection;

namespace Orvane.Zarkona.Server;

/// <summary>All functions of this assembly by the names that their <see cref="AnswersAttribute"/> gives them.</summary>
static class FunctionTable
{
    static readonly Dictionary<(string Function, string Action), Type> functions = [];

    static FunctionTable()
    {
        foreach (var type in typeof(FunctionTable).Assembly.GetTypes())
            foreach (var name in type.GetCustomAttributes<AnswersAttribute>())
                functions.Add((name.Function, name.Action), type);
    }

    public static IEnumerable<(string Function, string Action)> Names => functions.Keys;

    /// <summary>A function without actions of its own takes whatever action is asked.</summary>
    public static ServerFunction? Make(string function, string action) =>
        functions.TryGetValue((function, action), out var type) || functions.TryGetValue((function, ""), out type)
            ? (ServerFunction)Activator.CreateInstance(type)! : null;
}
