/*
 * Runs one hint at a time, a tap or a hold, by placing the hand and setting the animator's
 * parameters. TapPos and AimToShoot first call Stop, which clears what the last hint left behind.
 * A tap goes through Begin, at once or after a delay, to ShowTap, which OnLateUpdate repeats while
 * there is a transform to follow. A hold is watched by WatchPlayer instead, and ends when the game
 * leaves battle.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.Mordrel;

/// <summary>
/// The hand that shows where to press. It comes from the middle of the screen, so that it never hangs over an edge;
/// as a hint to hold, it gets out of the way while the player tries.
/// </summary>
public sealed class TutorialPointer : Component
{
    /// <summary>
    /// The numbers go to the animator as "Orientation" and pick the arm's angle there. Default lets
    /// QuarterOf choose by position.
    /// </summary>
    public enum PointOrientation
    {
        Default = 0,
        TopLeft = 1,
        TopRight = 2,
        BotLeft = 3,
        BotRight = 4,
    }

    /// <summary>
    /// A tap that still waits for its delay counts as Off, so OnLateUpdate cannot show it early.
    /// </summary>
    public enum State
    {
        Off = 0,
        Tap = 1,
        AimToShoot = 2,
    }

    public Transform pointerTransform = null!;

    /// <summary>Hears "IsVisible", "Orientation", "Tap" and "HoldToAim".</summary>
    public Animator pointerAnim = null!;

    /// <summary>Seconds after a release until the hint to hold comes back.</summary>
    public float showAgainTime = 5;

    /// <summary>The quarters of the screen, in the world.</summary>
    public Rect topLeft, topRight, botLeft, botRight;

    [NotCopied] GameStateManager? states;
    [NotCopied] FrameTask? showing;
    Vector2 m_tapPos, m_followOffset;
    PointOrientation m_orient;
    State m_state;
    bool m_isStoppedInternal;
    /// <summary>
    /// Null while no countdown runs, which also makes the comparison in WatchPlayer false.
    /// </summary>
    double? m_waitStartTime;
    Transform? m_toFollow;

    public void TapPos(Vector2 position, PointOrientation orient = PointOrientation.Default, float delay = 0)
    {
        Stop();
        m_tapPos = position;
        Begin(orient, delay);
    }

    /// <summary>Stays on something that may move.</summary>
    public void TapPos(Transform transform, Vector2 offset = default, float delay = 0, PointOrientation orient = PointOrientation.Default)
    {
        // Must come before the assignment, since Stop clears m_toFollow.
        Stop();
        (m_toFollow, m_followOffset) = (transform, offset);
        Begin(orient, delay);
    }

    public void AimToShoot(Vector2 position)
    {
        Stop();
        pointerTransform.Position = new(position, 0);
        pointerAnim.SetBool("IsVisible", true);
        pointerAnim.SetTrigger("HoldToAim");
        m_state = State.AimToShoot;
    }

    public void Stop()
    {
        pointerAnim.SetBool("IsVisible", false);
        showing?.Stop();
        (m_state, m_orient, m_toFollow, m_isStoppedInternal, m_waitStartTime) = (State.Off, PointOrientation.Default, null, false, null);
    }

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState)
    {
        if (IsActiveAndEnabled)
            UpdateLayer(newGameState);
    }

    protected override void OnCreated()
    {
        // Kept so that OnDestroyed unsubscribes from the same manager.
        states = GameStateManager.instance;
        states?.onGameStateChanged += OnGameStateChanged;
        UpdateLayer(states?.GetGameState() ?? GameState.Invalid);
    }

    protected override void OnDestroyed() => states?.onGameStateChanged -= OnGameStateChanged;

    // Late, so that it does not trail a frame behind what it points at.
    protected override void OnLateUpdate()
    {
        if (m_state == State.AimToShoot)
            WatchPlayer();
        else if (m_state == State.Tap && m_toFollow != null)
            ShowTap();
    }

    void UpdateLayer(GameState state)
    {
        // Only the hold hint is bound to battle; a tap stays and merely changes layer.
        if (state != GameState.Battle && m_state == State.AimToShoot)
            Stop();
        else
            pointerTransform.GameObject.SetLayerBelow(state == GameState.Battle ? Layer.GameContent : Layer.Notifications);
    }

    void Begin(PointOrientation orient, float delay)
    {
        m_orient = orient;
        if (delay > 0)
            showing = Delay(delay, ShowTap);
        else
            ShowTap();
    }

    void ShowTap()
    {
        // Read anew at each call, so a delayed tap appears where its target is by then.
        if (m_toFollow != null)
        {
            var place = FollowObject.GetTargetPosition(m_toFollow, null, new(m_followOffset, 0));
            m_tapPos = new(place.X, place.Y);
        }
        pointerTransform.Position = new(m_tapPos, 0);
        pointerAnim.SetInt("Orientation", (int)(m_orient == PointOrientation.Default ? QuarterOf(m_tapPos) : m_orient));
        pointerAnim.SetBool("IsVisible", true);
        // Only on the first call of a hint: while following, this runs each frame and would set
        // the trigger again each time.
        if (m_state != State.Tap)
            pointerAnim.SetTrigger("Tap");
        m_state = State.Tap;
    }

    /// <summary>
    /// The first area that contains the place wins: (-300, 200) gives TopLeft. Outside all four it
    /// stays Default, which has an angle of its own.
    /// </summary>
    PointOrientation QuarterOf(Vector2 place) =>
        topLeft.Contains(place) ? PointOrientation.TopLeft
        : topRight.Contains(place) ? PointOrientation.TopRight
        : botLeft.Contains(place) ? PointOrientation.BotLeft
        : botRight.Contains(place) ? PointOrientation.BotRight
        : PointOrientation.Default;

    void WatchPlayer()
    {
        if (RawInput.PrimaryWentDown)
        {
            // Hides without Stop, because m_state must remain AimToShoot for the watching to go
            // on. A new press also drops a running countdown.
            pointerAnim.SetBool("IsVisible", false);
            (m_isStoppedInternal, m_waitStartTime) = (true, null);
        }
        if (m_isStoppedInternal && RawInput.PrimaryWentUp)
            m_waitStartTime ??= Time.Now;
        // With 5 seconds and a release at 12, the hint returns on the first frame past 17.
        // AimToShoot resets the countdown through Stop, so this fires once per wait.
        if (Time.Now - m_waitStartTime > showAgainTime)
            AimToShoot(new(pointerTransform.Position.X, pointerTransform.Position.Y));
    }
}
