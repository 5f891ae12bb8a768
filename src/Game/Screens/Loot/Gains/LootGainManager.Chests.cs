/*
 * Shows won loot in the chest opening view and leaves to Fly what needs no view. RevealItems takes
 * a plain set of items, while PlayLootSequence takes reports and runs as a task that waits on the
 * view between steps. Each opens one book for the numbers that the reveals count up from. Gains
 * that the counts already hold are taken off it first, then each grant adds its share back, so
 * every reduction must come before the first grant.
 */
using System.Collections;
using System.Numerics;
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>What does not fly is revealed in the chest opening view, one report after another.</summary>
public sealed partial class LootGainManager
{
    /// <summary>Shows an arena's chest ahead of the server's answer. The view must then go to PlayLootGain, or be closed.</summary>
    public UIChestOpeningView? PredictChestOpening(LootData.Chest lootChest) => ChestOpener.Present(lootChest.specType.GetZarkonaChest());

    /// <summary>The first chest among them.</summary>
    public UIChestOpeningView? PredictChestOpening(IEnumerable<LootData.Chest> lootChests) =>
        lootChests.Select(PredictChestOpening).FirstOrDefault(static view => view != null);

    static ZarkonaChestClient? ChestOf(LootData.Chest source) =>
        source.specType == SpecType.ARENA_CHEST_LUCKYDRAW ? ZarkonaChestClient.GetById(source.GetDropTypeString()) : source.specType.GetZarkonaChest();

    void RevealItems(LootData.Chest[] items, UIChestOpeningView? view, bool isHaveLuckyDraw, PlayerData? before)
    {
        var book = OpenBook(before);
        // Without data from before, the current counts already hold the gains. With 50 owned after
        // winning 20 and 10 of one item, the book goes down to 20, and the grants return 20, then
        // 40.
        foreach (var item in before == null ? items : [])
            book.ReduceLootGained(item);
        if (view is { IsShowing: true })
            view.SetChests(items, book.GrantLootFromChests(items), isHaveLuckyDraw, null);
        else
            UIOverlayManager.instance?.OpenLootGainView(items, book.GrantLootFromChests(items));
    }

    IEnumerator PlayLootSequence(LootReport[] reports, UIChestOpeningView? view, Vector2? startPos, bool tryFlyup, bool offersDraw, string? title,
        PlayerData? before, Action? done)
    {
        var book = OpenBook(before);
        foreach (var report in reports)
            book.ReduceLootFromReport(report);
        var predicted = view is { IsShowing: true, ZKChest: { } shown }
            ? Array.Find(reports, report => report.originalChest?.specType.ToChestTypes() == shown.chestType) : null;
        // The lookup is filled at once, and a key without reports gives an empty sequence. With
        // tryFlyup false, all of them come under false and are revealed.
        var flies = reports.Where(report => report != predicted && report.originalChest is not null).ToLookup(report => tryFlyup && CanFly(report));
        if (predicted != null)
        {
            view!.SetChests(predicted.lootsGranted, book.GrantLootFromReport(predicted), offersDraw, title);
            offersDraw = false;
            while (IsBusy(view))
                yield return null;
        }
        else if (view is { IsShowing: true })
        {
            OrvDebug.LogWarning("[LootGainManager] Predicted chest not found", this);
            if (!flies.Contains(false))
                view.Close();
        }
        foreach (var report in flies[false])
        {
            // The arguments are read before view is replaced, so the draw is offered only if the
            // view opened in advance still shows.
            view = UIOverlayManager.instance?.OpenLootGainView(report.IsLootsTransformed() ? report.lootsGranted! : [report.originalChest!],
                book.GrantLootFromReport(report), ChestOf(report.originalChest!), offersDraw && view is { IsShowing: true }, title);
            offersDraw = false;
            while (IsBusy(view))
                yield return null;
        }
        // A view may stop playing and still be open; flights wait until it has closed.
        while (view != null && (view.IsShowing || view.openState != UIOverlay.OpenState.Closed))
            yield return null;
        Fly(flies[true].Select(static report => report.originalChest!), startPos);
        done?.Invoke();

        static bool IsBusy(UIChestOpeningView? view) => view is { IsShowing: true, IsPlaying: true };
    }
}
