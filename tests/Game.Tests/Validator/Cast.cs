/*
 * Supplies the validator tests with heroes and battles. Heroes is filled once by Load, which finds
 * the skill classes in the hotfix assembly and writes a plain entry for each hero into the shared
 * unit table. Battles builds its generator from that list, and Record plays one of its battles and
 * returns it with the fingerprints of its states.
 */
using Orvane.Game.Tests.Combat;
using Orvane.Hotfix;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Validator;

/// <summary>Everybody whose skill the logic assembly knows, with the tests' plain stats.</summary>
static class Cast
{
    const string Active = "Active", Passive = "Passive";

    public static IReadOnlyList<string> Heroes { get; } = Load();

    /// <summary>A battle of a person against the computer, written down with its moves.</summary>
    public static (ValidatorRequest battle, StateFingerprints fingerprints) Record(int number)
    {
        var battle = Battles().MakeEveryday(number);
        // Has to be set before the recording, which plays the battle as it then stands.
        battle.botTeamIsAI = false;
        return (battle, BattleRecorder.Record(battle));
    }

    /// <summary>
    /// The seed is fixed unless a test gives another, so the default generator starts out alike
    /// each time.
    /// </summary>
    public static RandomBattles Battles(int seed = 1) => new(seed, Heroes, []);

    static List<string> Load()
    {
        // The first use fills in the stats table.
        Combat.Heroes.All();
        // The types can be listed only once the assembly is loaded, and it may have been loaded
        // already.
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        var skills = HotfixLoader.instance.GetReflectionTypes().Where(type => type.IsSubclassOf(typeof(PlayerAbility)) && !type.IsAbstract)
            .Select(type => type.Name).ToHashSet();
        var templates = StaticDataService.GetInstanceModel<StarUnitDataModel>()!.dataByDict;
        var heroes = new List<string>();
        // Reflection promises no useful order. Sorting by ordinal keeps the heroes and their
        // elements the same whatever the culture.
        foreach (string skill in skills.Where(name => name.EndsWith(Active)).Order(StringComparer.Ordinal))
        {
            string name = skill[..^Active.Length];
            heroes.Add(name);
            // Replaces an entry of the same name. "CatalinaActive" would give "Catalina", with
            // "CatalinaPassive" only if that class exists, else null. The count already includes
            // this hero, so the elements start at index 1 and go round.
            templates[name] = new StarUnitData
            {
                unitID = name, element = TileElementExtension.FromIndex(heroes.Count % TileElementExtension.NUM_ELEMENTS),
                maxStarLvl = 1, hpMul = 1, atkMul = 1, defMul = 1,
                abilityID = skill, passiveAbilityID = skills.Contains(name + Passive) ? name + Passive : null,
            };
        }
        return heroes;
    }
}
