/*
 * Builds the name patterns that sort asset bundles for the hd and sd resolutions. The static
 * getters make FilterListItem objects, each with its description, compiled matcher and minimum
 * count, through the small helpers at the end. An instance keeps only the pattern strings, which
 * its field initializers take from those getters, so each new instance compiles the expressions
 * again. The groups overlap by name, so whoever applies them must settle which group goes first.
 */
namespace Orvane.Zarkona;

/// <summary>
/// Which bundles a new installation needs before it starts, which can wait, and which come first among those,
/// for either resolution.
/// </summary>
public sealed class ServerOnlyData
{
    public List<string> initialRequiredListHD = Patterns(GetRequiredBundlesHD());
    public List<string> ignoreBundleBlackListHD = Patterns(GetIgnoreBundleHD());
    public List<string> initialBundleBlackListHD = Patterns(GetNonRequiredBundlesHD());
    public List<string> initialPriorityListHD = Patterns(GetPrioritizedBundlesHD());
    public string skinsHD = GetSkinsAssetsHD().pattern;
    /// <summary>
    /// One identifier serves both resolutions, as its pattern names no size.
    /// </summary>
    public string skinsIdentifier = GetSkinsIdentifier().pattern;
    public List<string> initialRequiredListSD = Patterns(GetRequiredBundlesSD());
    public List<string> ignoreBundleBlackListSD = Patterns(GetIgnoreBundleSD());
    public List<string> initialBundleBlackListSD = Patterns(GetNonRequiredBundlesSD());
    public List<string> initialPriorityListSD = Patterns(GetPrioritizedBundlesSD());
    public string skinsSD = GetSkinsAssetsSD().pattern;

    /// <summary>
    /// Takes the shared tutorial bundles and adds one hero that only the hd list requires.
    /// </summary>
    public static FilterListItem[] GetRequiredBundlesHD() =>
        [.. GetRequiredBundles("hd"), Hero("For Brother Stein [Crash Prevention]", "brotherstein", "hd")];

    /// <summary>
    /// The live event textures are required in sd, while in hd the same folder is among the bundles
    /// that can wait. The slash inside the brackets lets the pattern reach folders at any depth.
    /// </summary>
    public static FilterListItem[] GetRequiredBundlesSD() =>
        [.. GetRequiredBundles("sd"), FilterListItem.Create("For meta/liveevents/beetle/textures.sd", @"^meta/liveevents/[\w-_/]+\.sd$", 1)];

    /// <summary>
    /// The sizes are crossed on purpose: an hd installation ignores the sd files, and the other way
    /// round. Passing its own size would make it ignore its own bundles.
    /// </summary>
    public static FilterListItem[] GetIgnoreBundleHD() => GetIgnoreBundle("sd");
    public static FilterListItem[] GetIgnoreBundleSD() => GetIgnoreBundle("hd");

    /// <summary>
    /// The 0 is the minimum count for the two unit patterns, so hd units may be absent without
    /// falling short; sd passes 1.
    /// </summary>
    public static FilterListItem[] GetNonRequiredBundlesHD() =>
        [.. GetNonRequiredBundles("hd", 0), FilterListItem.Create("For meta/liveevents/beetle/textures.hd", @"^meta/liveevents/[\w-_/]+\.hd$", 1)];

    public static FilterListItem[] GetNonRequiredBundlesSD() => GetNonRequiredBundles("sd", 1);
    public static FilterListItem[] GetPrioritizedBundlesHD() => GetPrioritizedBundles("hd");
    public static FilterListItem[] GetPrioritizedBundlesSD() => GetPrioritizedBundles("sd");

    public static FilterListItem GetSkinsAssetsHD() => FilterListItem.Create("For skins/antonioscifi/unit_1.hd", @"^skins/[\w-_/]+\.hd", 1);
    public static FilterListItem GetSkinsAssetsSD() => FilterListItem.Create("For skins/antonio_scifi/unit_1.sd", @"^skins/[\w-_]+", 1);
    /// <summary>
    /// The brackets hold no slash, so the match ends at the skin's folder: in
    /// skins/antonioscifi/unit_1.hd it is skins/antonioscifi.
    /// </summary>
    public static FilterListItem GetSkinsIdentifier() => FilterListItem.Create("For the pictures and the abilities of a skin", @"^skins/[\w-_]+", 1);

