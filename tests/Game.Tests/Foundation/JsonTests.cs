/*
 * Checks the JSON layer by writing values and reading them back, and by reading texts written by
 * hand. The nested types supply the shapes: enum, struct, abstract base with subclasses, private
 * and ignored members. Again makes the round trip through FullSerializerUtil; later tests use
 * JsonUtil for undeclared values and the binary form, and a JsonMapper with a setting of its own.
 * Expected texts hold the full names of these types and the order of their fields, so renaming or
 * moving either changes the results.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Foundation;

public class JsonTests
{
    /// <summary>
    /// Written by name but also read by number, so the order matters: 1 is Back.
    /// </summary>
    enum Place { Front, Back }

    struct Cell
    {
        public int x, y;
    }

    /// <summary>
    /// Abstract, so a list of moves can be read only if each entry names its kind. The fields of a
    /// subclass are written before these.
    /// </summary>
    abstract class Move
    {
        public Place side;
        public uint uuid = 7;
    }

    sealed class Swap : Move
    {
        public Cell from, to;
    }

    class Cast : Move
    {
        public int casterId;
    }

    /// <summary>
    /// Its only constructor wants an id, so the reader has to manage without calling a plain one.
    /// </summary>
    sealed class Report(string id)
    {
        public string Id { get; private set; } = id;
        public List<Move>? moves;
    }

    class Season
    {
        /// <summary>
        /// Defaults differ from zero and null, so that a test can tell a missing member from one
        /// that was cleared.
        /// </summary>
        public short teamSize = 5;
        public string? name = "none";
        public float rate = 0.5f;
        public DateTimeOffset? end;
        public Dictionary<Place, int[]> rows = [];
        public OrderedDictionary<string, string> values = [];
        public KeyValuePair<string, int> best;
        public Dictionary<Cell, byte> marks = [];
        public Type? rule;
        public Fix64 power;
        public IReadOnlyList<Place> places = [];
        [JsonIgnore] public object? picture = new();
        /// <summary>
        /// Private, so the attribute is what gets it written; Twice lets the test see it.
        /// </summary>
        [JsonInclude] int secret = 3;
        public int Twice => secret * 2;
        public event Action? Changed;
        public void Change(int value) { secret = value; Changed?.Invoke(); }
    }

    static T Again<T>(T value) => FullSerializerUtil.Deserialize<T>(FullSerializerUtil.Serialize(value))!;

    [Fact]
    public void A_record_comes_back_whole()
    {
        // The end is given at +02:00 and written in UTC: 05:04:05 becomes 03:04:05.
        var season = new Season
        {
            teamSize = 3, name = "Soup \"and\" <bread>", rate = 0.1f, end = new(2000, 1, 2, 5, 4, 5, 678, TimeSpan.FromHours(2)),
            rows = { [Place.Back] = [1, 2], [Place.Front] = [] }, values = { ["z"] = "1", ["a"] = "2" }, best = new("b", 2),
            marks = { [new Cell { x = 1, y = 2 }] = 9 }, rule = typeof(Swap), power = Fix64.FromRaw(6442450944), places = [Place.Back],
        };
        season.Change(8);
        string text = FullSerializerUtil.Serialize(season);
        Assert.StartsWith("""{"teamSize":3,"name":"Soup \"and\" <bread>","rate":0.1,"end":"2000-01-02T03:04:05.678+00:00","rows":{"Back":[1,2],"Front":[]},""",
            text);
        Assert.Contains("\"power\":{\"rawValue\":6442450944}", text);
        Assert.DoesNotContain("picture", text);
        Assert.DoesNotContain("Twice", text);

        var back = Again(season);
        // Season has no equality of its own, so the two are compared by their text.
        Assert.Equal(text, FullSerializerUtil.Serialize(back));
        Assert.Equal(["z", "a"], back.values.Keys);
        // The secret 8 comes back as 16. Times are equal when they mean the same instant, whatever
        // their offset.
        Assert.Equal((16, season.end, typeof(Swap)), (back.Twice, back.end, back.rule));
    }

    [Fact]
    public void Missing_members_keep_their_defaults_and_unknown_ones_are_ignored()
    {
        // A null in the text turns a number or struct into its zero value, so uuid does not keep
        // its 7.
        Assert.Equal(0, FullSerializerUtil.Deserialize<Swap>("""{"uuid":null,"from":null}""")!.uuid + FullSerializerUtil.Deserialize<Cell>("null").x);
        // "Name" is not "name" and is skipped like "extra". Comments and a trailing comma are
        // allowed. teamSize is missing and stays 5, while the null replaces "none".
        var season = FullSerializerUtil.Deserialize<Season>("""{ "Name": "case counts", "extra": {"a": [1]}, "rate": 2, /* by hand */ "name": null, }""")!;
        Assert.Equal((5, null, 2f), (season.teamSize, season.name, season.rate));

        // Reading into an existing object touches only what the text names, so rate stays 2.
        FullSerializerUtil.SerializerSimple.ReadInto(season, """{"name":"new"}""");
        Assert.Equal(("new", 2f), (season.name, season.rate));
    }

    [Fact]
    public void A_class_without_plain_constructor_starts_empty()
    {
        var report = FullSerializerUtil.Deserialize<Report>("""{"Id":"a"}""")!;
        Assert.Equal(("a", null), (report.Id, report.moves));
    }

    [Fact]
    public void Kinds_are_told_apart_by_their_marker()
    {
        var report = new Report("r") { moves = [new Swap { from = new() { x = 1 }, to = new() { y = 3 }, side = Place.Back }, new Cast { casterId = 4 }] };
        string text = FullSerializerUtil.Serialize(report);
        // The list is declared with the base, so each entry ends with a marker of its real type.
        Assert.Contains("""{"from":{"x":1,"y":0},"to":{"x":0,"y":3},"side":"Back","uuid":7,"$type":"Orvane.Game.Tests.Foundation.JsonTests+Swap"}""", text);
        Assert.Equal([typeof(Swap), typeof(Cast)], Again(report).moves!.Select(move => move.GetType()));
        // The generic settings write no markers, so such a text does not tell which kinds its
        // moves were.
        Assert.DoesNotContain("$type", JsonUtil.GetSettingsGeneric().Write(report));
    }

    /// <summary>
    /// The marker comes from the text, so it may pick nothing but a concrete subclass of the
    /// declared type. Refused are Season and FileInfo, which are no moves, Move itself, which is
    /// abstract, an unknown name and a generic list.
    /// </summary>
    [Theory]
    [InlineData("Orvane.Game.Tests.Foundation.JsonTests+Season")]
    [InlineData("System.IO.FileInfo")]
    [InlineData("Orvane.Game.Tests.Foundation.JsonTests+Move")]
    [InlineData("Nothing")]
    [InlineData("System.Collections.Generic.List`1[[System.Int32]]")]
    public void Only_concrete_kinds_of_the_declared_type_are_made(string name) =>
        Assert.Throws<JsonException>(() => FullSerializerUtil.Deserialize<Move>($$"""{"$type":"{{name}}"}"""));

    [Fact]
    public void Values_declared_as_any_object_say_what_they_are()
    {
        var body = new Dictionary<string, object?> { ["won"] = "true", ["count"] = 5, ["move"] = new Cast(), ["cell"] = new Cell { x = 2 }, ["none"] = null };
        string text = FullSerializerUtil.Serialize(body);
        // A value declared as object does not tell its type, so simple ones are wrapped with their
        // content and type name.
        Assert.StartsWith("""{"won":{"$content":"true","$type":"System.String"},"count":{"$content":5,"$type":"System.Int32"},""", text);

        var back = FullSerializerUtil.Deserialize<Dictionary<string, object?>>(text)!;
        Assert.Equal(("true", 5, null), (back["won"], back["count"], back["none"]));
        // Under a plain object declaration the marker creates no Cast. The entry stays a map,
        // whose text still has the marker, and becomes a Cast once Move is asked for.
        var move = Assert.IsType<JsonMap>(back["move"]);
        Assert.IsType<Cast>(FullSerializerUtil.Deserialize<Move>(move.ToString()));
    }

    [Fact]
    public void Undeclared_values_can_be_handed_on_as_text()
    {
        var reply =
            FullSerializerUtil.Deserialize<Dictionary<string, object?>>("""{"rate":1.5,"list":[{"casterId":3}],"big":18446744073709551615,"text":"a"}""")!;
        // Numbers take the type that holds them: double with a fraction, long if whole, and ulong
        // here, as the value is too big for long.
        Assert.Equal([typeof(double), typeof(JsonList), typeof(ulong), typeof(string)], reply.Values.Select(value => value!.GetType()));
        Assert.IsType<long>(FullSerializerUtil.Deserialize<object>("3"));
        var before = CultureInfo.CurrentCulture;
        try
        {
            // German writes 1,5, so this fails if the text follows the culture of the thread.
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            Assert.Equal(["1.5", """[{"casterId":3}]""", "18446744073709551615", "a"], reply.Values.Select(JsonUtil.ToText));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
        // The names are tried in turn: "gone" is missing, so "list" is read. If none is there, a
        // single name gives null and several throw.
        Assert.Equal(3, JsonUtil.Deserialize<Cast[]>(reply, "gone", "list")![0].casterId);
        Assert.Null(JsonUtil.Deserialize<Cast[]>(reply, "gone"));
        Assert.Throws<KeyNotFoundException>(() => JsonUtil.Deserialize<Cast[]>(reply, "gone", "lost"));
        // An object where a string is declared is kept as its JSON text.
        Assert.Equal("""{"casterId":3}""", FullSerializerUtil.Deserialize<Dictionary<string, string[]>>("""{"a":[{"casterId":3}]}""")!["a"][0]);
    }

    /// <summary>
    /// Enums are read from numbers and flags from a list with commas, numbers and lists may stand
    /// in quotes, and 3.0 passes as whole while 3.5 does not.
    /// </summary>
    [Theory]
    [InlineData(typeof(Place), "1", Place.Back)]
    [InlineData(typeof(Place), "\"Back\"", Place.Back)]
    [InlineData(typeof(TileElement), "\"Red, Blue\"", TileElement.Red | TileElement.Blue)]
    [InlineData(typeof(int?), "12", 12)]
    [InlineData(typeof(int), "\"-12\"", -12)]
    [InlineData(typeof(int), "3.0", 3)]
    [InlineData(typeof(int), "null", 0)]
    [InlineData(typeof(int[]), "\"[1,2]\"", new[] { 1, 2 })]
    [InlineData(typeof(bool), "\"True\"", true)]
    public void Other_spellings_are_read_too(Type type, string json, object expected) =>
        Assert.Equal(expected, FullSerializerUtil.Deserialize(type, json));

    [Theory]
    [InlineData(typeof(DateTimeOffset), "5", "Expected string in 5")]
    [InlineData(typeof(DateTimeOffset), "\"soon\"", "DateTimeOffset parsing failed")]
    [InlineData(typeof(Place), "\"back\"", "Place has no member 'back'")]
    [InlineData(typeof(byte), "256", "256 is no Byte")]
    [InlineData(typeof(int), "3.5", "3.5 is no Int32")]
    [InlineData(typeof(Season), "{\"rows\":{\"Back\":{}}}", "Expected a list of Int32, found Object (Season.rows)")]
    [InlineData(typeof(Season), "[]", "Expected Season, found Array")]
    [InlineData(typeof(Season), "{", "")]
    [InlineData(typeof(string), """ "\ud800" """, "")]
    [InlineData(typeof(object), """{ "\ud800": 1 }""", "")]
    [InlineData(typeof(TimeSpan), "\"99999999.00:00\"", "")]
    [InlineData(typeof(Dictionary<string, int>), "[null]", "")]
    public void What_does_not_fit_is_refused(Type type, string json, string message) =>
        Assert.StartsWith(message, Assert.ThrowsAny<JsonException>(() => FullSerializerUtil.Deserialize(type, json)).Message);

    [Fact]
    public void Subclasses_can_be_stored_as_their_base()
    {
        // Summer differs from the declared Season, so a marker is needed, and the setting makes it
        // name the base. A reader then gets a Season.
        var mapper = new JsonMapper(TypeMarks.WhereNeeded) { WriteAsBase = [typeof(Season)] };
        Assert.EndsWith("\"$type\":\"Orvane.Game.Tests.Foundation.JsonTests+Season\"}]", mapper.Write<Season[]>([new Summer()]));
    }

    [Fact]
    public void Records_survive_the_binary_form()
    {
        // Covers letters beyond ASCII, a negative number and a uint too large for a signed 32-bit
        // number.
        var report = new Report("Grüße") { moves = [new Cast { casterId = -4 }, new Swap { uuid = uint.MaxValue }] };
        string text = JsonUtil.ToBsonString(report);
        Assert.Equal(FullSerializerUtil.Serialize(report), FullSerializerUtil.Serialize(JsonUtil.FromBsonString<Report>(text)));
        Assert.Equal([0.5, 1e300], JsonUtil.FromBsonString<double[]>(JsonUtil.ToBsonString(new[] { 0.5, 1e300 }))!);
        // Text cut short and text that is no encoding at all both end in FormatException, not in a
        // half-filled report.
        Assert.Throws<FormatException>(() => JsonUtil.FromBsonString<Report>(text[..^8]));
        Assert.Throws<FormatException>(() => JsonUtil.FromBsonString<Report>("?"));
    }

    sealed class Summer : Season;
}
