/*
 * Builds the shared dialogs in code and gives out references to them by bundle and asset name.
 * Generic, Notice and OptionsMenu name an asset, and the method whose Template attribute carries
 * the same name builds it. Message and NoticeFrame make the bodies and can also be called directly
 * by screens that bring their own content. The pools inside the message and the menu ask for
 * further templates, the widget anchor and the option buttons, by name as well, so the names have
 * to agree throughout.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using static Orvane.UI.MetaUI.UIButtonOptionsMenu;

namespace Orvane.UI;

/// <summary>The dress of the shared dialogs: the message, the notice and the menu of options.</summary>
public static class DialogTemplates
{
    public const string Bundle = "ui/dialogs/prefabs";

    const string GenericName = "Overlay_DialogGeneric", AnchorName = "DialogWidgetAnchor", NoticeName = "AutoPopup_Default", MenuName = "Overlay_OptionsMenu";
    /// <summary>
    /// A ButtonType member's name follows this prefix, as in OptionButton_Red. MakeMenu joins the
    /// two and MakeOption takes them apart again.
    /// </summary>
    const string Option = "OptionButton_";

    /// <summary>Leaves room for the rest of the dialog, so that its buttons are never pushed off the screen.</summary>
    const float LongestMessage = 1200;

    public static OrvAssetPrefab Generic => new(Bundle, GenericName);

    public static OrvAssetPrefab Notice => new(Bundle, NoticeName);

    public static OrvAssetPrefab OptionsMenu => new(Bundle, MenuName);

    /// <summary>The message dialog, also for screens that derive from it. It is as high as what it holds.</summary>
    public static DialogFrame<T> Message<T>(string name) where T : UIDialogGeneric, new()
    {
        var frame = Build.Dialog<T>(name, "");
        var (screen, room) = (frame.Screen, frame.Room);
        // Errors come up while the game is loading too.
        (screen.isBlockedByLoad, screen.titlePanel) = (false, frame.Ribbon.GameObject);
        Column(room, Sizes.Margin);

        var widgets = Column(Build.Group(room, "Widgets"), Sizes.Gap);
        screen.customWidgetAnchorsPool = Pool(widgets, AnchorName);
        widgets.GameObject.SetActive(false);
        var words = Column(Build.Group(room, "Words"), Sizes.Gap);
        // Keeps a row's height for the words even when the message is short or empty.
        words.GameObject.AddComponent<LayoutElement>().MinHeight = Sizes.RowHeight;
        // Long text may shrink from Label down to Caption size, and what still does not fit within
        // LongestMessage ends in an ellipsis.
        var text = Build.Body(words, "", Sizes.DialogRoom - Sizes.Margin, Letters.Label).Tinted(Look.Ink);
        (text.MaxHeight, text.MinFontSize, text.Overflow, screen.dialog.description) = (LongestMessage, Letters.Caption, TextOverflow.Ellipsis, text);
        screen.footNoteText = Build.Body(words, "", Sizes.DialogRoom, Letters.Caption).Tinted(Look.SoftInk);
        screen.SetFootnote(null);
        frame.Answers("Word/Ok", "Word/Cancel");
        // The cost sits on the accept button, so the answers have to be in place first.
        screen.uiCost = Build.CostOn(screen.dialog.acceptButton!);
        screen.SetCost(null);
        return frame;
    }

    /// <summary>The bare plate of a notice, in its place: below a page's tabs, and below the Battle page's upper buttons.</summary>
    public static (UIDialog Notice, Graphic Plate) NoticePlate(string name)
    {
        // The offset adds up the status bar, the tabs and a margin, then half of Sizes.Large,
        // which is also the plate's height.
        var top = GameObject.WithRect(name).Rect.SetSize(Sizes.Column + Sizes.RowPadding, Sizes.Large)
            .FromTop(Sizes.StatusHeight + Sizes.TabsHeight + Sizes.Margin + Sizes.Large / 2);
        // It must not show on waking: AutoPopupManager first fills in the text, icon and button,
        // then calls Display.
        var notice = top.GameObject.AddComponent<UIDialog>();
        (notice.displayOnAwake, notice.easeTime, notice.easeOutTime) = (false, 0.12f, PopMotion.LeavingTime);
        // The size of 0 by 0 does not matter, as Fill stretches the plate over the notice. Callers
        // put their content on the plate and set up the dialog through the notice.
        return (notice, Build.Panel(top, Tone.Purple, 0, 0).Fill().Popping(notice, 0.8f));
    }

    /// <summary>A notice as it drops in, also for those who bring their own: an icon, a sentence and a button.</summary>
    public static UIDialog NoticeFrame(string name)
    {
        const float icon = 152, button = 300;
        var (notice, plate) = NoticePlate(name);
        notice.onDisplay.Add(static () => AudioManagerMeta.PlaySFX(SFX.BubbleBounce));
        var line = Build.Group(plate, "Line").Fill(Sizes.PlatePadding, 0, Sizes.Margin, 0);
        // The row sets its children's widths, so each part has to state its own through Wide.
        line.GameObject.AddComponent<HorizontalGroup>(row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth) = (Sizes.Gap, ChildAlignment.MiddleLeft, true));
        notice.anchorIcon = Wide(Build.Anchor(line, width: icon, height: icon), icon);
        // With the icon at 152 and the button at 300, the words get the line's width less 452 and
        // the two gaps.
        var words = Wide(Build.Title(line, "", Letters.Label).Size(0, Sizes.RowHeight), 0);
        (words.Alignment, notice.description) = (TextAlignment.MiddleLeft, words);
        notice.acceptButton = Wide(Build.Button(line, Tone.Blue, "Word/Ok", null, button, Sizes.Small).Named("Accept"), button);
        notice.acceptButtonText = notice.acceptButton.buttonText;
        return notice;

        // A width of 0 takes what the others leave.
        static T Wide<T>(T part, float width) where T : Component
        {
            // A width of 152 gives 152, 152 and 0, so the part does not stretch; 0 gives 0, 0 and
            // 1, so it starts from nothing and grows.
            part.GameObject.AddComponent<LayoutElement>(size => (size.MinWidth, size.PreferredWidth, size.FlexibleWidth) = (width, width, width > 0 ? 0 : 1));
            return part;
        }
    }

    [Template(Bundle, GenericName)]
    static GameObject MakeGeneric()
    {
        var frame = Message<UIDialogGeneric>(GenericName);
        // Made last, yet it stands at the top, because Make moves it before its siblings. Message
        // leaves it out, so a screen built straight from there has no picture.
        frame.Screen.picture = MessagePicture.Make(frame.Room);
        return frame.Screen.GameObject;
    }

    [Template(Bundle, NoticeName)]
    static GameObject MakeNotice() => NoticeFrame(NoticeName).GameObject;

    [Template(Bundle, AnchorName)]
    static GameObject MakeAnchor()
    {
        // The height of 0 is only a start: the widgets column controls its children's heights and
        // follows what the anchor holds.
        var anchor = GameObject.WithRect(AnchorName).Rect.SetSize(Sizes.DialogRoom, 0).GameObject;
        anchor.AddComponent<VerticalGroup>().ChildAlignment = ChildAlignment.MiddleCenter;
        return anchor.AddComponent<UIAnchor>().GameObject;
    }

    [Template(Bundle, MenuName)]
    static GameObject MakeMenu()
    {
        var screen = Build.Overlay<UIButtonOptionsMenu>(MenuName).Floating();
        screen.onOpen.Add(static _ => AudioManagerMeta.PlaySFX(SFX.BubbleBounce));
        screen.overlayHover = screen.GameObject.AddComponent<UIOverlayHover>();
        // Each window hangs by the edge nearest its button: Below by its top middle, 8 lower, and
        // Right by its left middle, a margin further along.
        screen.menus = [Window(MenuPosition.Below, new(0.5f, 1), new(0, -8)), Window(MenuPosition.Right, new(0, 0.5f), new(Sizes.Margin, 0))];
        // Each ButtonType gets a pool, so a new member also needs a Template line on MakeOption.
        screen.buttonPools = [.. Enum.GetNames<ButtonType>().Select(type => new ButtonPool(type, Pool(Build.Group(screen, type), Option + type)))];
        return screen.GameObject;

        Menu Window(MenuPosition position, System.Numerics.Vector2 pivot, System.Numerics.Vector2 offset)
        {
            // Two paddings on top of Sizes.Third leave exactly the width MakeOption gives its
            // buttons. The height of 0 is replaced by the SizeFitter, which follows the content.
            var plate = Build.Panel(screen, Tone.Light, Sizes.Third + Sizes.RowPadding * 2, 0).Named(position.ToString());
            plate.Rect.Pivot = pivot;
            plate.GameObject.AddComponent<VerticalGroup>(column =>
                (column.Spacing, column.Padding, column.ChildAlignment) = (Sizes.DenseGap, Padding.All(Sizes.RowPadding), ChildAlignment.UpperCenter));
            plate.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
            var widget = plate.GameObject.AddComponent<UIWidget>(made => made.displayOnAwake = false);
            return new(position, offset, widget, plate.Popping(widget).Rect, plate.Rect);
        }
    }

    [Template(Bundle, Option + nameof(ButtonType.Blue)), Template(Bundle, Option + nameof(ButtonType.Yellow))]
    [Template(Bundle, Option + nameof(ButtonType.Red)), Template(Bundle, Option + nameof(ButtonType.GreenWithCost))]
    static GameObject MakeOption(string name)
    {
        // OptionButton_GreenWithCost leaves GreenWithCost, which gives a green button with a cost
        // panel. Blue and Yellow both come out blue. A remainder that is no member's name makes
        // Parse throw.
        var type = Enum.Parse<ButtonType>(name[Option.Length..]);
        // Whatever its kind is called, a button has the tone in menus that it has on pages.
        var tone = type switch { ButtonType.Red => Tone.Red, ButtonType.GreenWithCost => Tone.Green, _ => Tone.Blue };
        // A passing parent, since Build.Button needs one to build in.
        var bench = GameObject.WithRect("Bench").Rect;
        var button = Build.Button(bench, tone, "", null, Sizes.Third, Sizes.Small).Named(name);
        var slots = button.GameObject.AddComponent<ObjectData>();
        slots.SetData("Text", button.buttonText!.GameObject, force: true);
        // Only this kind has a CostPanel slot; the others have Text alone.
        if (type == ButtonType.GreenWithCost)
            slots.SetData("CostPanel", Build.CostOn(button).GameObject, force: true);
        // The button has to leave the bench first, or it would be destroyed along with it.
        button.Transform.SetParent(null);
        bench.GameObject.DestroyNow();
        return button.GameObject;
    }

    /// <summary>Stacks its children, each as high as it wants to be.</summary>
    static RectTransform Column(RectTransform holder, float spacing)
    {
        // A holder that already has a group keeps it and only has these settings replaced, since a
        // second one would compete over the same children.
        var column = holder.GameObject.GetOrAddComponent<VerticalGroup>();
        (column.Spacing, column.ChildAlignment, column.ControlChildHeight) = (spacing, ChildAlignment.MiddleCenter, true);
        return holder;
    }

    /// <summary>
    /// Starting with a count of 0, the pool needs none of its parts while the template itself is
    /// being built. Idle parts stay under the same holder.
    /// </summary>
    static UIObjectPool Pool(RectTransform holder, string asset) =>
        holder.GameObject.AddComponent<UIObjectPool>(pool => (pool.prefab, pool.initCount, pool.inactiveTransform) = (new(Bundle, asset), 0, holder));
}
