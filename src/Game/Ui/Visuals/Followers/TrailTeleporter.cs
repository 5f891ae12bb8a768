using System.Collections;
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Keeps a trail from drawing a streak when its object jumps: the old trail stays behind to fade, and a new one begins.
/// The pool lies on or below the object that moves.
/// </summary>
public sealed class TrailTeleporter : Component, IUnloadable
{
    public int maxSpawnCount = 5;

    /// <summary>A way longer than this in one frame is a jump.</summary>
    public float distanceThreshold = 10;

    /// <summary>How far a trail that was left behind flies on.</summary>
    public float distanceAfterTeleport;
    public GameObjectPool trailPool = null!;

    [NotCopied] Transform? m_trail;
    [NotCopied] FrameTask? coasting;
    Vector3 m_velocity, m_lastPos;

    public void Init()
    {
        m_trail = trailPool.Get()?.Transform;
        m_trail?.LocalPosition = Vector3.Zero;
        (m_lastPos, m_velocity) = (m_trail?.Position ?? Vector3.Zero, Vector3.Zero);
    }

    public void Teleport(Vector3 oldPos, Vector3 newPos)
    {
        if (trailPool.inUseCount > maxSpawnCount)
        {
            OrvDebug.LogWarning("[TrailTeleporter] Spawning too many!!", this);
            return;
        }
        if (m_trail is not { } left || trailPool.Get() is not { } fresh)
            return;
        left.SetParent(null, keepWorldPlace: true);
        left.Position = oldPos;
        m_trail = fresh.Transform;
        m_trail.Position = newPos;
        if (distanceAfterTeleport <= 0 || m_velocity == Vector3.Zero)
            return;
        coasting?.Stop();
        coasting = StartTask(MoveTrail(left, m_velocity, distanceAfterTeleport));
    }

    public IEnumerator MoveTrail(Transform trail, Vector3 velocity, float distance)
    {
        for (float moved = 0; moved < distance && trail != null; moved += velocity.Length() * Time.Delta)
        {
            trail.Position += velocity * Time.Delta;
            yield return null;
        }
    }

    public void Unload()
    {
        coasting?.Stop();
        m_trail = null;
        if (trailPool == null)
            return;
        // Those left behind come home too, or they would outlive their pool.
        foreach (var trail in trailPool.GetActiveObjects())
            trail.Transform.SetParent(trailPool.Transform);
        trailPool.ReleaseAll();
    }

    protected override void OnDisabled() => Unload();

    protected override void OnLateUpdate()
    {
        if (m_trail == null)
            Init();
        if (m_trail == null)
            return;
        var place = m_trail.Position;
        if (Vector3.DistanceSquared(place, m_lastPos) > distanceThreshold * distanceThreshold)
            Teleport(m_lastPos, place);
        else if (Time.Delta > 0)
            m_velocity = (place - m_lastPos) / Time.Delta;
        m_lastPos = place;
    }
}
