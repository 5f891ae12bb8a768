using System.Diagnostics;
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Engine.Tests;
using Orvane.Util;
using Orvane.Zarkona;
using Answer = Orvane.Engine.Tests.ScriptedServer.Answer;

namespace Orvane.Game.Tests.Backend;

/// <summary>
/// The game's client of a scripted server. Frames pass only while a test waits, and next to no time in them, so that
/// nothing runs out of time unless the test lets it.
/// </summary>
sealed class TestClient : IDisposable
{
    const string Player = """{ "uid": 42, "id": "p42", "playerName": "Wren", "updatedAt": "2026-01-02T03:04:05.678Z" }""";

    public readonly GameObject Root = new("Client");
    public readonly ScriptedServer Server;
    public readonly List<string> Logged = [];
    public readonly List<string?> Reloads = [];
    readonly DirectoryInfo keys = Directory.CreateTempSubdirectory();
    readonly bool isOnStage;

    /// <param name="script">Gets the function's name and the whole call.</param>
    /// <param name="isOnStage">The managers of the game's stage are there already.</param>
    public TestClient(Func<string, Dictionary<string, object?>, Answer> script, bool isVersionChecked = true, bool isOnStage = false)
    {
        this.isOnStage = isOnStage;
        Preferences.Shared = new(null);
        SecretStore.Shared = new(Preferences.Shared, Path.Combine(keys.FullName, "key"));
        Log.Written += Hear;
        OrvDebug.LogCat(true);
        Log.PrintUpTo = LogKind.Error - 1;
        MetaManager.onForceReloadGame += Reload;
        (OrvRestAPI.timeOutTime, OrvRestAPI.autoReloadTimes) = (2.5f, 0);
        Server = new(request =>
        {
            var call = Read(request.Body);
            string function = JsonUtil.ToText(call["functionName"]);
            return function switch
            {
                "BundleVersionChecker" when isVersionChecked => "{}",
                "GameDataChecksums" => Answer.Never,
                _ => script(function, call),
            };
        });
        OrvRestAPI.OverrideBackendURL(Server.Url);
        Start();
        if (!isVersionChecked)
            return;
        bool isDone = false;
        OrvRestAPI.InitCheckBundle("1", "Linux", (_, _) => isDone = true);
        Wait(() => isDone);
        Server.Heard.Clear();
    }

    public static Dictionary<string, object?> Read(string json) => JsonUtil.Plain.Read<Dictionary<string, object?>>(json)!;

    /// <summary>What the server heard since the start or the last look.</summary>
    public List<Dictionary<string, object?>> Heard()
    {
        var calls = Server.Heard.Select(request => Read(request.Body)).Where(call => call["functionName"] is not "GameDataChecksums").ToList();
        Server.Heard.Clear();
        return calls;
    }

    public static void Wait(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20, "It never came");
            FrameLoop.Update(0.0001);
            FrameLoop.End();
        }
    }

    /// <summary>Frames in which something that must not happen could happen.</summary>
    public static void Idle()
    {
        for (int i = 0; i < 30; i++, Thread.Sleep(1))
            FrameLoop.Update(0.0001);
    }

    /// <summary>Calls a function and waits for its completion, which must be the only one.</summary>
    public static (string? Error, Dictionary<string, object?>? Result) Call(string function, Dictionary<string, object?>? payload = null,
        OrvRestAPI.Mode mode = OrvRestAPI.Mode.Parallel, int maxRetryTimes = -1)
    {
        int completions = 0;
        (string?, Dictionary<string, object?>?) outcome = default;
        OrvRestAPI.InvokeRestAPI(function, payload, (error, result) => (outcome, completions) = ((error, result), completions + 1),
            mode: mode, maxRetryTimes: maxRetryTimes);
        Wait(() => completions > 0);
        Idle();
        Assert.Equal(1, completions);
        return outcome;
    }

    /// <summary>Lets so much time pass in one frame.</summary>
    public static void Pass(double seconds) => FrameLoop.Update(seconds);

    public static PopupMessageManager.MessageData Popup()
    {
        Wait(() => PopupMessageManager.Open.Count > 0);
        return Assert.Single(PopupMessageManager.Open);
    }

    public void LogIn(string id = "a1", string secret = "hush-secret", string token = "hush-token")
    {
        var accounts = OrvAuthService.instance!;
        accounts.GetAllAccounts(false).Add(new() { accountID = id, customID = secret, cognitoOpenIDToken = token });
        accounts.SetCurAccount(id);
    }

    public void HavePlayer(string json = Player) => DataManager.instance!.UpdatePlayerData(json, true);

    /// <summary>Takes the scene down and builds it anew, as a reload of the game does.</summary>
    public void Restart()
    {
        TakeDown();
        Start();
    }

    public void Dispose()
    {
        TakeDown();
        Root.DestroyNow();
        foreach (var message in PopupMessageManager.Open.ToArray())
            message.Close();
        Server.Dispose();
        keys.Delete(recursive: true);
        MetaManager.onForceReloadGame -= Reload;
        Log.Written -= Hear;
        OrvDebug.LogCat(false);
        Log.PrintUpTo = LogKind.Warning;
    }

    void Start()
    {
        Type[] managers = isOnStage ? [] : [typeof(MetaManager), typeof(DataManager)];
        foreach (var part in (Type[])[.. managers, typeof(OrvAuthService), typeof(PolicyManager), typeof(OrvRestAPI), typeof(StaticDataLoader)])
            Root.AddComponent(part);
        FrameLoop.Update();
    }

    void TakeDown()
    {
        foreach (var part in Root.Components.Where(part => part is not Transform).Reverse().ToArray())
            part.DestroyNow();
    }

    void Hear(string text, string stack, LogKind kind)
    {
        lock (Logged)
            Logged.Add(text);
    }

    void Reload(Orvane.Mordrel.GameStateManagement.GameState? state) => Reloads.Add(state?.ToString());
}
