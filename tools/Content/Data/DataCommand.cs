using System.Text;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Content.Data;

/// <summary>Writes the game's data files from the tables in content/data, once everything in them fits together.</summary>
static class DataCommand
{
    /// <param name="logic">The logic assembly, to ask whether it knows every ability; none leaves that open.</param>
    internal static int Write(string folder, string? logic = null)
    {
        var data = GameData.Read(Path.Combine(Repository.Content, "data"), Path.Combine(Repository.Content, "texts"));
        var problems = new Checks(data).Run(logic);
        // In this form also a quiet build passes it on.
        foreach (var problem in problems)
            Console.Error.WriteLine($"content : error : {problem}");
        if (problems.Count > 0)
            return 1;

        foreach (var (model, record) in data.Models)
            WriteChanged(Path.Combine(folder, model.Name + ".json"), record.ToExportFormat());
        WriteChanged(Path.Combine(folder, SpecTypeSettings.FileName), Encoding.UTF8.GetBytes(FullSerializerUtil.Serialize(data.Things)));
        WriteChanged(Path.Combine(folder, GameData.ArenaFile), Encoding.UTF8.GetBytes(FullSerializerUtil.Serialize(data.Arenas)));
        WriteChanged(Path.Combine(folder, GameData.WorldFile), Encoding.UTF8.GetBytes(FullSerializerUtil.Serialize(data.World)));
        WriteChanged(Path.Combine(folder, Boards.File), Encoding.UTF8.GetBytes(FullSerializerUtil.Serialize(data.Rankings)));
        return 0;
    }

    /// <summary>Leaves equal files alone, so that nobody who watches them loads them again.</summary>
    static void WriteChanged(string path, byte[] bytes)
    {
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }
}
