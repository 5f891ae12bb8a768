/*
 * Runs the art commands: Bake writes the bundles, Sheet and List read them back, and Scene has
 * Mockup draw from the bundle folder. Each returns 0 when it gets through; trouble such as a
 * missing bundle leaves as a ContentException.
 */
using System.IO.Enumeration;

namespace Orvane.Content.Art;

/// <summary>What the tool does with art, one command each.</summary>
static class ArtCommands
{
    /// <summary>
    /// Baker's count of baked bundles is dropped, so the result is 0 whether or not anything was
    /// stale.
    /// </summary>
    public static int Bake(string folder)
    {
        Baker.Bake(Recipes.All, Path.GetFullPath(folder));
        return 0;
    }

    /// <summary>Takes a bundle's name, or a folder's: then all bundles in it share the page. "units *_Card" shows only matching sprites.</summary>
    public static int Sheet(string bundle, string file, string pattern = "*")
    {
        var path = Path.Combine(Repository.Bundles, bundle);
        // Ordinal order keeps the page the same whatever order the disk lists the files in.
        var files = Directory.Exists(path) ? Directory.GetFiles(path, "*", SearchOption.AllDirectories)
            .Where(Baker.IsBundle).Order(StringComparer.Ordinal).ToArray() : [path];
        var open = files.Select(BundleFile.Open).OfType<BundleFile>().ToList();
        if (open.Count == 0)
            throw new ContentException($"There is no bundle {bundle}; bake first.");
        ContactSheet.Draw(open.SelectMany(b => b.Assets.Where(a => a.Kind == AssetKind.Sprite).SelectMany(a => b.GetSprites(a.Name)))
            .Where(s => FileSystemName.MatchesSimpleExpression(pattern, s.Name)), file);
        // Not before Draw has finished, as the sprites are read lazily from the open bundles.
        open.ForEach(b => b.Dispose());
        return 0;
    }

    public static int Scene(string arena, string file, string size, bool bare)
    {
        // Expects width and height as in 1280x720; anything that is not a number throws in
        // int.Parse.
        var sides = size.Split('x');
        Mockup.Draw(Repository.Bundles, arena, file, int.Parse(sides[0]), int.Parse(sides[1]), bare);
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
            // Names with a leading dot are the tool's own notes, such as Baker's stamp, and stay
            // out of the list.
            foreach (var kind in bundle.Assets.Where(a => !a.Name.StartsWith('.')).GroupBy(a => a.Kind))
                Console.WriteLine($"  {kind.Key}: {string.Join(" ", kind.Select(a => a.Name))}");
        }
        return 0;
    }
}
