using System.Collections.Concurrent;
using Orvane.Util;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server;

/// <summary>The ladder of arenas with each season's dates. Its text is written once: clients read it again only when it differs.</summary>
sealed class Seasons(DataFiles data)
{
    readonly ConcurrentDictionary<Period, (ArenaData, JsonText)> made = [];

    public (ArenaData Ladder, JsonText Text) At(DateTimeOffset now) => made.GetOrAdd(Calendar.Season(now), Make);

    (ArenaData, JsonText) Make(Period season)
    {
        var ladder = data.ReadOwn<ArenaData>();
        (ladder.seasonId, ladder.seasonStart, ladder.seasonEnd) = (season.Number, season.Start, season.End);
        foreach (var league in ladder.tiers!.Where(tier => tier.seasonId > 0))
            league.seasonId = ladder.seasonId;
        return (ladder, new(FullSerializerUtil.Serialize(ladder)));
    }
}
