using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>For developers: says in the log where a table of heroes' figures would go, and how it would begin.</summary>
public sealed class TestUnitStats : Component
{
    const string Folder = "artifacts/", FileName = "/unit-stats.csv";

    public void ToCSV(StarUnitData unitData) => OrvDebug.Log(unitData.GetType().Name + ",,,,\nlvl, hp, atk, heal,\n");

    protected override void OnStart() => OrvDebug.Log("Combined: " + Path.Combine(Folder.TrimEnd('/', '\\'), FileName.TrimStart('/', '\\')));
}
