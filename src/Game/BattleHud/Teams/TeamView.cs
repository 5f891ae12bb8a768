using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>Marks an effect that belongs to a place of the formation, not to whoever stands there.</summary>
public sealed class TeamViewIgnorePosUpdate : Component;

/// <summary>One side's heroes in their formation. It knows them by combat id, and tells effects where they and their rows are.</summary>
public sealed class TeamView : Component, ITeamView, IUnloadable
{
    const float SwapTime = 0.3f;

    public UIAnchor[] anchorUnitViews = [];

    /// <summary>All figures hang here, behind all bars.</summary>
    public Transform unitImagesParent = null!;

    /// <summary>Where a tile ends that hits nobody.</summary>
    public Transform emptyRowPosition = null!;

    public Transform[] rowPositions = [];
    public UIAbilityTooltip? abilityTooltip;
    public UIObjectPool unitViewPool = null!;

    readonly Dictionary<int, UnitView> teamUnitViews_ = [];

    public MatchCombatGameView? GameView { get; private set; }

    public Team? Team { get; private set; }

    /// <summary>A hero is held, and its sheet is shown.</summary>
    public bool IsTelling => abilityTooltip != null && abilityTooltip.IsDisplayed();

    public Action<int>? EventUnitClicked { get; set; }

    public Action<int, bool>? EventUnitDeathAndRevive { get; set; }

    public void Initialize(MatchCombatGameView? gameView, Team team)
    {
        Unload();
        (GameView, Team) = (gameView, team);
        foreach (var location in team.GetTeamFormation())
        {
            if (location.index >= anchorUnitViews.Length || unitViewPool.Get<UnitView>() is not { } card)
                continue;
            anchorUnitViews[location.index].ParentToAnchor(card.Transform);
            card.Initialize(this, location.unit);
            card.EventUnitClicked = OnUnitClicked;
            card.EventUnitDeathAndRevive = (unitId, isDead) => EventUnitDeathAndRevive?.Invoke(unitId, isDead);
            LayFigure(card, location);
            teamUnitViews_[location.unit.unitCombatId] = card;
        }
    }

    public void Unload()
    {
        foreach (var card in teamUnitViews_.Values)
            Tween.StopAll(card.Transform);
        unitViewPool.ReleaseAll();
        teamUnitViews_.Clear();
        abilityTooltip?.Unload();
    }

    public UnitView? GetUnitView(int unitCombatId) => teamUnitViews_.GetValueOrDefault(unitCombatId);

    public void OnUnitClicked(int id) => EventUnitClicked?.Invoke(id);

    public void OnFocusUnit(int unitId)
    {
        foreach (var (id, card) in teamUnitViews_)
            card.OnFocus(id == unitId);
    }

    public void OnUnfocusUnit(int unitId) => GetUnitView(unitId)?.OnFocus(false);

    /// <summary>Those whose tiles have been matched strike out with them.</summary>
    public void PlayAttack(TileElement element)
    {
        foreach (var card in teamUnitViews_.Values)
            if (card.Unit?.element == element)
                card.PlayAttackAnim();
    }

    public Vector3 GetUnitPosition(int unitId) => GetUnitView(unitId)?.GetTargetPosition() ?? Transform.Position;

    public Vector3 GetUnitLocPosition(int locationIndex) => (anchorUnitViews.ElementAtOrDefault(locationIndex)?.Transform ?? Transform).Position;

    public float GetRowPosition(int row) => (rowPositions.ElementAtOrDefault(row) ?? emptyRowPosition).Position.Y;

    public void ShowAbilityTooltip(Unit unit)
    {
        abilityTooltip?.Initialize(unit);
        abilityTooltip?.Display();
    }

    public void HideAbilityTooltip() => abilityTooltip?.Hide();

    /// <summary>For two places whose units have been exchanged. What belongs to a place passes to whoever stands there now.</summary>
    public void HandleUnitPosSwap(Team.UnitLocation pos1, Team.UnitLocation pos2)
    {
        HandleUnitPosUpdate(pos1, out var front1, out var back1);
        HandleUnitPosUpdate(pos2, out var front2, out var back2);
        var (cardAt1, cardAt2) = (GetUnitView(pos1.unit.unitCombatId), GetUnitView(pos2.unit.unitCombatId));
        Hand(front1, back1, cardAt2 ?? cardAt1);
        Hand(front2, back2, cardAt1 ?? cardAt2);

        static void Hand(List<Transform> front, List<Transform> back, UnitView? card) => Tween.Call(SwapTime, () =>
        {
            front.ForEach(effect => Adopt(effect, card!.effectFront));
            back.ForEach(effect => Adopt(effect, card!.effectBack));
        }, card);

        static void Adopt(Transform effect, Transform parent)
        {
            if (effect != null)
                effect.SetParent(parent, keepWorldPlace: true);
        }
    }

    /// <summary>The unit's card glides to its place. The effects that it leaves behind at the old one are handed out.</summary>
    public void HandleUnitPosUpdate(Team.UnitLocation pos, out List<Transform> ignoredFront, out List<Transform> ignoredBack)
    {
        (ignoredFront, ignoredBack) = ([], []);
        if (GetUnitView(pos.unit.unitCombatId) is not { } card || pos.index >= anchorUnitViews.Length)
            return;
        ignoredFront = LeaveBehind(card, card.effectFront);
        ignoredBack = LeaveBehind(card, card.effectBack);

        var from = card.Transform.Position;
        anchorUnitViews[pos.index].ParentToAnchor(card.Transform);
        card.Transform.Position = from;
        Tween.StopAll(card.Transform);
        Tween.MoveLocal(card.Transform, default, SwapTime).Ease(Ease.InOutCubic);
        LayFigure(card, pos);
    }

    static List<Transform> LeaveBehind(UnitView card, Transform effects)
    {
        var left = effects.Children.Where(effect => effect.GetComponent<TeamViewIgnorePosUpdate>() != null).ToList();
        left.ForEach(effect => effect.SetParent(card.Transform.Parent, keepWorldPlace: true));
        return left;
    }

    /// <summary>The row that stands higher on the screen is drawn first.</summary>
    void LayFigure(UnitView card, Team.UnitLocation location)
    {
        if (location.unit is UnitMarker)
            return;
        card.unitImageContainer.SetParent(unitImagesParent, keepWorldPlace: true);
        if (location.row > 0 == (Team!.teamSide == MatchCombatGame.TeamSide.TopSide))
            card.unitImageContainer.SetAsFirstSibling();
        else
            card.unitImageContainer.SetAsLastSibling();
    }
}
