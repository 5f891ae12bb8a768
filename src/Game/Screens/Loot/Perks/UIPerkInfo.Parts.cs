/*
 * Fills single labels, a number and a sprite from a perk's chest record, with one small component
 * for each widget. The work hangs on the OnChestChanged override, which writes its piece of the
 * record straight to the widget. Widget references may be null, and then nothing is computed or
 * written.
 */
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

public sealed class UIPerkInfoName : UIPerkInfo
{
    public Label? nameText;

    /// <summary>
    /// A missing name becomes empty text, so the label does not keep the name of the perk shown
    /// before.
    /// </summary>
    protected override void OnChestChanged(LootData.Chest perk) => nameText?.Text = perk.specType == SpecType.PERK_INSTANT_SILVERCHEST
        ? new StringParamLoc("TreasuryPass/InstantChestPerkName", [ScriptLocalization.ChestTypes.Silver]).ToString()
        : perk.GetLootName() ?? "";
}

public sealed class UIPerkInfoDescription : UIPerkInfo
{
    public Label? descriptionText;

    protected override void OnChestChanged(LootData.Chest perk) => descriptionText?.Text = perk.GetLootDescription() ?? "";
}

/// <summary>What is said when it is won: only the money box has something to say.</summary>
public sealed class UIPerkInfoLootGainDesc : UIPerkInfo
{
    public Label? descriptionText;

    /// <summary>
    /// Other perks write an empty text, which wipes what a money box may have left in a reused
    /// widget.
    /// </summary>
    protected override void OnChestChanged(LootData.Chest perk) => descriptionText?.Text =
        perk.specType == SpecType.PERK_BANK ? new StringParamLoc("BattlePass/SeasonBankCapacity", [StringUtil.ToString(perk.dropCount)]).ToString() : "";
}

/// <summary>How much the money box holds.</summary>
public sealed class UIPerkInfoBank : UIPerkInfo
{
    public UITextInt? capacityText;

    protected override void OnChestChanged(LootData.Chest perk) => capacityText?.value = perk.dropCount;
}

public sealed class UIPerkInfoIcon : UIPerkInfo
{
    public OrvAssetSpriteRenderer? rndr;

    /// <summary>Pictures by the kind's name, in place of the usual ones.</summary>
    [Engine.Shared] public Mordrel.SpriteDatabase? spriteDatabase;

    /// <summary>
    /// The kind's enum name is the key. The database is asked first, the usual picture is taken if
    /// it has none, and without a chest the result is null.
    /// </summary>
    public OrvAssetSprite? GetSpriteAsset() =>
        Chest?.specType.ToString() is { } kind ? spriteDatabase?.GetData(kind) ?? LootData.Chest.GetSpriteAsset(kind) : null;

    /// <summary>
    /// GetSpriteAsset reads Chest and not the argument, so Chest must already hold this perk here.
    /// </summary>
    protected override void OnChestChanged(LootData.Chest perk) => rndr?.SetAndUpdateSprite(GetSpriteAsset());

    protected override void OnUnload() => rndr?.Unload();
}
