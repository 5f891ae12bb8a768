/*
 * Writes a small bundle and reads it back, whole, partly broken or damaged. Write makes the same
 * file for each test: two textures, one of them undecodable, sprites that refer to them by the
 * number AddTexture returned, a text and a sound. The tests then cover lookup, the life of what a
 * bundle hands out, and the refusal of spoilt files.
 */
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Engine.Tests.Bundles;

public sealed class BundleFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundles-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Write()
    {
        using var surface = SKSurface.Create(new SKImageInfo(8, 4));
        surface.Canvas.Clear(SKColors.Red);
        using var encoded = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        var writer = new BundleWriter();
        int sheet = writer.AddTexture("sheet", 8, 4, encoded.Span);
        int broken = writer.AddTexture("broken", 8, 4, [1, 2, 3]);
        writer.AddSprite("Gold_Button", sheet, SKRectI.Create(0, 0, 4, 4), new(.5f, 0), SpriteBorder.All(1), 50);
        // Steps_2 stands before Steps_1 on purpose for the reading test: a sheet keeps the order
        // it was written in and is not sorted by name. A text is called Steps too, since names
        // need to be unique only within a kind.
        writer.AddSheet("Steps", [("Steps_2", sheet, SKRectI.Create(4, 0, 2, 4), new(.5f, .5f), default, 100),
            ("Steps_1", sheet, SKRectI.Create(6, 0, 2, 4), new(.5f, .5f), default, 100)]);
        writer.AddSprite("Broken", broken, SKRectI.Create(0, 0, 8, 4));
        writer.AddText("Steps", "left, right");
        writer.Add("tune", AssetKind.Sound, [9, 8, 7]);
        // The folder "ui" does not exist yet, so Save has to create it.
        var path = Path.Combine(folder, "ui", "kit.hd");
        writer.Save(path);
        return path;
    }

    [Fact]
    public void What_was_written_is_found_by_name_and_kind()
    {
        using var bundle = BundleFile.Open(Write())!;
        var button = bundle.GetSprite("gold_button")!;
        Assert.Equal("Gold_Button", button.Name);
        Assert.Equal((4, 4, SpriteBorder.All(1), 50f, 0f), (button.Width, button.Height, button.Border, button.PixelsPerUnit, button.Pivot.Y));
        var steps = bundle.GetSprites("Steps");
        Assert.Equal(["Steps_2", "Steps_1"], steps.Select(s => s.Name));
        Assert.Same(button.Texture, steps[0].Texture);
        Assert.Equal("left, right", bundle.GetText("STEPS"));
        Assert.Equal([9, 8, 7], bundle.GetBytes("tune", AssetKind.Sound)!);
        Assert.True(bundle.Contains("TUNE"));
        // The name is there, but as a sound. A lookup without that kind finds nothing, while
        // Contains above looks at the name alone.
        Assert.Null(bundle.GetBytes("tune"));
        Assert.Null(bundle.GetSprite("tune"));
        using var pixels = button.Texture.Image!.PeekPixels();
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(3, 3));
    }

    [Fact]
    public void A_damaged_picture_is_none_and_leaves_the_others_whole()
    {
        using var bundle = BundleFile.Open(Write())!;
        // Three bytes that are no picture do not stop the bundle from opening. The sprite is still
        // found, and only its Image is null.
        Assert.Null(bundle.GetSprite("Broken")!.Texture.Image);
        Assert.NotNull(bundle.GetSprite("Steps")!.Texture.Image);
    }

    [Fact]
    public void Disposing_ends_everything_taken_from_it()
    {
        var bundle = BundleFile.Open(Write())!;
        var sprite = bundle.GetSprite("Steps")!;
        var texture = sprite.Texture;
        texture.Decode();
        bundle.ForgetPixels();
        Assert.NotNull(texture.Image);
        bundle.Dispose();
        // Both variables still hold their objects; == calls a disposed one equal to null. With "is
        // null", which looks at the reference only, this would fail.
        Assert.True(sprite == null && texture == null);
        Assert.Null(texture!.Image);
        Assert.Null(bundle.GetSprite("Steps"));
    }

    [Fact]
    public void Any_damaged_or_missing_file_gives_none_and_one_line()
    {
        var whole = File.ReadAllBytes(Write());
        var path = Path.Combine(folder, "damaged.hd");
        var lines = new List<string>();
        void Hear(string text, string stack, LogKind kind)
        {
            // Log.Written serves the whole program, so lines about other things are left out of
            // the count.
            if (text.Contains("damaged.hd"))
                lines.Add(text);
        }
        Log.Written += Hear;
        try
        {
            Assert.Null(BundleFile.Open(path));
            foreach (int length in (int[])[0, 3, 27, 28, 60, whole.Length - 1])
            {
                File.WriteAllBytes(path, whole[..length]);
                Assert.Null(BundleFile.Open(path));
            }
            for (int at = 0; at < 200; at++)
            {
                var bent = (byte[])whole.Clone();
                // XOR with 0x55 changes a byte whatever its value, and the fresh clone keeps it at
                // one bent byte per file.
                bent[at] ^= 0x55;
                File.WriteAllBytes(path, bent);
                Assert.Null(BundleFile.Open(path));
            }
            // One line for the missing file, one for each of 6 cut lengths and one for each of 200
            // bent bytes, so no failure is silent or told twice.
            Assert.Equal(1 + 6 + 200, lines.Count);
        }
        finally
        {
            Log.Written -= Hear;
        }
    }
}
