/*
 * Compares the game's copy of the player, and what the screen shows of it, with the server's
 * record. Differences first holds the facts against each other, then looks through the visible
 * graphics for counters and labels that say something else. It returns one sentence for each
 * mismatch, and an empty list when all agrees. What is not in view is passed over, so a screen
 * without a status bar raises no complaint about it.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Tours;

/// <summary>Holds what the game believes and shows of the player against what the server has on record.</summary>
static class Audit
{
    /// <summary>
    /// The results are compared with Equals, so each must be a value such as a text or a tuple; two
    /// lists with the same content would count as different. Goods and heroes are sorted, as their
    /// order means nothing, while chests keep the order of their slots.
    /// </summary>
    static readonly (string Name, Func<PlayerData, object?> Of)[] facts =
    [
        ("name", static player => player.playerName),
        ("level", static player => (player.teamLvl, player.teamXp)),
        ("goods", static player => Join(player.resources.Where(static it => it.Value.count != 0).Select(static it => $"{it.Key} {it.Value.count}").Order())),
        ("heroes", static player => Join(player.GetPlayerUnits()
            .Select(hero => $"{hero.playerUnitId} {hero.lvl} {player.GetInventoryItemCount(ItemType.UNIT_SHARD, hero.playerUnitId)}").Order())),
        ("chests", static player => Join(player.chestUnlocks?.slots?.Select(static slot => slot?.lootbox) ?? [])),
    ];

    public static List<string> Differences(PlayerData record, int trophies)
    {
        var known = DataManager.instance!.playerData!;
        var differences = facts.Where(fact => !Equals(fact.Of(known), fact.Of(record)))
            .Select(fact => $"The game has as {fact.Name} \"{fact.Of(known)}\", the server \"{fact.Of(record)}\".").ToList();
        if (PvPManager.instance?.GetMmr() is var shown && shown != trophies)
            differences.Add($"The game has {shown} trophies, the server {trophies}.");
        // Looked up once, so the checks below judge the same moment.
        var view = Eye.View();
        foreach (var goods in (SpecType[])[SpecType.GOLD, SpecType.GEMS])
            CheckCounter(goods.ToString(), UIPlayerStatus.instance?.GetPlayerStatusElementBySpecType(goods), record.GetResourceCount(goods));
        CheckCounter("level", UIPlayerStatus.instance?.statusElements.Select(static element =>
            element.GetPlayerStatusElement(UIPlayerStatus.StatusType.PlayerLevel)).FirstOrDefault(static element => element != null), record.teamLvl);
        // Other labels in the bar, such as numbers, pass this filter too, which is why one label
        // with the name is enough.
        CheckWords("name", seen => UIPlayerStatus.instance is { } bar && Eye.IsWithin(seen.Graphic, bar) && seen.Graphic is Label { IsMarkup: false },
            label => label.Text == record.playerName, record.playerName);
        // A label may show a goal after the slash: of "412/500" only "412" is compared. The record
        // is written with group separators, so 1200 has to match as "1,200" where the culture uses
        // commas.
        CheckWords("trophies", static seen => Eye.Above<UIArenaLevelButton>(seen.Graphic) != null,
            label => Sight.Read(label).Split('/')[0] == $"{trophies:n0}", trophies);
        return differences;

        void CheckWords(string name, Func<Seen, bool> isThere, Func<Label, bool> agrees, object? fact)
        {
            var labels = view.Where(isThere).Select(static seen => seen.Graphic).OfType<Label>().ToList();
            if (labels.Count > 0 && !labels.Any(agrees))
                differences.Add($"Where the screen shows the {name} it says \"{Join(labels.Select(Sight.Read))}\", the server has \"{fact}\".");
        }

        void CheckCounter(string name, Component? counter, int count)
        {
            // A missing counter leaves the list empty, and nothing is reported.
            var numbers = view.Where(seen => counter != null && Eye.IsWithin(seen.Graphic, counter))
                .Select(static seen => seen.Graphic.GetComponent<UITextInt>()).OfType<UITextInt>().ToList();
            // The record's count goes through the counter's own formatting before the comparison,
            // so a shortened or grouped number is not taken for a wrong one.
            if (numbers.Count > 0 && !numbers.Exists(number => Sight.Words(number.ConvertValueToString(count, 0)).Fits(number.text)))
                differences.Add($"The status bar shows as {name} \"{Sight.Read(numbers[0].text)}\", the server has {count}.");
        }
    }

    /// <summary>
    /// A null part becomes an empty text but keeps its separators, so an empty chest slot still
    /// shows its position: "A, , B".
    /// </summary>
    static string Join(IEnumerable<string?> parts) => string.Join(", ", parts);
}
