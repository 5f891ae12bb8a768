using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One step of a chest's ceremony. Its animator plays it, and says when the view may go on.</summary>
public class UIChestOpeningPage : Component, IUnloadable
{
    public const string NEXT_ANIM_TAG = "IsCanNext";

    public Animator? anim;

    /// <summary>Off until the page's great moment.</summary>
    public ParticleSystem? burst;

    [NotCopied] Tween? leaving;

    public virtual void Unload()
    {
        if (burst != null)
            burst.GameObject.SetActive(false);
        OnUnload();
    }

    public virtual void SpeedUpAnimation(float pressedAnimSpeed) => anim?.SetFloat(Reveal.Speed, pressedAnimSpeed);

    public virtual bool IsCanGoToNextAnimation() => anim == null || anim.CurrentTag() == NEXT_ANIM_TAG;

    public IEnumerator WaitForAnimation()
    {
        while (!IsCanGoToNextAnimation())
            yield return null;
    }

    /// <summary>Shrinks out of sight, while the next page may already rise.</summary>
    public void Leave()
    {
        leaving?.Stop();
        leaving = Tween.Value(this, 1, 0, 0.12, Fade).Ease(Ease.InQuad).OnComplete(LeaveAtOnce);
    }

    /// <summary>Shown again, it begins anew.</summary>
    public void LeaveAtOnce()
    {
        leaving?.Stop();
        Unload();
        GameObject.SetActive(false);
        Fade(1);
    }

    protected virtual void OnUnload() { }

    void Fade(float share) => this.Scaled(0.7f + 0.3f * share).GameObject.GetOrAddComponent<CanvasGroup>().Alpha = share;
}

/// <summary>A page that reveals one item.</summary>
public class UIChestOpeningItemPage : UIChestOpeningPage
{
    public UIChestInfo? chestInfo;

    public SpecType[] SupportedSpecTypes { get; set; } = [];

    /// <summary>What the player had of it before; below 0 for the cards of a hero who is new.</summary>
    public int lootStartCount { get; private set; }

    public LootData.Chest chest { get; private set; } = new();

    public void Initialize(LootData.Chest chest, int lootStartCount)
    {
        (this.chest, this.lootStartCount) = (chest, lootStartCount);
        chestInfo?.SetChest(chest);
        OnInitialize();
    }

    protected virtual void OnInitialize() { }

    protected override void OnUnload() => chestInfo?.Unload();
}
