namespace Orvane.Zarkona.Server;

/// <summary>
/// How features plug into the world: a class that has one of the interfaces below is found by it, and nothing else needs
/// to know of it. One object serves all calls, so it keeps no state; none may depend on another's turn.
/// </summary>
static class Features<T> where T : class
{
    public static readonly T[] All =
    [
        .. typeof(T).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(type => type.FullName, StringComparer.Ordinal).Select(type => (T)Activator.CreateInstance(type)!),
    ];
}

/// <summary>Hears every deed at once, in the same transaction; may grant, and add keys to the answer.</summary>
interface IHears
{
    void Hear(Person who, Deed deed, Call call);
}

/// <summary>
/// Brings something of a real player's up to now, before each of their calls; there are no timers. It closes the old period
/// once and opens the present one, sends by mail what was earned and not claimed, and changes nothing when run again. To
/// which period a record belongs is said by <see cref="Call.PeriodOf(int, Func{DateTimeOffset, Period})"/>.
/// </summary>
interface ICatchesUp
{
    IEnumerable<Missed> CatchUp(Person who, Call call);
}

/// <summary>What would have happened to a player at that moment, had anybody looked. All features' come in the order of time.</summary>
readonly record struct Missed(DateTimeOffset At, Action Happen);

/// <summary>Grants a kind of thing that a feature keeps count of itself, such as points, shields and perks.</summary>
interface IGrants
{
    bool Owns(SpecType kind);
    void Grant(Person who, LootData.Chest item, Call call);
}

/// <summary>Sells products of the store for buttons, which the till has taken already. A <see cref="Refusal"/> gives them back.</summary>
interface ISells
{
    bool Sells(string productId);
    void Deliver(Person who, string productId, Call call);
}

/// <summary>May have a battle of its own for a player who looks for one, such as a lesson.</summary>
interface IArrangesBattles
{
    Ticket? Arrange(Person who, Call call);
}

/// <summary>Knows in which guild somebody sits, be it a player or a neighbour.</summary>
interface IKnowsGuilds
{
    Membership? Find(Person who, Call call);
}
