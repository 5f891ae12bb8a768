/*
 * Keeps the list of open card requests and the player's donation state current. Each slow tick
 * first fetches the list if isNeedDonationList asks for it, then looks for something to claim.
 * Requests and gifts go through Send, which takes over the player from a good reply before the
 * callback runs. A gift is counted here under a prediction id from the moment it is sent, and that
 * id is withdrawn as soon as the answer arrives, good or bad.
 */
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;
using Answer = System.Collections.Generic.Dictionary<string, object?>;

namespace Orvane.Social;

/// <summary>Does one part of the guild service's work, in that service's slow tick.</summary>
public abstract class GuildSubWorker
{
    public abstract void OnStart(GuildsSubManager guildsManager);

    public abstract void OnUpdateFourFPS(GuildsSubManager guildsManager);
}

/// <summary>Keeps the guild's requests for cards, asks and gives for the player, and counts a gift from the moment it is sent.</summary>
public sealed partial class GuildDonationSubWorker : GuildSubWorker
{
    public delegate void DonateToRequestDelegate(ulong donationId);

    /// <summary>
    /// Least time between two lists started by the tick. A flag raised sooner stays up until the
    /// time has passed.
    /// </summary>
    const double SecondsBetweenLists = 3;

    /// <summary>For each request, the gifts that are on their way to the server.</summary>
    readonly Dictionary<ulong, HashSet<uint>> clientPredictDonations = [];

    GuildDonationsManager? m_donationsManager;
    List<dbGuildDonation>? m_donations;
    /// <summary>
    /// Next prediction id. Two gifts to the same request need different ids, or the set would hold
    /// them as one.
    /// </summary>
    uint m_clientPredictDonateUid = 1000;
    double m_nextDonationListTime;

    /// <summary>
    /// Lowered before the list call goes out, so raising it while the answer is still on its way
    /// leads to one more list.
    /// </summary>
    public bool isNeedDonationList;

    public event DonateToRequestDelegate? onDonationUpdated;
    public event GuildsSubManager.GuildEventsDelegate? onGuildDonationsChanged, onDonationManagerChanged;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public GuildDonationsManager donationManager
    {
        get => m_donationsManager ?? new();
        set
        {
            m_donationsManager = value;
            onDonationManagerChanged?.Invoke();
        }
    }

    /// <summary>
    /// Replacing the whole list raises the event. A single request swapped after a gift is told
    /// through onDonationUpdated instead.
    /// </summary>
    public List<dbGuildDonation>? donations
    {
        get => m_donations;
        set
        {
            m_donations = value;
            onGuildDonationsChanged?.Invoke();
        }
    }

    public static GuildDonationSubWorker? GetInstance() => GuildsSubManager.instance?.GetSubWorker<GuildDonationSubWorker>();

    public override void OnStart(GuildsSubManager guildsManager)
    {
        // Removing first keeps the handler on the event just once, even if OnStart runs again.
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
    }

    public override void OnUpdateFourFPS(GuildsSubManager guildsManager)
    {
        OnUpdateCheckList(guildsManager);
        OnUpdateClaim(guildsManager);
    }

    public void ServerListUnitRequests(GuildsSubManager guildsManager, Action<List<dbGuildDonation>?>? doneCallback) =>
        Send(guildsManager, "list-unit-requests", [], (_, reply) => doneCallback?.Invoke(Reply.Record<List<dbGuildDonation>>(reply, "donations")));

    /// <summary>The new request comes with the next list.</summary>
    public void ServerRequestDonation(GuildsSubManager guildsManager, StarUnitData unit, Action<string?, LootReport[]?>? doneCallback) =>
        Send(guildsManager, "request-unit", new() { ["unitId"] = unit.unitID }, (error, reply) =>
        {
            // Before the callback, so that the caller already reads the new donationManager.
            TakeState(reply);
            doneCallback?.Invoke(error, Reply.Loot(reply));
        });

