/*
 * Gives each set of client settings its starting values, which hold until something assigns over
 * them. These initializers run before the constructor's body, which then fills uuid with the
 * runtime type's name, along with isEnabled and sceneNameMain. The filled arrays are built anew
 * for each instance, so editing one set's array leaves another's alone. Some values belong
 * together: an array with an entry per group of players goes with the uid bounds beside it, and
 * GetABTestValue can turn these into the entry for the current player.
 */
using System.Numerics;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.UnitCardCache;
using Orvane.Zarkona.Loot;
using HeroSort = Orvane.Zarkona.HeroCollectionModel.HeroSort;

namespace Orvane.Zarkona;

public partial class ClientData
{
    // Start-up and what belongs nowhere else.
    public string uuid;
    /// <summary>
    /// The parameterless constructor leaves this false, while ClientData_Default passes true and so
    /// is on from the start.
    /// </summary>
    public bool isEnabled;
    public bool isAutoRestartWatcherForceReload;
    /// <summary>
    /// Read it through GetSceneMain, which answers "main" when this is null or empty.
    /// </summary>
    public string sceneNameMain;
    public float loadingIconErrorTimeout = 20;
    public bool isResumeFromSave = true;
    public bool isAccountRecoveryEnabled = true;
    public ChestTypes[] chestToDisplayOnArenaInfo =
    [
        ChestTypes.Wood, ChestTypes.Silver, ChestTypes.Golden, ChestTypes.Crown,
        ChestTypes.Giant, ChestTypes.Magical, ChestTypes.SuperMagical, ChestTypes.King,
    ];
    public bool bubbleGetNeighborPosFix = true;
    public bool bubbleBoardDeactivateBubbleBuffOnBoardReset = true;
    public int saveGameVer = 4;
    public bool enableIdleUnload = true;
    public float idleUnloadWaitTime = 3;

    // Special offers.
    public bool[] isShowSpecialOfferPopup = [false, true];
    /// <summary>
    /// As the minUid of GetABTestValue, with no upper bound, this keeps every player at the first
    /// entry, false, because no uint lies above uint.MaxValue. Lower it to let later players reach
    /// true.
    /// </summary>
    public uint minIsShowSpecialOfferPopupUid = uint.MaxValue;
    public int specialOfferPopupLvl = 2;
    public int maxSecToShowPopUpAfterLoading = 10;
    /// <summary>
    /// In seconds: 43200 is 12 hours, and the 86400 below for the same offer is 24, so a different
    /// offer may come up before one repeats.
    /// </summary>
    public int minSecAnySpecialOfferPopup = 43200;
    public int minSecSameSpecialOfferPopup = 86400;

    // News.
    public bool isNewsEnablediOS;
    /// <summary>
    /// IsNewsEnabled returns this flag; it starts false, so a set has to turn the news on.
    /// </summary>
    public bool isNewsEnabledAndroid;
    public float newsBufferSec = 3;
    public int newsMaxDisplayTimes = 1;
    public int[] newsCDSec = [43200];
    public StringParamLoc newsBackText = "Word/Back";
    /// <summary>
    /// Hex pairs for red, green and blue: B3, 5B and 28 are 179, 91 and 40.
    /// </summary>
    public string newsBarBGColor = "#B35B28";
    public string newsBarTextColor = "#FFFFFF";

    // Links. A button without one is not shown.
    public string forumsLink = "";
    public string facebookLink = "";
    public string instragramLink = "";
    public string youtubeLink = "";
    public string twitterLink = "";
    public string creditsLink = "";
    public string helpLink = "";
    public string rateLinkiOS = "";
    public string rateLinkAndroid = "";
    public string iosLink = "";
    public string androidLink = "";
    public string helpMeUpdateLink = "";
    public bool isInviteFriendEnabled = true;
    public string inviteFriendLink = "";
    public StringParamLoc inviteFrientTitle = "FriendsList/Invite Friends";
    public StringParamLoc inviteFriendText = "FriendsList/InviteFriendMsg";

    // Screen, loading and files.
    public bool gyroZoomEnabled;
    /// <summary>
    /// Width, then height: 1242 by 2208 is an upright screen of 9 to 16.
    /// </summary>
    public Vector2 referenceScreenSize = new(1242, 2208);
    public AspectRatioScaler.ScaleMode screenScaleMode = AspectRatioScaler.ScaleMode.Shrink;
    public float assetBundleAsyncTimeout = 5;
    public float assetBundleResourceUnloadMinThreshold = 0.5f;
    public bool deepLinkIsShowLoadingOnAPISkips = true;
    public short fileLoadAsyncNumWorkers = 4;
    public short fileLoadAsyncNumSegments = 3;
    /// <summary>
    /// This is 1 KiB and the upper bound below is 512 KiB; keep the two in that order.
    /// </summary>
    public int fileLoadAsyncMinBytes = 1024;
    public int fileLoadAsyncMaxBytes = 524288;
    public bool isOverlayWipe = true;
    public float overlayWipeInTime = 0.15f;
    public float overlayWipeOutTime = 0.15f;
    public float playerStatusAnimSpeed = 1;
    public short playerNameMaxSpaces = 2;
    public short guildNameMaxSpaces = 4;
    public HeroSort.Sort[] heroSorts = [HeroSort.Sort.Power, HeroSort.Sort.Element, HeroSort.Sort.Rarity];

