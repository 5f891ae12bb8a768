using Orvane.Engine;
using Orvane.Mordrel.Anim;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The badge on a button that leads to something new.</summary>
public sealed class UIAttention : Component, IUnloadable
{
    public CanvasGroup canvasGroup = null!;

    /// <summary>None on the badge that only calls out.</summary>
    public UITextInt? countText;

    Image plate = null!;

    /// <summary>Has an anchor hold a badge with this count, or none when there is nothing to count.</summary>
    public static void ShowOn(UIAnchor anchor, int count)
    {
        if (count < 1)
            anchor.RemoveChild();
        else
            anchor.AddOrGetChild<UIAttention>()?.SetCount(count);
    }

    /// <summary>With nothing to count it cannot be seen.</summary>
    public void SetCount(int count)
    {
        canvasGroup.Alpha = count < 1 ? 0 : 1;
        if (count >= 1)
            countText?.value = count;
    }

    /// <summary>Red counts news, green what can be taken.</summary>
    public void SetTone(Tone tone) => plate.Sprite = Look.Piece($"Badge_{tone}");

    public void Unload() => SetTone(Tone.Red);

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.AttentionWithCount))]
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.AttentionStaticRound))]
    static GameObject Make(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill().GameObject;
        var plate = Build.Picture(root.Rect, Look.Piece("Badge_Red")).Fill();
        var sign = Build.Title(plate, "!", 48).Fill(12, 10, 12, 6);
        sign.MinFontSize = 24;
        var count = name == nameof(ObjectType.AttentionWithCount) ? sign.GameObject.AddComponent<UITextInt>() : null;
        var group = root.AddComponent<CanvasGroup>();
        root.AddComponent<Animator>().Controller = AnimPresets.GetAnimPreset(AnimPresets.Anchor);
        root.AddComponent<UIAttention>(badge => (badge.canvasGroup, badge.countText, badge.plate) = (group, count, plate));
        return root;
    }
}
