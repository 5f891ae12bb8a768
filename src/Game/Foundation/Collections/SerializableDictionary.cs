using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Orvane.Util;

/// <summary>
/// A hash map that lies in plain arrays, which are also its JSON. A file may come from another program with other hash
/// codes, so only its keys and values are believed.
/// </summary>
public class SerializableDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    /// <summary>The first entry of each bucket, or -1.</summary>
    [JsonInclude] int[] _Buckets = [];
    [JsonInclude] int[] _HashCodes = [];

    /// <summary>The next entry of the same bucket, or -1.</summary>
    [JsonInclude] int[] _Next = [];
    [JsonInclude] int _Count;
    [JsonInclude] int _Version;

    /// <summary>Entries are never taken out here, but other writers may have left gaps.</summary>
    [JsonInclude] int _FreeList = -1;
    [JsonInclude] int _FreeCount;
    [JsonInclude] TKey[] _Keys = [];
    [JsonInclude] TValue[] _Values = [];

    bool isIndexed;

    public int Count
    {
        get
        {
            Index();
            return _Count;
        }
    }

    /// <exception cref="KeyNotFoundException">Read, but not there.</exception>
    public TValue this[TKey key]
    {
        get => Find(key) is >= 0 and var i ? _Values[i] : throw new KeyNotFoundException($"There is no {key}");
        set
        {
            int i = Find(key);
            if (i < 0)
                Append(key, value);
            else
                _Values[i] = value;
            _Version++;
        }
    }

    public bool ContainsKey(TKey key) => Find(key) >= 0;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        int i = Find(key);
        value = i < 0 ? default : _Values[i];
        return i >= 0;
    }

    /// <exception cref="ArgumentException">The key is there already.</exception>
    public void Add(TKey key, TValue value)
    {
        if (ContainsKey(key))
            throw new ArgumentException($"{key} is there already");
        this[key] = value;
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        Index();
        int version = _Version;
        for (int i = 0; i < _Count; i++)
        {
            if (version != _Version)
                throw new InvalidOperationException("Changed while somebody walked through it");
            yield return new(_Keys[i], _Values[i]);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int Find(TKey key)
    {
        Index();
        if (_Count == 0)
            return -1;
        int hash = Hash(key);
        int i = _Buckets[hash % _Buckets.Length];
        while (i >= 0 && (_HashCodes[i] != hash || !key.Equals(_Keys[i])))
            i = _Next[i];
        return i;
    }

    void Append(TKey key, TValue value)
    {
        if (_Count == _Buckets.Length)
            Resize(Math.Max(4, _Count * 2));
        (_Keys[_Count], _Values[_Count]) = (key, value);
        Chain(_Count++);
    }

    void Chain(int i)
    {
        int hash = _HashCodes[i] = Hash(_Keys[i]);
        ref int first = ref _Buckets[hash % _Buckets.Length];
        (_Next[i], first) = (first, i);
    }

    void Resize(int size)
    {
        _Buckets = new int[size];
        Array.Fill(_Buckets, -1);
        Array.Resize(ref _HashCodes, size);
        Array.Resize(ref _Next, size);
        Array.Resize(ref _Keys, size);
        Array.Resize(ref _Values, size);
        for (int i = 0; i < _Count; i++)
            Chain(i);
    }

    /// <summary>After the arrays were read from a file: closes the gaps and makes the chains anew.</summary>
    void Index()
    {
        if (isIndexed)
            return;
        isIndexed = true;
        var (keys, values, hashes) = (_Keys ?? [], _Values ?? [], _HashCodes ?? []);
        int used = Math.Min(_Count, Math.Min(keys.Length, values.Length));
        (_Keys, _Values, _HashCodes, _Next, _Buckets) = ([], [], [], [], []);
        (_Count, _FreeList, _FreeCount) = (0, -1, 0);
        for (int i = 0; i < used; i++)
            if (keys[i] is { } key && (i >= hashes.Length || hashes[i] >= 0))
                this[key] = values[i];
    }

    /// <summary>The same in every run, unlike the hash codes that texts have by themselves.</summary>
    static int Hash(TKey key) => (key is string text ? StringUtil.StableHash(text) : key.GetHashCode()) & int.MaxValue;
}
