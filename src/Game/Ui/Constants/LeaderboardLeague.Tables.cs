/*
 * Holds one value of a chosen type for each league and hands it out by league. The base
 * constructor calls Init, which fills the fields with what GetDefault returns, so a table picks
 * its starting value by overriding GetDefault alone. GetObject then reads the field of the league,
 * and a value outside the six gets the plain default of the type instead of GetDefault.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Mordrel.Leaderboard;

public static partial class LeaderboardLeague
{
    /// <summary>After the highest comes a value that no table knows.</summary>
    public static LeagueType GetNextLeague(LeagueType league) => league + 1;

    /// <summary>One value for each league.</summary>
    public class LeagueObjects<T>
    {
        public T? none, bronze, silver, gold, platinum, diamond;

        public LeagueObjects() => Init();

        public T? GetObject(LeagueType leagueType) => leagueType switch
        {
            LeagueType.None => none,
            LeagueType.Bronze => bronze,
            LeagueType.Silver => silver,
            LeagueType.Gold => gold,
            LeagueType.Platinum => platinum,
            LeagueType.Diamond => diamond,
            _ => default,
        };

        public virtual T? GetDefault() => default;

        /// <summary>
        /// Runs from the base constructor, before the body of a derived constructor, so an override
        /// of GetDefault must not count on anything set there.
        /// </summary>
        protected virtual void Init() => none = bronze = silver = gold = platinum = diamond = GetDefault();
    }

    public sealed class LeagueSprites : LeagueObjects<Sprite>;

    public sealed class LeagueGradient : LeagueObjects<Gradient>;

    public sealed class LeagueColors : LeagueObjects<Color>
    {
        public override Color GetDefault() => Color.White;
    }

    public sealed class LeagueTextGrandient : LeagueObjects<TextGradient>
    {
        public override TextGradient GetDefault() => TextGradient.White;
    }
}
