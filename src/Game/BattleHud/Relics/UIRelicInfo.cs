/*
 * Draws a relic through small components that each show one part of it. Every way in, by id, by
 * relic or by Unload, ends in Show, which stores the relic and then calls OnRelicChanged, or
 * OnUnload for null. UIRelicInfoList passes both calls on to its parts, so a screen needs to speak
 * to the list alone. UIRelicInfoTooltipButton instead waits for a click and gives its relic to a
 * tooltip.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI.MetaUI;

/// <summary>Shows one side of a relic. A screen gives the relic to the outermost of these, and each draws its own part.</summary>
public abstract class UIRelicInfo : Component, IUnloadable
{
    public string? relicId_ => relic_?.GetRelicId();

    public BuffRelic? relic_ { get; private set; }

    public virtual void Unload() => Show(null);

    /// <summary>
    /// An empty or null id clears the display instead of being looked up.
    /// </summary>
    public virtual void SetRelic(string? relicId) => SetRelic(string.IsNullOrEmpty(relicId) ? null : BuffRelic.GetBuffRelic(relicId));

    public virtual void SetRelic(BuffRelic? relicBuff) => Show(relicBuff);

    public virtual T? GetRelicInfoUI<T>() where T : UIRelicInfo => GetRelicInfoUIs<T>().FirstOrDefault();

    public virtual List<T> GetRelicInfoUIs<T>() where T : UIRelicInfo => this is T own ? [own] : [];

    protected virtual void OnRelicChanged() { }

    protected virtual void OnUnload() { }

    void Show(BuffRelic? relic)
    {
        // Stored before the hooks run: OnRelicChanged can count on a relic that is not null, while
        // OnUnload already finds null.
        relic_ = relic;
        if (relic == null)
            OnUnload();
        else
            OnRelicChanged();
    }
}

public sealed class UIRelicInfoName : UIRelicInfo
{
    public Label nameText = null!;

    protected override void OnRelicChanged() => nameText.Text = relic_!.GetRelicName();
}

public sealed class UIRelicInfoDesc : UIRelicInfo
{
    public Label descText = null!;

    protected override void OnRelicChanged() => descText.Text = relic_!.GetRelicDescription();
}

public sealed class UIRelicInfoIcon : UIRelicInfo
{
    /// <summary>The thing itself, not the sign of what it does in a battle.</summary>
    public bool isItemIcon;

    public UIAnchor anchorIcon = null!;

    protected override void OnRelicChanged()
    {
        anchorIcon.SetPrefab(isItemIcon ? relic_!.GetRelicIcon() : relic_!.GetIconPrefab());
        anchorIcon.AddOrRemoveChild(anchorIcon.IsCanAutoAddChild());
    }

    protected override void OnUnload() => anchorIcon.RemoveChild();
}

/// <summary>Passes the relic on to several parts.</summary>
public sealed class UIRelicInfoList : UIRelicInfo
{
    public UIRelicInfo?[] relicInfos = [];

    /// <summary>
    /// Gives itself first if it fits, then the matches of its parts, and those of lists within
    /// lists. Asking for the base type therefore finds the list before any part.
    /// </summary>
    public override List<T> GetRelicInfoUIs<T>() => [.. base.GetRelicInfoUIs<T>(), .. relicInfos.SelectMany(part => part?.GetRelicInfoUIs<T>() ?? [])];

    protected override void OnRelicChanged() => Array.ForEach(relicInfos, part => part?.SetRelic(relic_));

    protected override void OnUnload() => Array.ForEach(relicInfos, static part => part?.Unload());
}

/// <summary>Lets a button open a tooltip about the relic.</summary>
public sealed class UIRelicInfoTooltipButton : UIRelicInfo
{
    public UIButton button = null!;
    public OrvAssetPrefab? tooltipPrefab;

    /// <summary>
    /// Made on the first click and used again after that; a copy of this component makes its own.
    /// </summary>
    [NotCopied] UITooltip? tooltip;

    public void OnButtonClick()
    {
        // Nothing opens without a relic, or when there is neither a tooltip yet nor a prefab to
        // make one from.
        if (relic_ == null || tooltip == null && (tooltip = tooltipPrefab?.Instantiate<UITooltip>()) == null)
            return;
        // Done on every click, since the relic may have changed since the tooltip was made.
        tooltip.GetComponent<UIRelicInfo>()?.SetRelic(relic_);
        UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(tooltip, button.Transform);
    }

    /// <summary>
    /// Paired with OnDisabled, so that switching the object off and on does not leave two handlers.
    /// </summary>
    protected override void OnEnabled() => button.onClick.Add(OnButtonClick);

    protected override void OnDisabled() => button.onClick.Remove(OnButtonClick);

    protected override void OnDestroyed()
    {
        if (tooltip != null)
            tooltip.GameObject.Destroy();
    }
}
