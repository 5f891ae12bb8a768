namespace Orvane.UI.MetaUI;

/// <summary>The screen of asking a guild for cards.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab chooseRequestUnitPrefab = UIChooseRequestUnitDialog.Prefab;

    public UIChooseRequestUnitDialog? OpenChooseRequestUnitDialog() => Open<UIChooseRequestUnitDialog>(chooseRequestUnitPrefab);
}
