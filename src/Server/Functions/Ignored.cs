namespace Orvane.Zarkona.Server.Functions;

/// <summary>What clients report and this server has no use for. Nothing of it is kept.</summary>
[Answers("Analytics")]
[Answers("PushNotificationEvent")]
sealed class Acknowledge : ServerFunction
{
    protected override void Run() { }
}

/// <summary>Things that the game can ask for but that this world does not have: the player stays as they are.</summary>
[Answers("SkipDungeon")]
[Answers("MascotEvent")]
[Answers("FixedMarketEvent")]
sealed class ChangeNothing : PlayerFunction
{
    protected override void Run() { }
}

[Answers("FixedMarketEvent", "ListLimitedTimeDeals")]
sealed class ListLimitedTimeDeals : PlayerQuery
{
    protected override void Run() => Reply["upToDate"] = true;
}

[Answers("FixedMarketEvent", "GetMarketDataAndUpdateStatus")]
sealed class ListFixedMarkets : PlayerFunction
{
    protected override void Run() => Reply["fixedMarketPlaceArray"] = new JsonText("[]");
}

[Answers("Social", "Gift")]
sealed class Gift : PlayerQuery
{
    protected override void Run() => Reply["updatedPlayer"] = Original;
}
