namespace Orvane.Zarkona.Server;

/// <summary>Everybody in the world, real players and neighbours alike, as one call sees them.</summary>
sealed class People(Call call)
{
    readonly Dictionary<uint, Person> met = [];

    public Person? Find(uint uid)
    {
        if (met.TryGetValue(uid, out var known))
            return known;
        Person? person = Neighbour.Has(uid) ? new Neighbour(call, uid) : call.Records.Has<PlayerData>(uid) ? new Person(call, uid) : null;
        if (person != null)
            met.Add(uid, person);
        return person;
    }

    public Person? Find(string id) => Find(Neighbour.UidOf(id) ?? call.Backend.Accounts.Find(id));

    /// <summary>The numbers of some real players who have so many trophies, those first who were here last.</summary>
    public List<uint> PlayersBetween(int least, int most, int count) =>
        call.Store.AskAll<uint>("SELECT uid FROM standings WHERE trophies BETWEEN @0 AND @1 ORDER BY seen DESC LIMIT @2", least, most, count);

    /// <summary>All neighbours who have so many trophies today.</summary>
    public IEnumerable<Person> NeighboursBetween(int least, int most) => Neighbour.Between(call, least, most).Select(uid => Find(uid)!);
}
