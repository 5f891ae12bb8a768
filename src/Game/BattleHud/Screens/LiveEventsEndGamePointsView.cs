/*
 * Tallies the points that a battle brought to a live event. Initialize turns the report into a
 * list of rules with their points, and Tally takes a pooled row for each and raises the sum. Data
 * and activation may come in either order: OnEnabled starts the tally if there is a list, and
 * Initialize calls it when the view is already active.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.View;

/// <summary>The event's points of a battle, among its rewards. Once it is in sight they arrive rule by rule, and the sum counts along.</summary>
public sealed class LiveEventsEndGamePointsView : Component
{
    /// <summary>
    /// RuleTime passes before each row, so four rules take 1.8 s.
    /// </summary>
    const float Width = 440, RuleTime = 0.45f;

    public UIObjectPool rulePointsPool = null!;
    public UITextInt totalPointText = null!;

    /// <summary>
    /// Null until a report has come, which is how OnEnabled knows that there is nothing to tally.
    /// </summary>
    [NotCopied] List<(OrvChallengeRule Rule, int Points)>? earned;
    int total;

    /// <summary>Each rule about battles gets a row, also one that has brought nothing.</summary>
    public void Initialize(OrvLiveEventPointsReport? pointsReport)
    {
        if (pointsReport == null)
            return;
        total = pointsReport.totalPoints;
        // A rule missing from the breakdown counts as 0. Without a client the list is empty, and
        // Tally goes straight to the total.
        earned = [.. (LiveEventsSubManager.instance?.liveEventSeasonsDataClient?.challengeRules ?? [])
            .Where(static rule => rule is OrvChallengeRuleCoreCombat or OrvChallengeRuleMetaCombat)
            .Select(rule => (rule!, pointsReport.breakdown?.GetValueOrDefault(rule!.id) ?? 0))];
        if (IsActiveAndEnabled)
            OnEnabled();
    }

    internal static LiveEventsEndGamePointsView Make(Component parent)
    {
        var plate = Build.Row(parent, Tone.Purple, Sizes.ResultCell, Width).Named("EventPoints").Arriving(6, from: 0.4f);
        UILiveEventInfoName.On(Build.Title(plate, "", Letters.Body, Width).FromBottom(-44));
        UILiveEventInfoPointIcon.Make(plate, 104).FromTop(66, -104);
        var rows = Build.Group(plate, "Rules").Fill(14, 14, 14, 128).Stacked(6, ChildAlignment.UpperCenter);
        return plate.GameObject.AddComponent<LiveEventsEndGamePointsView>(view =>
        {
            view.totalPointText = Build.Number(plate, 0, Letters.Title, "+{0}").Counting().FromTop(64, 60);
            // Width - 28 matches the margins of 14 on both sides.
            view.rulePointsPool = Build.Pool(rows, () => LiveEventsEndGameRulePointsView.Make(rows, Width - 28));
        });
    }

    /// <summary>
    /// Stops a running tally and returns its rows first, so that enabling again starts over and
    /// doubles nothing.
    /// </summary>
    protected override void OnEnabled()
    {
        StopTasks();
        rulePointsPool.ReleaseAll();
        if (earned != null)
            StartTask(Tally(earned));
    }

    IEnumerator Tally(List<(OrvChallengeRule Rule, int Points)> rules)
    {
        int sum = totalPointText.value = 0;
        foreach (var (rule, points) in rules)
        {
            yield return Wait.Seconds(RuleTime);
            var row = rulePointsPool.Get<LiveEventsEndGameRulePointsView>()!;
            // A reused row keeps its old place among its siblings; moving it last keeps the order
            // of the rules.
            row.Transform.SetAsLastSibling();
            row.Initialize(rule, points);
            // Points of 5, 0 and 3 show 5, 5 and 8.
            totalPointText.value = sum += points;
            if (points > 0)
                AudioManagerMeta.PlaySFX(SFX.LootCollect);
        }
        // The report's total has the last word, also where the listed rules do not add up to it.
        totalPointText.value = total;
    }
}

/// <summary>What one rule has brought.</summary>
public sealed class LiveEventsEndGameRulePointsView : Component
{
    public LocalizedLabel ruleText = null!;
    public UITextInt pointText = null!;

    public void Initialize(OrvChallengeRule rule, int points) =>
        (ruleText.Term, pointText.value, pointText.color) = (rule.GetDescriptionShort(), points, points > 0 ? Look.Good : Look.Pale);

    internal static LiveEventsEndGameRulePointsView Make(Component parent, float width)
    {
        var row = Build.Inset(parent, width, 66).Arriving(from: 0.6f);
        // The 140 kept from the text leaves room for the number on the right.
        return row.GameObject.AddComponent<LiveEventsEndGameRulePointsView>(view =>
            (view.ruleText, view.pointText) = (Build.Note(row, "", maxWidth: width - 140).Left(18), Build.Number(row, 0, Letters.Body, "+{0}").Right(16)));
    }
}
