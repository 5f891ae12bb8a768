using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Plays its children one after another.</summary>
public class CombatEffectSequence(string? debugName = null) : CombatEffect(debugName), ICombatEffectList
{
    readonly List<CombatEffect> children = [];

    public virtual void Add(CombatEffect? effect)
    {
        if (effect != null)
            children.Add(effect);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        foreach (var child in children)
            yield return child.Play(view);
    }

    /// <summary>Appends to a sequence that is only made when there is something to put in: most hooks do nothing.</summary>
    internal static void Append(ref CombatEffectSequence? sequence, CombatEffect? effect)
    {
        if (effect != null)
            (sequence ??= new CombatEffectSequence()).Add(effect);
    }
}
