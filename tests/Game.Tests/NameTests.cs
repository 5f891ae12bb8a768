using System.Reflection;
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests;

/// <summary>
/// Reads the names of terms, pictures, bundles and templates out of the code, so that one on a path which no test
/// takes cannot lead nowhere. A name with blanks in it must fit something that is there.
/// </summary>
[Collection(SharedState.Name)]
public sealed class NameTests
{
    const string Text = """(?:\$"(?:\{[^{}]*\}|\\.|[^"\\\n])*"|"(?:\\.|[^"\\\n])*")""";
    const string Argument = $"""(?>{Text}|[^,()"]|\((?<open>)|\)(?<-open>)|(?(open),|(?!)))*(?(open)(?!))""";

    /// <summary>What else has the shape of a term: sounds, which have a test of their own, shaders and folders.</summary>
    static readonly string[] noTerms = ["SFX", "Music", "UI", "Sprites", "AssetDatabases", "Assets", "BuildInfo", "Text", "Steps"];

    /// <summary>Kept for files of skills that are newer than the game, which find them by these names.</summary>
    static readonly string[] spare =
    [
        "Arena/League", "Arena/Name", "Buff/Permanent", "Matchboard/AttackUp", "Matchboard/DamageUp", "Matchboard/Invulnerable", "Matchboard/ManaUp",
    ];

    /// <summary>In which files a helper is called, by what name, and what it makes of its first argument.</summary>
    static readonly (string Files, string Name, string Form)[] helpers =
    [
        ("LiveEvents", "Words", "LiveEvents/{0}"),
        ("DamageTextSpawn", "Word", "Matchboard/{0}"),
        ("MetaTutorialManager", "Say", "Tutorial/{0}/OpenChest"),
        ("GameNews", "Item", "News/{0}/Title"),
        ("GameNews", "Turn", "News/{0}/Title"),
    ];

    static readonly (string File, string Code)[] code =
    [
        .. from folder in (string[])["Game", "Logic", "Server", "Desktop"]
           from file in Sources.Files(folder)
           select (Sources.NameOf(file), Regex.Replace(File.ReadAllText(file), $@"({Text})|'\\?.'|//.*", "$1")),
    ];

    static readonly HashSet<string> terms =
    [
        .. from table in (string[])["en.csv", "data.csv", "phrases.csv"]
           from row in CsvText.Read(File.ReadAllText(Sources.PathOf("../content/texts/" + table)))
           where row[0] != "Key"
           select row[0],
    ];

    static readonly ILookup<string, string> sprites = ReadSprites();

    static readonly ILookup<string, string> constants = typeof(Build).Assembly.GetTypes()
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(field => field.IsLiteral && field.FieldType == typeof(string))
        .ToLookup(field => $"{field.DeclaringType!.Name}.{field.Name}", field => (string)field.GetRawConstantValue()!);

    public NameTests() => GameHost.Register();

    [Fact]
    public void Every_term_has_words()
    {
        // The path by which a clip finds a part looks the same, but begins with the name of an object, and with no family of terms.
        var objects = Names(@"^\w+$").Select(name => name.Text).Except(terms.Select(term => term.Split('/')[0]));
        var others = objects.Concat(noTerms).ToHashSet();
        AssertAll(from name in Names(@"^[A-Z]\w*(/[\w.*-]*)+$")
                  where !others.Contains(name.Text.Split('/')[0])
                  select (name.File, name.Text, Fits(name.Text.EndsWith('/') ? name.Text + "*" : name.Text, terms)));
    }

    [Fact]
    public void So_has_every_term_that_a_helper_completes()
    {
        foreach (var helper in helpers)
            AssertAll(Completed(helper).Select(name => (name.File, name.Text, Fits(name.Text, terms))));
    }

    /// <summary>
    /// What nobody reads would still have to be kept in eight languages. What fills a blank in a name is a number, or a word that
    /// stands somewhere itself: the name of a value or a class, or a cell of the data.
    /// </summary>
    [Fact]
    public void Every_term_is_said()
    {
        string source = string.Join('\n', code.Select(file => file.Code));
        string pages = string.Concat(Directory.EnumerateFiles(Sources.PathOf("Server/Pages")).Append(Sources.PathOf("../CREDITS.md")).Select(File.ReadAllText));
        var data = Directory.EnumerateFiles(Path.Combine(Paths.Shipped, "AssetBundles", "gamedata"), "*.json", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) != "LocalizationDataModel.json").SelectMany(file => TextsOf(File.ReadAllText(file))).ToList();
        var words = Regex.Matches(string.Join('\n', data.Prepend(source)), @"\w+").Select(word => word.Value).ToHashSet();
        var accessors = Regex.Matches(source, @"ScriptLocalization\.([\w.]+)").Select(accessor => accessor.Groups[1].Value).ToHashSet();
        var names = Names("").Concat(helpers.SelectMany(Completed)).Select(name => name.Text).Concat(data)
            .Except(helpers.Select(helper => string.Format(helper.Form, "*"))).ToHashSet();
        var forms = names.Select(name => name.EndsWith('/') ? name + "*" : name).Where(name => Regex.IsMatch(name, @"^[A-Z]\w*/.*\*"))
            .Select(name => new Regex($"^{Regex.Escape(name).Replace(@"\*", @"(\w+)")}$")).ToList();

