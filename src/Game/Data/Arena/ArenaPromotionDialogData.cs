using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Arena;

/// <summary>What is said when a player first reaches so many trophies.</summary>
public sealed class ArenaPromotionDialog
{
    public int trophies;
    public DialogSequence? dialog;
    public LootData.Chest? reward;
}

public sealed class ArenaPromotionDialogData
{
    /// <summary>In ascending order of trophies.</summary>
    public ArenaPromotionDialog[]? dialogs;

    public static ArenaPromotionDialogData? GetData() => StaticDataService.GetInstanceModel<ArenaPromotionDialogDataModel>()?.data;

    /// <summary>The last milestone that the trophies have passed.</summary>
    public ArenaPromotionDialog? GetDialog(int mmr) => Array.FindLast(dialogs ?? [], dialog => dialog.trophies <= mmr);
}

public sealed class ArenaPromotionDialogDataModel : StaticDataModel<ArenaPromotionDialogData?>
{
    public override void Reset() => data = null;
}
