using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Keeps its object on a target, at once or in eased moves, also when another camera than the main one sees the target.</summary>
public sealed class FollowObject : Component
{
    public Camera? targetCamera;
    public Transform? target;
    public Vector3 offsetTranslation;
    public bool followTranslation = true;
    public bool followRotation;
    public bool followScale;

    /// <summary>Goes back to where it was before its first frame.</summary>
    public bool resetOnDisable;

    /// <summary>Moves only when a target is set.</summary>
    public bool isStatic;

    /// <summary>Keeps the distance, and the ratio of sizes, that it has when a target is set.</summary>
    public bool maintainOffset;

    public Ease ease = Ease.OutQuad;

    /// <summary>Seconds of an eased move; 0 or less snaps.</summary>
    public float easeTime = -1;

    /// <summary>Up to so many seconds more, drawn for each move.</summary>
    public float randomEaseTime;

    bool m_isFirstTargetSet;
    Tween? m_tweenSeq;
    (Vector3 Position, Quaternion Rotation, Vector3 Scale)? stored;
    Quaternion m_targetRot = Quaternion.Identity;
    Vector3 storedOffsetTrans, storedOffsetScale = Vector3.One;

    public void SetTarget(Transform? target, Camera? targetCamera = null)
    {
        this.target = target;
        this.targetCamera = targetCamera;
        m_isFirstTargetSet = true;
        if (target == null)
            return;
        if (maintainOffset)
        {
            storedOffsetTrans = GetTargetPosition(Transform, targetCamera, default) - GetTargetPosition(target, targetCamera, default);
            if (followScale)
                storedOffsetScale = Transform.LocalScale / target.LocalScale;
        }
        UpdateTransformToTarget();
    }

    /// <summary>Where the object goes.</summary>
    public Vector3 GetResultPos() =>
        target == null ? Transform.Position : GetTargetPosition(target, targetCamera, storedOffsetTrans + offsetTranslation);

    /// <summary>The target's place for those whom the main camera sees.</summary>
    public static Vector3 GetTargetPosition(Transform? target, Camera? camera, Vector3 offset)
    {
        var position = GetTargetWorldPos(target);
        if (camera != null && Camera.Main is { } main && main != camera)
            position = new(main.ScreenToWorld(camera.WorldToScreen(new(position.X, position.Y))), position.Z);
        return position + offset;
    }

    /// <summary>A rectangle is followed by its middle.</summary>
    public static Vector3 GetTargetWorldPos(Transform? target) =>
        target == null ? default : target is RectTransform rect ? rect.ToWorld(new(rect.Rect.Center, 0)) : target.Position;

    public void UpdateTransformToTarget()
    {
        if (!Enabled || target == null)
            return;
        if (m_tweenSeq is { IsDone: false } running)
            running.Complete();
        var position = followTranslation ? GetResultPos() : Transform.Position;
        var scale = followScale ? target.LocalScale * storedOffsetScale : Transform.LocalScale;
        bool hasChanged = !MathUtil.NearlyEquals(position, Transform.Position, 1e-9f) || scale != Transform.LocalScale
            || followRotation && target.Rotation != m_targetRot;
        m_targetRot = followRotation ? target.Rotation : m_targetRot;
        target.HasChanged = false;
        if (!hasChanged)
            return;
        if (easeTime > 0)
            MoveTo(position, scale);
        else
            Place(position, followRotation ? m_targetRot : Transform.Rotation, scale);
    }

    /// <summary>Back to where it was before its first frame.</summary>
    public void ResetTransform()
    {
        if (stored is var (position, rotation, scale))
            Place(position, rotation, scale);
    }

    protected override void OnStart()
    {
        stored = (Transform.Position, Transform.Rotation, Transform.LocalScale);
        if (!m_isFirstTargetSet)
            SetTarget(target, targetCamera);
    }

    protected override void OnLateUpdate()
    {
        if (target != null && !isStatic && (target.HasChanged || easeTime <= 0))
            UpdateTransformToTarget();
    }

    protected override void OnDisabled()
    {
        if (resetOnDisable)
            ResetTransform();
    }

    void MoveTo(Vector3 position, Vector3 scale)
    {
        var (fromPosition, fromRotation, fromScale) = (Transform.Position, Transform.Rotation, Transform.LocalScale);
        var rotation = followRotation ? m_targetRot : fromRotation;
        float seconds = easeTime + (randomEaseTime > 0 ? RandomSource.Shared.Range(0, randomEaseTime) : 0);
        m_tweenSeq = Tween.Value(this, 0, 1, seconds, t =>
        {
            float share = Easing.At(ease, t);
            Place(Vector3.Lerp(fromPosition, position, share), Quaternion.Slerp(fromRotation, rotation, share), Vector3.Lerp(fromScale, scale, t));
        }).Ease(Ease.Linear);
    }

    void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (followTranslation)
            Transform.Position = position;
        if (followRotation)
            Transform.Rotation = rotation;
        if (followScale)
            Transform.LocalScale = scale;
    }
}
