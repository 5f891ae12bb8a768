using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Server;

/// <summary>What neighbours say, and when the world beats. There are no timers: the beats that were missed are made up for when somebody looks.</summary>
static class SmallTalk
{
    [Record("EverybodysRoom")]
    sealed class EverybodysRoom
    {
        public long beat;
    }

    /// <summary>An occasion, with so many texts numbered from 1.</summary>
    public sealed record Occasion(string Name, int Lines)
    {
        public IEnumerable<string> Terms => Enumerable.Range(1, Lines).Select(number => $"Chat/{Name}/{number}");
    }

    const int SecondsOfBeat = 600, MostBeats = 144, Remembered = 20, BeatsToAGlobalLine = 6;

    public static readonly Occasion Idle = new(nameof(Idle), 28), Welcome = new(nameof(Welcome), 6), Thanks = new(nameof(Thanks), 6),
        Giving = new(nameof(Giving), 6), Answer = new(nameof(Answer), 8), Praise = new(nameof(Praise), 6);

    public static long BeatAt(DateTimeOffset time) => time.ToUnixTimeSeconds() / SecondsOfBeat;

    public static DateTimeOffset StartOf(long beat) => DateTimeOffset.FromUnixTimeSeconds(beat * SecondsOfBeat);

    /// <summary>Those that have begun since this one; a day's at most.</summary>
    public static IEnumerable<long> BeatsAfter(long last, DateTimeOffset now)
    {
        for (long beat = Math.Max(last, BeatAt(now) - MostBeats) + 1; beat <= BeatAt(now); beat++)
            yield return beat;
    }

    /// <summary>Nothing that the room has heard lately; when it has heard them all, the one that is longest ago.</summary>
    /// <param name="nextDoor">Another room that the same people read.</param>
    public static void Chat(this ChatRoom room, Person neighbour, Occasion occasion, Person? about, DateTimeOffset at, Dice dice, ChatRoom? nextDoor = null)
    {
        var heard = room.Last(Remembered).Concat(nextDoor?.Last(Remembered) ?? []).OrderBy(static line => line.time)
            .Select(static line => line.locMsg?.term).ToList();
        string[] fresh = [.. occasion.Terms.Where(term => !heard.Contains(term))];
        string term = fresh.Length > 0 ? dice.Pick(fresh) : occasion.Terms.MinBy(heard.LastIndexOf)!;
        room.Recite(neighbour, about == null ? term : new StringParamLoc(term, (object?[])[about.Data.playerName]), at);
    }

    public static void CatchUpEverybodysRoom(Person reader, Call call)
    {
        if (!Talk.MayTalk(reader))
            return;
        var room = call.Records.Get<EverybodysRoom>(Records.World);
        room.beat = Math.Min(room.beat, BeatAt(call.Now));
        var guildRoom = reader.Guild is { } seat ? new ChatRoom(seat.Guild.uid, call) : null;
        foreach (long beat in BeatsAfter(room.beat, call.Now))
        {
            room.beat = beat;
            if (call.Dice("life", ChatRoom.Everybody, beat) is var dice && dice.Below(BeatsToAGlobalLine) == 0)
            {
                var speaker = call.People.Find(Neighbour.FirstUid + (uint)dice.Below(WorldData.Neighbours))!;
                new ChatRoom(ChatRoom.Everybody, call).Chat(speaker, Idle, null, StartOf(beat), dice, guildRoom);
            }
        }
    }
}
