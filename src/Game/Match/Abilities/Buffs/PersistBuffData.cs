/*
 * Turns a buff's type name and parameters into a live buff. CreateBuff has Make find and construct
 * the class, then passes the new buff to BuffData.Settle with its parameters, owner and caster,
 * which yields the effect to show. An unusable name is logged and gives no buff and no effect.
 */
using Orvane;
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Zarkona.MatchCombat;

/// <summary>A buff as the server sends it: {"buffType": name, "parameters": {...}}.</summary>
public sealed class PersistBuffData : IBuffData
{
    public string? buffType;
    public Dictionary<string, object?>? parameters;

    public PersistBuffData() { }

    public PersistBuffData(string? buffType, Dictionary<string, object?>? parameters) =>
        (this.buffType, this.parameters) = (buffType ?? throw new ArgumentException("Null buff type: "), parameters);

    public PersistBuffData(string? buffType, params object?[] keysAndValues) : this(buffType, BuffData.ParamsToDictionary(keysAndValues)) { }

    public Buff? CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster)
    {
        addedEffect = null;
        if (string.IsNullOrEmpty(buffType) || Make(buffType) is not { } buff)
        {
            Log.Error("[BuffData].CreateBuff Failed to Create Buff: " + buffType);
            return null;
        }
        addedEffect = BuffData.Settle(buff, parameters, context, owner, caster);
        return buff;
    }

    /// <summary>The name comes from outside, so only known kinds of buffs are ever made from it.</summary>
    static Buff? Make(string name)
    {
        // The hotfix type wins over one of the same name in Buff's own assembly. If it fails the
        // check the result is null, with no second try there.
        if (HotfixLoader.instance.GetReflectionType(name) is { } logicType)
        {
            OrvDebug.LogFormat("[BuffData].CreateBuff {0} using HotfixLoaderType: {1}", name, logicType);
            return IsBuff(logicType) ? HotfixLoader.instance.New<Buff>(name) : null;
        }
        OrvDebug.Log("[BuffData].CreateBuff " + name + " using Activator");
        return typeof(Buff).Assembly.GetType(name) is { } type && IsBuff(type) ? Activator.CreateInstance(type) as Buff : null;
    }

    /// <summary>
    /// Buff itself does not pass, as a class is no subclass of itself. The public parameterless
    /// constructor is what Activator needs.
    /// </summary>
    static bool IsBuff(Type type) => !type.IsAbstract && type.IsSubclassOf(typeof(Buff)) && type.GetConstructor(Type.EmptyTypes) != null;
}
