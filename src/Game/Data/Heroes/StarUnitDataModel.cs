namespace Orvane.Zarkona;

/// <summary>All hero templates, in file order and by id.</summary>
public sealed class StarUnitDataModel : StaticDataModel<List<StarUnitData>>
{
    public Dictionary<string, StarUnitData> dataByDict = [];

    public StarUnitData? GetByID(string? id) => id != null && dataByDict.TryGetValue(id, out var template) ? template : null;
    public List<StarUnitData> GetAll() => data;
}
