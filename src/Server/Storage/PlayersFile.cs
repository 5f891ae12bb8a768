using Microsoft.Data.Sqlite;
using Orvane.Engine;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Opens the players' file. Every time it is checked and copied; should it ever be unreadable or gone, the copy takes
/// its place, and the damaged file stays beside it.
/// </summary>
static class PlayersFile
{
    const int Corrupt = 11;
    const int NotADatabase = 26;

    public static SqliteConnection Open(string folder)
    {
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, "players.db");
        string copy = Path.Combine(folder, "players.copy.db");
        try
        {
            return OpenChecked(file, copy);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Corrupt or NotADatabase)
        {
            string damaged = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            Log.Error($"[Server] {file} is damaged and now lies in {damaged}. Players go on from {(File.Exists(copy) ? $"the copy of {File.GetLastWriteTime(copy)}" : "the start")}.");
            foreach (string part in new[] { "-wal", "-shm", "" })
                if (File.Exists(file + part))
                    File.Move(file + part, damaged + part);
            return OpenChecked(file, copy);
        }
    }

    static SqliteConnection OpenChecked(string file, string copy)
    {
        if (File.Exists(copy) && (!File.Exists(file) || new FileInfo(file).Length == 0))
        {
            // Changes that were meant for the lost file would spoil the copy.
            File.Delete(file + "-wal");
            File.Copy(copy, file, overwrite: true);
        }
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            Run(connection, "PRAGMA journal_mode = WAL");
            // Not only a killed server but also a machine without power keeps every answered call.
            Run(connection, "PRAGMA synchronous = FULL");
            if (Run(connection, "PRAGMA quick_check") is not "ok" and var trouble)
                throw new SqliteException($"{trouble}", Corrupt);
            string fresh = copy + ".new";
            File.Delete(fresh);
            Run(connection, "VACUUM INTO @0", fresh);
            File.Move(fresh, copy, overwrite: true);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    static object? Run(SqliteConnection connection, string sql, string? value = null)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        if (value != null)
            command.Parameters.AddWithValue("@0", value);
        return command.ExecuteScalar();
    }
}
