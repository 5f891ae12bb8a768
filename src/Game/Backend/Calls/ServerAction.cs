namespace Orvane;

/// <summary>The way in which nearly every service calls the server: one action of a function, in its turn after the calls before it.</summary>
public static class ServerAction
{
    /// <summary>For callers that see to every error themselves.</summary>
    public static readonly Predicate<string> AllErrors = static _ => true;

    /// <summary>Calls back once, whatever happens: with an error, or with the reply.</summary>
    /// <param name="action">None for a function that has only one.</param>
    /// <param name="isOwnError">Errors that the caller sees to; all others get the game's usual treatment first.</param>
    public static void Send(string function, string? action, Dictionary<string, object?> keys, Action<string?, Dictionary<string, object?>?>? done,
        Predicate<string>? isOwnError = null, bool isLoadingIcon = false)
    {
        if (action != null)
            keys["action"] = action;
        OrvRestAPI.InvokeRestAPI(function, keys, (error, reply) =>
        {
            if (string.IsNullOrEmpty(error))
            {
                done?.Invoke(null, reply);
                return;
            }
            if (isOwnError?.Invoke(error) != true)
                OrvRestAPI.HandleTypicalErrors(error);
            done?.Invoke(error, null);
        }, isLoadingIcon: isLoadingIcon, mode: OrvRestAPI.Mode.Queue);
    }

    /// <summary>For actions that answer nothing but the changed player. The callback gets an error or none.</summary>
    public static void Change(string function, string? action, Dictionary<string, object?> keys, Action<string?>? done, bool isLoadingIcon = false) =>
        Send(function, action, keys, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            done?.Invoke(error);
        }, isLoadingIcon: isLoadingIcon);
}
