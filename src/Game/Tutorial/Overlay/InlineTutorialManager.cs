/*
 * Shows and clears the hand, arrows, frames, spotlight and speech bubbles of a lesson. The hand is
 * a single object that PlacePointer moves into a host, while arrows and frames come from pools and
 * go back together. OnUpdate runs down the time of the arrows. OnLateUpdate fades the layer out
 * and pauses its bubbles while another screen has precedence, and brings them back afterwards.
 * ResetAll clears everything at once.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona;

/// <summary>The layer above lobby and battle that carries all a lesson shows: the hand, arrows, frames, the spotlight and two speech bubbles.</summary>
public sealed partial class InlineTutorialManager : Component
{
    public const string PointerHostTag = "TutorialPointerCanvas";

    const float AsideTime = 0.15f;

    public Canvas tutorialCanvas = null!;
    public CanvasGroup everything = null!;

    /// <summary>A battle's lesson hangs its own things here.</summary>
    public RectTransform contentRect = null!;

    public UnitSpeechBubble fullFigureSpeechBubble = null!;
    public SpeechBubble headSpeechBubble = null!;
    public Spotlight spotlight = null!;
    public OrvAssetPrefab pointerPrefab = null!;
    public UIWidget arrowWidget = null!, highlightWidget = null!;
    public UIObjectPool arrowPool = null!, highlightPool = null!;

    [NotCopied] TutorialPointer? m_pointer;
    /// <summary>
    /// The running MoveInto task. There is at most one, since PlacePointer stops the old one first.
    /// </summary>
    [NotCopied] FrameTask? hostWait;
    [NotCopied] GameStateManager? states;
    /// <summary>
    /// Null means no time limit: subtracting from null leaves null, and null &lt;= 0 is false, so
    /// OnUpdate leaves the arrows alone.
    /// </summary>
    float? arrowTimeRemaining;

    /// <summary>A battle's lesson gives way to every screen, one in the lobby only to messages.</summary>
    public bool IsOverBattle { get; set; }

    /// <summary>The player holds a hero, and reads about it.</summary>
    public bool IsHeroHeld { get; set; }

    /// <summary>Something else wants the player first. Meanwhile nothing of the lesson is seen, and no tap takes a line away unread.</summary>
    public bool IsAside { get; private set; }

    /// <summary>Made anew if it went with the screen that it was put into.</summary>
    public TutorialPointer pointer => m_pointer != null ? m_pointer
        : m_pointer = UIUtil.CreateUI(pointerPrefab.GetPrefab<TutorialPointer>()!, Transform);

    public void TapPos(Vector2 pos, float delay = 0)
    {
        PlacePointer(FindHost());
        pointer.TapPos(pos, default, delay);
    }

    public void TapPos(Transform tr, Vector2 offset = default, float delay = 0, Transform? parent = null, TutorialPointer.PointOrientation orient = default)
    {
        // The first that exists wins: the given parent, the tagged host, the canvas around the
        // target, and last this layer itself.
        PlacePointer(parent ?? FindHost() ?? (tr as RectTransform)?.GameObject.GetComponentInParent<Canvas>()?.Transform ?? Transform);
        pointer.TapPos(tr, offset, delay, orient);
    }

    public void StopTapping()
    {
        // Asks the field, since the property would create a hand only to stop it.
        if (m_pointer != null)
            m_pointer.Stop();
    }

    /// <summary>The hand has its own size in any host.</summary>
    public void ResetPointerScale()
    {
        pointer.Enabled = true;
        var (hand, world) = (pointer.Transform, pointer.Transform.LocalToWorld);
        // Dividing by the world scale brings it to 1. In a host scaled to 0.5, a hand with local
        // scale 1 gets local scale 2. A scale of zero or less is replaced by 1, which avoids a
        // division by zero.
        hand.LocalScale /= new Vector3(world.M11 > 0 ? world.M11 : 1, world.M22 > 0 ? world.M22 : 1, 1);
    }

    /// <param name="rotation">In degrees; at 0 it points up.</param>
    public void PointToPos(Vector2 pos, float? timeToStop = null, float rotation = 0)
    {
        var arrow = TakeArrow(timeToStop, rotation);
        // A pooled arrow may still follow an earlier target, which would pull it away from the
        // position set next.
        arrow.SetTarget(null);
        arrow.Transform.Position = new(pos, 0);
    }

    public void SetArrowFollow(Transform target, bool isBottom, float? timeToStop = null, Camera? cam = null)
    {
        var arrow = TakeArrow(timeToStop, isBottom ? 0 : 180);
        // Moves the tip from the target's centre to its edge. For a height of 100 the offset is
        // -50 with the arrow pointing up from below, or 50 with it turned by 180 degrees above. A
        // target without a rect gets no offset.
        arrow.offsetTranslation = new(0, target is RectTransform rect ? rect.WorldRect.Size.Y / (isBottom ? -2 : 2) : 0, 0);
        arrow.SetTarget(target, cam);
    }

    public void StopPointing()
    {
        // Cleared so that OnUpdate does not stop the arrows again in each later frame.
        arrowTimeRemaining = null;
        arrowPool.ReleaseAll();
        arrowWidget.Hide();
    }

    /// <summary>Each call adds a frame; the spotlight goes to the newest.</summary>
    public void DisplayHighlight(RectTransform target, float leftMargin = 0, float rightMargin = 0, float topMargin = 0, float botMargin = 0)
    {
        highlightWidget.Display();
        var frame = highlightPool.Get<FollowRectTransform>()!;
        (frame.leftMargin, frame.rightMargin, frame.topMargin, frame.botMargin) = (leftMargin, rightMargin, topMargin, botMargin);
        frame.SetTarget(target);
        // Puts the frame in place at once, before the spotlight is given its rect.
        frame.UpdateTransform(true);
        spotlight.ShineOn(frame.GameObject.Rect);
    }

    public void HideHighlight()
    {
        highlightPool.ReleaseAll();
        highlightWidget.Hide();
    }

    public UnitSpeechBubble GetFullFigureSpeechBubble() => fullFigureSpeechBubble;

    public SpeechBubble GetHeadSpeechBubble() => headSpeechBubble;

    public UnitSpeechBubble ShowFullFigureSpeechBubble(string unitTemplateId, FloatMessage.Message[] messages, UnitSpeechBubble.Position position)
    {
        fullFigureSpeechBubble.Initialize(unitTemplateId, position, true);
        fullFigureSpeechBubble.Display(messages);
        return fullFigureSpeechBubble;
    }

    public IEnumerator ShowDialogSequence(DialogSequence sequence)
    {
        // Each turn waits until the bubble is hidden, because all turns share the same bubble. A
        // missing sequence ends at once.
        foreach (var turn in sequence.dialogSequence ?? [])
            yield return ShowFullFigureSpeechBubble(turn.unitTemplateId, turn.messages, turn.position).WaitUntilHidden();
    }

    public void ResetAll()
    {
        StopPointing();
        StopTapping();
        fullFigureSpeechBubble.ForceHide();
        headSpeechBubble.ForceHide();
        HideHighlight();
        spotlight.ShineOn(null);
    }

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState) => headSpeechBubble.ResetPosition();

    protected override void OnStart()
    {
        tutorialCanvas.WorldCamera = MetaUIManager.instance?.metaCamera;
        // Hiding a widget by any route also returns its marks to the pool, so old ones do not come
        // back at the next display.
        arrowWidget.onHide.Add(arrowPool.ReleaseAll);
        highlightWidget.onHide.Add(highlightPool.ReleaseAll);
    }

    protected override void OnEnabled()
    {
        states = GameStateManager.instance;
        states?.onGameStateChanged += OnGameStateChanged;
    }

    protected override void OnDisabled()
    {
        states?.onGameStateChanged -= OnGameStateChanged;
        // A hand still waiting for its host is not moved once the layer is off.
        hostWait?.Stop();
    }

    protected override void OnUpdate()
    {
        // One time serves all arrows, and when it runs out they go together.
        if ((arrowTimeRemaining -= Time.Delta) <= 0)
            StopPointing();
    }

    /// <summary>
    /// A full fade takes 0.15 seconds of unscaled time, so it also runs while the game is paused: a
    /// frame of 0.03 seconds changes the alpha by 0.2. Loading sets it to 0 at once, and the layer
    /// fades in again afterwards.
    /// </summary>
    protected override void OnLateUpdate()
    {
        var front = UIOverlayController.instance?.GetFrontOverlay();
        // A generic dialog always has precedence; any other overlay or a held hero has it only
        // over a battle. StepAside is called just on a change, so bubbles are not paused anew in
        // each frame.
        if (IsAside != (front is UIDialogGeneric || IsOverBattle && (front != null || IsHeroHeld)))
            StepAside(!IsAside);
        // What was just pressed is gone with the curtain, and so is the hand on it.
        everything.Alpha = states?.isLoading == true ? 0
            : Math.Clamp(everything.Alpha + (IsAside ? -1 : 1) * Time.UnscaledDelta / AsideTime, 0, 1);
    }

    static Transform? FindHost()
    {
        List<GameObject> hosts = [];
        Scenes.FindByTag(PointerHostTag, hosts);
        return hosts is [var first, ..] ? first.Transform : null;
    }

    void StepAside(bool isAside)
    {
        (IsAside, everything.BlocksRaycasts) = (isAside, !isAside);
        List<FloatMessage> bubbles = [];
        GameObject.GetComponentsInChildren(bubbles);
        bubbles.ForEach(isAside ? static bubble => bubble.Pause() : static bubble => bubble.Unpause());
    }

    FollowObject TakeArrow(float? timeToStop, float angle)
    {
        // The new time replaces that of arrows already shown. If one was given 3 seconds and the
        // next gets null, both stay until StopPointing.
        arrowWidget.Display();
        arrowTimeRemaining = timeToStop;
        var arrow = arrowPool.Get()!.GetOrAddComponent<FollowObject>();
        arrow.Transform.LocalAngle = angle;
        return arrow;
    }

    /// <summary>
    /// An older move is stopped first, or it could later pull the hand into the wrong host. With no
    /// host the hand stays where it is.
    /// </summary>
    void PlacePointer(Transform? host)
    {
        hostWait?.Stop();
        if (host != null)
            hostWait = StartTask(MoveInto(host));
    }

    IEnumerator MoveInto(Transform host)
    {
        // An inactive host is waited for, and one destroyed meanwhile ends the task without
        // touching the hand.
        while (host != null && !host.GameObject.IsActive)
            yield return null;
        if (host == null)
            yield break;
        pointer.Transform.SetParent(host);
        pointer.Transform.SetAsLastSibling();
        // Has to follow SetParent, because the world scale depends on the new host.
        ResetPointerScale();
    }
}
