namespace LogicProject;

/// <summary>One object for each ability, found by the name of its class.</summary>
public static class PlayerAbilityCollection
{
    static Dictionary<string, PlayerAbility> abilities = [];

    internal static void Fill() => abilities = ClassFinder.MakeAll<PlayerAbility>();

    public static PlayerAbility? GetPlayerAbility(string? id) => abilities.GetValueOrDefault(id ?? "");
}
