/*
 * Shows a hero's card bar at its old count and fills it as won cards land. `UIUnitShardGain` sets
 * up the hero and the bar and hands the bar to `UIChestOpeningCardGainAnim`, which flies the cards
 * and moves the bar on with each landing. Signals run the other way: a landed card raises
 * `onCardGained` on the animation, and the outer component passes it on while enabled.
 * `Initialize` must come before `Play`, and `Unload` undoes both.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A hero's bar of cards as it was, and the won cards that fly into it.</summary>
public sealed class UIUnitShardGain : Component, IUnloadable
{
    public UIUnitInfo? unitInfo;
    public UIAnchor anchorShardProgress = null!;

    /// <summary>Follows the end of the bar's filling.</summary>
    public Slider? progressBarHandle;
    public UIChestOpeningCardGainAnim cardGainAnim = null!;
    public readonly Signal onCardGained = new();

    /// <summary>
    /// Kept so that `Unload` can take its handler off the same bar it was added to.
    /// </summary>
    [NotCopied] UIUnitInfoShardProgress? shardProgress_;

    /// <param name="startCount">Below 0 for a hero who is new.</param>
    public void Initialize(string unitTemplateId, int gainCount, int startCount)
    {
        Unload();
        // An unknown id leaves the component empty, as `Unload` has just made it.
        if (StarUnitData.GetByTemplateID(unitTemplateId) is not { } template)
            return;
        // The player's own unit if there is one, otherwise the bare template.
        var hero = (IUnit?)CurrentPlayer.data?.GetPlayerUnitByTemplateID(unitTemplateId) ?? template;
        unitInfo?.SetUnit(hero, template.GetStarLevel());
        unitInfo?.SetDisplayElements((int)(ItemDisplayElement.Border | ItemDisplayElement.Stars | ItemDisplayElement.VFX));
        shardProgress_ = anchorShardProgress.AddChild()?.GameObject.GetComponentInChildren<UIUnitInfoShardProgress>(includeInactive: true);
        shardProgress_?.SetUnit(hero);
        // Added before the animation is initialized, as that sets the bar to its starting count
        // and the handle should follow.
        shardProgress_?.progressBar?.onValueChanged.Add(OnProgressValueChanged);
        // A new hero comes with a count below 0, and the bar then starts from 0.
        cardGainAnim.Initialize(shardProgress_, template.GetStarLevel(), Math.Max(0, startCount), gainCount);
    }

    public void Play() => cardGainAnim.Play();

    public void Unload()
    {
        // Must come before the field is cleared, or the handler would stay on the old bar.
        shardProgress_?.progressBar?.onValueChanged.Remove(OnProgressValueChanged);
        shardProgress_ = null;
        unitInfo?.Unload();
        anchorShardProgress.Unload();
        cardGainAnim.Unload();
    }

    protected override void OnEnabled() => cardGainAnim.onCardGained.Add(OnCardGained);

    protected override void OnDisabled() => cardGainAnim.onCardGained.Remove(OnCardGained);

    void OnCardGained() => onCardGained.Raise();

    /// <summary>
    /// Takes the position from the bar's first fill, whichever index the change was reported for.
    /// </summary>
    void OnProgressValueChanged(int index, float value) => progressBarHandle?.Value = shardProgress_?.progressBar?.GetAdjustedFillValue(0) ?? 0;
}

/// <summary>Flies a gain of cards into a bar as a few that share it. Pairs of numbers are the least and the most that chance may draw.</summary>
public sealed class UIChestOpeningCardGainAnim : Component, IUnloadable
{
    public delegate void CardGainDelegate(int count);

    public UIObjectPool cardPool = null!;
    public Transform cardTransform = null!, targetTransform = null!;
    /// <summary>
    /// The most cards that fly at once. A larger gain is shared among them.
    /// </summary>
    public int countMax = 10;
    public Vector2 localOffsetMin, localOffsetMax, spawnTimeMinMax, landTimeMinMax;
    public float startDelay, spawnDelayMax, waitToLandTime;
    public Ease spawnEase = Ease.Linear, landEase = Ease.Linear;
    public readonly Signal onCardGained = new();
    /// <summary>
    /// Told how many won cards the landed one stood for, where `onCardGained` only says that one
    /// landed.
    /// </summary>
    public CardGainDelegate? onCardGainedWithCount;

    [NotCopied] UIUnitInfoShardProgress? shardProgress_;
    /// <summary>
    /// `landed` is the sum of what has arrived, shared by all the cards in flight.
    /// </summary>
    int unitStarLevel_, startCount_, cardGainCount_, landed;

    public void Initialize(UIUnitInfoShardProgress? shardProgress, int unitStarLevel, int startCount, int cardGainCount)
    {
        (shardProgress_, unitStarLevel_, startCount_, cardGainCount_) = (shardProgress, unitStarLevel, startCount, cardGainCount);
        shardProgress?.OverrideProgress(startCount, instant: true);
    }

    public void Play()
    {
        Stop();
        // A gain of 23 with at most 10 cards gives a share of 2: nine carry 2 and the last takes
        // the remaining 5. A gain of 0 starts no card, and the `Max` keeps the division from
        // failing.
        int count = Math.Min(cardGainCount_, countMax), share = cardGainCount_ / Math.Max(1, count);
        for (int i = 0; i < count; i++)
            StartTask(Carry(i < count - 1 ? share : cardGainCount_ - share * i));
    }

    public void Unload()
    {
        Stop();
        (shardProgress_, cardGainCount_) = (null, 0);
    }

    static float Draw(float least, float most) => RandomSource.Shared.Range(least, most);

    void Stop()
    {
        // The flights are stopped first, since each holds on to a card that is about to go back to
        // the pool.
        StopTasks();
        cardPool.ReleaseAll();
        landed = 0;
    }

    /// <summary>
    /// One card's flight: a random delay, a rise to one side while it fades in, a pause, then the
    /// way to the bar.
    /// </summary>
    IEnumerator Carry(int amount)
    {
        yield return Wait.Seconds(startDelay + Draw(0, spawnDelayMax));
        var card = cardPool.Get<UIByStarLevel>()!;
        var (place, fade) = (card.Transform, card.GameObject.GetOrAddComponent<CanvasGroup>());
        card.SetStarLevel(unitStarLevel_);
        // Turns a draw of 0 or 1 into -1 or 1. The card drifts to that side and tilts by the
        // opposite sign.
        int side = RandomSource.Shared.Range(0, 2) * 2 - 1;
        (place.Position, place.LocalAngle) = (cardTransform.Position, -side * Draw(5, 25));
        // Read after the card has been put at its starting point, so the offsets count from there.
        Vector3 low = place.LocalPosition,
            high = low + new Vector3(side * Draw(localOffsetMin.X, localOffsetMax.X), Draw(localOffsetMin.Y, localOffsetMax.Y), 0);
        yield return Over(spawnTimeMinMax, spawnEase, share => (place.LocalPosition, fade.Alpha) = (Vector3.Lerp(low, high, share), share));
        yield return Wait.Seconds(waitToLandTime);
        // World positions from here on, as the target need not share the card's parent. The target
        // is read in every frame, so the card still arrives if it moves.
        var from = place.Position;
        yield return Over(landTimeMinMax, landEase, share =>
            (place.Position, place.LocalScale) = (Vector3.Lerp(from, targetTransform.Position, share), new(1 - share / 2)));
        // Adds to the shared sum, so the bar is right in whatever order the cards land. From 5
        // with a gain of 23 it ends at 28.
        shardProgress_?.OverrideProgress(startCount_ + (landed += amount), instant: false);
        cardPool.Release(card);
        onCardGained.Raise();
        onCardGainedWithCount?.Invoke(amount);
    }

    /// <summary>
    /// Calls `move` once a frame with the eased share of a duration drawn once at the start.
    /// </summary>
    static IEnumerator Over(Vector2 secondsMinMax, Ease ease, Action<float> move)
    {
        for (float time = 0, seconds = Draw(secondsMinMax.X, secondsMinMax.Y); time < seconds; time += Time.Delta)
        {
            // An ease that overshoots is cut off at 0 and 1.
            move(Math.Clamp(Easing.At(ease, time / seconds), 0, 1));
            yield return null;
        }
        // Frames seldom hit the end exactly, so the last step is made here. It also covers a
        // duration of 0, where the loop does not run.
        move(1);
    }
}
