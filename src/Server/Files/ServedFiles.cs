/*
 * Answers GET and HEAD by trying one source after another; the first that knows the path wins.
 * Pages and news come before the password check and so are open to everybody, while game data,
 * bundles and archives come after it. FileLists decides which names exist. A plain file is sent
 * from disk, an archive is packed in memory for the request.
 */
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The files that clients load: "/assetbundles/PLATFORM/...", "/gamedata/..." and, for everybody, a few pages.
/// Clients that broke off go on where they were.
/// </summary>
sealed class ServedFiles(FileLists lists, string buildPassword, Func<string?, string> writeNews)
{
    /// <summary>
    /// The whole header that a client must send, worked out once, so that a request is checked by
    /// comparing bytes and nothing in it has to be decoded.
    /// </summary>
    readonly byte[] authorization = Encoding.Latin1.GetBytes("Basic " + Convert.ToBase64String(Encoding.Latin1.GetBytes("buildPass:" + buildPassword)));

    public async Task Answer(HttpContext context)
    {
        // A client that hangs up can make the sending fail as well. The filter keeps that out of
        // the log, and the exception goes on to the caller either way.
        try
        {
            await Serve(context);
        }
        catch (Exception error) when (!context.RequestAborted.IsCancellationRequested)
        {
            Log.Error($"[Server] A file could not be served: {error}");
            throw;
        }
    }

    Task Serve(HttpContext context)
    {
        string path = context.Request.Path.Value ?? "/";
        if (context.Request.Method is not ("GET" or "HEAD"))
            return End(context, StatusCodes.Status405MethodNotAllowed);
        if (Pages.Find(path.TrimStart('/'), context.Request.Query["language"]) is { } page)
            return Results.Text(page, "text/html; charset=utf-8").ExecuteAsync(context);
        if (path == Functions.GameNews.Path)
            return Results.Text(writeNews(context.Request.Query["language"]), "text/plain; charset=utf-8").ExecuteAsync(context);
        if (!IsAllowed(context.Request))
        {
            context.Response.Headers.WWWAuthenticate = "Basic";
            return End(context, StatusCodes.Status401Unauthorized);
        }
        if (Find(path) is { } file)
            return Results.File(file, "application/octet-stream", enableRangeProcessing: true).ExecuteAsync(context);
        // Archives are listed but have no file on disk, so Find gives null for them and they end
        // up here. The split stops at four parts to keep slashes in the name:
        // "/assetbundles/x/ui/a_zip.png.zip" asks for "ui/a_zip.png.zip".
        if (path.Split('/', 4) is ["", "assetbundles", _, var archive] && lists.Pack(archive) is { } packed)
            return Results.File(packed, "application/octet-stream", enableRangeProcessing: true).ExecuteAsync(context);
        return End(context, StatusCodes.Status404NotFound);
    }

    /// <summary>The file behind a path. Only names that clients were told of lead anywhere, so no spelling reaches what lies beside them.</summary>
    string? Find(string path) => path.Split('/', 4) switch
    {
        ["", "gamedata", var name] => lists.FindGameData(name),
        // One set serves every platform.
        ["", "assetbundles", _, var name] => lists.FindBundle(name),
        _ => null,
    };

    /// <summary>
    /// An empty password opens the files to everybody. Otherwise a missing header reads as an empty
    /// string, which does not match.
    /// </summary>
    bool IsAllowed(HttpRequest request) => buildPassword.Length == 0 ||
        CryptographicOperations.FixedTimeEquals(Encoding.Latin1.GetBytes(request.Headers.Authorization.ToString()), authorization);

    static Task End(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return Task.CompletedTask;
    }
}
