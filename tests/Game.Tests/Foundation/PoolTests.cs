/*
 * Checks that pools hand out what was given back, emptied, and make something new only when they
 * have no spare. The pools are static and split by type argument, so exact counts hold only while
 * no other code uses the same type.
 */
using System.Globalization;
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

public class PoolTests
{
    /// <summary>
    /// A private type gives these tests pools that nobody else can fill.
    /// </summary>
    sealed class Thing;

    [Fact]
    public void A_pool_makes_only_what_it_lacks()
    {
        ObjectPool<Thing>.Release(new());
        // The released object never came from the pool, so it is not taken in and does not count
        // below, where three were made.
        Assert.Equal(0, ObjectPool<Thing>.countInactive);
        var (first, _, _) = (ObjectPool<Thing>.Get(), ObjectPool<Thing>.Get(), ObjectPool<Thing>.Get());
        ObjectPool<Thing>.Release(first);
        Assert.Equal((3, 2, 1), (ObjectPool<Thing>.countAll, ObjectPool<Thing>.countActive, ObjectPool<Thing>.countInactive));
        Assert.Same(first, ObjectPool<Thing>.Get());
    }

    [Fact]
    public void A_list_comes_back_empty()
    {
        var list = ListPool<Thing>.Get();
        list.Add(new());
        ListPool<Thing>.Release(list);
        Assert.Same(list, ListPool<Thing>.Get());
        Assert.Empty(list);
    }

    [Fact]
    public void Threads_do_not_share_their_spares()
    {
        var list = ListPool<PoolTests>.Get();
        ListPool<PoolTests>.Release(list);
        List<PoolTests>? other = null;
        var thread = new Thread(() => other = ListPool<PoolTests>.Get());
        thread.Start();
        // Join makes sure that other is set before it is compared.
        thread.Join();
        Assert.NotSame(list, other);
    }

    [Fact]
    public void A_builder_is_empty_after_its_scope()
    {
        var culture = CultureInfo.CurrentCulture;
        StringBuild kept;
        try
        {
            CultureInfo.CurrentCulture = new("de-DE");
            // kept outlives the scope so that the same builder can be recognised below. The German
            // culture shows that Append follows the current one: 1.5 becomes 1,5.
            using (var text = kept = StringBuild.Get())
                Assert.Equal("a1True1,5,4000000000x7", text.Append("a").Append(1).Append(true).Append(1.5f).Append(',')
                    .Append(4000000000u).AppendFormat("{0}{1}", "x", 7).ToString());
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
        using var next = StringBuild.Get();
        Assert.Same(kept, next);
        Assert.True(next.IsEmpty());
    }
}
