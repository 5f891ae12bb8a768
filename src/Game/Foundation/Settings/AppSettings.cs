/*
 * Parses two JSON texts of the build, "AppSettings" and "IAP", each on first use, and keeps the
 * results for the rest of the run. A text replaced through BuildInfo.Set therefore counts only if
 * that happens before the first read here. The two are parsed apart, so trouble with one leaves
 * the other usable. If a text is missing, BuildInfo.Get throws, and the Lazy throws the same error
 * again on later reads.
 */
using System.Text.Json.Serialization;
using Orvane.Util;

namespace Orvane;

/// <summary>What the build itself decides.</summary>
public static class AppSettings
{
    static readonly Lazy<Dictionary<string, string>> settings = new(() =>
    {
        // JSON that holds just null becomes an empty map, so the defaults below still apply.
        var read = FullSerializerUtil.Deserialize<Dictionary<string, string>>(BuildInfo.Get("AppSettings")) ?? [];
        if (!read.ContainsKey("BugSnagAPIKey"))
            OrvDebug.LogWarning("[AppSettings] BugSnagAPIKey not found");
        // TryAdd answers true only if the key was absent, so one call both fills in "Main" and
        // decides on the warning. The indexer in MetaManagerInitialGameState relies on the key
        // being there.
        if (read.TryAdd("MetaManagerInitialGameState", "Main"))
            OrvDebug.LogWarning("[AppSettings] MetaManagerInitialGameState not found, defaulting to Main");
        return read;
    });

    static readonly Lazy<IAPProducts> iap_ = new(() => FullSerializerUtil.Deserialize<IAPProducts>(BuildInfo.Get("IAP"))!);

    /// <summary>The game state to start in.</summary>
    public static string MetaManagerInitialGameState() => settings.Value["MetaManagerInitialGameState"];

    /// <summary>
    /// Null when the build names no key; loading has only warned about it.
    /// </summary>
    public static string? BugsnagKey() => settings.Value.GetValueOrDefault("BugSnagAPIKey");

    /// <summary>Where error reports are posted: an address with a query. Our builds name none, and send nothing.</summary>
    public static string? ErrorReportEndpoint() => settings.Value.GetValueOrDefault("ErrorReportEndpoint");

    /// <summary>
    /// Every caller gets the same object, but ios and android are structs, so taking one into a
    /// variable copies it.
    /// </summary>
    public static IAPProducts Iap => iap_.Value;

    /// <summary>The names under which the stores know our products.</summary>
    public sealed class IAPProducts
    {
        /// <summary>
        /// As a struct, a platform absent from the JSON is a value with null names, not a null
        /// reference.
        /// </summary>
        public Products ios;
        public Products android;
    }

    /// <summary>One platform's products; none where the build names none.</summary>
    public struct Products
    {
        /// <summary>
        /// The JSON counts in hundreds and the fields in ones: "Product300" fills Product3.
        /// </summary>
        [JsonPropertyName("Product100")] public string? Product1;
        [JsonPropertyName("Product200")] public string? Product2;
        [JsonPropertyName("Product300")] public string? Product3;
        [JsonPropertyName("Product400")] public string? Product4;
        [JsonPropertyName("Product500")] public string? Product5;
        [JsonPropertyName("Product600")] public string? Product6;
        public string? SpecialOffer2, SpecialOffer3, SpecialOffer4, SpecialOffer5, SpecialOffer10, SpecialOffer20;
        public string? SpecificHero5, SpecificHero10;
        public string? BattlePass, BattlePassLow, BattlePassHigh, RoyalPassLow, RoyalPassHigh;
        public string? StarterOffer, StarterOffer2, StarterOffer5, StarterOffer10, ArenaOffer5, ArenaOffer10;
        public string? DailyGems, LevelUpPack, CampaignPack, LoyaltyPack;
        public string? FlashDeal, FlashDealMid, FlashDealHigh;
        public string? AchievementLow, AchievementMid, AchievementHigh;
        [JsonPropertyName("VIPAccess")] public string? VipAccess;
        public string? WeeklyDeal1, WeeklyDeal2;
        /// <summary>
        /// A C# name cannot hold a dot, so p stands for it: "WeeklyDeal2.2" fills WeeklyDeal2p2.
        /// </summary>
        [JsonPropertyName("WeeklyDeal2.2")] public string? WeeklyDeal2p2;
        public string? WeeklyDeal3, WeeklyDeal4;
        [JsonPropertyName("WeeklyDeal4.5")] public string? WeeklyDeal4p5;
        public string? WeeklyDeal5;
        public string? MonthlyDeal1, MonthlyDeal2, MonthlyDeal3, MonthlyDeal4, MonthlyDeal5;
        public string? DailyDeal3, DailyDeal5, DailyDeal10, DailyDeal15, DailyDeal20, DailyDeal30, DailyDeal50, DailyDeal100;
    }
}
