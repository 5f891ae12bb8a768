namespace LogicProject;

/// <summary>One object for each relic, to show it outside of battles. A relic's id is the name of its class.</summary>
public static class BuffRelicCollection
{
    static Dictionary<string, BuffRelic> relics = [];

    internal static void Fill() => relics = ClassFinder.MakeAll<BuffRelic>();

    public static BuffRelic? GetBuffRelic(string? id) => relics.GetValueOrDefault(id ?? "");
}
