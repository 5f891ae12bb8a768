using Orvane.Zarkona.MatchCombat;

/// <summary>Describes a buff that is yet to be made.</summary>
public interface IBuffData
{
    /// <summary>Makes the buff and adds it to its owner in one step.</summary>
    Buff? CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster);
}

/// <summary>The form that abilities and rules use.</summary>
public sealed class BuffData : IBuffData
{
    /// <summary>Name of a class in the logic assembly; wins over <see cref="buffType"/>.</summary>
    public string? logicBuffType;
    public Type? buffType;
    public bool isUnique;
    public Dictionary<string, object?>? parameters;

    public BuffData() { }
    public BuffData(string logicBuffType, Dictionary<string, object?>? parameters) => (this.logicBuffType, this.parameters) = (logicBuffType, parameters);
    public BuffData(Type buffType, Dictionary<string, object?>? parameters) => throw new NotImplementedException();
    public BuffData(Type buffType, params object?[] keysAndValues) => throw new NotImplementedException();

    public void SetIsDispellable(bool value) => throw new NotImplementedException();
    public void SetIsSilencable(bool value) => throw new NotImplementedException();
    public void SetMaxTurns(int value) => throw new NotImplementedException();

    public static Dictionary<string, object?> ParamsToDictionary(params object?[] values) => throw new NotImplementedException();

    public Buff? CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster) => throw new NotImplementedException();
}

/// <summary>The form in which the server sends buffs: {"buffType", "parameters"}.</summary>
public sealed class PersistBuffData : IBuffData
{
    public string? buffType;
    public Dictionary<string, object?>? parameters;

    public PersistBuffData() { }
    public PersistBuffData(string buffType, Dictionary<string, object?>? parameters) => throw new NotImplementedException();
    public PersistBuffData(string buffType, params object?[] keysAndValues) => throw new NotImplementedException();

    public Buff? CreateBuff(out CombatEffect? addedEffect, IAbilityContext context, Unit owner, Unit? caster) => throw new NotImplementedException();
}
