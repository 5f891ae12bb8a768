/*
 * Offers twelve buttons that open dialogs, menus, a tooltip and notices. The deeds table pairs a
 * name with an action, and AddButtons turns it into a grid, once on the scene and again on the
 * page that one of the deeds opens, so pages can be stacked. OpenOverArena stands apart: it builds
 * a scene around a single action, with a button to run it again.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using static Orvane.UI.MetaUI.UIButtonOptionsMenu;

namespace Orvane.Zarkona.Gallery;

/// <summary>Everything that opens over something else, in any order.</summary>
static class DialogsPage
{
    /// <summary>
    /// Each action receives the transform of the pressed button; the tooltip and the two option
    /// menus use it as their place, the rest ignore it. Twelve entries fill the three columns and
    /// four rows that AddButtons reckons with. The three messages are sent in reverse, First last.
    /// </summary>
    static readonly (string Name, Action<Transform> Open)[] deeds =
    [
        ("A question", _ => Open(QuestionPage.Prefab)),
        ("Settings", _ => Open(UISettingsDialog.Prefab)),
        ("A message", _ => PopupMessageManager.PopupMessage("Leave the battle?", "Leave now and the other side gets to tell the story.", "Leave",
            "It counts as a defeat.", isShowRejectButton: true, rejectButtonText: "Word/Cancel", isClickBackgroundToCancel: true)),
        ("An error", _ => PopupMessageManager.PopupMessage("Error/ConnectionError", "Error/PleaseCheckConnection", "Word/Retry",
            mode: UIDialogGeneric.Mode.Alert)),
        ("Three at once", _ => Array.ForEach(["Third", "Second", "First"], name => PopupMessageManager.PopupMessage("", $"{name} things first.", "Word/Ok"))),
        ("Small print", _ => UIPolicyAcceptDialog.Open(UIPolicyAcceptDialog.Prefab)!.onAccepted = dialog => dialog.Close()),
        ("A page", _ => Open(new("gallery", "Page"))),
        ("A notice", _ => AutoPopupManager.instance!.AppendPopup("Quest done: win three battles",
            iconFunc: () => Build.Icon(UIUtil.mainCanvas!, Look.Thing("Quest"), 152).GameObject)),
        ("A refusal", _ => MetaUIManager.DisplayErrorFloatingText("Not before lunch")),
        ("A tooltip", at => UITooltipManager.Open(TooltipTemplates.Manager)!.OpenTooltip(at, "Soup", "Served after each battle, also to the losers.")),
        ("Options", at => ShowOptions(at, MenuPosition.Below)),
        ("More options", at => ShowOptions(at, MenuPosition.Right)),
    ];

    /// <summary>A scene with one dialog over an arena, and a button that brings it back.</summary>
    public static void ShowOverArena(string title, OrvAssetPrefab dialog) => OpenOverArena(title, () => Open(dialog));

    /// <summary>
    /// The same action goes to the stage and to the button, so it must bear being run more than
    /// once.
    /// </summary>
    public static void OpenOverArena(string title, Action open)
    {
        Page.AddStage(open);
        var canvas = GameObject.WithRect("Arena").AddComponent<Canvas>();
        ArenaGround.Make(canvas).Show("hats");
        Build.PageHead(canvas, title, Page.Leave);
        Build.Button(canvas, Tone.Gold, "Once more", open, Sizes.Half, Sizes.Huge).FromBottom(480);
    }

    [Scene("gallery/dialogs"), Exhibit("Dialogs", "Messages, pages, menus, tooltips, notices", "News", Tone.Purple)]
    static void Show() => AddButtons(new Page("Dialogs").Section("Open them in any order", 4 * (Sizes.Regular + Sizes.Gap)));

    /// <summary>
    /// The two names have to match those in the deed called A page, which opens this template.
    /// </summary>
    [Template("gallery", "Page")]
    static GameObject MakePage()
    {
        var frame = Build.Page<UIOverlay>("Page", "A page", Quilting.Social);
        AddButtons(Build.Patch(frame.Room, Tone.Dark, Sizes.Column, 800).FromTop(Sizes.BelowBand + 400));
        return frame.Screen.GameObject;
    }

    static void AddButtons(Component room)
    {
        for (int i = 0; i < deeds.Length; i++)
        {
            // Taken out of the table now, since deeds[i] inside the handler would be read after i
            // has run past the end.
            var open = deeds[i].Open;
            // Built without an action, because the handler added at the end needs the button as
            // its argument. Entry 4 lands in the second column of the second row; the minus sends
            // later rows downward.
            Build.Button(room, Tone.Blue, deeds[i].Name, null, 424).Named(deeds[i].Name)
                .Place(Placing.Spread(i % 3, 3, 424 + Sizes.Gap), -Placing.Spread(i / 3, 4, Sizes.Regular + Sizes.Gap))
                .onButtonClick.Add(button => open(button.Transform));
        }
    }

    static void Open(OrvAssetPrefab prefab) => UIOverlayController.instance!.CreateOrOpenOverlay<UIOverlay>(prefab);

    /// <summary>
    /// Expects at to be a RectTransform, or the cast throws.
    /// </summary>
    static void ShowOptions(Transform at, MenuPosition position)
    {
        var menu = UIOverlayController.instance!.CreateOverlay<UIButtonOptionsMenu>(DialogTemplates.OptionsMenu)!;
        // The controller may hand back a menu that is still open, so it is shut and emptied before
        // it is filled; otherwise options from an earlier call could pile up.
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget("Gallery", (RectTransform)at, false, position);
        menu.AddOption("Info", () => Open(QuestionPage.Prefab));
        menu.AddOption("Use", () => new Notices().Show("In use"), ButtonType.Yellow);
        menu.AddOption("Remove", () => new Notices().Show("Gone, but fondly remembered"), ButtonType.Red);
        menu.Open();
    }
}
