using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Networking;
using Orvane.UI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona;

/// <summary>The scene that the game begins with. All it holds lasts for the whole run, under the meta manager's object.</summary>
static class StartScene
{
    [Scene("start")]
    static void Make() => Scenes.Keep(UIStage.Build(AddTheGame).GameObject);

    static void AddTheGame(MetaManager meta)
    {
        var root = meta.GameObject;
        meta.startsGame = true;
        root.AddComponent<OrvRestAPI>();
        root.AddComponent<OrvAuthService>();
        root.AddComponent<PolicyManager>();
        root.AddComponent<OrvPatcher>();
        root.AddComponent<StaticDataLoader>();
        root.AddComponent<PlayerPrefsServer>();
        root.AddComponent<SaveController>();
        root.AddComponent<MetaDungeonManager>();
        root.AddComponent<MailboxManager>();
        root.AddComponent<DeepLinkManager>();
        root.AddComponent<HeroCollectionManager>();
        root.AddComponent<IdleUnloader>();
        root.AddComponent<AutoRestartWatcher>().clock = Device.Clock;
        // Joins here: the keeper of the limited purchases' data.
        LoadingScreenTemplates.AddTo(meta.metaUiManager!);
    }

    /// <summary>Only a server or a linked account leads here, and the player can always go on as who they were.</summary>
    [Scene("chooseAccount")]
    static void MakeAccountChoice()
    {
        var sheet = GameObject.WithRect("ChooseAccount").AddComponent<Canvas>();
        Build.Ground(sheet);
        // Joins here: the list of this device's accounts, in place of the one way on.
        Build.EmptyState(sheet, Look.Thing("Handshake"), "AccountSelection/LinkedAccountTitle", "AccountSelection/GoOn", 680,
            "Word/Battle", static () => MetaManager.ForceReloadGame(GameState.Main));
    }
}
