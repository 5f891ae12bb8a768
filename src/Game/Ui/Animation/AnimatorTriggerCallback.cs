using Orvane.Engine;
using State = Orvane.Animation.AnimatorTriggerCallback.AnimatorTriggerModel.State;

namespace Orvane.Animation;

/// <summary>
/// Fires triggers one after the other and tells, once for each, when the animator has reached a tagged state.
/// A newer trigger cuts the wait of the one before it short.
/// </summary>
public sealed class AnimatorTriggerCallback : Component
{
    public sealed class AnimatorTriggerModel
    {
        public enum State
        {
            WaitingToStart = 0,
            Started = 1,
            Skipped = 2,
            End = 3,
        }

        public State state;
        public string startTrigger = "";
        public int endAnimatorStateLayer;
        public string endAnimatorStateTag = "";
        public Func<bool>? isSkipCallback;
        public Action<State>? doneCallback;
    }

    public Animator animator = null!;

    readonly List<AnimatorTriggerModel> triggers = [];

    public void StartTriggerNextFrame(
        string startTrigger, int endAnimatorStateLayer, string endAnimatorStateTag, Func<bool>? isSkipCallback, Action<State>? doneCallback)
    {
        triggers.Add(new()
        {
            startTrigger = startTrigger,
            endAnimatorStateLayer = endAnimatorStateLayer,
            endAnimatorStateTag = endAnimatorStateTag,
            isSkipCallback = isSkipCallback,
            doneCallback = doneCallback,
        });
        OrvDebug.Log("[AnimatorTriggerCallback].StartTriggerNextFrame " + startTrigger);
    }

    protected override void OnUpdate()
    {
        if (triggers is not [var first, ..])
            return;
        if (first.state == State.WaitingToStart)
        {
            first.state = State.Started;
            animator.SetTrigger(first.startTrigger);
            OrvDebug.Log("[AnimatorTriggerCallback].Update Triggered " + first.startTrigger);
        }
        else if (animator.CurrentTag(first.endAnimatorStateLayer) == first.endAnimatorStateTag)
            Close(first, State.End, "Done");
        else if (first.isSkipCallback?.Invoke() == true)
            Close(first, State.Skipped, "Skipped");
        else if (triggers.Count > 1)
            Close(first, State.Skipped, "Skipped Because of new Entry");
    }

    void Close(AnimatorTriggerModel model, State state, string how)
    {
        // Out of the queue first: a callback that throws must not be called again in every frame.
        triggers.Remove(model);
        model.state = state;
        model.doneCallback?.Invoke(state);
        OrvDebug.Log($"[AnimatorTriggerCallback].Update {how} {model.startTrigger}");
    }
}
