using System.Globalization;
using Orvane.Zarkona.Localize;

namespace Orvane.Content.Data;

/// <summary>
/// A table that people keep by hand: values between commas, a first row that names the columns, spaces and empty rows
/// as anybody likes them.
/// </summary>
static class Table
{
    internal static List<Row> Read(string folder, string name)
    {
        string path = Path.Combine(folder, name);
        if (!File.Exists(path))
            throw new ContentException($"{name} is missing in {folder}");
        var rows = CsvText.Read(File.ReadAllText(path));
        string[] columns = [.. rows[0].Select(cell => cell.Trim())];
        return [.. rows.Skip(1).Where(row => row.Any(cell => !string.IsNullOrWhiteSpace(cell))).Select(row => new Row(name, columns, row))];
    }
}

/// <summary>One row; whatever cannot be read is named by its file and first cell.</summary>
sealed class Row(string table, string[] columns, List<string> cells)
{
    internal string this[string column] => Array.IndexOf(columns, column) is >= 0 and var index
        ? index < cells.Count ? cells[index].Trim() : ""
        : throw new ContentException($"{table} has no column '{column}'");

    internal string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal bool IsEmpty(string column) => this[column].Length == 0;

    internal int Int(string column) => IsEmpty(column) ? 0 : Parse(column, text => int.Parse(text, CultureInfo.InvariantCulture));

    internal decimal Decimal(string column) => Parse(column, text => decimal.Parse(text, CultureInfo.InvariantCulture));

    internal T Name<T>(string column) where T : struct, Enum => Parse(column, Enum.Parse<T>);

    /// <summary>"8-14", or one number for both ends, or nothing.</summary>
    internal (int Min, int Max) Range(string column)
    {
        if (IsEmpty(column))
            return default;
        int[] ends = Parse(column, text => Array.ConvertAll(text.Split('-'), end => int.Parse(end, CultureInfo.InvariantCulture)));
        return (ends[0], ends[^1]);
    }

    /// <summary>"15 min", "3 h", "30 s", or nothing.</summary>
    internal int Seconds(string column) => IsEmpty(column) ? 0 : Parse(column, text =>
    {
        string[] parts = text.Split(' ');
        int unit = parts[1] switch { "s" => 1, "min" => 60, "h" => 3600, _ => throw new FormatException() };
        return int.Parse(parts[0], CultureInfo.InvariantCulture) * unit;
    });

    internal T Parse<T>(string column, Func<string, T> read)
    {
        try
        {
            return read(this[column]);
        }
        catch (Exception error) when (error is FormatException or ArgumentException or OverflowException or IndexOutOfRangeException)
        {
            throw new ContentException($"{table}, {cells[0].Trim()}: '{this[column]}' is no {column}");
        }
    }
}
