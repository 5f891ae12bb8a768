/*
 * Shows the state of the control beside it by fading canvas groups, swapping materials, or both,
 * as the transition flags say. The control calls PlayStateTransition when its state changes, and
 * enabling the component or setting one of its properties calls it too. It asks the control for
 * its state, picks the value for it, and passes that to FadeTo or Show. Disabling sets the alphas
 * to 1 and puts the graphics' own materials back.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Beside a button or a toggle: fades groups and swaps materials as the control changes its state.</summary>
public sealed class SelectableTransition : Component
{
    [Flags]
    public enum Transition { CanvasGroupAlpha = 1, MaterialSwap = 2 }

    /// <summary>One value for each state of a control.</summary>
    public abstract class ByState<T>
    {
        public T? normal, highlighted, pressed, disabled;

        public T? GetValue(IClickableSelectionState state) => state switch
        {
            IClickableSelectionState.Highlighted => highlighted,
            IClickableSelectionState.Pressed => pressed,
            IClickableSelectionState.Disabled => disabled,
            _ => normal,
        };
    }

    public sealed class TransitionAlpha : ByState<float>
    {
        public CanvasGroup?[] targetCanvasGroups = [];
        public float transitionTime = 0.1f;

        /// <summary>
        /// Makes a new object at each call, so that components do not share one that can be
        /// changed.
        /// </summary>
        public static TransitionAlpha defaultTransition => new() { normal = 1, highlighted = 1, pressed = 1, disabled = 0.5f };
    }

    /// <summary>A state without a material leaves each graphic its own.</summary>
    public sealed class TransitionMaterial : ByState<Material>
    {
        public List<Graphic?> targetGraphics = [];

        /// <summary>
        /// The graphics' own materials, index for index with targetGraphics; null until the first
        /// Show and again after Clear.
        /// </summary>
        List<Material?>? m_originalMats;

        public static TransitionMaterial defaultTransition => new();

        public void AddTargetGraphic(Graphic? graphic)
        {
            if (graphic == null)
                return;
            targetGraphics.Add(graphic);
            // Once the originals are recorded, the new graphic's material has to join them at the
            // same index. Before that there is nothing to add to, and the first Show records them
            // all.
            m_originalMats?.Add(graphic.Material);
        }

        public void RemoveTargetGraphic(Graphic? graphic)
        {
            if (graphic == null || targetGraphics.IndexOf(graphic) is not (>= 0 and var index))
                return;
            targetGraphics.RemoveAt(index);
            // Keeps the two lists in step. With no list yet the comparison with null is false and
            // nothing is removed.
            if (index < m_originalMats?.Count)
                m_originalMats.RemoveAt(index);
        }

        internal void Show(Material? material)
        {
            // Recorded before the first swap; later the graphics may already wear the material of
            // a state. A missing graphic gets a null entry so that the indexes still match.
            m_originalMats ??= targetGraphics.ConvertAll(static graphic => graphic?.Material);
            for (int i = 0; i < targetGraphics.Count; i++)
                if (targetGraphics[i] is { IsDestroyed: false } graphic)
                    graphic.Material = material ?? (i < m_originalMats.Count ? m_originalMats[i] : null);
        }

        internal void Clear()
        {
            Show(null);
            // Forgotten after the restoring, so the next Show records afresh whatever the graphics
            // wear by then.
            m_originalMats = null;
        }
    }

    Transition m_transition;
    TransitionAlpha m_transitionAlpha = TransitionAlpha.defaultTransition;
    TransitionMaterial m_transitionMaterial = TransitionMaterial.defaultTransition;
    [NotCopied] Tween? m_canvasGroupSeq;

    public Selectable? selectable => GetComponent<Selectable>();

    public IClickable? clickable => selectable as IClickable;

    public bool isCanvasGroupAlpha => (m_transition & Transition.CanvasGroupAlpha) != 0;

    public bool isMaterialSwap => (m_transition & Transition.MaterialSwap) != 0;

    public Transition transition { get => m_transition; set => Change(ref m_transition, value); }

    /// <summary>
    /// Setting the whole object shows at once; changing a field inside it shows only when a
    /// transition is next played.
    /// </summary>
    public TransitionAlpha transitionAlpha { get => m_transitionAlpha; set => Change(ref m_transitionAlpha, value); }

    public TransitionMaterial transitionMaterial { get => m_transitionMaterial; set => Change(ref m_transitionMaterial, value); }

    public void PlayStateTransition()
    {
        // Nothing is shown while inactive or without a clickable control; OnEnabled catches up on
        // the first.
        if (!IsActiveAndEnabled || clickable?.GetSelectionState() is not { } state)
            return;
        // A control that reads as disabled while it is leaving is treated as normal, so it is not
        // dimmed on its way out.
        if (state == IClickableSelectionState.Disabled && selectable!.IsLeaving)
            state = IClickableSelectionState.Normal;
        if (isCanvasGroupAlpha)
            FadeTo(m_transitionAlpha.GetValue(state), m_transitionAlpha.transitionTime);
        if (isMaterialSwap)
            m_transitionMaterial.Show(m_transitionMaterial.GetValue(state));
    }

    public void ClearAlphaState() => FadeTo(1, 0);

    public void ClearMaterialState()
    {
        if (isMaterialSwap)
            m_transitionMaterial.Clear();
    }

    /// <summary>
    /// Drops the finished fade, so that FadeTo does not stop it later.
    /// </summary>
    public void OnCanvasGroupTweenComplete() => m_canvasGroupSeq = null;

    protected override void OnEnabled() => PlayStateTransition();

    protected override void OnDisabled()
    {
        ClearAlphaState();
        ClearMaterialState();
    }

    void Change<T>(ref T setting, T value)
    {
        setting = value;
        PlayStateTransition();
    }

    void FadeTo(float alpha, float seconds)
    {
        // The old fade has to end first, or it would go on pulling the groups towards the alpha of
        // the earlier state.
        m_canvasGroupSeq?.Stop();
        m_canvasGroupSeq = null;
        foreach (var group in m_transitionAlpha.targetCanvasGroups)
        {
            // A group already at the target needs no fade; one stopped halfway, say at 0.7 on the
            // way from 1 to 0.5, does.
            if (group == null || group.Alpha == alpha)
                continue;
            if (seconds <= 0)
                group.Alpha = alpha;
            else if (m_canvasGroupSeq == null)
                m_canvasGroupSeq = Tween.Fade(group, alpha, seconds).OnComplete(OnCanvasGroupTweenComplete);
            else
                m_canvasGroupSeq.With(Tween.Fade(group, alpha, seconds));
        }
    }
}
