/*
 * Bakes bundles incrementally. HashOf reduces the sources of a recipe to one hash, StampOf reads
 * the hash that a finished bundle carries, and where the two differ the recipe is painted again
 * and saved with the new hash. The public Bake compares, clears leftovers, and then runs the
 * private Bake for the stale recipes in parallel.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>Turns recipes into bundle files, each only when something it is made from has changed.</summary>
static class Baker
{
    /// <summary>In every bundle: the hash of all it was made from.</summary>
    const string Stamp = ".baked-from";

    /// <summary>
    /// Returns how many bundles were baked, 0 when all were up to date. A recipe that fails with a
    /// ContentException does not stop the others: their bundles are saved, and all messages are
    /// thrown together at the end.
    /// </summary>
    public static int Bake(IReadOnlyList<Recipe> recipes, string folder)
    {
        var clock = Stopwatch.StartNew();
        // Recipes that share a file and Uses share one entry, so their sources are read and hashed
        // once.
        var stamps = recipes.Select(r => (r.File, r.Uses)).Distinct().ToDictionary(key => key, key => HashOf(key.File, key.Uses));
        // A bundle that does not exist has a null stamp, which equals no hash, so it counts as
        // stale.
        var stale = recipes.Where(r => StampOf(PathOf(folder, r.Bundle)) != stamps[(r.File, r.Uses)]).ToList();
        RemoveLeftovers(recipes, folder);
        if (stale.Count == 0)
            return 0;
        Packages.Install();
        var problems = new ConcurrentBag<string>();
        var progress = new Progress("Painting the pictures", stale.Count);
        // Without buffering a worker takes one recipe at a time, so that none sits on a batch of
        // slow ones while others are idle.
        Parallel.ForEach(Partitioner.Create(stale, EnumerablePartitionerOptions.NoBuffering), recipe =>
        {
            try
            {
                Bake(recipe, stamps[(recipe.File, recipe.Uses)], PathOf(folder, recipe.Bundle));
                progress.Step();
            }
            catch (ContentException error)
            {
                problems.Add($"{recipe.Bundle}: {error.Message}");
            }
        });
        if (!problems.IsEmpty)
            throw new ContentException(string.Join('\n', problems));
        Console.WriteLine($"Baked {stale.Count} of {recipes.Count} bundles in {clock.Elapsed.TotalSeconds:F1} s.");
        return stale.Count;
    }

    /// <summary>
    /// Small pictures are packed into shared sheets, those in Alone get a texture of their own.
    /// Both enter places under their name, so a name may occur once in a bundle. Save comes last: a
    /// recipe that throws earlier leaves the old file with its old stamp, and the next run tries
    /// again.
    /// </summary>
    static void Bake(Recipe recipe, string stamp, string path)
    {
        var drawn = new Bundle();
        recipe.Fill(drawn);
        var writer = new BundleWriter();
        writer.AddText(Stamp, stamp);
        var places = new Dictionary<string, (int Texture, SKRectI Rect)>();
        var sheets = Sheet.Pack(drawn.Small);
        for (int i = 0; i < sheets.Count; i++)
        {
            using var image = sheets[i].Draw();
            int texture = writer.AddTexture($"{recipe.Bundle}#{i}", image.Width, image.Height, Encode(image, Bundle.Lossless));
            foreach (var (picture, place) in sheets[i].Placed)
                places.Add(picture.Name, (texture, place));
        }
        foreach (var picture in drawn.Alone)
            places.Add(picture.Name,
                (writer.AddTexture(picture.Name, picture.Image.Width, picture.Image.Height, Encode(picture.Image, picture.Quality)), picture.Image.Info.Rect));
        foreach (var picture in drawn.Small.Concat(drawn.Alone))
        {
            var (texture, rect) = places[picture.Name];
            writer.AddSprite(picture.Name, texture, rect, picture.Pivot, picture.Border, picture.PixelsPerUnit);
            // Released only now, since the sheets were drawn from these images and the lone ones
            // encoded above.
            picture.Image.Dispose();
        }
        foreach (var (name, kind, bytes) in drawn.Others)
            writer.Add(name, kind, bytes);
        writer.Save(path);
    }

    static ReadOnlySpan<byte> Encode(SKImage image, int quality)
    {
        using var pixels = image.PeekPixels() ?? throw new ContentException("A picture has no pixels.");
        // For lossless WebP the 25 is the effort spent on compression and costs no quality; for
        // lossy it is the picture's quality.
        var how = quality == Bundle.Lossless
            ? new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 25)
            : new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality);
        using var data = pixels.Encode(how) ?? throw new ContentException("A picture could not be encoded.");
        return data.ToArray();
    }

    /// <summary>
    /// Gives the separators of the platform, so that RemoveLeftovers can compare these paths as
    /// strings with those from the disk.
    /// </summary>
    static string PathOf(string folder, string bundle) => Path.Combine(folder, bundle.Replace('/', Path.DirectorySeparatorChar));

    static string? StampOf(string path)
    {
        if (!File.Exists(path))
            return null;
        using var bundle = BundleFile.Open(path);
        return bundle?.GetText(Stamp);
    }

    /// <summary>
    /// The recipe's own file (or folder, when it has one), what it uses, the brushes that all recipes share, and the versions of the packages.
    /// </summary>
    static string HashOf(string recipeFile, string? uses)
    {
        var art = Path.Combine(Repository.Root, "tools", "Content", "Art");
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var recipes = Path.Combine(art, "Recipes");
        // Searched by file name alone, so the name must exist under Recipes and be unique there.
        var own = Directory.GetFiles(recipes, Path.GetFileName(recipeFile), SearchOption.AllDirectories)[0];
        var folder = Path.GetDirectoryName(own)!;
        // A recipe directly in Recipes counts by its own file, one in a subfolder by all the code
        // beside it. Sorting makes the hash independent of the listing order. Contents are hashed
        // but not names.
        var files = Directory.GetFiles(art, "*.cs").Concat(folder == recipes ? [own] : Directory.GetFiles(folder, "*.cs"))
            .Concat(uses == null ? [] : Directory.GetFiles(Path.Combine(recipes, uses), "*.cs"))
            .Order(StringComparer.Ordinal).Append(Packages.LockFile);
        foreach (var file in files)
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Bundles that were baked here once and have no recipe any more. Files of other tools stay.</summary>
    static void RemoveLeftovers(IReadOnlyList<Recipe> recipes, string folder)
    {
        if (!Directory.Exists(folder))
            return;
        var wanted = recipes.Select(r => PathOf(folder, r.Bundle)).ToHashSet();
        // The stamp is checked last, as that opens the file; a bundle without one was not baked
        // here and is kept.
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            if (!wanted.Contains(path) && IsBundle(path) && StampOf(path) != null)
                File.Delete(path);
    }

    /// <summary>
    /// Goes by the first four bytes, not the extension. A file shorter than that is no bundle.
    /// </summary>
    public static bool IsBundle(string path)
    {
        Span<byte> mark = stackalloc byte[4];
        using var file = File.OpenRead(path);
        return file.Read(mark) == 4 && mark.SequenceEqual("BND1"u8);
    }
}
