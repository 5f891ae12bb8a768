using Orvane.Engine;

namespace Orvane.Zarkona;

public sealed partial class LootData
{
    /// <summary>
    /// An amount of something: a reward, a price, what a chest holds. <c>==</c> compares everything but where it came from,
    /// <see cref="Equals(Chest)"/> only what it is and how much.
    /// </summary>
    public sealed partial class Chest : IEquatable<Chest>
    {
        public SpecType specType;
        public int dropCount;
        /// <summary>Which one: a hero template, a skin; nothing for plain amounts.</summary>
        public string? dropType;
        /// <summary>The stars of a hero, the arena of a chest.</summary>
        public int dropLvl;
        /// <summary>A store product's id for the one kind of phone.</summary>
        public string? prop1;
        /// <summary>A store product's id for the other kind, which is its id in the game.</summary>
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

        /// <summary>A copy that has forgotten where it came from.</summary>
        public Chest(Chest? other)
        {
            if (other == null)
            {
                Log.Error("[LootData.Chest] Null chest");
                return;
            }
            specType = other.specType;
            dropCount = other.dropCount;
            dropType = other.dropType;
            dropLvl = other.dropLvl;
            prop1 = other.prop1;
            prop2 = other.prop2;
        }

        /// <summary>Which one, where plain counters go by their own name.</summary>
        public string? GetDropTypeString() =>
            specType is SpecType.GOLD or SpecType.GEMS or SpecType.TEAM_XP ? specType.ToString() : dropType;

        public override string ToString() => $"{dropCount} {(dropType == null ? null : GetDropTypeString())}";

        public string ToUniqueString() =>
            specType
            + (string.IsNullOrEmpty(dropType) ? "" : "_DT" + dropType)
            + (dropCount > 0 ? "_CT" + dropCount : "")
            + (dropLvl > 0 ? "_LV" + dropLvl : "")
            + (string.IsNullOrEmpty(prop1) ? "" : "_P1" + prop1)
            + (string.IsNullOrEmpty(prop2) ? "" : "_P2" + prop2);

        public static bool operator ==(Chest? a, Chest? b) =>
            ReferenceEquals(a, b) || (a is not null && b is not null && a.Equals(b) && a.dropLvl == b.dropLvl && a.prop1 == b.prop1 && a.prop2 == b.prop2);

        public static bool operator !=(Chest? a, Chest? b) => !(a == b);

        public bool Equals(Chest? other) =>
            other is not null && specType == other.specType && dropCount == other.dropCount && dropType == other.dropType;

        public override bool Equals(object? obj) => Equals(obj as Chest);

        public override int GetHashCode() => HashCode.Combine(specType, dropCount, dropType);

        public int Compare(Chest other)
        {
            int order = specType.CompareTo(other.specType);
            if (order == 0)
                order = string.Compare(dropType, other.dropType, StringComparison.Ordinal);
            if (order == 0)
                order = dropLvl.CompareTo(other.dropLvl);
            if (order == 0)
                order = dropCount.CompareTo(other.dropCount);
            if (order == 0)
                order = string.Compare(prop1, other.prop1, StringComparison.Ordinal);
            return order != 0 ? order : string.Compare(prop2, other.prop2, StringComparison.Ordinal);
        }
    }
}
