/*
 * Checks how a term and its parameters become text, in memory, after a change of language and
 * after a trip through JSON. The constructor imports the same small table before each test and the
 * expected texts rest on it. Table and language are static, so the class belongs to the shared
 * collection, and a test that switches the language has to switch it back.
 */
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Localize;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public class LocalizedTextTests
{
    /// <summary>
    /// Import returns an empty string on success and otherwise the error. Test/Two has an empty
    /// German cell and Test/Only has none at all.
    /// </summary>
    public LocalizedTextTests() =>
        Assert.Equal("", LocalizationTable.Import(
            "Key,en,de\nTest/Hello,\"Hello, {0}\",\"Hallo, {0}\"\nTest/World,world,Welt\nTest/Two,{0} and {1},\nTest/Only,only here\n"));

    /// <summary>
    /// A parameter that is itself a term is translated, and any other is put in as it is. A text
    /// without parameters keeps its placeholders, an unknown term shows itself, and a format that
    /// lacks a parameter, as Test/Two with only "one", gives an empty text.
    /// </summary>
    public static TheoryData<StringParamLoc, string> Texts => new()
    {
        { "Test/World", "world" },
        { "Test/Hello", "Hello, {0}" },
        { "Nothing/Known", "Nothing/Known" },
        { new("Test/Hello", ["Test/World"]), "Hello, world" },
        { new("Test/Hello", ["you"]), "Hello, you" },
        { new("Test/Two", [new StringParamLoc("Test/Hello", ["Test/World"]), 5]), "Hello, world and 5" },
        { new("Test/Two", ["one"]), "" },
        { new("Test/World", TooltipConstants.ColorType.Neutral), "world" },
        { new("Test/World", TooltipConstants.ColorType.Good), "<color=#139F31>world</color>" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void Texts_are_put_together_when_shown(StringParamLoc text, string shown) => Assert.Equal(shown, text.ToString());

    [Fact]
    public void A_switched_language_shows_at_once()
    {
        StringParamLoc text = new("Test/Hello", ["Test/World"]);
        Assert.True(LocalizationTable.SetLanguage("German"));
        try
        {
            Assert.Equal(("Hallo, Welt", "de"), (text.ToString(), LocalizationTable.CurrentLanguageCode));
            // The row has no German cell, so the English text steps in.
            Assert.Equal("only here", ScriptLocalization.Get("Test/Only"));
            Assert.Equal("world", ScriptLocalization.Get("Test/World", overrideLanguage: "English"));
            Assert.False(LocalizationTable.SetLanguage("Klingon"));
        }
        finally
        {
            LocalizationTable.SetLanguage("English");
        }
    }

    /// <summary>
    /// A bare string stands for a term alone. In an object the parameters may be missing and may
    /// come before the term.
    /// </summary>
    [Theory]
    [InlineData("\"Test/World\"", "world")]
    [InlineData("{\"parameters\":[\"Test/World\"],\"term\":\"Test/Hello\"}", "Hello, world")]
    [InlineData("{\"term\":\"Test/World\"}", "world")]
    public void Peers_send_a_term_or_a_whole_text(string json, string shown)
    {
        var text = FullSerializerUtil.Deserialize<StringParamLoc>(json);
        Assert.Equal(shown, text.ToString());
        Assert.Equal(shown, FullSerializerUtil.Deserialize<StringParamLoc>(FullSerializerUtil.Serialize(text)).ToString());
    }

    [Fact]
    public void Nested_texts_survive_the_wire()
    {
        StringParamLoc text = new("Test/Two", [new StringParamLoc("Test/Hello", ["Test/World"]), 5]);
        Assert.Equal(text.ToString(), FullSerializerUtil.Deserialize<StringParamLoc>(FullSerializerUtil.Serialize(text)).ToString());
    }

    [Theory]
    [InlineData("", "The table is empty")]
    [InlineData("Test/World,moon", "The first row must name the columns: Key, then languages")]
    [InlineData("Key,en\nTest/World,moon,and more", "Too many cells in the row of Test/World")]
    public void A_broken_table_changes_nothing(string csv, string error)
    {
        Assert.Equal(error, LocalizationTable.Import(csv));
        // The constructor's table must still answer, so a refused import has replaced nothing,
        // even when the error lies in a later row.
        Assert.Equal("world", ScriptLocalization.Get("Test/World"));
    }
}
