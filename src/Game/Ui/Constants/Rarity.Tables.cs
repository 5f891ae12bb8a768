/*
 * Holds one value for each rarity and hands it out through Get, which answers a rarity it does not
 * know with the default of the type. The constructor calls Init, so a table sets its starting
 * values there, before the body of its own constructor runs.
 */
using Orvane.Engine;

namespace Orvane.Mordrel.Constants;

public static partial class Rarity
{
    /// <summary>One value for each rarity.</summary>
    public class RarityData<T>
    {
        public T? basic, common, uncommon, magical, rare, epic, legendary, divine, mythic;

        public RarityData() => Init();

        public T? Get(Type rarity) => rarity switch
        {
            Type.Basic => basic,
            Type.Common => common,
            Type.Uncommon => uncommon,
            Type.Magical => magical,
            Type.Rare => rare,
            Type.Epic => epic,
            Type.Legendary => legendary,
            Type.Divine => divine,
            Type.Mythic => mythic,
            _ => default,
        };

        protected virtual void Init() { }
    }

    public sealed class RarityColor : RarityData<Color>
    {
        protected override void Init() => basic = common = uncommon = magical = rare = epic = legendary = Color.White;
    }
}
