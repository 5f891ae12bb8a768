/*
 * Pins down how tile elements behave as bit flags: which one beats which, how a mask turns into an
 * index or a sprite suffix, and how a table keyed by element stores its values. The tests call the
 * element helpers directly and share no state.
 */
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Board;

public class TileElementTests
{
    [Fact]
    public void Relations()
    {
        Assert.True(TileElement.Yellow.IsWeakAgainst(TileElement.Yellow) && TileElement.Purple.IsWeakAgainst(TileElement.Purple));
        Assert.False(TileElement.Yellow.IsWeakAgainst(TileElement.Purple));
        Assert.True(TileElement.Yellow.IsStrongAgainst(TileElement.Purple) && TileElement.Purple.IsStrongAgainst(TileElement.Yellow));
        // Each of the three is checked against the element it beats, so the circle holds without
        // naming its order.
        foreach (var element in new[] { TileElement.Red, TileElement.Green, TileElement.Blue })
            Assert.True(element.GetStrongAgainst().IsWeakAgainst(element));
        Assert.True(TileElement.None.IsStrongAgainst(TileElement.None) && TileElement.All.IsWeakAgainst(TileElement.None));
    }

    [Fact]
    public void Masks()
    {
        // None and Red share index 0, so an index alone cannot tell them apart.
        Assert.Equal((0, 0, 1), (TileElement.None.ToIndex(), TileElement.Red.ToIndex(), (TileElement.Green | TileElement.Purple).ToIndex()));
        Assert.Equal("RB", (TileElement.Blue | TileElement.Red).GetSpriteNameSuffixFromElement());
        Assert.Equal("", TileElement.None.GetSpriteNameSuffixFromElement());
        Assert.Equal(TileElement.Green, TileElement.Green.RandomElement());
    }

    [Fact]
    public void Tables_hold_one_value_for_each_element()
    {
        var texts = new TileElementObjects<string> { red = "r", none = "n" };
        // A mask of two elements stores nothing: red keeps "r".
        texts.SetElementObject(TileElement.Red | TileElement.Blue, "x");
        texts.SetElementObject(TileElement.Blue, "b");
        Assert.Null(texts.GetElementObject(TileElement.All));
        Assert.Equal(["r", "b", "n"], texts.GetElementObjects());
        // Zeros are listed where nulls were skipped above.
        Assert.Equal(6, new TileElementObjects<int>().GetElementObjects().Count());
    }
}
