using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>How editing begins and ends, and which ends submit.</summary>
public partial class UIInputField : ISubmitHandler
{
    [NotCopied] bool m_ShouldActivateNextUpdate, m_HasDoneFocusTransition;
    string m_OriginalText = "";

    [field: NotCopied]
    public bool isFocused { get; private set; }

    /// <summary>The last edit was ended by the escape key.</summary>
    public bool wasCanceled { get; private set; }

    public bool shouldActivateOnSelect => true;

    /// <summary>None, since all typing is done in the field itself.</summary>
    public ScreenKeyboard? keyboard => null;

    public bool shouldHideMobileInput => true;

    public bool InPlaceEditing() => !ScreenKeyboard.isSupported;

    bool CanBeEdited => IsActiveAndEnabled && IsInteractable() && textComponent?.Font != null;

    /// <summary>Editing begins after this frame's updates, with all of the text selected.</summary>
    public void ActivateInputField() => m_ShouldActivateNextUpdate |= CanBeEdited;

    /// <summary>A submit also works after editing has ended: a press on the submit button ends it before the button's click.</summary>
    public void DeactivateInputField(bool isSubmit)
    {
        if (!isFocused && !isSubmit)
            return;
        bool wasFocused = isFocused;
        isFocused = m_HasDoneFocusTransition = isDragging = false;
        if (wasFocused)
        {
            Keyboard.TypingArea = null;
            Keyboard.ReportComposition("", 0);
        }
        if (wasFocused && isSubmit && wasCanceled)
            text = m_OriginalText;
        Select(0, 0);
        UpdateLabel();
        if (isSubmit && IsInteractable())
            SendOnSubmit();
        if (isSubmit)
            submitButton?.Clicked.Remove(OnButtonSubmit);
        onInputStateChanged.Raise();
    }

    public void OnButtonSubmit() => DeactivateInputField(true);

    public override void OnSelect(PointerEventData eventData) => ActivateInputField();

    /// <summary>An edit that a dialog has ended leaves the field selected: the press that answers the dialog must not submit it.</summary>
    public override void OnDeselect(PointerEventData? eventData) => DeactivateInputField(isFocused && (submitOnDeselect || eventData == null));

    public virtual void OnSubmit(PointerEventData eventData) => ActivateInputField();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateLabel();
    }

    protected override void OnDisabled()
    {
        m_ShouldActivateNextUpdate = false;
        DeactivateInputField(false);
        // Or the next press would find it selected already, and tell it nothing.
        if (EventSystem.Current is { } system && system.Selected == GameObject)
            system.Selected = null;
        base.OnDisabled();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (m_ShouldActivateNextUpdate && !isFocused && CanBeEdited)
            ActivateInputFieldInternal();
        m_ShouldActivateNextUpdate = false;
        // Under a dialog that came up meanwhile, it must not go on taking the keys.
        if (isFocused && (!IsInteractable() || GameObject.GetComponentInParent<UIOverlay>() is { isInFocus: false }))
            DeactivateInputField(false);
        if (!isFocused)
            return;
        FollowDragOutside();
        FollowCaret();
    }

    /// <summary>Once pressed, it stays lit until editing ends.</summary>
    protected override void OnStateChanged(SelectionState state, bool instant)
    {
        base.OnStateChanged(m_HasDoneFocusTransition ? SelectionState.Highlighted : state, instant);
        m_HasDoneFocusTransition |= state == SelectionState.Pressed;
    }

    void ActivateInputFieldInternal()
    {
        if (EventSystem.Current is not { } system)
            return;
        system.Selected = GameObject;
        (isFocused, wasCanceled, m_OriginalText) = (true, false, m_Text);
        SelectAll();
        UpdateLabel();
        if (!submitOnDeselect && submitButton != null)
        {
            submitButton.Clicked.Remove(OnButtonSubmit);
            submitButton.Clicked.Add(OnButtonSubmit);
        }
        onInputStateChanged.Raise();
    }
}
