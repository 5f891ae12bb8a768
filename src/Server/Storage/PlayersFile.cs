using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The players' file and its copy, which is made at the start, at the end and now and then between. Should the file ever
/// be unreadable or gone, the copy takes its place; a damaged file stays beside it and is never written over.
/// </summary>
sealed class PlayersFile(string folder, TimeProvider clock)
{
    const int Corrupt = 11;
    const int Contradiction = 19;
    const int NotADatabase = 26;

    static readonly TimeSpan betweenCopies = TimeSpan.FromMinutes(2);

    /// <summary>Where none could be made for longer, as on a disk without room for it, the last one would cost everybody more than an index is worth.</summary>
    static readonly TimeSpan oldestCopy = TimeSpan.FromHours(1);

    readonly string file = Path.Combine(folder, "players.db");
    readonly string copy = Path.Combine(folder, "players.copy.db");
    readonly string seal = Path.Combine(folder, "players.seal");
    DateTimeOffset copied;
    Task copying = Task.CompletedTask;

    /// <summary>None when the file was as it had been left.</summary>
    public Recovery? Recovery { get; private set; }

    public SqliteConnection Open()
    {
        Directory.CreateDirectory(folder);
        bool isLost = File.Exists(copy) && !HasContent(file);
        var connection = (isLost ? null : TryOpen()) ?? Recover();
        CopySoon();
        return connection;
    }

    /// <summary>Something was written.</summary>
    public void NoteChange()
    {
        if ((clock.GetUtcNow() - copied).Duration() >= betweenCopies && copying.IsCompleted)
            CopySoon();
    }

