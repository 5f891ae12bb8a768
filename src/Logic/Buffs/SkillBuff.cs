using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>
/// What most buffs have in common: one number, some turns, a text and an icon. A new one replaces the old of the same class,
/// it can be dispelled, and it ends with its bearer; a class that differs says so in its constructor.
/// </summary>
public abstract class SkillBuff : Buff
{
    static readonly DynamicTooltip.TooltipData[] usualKeys = InitBuffDesKeyNames("_X1", nameof(inc));

    /// <summary>The main number; what it counts is up to the class.</summary>
    public int inc;

    readonly string icon;

    /// <param name="text">The last part of the description's term.</param>
    /// <param name="icon">The name of the glyph, or nothing for a buff that is never shown.</param>
    protected SkillBuff(string text, string icon, BenignType benignType, int turns)
    {
        this.icon = icon;
        this.benignType = benignType;
        maxTurns = remainingTurns = turns;
        isDispellable = true;
        isShowTurns = turns != PERMANENT_TURNS;
        stackingBehavior = StackingBehavior.ReplaceSelf;
        buffDescription = "Buff/" + text;
        buffDesKeyToName = usualKeys;
    }

    /// <summary>What is seen when a hero gives it. What belongs to a passive comes quietly.</summary>
    public virtual Sight? Arrival => !isDispellable ? null : benignType == BenignType.Malign ? Sight.Bad : Sight.Good;

    /// <summary>It cannot be dispelled, and only sleeps while its bearer is down.</summary>
    protected void OutlastEverything() => (isDispellable, onDeathAction) = (false, OnDeathAction.Disable);

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        // Fewer turns than usual must be possible too.
        if (DictionaryUtil.Parse(parameters, "maxTurns", maxTurns) != maxTurns)
            remainingTurns = PERMANENT_TURNS;
        base.InitWithParameters(parameters);
        ReadInc(parameters);
        isShowTurns = DictionaryUtil.Parse(parameters, "isShowTurns", maxTurns != PERMANENT_TURNS);
    }

    protected virtual void ReadInc(IDictionary<string, object?>? parameters) => DictionaryUtil.ParseOptional(parameters, "inc", ref inc);

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        this.TakeRank(context);
        return null;
    }

    public override OrvAssetPrefab? GetIconPrefab() => icon == "" ? null : new(IconBundle, icon);

    /// <summary>Takes an amount that was fixed at the cast from the bearer, through its defence. Nothing is rolled for hit or dodge.</summary>
    protected CombatEffect? WearDown(IAbilityContext context, DamageTypes damageType, Sight sight)
    {
        if (this.GetOwner(context) is not { } owner || owner.IsDead())
            return null;
        int done = 0;
        var caster = this.GetCaster(context) ?? owner;
        int damage = context.GetNormalizedDamage(inc, owner.defense.value, owner.lvl);
        return sight.On(context, owner, caster.element, new CombatEffectDamage(context, caster, owner, damage, damageType, ref done, null, noAnimation: false));
    }
}
