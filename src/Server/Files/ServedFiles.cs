using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The files that clients load: "/assetbundles/PLATFORM/...", "/gamedata/..." and, for everybody, a few pages.
/// Clients that broke off go on where they were.
/// </summary>
sealed class ServedFiles(string shipped, FileLists lists, string buildPassword)
{
    readonly byte[] authorization = Encoding.Latin1.GetBytes("Basic " + Convert.ToBase64String(Encoding.Latin1.GetBytes("buildPass:" + buildPassword)));

    public Task Answer(HttpContext context)
    {
        string path = context.Request.Path.Value ?? "/";
        if (context.Request.Method is not ("GET" or "HEAD"))
            return End(context, StatusCodes.Status405MethodNotAllowed);
        if (path.TrimStart('/') is { Length: > 0 } name && typeof(ServedFiles).Assembly.GetManifestResourceStream(name) is { } page)
            return Results.Stream(page, "text/html; charset=utf-8").ExecuteAsync(context);
        if (!IsAllowed(context.Request))
        {
            context.Response.Headers.WWWAuthenticate = "Basic";
            return End(context, StatusCodes.Status401Unauthorized);
        }
        if (Find(path) is { } file)
            return Results.File(file, "application/octet-stream", enableRangeProcessing: true).ExecuteAsync(context);
        if (path.Split('/', 4) is ["", "assetbundles", _, var archive] && lists.Pack(archive) is { } packed)
            return Results.File(packed, "application/octet-stream", enableRangeProcessing: true).ExecuteAsync(context);
        return End(context, StatusCodes.Status404NotFound);
    }

    /// <summary>The file behind a path, or none when there is none or it lies outside its folder.</summary>
    string? Find(string path)
    {
        string[] parts = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        return parts switch
        {
            ["gamedata", "LogicProject.dll"] => Inside(shipped, "LogicProject.dll"),
            ["gamedata", var name] => Inside(Path.Combine(shipped, "AssetBundles", "gamedata"), name),
            // What only the server may know lies among the game data.
            ["assetbundles", _, "gamedata", ..] => null,
            // One set serves every platform.
            ["assetbundles", _, .. var name] => Inside(Path.Combine(shipped, "AssetBundles"), string.Join('/', name)),
            _ => null,
        };
    }

    static string? Inside(string folder, string name)
    {
        folder = Path.GetFullPath(folder);
        string file = Path.GetFullPath(Path.Combine(folder, name));
        return file.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }

    bool IsAllowed(HttpRequest request) =>
        CryptographicOperations.FixedTimeEquals(Encoding.Latin1.GetBytes(request.Headers.Authorization.ToString()), authorization);

    static Task End(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return Task.CompletedTask;
    }
}
