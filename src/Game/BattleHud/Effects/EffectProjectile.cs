using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;

namespace Orvane;

/// <summary>What a projectile can be aimed at.</summary>
public interface ITargetableEntity
{
    Vector3 GetTargetedPosition();
    Component? GetHealthBar();
    int GetMaxHealth();
    bool IsValidTarget();
}

/// <summary>
/// Waits at its source, is fired, and hits when its time of flight is over. It owns two objects beside its own:
/// what is seen while it waits, and what flies.
/// </summary>
public class EffectProjectile : Effect
{
    /// <summary>It waits at its source as soon as it is switched on, not only when it is played.</summary>
    public bool autoPlay;

    public GameObject idlePrefab = null!;
    public Effect projectilePrefab = null!;

    /// <summary>Otherwise what waited flies along.</summary>
    public bool killIdleOnProjectileFire;

    public Vector3 sourcePosition;
    [NotCopied] public ITargetableEntity? target;
    public float travelTime = 1;
    public string? fireAudioEvent;
    public readonly Signal<ITargetableEntity?> onHit = new();

    [NotCopied] protected GameObject m_idleEffect = null!;
    [NotCopied] protected Effect m_projectileEffect = null!;
    protected bool m_isFired;
    protected float m_timeSinceFire;

    [NotCopied] FrameTask? aiming;

    public Vector3 targetPosition => target?.GetTargetedPosition() ?? Vector3.Zero;

    public override void PlayWithCallback(Action? doneCallback)
    {
        base.PlayWithCallback(doneCallback);
        if (!autoPlay)
            Execute();
    }

    public void Execute()
    {
        m_idleEffect.SetActive(true);
        m_idleEffect.Transform.SetParent(Transform.Parent);
        m_idleEffect.Transform.Position = Transform.Position = sourcePosition;
    }

    public void ResetIdleEffect()
    {
        m_idleEffect.Transform.SetParent(Transform.Parent);
        m_idleEffect.SetActive(false);
    }

    /// <param name="isAoe">One of several: only the first of them sounds.</param>
    public virtual void FireProjectile(ITargetableEntity? target, float delay = 0, bool isAoe = false, bool isFirstAoe = false) =>
        Fire(target, delay, delay, !isAoe || isFirstAoe);

    public virtual void FireProjectileHelper()
    {
        m_projectileEffect.Transform.Position = sourcePosition;
        m_projectileEffect.Play();
        if (killIdleOnProjectileFire)
            ResetIdleEffect();
        else
            m_idleEffect.Transform.SetParent(m_projectileEffect.Transform, keepWorldPlace: true);
        (m_timeSinceFire, m_isFired) = (0, true);
    }

    public void TriggerFireAudio()
    {
        if (!string.IsNullOrEmpty(fireAudioEvent))
            AudioManagerMeta.Play(fireAudioEvent);
    }

    public virtual void OnHit()
    {
        Hit();
        ResetIdleEffect();
        FinishBoth(true);
    }

    public virtual void UpdateTarget(ITargetableEntity? target) => this.target = target;

    /// <summary>Ends it, and nobody hears of it.</summary>
    public void ForceReset()
    {
        Land();
        ResetIdleEffect();
        FinishBoth(false);
    }

    /// <summary>The way from source to target; straight up when they are all but the same.</summary>
    protected (Vector3 Direction, float Distance) Course()
    {
        var way = targetPosition - sourcePosition;
        return way.LengthSquared() < 0.001f ? (Vector3.UnitY, 0) : (Vector3.Normalize(way), way.Length());
    }

    protected void Fire(ITargetableEntity? at, float soundDelay, float delay, bool isHeard)
    {
        target = at;
        if (isHeard)
            Delay(Math.Max(soundDelay, 0), TriggerFireAudio);
        if (delay > 0)
            aiming = Delay(delay, FireProjectileHelper);
        else
            FireProjectileHelper();
    }

    protected void Hit()
    {
        Land();
        onHit.Raise(target);
    }

    protected void FinishBoth(bool sendCallback)
    {
        if (m_projectileEffect != null)
            m_projectileEffect._InternalFinish(sendCallback);
        _InternalFinish(sendCallback);
    }

    protected override void OnCreated()
    {
        m_idleEffect = idlePrefab.Copy(Transform.Parent);
        ResetIdleEffect();
        m_projectileEffect = projectilePrefab.GameObject.Copy(Transform.Parent).GetComponent<Effect>()!;
        base.OnCreated();
    }

    protected override void OnStart() => m_projectileEffect.Transform.SetParent(Transform.Parent, keepWorldPlace: true);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (autoPlay)
            Execute();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Land();
    }

    protected override void OnDestroyed()
    {
        if (m_idleEffect != null)
            m_idleEffect.Destroy();
        if (m_projectileEffect != null)
            m_projectileEffect.GameObject.Destroy();
    }

    protected override void OnUpdate()
    {
        if (!m_isFired || Time.Delta == 0)
            return;
        m_timeSinceFire += Time.Delta;
        if (!isFinished && m_timeSinceFire > travelTime)
            OnHit();
        // A hit finishes it, now or later; the usual rule would do so a second time.
        else
            base.OnUpdate();
    }

    void Land()
    {
        aiming?.Stop();
        (m_timeSinceFire, m_isFired) = (0, false);
    }
}
