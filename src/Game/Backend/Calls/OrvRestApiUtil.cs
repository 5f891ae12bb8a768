/*
 * Sorts the error texts of server calls into kinds by comparing strings, and offers a call that
 * can be awaited instead of taking a callback. The texts come partly from the client's own
 * constants, which take their wording from the enum's member names, and partly from phrases of the
 * system or server. isInternetProblem joins the tests for which a retry makes sense. The class
 * keeps no state, and a null error matches no test.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Renaming a member changes the text that the tests below look for, since nameof feeds them; the
/// numbers play no part in that.
/// </summary>
public static class ErrorCodes
{
    /// <summary>Errors that the client itself tells apart; the text is the member's name.</summary>
    public enum Codes
    {
        NO_CONNECTION = 0,
        CONNECTION_TIME_OUT = 1,
        COGNITO_TOKEN_ERROR = 2,
        ConditionalCheckFailedException = 3,
    }
}

/// <summary>Says what an error text is about.</summary>
public static class OrvRestApiUtil
{
    internal const string NoConnection = nameof(ErrorCodes.Codes.NO_CONNECTION);
    internal const string ConnectionTimeOut = nameof(ErrorCodes.Codes.CONNECTION_TIME_OUT);
    internal const string TokenError = nameof(ErrorCodes.Codes.COGNITO_TOKEN_ERROR);
    internal const string ParsingError = "[OrvRestAPI] RestAPIWithTimeout: Error Parsing Result: ";

    /// <summary>
    /// Matches the whole text, unlike its neighbours: "CONNECTION_TIME_OUT: x" would not count.
    /// </summary>
    public static bool isConnectionTimeOut(string? err) => err == ConnectionTimeOut;
    public static bool isNoSuchHostKnown(string? err) => Has(err, "No such host is known");

    public static bool isNoConnection(string? err) =>
        Has(err, NoConnection) || Has(err, "No connection could be made because the target machine actively refused it.");

    public static bool isNoRouteToHost(string? err) => Has(err, "No route to host");
    public static bool isCouldNotResolveHost(string? err) => Has(err, "Could not resolve host");
    public static bool isAborted(string? err) => err != null && err.Contains("connection was aborted", StringComparison.OrdinalIgnoreCase);
    /// <summary>
    /// A reply that could not be parsed counts as a broken connection, and so as a reason to try
    /// again. The constant is only the start of the message, so details may follow it.
    /// </summary>
    public static bool isConnectionInterrupted(string? err) => Has(err, ParsingError);
    public static bool isCognitoTokenError(string? err) => Has(err, TokenError);
    public static bool isBuildPassMismatch(string? err) => Has(err, "BUILD_PASS_MISMATCH");

    public static bool isConditionalCheckFailedException(string? err) =>
        Has(err, nameof(ErrorCodes.Codes.ConditionalCheckFailedException));

    /// <summary>What to tell the player when the game itself refused to speak to the server; none for any other error.</summary>
    public static string? TermOfRefusal(string? err) =>
        Has(err, WebRequest.Unproven) ? "Error/ServerUnproven" : Has(err, WebRequest.Unencrypted) ? "Error/ServerUnencrypted" : null;

    /// <summary>Trying again may help.</summary>
    public static bool isInternetProblem(string? err) =>
        isConnectionTimeOut(err) || isNoSuchHostKnown(err) || isNoConnection(err) || isNoRouteToHost(err) ||
        isConnectionInterrupted(err) || isCouldNotResolveHost(err) || isAborted(err);

    /// <summary>A server call to wait for. Errors go the usual way and give no result.</summary>
    public static Task<Dictionary<string, object?>?> InvokeRestAPITask(string lambdaFuncName, Dictionary<string, object?>? lambdaParams,
        bool reqTokenOnError = true, bool isLoadingIcon = true, OrvRestAPI.Mode mode = OrvRestAPI.Mode.Queue)
    {
        // SetResult throws on a second call, so this relies on InvokeRestAPI calling back once
        // only. That may happen before it returns, for example without an instance, and the task
        // is then already complete.
        var done = new TaskCompletionSource<Dictionary<string, object?>?>();
        OrvRestAPI.InvokeRestAPI(lambdaFuncName, lambdaParams, (error, result) =>
        {
            if (error == "")
            {
                done.SetException(new InvalidOperationException(error));
                return;
            }
            if (error != null)
            {
                // Runs before the task completes, so the error is handled by the time the awaiting
                // code goes on with null.
                OrvRestAPI.HandleTypicalErrors(error);
                result = null;
            }
            done.SetResult(result);
        }, reqTokenOnError: reqTokenOnError, isLoadingIcon: isLoadingIcon, mode: mode);
        return done.Task;
    }

    /// <summary>
    /// Ordinal, so case and wording must agree exactly.
    /// </summary>
    static bool Has(string? err, string part) => err != null && err.Contains(part, StringComparison.Ordinal);
}
