using System.Text.Json;
using Orvane.Util;

namespace Orvane.Networking;

public sealed partial class OrvPatcher
{
    /// <summary>Download records by their relative addresses, as they stand in "down_info.json".</summary>
    public sealed class DownloadInfoDict : SerializableDictionary<string, DownloadInfo>
    {
        public string ToJson() => JsonUtil.Plain.Write(this);

        /// <exception cref="JsonException">The text is none of these files.</exception>
        public static DownloadInfoDict FromJson(string json)
        {
            var table = JsonUtil.Plain.Read<DownloadInfoDict>(json) ?? throw new JsonException("The file holds no records");
            foreach (var (key, info) in table)
                if (info is not { IsWhole: true })
                    throw new JsonException($"The record of {key} is broken");
            return table;
        }
    }
}
