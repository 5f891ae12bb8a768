/*
 * Rehearses each lesson battle from the built world file, first with its present seed and then
 * with others, and prints the seeds without a fault. Seeds change only in memory; the results are
 * copied into settings.json by hand.
 */
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Content.Data;

/// <summary>Searches seeds for the lessons' battles, with the rules and heroes as they were last built.</summary>
static class SeedsCommand
{
    const int Tried = 20_000, Wanted = 5;

    public static int Search()
    {
        BattleData.Load(BattleData.ShippedFolder);
        var world = FullSerializerUtil.Deserialize<WorldData>(File.ReadAllText(Path.Combine(BattleData.ShippedFolder, GameData.WorldFile)))!;
        foreach (var lesson in world.lessonBattles)
        {
            // Must come before the search, which overwrites lesson.seed.
            Console.WriteLine($"{lesson.buffs[0]} has seed {lesson.seed}. {Rehearsal.FindFault(lesson) ?? "It works."}");
            // Evaluated lazily: Take below ends the rehearsals once enough seeds are found.
            var good = Enumerable.Range(1, Tried).Where(seed =>
            {
                lesson.seed = seed;
                return Rehearsal.FindFault(lesson) == null;
            });
            Console.WriteLine(
                $"  Seeds that work, for settings.json: {string.Join(", ", good.Take(Wanted).Select(static seed => $"{seed}").DefaultIfEmpty("none"))}");
        }
        return 0;
    }
}
