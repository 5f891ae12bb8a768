using System.Text.Json;

namespace Orvane.Networking;

public sealed partial class OrvPatcher
{
    /// <summary>
    /// All download records by their relative addresses, and their form as a file: keys and values side by side,
    /// with the places of a hash table that readers build anew.
    /// </summary>
    public sealed class DownloadInfoDict : Dictionary<string, DownloadInfo>
    {
        sealed class Form
        {
            public int[] _Buckets = [], _HashCodes = [], _Next = [];
            public int _Count, _Version = 0, _FreeList = -1, _FreeCount = 0;
            public string[] _Keys = [];
            public DownloadInfo[] _Values = [];
        }

        static readonly JsonSerializerOptions options = new()
        {
            IncludeFields = true,
            IgnoreReadOnlyProperties = true,
            RespectNullableAnnotations = true,
        };

        public string ToJson() => JsonSerializer.Serialize(new Form { _Count = Count, _Keys = [.. Keys], _Values = [.. Values] }, options);

        /// <exception cref="JsonException">The text is none of these files.</exception>
        public static DownloadInfoDict FromJson(string json)
        {
            var form = JsonSerializer.Deserialize<Form>(json, options);
            if (form?._Keys == null || form._Values == null || form._Keys.Length != form._Values.Length )
                throw new JsonException("Keys and records do not fit together");
            var table = new DownloadInfoDict();
            for (int i = 0; i < form._Keys.Length; i++)
                table[form._Keys[i]] = form._Values[i];
            return table;
        }
    }
}
