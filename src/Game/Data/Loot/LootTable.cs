using System.Text.Json.Serialization;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>What an enemy may drop, each thing with its chance.</summary>
public partial class LootTable
{
    public enum Rule
    {
        None = 0,
        BossOnly = 1,
        LieutenantOnly = 2,
        MinionOnly = 3,
    }

    public Rule rule;
    public int priority = 1;
    /// <summary>As it was written; none once the table has been consolidated.</summary>
    [JsonIgnore] public List<LootSpec>? lootSpecs = [];
    public float totalChance;
    /// <summary>The things that can drop at all, each with the chances of those before it added to its own.</summary>
    public List<LootSpec>? bSearchLootSpecs;
    public string id;

    public LootTable() => id = GetType().Name;

    public LootTable(int priority, List<LootSpec> lootSpecs) : this() => (this.priority, this.lootSpecs) = (priority, lootSpecs);

    /// <summary>The table of an enemy, named like it; a plain one when nobody has written any.</summary>
    public static LootTable GetLootTable(string enemy)
    {
        string name = EnemyToLootTableId(enemy);
        return ClassEnumerator.GetClassesOfType<LootTable>().FirstOrDefault(kind => kind.Name == name) is { } kind
            ? (LootTable)Activator.CreateInstance(kind)! : new LootTable();
    }

    public static string EnemyToLootTableId(string enemy) => enemy.Replace("EnemyTemplate", "LootTable");

    /// <summary>The dragon that is fed to heroes of one element.</summary>
    public static StarUnitData? ExporterGetXPUnitByTier(TileElement element, int tier) =>
        StarUnitData.GetByTemplateID($"XPDragon{element}Tier{tier}StarUnitData");

    /// <summary>What a name in a table stands for: a hero, or a kind of thing.</summary>
    public static SpecType GetLootSpecType(string lootName) =>
        StarUnitData.GetByTemplateID(lootName) != null ? SpecType.PLAYER_UNIT
        : Enum.TryParse<SpecType>(lootName, ignoreCase: true, out var specType) ? specType
        : throw new ArgumentException("Invalid loot name: " + lootName);

    /// <summary>What is wrong with the table, or an empty text.</summary>
    public virtual string ExportValidation() => "";

    public void Consolidate()
    {
        bSearchLootSpecs = lootSpecs?.FindAll(spec => spec.chance > 0) ?? [];
        totalChance = 0;
        foreach (var spec in bSearchLootSpecs)
            spec.chance = totalChance += spec.chance;
        lootSpecs = null;
    }

    /// <summary>Each spec takes the place of those for the same thing at the same difficulty.</summary>
    public void MergeSpecs(List<LootSpec> specs)
    {
        lootSpecs ??= [];
        foreach (var spec in specs)
        {
            lootSpecs.RemoveAll(old => old.specType == spec.specType && old.difficulty == spec.difficulty);
            lootSpecs.Add(spec);
        }
    }
}
