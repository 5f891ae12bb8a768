using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// One command of a battle. Building it changes the model at once; playing it later only shows what was recorded then,
/// because the battle may have moved on meanwhile. Without a display nothing is ever played.
/// </summary>
public abstract class CombatEffect(string? debugName = null)
{
    CombatEffect? next;

    /// <summary>Shows this effect alone. None when there is nothing to show.</summary>
    public abstract IEnumerator? OnPlay(IMatchCombatGameView view);

    /// <summary>Shows this effect, then its chain.</summary>
    public IEnumerator Play(IMatchCombatGameView view)
    {
        Trace("OnPlay Start");
        if (OnPlay(view) is { } own)
            yield return own;
        Trace("OnPlay End");
        if (next != null)
            yield return next.Play(view);
        Trace("Play End");
    }

    /// <summary>Appends an effect to the end of this effect's chain.</summary>
    public CombatEffect Then(CombatEffect? nextEffect)
    {
        var last = this;
        while (last.next != null)
            last = last.next;
        last.next = nextEffect;
        return this;
    }

    void Trace(string step)
    {
        if (!string.IsNullOrEmpty(debugName))
            CombatTrace.Write($"[{GetType().FullName}].{step} {debugName}");
    }
}

public interface ICombatEffectList
{
    /// <summary>Appends an effect; none is ignored.</summary>
    void Add(CombatEffect? effect);
}
