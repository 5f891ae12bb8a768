using System.Collections.Concurrent;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Who may play as whom. A device holds an account's secret for good, and logs in with it for a token that holds a day.
/// </summary>
sealed class Accounts(Store store)
{
    /// <summary>The neighbours have the numbers above.</summary>
    const uint MaxUid = Neighbour.FirstUid - 1;

    const int MaxDevices = 20;
    const int MaxRecognised = 100_000;

    static readonly TimeSpan tokenLife = TimeSpan.FromDays(1);

    readonly ConcurrentDictionary<string, uint> recognised = [];

    /// <summary>A token with which one account can be made.</summary>
    public string AllowCreation(DateTimeOffset now)
    {
        string token = Secrets.Make();
        store.Do("DELETE FROM creations WHERE expires < @0", now.ToUnixTimeSeconds());
        store.Do("INSERT INTO creations (hash, expires) VALUES (@0, @1)", Secrets.Hash(token), (now + tokenLife).ToUnixTimeSeconds());
        return token;
    }

    /// <summary>
    /// Makes an account and lets <paramref name="furnish"/> add its player. The same token again gives the same account
    /// and secret: the client that asks had no answer.
    /// </summary>
    public (string Id, string Secret, string Token) Create(string creationToken, DateTimeOffset now, Action<uint, string> furnish)
    {
        byte[] creation = Secrets.Hash(creationToken);
        string secret = Secrets.MakeFrom(creationToken, "account");
        string secretHash = Secrets.HashForGood(secret);
        return store.Transact(() =>
        {
            if (store.Ask<long>("SELECT count(*) FROM creations WHERE hash = @0 AND expires >= @1", creation, now.ToUnixTimeSeconds()) == 0)
                throw new CallError("INVALID_CREATION_TOKEN");
            uint uid = store.Ask<uint>("SELECT uid FROM creations WHERE hash = @0", creation);
            if (uid == 0)
            {
                string id = ShortGuid.NewGuid();
                uid = store.Ask<uint>("INSERT INTO accounts (id) VALUES (@0) RETURNING uid", id);
                if (uid > MaxUid)
                    throw new CallError("SERVER_FULL");
                store.Do("INSERT INTO secrets (uid, hash) VALUES (@0, @1)", uid, secretHash);
                store.Do("UPDATE creations SET uid = @1 WHERE hash = @0", creation, uid);
                furnish(uid, id);
            }
            return (GetId(uid)!, secret, MakeToken(uid, now));
        });
    }

    /// <summary>A new token, or none when account and secret don't belong together.</summary>
    public string? Login(string id, string secret, DateTimeOffset now)
    {
        uint uid = Find(id);
        var hashes = store.AskAll<string>("SELECT hash FROM secrets WHERE uid = @0 AND (origin IS NULL OR origin = @1)", uid, OriginOf(secret));
        if (hashes.Find(hash => Secrets.IsHashOf(secret, hash)) is not { } known)
            return null;
        if (Secrets.IsOutdated(known))
            store.Do("UPDATE secrets SET hash = @2 WHERE uid = @0 AND hash = @1", uid, known, Secrets.HashForGood(secret));
        return MakeToken(uid, now);
    }

    /// <summary>One more secret for an account, as each of its devices has its own. The same request again gives the same one.</summary>
    public string AddSecret(uint uid, string token, string request)
    {
        string secret = request == "" ? Secrets.Make() : Secrets.MakeFrom(token, "device " + request);
        byte[] origin = OriginOf(secret);
        string hash = Secrets.HashForGood(secret);
        return store.Transact(() =>
        {
            if (store.Ask<int>("SELECT count(*) FROM secrets WHERE uid = @0 AND origin = @1", uid, origin) > 0)
                return secret;
            if (store.Ask<int>("SELECT count(*) FROM secrets WHERE uid = @0", uid) >= MaxDevices)
                throw new CallError("TOO_MANY_DEVICES");
            store.Do("INSERT INTO secrets (uid, hash, origin) VALUES (@0, @1, @2)", uid, hash, origin);
            return secret;
        });
    }

    /// <summary>Whose player a call is about; 0 when its token is none of that account's, or too old.</summary>
    public uint Identify(string id, string token, DateTimeOffset now)
    {
        uint uid = store.Ask<uint>("SELECT uid FROM tokens JOIN accounts USING (uid) WHERE hash = @0 AND expires >= @1 AND id = @2",
            Secrets.Hash(token), now.ToUnixTimeSeconds(), id);
        if (uid != 0)
            Remember(token, uid);
        return uid;
    }

    /// <summary>Whose a token was when last seen, without waiting for the file: good for counting calls, and no proof of anything.</summary>
    public uint Recognise(string token) => recognised.GetValueOrDefault(token);

    /// <summary>The number of the player's latest change, after counting one more if there was one.</summary>
    public uint CountChanges(uint uid, bool isChanged)
    {
        if (isChanged)
            store.Do("UPDATE accounts SET changes = changes + 1 WHERE uid = @0", uid);
        return store.Ask<uint>("SELECT changes FROM accounts WHERE uid = @0", uid);
    }

    /// <summary>The last moment at which a token holds.</summary>
    public DateTimeOffset GetExpiry(string token) =>
        DateTimeOffset.FromUnixTimeSeconds(store.Ask<long>("SELECT expires FROM tokens WHERE hash = @0", Secrets.Hash(token)));

    public uint Find(string id) => store.Ask<uint>("SELECT uid FROM accounts WHERE id = @0", id);

    /// <summary>Tells one device's secret from another's without trying each; an account's first has none.</summary>
    static byte[] OriginOf(string secret) => Secrets.Hash(Secrets.MakeFrom(secret, "origin"));

    string? GetId(uint uid) => store.Ask<string>("SELECT id FROM accounts WHERE uid = @0", uid);

    string MakeToken(uint uid, DateTimeOffset now)
    {
        string token = Secrets.Make();
        store.Do("DELETE FROM tokens WHERE expires < @0", now.ToUnixTimeSeconds());
        store.Do("INSERT INTO tokens (hash, uid, expires) VALUES (@0, @1, @2)", Secrets.Hash(token), uid, (now + tokenLife).ToUnixTimeSeconds());
        Remember(token, uid);
        return token;
    }

    void Remember(string token, uint uid)
    {
        if (recognised.TryAdd(token, uid) && recognised.Count > MaxRecognised)
            recognised.Clear();
    }
}
