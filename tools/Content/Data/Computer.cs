using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Content.Data;

/// <summary>How well the computer plays, by rating. An empty cell leaves its curve as straight as its neighbours draw it.</summary>
static class Computer
{
    /// <summary>Beyond its last point a curve would go on along its first segment.</summary>
    const int Far = 1_000_000;

    internal static CombatAISettingsData Read(string folder)
    {
        var rows = Table.Read(folder, "computer.csv");
        return new()
        {
            percentRandomness = Curve("chance", 100),
            spellCreditPerTurn = Curve("skills a turn"),
            maxSpellCredit = Curve("skills saved"),
            matchAccuracyPowBase = [.. Points("accuracy").Select(row => KeyValuePair.Create(row.Int("rating"), row.Int("accuracy")))],
        };

        IEnumerable<Row> Points(string column) => rows.Where(row => !row.IsEmpty(column));

        KeyValuePair<Fix64, Fix64>[] Curve(string column, int unit = 1)
        {
            var points = Points(column).Select(row => KeyValuePair.Create((Fix64)row.Int("rating"), Heroes.Fix(row.Decimal(column) / unit))).ToList();
            return [.. points, KeyValuePair.Create((Fix64)Far, points[^1].Value)];
        }
    }
}
