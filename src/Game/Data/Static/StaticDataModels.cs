using Orvane.Mordrel.Market;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona;

/// <summary>Every data model of the game, in the order in which they are loaded: texts first, so that all later screens find theirs.</summary>
public static class StaticDataModels
{
    public static readonly IReadOnlyList<Type> All =
    [
        typeof(LocalizationDataModel),
        typeof(ABClientDataModel),
        typeof(ArenaPromotionDialogDataModel),
        typeof(CombatAISettingsDataModel),
        typeof(GrowthCurveDataModel),
        typeof(MetaSettingsModel),
        typeof(StarStatsByLevelDataModel),
        typeof(SeasonalBonusDataModel),
        typeof(SkinDataModel),
        typeof(GuildsDataModel),
        typeof(OrvStoreDataModel),
        typeof(ZarkonaChestClientDataModel),
        typeof(DynamicMarketClientDataModel),
        typeof(TreasuryPassDataModel),
        typeof(QuestDataModel),
        typeof(AchievementChainDataModel),
        typeof(ChestUnlockClientModel),
        typeof(StarUnitDataModel),
        typeof(TeamLevelModel),
    ];
}