        bool IsSaid(string term) => names.Contains(term) || pages.Contains(term) || accessors.Contains(AccessorOf(term))
            || forms.Exists(form => form.Match(term) is { Success: true } match && match.Groups.Values.Skip(1).All(IsKnown));
        bool IsKnown(Group blank) => int.TryParse(blank.Value, out _) || words.Contains(blank.Value);

        string unsaid = string.Join("\n", terms.Except(spare).Where(term => !IsSaid(term)));
        Assert.True(unsaid == "", "Nothing says these:\n" + unsaid);
    }

    [Fact]
    public void So_has_every_value_that_is_its_own_term()
    {
        string?[] words =
        [
            .. Enum.GetValues<UnitStatus>().Select(LocalizeUtil.UnitStatusToLocalizedString),
            .. TileElement.All.ToList().Select(LocalizeUtil.TileElementToLocalizedString),
            .. Enum.GetValues<UnitComparison.SortMethod>().Select(UnitComparison.GetSortMethodDisplayName),
        ];
        Assert.All(words, word => Assert.NotEqual("", word));
    }

    [Theory]
    [InlineData(@"Look\.Piece\(", Look.KitBundle, "{0}")]
    [InlineData($@"\bSignButton\({Argument},{Argument},", Look.KitBundle, "*{0}")]
    [InlineData(@"(Look|Goods)\.Thing\(", "ui/things/textures.hd", "{0}")]
    [InlineData(@"Look\.Tile\(", "matchboard/tiles/textures.hd", "{0}")]
    [InlineData(@"Look\.Effect\(", "ui/effects/textures.hd", "{0}")]
    [InlineData(@"Look\.Buff\(", "matchcombat/buffs/textures.hd", "{0}")]
    [InlineData(@"Look\.Chest\(", "ui/chests/textures.hd", "{0}")]
    [InlineData(@"Goods\.Shelf\(", "ui/store/textures.hd", "{0}")]
    [InlineData($@"Look\.Arena\({Argument},", "arenas/field/textures.hd", "{0}")]
    public void Every_picture_that_is_asked_of_the_kit_is_painted(string call, string bundle, string form) => AssertAll(
        from file in code
        from name in FirstArguments(file.Code, call)
        select (file.File, name, Fits(string.Format(form, name), sprites[bundle])));

    /// <summary>These get to the kit through tables and parameters, and are known by their family: "Sign_", "Row_", "Overlay_".</summary>
    [Fact]
    public void Every_name_from_a_family_of_pictures_or_templates_is_a_member()
    {
        var all = sprites.SelectMany(bundle => bundle).Concat(Templates.Known.Select(template => template.Asset)).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var families = all.Where(name => name.Contains('_')).Select(name => name.Split('_')[0]).ToHashSet(StringComparer.OrdinalIgnoreCase);
        AssertAll(from name in Names(@"^[A-Z][a-z]\w*_[\w*]+$")
                  where families.Contains(name.Text.Split('_')[0])
                  select (name.File, name.Text, Fits(name.Text, all) || Fits(name.Text + "_*", all) || Fits(name.Text + "1", all)));
    }

    [Fact]
    public void Every_bundle_is_there() => AssertAll(
        from name in Names(@"^[a-z][\w/*]*/(prefabs|[\w*]+\.hd)$")
        select (name.File, name.Text, Fits(name.Text, sprites.Select(bundle => bundle.Key).Concat(Templates.Known.Select(template => template.Bundle)))));

    [Fact]
    public void What_is_named_together_with_its_bundle_is_in_it() => AssertAll(
        from file in code
        from Match pair in Regex.Matches(file.Code, $@"(?<=[(,]\s*)(?=({Text}|[\w.]+),\s*({Text}|[\w.]+)[,)])")
        let bundle = ValueOf(pair.Groups[1].Value, file.Code)
        where bundle != null && Regex.IsMatch(bundle, @"^[a-z][\w/]*(/prefabs|\.hd)$")
        let asset = ValueOf(pair.Groups[2].Value, file.Code)
        where asset != null
        select (file.File, $"{bundle} {asset}", Holds(bundle, asset)));

    [Fact]
    public void So_is_what_the_data_names() => AssertAll(
        from file in Directory.EnumerateFiles(Path.Combine(Paths.Shipped, "AssetBundles", "gamedata"), "*.json", SearchOption.AllDirectories)
        from Match pair in Regex.Matches(File.ReadAllText(file), @"[bB]undleName"": *""([^""]+)"",\s*""\w*[aA]ssetName"": *""([^""]+)")
        let bundle = pair.Groups[1].Value
        let asset = pair.Groups[2].Value
        select (Path.GetFileName(file), $"{bundle} {asset}", Holds(bundle, asset)));

    static bool Holds(string bundle, string asset) =>
        Fits(asset, sprites[bundle].Concat(Templates.Known.Where(template => template.Bundle == bundle).Select(template => template.Asset)));

    static void AssertAll(IEnumerable<(string File, string Name, bool IsThere)> names)
    {
        var all = names.Distinct().ToList();
        Assert.NotEmpty(all);
        Assert.True(all.TrueForAll(name => name.IsThere), string.Join("\n", all.Where(name => !name.IsThere).Select(name => $"{name.File}: {name.Name}")));
    }

    static IEnumerable<(string File, string Text)> Names(string shape) =>
        from file in code
        from text in TextsOf(file.Code).Concat(JoinedTextsOf(file.Code))
        where Regex.IsMatch(text, shape)
        select (file.File, text);

    static IEnumerable<(string File, string Text)> Completed((string Files, string Name, string Form) helper) =>
        from file in code
        where file.File.Contains(helper.Files)
        from name in FirstArguments(file.Code, $@"\b{helper.Name}\(")
        where !name.Contains('/')
        select (file.File, string.Format(helper.Form, name));

    /// <summary>The property that the build makes of a term.</summary>
    static string AccessorOf(string term) => Regex.Replace(term, "/(?=.*/)", "_").Replace('/', '.');

    /// <summary>The texts that stand right after each such call: one, or those that it chooses between.</summary>
    static IEnumerable<string> FirstArguments(string source, string call) =>
        from Match asked in Regex.Matches(source, $"{call}(?<name>{Argument})")
        from Match name in Regex.Matches(asked.Groups["name"].Value, $@"(?<=(^|[?:]|=>)\s*){Text}(?!\s*\+)")
        select Read(name.Value);

    /// <summary>Also those in the blanks of others.</summary>
    static IEnumerable<string> TextsOf(string source) => Regex.Matches(source, Text)
        .SelectMany(text => (text.Value[0] == '$' ? TextsOf(text.Value[2..^1]) : []).Prepend(Read(text.Value)));

    /// <summary>A constant with a text after it.</summary>
    static IEnumerable<string> JoinedTextsOf(string source) =>
        from Match joined in Regex.Matches(source, $@"\b([A-Z][\w.]*) \+ ({Text})( \+)?")
        let start = ValueOf(joined.Groups[1].Value, source)
        where start != null
        select start + Read(joined.Groups[2].Value) + (joined.Groups[3].Success ? "*" : "");

    /// <summary>Without its quotes, and with a star for each blank.</summary>
    static string Read(string literal) => literal[0] == '$' ? Regex.Replace(literal[2..^1], @"\{[^{}]*\}", "*") : literal[1..^1];

    /// <summary>What a text or a constant stands for; none for anything else.</summary>
    static string? ValueOf(string argument, string source) => argument[^1] == '"' ? Read(argument)
        : Regex.Matches(source, @"\bclass (\w+)").Select(type => $"{type.Groups[1].Value}.{argument}").Prepend(argument)
            .SelectMany(name => constants[name]).Distinct().ToList() is [var only] ? only : null;

    /// <summary>The names of templates are kept in small letters; all others must be spelt exactly.</summary>
    static bool Fits(string name, IEnumerable<string> known)
    {
        string pattern = Regex.Escape(name).Replace(@"\*", ".*");
        return known.Contains(name) || known.Any(new Regex($"^({pattern}|{pattern.ToLowerInvariant()})$").IsMatch);
    }

    static ILookup<string, string> ReadSprites()
    {
        string folder = Path.Combine(Paths.Shipped, "AssetBundles");
        var found = new List<(string Bundle, string Sprite)>();
        foreach (string file in Directory.EnumerateFiles(folder, "*.hd", SearchOption.AllDirectories))
        {
            using var bundle = BundleFile.Open(file)!;
            found.AddRange(bundle.Assets.Select(asset => (Path.GetRelativePath(folder, file).Replace('\\', '/'), asset.Name)));
        }
        return found.ToLookup(sprite => sprite.Bundle, sprite => sprite.Sprite);
    }
}
