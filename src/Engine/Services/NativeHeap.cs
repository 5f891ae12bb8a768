using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>Memory outside of the collector: that of pictures, fonts and drawing.</summary>
static partial class NativeHeap
{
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
