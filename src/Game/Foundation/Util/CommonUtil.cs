using Orvane.Engine;

namespace Orvane.Util;

public static partial class CommonUtil
{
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
    public static string LString(string term)
    {
        string text = ScriptLocalization.Get(term);
        return text.Length > 0 ? text : term;
    }

    /// <summary>Puts particles and number texts of an object to sleep, inactive ones too, or wakes them.</summary>
    public static void SetSleepingOnChildObjects(GameObject gameObject, bool value)
    {
        var particles = ListPool<ParticleSystem>.Get();
        gameObject.GetComponentsInChildren(particles, includeInactive: true);
        foreach (var system in particles)
            system.IsSleeping = value;
        ListPool<ParticleSystem>.Release(particles);

        var sleepers = ListPool<ISleeper>.Get();
        gameObject.GetComponentsInChildren(sleepers, includeInactive: true);
        foreach (var sleeper in sleepers)
            sleeper.isSleeping = value;
        ListPool<ISleeper>.Release(sleepers);
    }
}
