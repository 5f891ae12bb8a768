using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Plays its children together and ends with the slowest.</summary>
public class CombatEffectParallel(string? debugName = null) : CombatEffect(debugName), ICombatEffectList
{
    readonly List<CombatEffect> children = [];

    public virtual void Add(CombatEffect? effect)
    {
        if (effect != null)
            children.Add(effect);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        var tasks = new FrameTask?[children.Count];
        for (int i = 0; i < tasks.Length; i++)
            tasks[i] = view.StartTask(children[i].Play(view));
        foreach (var task in tasks)
            if (task is { IsDone: false })
                yield return task;
    }
}
