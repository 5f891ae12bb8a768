/*
 * Holds the sets of client settings in a fixed order, enabled ones first, so that indexes below
 * GetNumEnabled lead to enabled sets. SetValue and Load_Deserialize both pass through Sort, on
 * which that count relies.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>All sets of tunables, those that are on in front.</summary>
public sealed class ABClientDataModel : StaticDataModel<List<ClientData>?>
{
    readonly ClientData defaultData = new ClientData_Default();

    public override void Reset() => data = [];
    public override void SetValue(object? value) => data = Sort(value as List<ClientData>);

    /// <summary>Never on a thread of its own: the first screens already ask for it.</summary>
    public override void Load_Deserialize(byte[] bytes, JsonMapper serializer)
    {
        data = Sort(Load_Deserialize_Impl(bytes, serializer));
        loadState = StaticDataLoadState.LoadDeserialized;
    }

    public int GetNumEnabled()
    {
        // Stops at the first disabled set: on, on, off gives 2. Without a list the comparison with
        // null is false, which gives 0.
        int count = 0;
        while (count < data?.Count && data[count].isEnabled)
            count++;
        return count;
    }

    public int GetTotal() => data?.Count ?? 0;
    public ClientData GetDefault() => defaultData;

    public ClientData GetByIndex(int i)
    {
        if (data == null)
            return defaultData;
        if (i >= 0 && i < data.Count)
            return data[i];
        // A bad index still yields a set: the first, or the default when the list is empty.
        Log.Error($"[ABClientDataModel] Attempt to get data with invalid index: {i} when data: {data.Count}");
        return data.Count > 0 ? data[0] : defaultData;
    }

    /// <summary>
    /// The ordinal uuid breaks ties, so indexes don't hang on the order of arrival or the culture.
    /// </summary>
    static List<ClientData>? Sort(List<ClientData>? sets) =>
        sets == null ? null : [.. sets.OrderByDescending(set => set.isEnabled).ThenBy(set => set.uuid, StringComparer.Ordinal)];
}
