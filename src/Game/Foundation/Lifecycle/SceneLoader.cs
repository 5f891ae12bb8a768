/*
 * Turns scene requests, by enum value or by name, into one asynchronous load at a time. The public
 * load methods all go through Load, which keeps the running load in m_asyncOp and starts
 * ShowUntilDone; that task looks once a frame, drives the two screens and clears the field at the
 * end. The queries and ActivateLoadingScene read the same field. Unloading goes straight to Scenes
 * and leaves it alone.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane;

/// <summary>Loads one scene at a time. Meanwhile nothing can be pressed, and a screen says so when it takes long.</summary>
public sealed class SceneLoader : SceneSingleton<SceneLoader>
{
    public enum Scene
    {
        Start = 0,
        Main = 1,
        BattleScene = 2,
        GuildHall = 3,
        Market = 4,
        SummonPlatform = 5,
        Stables = 6,
        ChooseAccount = 7,
    }

    /// <summary>Seconds of real time before the loading screen comes.</summary>
    public float waitTimeToShowLoading = 1;
    public GameObject? inputBlockingScreen;
    public GameObject? loadingScreen;

    /// <summary>
    /// Null means that nothing loads. Load sets it and ShowUntilDone clears it, so it also stays
    /// set while a load waits for its activation.
    /// </summary>
    SceneLoad? m_asyncOp;

    /// <summary>
    /// Null for a value outside the enum; Load then gives up after the error logged here.
    /// </summary>
    public static string? SceneName(Scene scene)
    {
        switch (scene)
        {
            case Scene.Start: return "start";
            case Scene.Main: return "main";
            case Scene.BattleScene: return "BattleScene";
            case Scene.GuildHall: return "guildHall";
            case Scene.Market: return "marketPlace";
            case Scene.SummonPlatform: return "summonPlatform";
            case Scene.Stables: return "stables";
            case Scene.ChooseAccount: return "chooseAccount";
            default:
                Log.Error("Scene not found: " + scene);
                return null;
        }
    }

    /// <summary>Without <paramref name="isAutoActivate"/> the scene waits for <see cref="ActivateLoadingScene"/>.</summary>
    public void LoadScene(Scene scene, bool isAutoActivate = true) => Load(SceneName(scene), isBeside: false, isAutoActivate);

    public void LoadScene(string sceneName, bool isAutoActivate = true) => Load(sceneName, isBeside: false, isAutoActivate);

    /// <summary>Beside those that are open.</summary>
    public void LoadSceneAdditive(Scene scene, bool isAutoActivate = true) => Load(SceneName(scene), isBeside: true, isAutoActivate);

    public void LoadSceneAdditive(string sceneName, bool isAutoActivate = true) => Load(sceneName, isBeside: true, isAutoActivate);

    public void UnloadScene(Scene scene) => UnloadScene(SceneName(scene));

    /// <summary>
    /// Only the first loaded scene of that name goes, and the loop ends there, so the list is not
    /// walked on after the unload. An unknown name does nothing.
    /// </summary>
    public void UnloadScene(string? sceneName)
    {
        foreach (var scene in Scenes.Loaded)
            if (scene.Name == sceneName)
            {
                Scenes.Unload(scene);
                return;
            }
    }

    /// <summary>
    /// True up to the end of the load. One held back at progress 0.9 makes both this and
    /// IsLoadingDone true.
    /// </summary>
    public bool IsLoadingScene() => m_asyncOp != null;

    /// <summary>Nothing loads, or what loads only waits to be let in.</summary>
    public bool IsLoadingDone() => m_asyncOp is not { Progress: < 0.9f };

    public void ActivateLoadingScene()
    {
        if (m_asyncOp is { } load)
            load.AllowActivation = true;
    }

    void Load(string? sceneName, bool isBeside, bool isAutoActivate)
    {
        // A second request is dropped, not queued; the caller gets no sign of it but the warning.
        if (m_asyncOp != null)
        {
            OrvDebug.LogWarning("[SceneLoader] Only supports loading one scene at a time");
            return;
        }
        if (sceneName == null || Scenes.LoadAsync(sceneName, isBeside) is not { } load)
            return;
        load.AllowActivation = isAutoActivate;
        m_asyncOp = load;
        StartTask(ShowUntilDone(load));
    }

    IEnumerator ShowUntilDone(SceneLoad load)
    {
        inputBlockingScreen?.SetActive(true);
        double start = Time.Real;
        while (!load.IsDone)
        {
            // With a wait of 0 the screen comes in the first pass; a load that is done sooner than
            // the wait never shows it.
            if (Time.Real - start >= waitTimeToShowLoading)
                loadingScreen?.SetActive(true);
            yield return null;
        }
        m_asyncOp = null;
        inputBlockingScreen?.SetActive(false);
        loadingScreen?.SetActive(false);
    }
}
