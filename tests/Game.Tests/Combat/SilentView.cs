using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Combat;

/// <summary>Shows nothing, but remembers what it was given to show.</summary>
sealed class SilentView : ValidationEmptyView
{
    public readonly List<(int castIndex, CombatEffect? precast, CombatEffect? cast)> casts = [];
    public readonly List<int> playedGroups = [];
    public IUnitView? card;

    public override bool IsWatched => true;

    public override FrameTask StartTask(IEnumerator task) => throw new InvalidOperationException("Nothing is played here");
    public override void OnAbilityCastView(int abilityCastIndex, CombatEffect? precastEffects, CombatEffect? castEffects) =>
        casts.Add((abilityCastIndex, precastEffects, castEffects));
    public override void OnPlayAbilityCastGroup(int abilityCastIndex, int? resolveIndex) => playedGroups.Add(abilityCastIndex);
    public override IUnitView? GetUnitView(int unitId) => card;
}
