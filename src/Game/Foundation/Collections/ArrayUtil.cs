using Orvane.Engine;
using Orvane.Util;

/// <summary>Shuffles, picks and sorts. Battles are replayed from the seeded ones, so their draws and their order stay as they are.</summary>
public static class ArrayUtil
{
    /// <summary>Makes one draw for each place before <paramref name="stopAtIndex"/>, in ascending order; below zero means all places.</summary>
    public static T[] Shuffle<T>(T[] toShuffle, RandomUtil.Generator generator, int stopAtIndex = -1)
    {
        Shuffle(toShuffle.AsSpan(), generator, stopAtIndex);
        return toShuffle;
    }

    public static List<T> ShuffleList<T>(List<T> toShuffle, RandomUtil.Generator generator, int stopAtIndex = -1)
    {
        Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(toShuffle), generator, stopAtIndex);
        return toShuffle;
    }

    static void Shuffle<T>(Span<T> items, RandomUtil.Generator generator, int stopAtIndex)
    {
        int stop = stopAtIndex < 0 || stopAtIndex > items.Length ? items.Length : stopAtIndex;
        for (int i = 0; i < stop; i++)
        {
            int j = generator.Range(i, items.Length);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }

    /// <summary>One of the items, or the type's default without a draw when there is none.</summary>
    public static T? RandomSelect<T>(IReadOnlyList<T>? selectFrom, RandomUtil.Generator generator) =>
        selectFrom == null || selectFrom.Count == 0 ? default : selectFrom[generator.Range(0, selectFrom.Count)];

    /// <summary>An index picked by weight with the engine's own random source: not for anything that is replayed.</summary>
    public static int WeightedRandomSelect<T>(T[]? selectFrom, Func<T, float> weightFunc)
    {
        if (selectFrom == null || selectFrom.Length == 0)
            return -1;
        float total = 0;
        foreach (var item in selectFrom)
            total += weightFunc(item);
        float rest = RandomSource.Shared.Range(0f, total);
        for (int i = 0; i < selectFrom.Length; i++)
        {
            float weight = weightFunc(selectFrom[i]);
            if (weight <= 0)
                continue;
            rest -= weight;
            if (rest <= 0)
                return i;
        }
        return selectFrom.Length - 1;
    }

    /// <summary>Insertion sort: equal items keep their order.</summary>
    public static void StableSort<T>(IList<T> ts, Comparison<T> comparision)
    {
        for (int i = 1; i < ts.Count; i++)
        {
            var item = ts[i];
            int place = i;
            for (; place > 0 && comparision(ts[place - 1], item) > 0; place--)
                ts[place] = ts[place - 1];
            ts[place] = item;
        }
    }

    /// <summary>Levels count from 1; those outside the array take its first or last value.</summary>
    public static T GetValueByLevel<T>(T[]? values, int level)
    {
        if (values == null || values.Length == 0)
            throw new ArgumentException("no valid values found");
        return values[Math.Clamp(level - 1, 0, values.Length - 1)];
    }

    public static int IndexOf<T>(T[] searchArray, T toFind) => Array.IndexOf(searchArray, toFind);

    public static bool IsValidIndex(int index, int arraySize) => (uint)index < (uint)Math.Max(arraySize, 0);

    public static T[] FromCollection<T>(ICollection<T> toConvert) => [.. toConvert];

    public static TValue[] FromDictionaryValues<TKey, TValue>(Dictionary<TKey, TValue> toConvert) where TKey : notnull =>
        [.. toConvert.Values];
}