    public void ServerDonateToRequest(GuildsSubManager guildsManager, ulong donationId, int count, Action<string?, LootReport[]?>? doneCallback)
    {
        // Counted before the call goes out. The id is kept for the answer, which withdraws this
        // gift and no other.
        uint prediction = OnClientPredictDonate(donationId);
        Send(guildsManager, "donate-unit", new() { ["donateId"] = donationId, ["donateCount"] = count }, (error, reply) =>
        {
            TakeState(reply);
            if (Reply.Record<dbGuildDonation>(reply, "dbGuildDonation") is { } changed)
            {
                // The list may have been replaced since the gift was sent, so the place is looked
                // up by id now. A request no longer listed is not added again, but the event is
                // raised all the same.
                if (m_donations?.FindIndex(request => request.id == changed.id) is >= 0 and var place)
                    m_donations[place] = changed;
                onDonationUpdated?.Invoke(donationId);
            }
            doneCallback?.Invoke(error, Reply.Loot(reply));
        }, first: () => RemoveClientPredictedDonate(donationId, prediction));
    }

    /// <summary>Starts the wait for the next request before the server has answered.</summary>
    public void ClientPredictRequest()
    {
        donationManager.lastRequestTime = ServerTimeSubManager.serverTimeUtc;
        onDonationManagerChanged?.Invoke();
    }

    public uint OnClientPredictDonate(ulong donationId)
    {
        AddClientPredictedDonate(donationId, m_clientPredictDonateUid);
        return m_clientPredictDonateUid++;
    }

    public void AddClientPredictedDonate(ulong donationId, uint predictionId)
    {
        clientPredictDonations.TryAdd(donationId, []);
        clientPredictDonations[donationId].Add(predictionId);
    }

    public void RemoveClientPredictedDonate(ulong donationId, uint predictionId)
    {
        // Two gifts to request 7 may have ids 1000 and 1001, a count of 2. The first answer leaves
        // 1; the second empties the set, and the entry goes with it.
        if (clientPredictDonations.TryGetValue(donationId, out var gifts) && gifts.Remove(predictionId) && gifts.Count == 0)
            clientPredictDonations.Remove(donationId);
    }

    public int GetClientPredictedDonateCount(ulong donationId) => clientPredictDonations.GetValueOrDefault(donationId)?.Count ?? 0;

    /// <summary>
    /// Sums over all requests for this unit. Gifts to a request that is not in the current list are
    /// left out, as its unit cannot be looked up.
    /// </summary>
    public int GetClientPredictedDonateCount(string unitId)
    {
        int count = 0;
        foreach (var (id, gifts) in clientPredictDonations)
            if (m_donations?.Find(request => request.id == id)?.unitId == unitId)
                count += gifts.Count;
        return count;
    }

    /// <summary>The callback gets an error or the reply, whose player has been taken over.</summary>
    /// <param name="first">Before anybody hears of the changed player.</param>
    static void Send(GuildsSubManager guilds, string action, Answer keys, Action<string?, Answer?> done, Action? first = null) =>
        guilds.ServerGuildsCall(action, keys, (error, reply) =>
        {
            // Runs on an error too, so a refused gift stops counting. It comes before the new
            // state is taken over, so listeners do not count the gift both as predicted and as
            // given.
            first?.Invoke();
            if (!string.IsNullOrEmpty(error))
            {
                done(error, null);
                return;
            }
            Reply.UpdatePlayer(reply);
            done(null, reply);
        }, false, true, true);

    void TakeState(Answer? reply)
    {
        // Set through the property so that listeners hear of it. A reply without this state leaves
        // the old one in place.
        if (Reply.Record<GuildDonationsManager>(reply, "donationsManager") is { } state)
            donationManager = state;
    }

    void OnUpdateCheckList(GuildsSubManager guildsManager)
    {
        if (isNeedDonationList && Time.Now >= m_nextDonationListTime)
            ListNow(guildsManager);
    }

    /// <summary>
    /// Flag and time are set before the call, so the ticks that follow do not send it again. Listed
    /// at second 10 and flagged again at 11, the next list goes out with the first tick from 13 on.
    /// </summary>
    void ListNow(GuildsSubManager guildsManager)
    {
        (isNeedDonationList, m_nextDonationListTime) = (false, Time.Now + SecondsBetweenLists);
        ServerListUnitRequests(guildsManager, listed =>
        {
            // After a failed call the old requests stay, and nobody is told of a change.
            if (listed != null)
                donations = listed;
        });
    }
}
