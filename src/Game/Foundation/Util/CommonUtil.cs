using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>Small things that everybody needs.</summary>
public static partial class CommonUtil
{
    /// <summary>How urgent loads are. The engine's loads never wait for each other, so it has no use for the numbers.</summary>
    public const int LOAD_RESOURCE_PRIORITY = 2_000_000_000, LOAD_SCENE_PRIORITY = 1_900_000_000;

    /// <summary>Logs a caught exception with everything that caused it.</summary>
    public static void TraceLogError(string? functionName, Exception? exception)
    {
        if (exception == null)
            return;
        for (var error = exception; error != null; error = error.InnerException)
        {
            OrvDebug.LogWarning("Error: " + error.Message);
            OrvDebug.LogWarning("StackTrace: " + error.StackTrace);
        }
        Log.Error($"{functionName}: {exception.Message}");
    }

    /// <summary>The words for a term, or the term itself when there are none.</summary>
    [return: NotNullIfNotNull(nameof(term))]
    public static string? LString(string? term) => term != null && ScriptLocalization.Get(term) is { Length: > 0 } text ? text : term;

    public static void EmptyCallback() { }

    public static bool TrueCallback() => true;

    public static bool FalseCallback() => false;

    /// <summary>A touch or the first mouse button has just gone down.</summary>
    public static bool IsSkipOnButtonDown() => RawInput.PrimaryWentDown;

    public static bool IsSkipOnButtonUp() => RawInput.PrimaryWentUp;

    /// <summary>True also for the class itself.</summary>
    public static bool IsSubClass(Type super, Type classToCheck) => classToCheck == super || classToCheck.IsSubclassOf(super);

    /// <summary>The game's classes, abstract ones too, that implement an interface; none for anything but an interface.</summary>
    public static IReadOnlyList<Type>? GetClassesWithInterface(Type interfaceType)
    {
        if (interfaceType.IsInterface)
            return [.. typeof(CommonUtil).Assembly.GetTypes().Where(type => !type.IsInterface && type.IsAssignableTo(interfaceType))];
        Log.Error("Invalid interface: " + interfaceType.Name);
        return null;
    }

    public static bool IsNullable(Type type) => !type.IsValueType || Nullable.GetUnderlyingType(type) != null;

    /// <summary>A task that hands out what shipped under this path, or none.</summary>
    public static IEnumerator LoadResourceAsync<T>(string resourcePath, Action<T?> doneCallback) where T : class
    {
        var load = Resources.LoadAsync<T>(resourcePath);
        yield return load;
        doneCallback(load.IsCompletedSuccessfully ? load.Result : null);
    }
}
