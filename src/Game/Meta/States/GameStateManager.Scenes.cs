using System.Collections;
using Orvane.Engine;
using Orvane.AssetBundle;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>Which scenes each state has, and the way from one set of them to the next.</summary>
public sealed partial class GameStateManager
{
    /// <summary>In every set, so that there is always a scene to keep while the others come and go.</summary>
    [Scene("empty")]
    static void BuildEmptyScene() { }

    /// <param name="conditionPreLoad">Loading waits until it holds.</param>
    /// <param name="conditionPostLoad">The new scenes take over only when it holds.</param>
    public sealed record SceneSetConfig(string activeSceneName, SceneSetConfig.SceneConfig[] sceneConfigArray,
        Func<bool>? conditionPreLoad = null, Func<bool>? conditionPostLoad = null)
    {
        /// <param name="isEnabled">Whether it shows in this state.</param>
        /// <param name="isOptional">It stays when it is there, but is never loaded for this state.</param>
        public sealed record SceneConfig(string name, bool isEnabled = false, bool isOptional = false);

        static readonly SceneSetConfig chooseAccount = new("chooseAccount", [new("chooseAccount", true), new("empty")]);

        static readonly SceneSetConfig main = new("main", [new("main", true), new("BattleScene", isOptional: true), new("empty")],
            conditionPreLoad: static () => OrvAssetBundleDownloadSubManager.instance?.IsDoneDownloadingRequired() ?? true);

        static readonly SceneSetConfig battle = new("BattleScene", [new("BattleScene", true), new("main", isOptional: true), new("empty")],
            conditionPostLoad: static () => Zarkona.MetaDungeonManager.instance?.IsReadyForStateChange() ?? true);

        public static SceneSetConfig? Of(GameState state) => state switch
        {
            GameState.ChooseAccount => chooseAccount,
            GameState.Main => main,
            GameState.Battle => battle,
            _ => null,
        };

        internal SceneConfig? Find(Scene scene) => Array.Find(sceneConfigArray, config => config.name == scene.Name);
    }

    /// <summary>One change of scenes: unloads what is not wanted, loads what is missing, and then shows the right ones.</summary>
    public sealed class SceneSetTransition(SceneSetConfig sceneSetConfig, Action callback, bool isActivationAllowed)
    {
        SceneLoad? load;

        public bool allowSceneActivation { get; private set; } = isActivationAllowed;

        public bool isDone { get; private set; }

        public void SetAllowSceneActivationTrue()
        {
            OrvDebug.Log("[SceneSetTransition] SetAllowSceneActivationTrue(): " + sceneSetConfig.activeSceneName);
            allowSceneActivation = true;
            load?.AllowActivation = true;
        }

        internal static GameObject? FindRoot(Scene scene) => scene.Roots.FirstOrDefault(root => root.Name == RootName(scene));

        /// <summary>Only its end completes the change, so that allowing activation early cannot skip a condition or a scene.</summary>
        internal IEnumerator Run()
        {
            var toUnload = Scenes.Loaded
                .Where(scene => sceneSetConfig.Find(scene) is not { } config || config.isOptional && OrvAssetBundle.IsLowMemory()).ToList();
            var toLoad = sceneSetConfig.sceneConfigArray.Where(config => !config.isOptional && Loaded(config.name) == null).ToList();
            // When nothing is kept, the first new scene takes the place of all others.
            bool isKeeping = Scenes.Loaded.Count > toUnload.Count;
            foreach (var scene in isKeeping ? toUnload : [])
            {
                OrvDebug.Log("[SceneSetTransition] Unloading scene: " + scene.Name);
                Scenes.Unload(scene);
            }
            if (sceneSetConfig.conditionPreLoad is { } mayLoad)
                yield return Wait.Until(mayLoad);
            for (int i = 0; i < toLoad.Count; i++)
                yield return Load(toLoad[i].name, i, isBeside: i > 0 || isKeeping);
            if (sceneSetConfig.conditionPostLoad is { } mayShow)
                yield return Wait.Until(mayShow);
            yield return Wait.Until(() => allowSceneActivation && !PopupMessageManager.IsPressDue());
            // The game is starting over, and there is nothing to show.
            if (Scenes.IsClosed)
                yield break;
            isDone = true;
            ShowScenes();
            callback();
        }

        IEnumerator Load(string name, int index, bool isBeside)
        {
            string what = $"{name} ({(isBeside ? "Additive" : "Single")})";
            OrvDebug.Log("[SceneSetTransition] Loading scene: " + what);
            load = Scenes.LoadAsync(name, isBeside);
            if (load == null)
            {
                Log.Error("[SceneSetTransition] Cannot load scene: " + what);
                yield break;
            }
            load.AllowActivation = allowSceneActivation;
            yield return load;
            NoteProgress();
            OrvDebug.Log("[SceneSetTransition] Async Loaded Scene: " + index);
        }

        void ShowScenes()
        {
            // Those that hide go first: what wakes in the others must not find their cameras and singletons.
            foreach (var scene in Scenes.Loaded.OrderBy(scene => sceneSetConfig.Find(scene)?.isEnabled).ToArray())
                if (sceneSetConfig.Find(scene) is { } config)
                    ConfigureSceneRoot(scene, config.isEnabled);
            if (Loaded(sceneSetConfig.activeSceneName) is { } active)
                Scenes.Active = active;
            else
                Log.Error("[SceneSetTransition] The active scene is not loaded: " + sceneSetConfig.activeSceneName);
        }

        /// <summary>Gathers a scene under one object, which is its switch.</summary>
        static void ConfigureSceneRoot(Scene scene, bool isEnabled)
        {
            Scenes.Active = scene;
            var root = FindRoot(scene) ?? new GameObject(RootName(scene));
            foreach (var other in scene.Roots.ToArray())
                if (other != root && other.GetComponent<GameStateDoNotReparent>() == null)
                    other.Transform.SetParent(root.Transform, keepWorldPlace: true);
            root.SetActive(isEnabled);
        }

        static string RootName(Scene scene) => scene.Name + "_Root";

        static Scene? Loaded(string name) => Scenes.Loaded.FirstOrDefault(scene => scene.Name == name);
    }
}
