/*
 * Sorts leaderboard places into tiers and keeps one value for each tier. GetTierByRank turns a
 * place into a tier: 1 is Gold, 2 Silver, 3 to 10 Bronze, 11 and beyond Stone, and 0 or less None.
 * GetRankObject then picks the field of that tier. The base constructor calls Init, where the
 * colour and gradient tables start out white.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Mordrel.Constants;

/// <summary>The metals that places on a leaderboard are shown in, and tables with a value for each.</summary>
public static class Rank
{
    public enum Tier
    {
        None = 0,
        Stone = 1,
        Bronze = 2,
        Silver = 3,
        Gold = 4,
    }

    /// <param name="rank">1 is the best.</param>
    public static Tier GetTierByRank(int rank) => rank switch
    {
        < 1 => Tier.None,
        1 => Tier.Gold,
        2 => Tier.Silver,
        <= 10 => Tier.Bronze,
        _ => Tier.Stone,
    };

    public class RankObjects<T>
    {
        public T? stone, bronze, silver, gold;

        public RankObjects() => Init();

        public virtual T? GetRankObject(Tier rankTier) => rankTier switch
        {
            Tier.Stone => stone,
            Tier.Bronze => bronze,
            Tier.Silver => silver,
            Tier.Gold => gold,
            _ => default,
        };

        protected virtual void Init() { }
    }

    public sealed class RankSprites : RankObjects<Sprite>;

    public sealed class RankColors : RankObjects<Color>
    {
        /// <summary>
        /// None has no field, and the base would answer it with the plain default, so it is caught
        /// here and shown white.
        /// </summary>
        public override Color GetRankObject(Tier rankTier) => rankTier == Tier.None ? Color.White : base.GetRankObject(rankTier);

        protected override void Init() => stone = bronze = silver = gold = Color.White;
    }

    public sealed class RankTextGrandient : RankObjects<TextGradient>
    {
        public override TextGradient? GetRankObject(Tier rankTier) => rankTier == Tier.None ? TextGradient.White : base.GetRankObject(rankTier);

        protected override void Init() => stone = bronze = silver = gold = TextGradient.White;
    }
}
