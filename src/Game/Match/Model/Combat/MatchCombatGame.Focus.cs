namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// What buffs show while a player picks a target. Only the device does this, so it goes straight to the view:
/// closing the context as a cast does would let buffs change a battle that its replay knows nothing of.
/// </summary>
public sealed partial class MatchCombatGame
{
    public void OnFocusTarget(TeamSide side, Unit target)
    {
        var context = NewContext();
        var shown = new CombatEffectParallel();
        foreach (var unit in GetTeam(side).GetHeroes(true))
            shown.Add(unit.buffManager.OnBuffTargetSelected_VisualsOnly(context, side, target));
        Show(context, shown);
    }

    public void OnUnfocusTarget(TeamSide side)
    {
        var context = NewContext();
        var shown = new CombatEffectParallel();
        foreach (var unit in GetTeam(side).GetHeroes(true))
            shown.Add(unit.buffManager.OnBuffTargetUnselected_VisualsOnly(context, side));
        Show(context, shown);
    }

    public void OnSelectTargetFailed(TeamSide selectorSide, Unit target, string reason)
    {
        var context = NewContext();
        var shown = new CombatEffectParallel();
        foreach (var unit in GetTeam(selectorSide).GetHeroes(true))
            shown.Add(unit.buffManager.OnBuffTargetSelectFail_VisualsOnly(context, selectorSide, target, reason));
        foreach (var unit in GetOtherTeam(selectorSide).GetHeroes(true))
            shown.Add(unit.buffManager.OnBuffTargetSelectFail_VisualsOnly(context, selectorSide, target, reason));
        Show(context, shown);
    }

    static void Show(AbilityContext context, CombatEffect effect)
    {
        var view = context.GetView();
        view.OnAbilityCastView(context.GetAbilityCastIndex(), null, effect);
        view.OnPlayAbilityCastGroup(context.GetAbilityCastIndex(), null);
    }
}
