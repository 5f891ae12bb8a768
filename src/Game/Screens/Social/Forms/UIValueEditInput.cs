using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>A typed value that is held to the rules for names. A limit of 0 is none.</summary>
public sealed partial class UIValueEditInput : UIValueEdit<string>
{
    /// <summary>Every key changes the value, and not only the end of the editing.</summary>
    public bool updateWhenTyping;

    public UIInputField? input;
    public UIButton? clearInputButton;
    public UITextInt? maxCharsText, charsLeftText;
    public OrvAssetSpriteRenderer? inputBgImage;
    public OrvAssetSprite? editableSprite, readOnlySprite;
    public Image? inputBg;
    public Color editableBgColor = Color.White, readOnlyBgColor = Color.White, editableTextColor = Color.White, readOnlyTextColor = Color.White;

    // What is put into the field from here is no typing.
    bool isWriting;

    // What the field was given in place of the value that was refused last.
    string? masked;

    public int minLength { get; set => field = Math.Max(0, value); }

    public int maxLength
    {
        get;
        set
        {
            field = Math.Max(0, value);
            input?.characterLimit = value;
            UpdateUI();
        }
    }

    public int maxSpaces { get; set; } = OrvNameUtil.DefaultMaxSpaces;

    public bool isCanHaveSpecialChars { get; set; }

    /// <summary>Tidies the value first. Rude words are masked in the field.</summary>
    public override bool Validate()
    {
        SetValue(string.IsNullOrEmpty(value) ? null : ManyBreaks().Replace(value.Trim(), "\n\n"));
        bool isValid = VerifyInputValue(value, out masked);
        if (!string.IsNullOrEmpty(masked))
            Write(masked);
        return isValid;
    }

    /// <param name="filtered">What the field is to show of a text that is refused.</param>
    public bool VerifyInputValue(string? text, out string? filtered)
    {
        filtered = null;
        if (!OrvNameUtil.instance.IsReady())
        {
            Log.Error("[UIGuildEditInput] OrvNameUtil not ready yet");
            SetWarning(ScriptLocalization.Word.Error);
            return false;
        }
        var status = OrvNameUtil.instance.IsNameOk(text, minLength, maxLength, maxSpaces, isCanHaveSpecialChars);
        bool isValid = status == OrvNameUtil.NameStatus.OK;
        SetWarning(isValid ? null : NameRefusal.Of(status, minLength, maxLength, maxSpaces).ToString());
        if (!isValid)
            filtered = status == OrvNameUtil.NameStatus.PROFANITY ? RudeWordFilter.Shared.ReplaceAll(text!, "english") : text;
        return isValid;
    }

    public void OnInputFieldValueChanged(string text)
    {
        if (updateWhenTyping && !isWriting)
            SetValue(text);
        ShowCounts();
    }

    public void OnInputFieldEndEdit(string text)
    {
        SetValue(text);
        IsValid();
    }

    public void OnInputStateChanged()
    {
        if (input == null)
            return;
        // The end of the editing has been seen to already, and its warning must outlast the masking of a rude word.
        if (!input.isFocused && input.text == masked)
            return;
        SetValue(input.text);
        if (!input.isFocused)
            IsValid();
    }

    public void OnClearButtonClick()
    {
        SetValue(null);
        UpdateUI();
    }

    protected override void AddListeners()
    {
        input?.onValueChanged.Add(OnInputFieldValueChanged);
        input?.onEndEdit.Add(OnInputFieldEndEdit);
        input?.onInputStateChanged.Add(OnInputStateChanged);
        clearInputButton?.onClick.Add(OnClearButtonClick);
    }

    protected override void RemoveListeners()
    {
        input?.onValueChanged.Remove(OnInputFieldValueChanged);
        input?.onEndEdit.Remove(OnInputFieldEndEdit);
        input?.onInputStateChanged.Remove(OnInputStateChanged);
        clearInputButton?.onClick.Remove(OnClearButtonClick);
    }

    protected override void UpdateUI()
    {
        Write(value ?? "");
        ShowCounts();
    }

    protected override void OnReadOnlyChanged(bool readOnly)
    {
        input?.readOnly = readOnly;
        input?.textComponent?.Color = readOnly ? readOnlyTextColor : editableTextColor;
        charsLeftText?.GameObject.SetActive(!readOnly);
        inputBgImage?.SetAndUpdateSprite(readOnly ? readOnlySprite : editableSprite);
        inputBg?.Color = readOnly ? readOnlyBgColor : editableBgColor;
        ShowCounts();
    }

    [GeneratedRegex("\n{3,}")]
    private static partial Regex ManyBreaks();

    void Write(string text)
    {
        isWriting = true;
        input?.text = text;
        isWriting = false;
    }

    void ShowCounts()
    {
        int length = input?.text.Length ?? 0;
        maxCharsText?.value = maxLength;
        charsLeftText?.value = maxLength - length;
        clearInputButton?.GameObject.SetActive(length > 0 && !isReadOnly);
    }
}
