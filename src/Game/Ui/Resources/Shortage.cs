using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona;

/// <summary>Tells the player what is missing. It stands apart from the loot's record, which the server uses too.</summary>
public static class Shortage
{
    /// <summary>Whether the player can pay this price; one who cannot is offered the gold or gems, or else told so.</summary>
    public static bool CheckPlayerHasEnoughAndPopupStore(this LootData.Chest price)
    {
        if (price.IsPlayerHasEnough())
            return true;
        if (UIOverlayManager.instance?.OpenPurchaseAssistant(price, null, needConfirmation: false, isShowCornerIcon: true) == null)
            MetaUIManager.DisplayErrorFloatingText(new StringParamLoc("Market/NotEnough", [price.GetLootName() ?? ""]).ToString());
        return false;
    }
}
