using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>All hero templates, in file order and by id.</summary>
public sealed class StarUnitDataModel : StaticDataModel<List<StarUnitData>>
{
    public sealed class StarUnitDataStore
    {
        public List<StarUnitData> data = [];
    }

    public Dictionary<string, StarUnitData> dataByDict = [];

    public override void Reset()
    {
        data = [];
        dataByDict = [];
    }

    /// <exception cref="ArgumentException">Two templates share an id.</exception>
    public override void Load_Setup(JsonMapper serializer)
    {
        if (loadState != StaticDataLoadState.LoadDeserialized)
            return;
        dataByDict = [];
        foreach (var template in data)
            dataByDict.Add(template.unitID, template);
        loadState = StaticDataLoadState.LoadSetupDone;
    }

    /// <summary>Adds or replaces one template in the look-up by id; the list stays as it was read.</summary>
    public override void SetValue(object? value)
    {
        var template = (StarUnitData)value!;
        if (!dataByDict.TryAdd(template.unitID, template))
        {
            OrvDebug.LogWarning("[StarUnitDataModel].SetValue already contains: " + template.unitID);
            dataByDict[template.unitID] = template;
        }
    }

    public StarUnitData? GetByID(string? id) => id != null && dataByDict.TryGetValue(id, out var template) ? template : null;
    public List<StarUnitData> GetAll() => data;
}
