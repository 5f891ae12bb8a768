using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The two notices that a card's row of buff icons lives by.</summary>
public sealed partial class AbilityContext
{
    const double LongestWaitForAdd = 2.5;

    /// <summary>Shows a new buff on its owner's card.</summary>
    public sealed class NotifyAddBuffEffect(Unit? owner, Buff buff) : CombatEffect
    {
        public override IEnumerator OnPlay(IMatchCombatGameView view)
        {
            FindIcons(view, owner)?.OnBuffAdd(buff);
            buff.isViewNotifiedAdd = true;
            yield return null;
        }
    }

    /// <summary>Takes a buff off its owner's card. The two notices travel in different groups, so this one may come too early and waits.</summary>
    public sealed class NotifyRemoveBuffEffect(Unit? owner, Buff buff) : CombatEffect
    {
        public override IEnumerator OnPlay(IMatchCombatGameView view)
        {
            double start = Time.Now;
            while (!buff.isViewNotifiedAdd && Time.Now - start <= LongestWaitForAdd)
                yield return null;
            if (!buff.isViewNotifiedAdd)
                Log.Error("[NotifyRemoveBuffEffect].OnPlay Remove called before Add: " + buff.GetBuffName());
            FindIcons(view, owner)?.OnBuffRemove(buff);
            yield return null;
        }
    }

    static IBuffIconsView? FindIcons(IMatchCombatGameView view, Unit? owner) =>
        owner == null ? null : view.GetUnitView(owner.unitCombatId)?.GetBuffView();
}
