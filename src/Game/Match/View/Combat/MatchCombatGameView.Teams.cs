/*
 * Links unit ids to the cards of the two teams. Calls about a unit look for its card in the top
 * team, then in the bottom one, and hand the change on; without a card they do nothing. In the
 * other direction, clicks, deaths and revivals are passed to the delegates together with the side
 * on which the card was found. Positions for effects and projectiles are looked up here as well.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.View;

/// <summary>Finds the heroes' cards, hands them what has happened to their heroes, and passes on what happens to them.</summary>
public sealed partial class MatchCombatGameView
{
    /// <summary>
    /// A plain delegate property: assigning replaces the listeners already there, so add with +=.
    /// </summary>
    public Action<TeamSide, int>? EventUnitClicked { get; set; }

    /// <summary>The flag says whether the unit is dead now.</summary>
    public Action<TeamSide, int, bool>? EventUnitDeathAndRevive { get; set; }

    public Action<int>? EventUnitTargetabilityChanged { get; set; }

    public TeamView GetTeamView(TeamSide teamSide) => teamSide == TeamSide.TopSide ? topTeamView : bottomTeamView;

    /// <summary>
    /// Null when neither team has a card for the id, and the handlers below rely on that to skip
    /// such units.
    /// </summary>
    public UnitView? GetUnitView(int unitId) => topTeamView.GetUnitView(unitId) ?? bottomTeamView.GetUnitView(unitId);

    /// <summary>
    /// Written explicitly because an interface member must be implemented with its exact return
    /// type, while the public methods give the concrete views.
    /// </summary>
    ITeamView IMatchCombatGameView.GetTeamView(TeamSide teamSide) => GetTeamView(teamSide);

    IUnitView? IMatchCombatGameView.GetUnitView(int unitId) => GetUnitView(unitId);

    /// <summary>
    /// Asks the top team itself, not the cards, and takes everything not found there as the bottom
    /// side, even an unknown id. SideOfCard gives null in that case.
    /// </summary>
    public TeamSide GetUnitTeam(int unitId) => topSideTeam.FindUnitIndex(unitId) >= 0 ? TeamSide.TopSide : TeamSide.BottomSide;

    public Vector3 GetTeamPosition(TeamSide teamSide) => GetTeamView(teamSide).Transform.Position;

    /// <summary>
    /// The zero vector stands for a unit without a card, so a caller cannot tell it from a real
    /// position there.
    /// </summary>
    public Vector3 GetUnitPosition(int unitId) => SideOfCard(unitId) is { } side ? GetTeamView(side).GetUnitPosition(unitId) : default;

    public float GetRowPosition(TeamSide teamSide, int row) => GetTeamView(teamSide).GetRowPosition(row);

    /// <summary>
    /// A missing card, buff row or icon position each ends in the zero vector.
    /// </summary>
    public Vector3 GetMinionPosition(int ownerUnitId, uint minionId) => GetUnitView(ownerUnitId)?.GetBuffView()?.GetMinionIconPosition(minionId) ?? default;

    public void HandleUnitModifyMaxHP(int unitId, int newMaxHP, int newCurHP) => GetUnitView(unitId)?.ModifyMaxHP(newMaxHP, newCurHP);

    public void HandleUnitTakeHit(int unitId, IDamageContext damageContext, TileElement element, DamageFlags damageFlags) =>
        GetUnitView(unitId)?.TakeHit(damageContext, element, damageFlags);

    public void HandleUnitTakeHeal(int unitId, int healAmt, int lifeGained) => GetUnitView(unitId)?.TakeHeal(healAmt, lifeGained);

    public void HandleUnitModifyMana(int unitId, int manaDelta) => GetUnitView(unitId)?.ModifyMana(manaDelta);

    public void HandleUnitManaSync(int unitId, int curMana) => GetUnitView(unitId)?.ManaSync(curMana);

    public void HandleUnitModifyShield(int unitId, int shieldDelta) => GetUnitView(unitId)?.ModifyShield(shieldDelta);

    /// <summary>
    /// Only hands over the card's sequence; nothing moves until the caller starts it as a task, as
    /// ShowDeathsAndRevivals does. Null means that there is no card.
    /// </summary>
    public IEnumerator? HandleUnitDeathAndRevive(int unitId) => GetUnitView(unitId)?.HandleDeathAndRevive();

    /// <summary>
    /// Both places belong to the one team given, so its view can swap them alone.
    /// </summary>
    public void HandlePositionSwap(Team team, Team.UnitLocation loc1, Team.UnitLocation loc2) => GetTeamView(team.teamSide).HandleUnitPosSwap(loc1, loc2);

    public void HandleUnitTargetabilityChanged(int unitId) => EventUnitTargetabilityChanged?.Invoke(unitId);

    public void OnFocusUnit(TeamSide teamSide, Unit target)
    {
        OrvDebug.Log($"Targeting {target.unitInstanceId} ({target.unitTemplateId})");
        GetTeamView(teamSide).OnFocusUnit(target.unitCombatId);
    }

    public void OnUnfocusUnit(TeamSide teamSide, Unit target)
    {
        OrvDebug.Log($"Removing target {target.unitInstanceId} ({target.unitTemplateId})");
        GetTeamView(teamSide).OnUnfocusUnit(target.unitCombatId);
    }

    void OnUnitClicked(int unitCombatId)
    {
        // Listeners need the side, so a click on an id without a card is logged and not reported.
        if (SideOfCard(unitCombatId) is { } side)
            EventUnitClicked?.Invoke(side, unitCombatId);
        else
            Log.Error($"[MatchCombatGameView].OnUnitClicked Failed to Find Unit View: {unitCombatId}");
    }

    void OnUnitDeathAndRevive(int unitCombatId, bool isDead)
    {
        // The flag goes on unchanged; as with clicks, an id without a card reaches the log instead
        // of the listeners.
        if (SideOfCard(unitCombatId) is { } side)
            EventUnitDeathAndRevive?.Invoke(side, unitCombatId, isDead);
        else
            Log.Error($"[MatchCombatGameView].OnUnitDeathAndRevive Failed to Find Unit View: {unitCombatId}");
    }

    /// <summary>
    /// Searches in the same order as GetUnitView, so side and card agree: an id found only in the
    /// bottom team gives BottomSide, one in neither gives null.
    /// </summary>
    TeamSide? SideOfCard(int unitId) =>
        topTeamView.GetUnitView(unitId) != null ? TeamSide.TopSide : bottomTeamView.GetUnitView(unitId) != null ? TeamSide.BottomSide : null;
}
