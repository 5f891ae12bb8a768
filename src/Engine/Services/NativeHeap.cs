using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>Memory outside of the collector: that of pictures, fonts and drawing.</summary>
static partial class NativeHeap
{
    /// <summary>
    /// Lets the memory of pictures go back to the system as soon as they are freed; otherwise Linux keeps it for the
    /// program, after the first few for good.
    /// </summary>
    public static unsafe void ReturnLargeBlocks()
    {
        const int mmapThreshold = -3;
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var c) && NativeLibrary.TryGetExport(c, "mallopt", out var set))
            ((delegate* unmanaged<int, int, int>)set)(mmapThreshold, 1 << 20);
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
