/*
 * Builds the form for a guild in two settings: a panel with the form above a button, and a dialog
 * with the form above its answers. Both call Form, which lays out stage, name, words and term
 * cards and hands their editors to a UIGuildCreationProfile. Sign and Picker add the part where a
 * sign is drawn or put together, and MakeRow makes the rows of the picker's two grids. Heights are
 * counted down from the stage's lower edge, so one set of constants serves both stage heights.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A guild in the making: its sign in the light with the name beneath, its words in a bubble, and a card for each of its terms.
/// The picker of signs lies over all below the name.
/// </summary>
static class GuildFormTemplates
{
    /// <summary>
    /// These names serve both as template names and as the names of the built objects.
    /// </summary>
    public const string Dialog = "Overlay_GuildCreate", Panel = "GuildCreate";

    /// <summary>Down from the stage's lower edge.</summary>
    const float PickerAt = 72, WordsAt = 132, CardsAt = 432, End = CardsAt + GuildTermCards.Height + Sizes.Margin;

    /// <summary>
    /// MakeRow tells the two kinds of row apart by height, so EmblemHeight must stay above
    /// ClothHeight.
    /// </summary>
    const float ClothHeight = 184, EmblemHeight = 220;

    [Template(GuildTemplates.Bundle, Panel)]
    static GameObject MakePanel()
    {
        const float stageHeight = 760;
        var panel = GameObject.WithRect(Panel).Rect.Fill().GameObject.AddComponent<UIGuildCreate>();
        // The column is taller than the form by Gap + Large, which is the room for the button
        // beneath it.
        var column = Build.Group(panel, "Column").SetSize(Sizes.Column, stageHeight + End + Sizes.Gap + Sizes.Large);
        // FromTop places the centre, so half the form's height puts its upper edge on the
        // column's.
        panel.uiCreation = Form(column, Sizes.Column, stageHeight, isOnPaper: false).FromTop((stageHeight + End) / 2).Arriving();
        panel.createButton = Build.Button(column, Tone.Gold, "Guild/Create", panel.OnCreateButtonClick, Sizes.DialogRoom, Sizes.Large)
            .FromBottom(Sizes.Large / 2 + Sizes.DenseGap).Arriving(1);
        panel.costPanel = Build.CostOn(panel.createButton);
        return panel.GameObject;
    }

    [Template(GuildTemplates.Bundle, Dialog)]
    static GameObject MakeDialog()
    {
        // The frame stacks its children in a vertical group, so the form and the answers need no
        // places of their own, only sizes.
        var frame = Build.Dialog<UIGuildCreateDialog>(Dialog, "Guild/CreateGuild");
        var screen = frame.Screen;
        frame.Room.GetComponent<VerticalGroup>()!.Spacing = Sizes.DenseGap;
        (screen.titleText, screen.uiCreation, screen.closeOnBackgroundClick) = (frame.Title, Form(frame.Room, Sizes.DialogRoom, 480, isOnPaper: true), false);
        var answers = Build.Group(frame.Room, "Answers").SetSize(Sizes.DialogRoom, Sizes.Large).Abreast(Sizes.Gap);
        screen.cancelButton = Build.Button(answers, Tone.Blue, "Common/Cancel", screen.Close);
        // The full width is for a button alone in the row; UIGuildCreateDialog.Load narrows it
        // when the cancel button shows beside it.
        screen.createButton = Build.Button(answers, Tone.Gold, "Guild/Create", screen.OnCreateButtonClick, Sizes.DialogRoom, Sizes.Large);
        (screen.createButtonText, screen.costPanel) = (screen.createButton.buttonText!, Build.CostOn(screen.createButton));
        return screen.GameObject;
    }

    static UIGuildCreationProfile Form(Component parent, float width, float stageHeight, bool isOnPaper) =>
        Build.Group(parent, "Form").SetSize(width, stageHeight + End).GameObject.AddComponent<UIGuildCreationProfile>(form =>
    {
        // The name field below is centred on this plate's lower edge, so it lies half on the stage
        // and half under it.
        var stage = Build.Patch(form, Tone.Blue, width, stageHeight).FromTop(stageHeight / 2).Named("Stage");
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), width * 1.2f).Place(0, Sizes.Gap);

        var name = Build.Field(form, "Guild/NameHint", width - Sizes.Small * 2, size: Letters.Label).FromTop(stageHeight);
        (name.textComponent!.Style, name.textComponent.Alignment) = (Look.InkTitle, TextAlignment.MiddleCenter);
        ((Label)name.placeholder!).Alignment = TextAlignment.UpperCenter;
        form.nameInput = Input(name, width, isOnPaper);

        // The bubble's tail points at the name.
        Build.Row(form, Tone.Cream, 60, 60).FromTop(stageHeight + WordsAt + 8, Sizes.Cell - width / 2 - Sizes.Margin).Scaled(1, 45).BorderScale = 0.4f;
        var words = Build.Field(form, "Guild/DescriptionHint", width, lines: 3).At(0.5f, 1).Place(0, -stageHeight - WordsAt);
        form.descInput = Input(words, width, isOnPaper);

        (form.invModeEdit, form.minTrophyEdit, form.regionEdit) = GuildTermCards.Make(form, width, stageHeight + CardsAt, canBeAny: false);
        // The cards have no room for a warning, so the one about trophies goes to the foot of the
        // form.
        form.minTrophyEdit.warningText = Warning(form, width, isOnPaper).FromBottom(Sizes.Gap);
        // The picker is made after the words and the cards that it covers. Sign needs it ready,
        // since it links the two and puts a button on it.
        form.iconEdit = Sign(stage, Picker(form, width, stageHeight));
    });

    static UIValueEditInput Input(UIInputField field, float width, bool isOnPaper) => field.GameObject.AddComponent<UIValueEditInput>(editor =>
    {
        ((Image)field.TargetGraphic!).Sprite = Look.Piece("Row_Cream");
        (editor.input, editor.editableTextColor, editor.readOnlyTextColor) = (field, Look.Ink, Look.SoftInk);
        // The negative distance hangs the warning below the field's lower edge.
        editor.warningText = Warning(field, width, isOnPaper).FromBottom(-30);
    });

    static LocalizedLabel Warning(Component parent, float width, bool isOnPaper) => (isOnPaper
        ? Build.Note(parent, "", color: new Color32(196, 40, 52), maxWidth: width)
        : Build.Title(parent, "", Letters.Body, width).Tinted(Look.Short)).Named("Warning");

    static UIGuildEditIcon Sign(Plate stage, UIGuildEditIconSelect picker) => stage.GameObject.AddComponent<UIGuildEditIcon>(editor =>
    {
        var (size, widget) = (stage.Rect.Size, picker.GetComponent<UIWidget>()!);
        // Both follow the stage: a height of 760 gives a sign of 547.2, and 480 gives 345.6.
        float aside = size.X * 0.335f, sign = size.Y * 0.72f;
        editor.anchorIcon = Build.Anchor(stage, UIObjectPoolManager.ObjectType.GuildIcon, sign, sign).Place(0, Sizes.Gap);
        editor.refreshButton = Tool(stage, Tone.Purple, "Refresh", "Guild/AnotherSign").Place(-aside, Sizes.PlatePadding).Named("AnotherSign");
        editor.optionsButton = Tool(stage, Tone.Purple, "Edit", "Guild/DesignSign").Place(aside, Sizes.PlatePadding);
        // It belongs to the picker, and stands where the button that opened it was.
        Tool(picker, Tone.Green, "Tick", "Word/Ok").FromTop(-PickerAt - size.Y / 2 - Sizes.PlatePadding, aside)
            .Named("Done").GameObject.AddComponent<HidesOnPress>(hider => hider.widget = widget);
        (editor.iconSelectWidget, editor.iconSelect) = (widget, picker);
    });

    /// <summary>A sign with its words beneath, which can be pressed too.</summary>
    static UIButton Tool(Component parent, Tone tone, string sign, string words)
    {
        // The words are made a raycast target and hang below the sign, so the area that takes a
        // press is larger than the sign itself.
        var button = Build.SignButton(parent, tone, sign, null, Sizes.Regular);
        Build.Title(button, words, Letters.Body).Size(300, 104).FromBottom(-Sizes.PlatePadding).RaycastTarget = true;
        return button;
    }

    static UIGuildEditIconSelect Picker(Component form, float width, float stageHeight)
    {
        // The picker runs from PickerAt to the form's end: with End at 960 + Margin it is 888 +
        // Margin high. The cloth grid gets 184 + 24 = 208 of that, one row and some air.
        const float height = End - PickerAt, clothsHeight = ClothHeight + 24;
        var picker = Build.Panel(form, Tone.Dark, width + 24, height).FromTop(stageHeight + PickerAt + height / 2).Named("Picker");
        // It starts hidden and is shown by UIGuildEditIcon.OpenPicker.
        picker.GameObject.AddComponent<UIWidget>(static made => (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, 0.15f, 0.12f));
        Build.SeamLine(picker, width - 60).FromTop(clothsHeight + 20);
        // The insets split the height at the seam. The cloths run from 12 to 220 below the top,
        // the seam lies at 228, and the emblems run from 236 to 16 above the bottom. A change of
        // clothsHeight moves all three together.
        return picker.GameObject.AddComponent<UIGuildEditIconSelect>(select => (select.bgIconList, select.fgIconList) =
            (Grid(GuildIconType.Background, 12, height - clothsHeight - 12), Grid(GuildIconType.Foreground, clothsHeight + 28, 16)));

        UIGuildEditIconSelectList Grid(GuildIconType type, float above, float below) =>
            Build.Group(picker, type.ToString()).Fill(12, below, 12, above).GameObject.AddComponent<UIGuildEditIconSelectList>(grid =>
            {
                // One row is built for each grid as the pattern that its recycling list repeats:
                // six cloths or four emblems across.
                var row = Templates.Build(() => type == GuildIconType.Background ? MakeRow(6, width, ClothHeight) : MakeRow(4, width, EmblemHeight));
                (grid.iconType, grid.scroller, grid.rowPrefab) = (type, Build.RecyclingList(grid, 4, 8), row.GetComponent<UIGuildEditIconSelectRow>()!);
            });
    }

    static GameObject MakeRow(int columns, float rowWidth, float height)
    {
        // The pitch is the distance between tile centres, and each tile gives up 12 of it as the
        // gap to its neighbour.
        float pitch = (rowWidth - Sizes.RowPadding) / columns, width = pitch - 12;
        var row = GameObject.WithRect("Signs").Rect.SetSize(rowWidth, height).GameObject.AddComponent<UIGuildEditIconSelectRow>();
        var tiles = Enumerable.Range(0, columns)
            .Select(column => Build.Hollow(row, width, height - 8).Place(Placing.Spread(column, columns, pitch), 0)).ToList();
        row.cellIdentifier = "Signs";
        // Highlights, images and buttons are all made from tiles in order, so one index means the
        // same column in the three lists.
        row.highlights = [.. tiles.Select(tile => Build.Row(tile, Tone.Gold, height - 8, width).GameObject)];
        // An emblem's picture leaves room for the cloth around it.
        float picture = height > ClothHeight ? height * 1.15f : height - 32;
        // A cloth row of 184 gives a picture of 152, inside its tile of 176. An emblem row of 220
        // gives 253, more than its tile of 212.
        row.images = [.. tiles.Select(tile => Build.Icon(tile, null, picture).GameObject.AddComponent<OrvAssetSpriteRenderer>())];
        row.buttons = [.. tiles.Select(static tile => tile.Pressable())];
        return row.GameObject;
    }

    sealed class HidesOnPress : Component
    {
        public UIWidget widget = null!;

        /// <summary>
        /// The widget is read at the press and not when the handler is added, so it may be set
        /// after OnCreated. Hiding it also brings back the options button, through the onHide
        /// handler of UIGuildEditIcon.
        /// </summary>
        protected override void OnCreated() => GetComponent<UIButton>()!.onClick.Add(() => widget.Hide());
    }
}
