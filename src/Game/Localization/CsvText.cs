/*
 * Splits a text in one pass, collecting characters into a cell, cells into a row and rows into the
 * result. While isQuoted is set, separators and line breaks count as text. Blank lines yield no
 * row.
 */
using System.Text;

namespace Orvane.Zarkona.Localize;

/// <summary>Rows and cells of a table kept as text; a cell in double quotes may hold commas, line breaks and doubled quotes.</summary>
public static class CsvText
{
    public static List<List<string>> Read(string text, char separator = ',')
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var cell = new StringBuilder();
        bool isQuoted = false;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            EndCell();
            if (row.Count > 1 || row[0].Length > 0)
                rows.Add(row);
            // A new list, since rows may now hold the old one and clearing it would empty the
            // stored row.
            row = [];
        }

        for (int i = 0; i < text.Length; i++)
        {
            char next = text[i];
            // Tested before the closing quote, so that a doubled quote inside quotes adds one
            // quote and the cell stays open.
            if (isQuoted && next == '"' && i + 1 < text.Length && text[i + 1] == '"')
                cell.Append(text[++i]);
            else if (next == '"' && (isQuoted || cell.Length == 0))
                isQuoted = !isQuoted;
            else if (isQuoted)
                cell.Append(next);
            else if (next == separator)
                EndCell();
            else if (next == '\n')
                EndRow();
            else if (next != '\r')
                cell.Append(next);
        }
        // Ends a last row without a line break; after a final break the row is empty and dropped.
        EndRow();
        return rows;
    }
}
