using System.Text;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Game.Tests.Delivery;

/// <summary>A device of its own for a test: a folder that the game came with, and one that it writes to.</summary>
public class DeviceFolders : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-delivery-").FullName;
    readonly (string Persistent, string Shipped) before = (Paths.Persistent, Paths.Shipped);

    public DeviceFolders()
    {
        Paths.Persistent = Path.Combine(folder, "kept");
        Paths.Shipped = Path.Combine(folder, "shipped");
        Directory.CreateDirectory(Paths.Shipped);
    }

    public virtual void Dispose()
    {
        (Paths.Persistent, Paths.Shipped) = before;
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts a file among the downloaded ones.</summary>
    public static string Keep(string name, string text) => Put(Path.Combine(Paths.Persistent, name), text);

    /// <summary>Puts a file among those that the game came with.</summary>
    public static string Ship(string name, string text) => Put(Path.Combine(Paths.Shipped, name), text);

    public static string Md5(string text) => MD5Util.CalculateMD5(Encoding.UTF8.GetBytes(text));

    static string Put(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return path;
    }
}
