using Orvane.UI.MetaUI;
using Orvane.Zarkona.Arena;

namespace Orvane.Content.Data;

/// <summary>What heroes say when a player has come so far. The words are texts, numbered within each talk.</summary>
static class Talks
{
    internal static ArenaPromotionDialogData Read(string folder) => new()
    {
        dialogs = [.. Table.Read(folder, "talks.csv").GroupBy(row => row.Int("trophies")).Select(talk => new ArenaPromotionDialog
        {
            trophies = talk.Key,
            reward = talk.First().Item("reward"),
            dialog = DialogSequence.Create([.. talk.Select((row, i) =>
                DialogMessage.Create(Heroes.Id(row["speaker"]), row.Parse("side", Side), $"ArenaDialog/{talk.Key}/{i + 1}"))]),
        })],
    };

    static UnitSpeechBubble.Position Side(string text) => Enum.Parse<UnitSpeechBubble.Position>(text, ignoreCase: true);
}
