using System.Net;
using System.Threading.RateLimiting;

namespace Orvane.Zarkona.Server;

/// <summary>
/// How much each caller may ask for, by calls and over sockets together. An account has its own share, whoever else calls
/// from its address; those who have not logged in share their address's.
/// </summary>
sealed class Allowance(ServerSettings settings) : IDisposable
{
    const int BytesPerCall = 8 << 10;
    const int SecondsOfBurst = 10;

    /// <summary>So much of one account is under way at once. Its others wait behind that, and not in front of everybody else.</summary>
    const int MostAtOnce = 2;

    /// <summary>Three times what fifty players have open who start the game together, behind one address.</summary>
    const int MostConnections = 1000;

    readonly PartitionedRateLimiter<object> limiter = PartitionedRateLimiter.Create<object, object>(caller =>
        RateLimitPartition.GetTokenBucketLimiter(caller, _ => new()
        {
            TokenLimit = RateOf(caller, settings) * SecondsOfBurst,
            TokensPerPeriod = RateOf(caller, settings),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    readonly PartitionedRateLimiter<uint> turns = AtOnce<uint>(MostAtOnce, int.MaxValue);
    readonly PartitionedRateLimiter<IPAddress> connections = AtOnce<IPAddress>(MostConnections, 0);

    /// <summary>The caller may go on, until they give back what they get.</summary>
    public ValueTask<RateLimitLease> WaitForTurn(uint uid, bool isAlone = false) => turns.AcquireAsync(uid, isAlone ? MostAtOnce : 1);

    /// <summary>One connection more, unless the address has too many.</summary>
    public RateLimitLease Connect(IPAddress from) => connections.AttemptAcquire(from);

    /// <summary>False when the caller has to wait. A long body counts for several calls.</summary>
    /// <param name="uid">0 for a stranger.</param>
    public bool Take(uint uid, IPAddress from, int weight, int bytes)
    {
        object caller = uid != 0 ? uid : from;
        using var lease = limiter.AttemptAcquire(caller, Math.Min(weight + bytes / BytesPerCall, RateOf(caller, settings) * SecondsOfBurst));
        return lease.IsAcquired;
    }

    public void Dispose()
    {
        limiter.Dispose();
        turns.Dispose();
        connections.Dispose();
    }

    static PartitionedRateLimiter<T> AtOnce<T>(int most, int waiting) where T : notnull => PartitionedRateLimiter.Create<T, T>(caller =>
        RateLimitPartition.GetConcurrencyLimiter(caller, _ => new() { PermitLimit = most, QueueLimit = waiting }));

    static int RateOf(object caller, ServerSettings settings) => caller is uint ? settings.CallsPerSecond : settings.StrangerCallsPerSecond;
}
