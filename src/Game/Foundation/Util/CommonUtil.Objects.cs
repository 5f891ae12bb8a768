using System.Numerics;
using Orvane.Engine;

namespace Orvane.Util;

public static partial class CommonUtil
{
    /// <summary>What sprites are drawn with when nobody asks for more.</summary>
    public static Material DefaultSpriteMaterial => field ??= new("Sprites/Default");

    /// <summary>All who are there now go at the end of the frame.</summary>
    public static void DestroyChildren(Transform transform)
    {
        foreach (var child in transform.Children)
            child.GameObject.Destroy();
    }

    public static void DestroyObjectWithDelay(GameObject toDestroy, float delay)
    {
        if (delay > 0)
            toDestroy.AddComponent<DestroyObject>(timer => (timer.objectToDestroy, timer.delay) = (toDestroy, delay));
        else
            toDestroy.Destroy();
    }

    /// <summary>Lets an object go together with another; at once without one.</summary>
    public static DestroyObject? DestroyObjectWithTarget(GameObject toDestroy, GameObject? targetObject)
    {
        if (targetObject != null)
            return targetObject.AddComponent<DestroyObject>(tie => tie.objectToDestroy = toDestroy);
        toDestroy.Destroy();
        return null;
    }

    /// <param name="isMultiFollow">Adds another follower to those that the object has.</param>
    public static FollowObject SetFollowObject(GameObject sourceObject, Transform? targetTransform,
        bool maintainOffset = false, bool isMultiFollow = false, Camera? targetCamera = null)
    {
        var follower = isMultiFollow ? sourceObject.AddComponent<FollowObject>() : sourceObject.GetOrAddComponent<FollowObject>();
        follower.Enabled = true;
        follower.maintainOffset = maintainOffset;
        follower.SetTarget(targetTransform, targetCamera);
        return follower;
    }

    /// <summary>False when it followed nobody.</summary>
    public static bool RemoveFollow(GameObject obj)
    {
        if (obj.GetComponent<FollowObject>() is not { } follower)
            return false;
        follower.Enabled = false;
        return true;
    }

    /// <summary>Turns an object the shortest way until one of its own directions points where it should in the world.</summary>
    public static void MatchRotation(Transform transform, Vector3 localVecToMatch, Vector3 targetWorldVec) =>
        transform.Rotation = Quaternion.Normalize(
            Transform.TurnBetween(Vector3.Transform(localVecToMatch, transform.Rotation), targetWorldVec) * transform.Rotation);

    /// <summary>Lets an event no longer reach listeners of these kinds.</summary>
    public static void DisableCallbacksOfTargetTypes<T>(SignalBase<T>? evt, params ReadOnlySpan<Type> types) where T : Delegate
    {
        for (int i = 0; i < evt?.Count; i++)
            foreach (var type in types)
                if (evt.TargetOf(i) is { } target && IsSubClass(type, target.GetType()))
                    evt.SwitchOff(i);
    }

    /// <summary>Switches listeners of one kind off and hands out each, while the caller walks through them.</summary>
    public static IEnumerable<TTarget> DisableCallbacksOfTargetType<TTarget, T>(SignalBase<T>? evt) where T : Delegate
    {
        for (int i = 0; i < evt?.Count; i++)
        {
            if (evt.TargetOf(i) is not TTarget target)
                continue;
            evt.SwitchOff(i);
            yield return target;
        }
    }

    /// <summary>The names from the topmost parent down to the object.</summary>
    public static string? GetHierarchyString(GameObject? obj)
    {
        if (obj == null)
            return null;
        string path = obj.Name;
        for (var above = obj.Transform.Parent; above is not null; above = above.Parent)
            path = $"{above.Name} -> {path}";
        return path;
    }

    /// <summary>Puts particles and number texts of an object to sleep, inactive ones too, or wakes them.</summary>
    public static void SetSleepingOnChildObjects(GameObject gameObject, bool value)
    {
        var particles = ListPool<ParticleSystem>.Get();
        gameObject.GetComponentsInChildren(particles, includeInactive: true);
        foreach (var system in particles)
            system.IsSleeping = value;
        ListPool<ParticleSystem>.Release(particles);

        var sleepers = ListPool<ISleeper>.Get();
        gameObject.GetComponentsInChildren(sleepers, includeInactive: true);
        foreach (var sleeper in sleepers)
            sleeper.isSleeping = value;
        ListPool<ISleeper>.Release(sleepers);
    }
}
