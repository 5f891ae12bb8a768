using System.Collections;
using System.Reflection;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Hotfix;

/// <summary>
/// Loads the logic assembly, which holds the heroes' abilities, the relics and most buffs, and makes its objects.
/// It is loaded while the game runs, so that the server can replace it. Nothing of it runs unless the bytes that are
/// loaded match the checksum of the list they come from.
/// </summary>
public sealed class HotfixLoader
{
    public const string DLL_PATH = "LogicProject.dll";

    /// <summary>Keeps the task of a load running while scenes come and go.</summary>
    sealed class Runner : Component;

    readonly Lock loading = new();
    LogicAssembly? logic;

    /// <summary>The server may have a newer assembly for a game that starts anew; until that is loaded, this one does.</summary>
    static HotfixLoader() => RestartHelper.AtEveryRestart(static () => instance.IsLoaded = false);

    public static HotfixLoader instance { get; } = new();

    public bool IsLoaded { get; private set; }

    /// <summary>Why the last load came to nothing; none when it did not.</summary>
    public string? Failure { get; private set; }

    /// <summary>Fetches a file that the server has replaced: its name, its checksum and where it belongs. Ends when the file is there.</summary>
    public Func<string, string, string, IEnumerator>? Download { get; set; } = OrvPatcher.FetchGameData;

    public static string DllStreamPath(string fileName) => Path.Combine(Paths.Shipped, fileName);

    public static string DllPersistPath(string fileName) => Path.Combine(Paths.Persistent, fileName);

    /// <summary>
    /// Without a check for updates the copy that came with the game is loaded when the call returns.
    /// With one, loading may take many frames: watch <see cref="IsLoaded"/> and <see cref="Failure"/>.
    /// </summary>
    public void Load(bool isCheckUpdates)
    {
        Failure = null;
        if (!isCheckUpdates)
        {
            LoadShipped();
            return;
        }
        var host = new GameObject(nameof(HotfixLoader));
        Scenes.Keep(host);
        host.AddComponent<Runner>().StartTask(LoadLatest(host));
    }

    /// <summary>For a server, which replays battles with the game's assembly when it runs inside the game, and with its own when alone.</summary>
    /// <exception cref="InvalidDataException">There is none, and the folder's copy is missing or damaged.</exception>
    public void LoadUnlessThere(string folder)
    {
        lock (loading)
        {
            if (logic == null)
                LoadShipped(Path.Combine(folder, DLL_PATH));
            if (logic == null)
                throw new InvalidDataException(Failure);
        }
    }

    /// <summary>Calls a method of the logic assembly; none when there is no such method.</summary>
    public object? Invoke(string type, string method, object? instance, object?[] param) =>
        logic?.FindMethod(type, method, param.Length)?.Invoke(instance, BindingFlags.DoNotWrapExceptions, null, param, null);

    /// <summary>A new object of one of the assembly's classes; none when there is no such class.</summary>
    public T? New<T>(string typeName) where T : class => GetReflectionType(typeName) is { } type ? (T?)Activator.CreateInstance(type) : null;

    public Type? GetReflectionType(string typeName) => logic?.Find(typeName);

    public IEnumerable<Type> GetReflectionTypes() => logic?.Types ?? [];

    IEnumerator LoadLatest(GameObject host)
    {
        string? checksum = StaticDataService.gameDataChecksums?.GetValueOrDefault(DLL_PATH);
        if (checksum == null)
        {
            Log.Warning($"[HotfixLoader] The server lists no checksum for {DLL_PATH}: only the shipped copy can be trusted.");
            LoadShipped();
        }
        else if (TryLoad(DllStreamPath(DLL_PATH), checksum))
        {
            DeleteDownloaded();
        }
        else if (!TryLoad(DllPersistPath(DLL_PATH), checksum))
        {
            if (Download != null)
                yield return Download(DLL_PATH, checksum, DllPersistPath(DLL_PATH));
            if (!TryLoad(DllPersistPath(DLL_PATH), checksum))
                Fail($"No copy of {DLL_PATH} matches the server's checksum.");
        }
        host.Destroy();
    }

    static void DeleteDownloaded()
    {
        try
        {
            if (Path.GetFullPath(DllPersistPath(DLL_PATH)) != Path.GetFullPath(DllStreamPath(DLL_PATH)))
                File.Delete(DllPersistPath(DLL_PATH));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[HotfixLoader] The old download of {DLL_PATH} stays: {error.Message}");
        }
    }

    void LoadShipped() => LoadShipped(DllStreamPath(DLL_PATH));

    void LoadShipped(string path)
    {
        string? checksum = File.Exists(path + LogicFile.ChecksumSuffix) ? File.ReadAllText(path + LogicFile.ChecksumSuffix).Trim() : null;
        if (checksum == null || !TryLoad(path, checksum))
            Fail($"The shipped {DLL_PATH} is missing or damaged.");
    }

    /// <summary>False when the file is not there or not the one that the checksum names.</summary>
    bool TryLoad(string path, string checksum)
    {
        if (LogicFile.ReadVerified(path, checksum) is not { } bytes)
            return false;
        OrvDebug.Log("[HotfixLoader] Loading " + path);
        try
        {
            logic = new LogicAssembly(bytes);
            Invoke("LogicProject.Bootstrap", "Init", null, []);
            IsLoaded = true;
        }
        catch (Exception error)
        {
            Log.Exception(error);
            Fail($"{DLL_PATH} cannot be used: {error.Message}");
        }
        return true;
    }

    void Fail(string reason)
    {
        Failure = reason;
        Log.Error("[HotfixLoader] " + reason);
    }
}
