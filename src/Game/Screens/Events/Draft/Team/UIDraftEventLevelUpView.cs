/*
 * Claims a level-up relic and plays the result as one coroutine. A highlight steps round the
 * team's cards until the server has answered and a minimum time is over, then lands on the
 * reported heroes, and at last a level-up overlay opens for one hero after another. Initialize
 * must store the relic index before the overlay has opened, because OnOpened starts the coroutine
 * just for an index of zero or more. The coroutines and the stepping helpers share the light's
 * position, the fraction of a step that is carried over, and the skip flag.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A light runs round the team while the server says who rises, and comes to rest on each of them; then each is celebrated.
/// Once the answer is there, a tap skips the running.
/// </summary>
public sealed class UIDraftEventLevelUpView : UIOverlay<UIDraftEventLevelUpView>
{
    public UIDraftEventTeam team = null!;
    public UIObjectPool highlightPool = null!;
    public float initialHighlightWaitTime = 0.3f, initialHighlightMinTime = 0.9f, levelUpViewWaitTime = 0.7f;
    /// <summary>In steps a second.</summary>
    public float initialHighlightSpeed = 16, minHighlightSpeed = 5;
    /// <summary>The fewest steps before the first landing; half as many before the others.</summary>
    public int highlightEaseCount = 5;
    public Ease highlightEaseIn = Ease.InQuad, highlightEaseOut = Ease.OutQuad;
    public OrvAssetPrefab levelUpViewPrefab = UIHeroLevelUpView.Prefab;

    /// <summary>The places in the order in which the light visits them.</summary>
    int[] slotIndices_ = [1, 3, 0, 2, 4];
    [NotCopied] UIDraftEventSubPanel? parentView_;
    /// <summary>
    /// The light that is moving now. Those left on earlier heroes stay active in the pool until
    /// Unload.
    /// </summary>
    [NotCopied] Animator? highlight;
    /// <summary>
    /// position counts along slotIndices_ and is not a place: in the default order position 2 is
    /// place 0.
    /// </summary>
    int relicIndex_ = -1, position;
    float stride;
    bool isSkipping;

    static DraftModeSubManager Service => DraftModeSubManager.instance!;

    public void Initialize(UIDraftEventSubPanel? parentView, int relicIndex) => (parentView_, relicIndex_) = (parentView, relicIndex);

    /// <summary>Where a place lies on the light's way; -1 for none.</summary>
    public int GetSlotIndex(int slot) => Array.IndexOf(slotIndices_, slot);

    public override void Unload()
    {
        // Stopped first, so that no coroutine goes on moving lights that are released below.
        StopTasks();
        if (parentView_ != null)
            parentView_.SetDirty();
        (parentView_, relicIndex_) = (null, -1);
        team.Unload();
        highlightPool.ReleaseAll();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        team.ShowDrafted();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        if (relicIndex_ >= 0)
            StartTask(PlayLevelUp());
        // The coroutine reads the index before its first yield, so it has to get that far inside
        // StartTask. Clearing it here keeps another opening without a new Initialize from claiming
        // again.
        relicIndex_ = -1;
    }

    IEnumerator PlayLevelUp()
    {
        if (Service is not { draftModeDataClient: { } draft, teamInfo: not null })
        {
            GiveUp("Null season data");
            yield break;
        }
        LevelUpReport[]? reports = null;
        // Null in reports means that there is no answer yet. A null answer therefore becomes an
        // empty array, or the loop below would never end.
        Service.ServerClaimLevelUpRelic(relicIndex_, answer => reports = answer ?? []);
        // Positions are taken modulo this array's length, so it must cover the team exactly. For a
        // team of three the order becomes 0, 1, 2.
        if (draft.teamSize != slotIndices_.Length)
        {
            OrvDebug.LogWarning("[UIDraftEventLevelUpView] slotIndices_ not matching team size");
            slotIndices_ = [.. Enumerable.Range(0, draft.teamSize)];
        }
        (isSkipping, stride) = (false, 0);
        yield return Wait.Seconds(initialHighlightWaitTime);

        Light(RandomSource.Shared.Range(0, slotIndices_.Length));
        // Without an answer the light runs on, whatever the time, and taps are not even read. An
        // answer after 0.4 seconds lets it run until 0.9 or a tap; one after 2 seconds ends the
        // loop at once.
        for (float elapsed = 0; reports == null || elapsed < initialHighlightMinTime && !IsSkipped(); elapsed += Time.Delta)
        {
            Run(Easing.Between(minHighlightSpeed, initialHighlightSpeed, Math.Min(1, elapsed / initialHighlightMinTime), highlightEaseIn));
            yield return null;
        }
        int[] places = Array.ConvertAll(reports, static report => Service.teamInfo?.GetDraftedUnitIndex(report.unitId) ?? -1);
        // A single hero who is not in the team ends the whole show, since the light would have
        // nowhere to land.
        if (places.Length == 0 || places.Contains(-1))
        {
            GiveUp(places.Length == 0 ? "Null level up reports" : "Cannot find unit in team");
            yield break;
        }
        var heroes = Array.ConvertAll(places, static place => Service.teamInfo!.GetDraftedUnit(place)!);

        for (int i = 0; i < places.Length && !isSkipping; i++)
            yield return StartTask(Land(places[i], isFirst: i == 0, isLast: i == places.Length - 1));
        // A skip passes over the remaining landings and this pause, but not the celebrations
        // below.
        if (!isSkipping)
        {
            foreach (var light in highlightPool.GetActiveObjects<Animator>())
                light?.SetTrigger("Selected");
            yield return Wait.Seconds(levelUpViewWaitTime);
        }
        foreach (var (report, hero) in reports.Zip(heroes))
            yield return Celebrate(hero.playerUnitId, report);
        Close();
    }

    IEnumerator Land(int place, bool isFirst, bool isLast)
    {
        int count = slotIndices_.Length, least = isFirst ? highlightEaseCount : highlightEaseCount / 2;
        // A later landing takes a fresh light, so the one on the hero before stays where it is.
        if (!isFirst)
            Light(position + RandomSource.Shared.Range(1, count));
        // At least the fewest steps, then on to the target. With 5 places, position 1, target 4
        // and least 5, the light would be at 1 again, so 3 more steps make 8. Adding count keeps
        // the remainder from being negative.
        int distance = least + (GetSlotIndex(place) - (position + least) % count + count) % count;
        for (int steps = 0; steps < distance && !IsSkipped();)
        {
            float speed = isFirst ? Easing.Between(initialHighlightSpeed, minHighlightSpeed, (float)steps / distance, highlightEaseOut) : minHighlightSpeed;
            steps += Run(speed) ? 1 : 0;
            yield return null;
        }
        AudioManagerMeta.PlaySFX(SFX.LootCollect);
        // Rests on the hero for about one slow step, 0.2 seconds at speed 5. Strides measures the
        // time without moving the light, as Run would.
        while (!isLast && !IsSkipped() && !Strides(minHighlightSpeed))
            yield return null;
    }

    Wait Celebrate(string templateId, LevelUpReport report)
    {
        var (before, after) = (PlayerUnitData.Create(templateId, report.originalLvl, null)!, PlayerUnitData.Create(templateId, report.newLvl, null)!);
        var ceremony = UIOverlayManager.Open<UIHeroLevelUpView>(levelUpViewPrefab, view => view.Initialize(before, after, null, false));
        // If no overlay could be opened, the wait is over at once and the sequence goes on.
        bool isOver = ceremony == null;
        ceremony?.SetIsReadyToClose();
        ceremony?.AppendOnCloseOneTimeCallback(() => isOver = true, isAfterClose: true);
        return Wait.Until(() => isOver);
    }

    /// <summary>
    /// Stays true once a tap was seen, until PlayLevelUp clears it. The tap is noticed just in
    /// frames in which this is called.
    /// </summary>
    bool IsSkipped() => isSkipping |= RawInput.PrimaryWentDown;

    /// <summary>Whether this frame completes a step.</summary>
    bool Strides(float speed)
    {
        // At speed 16 and 0.02 seconds a frame, stride grows by 0.32 and passes 1 in the fourth
        // frame, leaving 0.28 for the next step. A frame completes one step at most, even a very
        // long one.
        bool isDue = (stride += speed * Time.Delta) > 1;
        stride = isDue ? stride % 1 : stride;
        return isDue;
    }

    /// <summary>
    /// Moves the light on when a step falls due and tells whether it did; Land counts its steps by
    /// that.
    /// </summary>
    bool Run(float speed)
    {
        if (!Strides(speed))
            return false;
        MoveTo(position + 1);
        highlight?.SetTrigger("Bounce");
        AudioManagerMeta.Play("SFX/UI/ButtonSelectSmall");
        return true;
    }

    void Light(int at)
    {
        highlight = highlightPool.Get<Animator>();
        MoveTo(at);
    }

    void MoveTo(int at)
    {
        // Advances even if the place has no card, so that the distance worked out in Land stays
        // right.
        position = at % slotIndices_.Length;
        if (team.GetUnitInfoByIndex(slotIndices_[position]) is { } card)
            highlight?.Transform.Position = card.Transform.Position;
    }

    /// <summary>
    /// Just closes the overlay; the coroutine that calls it must still end itself.
    /// </summary>
    void GiveUp(string why)
    {
        OrvDebug.LogWarning("[UIDraftEvenLevelUpView] " + why);
        Close();
    }

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftLevelUp")]
    static GameObject Make(string name)
    {
        var view = Build.Overlay<UIDraftEventLevelUpView>(name);
        var show = Build.Group(view, "Show").Popping(view.widget);
        view.team = UIDraftEventTeam.MakeFormation(show, hasTooltips: false);
        var lights = Build.Group(view.team, "Lights").Fill();
        lights.SetAsFirstSibling();
        view.highlightPool = Build.Pool(lights, MakeHighlight);
        Build.Ribbon(show, Tone.Purple, "DraftEvent/WhoRises", 1000).Place(0, 830);
        return view.GameObject;
    }

    static Animator MakeHighlight()
    {
        var root = GameObject.WithRect("Highlight").Rect;
        Build.Light(DraftCard.Rim(root, Sizes.GridCard), Look.Gold.WithAlpha(0.6f), 640, 740);
        var controller = new AnimatorController().Trigger("Bounce").Trigger("Selected");
        controller.Base.State("Rest");
        controller.Base.Any.To(controller.Base.State("Selected", new Clip(0.4f).Loop().Scale("Rim", Curve.Through(0, 1, 0.2f, 1.1f, 0.4f, 1))), 0)
            .When("Selected");
        controller.Base.Any.To(controller.Base.State("Bounce", new Clip(0.16f).Scale("Rim", Curve.Through(0, 1.12f, 0.16f, 1))), 0).When("Bounce");
        return root.GameObject.AddComponent<Animator>(animator => animator.Controller = controller);
    }
}
