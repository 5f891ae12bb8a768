using System.Collections;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The opponent on the device: carries out what its <see cref="CombatAI"/> decides, with the pauses of a person.
/// The pauses come from the engine's own random source, so they leave no trace in the recorded battle.
/// </summary>
public sealed class LocalAIPlayer : IPlayer
{
    /// <summary>Frames without any allowed move after which the restrictions of a scripted battle are dropped for the turn.</summary>
    const int PatienceWithRestrictions = 30;

    static readonly AIConfigByMMR standardPace = new(0, 0, 0, 0.35f, 0.5f, 0.35f, 0.5f);

    readonly CombatAI combatAI = new();
    readonly uint mmr;
    FrameTask? thinking;
    bool isMyTurn;

    /// <summary>Swaps until the next long hesitation.</summary>
    int nextLongSwap;

    LocalAIPlayer(IMatchCombatGameManager gameManager, uint mmr) => (GameManager, this.mmr) = (gameManager, mmr);

    public static LocalAIPlayer Create(RandomUtil.Generator generator, uint mmr, int matchAcc, IMatchCombatGameManager combatGameManager,
        MatchCombatGame.TeamSide side)
    {
        var player = new LocalAIPlayer(combatGameManager, mmr) { PlayerSide = side };
        player.combatAI.Init(generator, mmr, matchAcc, combatGameManager.Game, combatGameManager.Board, side);
        player.SetNextLongSwap();
        return player;
    }

    /// <summary>While false, the computer picks no tile up.</summary>
    public bool isSwapTiles { get; set; } = true;

    public IMatchCombatGameManager GameManager { get; set; }
    public MatchCombatGame.TeamSide PlayerSide { get; set; }
    public PlayerInputActivateTile? SubmitActivateTile { get; set; }
    public PlayerInputSwapTiles? SubmitSwapTiles { get; set; }
    public PlayerInputUseSkill? SubmitUseSkill { get; set; }
    public PlayerInputPickUpTile? SubmitAboutToPickUpTile { get; set; }
    public PlayerInputPickUpTile? SubmitPickUpTile { get; set; }
    public PlayerInputPutDownTile? SubmitPutDownTile { get; set; }

    public void OnUnitTargetabilityChanged(MatchCombatGame.TeamSide teamSide) { }

    public void SetTurnStart()
    {
        isMyTurn = true;
        thinking?.Stop();
        thinking = GameManager.StartTask(Think());
    }

    /// <summary>The task notices at its next pass; a cast that is being thought over is still submitted.</summary>
    public void SetTurnEnd() => isMyTurn = false;

    public void OnDestroy() { }

    public void ApplyTutorialRestriction(ITutorialRestriction restriction) => combatAI.ApplyTutorialRestriction(restriction);

    public void RemoveTutorialRestriction(ITutorialRestriction restriction) => combatAI.RemoveTutorialRestriction(restriction);

    public void TutorialForceAIFullSpellCredit() => combatAI.TutorialForceSpellCreditFull();

    /// <summary>The pace of the first row that reaches the rating, else of the last one.</summary>
    public static AIConfigByMMR GetConfig(ClientData? clientData, uint mmr)
    {
        if (clientData?.aiConfigByMMR is not { Length: > 0 } rows)
            return standardPace;
        return Array.Find(rows, row => row.mmr >= mmr) ?? rows[^1];
    }

    void SetNextLongSwap()
    {
        var pace = GetConfig(GameManager.GetClientData(), mmr);
        nextLongSwap = pace.minNumSwapsToLong > 0 || pace.maxNumSwapsToLong > 0
            ? RandomSource.Shared.Range(pace.minNumSwapsToLong, pace.maxNumSwapsToLong + 1)
            : int.MaxValue;
    }

    IEnumerator Think()
    {
        PlayerAction? pending = null;
        int failures = 0;
        combatAI.IgnoresRestrictions = false;
        while (isMyTurn)
        {
            if (GameManager.IsResolvingBoardChange())
                yield return null;
            pending ??= combatAI.GetNextAction();
            if (pending is PlayerActionSwapTile swap)
            {
                yield return PlaySwap(swap);
                yield break;
            }
            if (pending is PlayerActionUseSkill skill)
            {
                yield return Pause(0.5f, 1.5f);
                if (SubmitUseSkill?.Invoke(skill.casterId, skill.targetId) == true)
                {
                    combatAI.OnCompleteAction(pending);
                    pending = null;
                }
            }
            else
            {
                Log.Error("[LocalAIPlayer] Failed to find a valid AI action");
                combatAI.IgnoresRestrictions = ++failures >= PatienceWithRestrictions;
            }
            yield return null;
        }
    }

    /// <summary>A hand hovers over the tile, picks it up, holds it and puts it down on its new place.</summary>
    IEnumerator PlaySwap(PlayerActionSwapTile swap)
    {
        yield return Wait.Until(() => !GameManager.IsPlayingCombatView());
        yield return Wait.Until(() => isSwapTiles);

        if (combatAI.IsCanHoldTile(swap.from))
            nextLongSwap--;
        var clientData = GameManager.GetClientData();
        var pace = GetConfig(clientData, mmr);
        if (clientData != null)
            yield return Pause(clientData.aiTilePrePickUpWaitMin, clientData.aiTilePrePickUpWaitMax);
        SubmitAboutToPickUpTile?.Invoke(swap.from);
        if (clientData != null)
            yield return Wait.Seconds(clientData.aiTilePickUpWait);
        SubmitPickUpTile?.Invoke(swap.from);
        yield return nextLongSwap <= 0 ? Pause(pace.longWaitMin, pace.longWaitMax) : Pause(pace.shortWaitMin, pace.shortWaitMax);
        SubmitPutDownTile?.Invoke(swap.from);

        // Swapping ends the turn, which may start the next one at once: everything of this one is settled before.
        combatAI.OnCompleteAction(swap);
        if (nextLongSwap <= 0)
            SetNextLongSwap();
        SubmitSwapTiles?.Invoke(swap.from, swap.to);
    }

    /// <summary>One comes before every move. It begins anew after the player's own break, who has to find the way back in first.</summary>
    IEnumerator Pause(float min, float max)
    {
        var hesitation = Wait.Seconds(RandomSource.Shared.Range(min, max));
        yield return hesitation;
        while (GameManager.IsPaused)
        {
            yield return Wait.Until(() => !GameManager.IsPaused);
            yield return hesitation;
        }
    }
}
