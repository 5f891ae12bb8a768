/*
 * Draws the app icon once for each side length and packs the encoded pictures into one .ico file:
 * a header, a directory with an entry per picture, then the pictures themselves.
 */
using Orvane.Content.Art;
using Orvane.Content.Art.Book;

namespace Orvane.Content;

/// <summary>The program's icon as Windows wants it: one file with the picture in every size that it shows.</summary>
static class IconFile
{
    static readonly int[] sides = [256, 64, 48, 32, 24, 16];

    public static int Write(string path)
    {
        Paths.Replace(path, Make());
        return 0;
    }

    static byte[] Make()
    {
        var pictures = sides.Select(Draw).ToList();
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // The header is three 16-bit words: reserved 0, type 1 for icons, and the number of
        // pictures.
        foreach (int word in (int[])[0, 1, sides.Length])
            writer.Write((ushort)word);
        // Pictures start after the 6-byte header and 16 bytes per entry, so six sizes put the
        // first at 102.
        int place = 6 + 16 * sides.Length;
        foreach (var (side, picture) in sides.Zip(pictures))
        {
            // A side of 256 is written as 0.
            writer.Write((ushort)((byte)side | (byte)side << 8));
            writer.Write((ushort)0);
            writer.Write((ushort)1);
            writer.Write((ushort)32);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }
        // Must keep the order of the entries, whose offsets were summed in it.
        pictures.ForEach(writer.Write);
        return file.ToArray();
    }

    static byte[] Draw(int side)
    {
        using var image = Bundle.Render(side, side, canvas =>
        {
            // The sign is drawn in units of a 256 square, whatever the side.
            canvas.Scale(side / 256f);
            Signs.AppIcon(canvas);
        });
        using var data = image.Encode();
        return data.ToArray();
    }
}
