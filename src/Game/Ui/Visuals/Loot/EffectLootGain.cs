/*
 * Turns a call to play into a burst of separate tasks. The public Play methods drop the Z of their
 * points and end in Burst, which draws a count, then a Path and a duration for each icon, and
 * starts one Fly for each. Fly waits a random moment, takes its objects from the pools, moves them
 * along the Path and gives them back. Bursts share the list of taken objects: Take adds to it,
 * GiveBack removes from it, and OnDisabled empties it for the flights it has cut short.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Flies a handful of icons from where loot was won to its counter, each on a curve of its own and the first with a trail.
/// Several bursts can be under way at once. Pairs of numbers are the least and the most that chance may draw.
/// </summary>
public sealed class EffectLootGain : Component
{
    /// <summary>A cubic curve whose end, with the point that pulls it there, goes along with a target that moves.</summary>
    sealed class Path(Vector2 start, Vector2 startHandle, Vector2 end, Vector2 endHandle, Transform? target)
    {
        /// <summary>
        /// Works out the Bezier point for t from 0 to 1. Both handles are offsets from their own
        /// end of the curve, so endHandle needs no update when the end moves. At 0.5 the start and
        /// the end weigh 0.125 each and the two handle points 0.375 each.
        /// </summary>
        public Vector3 At(float t)
        {
            // The end is overwritten on each call, so if the target goes away in mid-flight, the
            // icon heads for the last place it had.
            if (target != null)
                end = Flat(target.Position);
            float rest = 1 - t;
            return new(rest * rest * (rest * start + 3 * t * (start + startHandle)) + t * t * (3 * rest * (end + endHandle) + t * end), 0);
        }
    }

    static readonly Curve inAndOut = new(new(0, 0), new(0.1f, 1), new(0.9f, 1), new(1, 0));

    /// <summary>How far the curves swing out, as a share of the way.</summary>
    public float handleLengthMultiplier = 0.25f;
    public float handleRotateAngleMax = 45;
    public Transform? startTransform;
    public Vector2 startHandleLengthMinMax = new(0.9f, 1.1f);
    public Transform? endTransform;
    public Vector2 endHandlLengthMinMax = new(0.9f, 1.1f);
    public Vector2 durationMinMax = new(2, 2);

    /// <summary>Seconds that the trail has to die down at the end.</summary>
    public float waitToRelease = 1;
    public float maxSpawnDelay = 0.2f;
    public float spawnRadius = 1;
    public int minSpawnCount = 10, maxSpawnCount = 15;
    public Vector2 spawnRotateMinMax;
    public float minScale = 1, maxScale = 1;
    public Curve scaleEase = inAndOut, posEase = Curve.Linear(), alpha = inAndOut;
    public Transform? spawnParent;
    public GameObjectPool spriteRendererPool = null!;
    public GameObjectPool? vfxPool;

    /// <summary>
    /// Pooled objects now in use by a flight, both icons and trails. An object must be in here for
    /// GiveBack to release it.
    /// </summary>
    readonly List<GameObject> taken = [];
    OrvAssetSprite? m_spriteAsset;

    /// <summary>
    /// Burst hands the sprite to each flight as it starts, so a change here affects later bursts
    /// and not the icons already under way.
    /// </summary>
    public void SetSpriteAsset(OrvAssetSprite? spriteAsset) => m_spriteAsset = spriteAsset;

    public void PlayDefault()
    {
        if (startTransform != null && endTransform != null)
            PlayWithEndPos(startTransform.Position, endTransform, -1, null);
    }

    /// <summary>
    /// A count from zero up is clamped, not taken as it is: with the default limits of 10 and 15, a
    /// wish for 3 plays 10 icons.
    /// </summary>
    public void Play(Vector3 startPos, int spawnCount)
    {
        if (endTransform != null)
            PlayWithEndPos(startPos, endTransform, spawnCount, null);
    }

    /// <summary>
    /// Passes the transform on as well as its position, so the paths follow it. The overload with a
    /// plain point passes null, and its end stays fixed.
    /// </summary>
    public void PlayWithEndPos(Vector3 startPos, Transform endTransform, int spawnCount, Action? onDoneCallback) =>
        Burst(Flat(startPos), Flat(endTransform.Position), endTransform, spawnCount, onDoneCallback);

    public void PlayWithEndPos(Vector3 startPos, Vector3 endPos, int spawnCount, Action? onDoneCallback) =>
        Burst(Flat(startPos), Flat(endPos), null, spawnCount, onDoneCallback);

    /// <summary>A negative wish leaves the number to chance.</summary>
    public int CalculateSpawnCount(int inputCount) =>
        inputCount < 0 ? RandomSource.Shared.Range(minSpawnCount, maxSpawnCount + 1) : Math.Clamp(inputCount, minSpawnCount, maxSpawnCount);

    // Its flights end with it, and would leave their icons hanging in the air.
    protected override void OnDisabled()
    {
        // The tasks must stop first, or a flight could go on moving an object that is already back
        // in its pool.
        StopTasks();
        while (taken is [.., var last])
            GiveBack(last);
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

    static float Draw(Vector2 range) => RandomSource.Shared.Range(range.X, range.Y);

    static Vector2 Turned(Vector2 vector, float degrees) => Vector2.Transform(vector, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));

    void Burst(Vector2 start, Vector2 end, Transform? target, int spawnCount, Action? onDone)
    {
        float longest = 0;
        // While the component is not active the count is 0 and no icon flies, but onDone is still
        // handed to Delay, with a time of 0.
        for (int i = 0, count = IsActiveAndEnabled ? CalculateSpawnCount(spawnCount) : 0; i < count; i++)
        {
            float seconds = Draw(durationMinMax);
            longest = Math.Max(longest, seconds);
            StartTask(Fly(DrawPath(start, end, target), seconds, m_spriteAsset, hasTrail: i == 0));
        }
        if (onDone != null)
            Delay(longest, onDone);
    }

    Path DrawPath(Vector2 start, Vector2 end, Transform? target)
    {
        // Scatters the start: a random distance up to spawnRadius, turned by a random angle.
        var from = start + Turned(new(Draw(new(0, spawnRadius)), 0), Draw(new(0, 360)));
        float reach = Vector2.Distance(start, end) * handleLengthMultiplier;
        // Normalizing a zero vector gives NaN, so a start that lies right on the end takes a fixed
        // direction instead.
        Vector2 turns = new(-handleRotateAngleMax, handleRotateAngleMax), ahead = from == end ? Vector2.UnitY : Vector2.Normalize(end - from);
        float leaving = Draw(turns), arriving = Draw(turns) - leaving;
        // The start handle is turned from the direction of travel, the end handle from negative Y.
        // With a way of 1000 and the default multiplier of 0.25, reach is 250, and the default
        // length ranges make each handle 225 to 275 long.
        return new(from, Turned(ahead, leaving) * reach * Draw(startHandleLengthMinMax),
            end, Turned(-Vector2.UnitY, arriving) * reach * Draw(endHandlLengthMinMax), target);
    }

    IEnumerator Fly(Path path, float seconds, OrvAssetSprite? sprite, bool hasTrail)
    {
        // Waiting comes before taking, so an icon does not leave its pool until its own flight
        // begins.
        yield return Wait.Seconds(Draw(new(0, maxSpawnDelay)));
        var trail = hasTrail ? Take(vfxPool) : null;
        // An empty result is allowed for icon and trail alike: the flight then runs its time
        // without that object.
        var icon = Take(spriteRendererPool);
        var picture = icon?.GetComponent<ISpriteRenderable>();
        if (sprite != null)
            (picture as OrvAssetSpriteRenderer)?.SetAndUpdateSprite(sprite);
        icon?.Transform.LocalAngle = Draw(spawnRotateMinMax);
        float size = Draw(new(minScale, maxScale));
        // A duration of zero skips the loop, so the division by seconds is never reached with
        // zero.
        for (float time = 0; time < seconds; time += Time.Delta)
        {
            float share = time / seconds;
            var place = path.At(posEase.At(share));
            icon?.Transform.Position = place;
            icon?.Transform.LocalScale = new(size * scaleEase.At(share));
            picture?.SetAlpha(alpha.At(share));
            trail?.Transform.Position = place;
            yield return null;
        }
        GiveBack(icon);
        if (trail == null)
            yield break;
        // The loop ends before it draws a share of 1, so the trail is put on the end point here.
        // It then stops emitting and stays out for waitToRelease, so that its last particles can
        // fade.
        trail.Transform.Position = path.At(1);
        trail.GetComponent<ParticleSystem>()?.Stop();
        yield return Wait.Seconds(waitToRelease);
        GiveBack(trail);
    }

    GameObject? Take(GameObjectPool? pool)
    {
        if (pool == null || pool.Get() is not { } copy)
            return null;
        copy.Transform.SetParent(spawnParent == null ? Transform : spawnParent);
        taken.Add(copy);
        return copy;
    }

    void GiveBack(GameObject? copy)
    {
        // The two null checks differ: the first tests the reference, the last also catches an
        // object that the engine has destroyed. A destroyed one must still leave the list, or the
        // loop in OnDisabled would find it last again and not end.
        if (copy is not null && taken.Remove(copy) && copy != null)
            copy.GetComponent<GameObjectPoolChild>()?.Release();
    }
}
