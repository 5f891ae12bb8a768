/*
 * Animates a gain as pooled cards that fly from a start point to a counter. Send records a Flight
 * and starts Fly, which shows the amount as text, splits it and starts one Carry task per card,
 * then waits until the flight's count of cards under way is zero. Carry moves its card and reports
 * the landing. The flight holds the callbacks, and each way out, be it a refusal in Send, a normal
 * end or the disabling of the component, goes through TellDone so that no caller is left waiting.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Flies an amount of something to where it is counted, as a few pieces that share it: they spring up, rest, and dart to the target.
/// Pairs of numbers are the least and the most that chance may draw.
/// </summary>
public sealed class UILootGainSender : Component, IUnloadable
{
    public enum SpawnType { SingleChunk = 0, EvenSequence = 1 }

    sealed class Flight(OrvAssetSprite? sprite, Func<Vector2> target, UILootGainEventListener? listener)
    {
        public readonly OrvAssetSprite? Sprite = sprite;
        public readonly Func<Vector2> Target = target;
        public Vector2 Start;
        public int UnderWay;
        /// <summary>The calls that are still owed.</summary>
        public Action? FirstLanded, Done;

        /// <summary>
        /// A listener that its own == operator takes for null is returned as a real null, so that
        /// the ?. at the callers skips it.
        /// </summary>
        public UILootGainEventListener? Listener => listener == null ? null : listener;

        /// <summary>
        /// Cleared before the call, so it is made once at most, even if the callback leads back
        /// here.
        /// </summary>
        public void TellFirstLanded()
        {
            (var call, FirstLanded) = (FirstLanded, null);
            call?.Invoke();
        }

        /// <summary>
        /// Pays the first call too if it is still owed. Done is not cleared, so this must run just
        /// once for each flight.
        /// </summary>
        public void TellDone()
        {
            TellFirstLanded();
            Done?.Invoke();
        }
    }

    const float SpawnShare = 0.33f, LandedScale = 0.5f;

    public UIObjectPool cardPool = null!;
    public int countMax = 10;

    /// <summary>How far a piece springs up, and to either side.</summary>
    public Vector2 localOffsetMin, localOffsetMax;

    public bool showText = true;
    public float textScale = 1, textDuration = 1.5f;
    public SpawnType spawnType;
    public float startDelay, spawnDelayMax, waitToLandTime;
    public Vector2 spawnTimeMinMax, landTimeMinMax;
    public Ease spawnEase = Ease.Linear, landEase = Ease.Linear;
    public float spawnSequenceMaxGap = 0.1f, spawnSequenceMaxTotal = 1;

    public readonly Signal onLootSendStart = new(), onLootSendEnd = new();

    /// <summary>As a piece leaves and as it lands, with the share of the amount that it carries.</summary>
    public readonly Signal<int> onLootSendTick = new(), onLootReceiveTick = new();

    readonly List<Flight> flights = [];

    public bool IsBusy => flights.Count > 0;

    internal static Vector2 PointerPlace => Camera.Main?.ScreenToWorld(RawInput.PrimaryPosition) ?? default;

    /// <param name="startPos">In the world; without one, where the pointer is.</param>
    /// <param name="endPosFunc">Asked in every frame; without one, the counter's target.</param>
    public void Send(OrvAssetSprite? spriteAsset, int quantity, Vector2? startPos = null, Func<Vector2>? endPosFunc = null,
        UILootGainEventListener? eventListener = null, Color? textColor = null, Action? firstReceiveCallback = null, Action? doneCallback = null)
    {
        var flight = new Flight(spriteAsset, endPosFunc ?? TargetOf(eventListener), eventListener)
        {
            Start = startPos ?? PointerPlace, FirstLanded = firstReceiveCallback, Done = doneCallback,
        };
        // Both callbacks then come before Send returns. This also keeps zero away from the
        // division in Fly.
        if (quantity < 1 || !IsActiveAndEnabled)
        {
            flight.TellDone();
            return;
        }
        // Added before the task starts, so IsBusy already covers the start delay.
        flights.Add(flight);
        StartTask(Fly(flight, quantity, textColor));
    }

    public void Unload()
    {
        if (cardPool != null)
            cardPool.ReleaseAll();
    }

    // Its flights end with it, and would leave their pieces hanging in the air and their counters waiting for good.
    protected override void OnDisabled()
    {
        StopTasks();
        Unload();
        // The tasks are stopped by now, so Fly cannot reach its own TellDone; the calls still owed
        // are made from here.
        foreach (var flight in flights)
            Delay(0, flight.TellDone);
        flights.Clear();
    }

    static Func<Vector2> TargetOf(UILootGainEventListener? listener)
    {
        // Remembers the last known place, so pieces already in the air still have somewhere to go
        // when the counter disappears. With no listener at all it stays at the origin.
        Vector2 last = default;
        return () => listener != null && listener.flyByTarget != null ? last = listener.flyByTarget.Position.AsVector2() : last;
    }

    static float Draw(float least, float most) => RandomSource.Shared.Range(least, most);

    IEnumerator Fly(Flight flight, int quantity, Color? textColor)
    {
        yield return Wait.Seconds(startDelay);
        onLootSendStart.Raise();
        flight.Listener?.onLootFlyByStart.Raise();
        // Moves the start about a third of the way across: from 0 with the target at 300, it
        // becomes 99. The text and the cards read it afterwards, so this must come first.
        flight.Start.X = float.Lerp(flight.Start.X, flight.Target().X, SpawnShare);
        if (showText)
            UIUtil.AddFloatingTextHelper(UIUtil.SpawnFloatingText(UIUtil.FLOATING_TEXT_GAIN_POOL_ID), "+" + Util.StringUtil.ToString(quantity),
                textDuration, textScale, new(flight.Start, 0), color: textColor);
        // The last piece takes the remainder: 25 over 10 pieces gives nine of 2 and one of 7. The
        // count under way is set before any piece starts, since each counts it down on landing.
        // countMax must be at least 1.
        int count = flight.UnderWay = Math.Min(quantity, countMax), share = quantity / count;
        // Keeps a long sequence within the total: by default 10 pieces start 0.1 seconds apart, 20
        // pieces 0.05.
        float gap = Math.Min(spawnSequenceMaxGap, spawnSequenceMaxTotal / count);
        for (int i = 0; i < count; i++)
            StartTask(Carry(flight, i < count - 1 ? share : quantity - share * i, spawnType == SpawnType.EvenSequence ? i * gap : Draw(0, spawnDelayMax),
                isFirst: i == 0));
        while (flight.UnderWay > 0)
            yield return null;
        // Removed before the signals and callbacks, so IsBusy no longer counts this flight when
        // they run.
        flights.Remove(flight);
        onLootSendEnd.Raise();
        flight.Listener?.onLootFlyByEnd.Raise();
        flight.TellDone();
    }

    IEnumerator Carry(Flight flight, int amount, float delay, bool isFirst)
    {
        var card = cardPool.Get()!;
        var (place, fade) = (card.Transform, card.GetOrAddComponent<CanvasGroup>());
        card.GetComponentInChildren<OrvAssetSpriteRenderer>()?.SetAndUpdateSprite(flight.Sprite);
        (place.Position, fade.Alpha) = (new(flight.Start, 0), 0);
        yield return Wait.Seconds(delay);
        onLootSendTick.Raise(amount);

        // A draw of 0 sends the piece to the left, 1 to the right.
        int side = RandomSource.Shared.Range(0, 2) * 2 - 1;
        Vector3 low = place.LocalPosition,
            high = low + new Vector3(side * Draw(localOffsetMin.X, localOffsetMax.X), Draw(localOffsetMin.Y, localOffsetMax.Y), 0);
        // A drawn time of zero skips the loop and its division; the end state is set below in
        // either case.
        for (float time = 0, seconds = Draw(spawnTimeMinMax.X, spawnTimeMinMax.Y); time < seconds; time += Time.Delta)
        {
            float eased = Math.Clamp(Easing.At(spawnEase, time / seconds), 0, 1);
            (place.LocalPosition, fade.Alpha) = (Vector3.Lerp(low, high, eased), eased);
            yield return null;
        }
        (place.LocalPosition, fade.Alpha) = (high, 1);
        yield return Wait.Seconds(waitToLandTime);

        var from = place.Position;
        for (float time = 0, seconds = Draw(landTimeMinMax.X, landTimeMinMax.Y); time < seconds; time += Time.Delta)
        {
            // The target is asked again in each frame, so a piece follows a counter that moves.
            float eased = Easing.At(landEase, time / seconds);
            (place.Position, place.LocalScale) = (Vector3.Lerp(from, new(flight.Target(), 0), eased), new(float.Lerp(1, LandedScale, eased)));
            // Stays almost opaque until near the end: halfway through, only about 3 percent has
            // faded.
            fade.Alpha = 1 - Easing.At(Ease.InExpo, time / seconds);
            yield return null;
        }
        // The loop ends before its share of time reaches 1, so the piece is put exactly on the
        // target.
        place.Position = new(flight.Target(), 0);
        // Counted down before the signals, so a handler that throws cannot keep Fly waiting.
        flight.UnderWay--;
        onLootReceiveTick.Raise(amount);
        flight.Listener?.onLootFlyByTick.Raise();
        if (isFirst)
            flight.TellFirstLanded();
        cardPool.Release(card);
    }
}

/// <summary>Marks where pieces can land, for screens that send them themselves.</summary>
public sealed class UILootGainReceiver : Component
{
    public Transform? target;
}
