/*
 * Makes opacity, size or colour pulse in step across several objects. A UIBlinkGroup turns the
 * clock into one blinkValue in its update, and a running UIBlink reads that value in its own
 * update and applies it to the look it noted when created. A blink is given its group directly or
 * finds it by id in a static table, which a named group enters on creation, so that group has to
 * exist before the blink is enabled. Blinks register with their group, which lets its pulse rest
 * once the last has left.
 */
using System.Numerics;
using Orvane.Engine;

/// <summary>The pulse that all blinks of one name share, so that they beat together.</summary>
public sealed class UIBlinkGroup : Component
{
    static readonly Dictionary<string, UIBlinkGroup> blinkGroups = [];

    public string id = "";
    public float interval = 1, maxValue = 1, minValue = 0.5f;
    public Curve blinkAnimation = new(new(0, 1), new(0.5f, 0.5f), new(1, 1));

    // None until the first has come: a group that nobody has asked yet keeps its beat.
    [NotCopied] HashSet<UIBlink>? m_blinks;
    bool m_isBlinking;
    double m_startTime;

    public float blinkValue { get; set; } = 1;

    public static UIBlinkGroup? GetBlinkGroupById(string id) => blinkGroups.GetValueOrDefault(id);

    public static void RegisterGroup(UIBlinkGroup group)
    {
        // A group without a name can be reached by direct reference only. Of two with the same
        // name, the later takes the entry.
        if (group.id.Length > 0)
            blinkGroups[group.id] = group;
    }

    /// <summary>A later group of the same name stays.</summary>
    public static void UnregisterGroup(UIBlinkGroup group)
    {
        if (ReferenceEquals(GetBlinkGroupById(group.id), group))
            blinkGroups.Remove(group.id);
    }

    public void RegisterBlink(UIBlink blink) => (m_blinks ??= []).Add(blink);

    public bool UnregisterBlink(UIBlink blink) => m_blinks?.Remove(blink) == true;

    public void StartBlink() => m_isBlinking = true;

    public void EndBlink() => m_isBlinking = false;

    protected override void OnCreated() => RegisterGroup(this);

    protected override void OnDestroyed() => UnregisterGroup(this);

    protected override void OnStart() => m_startTime = Time.Now;

    protected override void OnEnabled() => StartBlink();

    protected override void OnDisabled() => EndBlink();

    protected override void OnUpdate()
    {
        // Once a blink has ever registered, the count decides and overrules StartBlink and
        // EndBlink. At zero, blinkValue keeps its last value.
        if (m_blinks != null)
            m_isBlinking = m_blinks.Count > 0;
        // With the default interval, range and curve, 2.5 seconds give phase 0.5, curve 0.5 and so
        // 0.75, halfway between 0.5 and 1.
        if (m_isBlinking && interval > 0)
            blinkValue = float.Lerp(minValue, maxValue, blinkAnimation.At((float)((Time.Now - m_startTime) % interval / interval)));
    }
}

/// <summary>Lets opacity, size or colour pulse with a group, and puts them back when it stops.</summary>
public sealed class UIBlink : Component
{
    [Flags]
    public enum BlinkType { ColorAlpha = 1, CanvasAlpha = 2, Scale = 4, ColorRamp = 8 }

    public UIBlinkGroup? blinkGroup;
    public string blinkGroupId = "";
    public bool isBlinking;
    public Color colorRamp = Color.White;
    public BlinkType blinkType = BlinkType.ColorAlpha;

    CanvasGroup? m_canvasGroup;
    Graphic? m_graphic;
    float m_originalAlpha;
    Color m_originalColor;
    Vector3 m_originalScale;
    bool m_prevBlinking;

    public void SetBlinking(bool value)
    {
        isBlinking = value;
        if (blinkGroup == null || !IsActiveAndEnabled)
            return;
        // Comes by again at each update while blinking; the group's set ignores repeats.
        if (m_prevBlinking = value)
            blinkGroup.RegisterBlink(this);
        else
            blinkGroup.UnregisterBlink(this);
        SetBlinkValue(blinkGroup.blinkValue);
    }

    public void SetBlinkValue(float value)
    {
        // A share of 1 gives back the originals, which is how stopping restores the look.
        float share = isBlinking ? value : 1;
        m_canvasGroup?.Alpha = m_originalAlpha * share;
        if (Has(BlinkType.Scale))
            Transform.LocalScale = m_originalScale * share;
        var color = isBlinking && Has(BlinkType.ColorRamp) ? Color.Lerp(m_originalColor, colorRamp, value) : m_originalColor;
        m_graphic?.Color = Has(BlinkType.ColorAlpha) ? color.WithAlpha(m_originalColor.a * share) : color;
    }

    /// <summary>
    /// The originals are noted before the first pulse and later values are worked out from them, so
    /// nothing compounds from frame to frame. blinkType must be set by now, as the graphic and the
    /// canvas group are fetched only here.
    /// </summary>
    protected override void OnCreated()
    {
        m_graphic = Has(BlinkType.ColorAlpha | BlinkType.ColorRamp) ? GetComponent<Graphic>() : null;
        m_canvasGroup = Has(BlinkType.CanvasAlpha) ? GameObject.GetOrAddComponent<CanvasGroup>() : null;
        (m_originalColor, m_originalAlpha, m_originalScale) = (m_graphic?.Color ?? Color.White, m_canvasGroup?.Alpha ?? 1, Transform.LocalScale);
    }

    protected override void OnEnabled()
    {
        if (blinkGroup == null && (blinkGroup = UIBlinkGroup.GetBlinkGroupById(blinkGroupId)) == null)
            Log.Error($"Blink group with id [{blinkGroupId}] not found", this);
        SetBlinking(isBlinking);
    }

    protected override void OnDisabled() => blinkGroup?.UnregisterBlink(this);

    protected override void OnStart()
    {
        if (blinkGroup == null)
            Log.Error("Missing blink group on GameObject: " + Name, this);
    }

    protected override void OnUpdate()
    {
        // m_prevBlinking grants one more pass after isBlinking is cleared directly, to unregister
        // and restore.
        if (isBlinking || m_prevBlinking)
            SetBlinking(isBlinking);
    }

    bool Has(BlinkType any) => (blinkType & any) != 0;
}
