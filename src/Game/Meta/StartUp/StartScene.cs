/*
 * Builds the start scene: UIStage makes the stage and hands its MetaManager to AddTheGame, which
 * hangs the game-wide components on that manager's object.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.UI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.UnitCardCache;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;

namespace Orvane.Zarkona;

/// <summary>The scene that the game begins with. All it holds lasts for the whole run, under the meta manager's object.</summary>
static class StartScene
{
    /// <summary>
    /// No scene set of GameStateManager names this scene, so the first change of state drops it;
    /// Keep is what lets the object outlive that.
    /// </summary>
    [Scene("start")]
    static void Make() => Scenes.Keep(UIStage.Build(AddTheGame).GameObject);

    static void AddTheGame(MetaManager meta)
    {
        var root = meta.GameObject;
        // GameStateManager reaches the loading screen only while this is true; otherwise its locks
        // count but show nothing.
        meta.startsGame = true;
        root.AddComponent<OrvRestAPI>();
        root.AddComponent<OrvAuthService>();
        root.AddComponent<PolicyManager>();
        root.AddComponent<OrvPatcher>();
        // MetaLoadProgress asks this loader for its counts and does not leave LoadStaticData until
        // it is done.
        root.AddComponent<StaticDataLoader>();
        root.AddComponent<PlayerPrefsServer>();
        root.AddComponent<SaveController>();
        root.AddComponent<MetaDungeonManager>();
        root.AddComponent<MailboxManager>();
        root.AddComponent<DeepLinkManager>();
        root.AddComponent<GameNewsManager>();
        root.AddComponent<HeroCollectionManager>();
        root.AddComponent<IdleUnloader>();
        root.AddComponent<AutoRestartWatcher>();
        root.AddComponent<OrvAssetSpriteCacher>();
        root.AddComponent<Mordrel.Market.LimitedPurchaseDataManager>();
        root.AddComponent<Mordrel.Market.AllFixedMarketManager>();
        root.AddComponent<Mordrel.Gifts.GiftManager>();
        UnitCardCacheSetup.AddTo(root);
        // Needs metaUiManager to be set already, so the stage must have made it before this method
        // is called.
        LoadingScreenTemplates.AddTo(meta.metaUiManager!);
    }
}
