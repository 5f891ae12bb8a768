namespace Orvane.Content.Art;

/// <summary>What the tool does with art, one command each.</summary>
static class ArtCommands
{
    public static int Bake(string folder)
    {
        Baker.Bake(Recipes.All, Path.GetFullPath(folder));
        return 0;
    }

    /// <summary>Takes a bundle's name or a path.</summary>
    public static int Sheet(string bundle, string file)
    {
        var path = File.Exists(bundle) ? bundle : Path.Combine(Repository.Bundles, bundle);
        using var open = BundleFile.Open(path) ?? throw new ContentException($"There is no bundle {bundle}; bake first.");
        ContactSheet.Draw(open, file);
        return 0;
    }

    public static int List(string folder)
    {
        if (!Directory.Exists(folder))
            throw new ContentException($"There is nothing in {folder}; bake first.");
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (!Baker.IsBundle(path))
                continue;
            using var bundle = BundleFile.Open(path);
            if (bundle == null)
                continue;
            Console.WriteLine(Path.GetRelativePath(folder, path).Replace('\\', '/'));
            foreach (var kind in bundle.Assets.Where(a => !a.Name.StartsWith('.')).GroupBy(a => a.Kind))
                Console.WriteLine($"  {kind.Key}: {string.Join(" ", kind.Select(a => a.Name))}");
        }
        return 0;
    }
}
