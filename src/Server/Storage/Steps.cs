namespace Orvane.Zarkona.Server;

/// <summary>
/// The way from an empty or old players' file to the present one: the numbered files of the folder "Steps", each run
/// once. Whoever needs a table, or changes what is kept, adds a file with the next number; one that has been shipped
/// never changes.
/// </summary>
static class Steps
{
    const string Folder = "Steps/";

    public static IReadOnlyList<string> All { get; } = Read();

    /// <exception cref="InvalidDataException">A newer game has written the file.</exception>
    public static void Take(Store store) => store.Transact(() =>
    {
        int taken = store.Ask<int>("PRAGMA user_version");
        if (taken > All.Count)
            throw new InvalidDataException("The players were saved by a newer version of the game.");
        for (; taken < All.Count; taken++)
            store.Do($"{All[taken]}\nPRAGMA user_version = {taken + 1};");
        return taken;
    });

    static string[] Read()
    {
        var assembly = typeof(Steps).Assembly;
        return [.. assembly.GetManifestResourceNames().Where(name => name.StartsWith(Folder, StringComparison.Ordinal)).Order(StringComparer.Ordinal)
            .Select((name, index) =>
            {
                if (!name.StartsWith($"{Folder}{index + 1:000}-", StringComparison.Ordinal))
                    throw new InvalidOperationException($"{name} should have the number {index + 1}.");
                using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
                return reader.ReadToEnd();
            })];
    }
}
