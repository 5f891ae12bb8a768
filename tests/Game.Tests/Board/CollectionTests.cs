/*
 * Checks the helpers that the game model leans on: seeded random streams, shuffling and picking,
 * stable sorting, reading loosely typed parameters, enum names and short identifiers. The tests
 * are independent of each other. Those on random helpers compare roll counts as well as results,
 * because an extra draw would change whatever the same generator yields next.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Board;

public class CollectionTests
{
    [Fact]
    public void Streams_do_not_disturb_each_other()
    {
        var alone = new RandomUtil.Generator(5);
        int[] expected = [.. Enumerable.Range(0, 20).Select(_ => alone.Range(0, 1000))];

        var (mixed, other) = (new RandomUtil.Generator(5), new RandomUtil.Generator(6));
        var actual = new List<int>();
        for (int i = 0; i < 20; i++)
        {
            // Draws from a second generator and from the shared source come in between; neither
            // may influence the sequence of the first.
            other.Range(0f, 1f);
            RandomSource.Shared.NextUInt();
            actual.Add(mixed.Range(0, 1000));
        }
        Assert.Equal(expected, actual);

        // The state carries the position in the stream but not the count, so the copy yields the
        // same next number and has counted just one roll.
        var copy = new RandomUtil.Generator(mixed.state);
        Assert.Equal((mixed.Range(0, 1000), 1), (copy.Range(0, 1000), copy.numRolls));
    }

    [Fact]
    public void Shuffles_draw_once_for_each_place_before_the_stop()
    {
        var generator = new RandomUtil.Generator(77);
        var twin = new RandomUtil.Generator(77);
        var shuffled = ArrayUtil.Shuffle([0, 1, 2, 3, 4], generator, 2);
        // The twin repeats the expected draws: place i swaps with a place from i to the end, the
        // upper limit being exclusive.
        int first = twin.Range(0, 5), second = twin.Range(1, 5);

        int[] expected = [0, 1, 2, 3, 4];
        (expected[0], expected[first]) = (expected[first], expected[0]);
        (expected[1], expected[second]) = (expected[second], expected[1]);
        Assert.Equal(expected, shuffled);
        Assert.Equal(2, generator.numRolls);
        Assert.Equal([0, 1, 2, 3, 4], ArrayUtil.ShuffleList([0, 1, 2, 3, 4], generator, 9).Order());
        // A stop beyond the end is cut to the length, so the second shuffle adds 5 rolls to the
        // first 2. The last place costs a roll although it has only itself to swap with.
        Assert.Equal(7, generator.numRolls);
    }

    [Fact]
    public void Picks()
    {
        var generator = new RandomUtil.Generator(3);
        Assert.Null(ArrayUtil.RandomSelect((List<string>)[], generator));
        // An empty list gives null without using a roll.
        Assert.Equal(0, generator.numRolls);
        Assert.Equal(2, ArrayUtil.WeightedRandomSelect([0f, 0f, 5f], weight => weight));
        // With no weight at all, the last index is the answer.
        Assert.Equal(2, ArrayUtil.WeightedRandomSelect([0f, 0f, 0f], weight => weight));
        // Levels count from 1 and are held within the list: 0 gives the first value, 10 the last.
        Assert.Equal(["a", "a", "c", "c"], new[] { 0, 1, 3, 10 }.Select(level => ArrayUtil.GetValueByLevel(["a", "b", "c"], level)));
    }

    [Fact]
    public void Sorting_keeps_the_order_of_equals()
    {
        List<(int key, char name)> items = [(2, 'a'), (1, 'b'), (2, 'c'), (1, 'd'), (0, 'e')];
        ArrayUtil.StableSort(items, (left, right) => left.key - right.key);
        Assert.Equal("ebdac", string.Concat(items.Select(item => item.name)));
    }

    [Fact]
    public void Parameters_are_read_by_type()
    {
        var culture = CultureInfo.CurrentCulture;
        // German number format uses a comma for decimals, so "0.5" reads correctly only if parsing
        // ignores the current culture. The old culture is restored at the end even when an
        // assertion fails.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            var values = DictionaryUtil.ParamsToDictionary(
                "int", "12", "none", null, "float", "0.5", "bool", "TRUE", "element", "Green",
                "fixed", """{"rawValue":4294967296}""", "ints", "[1,2]", "uints", new uint[] { 3 });
            int kept = 8;
            uint[]? uints = null;
            var element = TileElement.None;
            Assert.Equal(12, DictionaryUtil.Parse(values, "int", 0));
            // A null value and a null dictionary both count as absent, and the variable keeps its
            // 8.
            Assert.False(DictionaryUtil.ParseOptional(values, "none", ref kept) || DictionaryUtil.ParseOptional(null, "int", ref kept));
            Assert.Equal(8, kept);
            Assert.Equal(0.5f, DictionaryUtil.Parse(values, "float", 0f));
            Assert.True(DictionaryUtil.Parse(values, "bool", false));
            // The raw value 4294967296 is 2 to the power of 32, which is one.
            Assert.Equal(Fix64.One, DictionaryUtil.Parse(values, "fixed", Fix64.Zero));
            Assert.Equal([1, 2], DictionaryUtil.Parse(values, "ints", (int[]?)null)!);
            // An array that is already of the right type is taken as it is, but text isn't turned
            // into unsigned numbers, though it is for int arrays.
            Assert.True(DictionaryUtil.ParseOptional(values, "uints", ref uints) && !DictionaryUtil.ParseOptional(values, "ints", ref uints));
            Assert.True(DictionaryUtil.ParseOptional(values, "element", ref element));
            Assert.Equal(TileElement.Green, element);
            // A value of the wrong kind throws and doesn't fall back to the default.
            Assert.Throws<FormatException>(() => DictionaryUtil.Parse(values, "element", 0));
            // A key without a value is refused, and the entries already in the dictionary survive.
            Assert.Throws<ArgumentException>(() => DictionaryUtil.ParamsToDictionaryUseExisting(values, "a", 1, "b"));
            Assert.Equal(12, DictionaryUtil.Parse(values, "int", 0));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Enum_names()
    {
        Assert.Equal(TileElement.Blue, EnumUtil.ParseEnum<TileElement>("bLUE"));
        // Parsing ignores case, while the check for a value doesn't. Digits aren't accepted as a
        // name.
        Assert.False(EnumUtil.HasValue<TileElement>("bLUE"));
        Assert.Null(EnumUtil.TryParseEnum<TileElement>("4"));
        Assert.Equal((0, 31, 7), (EnumUtil.GetMinValue<TileElement>(), EnumUtil.GetMaxValue<TileElement>(), EnumUtil.GetValueCount<TileElement>()));
    }

    [Fact]
    public void Short_identifiers_read_back()
    {
        for (int i = 0; i < 100; i++)
        {
            var id = ShortGuid.NewGuid();
            // 16 bytes take 22 characters of six bits each when padding is left off.
            Assert.Matches("^[A-Za-z0-9_-]{22}$", id.ToString());
            Assert.Equal(id, ShortGuid.Parse(id));
        }
    }
}
