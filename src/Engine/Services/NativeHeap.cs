using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>Memory outside of the collector: that of pictures, fonts and drawing.</summary>
static partial class NativeHeap
{
    /// <summary>
    /// Lets the memory of pictures go back to the system as soon as they are freed; otherwise Linux keeps it for the program,
    /// after the first few for good. What every frame takes and gives back stays, though: fetching it anew costs milliseconds.
    /// </summary>
    public static unsafe void Tune()
    {
        const int trimThreshold = -1, mmapThreshold = -3, mostArenas = -8;
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var c) || !NativeLibrary.TryGetExport(c, "mallopt", out var export))
            return;
        var set = (delegate* unmanaged<int, int, int>)export;
        set(mmapThreshold, 1 << 20);
        set(trimThreshold, 3 << 20);
        // Else each thread that ever decoded a picture keeps as much for itself.
        set(mostArenas, 2);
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

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint keep);
}
