using System.Diagnostics.CodeAnalysis;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// A text that the player edits, on one line or several, and that is never read as markup.
/// This file has the text and the settings; the others have keys, focus, pointer and drawing.
/// </summary>
public partial class UIInputField : Selectable
{
    public enum ContentType
    {
        Standard = 0, Autocorrected = 1, IntegerNumber = 2, DecimalNumber = 3, Alphanumeric = 4, Name = 5, EmailAddress = 6, Password = 7, Pin = 8, Custom = 9,
    }

    public enum InputType { Standard = 0, AutoCorrect = 1, Password = 2 }

    public enum CharacterValidation { None = 0, Integer = 1, Decimal = 2, Alphanumeric = 3, Name = 4, EmailAddress = 5 }

    public enum LineType { SingleLine = 0, MultiLineSubmit = 1, MultiLineNewline = 2 }

    /// <summary>Gives the character to put in; 0 for none.</summary>
    public delegate char OnValidateInput(string text, int charIndex, char addedChar);

    /// <summary>It is moved to keep the caret in view, so its parent should have a mask.</summary>
    public UIText? textComponent;

    /// <summary>Seen while there is a text or the player writes one; the placeholder is seen at all other times.</summary>
    public Graphic? inputPrefix, placeholder;

    /// <summary>Whether a press elsewhere submits. Where it does not, <see cref="submitButton"/> can.</summary>
    public bool submitOnDeselect = true;

    public Button? submitButton;
    public bool readOnly;

    /// <summary>Takes the place of the built-in rules.</summary>
    public OnValidateInput? onValidateInput;

    public readonly Signal<string> onValueChanged = new(), onEndEdit = new();

    /// <summary>When editing starts and when it ends; <see cref="isFocused"/> tells which.</summary>
    public readonly Signal onInputStateChanged = new();

    /// <summary>After <see cref="onEndEdit"/>, when it was the enter key that ended it.</summary>
    public readonly Signal onEnterKey = new();

    string m_Text = "";
    ContentType m_ContentType;
    InputType m_InputType;
    ScreenKeyboard.Layout m_KeyboardType;
    LineType m_LineType;
    CharacterValidation m_CharacterValidation;
    int m_CharacterLimit;
    char m_AsteriskChar = '*';

    public static string clipboard { get => Clipboard.Text; set => Clipboard.Text = value; }

    public Signal<string> onValueChange => onValueChanged;

    /// <summary>What is set here obeys the same limit and rules as what is typed.</summary>
    [AllowNull]
    public string text
    {
        get => m_Text;
        set
        {
            if (value == m_Text)
                return;
            value = multiLine ? value ?? "" : OnOneLine(value ?? "");
            string allowed = m_CharacterLimit > 0 && value.Length > m_CharacterLimit ? value[..TextSteps.Snap(value, m_CharacterLimit)] : value;
            if (onValidateInput != null || m_CharacterValidation != CharacterValidation.None)
            {
                (m_Text, anchor, focus) = ("", value.Length, value.Length);
                foreach (string sign in TextSteps.Signs(allowed))
                    m_Text += Checked(m_Text, m_Text.Length, sign);
            }
            else
            {
                m_Text = allowed;
            }
            if (anchor > m_Text.Length)
                focus = m_Text.Length;
            Select(anchor, focus);
            SendOnValueChangedAndUpdateLabel();
        }
    }

    /// <summary>0 is none. A text that is already longer stays.</summary>
    public int characterLimit { get => m_CharacterLimit; set => m_CharacterLimit = Math.Max(0, value); }

    /// <summary>Sets line type, input type, keyboard and validation at once; setting one of those makes it <see cref="ContentType.Custom"/>.</summary>
    public ContentType contentType
    {
        get => m_ContentType;
        set
        {
            if (SetPropertyUtility.SetStruct(ref m_ContentType, value) && value != ContentType.Custom)
                EnforceContentType();
        }
    }

    public LineType lineType
    {
        get => m_LineType;
        set
        {
            if (SetPropertyUtility.SetStruct(ref m_LineType, value) && m_ContentType is not (ContentType.Standard or ContentType.Autocorrected))
                m_ContentType = ContentType.Custom;
            UpdateLabel();
        }
    }

    public InputType inputType { get => m_InputType; set => SetCustom(ref m_InputType, value); }

    public ScreenKeyboard.Layout keyboardType { get => m_KeyboardType; set => SetCustom(ref m_KeyboardType, value); }

    public CharacterValidation characterValidation { get => m_CharacterValidation; set => SetCustom(ref m_CharacterValidation, value); }

    public bool multiLine => m_LineType != LineType.SingleLine;

    public char asteriskChar
    {
        get => m_AsteriskChar;
        set
        {
            if (SetPropertyUtility.SetStruct(ref m_AsteriskChar, value))
                UpdateLabel();
        }
    }

    /// <summary>The character that the built-in rules put in for this one; 0 for none.</summary>
    public char Validate(string text, int pos, char ch) =>
        Enabled ? CharacterRules.Check(m_CharacterValidation, text, pos, ch, isCaretAtStart: anchor == 0 || focus == 0) : ch;

    public void SendOnValueChanged() => onValueChanged.Raise(m_Text);

    public void SendOnSubmit() => onEndEdit.Raise(m_Text);

    public void SendOnValueChangedAndUpdateLabel()
    {
        SendOnValueChanged();
        UpdateLabel();
    }

    static string OnOneLine(string text) => text.ReplaceLineEndings("").Replace("\t", "");

    /// <summary>A sign of several characters goes in whole or not at all.</summary>
    string Checked(string text, int pos, string sign)
    {
        var result = sign.ToCharArray();
        for (int i = 0; i < result.Length; i++)
            if ((result[i] = onValidateInput?.Invoke(text, pos, sign[i]) ?? Validate(text, pos, sign[i])) == 0)
                return "";
        return new(result);
    }

    void SetCustom<T>(ref T setting, T value) where T : struct
    {
        if (!SetPropertyUtility.SetStruct(ref setting, value))
            return;
        m_ContentType = ContentType.Custom;
        UpdateLabel();
    }

    void EnforceContentType()
    {
        if (m_ContentType is not (ContentType.Standard or ContentType.Autocorrected))
            m_LineType = LineType.SingleLine;
        m_InputType = m_ContentType switch
        {
            ContentType.Autocorrected => InputType.AutoCorrect,
            ContentType.Password or ContentType.Pin => InputType.Password,
            _ => InputType.Standard,
        };
        (m_KeyboardType, m_CharacterValidation) = m_ContentType switch
        {
            ContentType.IntegerNumber or ContentType.Pin => (ScreenKeyboard.Layout.NumberPad, CharacterValidation.Integer),
            ContentType.DecimalNumber => (ScreenKeyboard.Layout.NumbersAndPunctuation, CharacterValidation.Decimal),
            ContentType.Alphanumeric => (ScreenKeyboard.Layout.Ascii, CharacterValidation.Alphanumeric),
            ContentType.Name => (ScreenKeyboard.Layout.Default, CharacterValidation.Name),
            ContentType.EmailAddress => (ScreenKeyboard.Layout.EmailAddress, CharacterValidation.EmailAddress),
            _ => (ScreenKeyboard.Layout.Default, CharacterValidation.None),
        };
        UpdateLabel();
    }
}
