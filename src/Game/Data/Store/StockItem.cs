using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;

namespace Orvane.Mordrel.Market;

/// <summary>How a shelf is filled again.</summary>
public enum ResetMode
{
    None = 0,
    Reset = 1,
    Rotate = 2,
}

/// <summary>What the store says of the things that it always has: never sold out, no bargain, nothing to explain.</summary>
public abstract class StockItem
{
    public bool IsBought() => false;
    public bool IsDeal() => false;
    public bool IsVIP() => false;
    public Rarity.Type GetRarity() => Rarity.Type.Rare;
    public ResetMode GetStockResetMode() => ResetMode.None;
    public bool IsStockLimited() => false;
    public int GetRemainingStockCount() => -1;
    public TimeSpan? GetTimeLeft() => null;
    public bool IsHaveTooltip() => false;
    public StringParamLoc GetTooltipTitle() => "";
    public StringParamLoc GetTooltipDescription() => "";
}
