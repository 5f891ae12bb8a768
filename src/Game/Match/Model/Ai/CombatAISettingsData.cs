using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// How strong the computer player is, by rating. Each curve ends in a far last point: beyond the last one
/// a curve would go on along its first segment.
/// </summary>
public sealed class CombatAISettingsData
{
    /// <summary>What a skill costs of the credit that grows each turn.</summary>
    public Fix64 spellCastCreditCost = Fix64Util.Percent(100);
    /// <summary>The share of pure chance in every choice.</summary>
    public KeyValuePair<Fix64, Fix64>[] percentRandomness = Curve((0, 90), (150, 40), (300, 20), (1000, 10), (2000, 10), (3000, 0), (Far, 0));
    public KeyValuePair<Fix64, Fix64>[] spellCreditPerTurn = Curve((0, 50), (150, 100), (300, 150), (600, 10000), (Far, 10000));
    public KeyValuePair<Fix64, Fix64>[] maxSpellCredit = Curve((0, 101), (150, 201), (600, 10000), (Far, 10000));
    public KeyValuePair<int, int>[] matchAccuracyPowBase = [new(0, 100), new(500, 150), new(1000, 200), new(3000, 250)];
    public KeyValuePair<Fix64, Fix64>[] bonusDefenseByMMR =
        Curve((0, 0), (100, 0), (300, 3), (600, 6), (1000, 9), (2000, 12), (3000, 16), (4000, 20), (Far, 20));
    public KeyValuePair<Fix64, Fix64>[] bonusManaSpeedByMMR =
        Curve((0, 0), (100, 0), (300, 5), (600, 7), (1000, 10), (2000, 12), (3000, 14), (4000, 16), (Far, 16));

    const int Far = 1_000_000;

    /// <summary>The record as it was loaded, or as it starts when no file came.</summary>
    public static CombatAISettingsData GetSettings() => StaticDataService.GetInstanceModel<CombatAISettingsDataModel>()!.data;

    /// <summary>How clearly a computer of this rating prefers the better slide.</summary>
    public int AccuracyAt(int rating)
    {
        var below = matchAccuracyPowBase.LastOrDefault(point => point.Key <= rating, matchAccuracyPowBase[0]);
        var above = matchAccuracyPowBase.FirstOrDefault(point => point.Key > rating, below);
        return above.Key == below.Key ? below.Value : below.Value + (above.Value - below.Value) * (rating - below.Key) / (above.Key - below.Key);
    }

    static KeyValuePair<Fix64, Fix64>[] Curve(params (int rating, int percent)[] points) =>
        Array.ConvertAll(points, point => KeyValuePair.Create((Fix64)point.rating, Fix64Util.Percent(point.percent)));
}

public sealed class CombatAISettingsDataModel : StaticDataModel<CombatAISettingsData>
{
    public override void Reset() => data = new();
}
