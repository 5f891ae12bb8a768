using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>Lets a button open a tooltip of its own, which is made at the first press.</summary>
public sealed class UITooltipButton : Component, IUnloadable
{
    public UIButton? button;

    /// <summary>What the tooltip points at.</summary>
    public Transform? targetTransform;

    public OrvAssetPrefab? infoTooltipPrefab;

    [NotCopied] UITooltip? infoTooltipInstance_;

    public void Unload()
    {
        if (infoTooltipInstance_ != null)
            infoTooltipInstance_.GameObject.Destroy();
        infoTooltipInstance_ = null;
    }

    protected override void OnEnabled() => button?.onClick.Add(OnClick);

    protected override void OnDisabled() => button?.onClick.Remove(OnClick);

    protected override void OnDestroyed() => Unload();

    void OnClick()
    {
        if (infoTooltipInstance_ == null)
            infoTooltipInstance_ = infoTooltipPrefab?.Instantiate<UITooltip>();
        if (infoTooltipInstance_ != null)
            UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(infoTooltipInstance_, targetTransform ?? Transform);
    }
}

/// <summary>Fills the fixed texts of a tooltip in the current language whenever it shows.</summary>
public sealed class UITooltipSimple : Component
{
    public readonly record struct TextData(Label? text, StringParamLoc content);

    public TextData[] dataList = [];

    protected override void OnEnabled()
    {
        foreach (var (text, content) in dataList)
            text?.Text = content;
    }
}
