/*
 * Checks the purse of buttons that stands in for money: what a purchase takes from it, what is
 * refused and how it fills. A gamer starts with 10 buttons, and the receipt sent with a purchase
 * decides whether it is new or a repeat.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;

namespace Orvane.Server.Tests;

public sealed class PlayMoneyTests : WorldTest
{
    [Fact]
    public async Task AReceiptIsChargedAndDeliveredOnce()
    {
        var gamer = await Join();
        int gems = (await gamer.Player()).GetResourceCount(SpecType.GEMS);

        var reply = await Buy(gamer, "zarkona.gems.2", "first");
        Assert.Equal((true, 5), (reply.Read<bool>("isBought"), reply.Read<int>("purse")));
        // The repeat is answered as bought, so a client that lost the first answer can ask again,
        // but no button is taken and no gem added.
        Assert.True((await AssertChangesNothing(() => Buy(gamer, "zarkona.gems.2", "first"))).Read<bool>("isBought"));
        Assert.Equal(gems + 280, (await gamer.Player()).GetResourceCount(SpecType.GEMS));
    }

    /// <summary>
    /// The last row names a product that is sold, but brings an empty receipt.
    /// </summary>
    [Theory]
    [InlineData("zarkona.gems.4", "too dear")]
    [InlineData("zarkona.daily.3", "not at the till")]
    [InlineData("zarkona.royalpass.low", "nobody sells it")]
    [InlineData("zarkona.gems.1", "")]
    public async Task ARefusalKeepsTheButtons(string product, string receipt)
    {
        var gamer = await Join();
        var reply = await AssertChangesNothing(() => Buy(gamer, product, receipt));
        Assert.Equal((false, 10), (reply.Read<bool>("isBought"), reply.Read<int>("purse")));
    }

    /// <summary>
    /// Five buttons a week on top of the first 10: three weeks make 25, while forty would make 210
    /// and are cut to 100.
    /// </summary>
    [Theory]
    [InlineData(3, 25)]
    [InlineData(40, 100)]
    public async Task EveryMondayBringsButtonsUntilThePurseIsFull(int weeks, int buttons)
    {
        var gamer = await Join();
        Clock.Now += TimeSpan.FromDays(7 * weeks);
        Assert.Equal(buttons, (await gamer.Call("PlayMoney", "list")).Read<int>("purse"));
    }

    static Task<JsonObject> Buy(Gamer gamer, string productId, string transactionId) => gamer.Call("PlayMoney", "buy", new { productId, transactionId });
}
