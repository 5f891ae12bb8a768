using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Orvane.Server.Tests;

/// <summary>Stands between SQLite and the disk, for one database that is opened after it: counts its flushes, and can hold them up or let them fail.</summary>
public sealed unsafe class WatchedDisk : IDisposable
{
    /// <summary>Of SQLite's two tables of functions: their place in either, the length of the second, and a flush that failed.</summary>
    const int Open = 5, Sync = 5, Methods = 19, FlushFailed = 1034;

    static readonly ConcurrentDictionary<WatchedDisk, bool> all = [];
    static readonly ConcurrentDictionary<nint, WatchedDisk> files = [];

    /// <summary>The database and its log have different tables.</summary>
    static readonly ConcurrentDictionary<nint, nint> watchedMethods = [];

    static readonly delegate* unmanaged<nint, nint, nint*, int, int*, int> open = StandBetween();
    static delegate* unmanaged<nint, int, int> flush;

    readonly string database;
    int flushes;

    public WatchedDisk(string database)
    {
        this.database = database;
        all.TryAdd(this, open != null);
    }

    public int Flushes => flushes;

    /// <summary>Asked at every flush whether it succeeds.</summary>
    public Func<bool> Works { get; set; } = static () => true;

    public void Dispose() => all.TryRemove(this, out _);

    static delegate* unmanaged<nint, nint, nint*, int, int*, int> StandBetween()
    {
        SQLitePCL.Batteries_V2.Init();
        nint library = NativeLibrary.Load("e_sqlite3", typeof(SQLitePCL.SQLite3Provider_e_sqlite3).Assembly, null);
        nint* disk = ((delegate* unmanaged<nint, nint*>)NativeLibrary.GetExport(library, "sqlite3_vfs_find"))(0);
        nint before = disk[Open];
        disk[Open] = (nint)(delegate* unmanaged<nint, nint, nint*, int, int*, int>)&OpenFile;
        return (delegate* unmanaged<nint, nint, nint*, int, int*, int>)before;
    }

    [UnmanagedCallersOnly]
    static int OpenFile(nint disk, nint name, nint* file, int flags, int* given)
    {
        int result = open(disk, name, file, flags, given);
        string path = Marshal.PtrToStringUTF8(name) ?? "";
        if (result != 0 || all.Keys.FirstOrDefault(one => path.StartsWith(one.database, StringComparison.Ordinal)) is not { } watched)
            return result;
        files[(nint)file] = watched;
        *file = watchedMethods.GetOrAdd(*file, Watch);
        return result;
    }

    static nint Watch(nint methods)
    {
        nint* copy = (nint*)NativeMemory.Alloc(Methods, (nuint)sizeof(nint));
        new ReadOnlySpan<nint>((void*)methods, Methods).CopyTo(new(copy, Methods));
        flush = (delegate* unmanaged<nint, int, int>)copy[Sync];
        copy[Sync] = (nint)(delegate* unmanaged<nint, int, int>)&FlushFile;
        return (nint)copy;
    }

    [UnmanagedCallersOnly]
    static int FlushFile(nint file, int flags)
    {
        var watched = files[file];
        Interlocked.Increment(ref watched.flushes);
        return watched.Works() ? flush(file, flags) : FlushFailed;
    }
}
