using System.Collections;

namespace Orvane;

/// <summary>A queue whose owner may also take out or push in an item along the way.</summary>
public sealed class ListQueue<T> : LinkedCollection<T>
{
    public ListQueue() { }

    /// <summary>The first item is the front.</summary>
    public ListQueue(IEnumerable<T> items) : base(items) { }

    public void Enqueue(T item) => list.AddLast(item);

    /// <summary>Ahead of everything that waits.</summary>
    public void InsertFirst(T item) => list.AddFirst(item);

    public T Peek() => First;

    public T Dequeue() => TakeFirst();

    public void RemoveFirst() => list.RemoveFirst();
}

/// <summary>A stack whose owner may also take out an item or bring it back to the top.</summary>
public sealed class ListStack<T> : LinkedCollection<T>
{
    public ListStack() { }

    /// <summary>The first item is the top.</summary>
    public ListStack(IEnumerable<T> items) : base(items) { }

    public void Push(T item) => list.AddFirst(item);

    public T Pop() => TakeFirst();

    /// <summary>The top item, or none.</summary>
    public T? Peek() => list.First is { } top ? top.Value : default;

    public bool Contains(T item) => list.Contains(item);

    public void MoveToTop(T item)
    {
        if (list.First is { } top && !Equal(top.Value, item) && list.Remove(item))
            list.AddFirst(item);
    }

    /// <summary>Lets the item below the top come first; any deeper item stays where it is.</summary>
    public void MoveToBack(T item)
    {
        if (list.First is not { Next: { } second } top || !Equal(top.Value, item))
            return;
        list.Remove(top);
        list.AddAfter(second, top);
    }

    static bool Equal(T left, T right) => EqualityComparer<T>.Default.Equals(left, right);
}

public abstract class LinkedCollection<T> : IEnumerable<T>, ICollection
{
    private protected readonly LinkedList<T> list;

    private protected LinkedCollection() => list = new();

    private protected LinkedCollection(IEnumerable<T> items) => list = new(items);

    public int Count => list.Count;

    bool ICollection.IsSynchronized => throw new NotImplementedException();

    object ICollection.SyncRoot => throw new NotImplementedException();

    private protected T First => list.First is { } first ? first.Value : throw new InvalidOperationException("There is nothing in it.");

    private protected T TakeFirst()
    {
        var item = First;
        list.RemoveFirst();
        return item;
    }

    /// <summary>Takes out the first item that equals the given one.</summary>
    public bool Remove(T item) => list.Remove(item);

    public void Clear() => list.Clear();

    public void CopyTo(Array array, int index) => ((ICollection)list).CopyTo(array, index);

    public LinkedList<T>.Enumerator GetEnumerator() => list.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
