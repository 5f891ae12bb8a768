using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona;

/// <summary>Tells the player what is missing. It stands apart from the loot's record, which the server uses too.</summary>
public static class Shortage
{
    /// <summary>Whether the player can pay this price; one who cannot is told so.</summary>
    public static bool CheckPlayerHasEnoughAndPopupStore(this LootData.Chest price)
    {
        if (price.IsPlayerHasEnough())
            return true;
        // Joins here: for gold and gems the overlay manager's OpenPurchaseAssistant(price); the words float only when that cannot open.
        MetaUIManager.DisplayErrorFloatingText(new StringParamLoc("Market/NotEnough", [price.GetLootName() ?? ""]).ToString());
        return false;
    }
}
