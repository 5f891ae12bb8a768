using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests;

/// <summary>The game's own heroes for as long as it lives. Then those that other tests have made up for themselves are back.</summary>
sealed class ShippedHeroes : IDisposable
{
    readonly (List<StarUnitData> List, Dictionary<string, StarUnitData> ById, StarStatsByLevel Stats) before = (Units.data, Units.dataByDict, Levels.data);

    public ShippedHeroes() => BattleData.Load(BattleData.ShippedFolder);

    static StarUnitDataModel Units => StaticDataService.GetInstanceModel<StarUnitDataModel>()!;

    static StarStatsByLevelDataModel Levels => StaticDataService.GetInstanceModel<StarStatsByLevelDataModel>()!;

    public void Dispose() => (Units.data, Units.dataByDict, Levels.data) = before;
}
