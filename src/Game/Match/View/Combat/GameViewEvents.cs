/*
 * Turns results of the battle rules into steps that the combat view can play. The factory picks a
 * step by the type of the game event and hands it that event, which GameViewEvent keeps and
 * passes, typed, to the subclass's Play. MatchCombatGameView.PlayGameEvents drives a group: it
 * runs PlayPre of all its steps in order, and only then Play of each, one after the other. What a
 * Play waits for therefore holds up the rest of its group, while one that ends at once lets the
 * next step begin.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>Shows one result of the rules on the combat view.</summary>
public interface IGameViewEvent
{
    void Initialize(IGameEvent prototype);

    /// <summary>What has to be over, for the whole group, before its first event plays.</summary>
    IEnumerator PlayPre(MatchCombatGameView view);

    /// <summary>The name under which the view counts it while it plays.</summary>
    string? GetPlayBlockGroup();

    IEnumerator Play(MatchCombatGameView view);
}

public sealed class GameViewEventFactory : IFactory<IGameEvent, IGameViewEvent>
{
    public IGameViewEvent? Create(IGameEvent? prototype)
    {
        // A kind without an arm here gives null, which PlayGameEvents drops, so a new kind of
        // event stays invisible until it is added.
        IGameViewEvent? viewEvent = prototype switch
        {
            GameEventNewTurn => new GameViewEventNewTurn(),
            GameEventExtraMove => new GameViewEventExtraMove(),
            GameEventTileAttack => new GameViewEventTileAttack(),
            GameEventAbilityCast => new GameViewEventAbilityCast(),
            GameEventUnitKill => new GameViewEventUnitKill(),
            GameEventUnitRevive => new GameViewEventUnitRevive(),
            GameEventGameEnd => new GameViewEventGameEnd(),
            _ => null,
        };
        // A null prototype matches no type and ends in the default arm, so Initialize is never
        // reached with null.
        viewEvent?.Initialize(prototype!);
        return viewEvent;
    }
}

/// <summary>Keeps its game event, which nobody changes. With one of another kind it shows nothing.</summary>
public abstract class GameViewEvent<TEvent> : IGameViewEvent where TEvent : class, IGameEvent
{
    /// <summary>
    /// Null before Initialize and after one with another kind of event; code that runs outside the
    /// typed Play has to check it.
    /// </summary>
    protected TEvent? Result { get; private set; }

    public void Initialize(IGameEvent prototype) => Result = prototype as TEvent;

    public virtual IEnumerator PlayPre(MatchCombatGameView view)
    {
        // An empty sequence rather than null, because the result is started as a task without a
        // check.
        yield break;
    }

    /// <summary>
    /// Null keeps the step out of the counts that IsPlayEffectInProgress reads.
    /// </summary>
    public virtual string? GetPlayBlockGroup() => null;

    public IEnumerator Play(MatchCombatGameView view)
    {
        if (Result != null)
            yield return Play(view, Result);
    }

    protected abstract IEnumerator Play(MatchCombatGameView view, TEvent result);

    /// <summary>All fall, or rise, together.</summary>
    protected static IEnumerator ShowDeathsAndRevivals(MatchCombatGameView view, List<Unit> units, string what)
    {
        // Starts every show before waiting for any, so shows of 1 and 2 seconds take 2 together,
        // not 3. Whether a card falls or rises is not decided here: the card gets only the call,
        // and the word goes to the log.
        var tasks = new List<FrameTask>();
        foreach (var unit in units)
        {
            OrvDebug.Log($"{unit.unitInstanceId}({unit.unitTemplateId}) is {what}!");
            // A unit without a card gives null and is left out of the wait.
            if (view.HandleUnitDeathAndRevive(unit.unitCombatId) is { } show)
                tasks.Add(view.StartTask(show));
        }
        foreach (var task in tasks)
            yield return task;
    }
}

public sealed class GameViewEventNewTurn : GameViewEvent<GameEventNewTurn>
{
    protected override IEnumerator Play(MatchCombatGameView view, GameEventNewTurn result)
    {
        view.turnLight?.Show(result.turn);
        view.teamSideView.ShowTeamSideChange(view, result.turn, result.isFirstTurn);
        // The wait keeps this group counted as playing, so turn results queued meanwhile stay back
        // until it is over.
        yield return Wait.Seconds(view.teamSideView.GetWaitTime(result.turn));
    }
}

public sealed class GameViewEventExtraMove : GameViewEvent<GameEventExtraMove>
{
    protected override IEnumerator Play(MatchCombatGameView view, GameEventExtraMove result)
    {
        var sign = new OrvAssetPrefab(HintTemplates.Bundle, "VFX_ExtraMove").Instantiate(view.GetEffectParent());
        // Without a position callback the sign stands at the zero position. Nothing waits for the
        // sign, so the group goes on at once.
        sign?.Transform.Position = view.GetTilePosition?.Invoke(result.extraMoveDisplayPosition) ?? default;
        BoardSounds.Play(BoardSounds.ExtraMove);
        yield break;
    }
}

public sealed class GameViewEventAbilityCast : GameViewEvent<GameEventAbilityCast>
{
    /// <summary>
    /// The key to ask IsPlayEffectInProgress with. Groups play side by side, so two casts count 2,
    /// and the answer turns false only when both have ended.
    /// </summary>
    public const string PLAY_BLOCK_SPELLS = "PLAY_BLOCK_SPELLS";

    /// <summary>
    /// Runs before the Play of anything in the group: the precast of a cast queued third still
    /// comes before the first event's Play. The count for the spell group rises only later, around
    /// Play.
    /// </summary>
    public override IEnumerator PlayPre(MatchCombatGameView view)
    {
        if (Result?.precastEffects is { } effects)
            yield return effects.Play(view);
    }

    public override string GetPlayBlockGroup() => PLAY_BLOCK_SPELLS;

    protected override IEnumerator Play(MatchCombatGameView view, GameEventAbilityCast result)
    {
        if (result.castEffects is { } effects)
            yield return effects.Play(view);
    }
}

public sealed class GameViewEventUnitKill : GameViewEvent<GameEventUnitKill>
{
    protected override IEnumerator Play(MatchCombatGameView view, GameEventUnitKill result) => ShowDeathsAndRevivals(view, result.unitKilledList, "killed");
}

public sealed class GameViewEventUnitRevive : GameViewEvent<GameEventUnitRevive>
{
    protected override IEnumerator Play(MatchCombatGameView view, GameEventUnitRevive result) => ShowDeathsAndRevivals(view, result.unitReviveList, "revived");
}

public sealed class GameViewEventGameEnd : GameViewEvent<GameEventGameEnd>
{
    protected override IEnumerator Play(MatchCombatGameView view, GameEventGameEnd result)
    {
        // The move that ended the battle is only recorded when the rules have returned, and the server needs it.
        yield return null;
        view.turnLight?.Show(null);
        view.teamSideView.Hide();
        // Comes last, when the light and the side display have already been put away for whoever
        // listens.
        view.EventGameEndPlayed?.Invoke(result.result, result.playerKills, result.enemyKills);
    }
}
