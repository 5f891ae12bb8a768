using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Spare objects of one class, handed out as they were given back. Each thread has its own,
/// because the server's rules run beside the game's in one process.
/// </summary>
public static class ObjectPool<T> where T : class, new()
{
    [ThreadStatic] static Stack<T>? m_Stack;
    [ThreadStatic] static int created;

    /// <summary>How many objects this pool has made.</summary>
    public static int countAll => created;
    public static int countInactive => m_Stack?.Count ?? 0;
    public static int countActive => countAll - countInactive;

    public static T Get()
    {
        m_Stack ??= new();
        if (m_Stack.TryPop(out var spare))
            return spare;
        created++;
        return new();
    }

    public static void Release(T element)
    {
        if (m_Stack == null)
            Log.Error("Internal error. Trying to release to null pool.");
        else
            m_Stack.Push(element);
    }
}

/// <summary>Lists to borrow for the length of one operation.</summary>
public static class ListPool<T>
{
    public static List<T> Get() => ObjectPool<List<T>>.Get();

    public static void Release(List<T>? toRelease)
    {
        if (toRelease == null)
        {
            Log.Error("Internal error. Trying to release null list");
            return;
        }
        toRelease.Clear();
        ObjectPool<List<T>>.Release(toRelease);
    }
}
