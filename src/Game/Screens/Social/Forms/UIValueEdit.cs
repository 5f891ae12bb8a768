/*
 * Gives the editors of a form one shared way to hold, show, check and announce a value. SetValue
 * is the centre: it runs Init at first use, drops a value that is equal to the present one, and
 * announces a real change, at once or on the next enabling. Announcing goes through
 * OnValueChanged, which redraws by UpdateUI and then raises the event. Subclasses supply the
 * listeners, the drawing and the initial value; their listeners lead back into SetValue.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>
/// One value of a form: it shows it, lets the player change it, and can warn beside it. It sets itself up at the first value
/// it is given; a change while it is inactive is announced when it is next enabled.
/// </summary>
public abstract class UIValueEdit<T> : Component, IUnloadable
{
    public delegate void EditOptionDelegate(T? newValue);

    public Label? warningText;
    public UIAnchor? anchorWarning;

    /// <summary>
    /// The old value is kept only until the change has been announced.
    /// </summary>
    T? m_value, m_oldValue;
    bool m_isReadOnly, m_isDirty;

    public event EditOptionDelegate? onValueChanged;

    public T? value { get => m_value; set => SetValue(value); }

    public bool isReadOnly { get => m_isReadOnly; set => SetIsReadOnly(value); }

    /// <summary>
    /// When false, IsValid passes without running Validate, so no warning is set either.
    /// </summary>
    public bool isNeedValidate { get; set; } = true;

    public bool isInitialized { get; private set; }

    public void SetValue(T? newValue)
    {
        if (!isInitialized)
            Init();
        // Also ends the circle in which UpdateUI writes to a control and its listener reports the
        // same value back. A first value equal to the initial one is not announced.
        if (EqualityComparer<T>.Default.Equals(m_value, newValue))
            return;
        (m_oldValue, m_value, m_isDirty) = (m_value, newValue, true);
        // Several changes while inactive become one announcement that carries the last step: 1 to
        // 2 to 3 is reported as old 2, new 3.
        if (IsActiveAndEnabled)
            Announce();
    }

    public void SetIsReadOnly(bool readOnly)
    {
        if (SetPropertyUtility.SetStruct(ref m_isReadOnly, readOnly))
            OnReadOnlyChanged(readOnly);
    }

    /// <summary>A form asks all its editors, so that each shows its own warning.</summary>
    public bool IsValid() => !isNeedValidate || Validate();

    public virtual bool Validate() => true;

    public virtual T? GetInitValue() => default;

    public virtual void Init()
    {
        // A repeated Init must not attach the listeners twice.
        if (isInitialized)
            RemoveListeners();
        (isInitialized, m_value) = (true, GetInitValue());
        // Drawn before the listeners are attached, so that putting the initial value into the
        // controls is not taken for input. The initial value itself raises no event.
        UpdateUI();
        AddListeners();
    }

    /// <summary>An empty one takes the warning away.</summary>
    public virtual void SetWarning(string? warning)
    {
        bool isShown = !string.IsNullOrEmpty(warning);
        warningText?.Text = warning ?? "";
        warningText?.Enabled = isShown;
        anchorWarning?.AddOrRemoveChild(isShown);
    }

    /// <summary>
    /// With isInitialized false, the next SetValue runs Init again and starts from the initial
    /// value.
    /// </summary>
    public virtual void Unload()
    {
        RemoveListeners();
        if (anchorWarning != null)
            anchorWarning.RemoveChild();
        isInitialized = false;
    }

    protected virtual void AddListeners() { }

    protected virtual void RemoveListeners() { }

    protected virtual void UpdateUI() { }

    protected virtual void OnReadOnlyChanged(bool readOnly) { }

    /// <summary>
    /// The control is redrawn before others hear of the change, so they find it up to date.
    /// </summary>
    protected virtual void OnValueChanged(T? oldValue, T? newValue)
    {
        UpdateUI();
        onValueChanged?.Invoke(newValue);
    }

    protected override void OnCreated()
    {
        SetWarning(null);
        // SetIsReadOnly acts on a change only, so the look for the starting state has to be
        // applied here.
        OnReadOnlyChanged(m_isReadOnly);
    }

    protected override void OnEnabled()
    {
        if (m_isDirty)
            Announce();
    }

    protected override void OnDestroyed() => Unload();

    void Announce()
    {
        // Cleared first, so that a handler which sets another value can mark it as changed again.
        m_isDirty = false;
        OnValueChanged(m_oldValue, m_value);
        m_oldValue = default;
    }
}

/// <summary>On or off, by a button or a switch.</summary>
public sealed class UIValueEditBool : UIValueEdit<bool>
{
    public UIButton? toggleButton;
    public UIToggle? toggle;
    public Label? toggleText;

    public void OnToggleButtonClick() => SetValue(!value);

    public void OnToggleValueChanged(bool isOn) => SetValue(isOn);

    protected override void AddListeners()
    {
        toggleButton?.onClick.Add(OnToggleButtonClick);
        toggle?.onValueChanged.Add(OnToggleValueChanged);
    }

    protected override void RemoveListeners()
    {
        toggleButton?.onClick.Remove(OnToggleButtonClick);
        toggle?.onValueChanged.Remove(OnToggleValueChanged);
    }

    protected override void UpdateUI()
    {
        toggleText?.Text = value ? ScriptLocalization.Word.On : ScriptLocalization.Word.Off;
        // If the switch reports this write, SetValue finds an equal value and stops.
        toggle?.isOn = value;
    }
}

/// <summary>One of a row of options, with a button to either side. No value at all can stand for "any".</summary>
public abstract class UIValueEditOption<T> : UIValueEdit<T>
{
    public Label? valueText;
    public UIButton? prevButton, nextButton;

    bool m_supportAnyValue;

    public bool supportAnyValue
    {
        get => m_supportAnyValue;
        // Only redraws; the value stays. GetInitValue reads the flag during Init, so it should be
        // set before the first value.
        set
        {
            if (SetPropertyUtility.SetStruct(ref m_supportAnyValue, value))
                UpdateUI();
        }
    }

    /// <summary>
    /// Decides which value stands for "any". For a value type the default is its zero and not null,
    /// so each subclass has to judge that for itself.
    /// </summary>
    public abstract bool IsShowAnyForValue(T? option);

    public abstract bool IsHavePrevValue();

    public abstract T? GetPrevValue();

    public abstract bool IsHaveNextValue();

    public abstract T? GetNextValue();

    public abstract T GetDefaultOptionValue();

    public virtual string OptionToDisplayString(T? option) => IsShowAnyForValue(option) ? ScriptLocalization.Guild.AnyValue : option?.ToString() ?? "";

    /// <summary>
    /// With "any" allowed the editor starts at the default of T, and otherwise at an actual option.
    /// </summary>
    public override T? GetInitValue() => m_supportAnyValue ? default : GetDefaultOptionValue();

    public void OnPrevButtonClick() => Step(IsHavePrevValue(), GetPrevValue, "[UIGuildEditOption] No previous value");

    public void OnNextButtonClick() => Step(IsHaveNextValue(), GetNextValue, "[UIGuildEditOption] No next value");

    protected override void AddListeners()
    {
        prevButton?.onClick.Add(OnPrevButtonClick);
        nextButton?.onClick.Add(OnNextButtonClick);
    }

    protected override void RemoveListeners()
    {
        prevButton?.onClick.Remove(OnPrevButtonClick);
        nextButton?.onClick.Remove(OnNextButtonClick);
    }

    protected override void UpdateUI()
    {
        // Worked out after each change, so the button is disabled at its end of the row.
        prevButton?.buttonState = IsHavePrevValue() ? ButtonState.Normal : ButtonState.Disabled;
        nextButton?.buttonState = IsHaveNextValue() ? ButtonState.Normal : ButtonState.Disabled;
        valueText?.Text = OptionToDisplayString(value);
    }

    /// <summary>
    /// The neighbour is passed as a function, so it is computed only if there is one. Otherwise the
    /// value stays, and the redraw brings the buttons back in line with it.
    /// </summary>
    void Step(bool isPossible, Func<T?> neighbour, string otherwise)
    {
        if (isPossible)
        {
            SetValue(neighbour());
            return;
        }
        OrvDebug.LogWarning(otherwise, this);
        UpdateUI();
    }
}
