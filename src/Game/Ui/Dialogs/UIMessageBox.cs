using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>A widget with an icon and up to four texts. What is given no text is not drawn, and the icon goes when it has hidden.</summary>
public class UIMessageBox : UIWidget
{
    public UIAnchor? anchorIcon;
    public Label? title, subtitle, subtext, description;

    /// <summary>Takes the description when there is no <see cref="description"/>.</summary>
    public UIText? descriptionText;

    public virtual void SetIcon(RectTransform? icon)
    {
        if (anchorIcon == null)
            return;
        RemoveIcon();
        anchorIcon.GameObject.SetActive(icon != null);
        if (icon != null)
            anchorIcon.AddChild(icon)!.GameObject.SetActive(true);
    }

    public virtual void SetIconByAssetData(AssetData? spriteAsset)
    {
        SetIcon(null);
        if (anchorIcon == null || spriteAsset?.IsValid() != true)
            return;
        anchorIcon.GameObject.SetActive(true);
        UIObjectPoolManager.instance.Get<OrvAssetSpriteRenderer>(anchorIcon)?.SetAndUpdateSprite(spriteAsset);
    }

    public virtual void SetTitle(string? title) => Write(this.title, title);

    public virtual void SetSubtitle(string? subtitle) => Write(this.subtitle, subtitle);

    public virtual void SetSubText(string? subtext) => Write(this.subtext, subtext);

    public virtual void SetDescription(string? description) => Write(this.description ?? descriptionText, description);

    public override void OnDisplay()
    {
        base.OnDisplay();
        if (anchorIcon?.IsCanAutoAddChild() != true)
            return;
        anchorIcon.GameObject.SetActive(true);
        anchorIcon.AddChild();
    }

    public override void OnHidden()
    {
        base.OnHidden();
        Unload();
    }

    public override void Unload()
    {
        base.Unload();
        RemoveIcon();
        anchorIcon?.GameObject.SetActive(false);
    }

    /// <summary>One that no pool takes back stays where it is, and must not show behind the next.</summary>
    void RemoveIcon()
    {
        if (anchorIcon?.RemoveChild() is { IsDestroyed: false } left && left.Transform.Parent == anchorIcon.parent)
            left.GameObject.SetActive(false);
    }

    static void Write(Label? label, string? text)
    {
        if (label == null)
            return;
        label.Enabled = !string.IsNullOrEmpty(text);
        if (label is UIText plain)
            plain.text = text ?? "";
        else
            label.Text = text ?? "";
    }
}
