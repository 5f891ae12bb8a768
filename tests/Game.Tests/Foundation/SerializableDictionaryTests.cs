/*
 * Checks that SerializableDictionary can be written as its inner arrays and read back as a working
 * dictionary, even when another writer filled those arrays.
 */
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

public class SerializableDictionaryTests
{
    [Fact]
    public void It_comes_back_from_its_own_arrays()
    {
        var map = new SerializableDictionary<string, int>();
        for (int i = 0; i < 100; i++)
            map.Add("key" + i, i);
        map["key7"] = 700;

        string json = JsonUtil.Plain.Write(map);
        // The order of the fields is part of the form. The count is still 100 because setting key7
        // again replaced its value.
        Assert.Matches("^{\"_Buckets\":.*\"_HashCodes\":.*\"_Next\":.*\"_Count\":100,\"_Version\":.*\"_FreeList\":.*\"_FreeCount\":.*\"_Keys\":.*\"_Values\":",
            json);
        var read = FullSerializerUtil.Deserialize<SerializableDictionary<string, int>>(json)!;

        Assert.Equal(map.ToArray(), read.ToArray());
        Assert.Equal(700, read["key7"]);
        Assert.False(read.ContainsKey("key100"));
        Assert.Throws<ArgumentException>(() => read.Add("key3", 1));
    }

    [Fact]
    public void Hash_codes_of_another_writer_and_its_gaps_do_no_harm()
    {
        // Three slots are in use and slot 1 is free, which leaves two entries. Adding "b" must
        // make three and be found again, although the stored hash codes are foreign.
        var read = FullSerializerUtil.Deserialize<SerializableDictionary<string, int>>("""
            { "_Buckets": [2, -1, 0], "_HashCodes": [5, -1, 11, 0], "_Next": [-1, -1, -1, 0], "_Count": 3, "_Version": 9,
              "_FreeList": 1, "_FreeCount": 1, "_Keys": ["a", null, "c", null], "_Values": [1, 0, 3, 0] }
            """)!;
        Assert.Equal([("a", 1), ("c", 3)], read.Select(pair => (pair.Key, pair.Value)));
        read["b"] = 2;
        Assert.Equal(3, read.Count);
        Assert.Equal(2, read["b"]);
    }
}