    // Notifications.
    public bool notificationSaveThread;
    public bool notificationSaveUseFullSerializer = true;
    public int notifyYieldCount = 1;
    public short notifyAfterFrames = 10;
    public short notifyYieldAt = 3;
    public bool setupNotifyLoadScreen = true;
    public bool notifyAndroidSD;
    public bool notifyEnergy = true;
    public bool notifyPersonality = true;
    public bool notifyDailyGift = true;
    public bool notifyFreeSummon;
    public bool notifyEventEnergy = true;
    public bool notifyPvPEnergy = true;
    public bool notifyEventOver = true;
    public bool notifyPvPOver = true;
    public bool notifyGuildMissYou = true;
    public bool notifyMarketRefresh = true;
    public bool notifyQuestRefresh = true;
    public bool notifyAfkChest = true;
    public bool notifyTutorial = true;

    // Battle, and how fast the computer plays.
    public TownThemeData[] townThemes = [];
    public float matchmakeTimeout = 60;
    public float aiSpellCastWaitMin = 0.5f;
    public float aiSpellCastWaitMax = 1.5f;
    /// <summary>
    /// Without an initializer this is 0, so the range up to the 0.75 below includes no wait at all.
    /// </summary>
    public float aiTilePrePickUpWaitMin;
    public float aiTilePrePickUpWaitMax = 0.75f;
    public float aiTilePickUpWait = 0.45f;
    /// <summary>
    /// Defaults is a property that builds new rows at each read, so changing a row here does not
    /// reach another set.
    /// </summary>
    public AIConfigByMMR[] aiConfigByMMR = AIConfigByMMR.Defaults;

    // Pictures of hero cards kept on the device.
    public bool isEnabledUIUnitCardCache = true;
    public int UIUnitCardCacheVerionNum = 2;
    public long UIUnitCardCache_MaxDiskCacheInMB = 50;
    /// <summary>
    /// Two of the default kinds are 400 by 560 and the third is 232 by 208. Their displayElement is
    /// -1, an int with every bit set, so no part of the card is left out.
    /// </summary>
    public UnitCardCacheType[] unitCacheTypes = UnitCardCacheType.Defaults;

    // Dialogs, and when to ask for a rating.
    public OrvAssetPrefab? donationReceivedDialogPrefab = new("meta/social/prefabs", "DonationReceivedDialog");
    public OrvAssetPrefab? donationReceivedAutoPopupPrefab = new("meta/social/prefabs", "AutoPopup_HeroCardsReceived");
    public OrvAssetPrefab? rateUsDialogPrefab = new("meta/rateus/prefabs", "Overlay_RateUsDialog");
    public OrvAssetPrefab? guildInviteDialogPrefab = new("meta/mailbox/prefabs", "Overlay_GuildInviteMailDialog");
    public OrvAssetPrefab? questProgressAutoPopupPrefab = new("meta/battle/prefabs", "AutoPopup_QuestProgress");
    public OrvAssetPrefab? defaultUnitPrefab = new("matchboard/prefabs", "AnimatedUnitImage");
    public bool isUseAndroidNativeRateUs = true;
    public bool onAndroidNativeRateUsIsRated;
    public int msgBeforeRateUsTimes = 1;
    /// <summary>
    /// The three win counts rise, 12, 20 and 30; keep them rising, or a later ask would fall due
    /// before an earlier one.
    /// </summary>
    public int numWinsForFirstAsk = 12;
    public int numWinsForSecondAsk = 20;
    public int numWinsForThirdAsk = 30;

    // Lessons, tips and badges.
    public float speechBubbleMinInterruptWait = 0.06f;
    public string[] tutorialUnits = [];
    public short numSoftGuideBattles = 3;
    public short numSoftGuideChests = 8;
    public float softGuideWaitSec = 1;
    /// <summary>
    /// Null until a set names a prefab, so a reader has to check it first.
    /// </summary>
    public OrvAssetPrefab? tutorialScreenBorederPrefab;
    /// <summary>
    /// 28800 seconds is 8 hours, the same as for live events below; a change of rank waits only
    /// 1800, half an hour.
    /// </summary>
    public int questAlertCdSec = 28800;
    public int liveEventAlertCdSec = 28800;
    public int liveEventRankChangeAlertCdSec = 1800;
    /// <summary>
    /// Each pair is a text and its picture, or null for none. Tip("ElementStrength2", "_RvG") gives
    /// GameTips/ElementStrength2 with Image_ElementCycle_RvG, while Tip("Swap") has no picture.
    /// </summary>
    public KeyValuePair<StringParamLoc, OrvAssetPrefab?>[] gameTips = GameTips.Defaults;
    public bool isShowLockedSkins = true;
    public LocalizationSubManager.FallbackFontsData[] fallbackFontsData = LocalizationSubManager.FallbackFontsData.Defaults;

    // What differs between groups of players.
    public FreeChestManager.Mode[] freeChestModes = [FreeChestManager.Mode.WatchAdUpgradeChest];
    /// <summary>
    /// With a single mode in the array there is nothing to choose between, whatever the bound; a
    /// second mode would also need a lower bound here to reach anyone.
    /// </summary>
    public uint freeChestModeMinUid = uint.MaxValue;
    public TreasuryPassManager.Mode[] treasuryPassModes = [TreasuryPassManager.Mode.OffForNew, TreasuryPassManager.Mode.AlwaysOn];
    public uint treasuryPassModeMinUid = uint.MaxValue;
    public bool isLiveEventQuestProgressCumulative;
    public bool[] watchAdsToSpeedUp = [false, true];
    /// <summary>
    /// Given both bounds, GetABTestValue answers false up to uid 1099821 and true from 1123255 on,
    /// that uid included; between them the player's number decides. An upper bound of 0 would
    /// switch its test off.
    /// </summary>
    public uint watchAdsToSpeedUpMinUid = 1099821;
    public uint watchAdsToSpeedUpMaxUid = 1123255;
}
