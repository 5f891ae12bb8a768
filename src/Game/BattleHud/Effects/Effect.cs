using Orvane.Engine;

namespace Orvane;

/// <summary>
/// The base of short-lived visual effects: one plays, finishes, tells whoever waits, and goes. While it blocks,
/// the game waits for it, but never longer than ten seconds.
/// </summary>
public class Effect : Component
{
    public enum FinishAction
    {
        None = 0,
        Disable = 1,
        Destroy = 2,
        Deactivate = 3,
    }

    const float LongestBlock = 10;

    /// <summary>Switched off, it sleeps until it is played.</summary>
    public bool enableOnAwake = true;
    public bool playOnEnable;

    /// <summary>Seconds of real time before that.</summary>
    public float playOnEnableDelay;
    public FinishAction finishAction = FinishAction.Destroy;

    /// <summary>Above 0: it finishes by itself after so many seconds.</summary>
    public float minLifeTime = -1;
    public bool blockUntilFinish;

    /// <summary>Above 0: it blocks for at least so many seconds.</summary>
    public float minBlockTime = -1;

    /// <summary>Who asked for this effect.</summary>
    public GameObject? spawner;

    /// <summary>Seconds of game time since it was last played.</summary>
    protected float timeSinceEnable;

    bool m_isPlaying, prevIsFinished;
    float timeSinceBlock;
    [NotCopied] Action? doneCallback;

    public Signal<Effect> onPlay { get; } = new();
    public Signal<Effect> onFinish { get; } = new();

    public bool isFinished { get; set; }

    public virtual void Play() => PlayWithCallback(null);

    /// <summary>One that plays already goes on, and the callback is never called.</summary>
    public virtual void PlayWithCallback(Action? doneCallback)
    {
        if (m_isPlaying)
            return;
        // First of all, so that waking up does not start it a second time.
        m_isPlaying = true;
        if (finishAction == FinishAction.Deactivate)
            GameObject.SetActive(true);
        Enabled = true;
        prevIsFinished = isFinished = false;
        this.doneCallback = doneCallback;
        timeSinceBlock = timeSinceEnable = 0;
        if (minBlockTime > 0 || blockUntilFinish)
            Block();
        onPlay.Raise(this);
    }

    public void PlayWithDelay(float delay)
    {
        if (delay > 0)
            Tween.Call(delay, Play, this).Unscaled();
        else
            Play();
    }

    public void Finish() => _InternalFinish(true);

    /// <summary>Without <paramref name="sendCallback"/> nobody hears of it.</summary>
    public void _InternalFinish(bool sendCallback)
    {
        m_isPlaying = false;
        // Both, or the next frame would take it for news and finish a second time.
        prevIsFinished = isFinished = true;
        OnFinish();
        if (blockUntilFinish && timeSinceBlock > minBlockTime)
            Unblock();
        if (finishAction == FinishAction.Destroy)
            GameObject.Destroy();
        else if (finishAction == FinishAction.Disable && timeSinceEnable > minLifeTime)
            Enabled = false;
        var callback = doneCallback;
        doneCallback = null;
        if (sendCallback)
        {
            callback?.Invoke();
            onFinish.Raise(this);
        }
        // Whoever heard of it may have started it again.
        if (finishAction == FinishAction.Deactivate && !m_isPlaying)
            GameObject.SetActive(false);
    }

    public virtual void Block()
    {
        timeSinceBlock = 0;
        EffectManager.BlockEffect(this);
    }

    public void BlockUntilFinish()
    {
        blockUntilFinish = true;
        Block();
    }

    /// <summary>A negative duration leaves the end to others.</summary>
    public void BlockWithDuration(float duration)
    {
        EffectManager.BlockEffect(this);
        if (duration >= 0)
            Delay(duration, Unblock);
    }

    public void Unblock() => EffectManager.UnblockEffect(this);

    public bool IsBlocking() => EffectManager.IsEffectBlocking(this);

    public bool IsPlaying() => m_isPlaying;

    public bool IsFinished()
    {
        if (!Enabled)
            return true;
        if (minLifeTime <= 0 || timeSinceEnable <= minLifeTime)
            return isFinished;
        bool mustBlock = IsBlocking() && !blockUntilFinish && timeSinceBlock <= minBlockTime;
        return !mustBlock;
    }

    /// <summary>First thing when it finishes.</summary>
    protected virtual void OnFinish() { }

    protected override void OnCreated()
    {
        if (enableOnAwake || m_isPlaying)
            return;
        Enabled = false;
        if (finishAction == FinishAction.Deactivate)
            GameObject.SetActive(false);
    }

    protected override void OnEnabled()
    {
        if (playOnEnable && !m_isPlaying)
            PlayWithDelay(playOnEnableDelay);
    }

    protected override void OnDisabled() => Unblock();

    protected override void OnUpdate()
    {
        timeSinceEnable += Time.Delta;
        timeSinceBlock += Time.Delta;
        bool isTooLong = timeSinceBlock > LongestBlock;
        if (IsBlocking() && (isTooLong || !blockUntilFinish && timeSinceBlock > minBlockTime))
        {
            if (isTooLong)
                Log.Error("[Effect] Effect blocking for more than 10 seconds! " + Name, this);
            Unblock();
        }
        if (!prevIsFinished && IsFinished())
            _InternalFinish(true);
        prevIsFinished = isFinished;
    }
}
