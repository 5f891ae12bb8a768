namespace Orvane.Mordrel.Localize;

/// <summary>A text by its term, or as it stands, with the values of its placeholders.</summary>
public partial struct StringParamLoc
{
    public string? term { get; set; }
    public object?[]? parameters { get; set; }

    public StringParamLoc(string? term, object?[]? parameters) => (this.term, this.parameters) = (term, parameters);

    public static implicit operator StringParamLoc(string? term) => new(term, []);

    public static implicit operator string(StringParamLoc text) => text.ToString();

    public override readonly string ToString() => term ?? "";
}
