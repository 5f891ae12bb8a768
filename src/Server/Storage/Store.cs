using Microsoft.Data.Sqlite;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The file that holds all that the server knows. Who works with it takes turns; what was done in one
/// <see cref="Transact{T}"/> is on the disk when that returns, or not done at all.
/// </summary>
sealed class Store : IDisposable
{
    const string Tables = """
        CREATE TABLE accounts (uid INTEGER PRIMARY KEY AUTOINCREMENT, id TEXT NOT NULL UNIQUE, changes INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE secrets (uid INTEGER NOT NULL, hash TEXT NOT NULL);
        CREATE TABLE tokens (hash BLOB PRIMARY KEY, uid INTEGER NOT NULL, expires INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE creations (hash BLOB PRIMARY KEY, uid INTEGER, expires INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE replies (uid INTEGER NOT NULL, request TEXT NOT NULL, reply TEXT NOT NULL, at INTEGER NOT NULL, PRIMARY KEY (uid, request)) WITHOUT ROWID;
        CREATE TABLE records (owner INTEGER NOT NULL, kind TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (owner, kind)) WITHOUT ROWID;
        CREATE INDEX secrets_uid ON secrets (uid);
        CREATE INDEX replies_at ON replies (at);
        PRAGMA user_version = 1;
        """;

    readonly Lock turn = new();
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    bool isInTransaction;

    public Store(string folder)
    {
        connection = PlayersFile.Open(folder);
        Transact(() =>
        {
            if (Ask<int>("PRAGMA user_version") == 0)
                Do(Tables);
            return true;
        });
    }

    /// <summary>An error undoes everything and goes on to the caller. Work inside other work belongs to it.</summary>
    public T Transact<T>(Func<T> work)
    {
        lock (turn)
        {
            if (isInTransaction)
                return work();
            Do("BEGIN IMMEDIATE");
            isInTransaction = true;
            try
            {
                var result = work();
                Do("COMMIT");
                return result;
            }
            catch
            {
                RollBack();
                throw;
            }
            finally
            {
                isInTransaction = false;
            }
        }
    }

    /// <summary>Runs a statement whose @0, @1 and so on stand for the values; says how many rows it changed.</summary>
    public int Do(string sql, params ReadOnlySpan<object?> values)
    {
        lock (turn)
            return Prepare(sql, values).ExecuteNonQuery();
    }

    /// <summary>The first column of the first row, or the default without one.</summary>
    public T? Ask<T>(string sql, params ReadOnlySpan<object?> values)
    {
        lock (turn)
        {
            using var reader = Prepare(sql, values).ExecuteReader();
            return reader.Read() && !reader.IsDBNull(0) ? reader.GetFieldValue<T>(0) : default;
        }
    }

    /// <summary>The first column of every row.</summary>
    public List<T> AskAll<T>(string sql, params ReadOnlySpan<object?> values)
    {
        lock (turn)
        {
            var found = new List<T>();
            using var reader = Prepare(sql, values).ExecuteReader();
            while (reader.Read())
                found.Add(reader.GetFieldValue<T>(0));
            return found;
        }
    }

    public void Dispose()
    {
        lock (turn)
        {
            foreach (var command in commands.Values)
                command.Dispose();
            connection.Dispose();
        }
    }

    void RollBack()
    {
        try
        {
            Do("ROLLBACK");
        }
        catch (SqliteException)
        {
            // After some errors, such as a full disk, it has already happened.
        }
    }

    SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            commands.Add(sql, command = connection.CreateCommand());
            command.CommandText = sql;
        }
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue("@" + i, values[i] ?? DBNull.Value);
        return command;
    }
}
