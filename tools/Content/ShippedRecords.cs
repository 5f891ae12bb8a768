using System.Text;
using Orvane.Networking;
using Orvane.Zarkona.Server;

namespace Orvane.Content;

/// <summary>Writes down which bundles ship with the game and their sums, as the server lists them, so that a first start need not work them out.</summary>
static class ShippedRecords
{
    public static int Write(string shipped)
    {
        var records = new OrvPatcher.DownloadInfoDict();
        foreach (var (name, sum) in new FileLists(shipped).Bundles.checksums)
        {
            // Of all systems, as this one also bakes for the others.
            foreach (string system in (string[])["Linux", "OSX", "Windows"])
            {
                string address = $"assetbundles/{system}/{name}";
                records.Add(address, DownloadInfo.CreatePreGenerated(address, sum));
            }
        }
        Paths.Replace(Path.Combine(shipped, "AssetBundles", "down_info.json"), Encoding.UTF8.GetBytes(records.ToJson()));
        return 0;
    }
}
