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

    readonly PartitionedRateLimiter<object> limiter = PartitionedRateLimiter.Create<object, object>(caller =>
        RateLimitPartition.GetTokenBucketLimiter(caller, _ => new()
        {
            TokenLimit = RateOf(caller, settings) * SecondsOfBurst,
            TokensPerPeriod = RateOf(caller, settings),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    /// <summary>False when the caller has to wait. A long body counts for several calls.</summary>
    /// <param name="uid">0 for a stranger.</param>
    public bool Take(uint uid, IPAddress from, int weight, int bytes)
    {
        object caller = uid != 0 ? uid : from;
        using var lease = limiter.AttemptAcquire(caller, Math.Min(weight + bytes / BytesPerCall, RateOf(caller, settings) * SecondsOfBurst));
        return lease.IsAcquired;
    }

    public void Dispose() => limiter.Dispose();

    static int RateOf(object caller, ServerSettings settings) => caller is uint ? settings.CallsPerSecond : settings.StrangerCallsPerSecond;
}
