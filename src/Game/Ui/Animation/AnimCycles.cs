using Orvane.Engine;

namespace Orvane;

/// <summary>Starts a looping clip at a place of chance, so that neighbours don't move in step. Add it after the animator.</summary>
public sealed class AnimRandomCycleOffset : Component
{
    public string cycleOffsetParam = "CYCLE_OFFSET";

    protected override void OnEnabled()
    {
        if (GetComponent<Animator>() is { } animator && animator.Has(cycleOffsetParam, AnimatorParameter.Float))
            animator.SetFloat(cycleOffsetParam, RandomSource.Shared.Value());
    }
}

/// <summary>Has a state play at a pace of chance each time that it is entered.</summary>
public sealed class AnimRandomSpeed
{
    public float defaultSpeed = 1;
    public float minSpeed = 1;
    public float maxSpeed = 1;

    public void AttachTo(AnimatorState state)
    {
        state.Entered += owner => owner.GetComponent<Animator>()?.Speed = defaultSpeed * RandomSource.Shared.Range(minSpeed, maxSpeed);
        state.Left += owner => owner.GetComponent<Animator>()?.Speed = defaultSpeed;
    }
}

/// <summary>Has all that enter a looping state move in step, whenever they came. The state takes the parameter as its offset.</summary>
public sealed class AnimSync
{
    public string cycleParam = "CYCLE_OFFSET";

    public static float GetCurrentTime(float stateLength) => stateLength > 0 ? (float)(Time.Now % stateLength / stateLength) : 0;

    public void AttachTo(AnimatorState state, int layerIndex = 0) => state.Entered += owner =>
    {
        if (owner.GetComponent<Animator>() is { } animator)
            SetCycleParam(animator, animator.CurrentLength(layerIndex));
    };

    public void SetCycleParam(Animator animator, float stateLength)
    {
        if (animator.Has(cycleParam, AnimatorParameter.Float))
            animator.SetFloat(cycleParam, GetCurrentTime(stateLength));
        else
            OrvDebug.LogWarning($"[AnimSync].OnStateEnter: Cycle offset parameter [{cycleParam}] not found on {animator.Name}", animator);
    }
}
