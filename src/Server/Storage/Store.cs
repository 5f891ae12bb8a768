using Microsoft.Data.Sqlite;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The file that holds all that the server knows. Who works with it takes turns; what was done in one
/// <see cref="Transact{T}"/> is on the disk when that returns, or not done at all.
/// </summary>
sealed class Store : IDisposable
{
    readonly Lock turn = new();
    readonly PlayersFile file;
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    bool isInTransaction, isApart;
    bool isClosed;
    int rowsBefore;

    public Store(string folder, TimeProvider clock)
    {
        file = new(folder, clock);
        connection = file.Open();
        try
        {
            Steps.Take(this);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public Recovery? Recovery => file.Recovery;

    /// <summary>Whether the transaction under way has written a row.</summary>
    public bool IsChanged => RowsWritten != rowsBefore;

    /// <summary>Whether SQLite has ended the transaction by itself.</summary>
    bool IsOver => SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) != 0;

    int RowsWritten => SQLitePCL.raw.sqlite3_total_changes(connection.Handle);

    /// <summary>An error undoes everything and goes on to the caller. Work inside other work belongs to it.</summary>
    public T Transact<T>(Func<T> work)
    {
        lock (turn)
        {
            if (isInTransaction)
                return work();
            Begin();
            isInTransaction = true;
            try
            {
                var result = work();
                Do("COMMIT");
                if (IsChanged)
                    file.NoteChange();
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

    /// <summary>
    /// Does several pieces of work in one transaction. An error undoes only the work that it comes from; when the transaction fails,
    /// none is done.
    /// </summary>
    /// <returns>For each what went wrong, if anything did.</returns>
    public Exception?[] TransactAll(IReadOnlyList<Action> works)
    {
        var errors = new Exception?[works.Count];
        try
        {
            Transact(() =>
            {
                if (works is [var only])
                    only();
                else
                    DoApart(works, errors);
                return true;
            });
        }
        catch (Exception error)
        {
            for (int i = 0; i < errors.Length; i++)
                errors[i] ??= error;
        }
        return errors;
    }

    /// <summary>Undoes what the transaction under way has done so far, or the piece of work that is done apart in it, and goes on.</summary>
    public void StartOver()
    {
        if (isApart)
        {
            Do("ROLLBACK TO apart");
            rowsBefore = RowsWritten;
            return;
        }
        Do("ROLLBACK");
        Begin();
    }

    /// <summary>Each text stays prepared until the end, so whatever changes from call to call is a value and no part of it.</summary>
    public int Statements => commands.Count;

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
    public List<T> AskAll<T>(string sql, params ReadOnlySpan<object?> values) => AskRows(static row => row.GetFieldValue<T>(0), sql, values);

    /// <summary>What <paramref name="read"/> makes of every row.</summary>
    public List<T> AskRows<T>(Func<SqliteDataReader, T> read, string sql, params ReadOnlySpan<object?> values)
    {
        lock (turn)
        {
            var found = new List<T>();
            using var reader = Prepare(sql, values).ExecuteReader();
            while (reader.Read())
                found.Add(read(reader));
            return found;
        }
    }

    public void Dispose()
    {
        lock (turn)
        {
            if (isClosed)
                return;
            isClosed = true;
            foreach (var command in commands.Values)
                command.Dispose();
            file.Close(connection);
        }
    }

    void DoApart(IReadOnlyList<Action> works, Exception?[] errors)
    {
        int rowsBeforeAll = rowsBefore;
        isApart = true;
        try
        {
            for (int i = 0; i < works.Count; i++)
            {
                Do("SAVEPOINT apart");
                rowsBefore = RowsWritten;
                try
                {
                    works[i]();
                }
                catch (Exception error)
                {
                    // After some errors, such as a full disk, the whole transaction is gone, and this is what all must hear.
                    if (IsOver)
                        throw;
                    errors[i] = error;
                    Do("ROLLBACK TO apart");
                }
                Do("RELEASE apart");
            }
        }
        finally
        {
            (isApart, rowsBefore) = (false, rowsBeforeAll);
        }
    }

    void Begin()
    {
        Do("BEGIN IMMEDIATE");
        rowsBefore = RowsWritten;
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
        ObjectDisposedException.ThrowIf(isClosed, this);
        if (!commands.TryGetValue(sql, out var command))
        {
            commands.Add(sql, command = connection.CreateCommand());
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++)
                command.Parameters.Add(new() { ParameterName = "@" + i });
        }
        for (int i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }
}
