/*
 * Builds the list of the game's services, where the place in the array is the order in which they
 * are passed over. Adding, removing or moving an entry therefore changes when a service runs
 * relative to its neighbours.
 */
using Orvane.Analytics;
using Orvane.AssetBundle;
using Orvane.Leaderboard;
using Orvane.MetaPopup;
using Orvane.Mordrel.Market;
using Orvane.Social;
using Orvane.SocketIO;
using Orvane.UnitCardCache;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Market;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Quest;

namespace Orvane;

/// <summary>All services of the game, in the order of every pass over them: start, update, pause, end.</summary>
static class ServiceOrder
{
    /// <summary>
    /// Makes new objects on each call, so whoever calls it must keep the array to go on working
    /// with the same services. Start-up leans on one entry in particular: MetaLoadProgress stays at
    /// LoadAssets while OrvAssetBundleDownloadSubManager has no instance or has required files
    /// left.
    /// </summary>
    public static MetaSubManager[] Create() =>
    [
        new OrvAnalytics(),
        new DynamicMarketManager(),
        new OrvStoreSubManager(),
        new OrvGeneralStoreSubManager(),
        new PvPManager(),
        new SocketIOSubManager(),
        new ServerTimeSubManager(),
        new GuildsSubManager(),
        new OrvNotificationsSubManager(),
        new OrvRemoteNotificationsSubManager(),
        new PlayerTeamSubManager(),
        new SocialSubManager(),
        new OrvAssetBundleDownloadSubManager(),
        new MetaPopupSubManager(),
        new LeaderboardSubManager(),
        new UnitCardCacheDiskSubManager(),
        new UnitCardCacheSubMananger(),
        new OrvAdsSubManager(),
        new QuestSubManager(),
        new DynamicLeaderboardSubManager(),
        new LiveEventsSubManager(),
        new DraftModeSubManager(),
        new OrvSpecialOfferSubManager(),
        new BattlePassSubManager(),
        new LocalizationSubManager(),
        new OrvFirebaseAnalyticsSubManager(),
        new PlatformSocialGooglePlaySubManager(),
    ];
}
