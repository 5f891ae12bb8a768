using System.Numerics;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>What all who open a chest have in common: it is shown at once, the server is asked meanwhile, and a refusal takes it away again.</summary>
static class ChestOpener
{
    /// <summary>A second press, before the view covers the button, must not ask for the same chest again.</summary>
    public static bool IsBusy => UIChestOpeningView.instance is { IsShowing: true };

    public static UIChestOpeningView? Present(ZarkonaChestClient? chest) => UIOverlayManager.instance?.OpenChestOpenView(chest);

    public static void OpenSlot(int slotIndex, UIChestOpeningView? view, Vector2 from) =>
        CurrentPlayer.data?.chestUnlocks?.OpenChest(slotIndex, (_, _, before, loot) =>
        {
            if (loot == null)
                Refuse(view);
            else
                LootGainManager.instance?.PlayLootGain(loot, view, from, isHaveLuckyDraw: CurrentPlayer.data?.chestUnlocks?.IsHaveLuckyDraw() == true,
                    originalPlayerData: before);
        });

    public static void Refuse(UIChestOpeningView? view)
    {
        MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Word.Error);
        UIChestOpeningView.Dismiss(view);
    }

    /// <summary>Gems, or "Free" for none.</summary>
    public static void ShowPrice(this UITextInt number, int gems)
    {
        number.SetOverrideFormat(gems > 0 ? null : ScriptLocalization.Word.Free);
        number.value = gems;
    }

    /// <summary>Shows the panel only to a player who has chest openers.</summary>
    public static void ShowOpeners(Engine.GameObject? panel, UITextInt? countText)
    {
        int count = CurrentPlayer.data?.GetResourceCount(SpecType.CHEST_OPENER) ?? 0;
        panel?.SetActive(count > 0);
        countText?.value = count;
    }
}