    /// <summary>
    /// The last argument but one is the folder or hero name that goes into the pattern, and it can
    /// differ from the description: the Assassin's abilities are looked for under seeker. Heroes
    /// without an Abilities entry, such as earthshaker, have their ability textures matched by
    /// GetNonRequiredBundles instead.
    /// </summary>
    static FilterListItem[] GetRequiredBundles(string size) =>
    [
        Hero("For Tutorial Lilith", "lilith", size),
        Hero("For Tutorial DragonTrainer", "dragontrainer", size),
        Hero("For Tutorial Succubus", "succubus", size),
        Hero("For Tutorial EarthShaker", "earthshaker", size),
        Hero("For Tutorial Assassin", "assassin", size),
        Hero("For Tutorial Aleksandra", "aleksandra", size),
        Hero("For Tutorial Antonio", "antonio", size),
        Hero("For Tutorial Vaella", "vaella", size),
        Hero("For Tutorial Frost Guard", "frostguard", size),
        Hero("For Tutorial Pele", "pele", size),
        Arena("For Tutorial Arena", "colosseum", size),
        Abilities("For Lilith Abilities", "lilith", size),
        Abilities("For DragonTrainer Abilities", "dragontrainer", size),
        Abilities("For Assassin Abilities", "seeker", size),
        Abilities("For Aleksandra Abilities", "aleksandra", size),
        Abilities("For Antonio Abilities", "antonio", size),
        Abilities("For Pele Abilities", "pele", size),
    ];

    static FilterListItem[] GetIgnoreBundle(string size) =>
    [
        FilterListItem.Create($"For any .{size} files", $@"^[\w-_/\.]+\.{size}$", 1),
        FilterListItem.Create($"For any .{size}.zip files", $@"^[\w-_/\.]+\.{size}.zip$", 1),
    ];

    /// <summary>
    /// These patterns are broad and also match bundles from the other groups:
    /// units/hero_lilith_zip.hd.zip is required, yet fits the second one. Used alone, this list
    /// would put the tutorial heroes off.
    /// </summary>
    static FilterListItem[] GetNonRequiredBundles(string size, int minUnits) =>
    [
        FilterListItem.Create($"For units/hero_bleeder_zip/unit_1.{size}", $@"^units/[\w-_]+/[\w-_]+\.{size}$", minUnits),
        FilterListItem.Create($"For units/hero_bleeder_zip.{size}.zip", $@"^units/[\w-_]+\.{size}\.zip$", minUnits),
        FilterListItem.Create($"For arenas/field/textures.{size}", $@"^arenas/[\w-_]+/textures.{size}$", 1),
        FilterListItem.Create($"For matchcombat/abilities/earthshaker/textures.{size}", $@"^matchcombat/abilities[\w-_/\.]+/textures\.{size}$", 1),
    ];

    /// <summary>
    /// Each of these also fits a pattern of GetNonRequiredBundles, so they are bundles that can
    /// wait but go ahead of the rest; none is in the required list.
    /// </summary>
    static FilterListItem[] GetPrioritizedBundles(string size) =>
    [
        Hero("For Tutorial Paladin", "paladin", size),
        Hero("For Tutorial Excalibur", "excalibur", size),
        Hero("For Tutorial Jack Frost", "jackfrost", size),
        Hero("For Tutorial Catalina", "catalina", size),
        Hero("For Tutorial Zion", "zion", size),
        Arena("For 1st arena", "field", size),
    ];

    /// <summary>
    /// Hero with "lilith" and "hd" gives ^units/hero_lilith_zip\.hd\.zip$, which matches that one
    /// path and nothing longer. The name goes in unescaped, so a sign with a meaning in regular
    /// expressions would change the pattern.
    /// </summary>
    static FilterListItem Hero(string description, string name, string size) =>
        FilterListItem.Create(description, $@"^units/hero_{name}_zip\.{size}\.zip$", 1);

    static FilterListItem Arena(string description, string name, string size) =>
        FilterListItem.Create(description, $"^arenas/{name}/textures.{size}$", 1);

    static FilterListItem Abilities(string description, string name, string size) =>
        FilterListItem.Create(description, $@"^matchcombat/abilities/{name}/textures\.{size}$", 1);

    /// <summary>
    /// Keeps the order of the filters but drops their descriptions and minimum counts; code that
    /// needs those has to call the getters.
    /// </summary>
    static List<string> Patterns(FilterListItem[] filters) => [.. filters.Select(filter => filter.pattern)];
}
