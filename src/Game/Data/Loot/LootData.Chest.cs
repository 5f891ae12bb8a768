namespace Orvane.Zarkona;

public sealed partial class LootData
{
    /// <summary>An amount of something: a reward, a price, what a chest holds.</summary>
    public partial class Chest
    {
        public SpecType specType;
        public int dropCount;
        /// <summary>Which one: a hero template, a skin; nothing for plain amounts.</summary>
        public string? dropType;
        /// <summary>The stars of a hero, the arena of a chest.</summary>
        public int dropLvl;
        public string? prop1;
        public string? prop2;
        /// <summary>The chest that this came out of.</summary>
        public Chest? originalChest;

        public Chest() { }

        public Chest(SpecType specType, int dropCount, string? dropType = null)
        {
            this.specType = specType;
            this.dropCount = dropCount;
            this.dropType = dropType;
        }
    }
}
