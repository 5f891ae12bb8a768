using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane;

/// <summary>
/// The number of a hit or a healing, or a word in its place. Its animator hears the floats "Strength" and "Speed"
/// and the triggers "Display" and "Hide".
/// </summary>
public sealed class EffectDamageText : Effect
{
    public Animator? anim;
    public Label? damageText;

    /// <summary>Seconds from "Display" to "Hide".</summary>
    public float duration = 1.4f;
    public Curve strengthToSpeed = Curve.Constant(1);
    public float normalTextScale = 1;
    public float typeTextScaleMultiplier = 1;
    public float critTextScale = 1;
    public GameObject? critGraphic;
    public TileElementColors? elementColors;
    public float strength = 1;

    /// <summary>Stands before a number.</summary>
    public string sign = "";

    [NotCopied] FrameTask? hiding;

    public void InitializeDamageNumber(IDamageContext damageContext, DamageFlags damageFlags) =>
        ShowNumber(ShownDamage(damageContext), damageContext.GetDmg() > 0 && damageFlags.HasFlag(DamageFlags.Critical));

    public void InitializeHealNumber(int heal, DamageFlags damageFlags) => ShowNumber(heal, heal > 0 && damageFlags.HasFlag(DamageFlags.Critical));

    public void InitializeDamageText(string text) => HandleDamageText(text, normalTextScale * typeTextScaleMultiplier, isCrit: false);

    public Color GetElementColor(TileElement element) => elementColors?.GetElementObject(element) ?? Color.White;

    public void HandleDamageText(string text, float textScale, bool isCrit)
    {
        critGraphic?.SetActive(isCrit);
        Transform.LocalScale = new(textScale);
        damageText?.Text = text;
        PlayAnim();
    }

    public void PlayAnim()
    {
        if (anim == null)
            return;
        anim.SetFloat("Strength", strength);
        anim.SetFloat("Speed", strengthToSpeed.At(strength));
        anim.SetTrigger("Display");
        hiding?.Stop();
        hiding = StartTask(HideLater(anim));
    }

    /// <summary>What a shield or a minion swallowed still shows as the whole hit, so that no attack looks wasted.</summary>
    static int ShownDamage(IDamageContext context)
    {
        int dealt = context.GetDmg(), whole = context.GetOriginalDmg();
        if (whole == dealt)
            return dealt;
        bool isAbsorbed = false;
        foreach (var (_, change, reason) in context.GetConsolidatedDamageLog())
        {
            if (reason == DamageContext.DAMAGE_REASON_COVER)
                whole += (int)Fix64.Ceiling(change);
            isAbsorbed |= reason is DamageContext.DAMAGE_REASON_SHIELD or DamageContext.DAMAGE_REASON_MINION;
        }
        return isAbsorbed ? whole : dealt;
    }

    void ShowNumber(int number, bool isCrit) => HandleDamageText(sign + StringUtil.ToString(number), normalTextScale * (isCrit ? critTextScale : 1), isCrit);

    IEnumerator HideLater(Animator animator)
    {
        yield return Wait.Seconds(duration);
        animator.SetTrigger("Hide");
    }
}
