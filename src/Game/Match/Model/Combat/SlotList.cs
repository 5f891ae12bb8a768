using System.Runtime.CompilerServices;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Up to one value for each formation slot, kept on the stack. Lists of heroes are taken many times in every step,
/// and the step may change the team while it walks them.
/// </summary>
public struct SlotList<T>
{
    [InlineArray(Team.MAX_TEAM_SIZE)]
    struct Slots
    {
        T first;
    }

    Slots slots;

    public int Count { get; private set; }

    public readonly T this[int index] => slots[index];

    public void Add(T value) => slots[Count++] = value;

    public readonly Enumerator GetEnumerator() => new(this);

    public readonly T[] ToArray() => ((ReadOnlySpan<T>)slots)[..Count].ToArray();

    public struct Enumerator(SlotList<T> list)
    {
        int index = -1;

        public readonly T Current => list[index];

        public bool MoveNext() => ++index < list.Count;
    }
}
