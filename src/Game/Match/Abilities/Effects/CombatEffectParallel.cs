using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Plays its children together and ends with the slowest.</summary>
public class CombatEffectParallel(string? debugName = null) : CombatEffect(debugName), ICombatEffectList
{
    sealed class Unseen : CombatEffectParallel
    {
        public override void Add(CombatEffect? effect) { }
    }

    static readonly Unseen unseen = new();

    readonly List<CombatEffect> children = [];

    /// <summary>For what the rules do many times in each move. While nobody watches there is only one list, and it keeps nothing.</summary>
    internal static CombatEffectParallel For(IAbilityContext context) => context.GetView().IsWatched ? new CombatEffectParallel() : unseen;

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