    /// <summary>Nothing more will be written: whatever changes in the file before the next start is damage.</summary>
    public void Close(SqliteConnection connection)
    {
        copying.Wait();
        bool isCopied = Copy();
        try
        {
            using (connection)
            {
                // Somebody else who looks into the file may hold this up, and then it is left out.
                connection.DefaultTimeout = 1;
                // By this a backup that is put back is known, and by the count of writings, which SQLite keeps only in this mode, a keeper's own change.
                Run(connection, $"PRAGMA application_id = {RandomNumberGenerator.GetInt32(int.MaxValue)}");
                Run(connection, "PRAGMA journal_mode = DELETE");
            }
            // An older copy is no better than a file with a turned bit.
            if (isCopied)
                File.WriteAllText(seal, ReadSeal());
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Server] The next start cannot tell whether {file} is as it was left: {error.Message}");
        }
    }

    /// <summary>Which writing was the last, from the file's header, and the sum of all that is in it.</summary>
    string ReadSeal()
    {
        // Somebody else may have it open, too.
        using var stream = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite);
        byte[] head = new byte[72];
        stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false);
        stream.Position = 0;
        return $"{Convert.ToHexString(head.AsSpan(24, 4))}-{Convert.ToHexString(head.AsSpan(68, 4))} {Convert.ToHexString(SHA256.HashData(stream))}";
    }

    /// <summary>True also when somebody has written since, or the server was killed: nothing is known then.</summary>
    bool IsAsLeft()
    {
        if (!File.Exists(seal))
            return true;
        string left = File.ReadAllText(seal), found = ReadSeal();
        return left == found || left.Split(' ')[0] != found.Split(' ')[0];
    }

    SqliteConnection Recover()
    {
        string? damaged = SetAside(file);
        SqliteConnection? connection = null;
        if (HasContent(copy))
        {
            File.Copy(copy, file);
            connection = TryOpen();
        }
        Recovery = new(connection == null ? null : File.GetLastWriteTimeUtc(copy), damaged);
        if (connection == null)
        {
            Recovery = Recovery with { SetAside = SetAside(copy) is { } damagedCopy ? damaged ?? damagedCopy : damaged };
            File.Delete(file);
        }
        Log.Error($"[Server] {file} could not be read. What was left: {Recovery.SetAside ?? "nothing"}. "
            + $"Players go on from {(connection == null ? "the start" : $"the copy of {Recovery.CopyFrom:u}")}.");
        return connection ?? TryOpen() ?? throw new IOException($"{file} cannot be made.");
    }

    /// <summary>None when the file is damaged.</summary>
    SqliteConnection? TryOpen()
    {
        // Before SQLite opens the file: to close it once more gives up its locks, and another program would then end its log.
        bool isAsLeft = IsAsLeft();
        var connection = Connect(file);
        bool isSound = false;
        try
        {
            if (SQLitePCL.raw.sqlite3_db_readonly(connection.Handle, "main") == 1)
                throw new IOException($"{file} cannot be written.");
            if (!isAsLeft || !IsSound(connection))
            {
                // Where the copy is no better, all but a few players can go on from here.
                if (!IsWhole(connection) || IsCopySound() && !(IsCopyOld() && AreTextsWhole(connection) && IsEverybodyKnown(connection)))
                    return null;
                Log.Warning($"[Server] {file} is damaged, and its copy is no better. Players go on with what is left; a few may miss something.");
                MakeIndexesAnew(connection);
            }
            Run(connection, "PRAGMA journal_mode = WAL");
            // Not only a killed server but also a machine without power keeps every answered call.
            Run(connection, "PRAGMA synchronous = FULL");
            // Not before: should this start be cut off, the next one must notice the damage too.
            File.Delete(seal);
            isSound = true;
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Corrupt or NotADatabase)
        {
            Log.Warning($"[Server] {file}: {error.Message}");
        }
        finally
        {
            if (!isSound)
                connection.Dispose();
        }
        return isSound ? connection : null;
    }

    /// <summary>
    /// Never beside a seal: that was put only beside a copy as new, whatever dates both have now. The log's date says nothing, as a
    /// backup may have been laid over a killed server's: to go on from there would mix players of two times.
    /// </summary>
    bool IsCopyOld() => !File.Exists(seal) && File.GetLastWriteTimeUtc(file) - File.GetLastWriteTimeUtc(copy) > oldestCopy;

    bool IsCopySound()
    {
        if (!HasContent(copy))
            return false;
        using var connection = Connect(copy);
        return IsSound(connection);
    }

    /// <summary>A player who is missing from an index is unknown to the server, and their device would begin anew.</summary>
    static bool IsSound(SqliteConnection connection)
    {
        try
        {
            return Run(connection, "PRAGMA integrity_check") is "ok" && AreTextsWhole(connection);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    /// <summary>
    /// Whoever is missing from one still stands in its table. Each by itself: a bare REINDEX writes most tables anew, too, and
    /// would need the room that was lacking for a copy.
    /// </summary>
    static void MakeIndexesAnew(SqliteConnection connection)
    {
        string indexes = Run(connection, "SELECT group_concat(name) FROM sqlite_schema WHERE type = 'index'") as string ?? "";
        foreach (string index in indexes.Split(',', StringSplitOptions.RemoveEmptyEntries))
            try
            {
                Run(connection, $"REINDEX {index}");
            }
            catch (SqliteException error) when (error.SqliteErrorCode is Contradiction or Corrupt)
            {
                // Such as two rows that the damage has made alike. The old index still knows them apart.
            }
    }

    /// <summary>Whether the tables, without their indexes, still lead from every account to its player and its secret.</summary>
    static bool IsEverybodyKnown(SqliteConnection connection) => Run(connection, """
        SELECT 1 FROM accounts NOT INDEXED LEFT JOIN records ON owner = uid AND kind = 'PlayerData'
        WHERE id IS NOT json ->> 'id' OR uid NOT IN (SELECT +uid FROM secrets NOT INDEXED) LIMIT 1
        """) == null;

    static bool IsWhole(SqliteConnection connection) => Run(connection, "PRAGMA quick_check") is "ok";

    /// <summary>SQLite keeps no sums: a bit that turned within a record would show only when its player calls, for good.</summary>
    static bool AreTextsWhole(SqliteConnection connection) =>
        Run(connection, """
            SELECT group_concat('SELECT json FROM ' || found.name, ' UNION ALL ')
            FROM sqlite_schema found JOIN pragma_table_info(found.name) field WHERE found.type = 'table' AND field.name = 'json'
            """) is not string texts || Run(connection, $"SELECT 1 FROM ({texts}) WHERE NOT json_valid(json) LIMIT 1") == null;

    /// <summary>Changes that were still on their way into the file go with it, and what was known of it: they would spoil whatever takes its place.</summary>
    string? SetAside(string path)
    {
        string aside = $"{path}.damaged-{clock.GetUtcNow():yyyyMMdd-HHmmss}";
        while (File.Exists(aside) || File.Exists(aside + "-wal"))
            aside += "+";
        string? kept = null;
        foreach (string part in (string[])["-wal", "-journal", ""])
        {
            if (HasContent(path + part))
                File.Move(path + part, kept = aside + part);
            File.Delete(path + part);
        }
        File.Delete(path + "-shm");
        File.Delete(seal);
        return kept;
    }

    void CopySoon()
    {
        copied = clock.GetUtcNow();
        copying = Task.Run(Copy);
    }

    /// <summary>Over a connection of its own, so that nobody waits for it. A copy that fails leaves the last one as it is.</summary>
    bool Copy()
    {
        string fresh = copy + ".new";
        try
        {
            File.Delete(fresh);
            using (var connection = Connect(file))
                Run(connection, "VACUUM INTO @0", fresh);
            File.Move(fresh, copy, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Server] No copy of the players could be made: {error.Message}");
            try
            {
                File.Delete(fresh);
            }
            catch (Exception held) when (held is IOException or UnauthorizedAccessException)
            {
                // By whoever kept it from its place, such as a virus scanner. The next copy begins with it.
            }
            return false;
        }
    }

    static SqliteConnection Connect(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    static bool HasContent(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };

    static object? Run(SqliteConnection connection, string sql, string? value = null)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        if (value != null)
            command.Parameters.AddWithValue("@0", value);
        return command.ExecuteScalar();
    }
}
