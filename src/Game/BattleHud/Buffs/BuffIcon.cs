using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>On the picture of every buff, minion and relic. One sign may serve several kinds, so the buff chooses the plate.</summary>
public sealed class BuffIconSettings : Component
{
    public const int Plain = 0, Minion = 1;

    public int iconType;
    public UIMaterialModifierTarget? target;
    public Image? plate;

    /// <summary>The buff's picture, filling its parent; none for a buff without one.</summary>
    public static BuffIconSettings? Make(Buff buff, Transform parent)
    {
        var sign = buff.GetIconPrefab()?.Instantiate<BuffIconSettings>(parent);
        if (sign?.plate == null)
            return sign;
        sign.iconType = buff is BuffMinion ? Minion : Plain;
        sign.plate.Sprite = Look.Buff(buff switch
        {
            BuffMinion => "Plate_Minion",
            BuffRelic => "Plate_Relic",
            { benignType: Buff.BenignType.Benign } => "Plate_Good",
            { benignType: Buff.BenignType.Malign } => "Plate_Bad",
            _ => "Plate_Plain",
        });
        return sign;
    }
}

/// <summary>One buff on a card. It counts its turns down, blinks in the last, and hides while the buff is switched off.</summary>
public class BuffIcon : Component, IUnloadable
{
    public Transform container = null!;

    /// <summary>Triggers "Display" and "Hide", bool "IsExpiring".</summary>
    public Animator? anim;

    public UIMaterialModifier? materialModifier;
    public UITextInt? turnText;
    public GameObjectPoolChild poolChild = null!;

    /// <summary>Seconds that it takes to hide.</summary>
    public float releaseDelay;

    [NotCopied] BuffIconsView? buffIconsView_;
    [NotCopied] GameObject? icon_;
    [NotCopied] Tween? glide;

    public Buff? Buff { get; private set; }

    public bool IsShown { get; private set; }

    public virtual void Initialize(BuffIconsView buffIconsView, Buff? buff, GameObject? iconInstance)
    {
        if (buff == null || iconInstance == null)
            return;
        StopListening();
        (buffIconsView_, Buff, icon_) = (buffIconsView, buff, iconInstance);
        iconInstance.Transform.SetParent(container);
        materialModifier?.AddTarget(iconInstance.GetComponent<BuffIconSettings>()?.target);
        buff.onBuffEndTurn += OnBuffEndTurn;
        buff.onBuffEnabled += OnBuffEnabled;
        OnBuffEndTurn();
        OnBuffEnabled(buff.isEnabled);
    }

    public void Remove()
    {
        StopListening();
        Show(false);
        poolChild.ReleaseWithDelay(releaseDelay);
    }

    public virtual void Unload()
    {
        StopListening();
        glide?.Stop();
        if (icon_ != null)
        {
            materialModifier?.RemoveTarget(icon_.GetComponent<BuffIconSettings>()?.target);
            icon_.SetActive(false);
            icon_.Destroy();
        }
        (Buff, icon_, glide, IsShown) = (null, null, null, false);
    }

    /// <summary>A new one is there at once; the others make room.</summary>
    internal void GoTo(Vector2 place)
    {
        if (glide == null)
            Transform.LocalPosition = new(place, 0);
        glide?.Stop();
        glide = Tween.MoveLocal(Transform, new(place, 0), 0.15);
    }

    protected override void OnDestroyed() => StopListening();

    void StopListening()
    {
        Buff?.onBuffEndTurn -= OnBuffEndTurn;
        Buff?.onBuffEnabled -= OnBuffEnabled;
    }

    void OnBuffEndTurn()
    {
        int turns = Buff!.remainingTurns;
        turnText?.GameObject.SetActive(turns >= 0);
        if (turns < 0)
            return;
        turnText?.value = turns;
        anim?.SetBool("IsExpiring", turns == 1);
    }

    void OnBuffEnabled(bool isEnabled)
    {
        Show(isEnabled);
        buffIconsView_!.Arrange();
    }

    void Show(bool isShown)
    {
        IsShown = isShown;
        anim?.ResetTrigger(isShown ? "Hide" : "Display");
        anim?.SetTrigger(isShown ? "Display" : "Hide");
    }
}

/// <summary>A minion beside its hero, with the life that it has left to soak blows with.</summary>
public sealed class BuffMinionIcon : BuffIcon
{
    public UIFillBarMulti lifeBar = null!;

    public override void Initialize(BuffIconsView buffIconsView, Buff? buff, GameObject? iconInstance)
    {
        base.Initialize(buffIconsView, buff, iconInstance);
        if (buff == null || iconInstance == null)
            return;
        if (buff is not BuffMinion minion)
        {
            OrvDebug.LogWarning("[BuffMinionIcon] Not a BuffMinion: " + buff.GetBuffName());
            return;
        }
        lifeBar.Show(minion.currentHealth, minion.maxHealth, instant: true);
        anim?.SetFloat("TeamSide", (float)(buffIconsView.UnitView?.Side ?? default));
    }

    public void ModifyHealth(int delta)
    {
        lifeBar.UpdateValue(0, lifeBar.GetValue(0) + delta);
        anim?.SetTrigger("OnHit");
    }
}
