using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>What a deal costs: the game's own money, or a product of the store.</summary>
public interface ILimitedPurchaseMarketPlaceCost
{
    LootData.Chest? GetBaseCost();
    IapProduct? GetIapProduct();
}

public sealed class LimitedPurchaseMarketPlaceInGameCost : ILimitedPurchaseMarketPlaceCost
{
    public LootData.Chest? cost;

    public LootData.Chest? GetBaseCost() => cost;
    public IapProduct? GetIapProduct() => null;
}

/// <summary>A price step of real money. Deals name their step by its class.</summary>
public abstract class LimitedPurchaseMarketPlaceIapCost : ILimitedPurchaseMarketPlaceCost
{
    public LootData.Chest? GetBaseCost() => null;
    public abstract IapProduct? GetIapProduct();
}

/// <summary>The daily deal that costs just so much.</summary>
public abstract class DailyIapCost(float price) : LimitedPurchaseMarketPlaceIapCost
{
    public override IapProduct? GetIapProduct() => MetaSettingsData.Settings.iapDailyDeals?.Find(deal => deal.price == price);
}

public sealed class IapCost_Daily3() : DailyIapCost(2.99f);
public sealed class IapCost_Daily5() : DailyIapCost(4.99f);
public sealed class IapCost_Daily10() : DailyIapCost(9.99f);
public sealed class IapCost_Daily15() : DailyIapCost(14.99f);
public sealed class IapCost_Daily20() : DailyIapCost(19.99f);
public sealed class IapCost_Daily30() : DailyIapCost(29.99f);
public sealed class IapCost_Daily50() : DailyIapCost(49.99f);
public sealed class IapCost_Daily100() : DailyIapCost(99.99f);

/// <summary>The weekly deal at one place of the list.</summary>
public abstract class WeeklyIapCost(int place) : LimitedPurchaseMarketPlaceIapCost
{
    public override IapProduct? GetIapProduct() => MetaSettingsData.Settings.iapWeeklyDeals?[place];
}

public sealed class IapCost_Weekly1() : WeeklyIapCost(0);
public sealed class IapCost_Weekly2() : WeeklyIapCost(1);
public sealed class IapCost_Weekly2p2() : WeeklyIapCost(2);
public sealed class IapCost_Weekly3() : WeeklyIapCost(3);
public sealed class IapCost_Weekly4() : WeeklyIapCost(4);
public sealed class IapCost_Weekly4p5() : WeeklyIapCost(5);
public sealed class IapCost_Weekly5() : WeeklyIapCost(6);

/// <summary>The monthly deal at one place of the list.</summary>
public abstract class MonthlyIapCost(int place) : LimitedPurchaseMarketPlaceIapCost
{
    public override IapProduct? GetIapProduct() => MetaSettingsData.Settings.iapMonthlyDeals?[place];
}

public sealed class IapCost_Monthly1() : MonthlyIapCost(0);
public sealed class IapCost_Monthly2() : MonthlyIapCost(1);
public sealed class IapCost_Monthly3() : MonthlyIapCost(2);
public sealed class IapCost_Monthly4() : MonthlyIapCost(3);
public sealed class IapCost_Monthly5() : MonthlyIapCost(4);
