using System.Collections.Concurrent;
using System.Reflection;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests;

/// <summary>
/// The game's own heroes and levels for as long as it lives, in a registry of its own.
/// Then all that other tests have made up for themselves is back, whatever was loaded meanwhile.
/// </summary>
sealed class ShippedHeroes : IDisposable
{
    static readonly ConcurrentDictionary<string, StaticDataService> registry = (ConcurrentDictionary<string, StaticDataService>)
        typeof(StaticDataService).GetField("services", BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!;

    readonly KeyValuePair<string, StaticDataService>[] before;

    public ShippedHeroes()
    {
        // The made-up heroes are made once, and must not land in the registry that is thrown away.
        _ = Validator.Cast.Heroes;
        before = registry.ToArray();
        registry.Clear();
        BattleData.Load(BattleData.ShippedFolder);
        StaticDataService.LoadFromDevice(typeof(GrowthCurveDataModel), typeof(TeamLevelModel));
    }

    public void Dispose()
    {
        registry.Clear();
        foreach (var (name, service) in before)
            registry[name] = service;
    }
}
