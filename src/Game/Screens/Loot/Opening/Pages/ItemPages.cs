using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.UI.MetaUI;

/// <summary>Goods: how many were won, and for those that the player keeps, the purse that counts up.</summary>
public sealed class UIChestOpeningItemPageResource : UIChestOpeningItemPage
{
    public UIResource? uiResource, purse;

    public void ShowGain()
    {
        AudioManagerMeta.PlaySFX(chest.specType switch { SpecType.GOLD => SFX.GoldDrop, SpecType.GEMS => SFX.GemCollect, _ => SFX.LootCollect });
        StartTask(CountUp());
    }

    protected override void OnInitialize()
    {
        uiResource?.SetResource(chest);
        purse?.SetResource(chest.specType, Math.Max(0, lootStartCount)).GameObject
            .SetActive(chest.specType is SpecType.GOLD or SpecType.GEMS or SpecType.CHEST_OPENER);
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        uiResource?.Unload();
        purse?.Unload();
    }

    System.Collections.IEnumerator CountUp()
    {
        const float seconds = 0.6f;
        for (float time = 0; time < seconds; time += Time.Delta)
        {
            purse?.value = Math.Max(0, lootStartCount) + (int)(chest.dropCount * Easing.At(Ease.OutQuad, time / seconds));
            yield return null;
        }
        purse?.value = Math.Max(0, lootStartCount) + chest.dropCount;
    }
}

public class UIChestOpeningItemPagePerk : UIChestOpeningItemPage
{
    public UIPerk? uiPerk;

    protected override void OnInitialize() => uiPerk?.SetChest(chest);

    protected override void OnUnload()
    {
        base.OnUnload();
        uiPerk?.Unload();
    }
}

/// <summary>Shows the player's name as it will look from now on.</summary>
public sealed class UIChestOpeningItemPagePerkNameHighlight : UIChestOpeningItemPagePerk
{
    public Label? playerNameText;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        playerNameText?.Text = CurrentPlayer.data?.playerName ?? "";
    }
}

/// <summary>A hero's whole figure, which steps out of its shadow.</summary>
public abstract class UIChestOpeningItemPageFigure : UIChestOpeningItemPage
{
    public UIUnitInfo unitInfo = null!;

    public bool IsDisplayed { get; private set; }

    public void Display()
    {
        IsDisplayed = true;
        anim?.SetTrigger(Reveal.Display);
    }

    // An animator that was hidden under another screen has begun anew.
    protected override void OnEnabled()
    {
        if (IsDisplayed)
            Display();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        unitInfo.Unload();
        IsDisplayed = false;
    }
}

/// <summary>Waits, unseen, until the hero's page has it <see cref="UIChestOpeningItemPageFigure.Display"/> itself.</summary>
public sealed class UIChestOpeningItemPageFirstUnit : UIChestOpeningItemPageFigure
{
    protected override void OnInitialize() => unitInfo.SetUnit(chest.GetLootTemplate());
}

public sealed class UIChestOpeningItemPageSkin : UIChestOpeningItemPageFigure
{
    protected override void OnInitialize()
    {
        if (SkinData.GetSkinDataById(chest.GetDropTypeString()) is { } skin)
        {
            unitInfo.SetUnit(StarUnitData.GetByTemplateID(skin.starUnitDataId), isSetSkin: false);
            unitInfo.SetSkin(skin.skinId);
        }
        else
        {
            Log.Error("[UIChestOpeninItemPageSkin] Skin data not found: " + chest.GetDropTypeString(), this);
        }
        // Also without a skin: the view waits for the end of the motion.
        Display();
    }
}
