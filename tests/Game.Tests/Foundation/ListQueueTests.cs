/*
 * Pins down the order and the empty cases of the list-backed queue and stack.
 */
namespace Orvane.Game.Tests.Foundation;

public class ListQueueTests
{
    [Fact]
    public void A_queue_lets_its_owner_push_in_and_take_out()
    {
        var queue = new ListQueue<string>(["a", "b", "c", "b"]);
        queue.InsertFirst("d");
        queue.Enqueue("e");
        // Remove takes the first match only: d a b c b e becomes d a c b e. Once d and a have
        // left, c b e remains.
        Assert.True(queue.Remove("b"));
        Assert.False(queue.Remove("x"));
        Assert.Equal("d", queue.Peek());
        queue.RemoveFirst();
        Assert.Equal("a", queue.Dequeue());
        Assert.Equal(["c", "b", "e"], queue);
        queue.Clear();
        Assert.Throws<InvalidOperationException>(() => queue.Peek());
        Assert.Throws<InvalidOperationException>(() => queue.Dequeue());
        Assert.Throws<InvalidOperationException>(queue.RemoveFirst);
    }

    /// <summary>
    /// The first character is the top. MoveToBack is expected to put x in second place, so xyz
    /// becomes yxz; a stack without x stays as it is.
    /// </summary>
    [Theory]
    [InlineData("xyz", true, "xyz")]
    [InlineData("yxz", true, "xyz")]
    [InlineData("yz", true, "yz")]
    [InlineData("xyz", false, "yxz")]
    [InlineData("yxz", false, "yxz")]
    [InlineData("x", false, "x")]
    public void A_stack_reorders_by_item(string before, bool toTop, string after)
    {
        var stack = new ListStack<char>(before);
        if (toTop)
            stack.MoveToTop('x');
        else
            stack.MoveToBack('x');
        Assert.Equal(after, string.Concat(stack));
    }

    [Fact]
    public void A_stack_gives_back_the_last_first()
    {
        var stack = new ListStack<string>();
        // Peek on an empty stack gives null where Pop throws; the queue throws for both Peek and
        // Dequeue.
        Assert.Null(stack.Peek());
        stack.Push("a");
        stack.Push("b");
        Assert.Equal(("b", "b", "a"), (stack.Peek(), stack.Pop(), stack.Pop()));
        Assert.Throws<InvalidOperationException>(() => stack.Pop());
    }
}
