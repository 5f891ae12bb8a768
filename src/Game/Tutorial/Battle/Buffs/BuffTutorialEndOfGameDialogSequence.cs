/*
 * Plays a closing dialog after the battle's result is in. The parameters bring the dialog and two
 * analytics steps, and deactivation packs them into a CombatEffectSpeech. This reports the first
 * step and starts a task on the tutorial stage, which waits for the server event, shows the
 * dialog, reports the second step and lets the game quit.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using static Orvane.Analytics.OrvAnalytics;

/// <summary>Once it is gone and the server has taken the battle's result, heroes have a last talk, which leads back to the lobby.</summary>
public sealed class BuffTutorialEndOfGameDialogSequence : BuffTutorialEnemy
{
    public DialogSequence? dialogSequence;
    public AnalyticsEventTypes? startEvent, endEvent;

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        dialogSequence = Find(nameof(dialogSequence)) as DialogSequence;
        (startEvent, endEvent) = (Step(nameof(startEvent)), Step(nameof(endEvent)));

        object? Find(string key) => parameters?.TryGetValue(key, out object? value) == true ? value : null;
        // Parsing goes through the value's text; a missing key or an unknown name gives null.
        AnalyticsEventTypes? Step(string key) => Enum.TryParse(Find(key)?.ToString(), out AnalyticsEventTypes step) ? step : null;
    }

    /// <summary>
    /// The base class would remove the buff here, and the talk would start after a single turn.
    /// </summary>
    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => null;

    public override CombatEffect OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) =>
        new CombatEffectSpeech(context, dialogSequence, startEvent, endEvent);

    /// <summary>It waits beside the view: the battle cannot end, and the server cannot answer, while the view is busy.</summary>
    public sealed class CombatEffectSpeech(IAbilityContext context, DialogSequence? talk, AnalyticsEventTypes? startEvent, AnalyticsEventTypes? endEvent)
        : CombatEffect
    {
        bool isAnswered;

        public override IEnumerator? OnPlay(IMatchCombatGameView view)
        {
            ReportStep(startEvent);
            if (context.GetTutorial() is { } stage)
                stage.StartTask(Talk(context.GetGame()));
            return null;
        }

        IEnumerator Talk(MatchCombatGame game)
        {
            // Listening starts before the seven seconds, so an answer that comes during them is
            // not lost.
            game.OnGameEndServer += Hear;
            yield return Wait.Seconds(7);
            yield return Wait.Until(() => isAnswered);
            if (talk != null && MetaTutorialManager.instance is { } lessons)
                yield return lessons.inlineTutorialManager.ShowDialogSequence(talk);
            // Without a dialog the task still gets here, so the lesson ends the same way.
            ReportStep(endEvent);
            game.TutorialForceQuitGame?.Invoke(null);

            void Hear() => (isAnswered, game.OnGameEndServer) = (true, game.OnGameEndServer - Hear);
        }
    }
}
