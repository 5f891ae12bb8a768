using Orvane.Mordrel.Market;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>A player's buttons: what the till takes in place of money.</summary>
[Record("Purse")]
sealed class Purse
{
    public const int AtFirst = 10, EachMonday = 5, Most = 100;

    /// <summary>A receipt is sent again only until one answer has arrived, so the last few are enough.</summary>
    public const int KeptReceipts = 32;

    public int buttons = AtFirst;
    public int week;
    public List<string> receipts = [];
}

sealed class PocketMoney : ICatchesUp
{
    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var (purse, week) = (who.Own<Purse>(), Calendar.Week(call.Now));
        int last = call.PeriodOf(purse.week, Calendar.Week);
        return last < week.Number ? [new(week.TurnAfter(last), Pay)] : [];

        void Pay()
        {
            if (purse.week > 0)
                purse.buttons = Math.Min(Purse.Most, purse.buttons + (week.Number - last) * Purse.EachMonday);
            purse.week = week.Number;
        }
    }
}

[Answers("PlayMoney", "list")]
sealed class ShowPurse : PlayerQuery
{
    protected override void Run() => Reply["purse"] = Own<Purse>().buttons;
}

/// <summary>Takes the buttons and has the product's seller deliver. A receipt that has been served is confirmed, and brings nothing again.</summary>
[Answers("PlayMoney", "buy")]
sealed class BuyForButtons : PlayerFunction
{
    public string productId = "", transactionId = "";

    protected override void Run()
    {
        var purse = Own<Purse>();
        Require(transactionId is { Length: > 0 and <= 64 });
        if (purse.receipts.Contains(transactionId))
            return;
        var product = Require(OrvStoreData.GetData()!.FindMoneyProduct(productId));
        Require(purse.buttons >= product.GetButtons());
        purse.buttons -= product.GetButtons();
        purse.receipts = [.. purse.receipts.TakeLast(Purse.KeptReceipts - 1), transactionId];
        Require(Array.Find(Features<ISells>.All, seller => seller.Sells(productId))).Deliver(Me, productId, Call);
        Me.Did(new Bought());
    }

    protected override void Tell()
    {
        Reply["isBought"] = Own<Purse>().receipts.Contains(transactionId);
        Reply["purse"] = Own<Purse>().buttons;
    }
}

sealed class GemPacks : ISells
{
    public bool Sells(string productId) => OrvStoreData.GetData()!.GetIAPProductById(productId) != null;

    public void Deliver(Person who, string productId, Call call) => who.Ledger.Grant(OrvStoreData.GetData()!.GetIAPProductById(productId)!.loots ?? []);
}
