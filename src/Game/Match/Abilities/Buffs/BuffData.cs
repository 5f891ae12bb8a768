using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Describes a buff that is yet to be made.</summary>
public interface IBuffData
{
    /// <summary>Makes the buff and puts it on the owner. None when there is no such buff.</summary>
    Buff? CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster);
}

/// <summary>A buff as abilities describe it: by its class, or by the name of a class of the logic assembly.</summary>
public sealed class BuffData : IBuffData
{
    /// <summary>Wins over <see cref="buffType"/> when set.</summary>
    public string? logicBuffType;
    public Type? buffType;
    public bool isUnique;
    public Dictionary<string, object?>? parameters;

    public BuffData() { }

    public BuffData(string logicBuffType, Dictionary<string, object?>? parameters) =>
        (this.logicBuffType, this.parameters) = (logicBuffType, parameters);

    public BuffData(Type? buffType, Dictionary<string, object?>? parameters) =>
        (this.buffType, this.parameters) = (buffType ?? throw new ArgumentException("Null buff type: " + buffType), parameters);

    public BuffData(Type? buffType, params object?[] keysAndValues) : this(buffType, ParamsToDictionary(keysAndValues)) { }

    public static Dictionary<string, object?> ParamsToDictionary(params object?[] values)
    {
        var parameters = new Dictionary<string, object?>();
        DictionaryUtil.ParamsToDictionaryUseExisting(parameters, values);
        return parameters;
    }

    public void SetIsDispellable(bool value) => Set("isDispellable", value);
    public void SetIsSilencable(bool value) => Set("isSilencable", value);
    public void SetMaxTurns(int value) => Set("maxTurns", value);

    public Buff CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster)
    {
        var buff = (logicBuffType != null
                ? HotfixLoader.instance.New<Buff>(logicBuffType)
                : Activator.CreateInstance(buffType ?? throw new InvalidOperationException("Null buff type: ")) as Buff)
            ?? throw new InvalidOperationException("No such buff: " + (logicBuffType ?? buffType?.FullName));
        addedEffect = Settle(buff, parameters, context, owner, caster);
        return buff;
    }

    Buff? IBuffData.CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster) =>
        CreateBuff(out addedEffect, context, owner, caster);

    /// <summary>Gives a new buff its id, owner, caster and parameters, then puts it on the owner.</summary>
    internal static CombatEffect? Settle(Buff buff, IDictionary<string, object?>? parameters, IAbilityContext context, Unit owner, Unit? caster)
    {
        buff.SetUUID(context.AssignBuffUUID());
        buff.SetOwnerCaster(owner, caster);
        buff.InitWithParameters(parameters);
        return owner.buffManager.AddBuff(context, buff);
    }

    void Set(string key, object value) => (parameters ??= [])[key] = value;
}
