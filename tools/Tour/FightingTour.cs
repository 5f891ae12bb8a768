using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.Tours;

/// <summary>
/// A tour that fights. It looks into the battle to choose a move, as a player would at the board, and makes it with the
/// pointer: it aims at the weakest enemy, uses every skill that is ready, and slides the tile that matches most.
/// </summary>
abstract class FightingTour : Tour
{
    MatchCombatGameManager? battle;
    bool stopsAtDecision;

    /// <summary>Skills used so far, and those of them that went to the enemy who was tapped before.</summary>
    protected int Casts { get; private set; }

    protected int AimedCasts { get; private set; }

    protected MatchCombatGameManager Battle => battle != null ? battle : throw new TourFailure("No battle was entered.");

    protected List<UnitView> Own => CardsOf(Battle.gameView.bottomTeamView);

    protected List<UnitView> Enemies => CardsOf(Battle.gameView.topTeamView);

    protected bool MayMove => Battle.BottomSidePlayer is LocalHumanPlayer player && player.IsMyTurn() && player.CanSubmitMoves() && IsCalm;

    protected static Vector2 PlaceOf(UnitView card) => OnScreen(card.GetTargetPosition());

    /// <summary>From the lobby, past the opponent that is found, to the beginning of the battle.</summary>
    protected void StepUp()
    {
        Tap("Word/Battle");
        TakeOnWhoWasFound();
    }

    protected void TakeOnWhoWasFound()
    {
        See("MainView/Matchmaking/Found");
        Tap("Word/Battle");
        AwaitBattle();
    }

    protected void AwaitBattle() => Until(FindBattle, what: "the battle");

    /// <summary>Whether one is being fought.</summary>
    protected bool FindBattle() => (battle = Scenes.Find<MatchCombatGameManager>()) is { IsBattleOn: true };

    /// <summary>False when the battle has ended instead.</summary>
    protected bool AwaitTurn()
    {
        bool IsOver() => !Battle.IsBattleOn || stopsAtDecision && Battle.Game.IsGameOver();
        Until(() => IsOver() || MayMove && !Battle.Game.IsGameOver(), seconds: 60, what: "the player's turn");
        return !IsOver();
    }

    protected void FightToTheEnd()
    {
        while (AwaitTurn())
            TakeTurn();
        foreach (var card in Own.Concat(Enemies))
            Check(card.lifeBar.Life == card.Unit!.life, $"the bar of {card.Unit.unitTemplateId} shows the life that is left");
    }

    /// <summary>Until the rules know who has won, which the screen has yet to show.</summary>
    protected void FightToTheDecision()
    {
        stopsAtDecision = true;
        while (AwaitTurn())
            TakeTurn();
        stopsAtDecision = false;
    }

    protected void TakeTurn()
    {
        var ready = Own.Where(static card => !card.Unit!.IsDead() && card.Unit.IsSkillReady()).ToList();
        foreach (var caster in ready.TakeWhile(_ => AwaitTurn()))
            Cast(caster);
        if (!AwaitTurn())
            return;
        var (from, to) = BestSlide();
        int moves = Battle.PlayerActions.Count;
        Slide(from, to);
        Until(() => Battle.PlayerActions.Count > moves, seconds: 1, what: $"the tile to slide from {from} to {to}");
    }

    /// <summary>A skill or a slide, without waiting for what comes of it: a lesson may step in at any time.</summary>
    protected void MakeOneMove()
    {
        int moves = Battle.PlayerActions.Count;
        if (Own.Find(static card => !card.Unit!.IsDead() && card.Unit.IsSkillReady()) is { } caster)
            Cast(caster);
        if (Battle.PlayerActions.Count == moves && BestSlide() is var (from, to))
            Slide(from, to);
    }

    protected void Slide(VecInt2 from, VecInt2 to) =>
        Drag(OnScreen(Battle.boardView.GetGlobalPositionForGrid(from)), OnScreen(Battle.boardView.GetGlobalPositionForGrid(to)), flings: true, frames: 5);

    (VecInt2, VecInt2) BestSlide() => Battle.Board.GetAllPossibleMoves().MaxBy(move => TilesMatched(move.from, move.to));

    static Vector2 OnScreen(Vector3 place) => Camera.Main!.WorldToScreen(place.AsVector2());

    static List<UnitView> CardsOf(TeamView team)
    {
        List<UnitView> cards = [];
        team.GameObject.GetComponentsInChildren(cards);
        return cards.FindAll(static card => card.Unit != null);
    }

    void Cast(UnitView caster)
    {
        var target = Enemies.Where(static card => !card.Unit!.IsDead()).MinBy(static card => card.lifeBar.Life)!;
        if (target.targetReticle.Alpha < 0.5f || !target.targetReticle.GameObject.IsActive)
            Tap(PlaceOf(target));
        int moves = Battle.PlayerActions.Count;
        Tap(PlaceOf(caster));
        if (Battle.PlayerActions.Skip(moves).FirstOrDefault() is not PlayerActionUseSkill cast)
            return;
        Casts++;
        AimedCasts += cast.originalTargetId == target.Unit!.unitCombatId ? 1 : 0;
    }

    int TilesMatched(VecInt2 from, VecInt2 to) =>
        Battle.Board.PreviewSwapMove(from, to)?.matchGroups.Sum(static group => (group.coreMatch?.Length ?? 0) + (group.absorbedMatch?.Length ?? 0)) ?? 0;
}
