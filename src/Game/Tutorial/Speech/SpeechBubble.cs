/*
 * Places two kinds of speech bubble and tells their animators which way to lie. SpeechBubble takes
 * a fixed position or a transform to follow; its setters end in SetSpeechBubblePosition, which
 * moves the tip and picks the tail's corner. BattleUnitSpeechBubble keeps a unit's side, index and
 * position and applies them itself. Both repeat the placing in OnPreNextMessage, which
 * FloatMessage calls before it shows a line, so a change made between lines isn't missed.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.UI.MetaUI;

/// <summary>A speech bubble that can be put anywhere, or follow something. Its place is the tip of its tail.</summary>
public sealed class SpeechBubble : FloatMessage
{
    /// <summary>The corner at which the tail is.</summary>
    public enum PointerDirection { Default = 0, TopLeft = 1, TopRight = 2, BotLeft = 3, BotRight = 4 }

    public Transform speechBubbleTransform = null!;

    /// <summary>Hears "IsTop" and "IsLeft".</summary>
    public Animator speechBubbleAnim = null!;

    /// <summary>Parts of the world; without a direction, the one that holds the bubble chooses the tail's corner.</summary>
    public Rect topLeft, topRight, botLeft, botRight;

    [NotCopied] Transform? m_followTransform;
    [NotCopied] Camera? followCamera;
    /// <summary>
    /// m_initPos is where the bubble stood at Init or at the first placing, and it serves when
    /// there is neither a position nor a transform to follow.
    /// </summary>
    Vector2? m_initPos, m_pos;
    Vector2 m_positionOffset, m_extraOffset;
    PointerDirection m_pointerDir;

    /// <summary>Added to every place that it is given.</summary>
    public Vector2 positionOffset
    {
        get => m_positionOffset;
        set
        {
            m_positionOffset = value;
            SetSpeechBubblePosition();
        }
    }

    public void Init() => m_initPos = speechBubbleTransform.Position.AsVector2();

    public void SetPosition(Vector2 position, Vector2 offset = default) => Put(position, null, offset);

    public void SetFollowTransform(Transform toFollow, Vector2 offset = default, Camera? targetCamera = null)
    {
        followCamera = targetCamera;
        Put(null, toFollow, offset);
    }

    /// <summary>
    /// Replaces only the extra offset; the position or followed transform stays.
    /// </summary>
    public void SetPositionOffset(Vector2 offset) => Put(m_pos, m_followTransform, offset);

    public void ResetPosition() => Put(null, null, default);

    public void SetArrowPosition(PointerDirection arrowPosition)
    {
        m_pointerDir = arrowPosition;
        SetSpeechBubblePosition();
    }

    public void SetSpeechBubblePosition(Camera? targetCamera = null)
    {
        if (m_initPos == null)
            Init();
        // A call without a camera keeps the last one, as the calls from OnUpdate and the offset
        // setter rely on.
        followCamera = targetCamera ?? followCamera;
        var given = m_followTransform != null ? FollowObject.GetTargetPosition(m_followTransform, followCamera, default).AsVector2() : m_pos;
        // The plus binds before the ??, so positionOffset applies to a given place and not to the
        // initial one. Given (100, 50), positionOffset (0, 20) and extra offset (5, 0), the result
        // is (105, 70); with nothing given and an initial (10, 10), it is (15, 10).
        var place = (given + m_positionOffset ?? m_initPos!.Value) + m_extraOffset;
        speechBubbleTransform.MoveInPlane(place);
        var corner = m_pointerDir == PointerDirection.Default ? CornerAt(place) : m_pointerDir;
        // Without a corner, the animator keeps the side it had.
        if (!speechBubbleAnim.IsInitialized || corner == PointerDirection.Default)
            return;
        speechBubbleAnim.SetBool("IsTop", corner is PointerDirection.TopLeft or PointerDirection.TopRight);
        speechBubbleAnim.SetBool("IsLeft", corner is PointerDirection.TopLeft or PointerDirection.BotLeft);
    }

    protected override void OnPreNextMessage() => SetSpeechBubblePosition();

    protected override void OnUpdate()
    {
        // The base call has to stay: it starts waiting lines and reads taps.
        base.OnUpdate();
        if (m_followTransform != null)
            SetSpeechBubblePosition();
    }

    void Put(Vector2? position, Transform? toFollow, Vector2 offset)
    {
        (m_pos, m_followTransform, m_extraOffset) = (position, toFollow, offset);
        SetSpeechBubblePosition();
    }

    /// <summary>
    /// The first match wins where parts overlap, bottom before top and left before right. A place
    /// outside all four gives Default.
    /// </summary>
    PointerDirection CornerAt(Vector2 place) =>
        botLeft.Contains(place) ? PointerDirection.BotLeft
        : botRight.Contains(place) ? PointerDirection.BotRight
        : topLeft.Contains(place) ? PointerDirection.TopLeft
        : topRight.Contains(place) ? PointerDirection.TopRight
        : PointerDirection.Default;
}

/// <summary>What a hero says from their place in a battle.</summary>
public sealed class BattleUnitSpeechBubble : FloatMessage
{
    public Transform speechBubbleTransform = null!;

    /// <summary>Hears "TeamSide" and "UnitLoc".</summary>
    public Animator speechBubbleAnim = null!;

    MatchCombatGame.TeamSide teamSide;
    int unitIndex;
    Vector3 unitPosition;

    /// <summary>
    /// Places the bubble at once, but an animator that isn't initialized yet misses its values; the
    /// call before the next line sets them then.
    /// </summary>
    public void Initialize(MatchCombatGame.TeamSide teamSide, int unitIndex, Vector3 unitPosition, bool isInterruptableOnStart)
    {
        (this.teamSide, this.unitIndex, this.unitPosition) = (teamSide, unitIndex, unitPosition);
        SetIsAllowInterruptOnStart(isInterruptableOnStart);
        OnPreNextMessage();
    }

    /// <summary>The hero stands elsewhere now.</summary>
    public void MoveTo(Vector3 unitPosition)
    {
        // Stored as well as applied, or the next line would put the bubble back at the old place.
        this.unitPosition = unitPosition;
        speechBubbleTransform.MoveInPlane(unitPosition.AsVector2());
    }

    protected override void OnPreNextMessage()
    {
        speechBubbleTransform.MoveInPlane(unitPosition.AsVector2());
        if (!speechBubbleAnim.IsInitialized)
            return;
        speechBubbleAnim.SetFloat("TeamSide", (int)teamSide);
        speechBubbleAnim.SetFloat("UnitLoc", unitIndex);
    }
}
