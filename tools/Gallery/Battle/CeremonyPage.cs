/*
 * Shows the end screen on its own, without a battle before it. A made-up team is handed to the
 * screen at once, and a made-up answer follows later, so that the waiting can be seen too.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.Gallery;

/// <summary>The end screen that the game keeps in reserve, with a server that takes its time.</summary>
static class CeremonyPage
{
    [Scene("gallery/ceremony"), Exhibit("Another ending", "The fallen are marked one by one", "Trophy", Tone.Purple)]
    static void Show()
    {
        // Loads only when no heroes are known yet, so data that is already there stays.
        if (!RandomBattles.FindHeroes().Any())
            BattleData.Load(BattleData.ShippedFolder);
        var canvas = GameObject.WithRect("Page").AddComponent<Canvas>();
        ArenaGround.Make(canvas).Show("hats");
        Page.AddStage(() =>
        {
            var team = new RandomBattles(1, RandomBattles.FindHeroes(), []).Make(0).topTeam!;
            var screen = UIPvPEndGame.Open(UIPvPEndGame.Prefab)!;
            // Empty slots stay null instead of being skipped, which keeps the others in their
            // places.
            screen.Init([.. team.Select(static hero => hero == null ? null : new PvPUnitDesc { playerUnitId = hero.playerUnitId, lvl = hero.lvl })], 3, null);
            // Clears first, so that the button does nothing but leave this page.
            screen.homeButton.onClick.Clear();
            screen.homeButton.onClick.Add(Page.Leave);
            canvas.Delay(2.5, () => screen.UpdateWithServerResponse(new() { attackerMMRDelta = 28 }));
        });
    }
}
