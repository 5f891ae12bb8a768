/*
 * Builds the object tree of the Battle page and hands its parts to the fields that the rest of the
 * class works with. The ground goes straight onto the page, while everything else goes into the
 * places that BattlePagePlaces lays out in the room. Parts added to subPanels are initialized by
 * Reload in the order of the list, and unloaded with the page if they are IUnloadable. The bounty
 * chest and the tutorial progress share one place, where UpdateTutorialProgress shows at most one
 * of them.
 */
using Orvane.Engine;
using Orvane.Mordrel;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The team stands in its arena, and everything leads down to one gold button.</summary>
public sealed partial class UIMainPageBattle
{
    [Template(UIMainView.Bundle, "Page_Battle")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageBattle>(name);
        page.arenaGround = ArenaGround.Make(page);
        // As the first sibling it is drawn behind the room and all that stands in it.
        page.arenaGround.Transform.SetAsFirstSibling();

        var places = new BattlePagePlaces(room);
        (page.arenaLevelButton, page.progressPanel) = UIArenaLevelButton.Make(places.Arena);
        Build.SignButton(places.Settings, Tone.Blue, "Settings", places.Settings.GameObject.AddComponent<UIOverlayButtonHelper>().OpenSettings);
        UIMailboxView.MakeButton(places.Mailbox);
        TownThemeManager.AddTo(page.arenaGround, places.Team);
        page.playerTeam = UIMainViewTeam.Make(places.Team);
        // Its click is not bound here: Load adds the handler, and StopListening takes it off.
        page.battleButton = StepUpButton(places.StepUp);
        // The animator that StepUpButton puts on the swords. Reload lets it run while a chest slot
        // is free, or while nothing is known of the slots.
        page.battleButtonAnims = [page.battleButton.GameObject.GetComponentInChildren<Animator>(includeInactive: true)!];
        page.subPanels.Add(UIFreeChestPanel.Make(places.FreeChest));
        page.subPanels.Add(page.chestSlots = UIChestUnlockSlots.Make(places.ChestSlots));
        (page.bountyChest, page.tutorialProgress) = (UIBountyChestPanel.Make(places.Bounty), UITutorialBattleProgress.Make(places.Bounty));
        page.anchorBattleLogAlert = Build.AttentionAnchor(
            Build.SignButton(places.BattleLog, Tone.Blue, "Log", places.BattleLog.GameObject.AddComponent<UIOverlayButtonHelper>().OpenBattleLog));
        // The anchor only gets its prefab here. UpdateLiveEventButton makes the button from it
        // while an event is on, and removes it otherwise; the draft anchor works alike.
        page.anchorLiveEventButton = Build.Anchor(places.LiveEvent);
        page.anchorLiveEventButton.prefab = UILiveEventsMainViewButton.Prefab;
        page.anchorDraftEventButton = Build.Anchor(places.DraftEvent);
        page.anchorDraftEventButton.prefab = UIDraftEventMainViewButton.Prefab;
        page.subPanels.Add(UIQuestMainViewPanel.Make(places.Quests));
        page.subPanels.Add(UIBattlePassMainViewPanel.Make(places.BattlePass));
        page.subPanels.Add(UIBattlePassBattleButtonPoints.Make(places.PassPoints));
        // Has to follow all the building above, since a place without children counts as unused.
        places.CloseUp();
        return page.GameObject;
    }

    static UIButton StepUpButton(RectTransform place)
    {
        // Made before the button, so that it lies beneath. It is 80 wider, 76 higher and moved
        // down by 24, so it shows 40 at each side, 14 above and 62 below.
        Build.Picture(place, Look.Piece("Shadow"), place.Size.X + 80, place.Size.Y + 76).Place(0, -24);
        var button = Build.Button(place, Tone.Gold, "Word/Battle", null, place.Size.X, place.Size.Y).Named("StepUp");
        // The 236 keeps the word clear of the swords, which reach to 148 + 168 / 2 = 232.
        button.buttonText!.Fill(236, 40, 52, 16).FontSize = Letters.Shout;

        // The swords rattle now and then; in between, nothing on the page has to be drawn anew.
        var rattling = new AnimatorController().Ornament();
        // The curves are pairs of time and value. Both hold still up to 2.5, then the angle swings
        // 9, -8, 5, -2 while the size swells to 1.14. They end on the values they began with, so
        // the loop restarts without a jump.
        rattling.Base.State("Rattle", new Clip(3.2f).Loop()
            .Move("", AnimatedProperty.Angle, Curve.Through(0, 0, 2.5f, 0, 2.62f, 9, 2.76f, -8, 2.9f, 5, 3.04f, -2, 3.2f, 0))
            .Scale("", Curve.Through(0, 1, 2.5f, 1, 2.7f, 1.14f, 3.2f, 1)));
        Build.Icon(button, Look.Thing("Nav_Battle"), 168).FromLeft(148, 6).GameObject.AddComponent<Animator>().Controller = rattling;
        return button;
    }
}
