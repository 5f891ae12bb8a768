using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>Memory outside of the collector: that of pictures, fonts and drawing.</summary>
static partial class NativeHeap
{
    /// <summary>A block of this size and more is fetched from the system and goes back to it on its own.</summary>
    const int Large = 1 << 20;

    /// <summary>
    /// Lets the memory of pictures go back to the system as soon as they are freed; otherwise Linux keeps it for the program,
    /// after the first few for good. To be called by the thread that draws.
    /// </summary>
    public static unsafe void Tune()
    {
        const int trimThreshold = -1, mmapThreshold = -3, mostArenas = -8;
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var c) || !NativeLibrary.TryGetExport(c, "mallopt", out var export))
            return;
        var set = (delegate* unmanaged<int, int, int>)export;
        set(mmapThreshold, Large);
        // Other threads have heaps of their own. Each keeps this much at its end after decoding or compiling, and no trimming reaches it there.
        set(trimThreshold, 128 << 10);
        set(mostArenas, 2);
        StakeOut();
    }

    /// <summary>Gives what was freed back to the system; some keep it for themselves unless they are told. Takes some milliseconds.</summary>
    public static void Trim()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries do without.
        }
    }

    /// <summary>
    /// What every frame takes and gives back must stay, as fetching it anew costs milliseconds. A heap shrinks only from its end,
    /// so a row of stakes keeps the room between them for this thread. It costs memory only where it is used, and until it is trimmed.
    /// </summary>
    static unsafe void StakeOut()
    {
        const int count = 96, room = Large - (32 << 10);
        Span<nint> stakes = stackalloc nint[count];
        foreach (ref nint stake in stakes)
            stake = (nint)NativeMemory.Alloc(room);
        foreach (nint stake in stakes)
            NativeMemory.Realloc((void*)stake, 1);
    }

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint keep);

    /// <summary>For another thread. It is made once, where a task would be allocated in the midst of a game that allocates nothing.</summary>
    public sealed class Trimming : IThreadPoolWorkItem
    {
        public void Execute() => Trim();
    }
}
