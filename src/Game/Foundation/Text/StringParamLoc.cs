using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Util;

namespace Orvane.Mordrel.Localize;

/// <summary>
/// A text as its term and the values that go into it; it becomes words only where it is shown, in the language of that moment.
/// A term that the table lacks is shown as it stands, so a plain name will do as well.
/// </summary>
public struct StringParamLoc
{
    object?[]? convertedParams;

    public string? term { get; set; }

    /// <summary>Numbers, texts, which may be terms themselves, or further texts of this kind.</summary>
    public object?[]? parameters { get; set; }

    public StringParamLoc(string? term, object?[]? parameters) => (this.term, this.parameters) = (term, parameters);

    public StringParamLoc(string? term, StringParamLoc[] locParams) : this(term, Array.ConvertAll(locParams, value => (object?)value)) { }

    /// <summary>A text in one of the tooltip colours.</summary>
    public StringParamLoc(string colorTerm, TooltipConstants.ColorType color) : this((StringParamLoc)colorTerm, color) { }

    public StringParamLoc(StringParamLoc colorTerm, TooltipConstants.ColorType color) : this(TooltipConstants.ToColorString("{0}", color), [colorTerm]) { }

    public StringParamLoc(StringParamLoc colorTerm, Color color) : this(StringUtil.ToRichTextColor("{0}", color), [colorTerm]) { }

    public static implicit operator StringParamLoc(string? term) => new(term, Array.Empty<object?>());

    public static implicit operator string(StringParamLoc text) => text.ToString();

    /// <summary>Looks up the texts among the parameters, once: they keep the language of the first showing.</summary>
    public void Init()
    {
        if (parameters is { Length: > 0 } && convertedParams == null)
            convertedParams = Array.ConvertAll(parameters, value => value is string text ? CommonUtil.LString(text) : value);
    }

    /// <summary>The words to show. Values that do not fit the text give none at all, and a line in the log.</summary>
    public override string ToString()
    {
        string text = CommonUtil.LString(term ?? "");
        Init();
        if (convertedParams == null)
            return text;
        try
        {
            using var filled = StringBuild.Get();
            return filled.AppendFormat(text, convertedParams).ToString();
        }
        catch (Exception error)
        {
            OrvDebug.Log("[StringParamLoc].ToString Failed Conversion: " + text);
            OrvDebug.LogWarning("[StringParamLoc].ToString Conversion Exception: " + error.Message);
            Log.Error("[StringParamLoc].ToString Failed Conversion " + term);
            return "";
        }
    }

    public readonly string GetID()
    {
        using var id = StringBuild.Get();
        id.Append(term);
        foreach (var value in parameters ?? [])
            id.Append('_').Append(value is StringParamLoc nested ? nested.GetID() : value?.ToString());
        return id.ToString();
    }

    /// <summary>What is wrong with the text, or nothing.</summary>
    public readonly string? IsValid()
    {
        if (term == null || !term.Contains('/') || parameters is { Length: > 0 })
            return null;
        string text = ScriptLocalization.Get(term);
        return text.Contains("{0}") || text.Contains("{1}") || text.Contains("{3}") ? "Param String must have parameters: " + text : null;
    }
}
