#pragma warning disable CS9113 // until the bodies below are written
using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// One command of a battle. Building it changes the model at once; playing it later only shows what happened,
/// so it reads nothing but what was noted when it was built.
/// </summary>
public abstract class CombatEffect
{
    /// <summary>Shows this effect alone, as a frame-stepped task.</summary>
    public abstract IEnumerator OnPlay(IMatchCombatGameView view);

    /// <summary>Shows this effect, then what was chained to it.</summary>
    public IEnumerator Play(IMatchCombatGameView view) => throw new NotImplementedException();

    /// <summary>Appends to the end of this effect's chain and answers this effect.</summary>
    public CombatEffect Then(CombatEffect? nextEffect) => throw new NotImplementedException();
}

public interface ICombatEffectList
{
    /// <summary>Appends a child; none is ignored.</summary>
    void Add(CombatEffect? effect);
}

/// <summary>Plays its children one after another.</summary>
public class CombatEffectSequence(string? debugName = null) : CombatEffect, ICombatEffectList
{
    public virtual void Add(CombatEffect? effect) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>Plays its children together and ends with the slowest.</summary>
public class CombatEffectParallel(string? debugName = null) : CombatEffect, ICombatEffectList
{
    public virtual void Add(CombatEffect? effect) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}
