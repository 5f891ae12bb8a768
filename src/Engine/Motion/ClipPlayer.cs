namespace Orvane.Engine;

/// <summary>
/// Plays clips by name, one after the other, for what needs no ways between its states: the clips are the states of
/// its object's animator.
/// </summary>
public sealed class ClipPlayer : Component
{
    readonly List<string> queued = [];

    Animator Animator => field ??= GetComponent<Animator>()!;

    /// <summary>At once, and in place of all that were waiting.</summary>
    public void Play(string clip)
    {
        queued.Clear();
        Animator.Play(clip);
    }

    /// <summary>When those before it have been played through.</summary>
    public void PlayQueued(string clip) => queued.Add(clip);

    public bool IsPlaying(string clip) => Animator.CurrentState() == clip;

    protected override void OnUpdate()
    {
        if (queued.Count == 0 || Animator.CurrentProgress() < 1)
            return;
        Animator.Play(queued[0]);
        queued.RemoveAt(0);
    }
}
