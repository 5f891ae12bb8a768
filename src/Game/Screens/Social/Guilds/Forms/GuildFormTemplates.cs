using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>The form of a guild on paper: sign and name, words, and three terms. The picker of signs lies over all but the first.</summary>
static class GuildFormTemplates
{
    public const string Dialog = "Overlay_GuildCreate", Panel = "GuildCreate";
    public const float Width = Sizes.DialogRoom, Step = 168;

    const float Height = 1340, SignSize = 320, PickerAt = 370, ClothHeight = 184, EmblemHeight = 236;

    static readonly Color warningInk = new Color32(196, 40, 52);

    /// <summary>A name, and a value between two arrows.</summary>
    public static TEditor Stepper<TEditor, T>(Component form, string name, float down, bool canBeAny = false)
        where TEditor : UIGuildEditOption<T>, new() where T : struct
    {
        const float width = 740;
        var row = Line(form, name, down);
        var bed = Build.Inset(row, width - 40, Sizes.Small - 16, isLight: true).Right(20);
        return row.GameObject.AddComponent<TEditor>(editor =>
        {
            editor.valueText = Build.InkTitle(bed, "", Letters.Label, width - Sizes.Small * 2 - Sizes.Gap);
            editor.prevButton = Build.SignButton(row, Tone.Blue, "Arrow_Left").Right(width - Sizes.Small).Named("Previous");
            editor.nextButton = Build.SignButton(row, Tone.Blue, "Arrow_Right").Right(0).Named("Next");
            editor.warningText = Warning(row, width).Right(0, -80);
            (editor.supportAnyValue, editor.isNeedValidate) = (canBeAny, !canBeAny);
        });
    }

    public static RectTransform Line(Component form, string name, float down)
    {
        var row = Build.Group(form, name[(name.IndexOf('/') + 1)..]).SetSize(Width, Sizes.Small).FromTop(down);
        Build.InkTitle(row, name, Letters.Label, 400).Left(0).Alignment = TextAlignment.MiddleLeft;
        return row;
    }

    [Template(GuildTemplates.Bundle, Panel)]
    static GameObject MakePanel()
    {
        const float paperHeight = Height + Sizes.PlatePadding * 2 + Sizes.Gap;
        var panel = GameObject.WithRect(Panel).Rect.Fill().GameObject.AddComponent<UIGuildCreate>();
        var paper = Build.Patch(panel, Tone.Light, Sizes.DialogWidth, paperHeight).FromTop(Sizes.BelowBand + paperHeight / 2).Arriving();
        panel.uiCreation = Form(paper);
        panel.createButton = Build.Button(panel, Tone.Gold, "Guild/Create", panel.OnCreateButtonClick, 900, Sizes.Large)
            .FromTop(Sizes.BelowBand * 2 + paperHeight + Sizes.Large / 2).Arriving(1);
        panel.costPanel = Build.CostOn(panel.createButton);
        return panel.GameObject;
    }

    [Template(GuildTemplates.Bundle, Dialog)]
    static GameObject MakeDialog()
    {
        var frame = Build.Dialog<UIGuildCreateDialog>(Dialog, "Guild/CreateGuild");
        var screen = frame.Screen;
        (screen.titleText, screen.uiCreation, screen.closeOnBackgroundClick) = (frame.Title, Form(frame.Room), false);
        var answers = Build.Group(frame.Room, "Answers").SetSize(Width, Sizes.Large).Abreast(Sizes.Gap);
        screen.cancelButton = Build.Button(answers, Tone.Blue, "Common/Cancel", screen.Close, 400);
        screen.createButton = Build.Button(answers, Tone.Gold, "Guild/Create", screen.OnCreateButtonClick, 736, Sizes.Large);
        (screen.createButtonText, screen.costPanel) = (screen.createButton.buttonText!, Build.CostOn(screen.createButton));
        return screen.GameObject;
    }

    static UIGuildCreationProfile Form(Component parent) =>
        Build.Group(parent, "Form").SetSize(Width, Height).GameObject.AddComponent<UIGuildCreationProfile>(static form =>
    {
        const float nameWidth = Width - SignSize - Sizes.RowPadding;
        form.nameInput = Input(Build.Field(form, "Guild/NameHint", nameWidth, size: Letters.Label, isOnPaper: true).At(1, 1).Place(0, 0), nameWidth);
        Build.InkTitle(form, "Guild/Description", Letters.Label, Width).At(0, 1).Place(0, -PickerAt - 10);
        form.descInput = Input(Build.Field(form, "Guild/DescriptionHint", Width, lines: 4, isOnPaper: true).At(0.5f, 1).Place(0, -PickerAt - 90), Width);
        form.invModeEdit = Stepper<UIGuildEditOptionInvMode, GuildInvMode>(form, "Guild/Door", Height - 80 - Step * 2);
        form.minTrophyEdit = Stepper<UIGuildEditOptionMinTrophy, GuildMinTrophyFilter>(form, "Guild/LeastTrophies", Height - 80 - Step);
        form.regionEdit = Stepper<UIGuildEditOptionRegion, GuildRegions>(form, "Guild/Where", Height - 80);
        form.iconEdit = Sign(form);
    });

    static UIValueEditInput Input(UIInputField field, float width) => field.GameObject.AddComponent<UIValueEditInput>(editor =>
    {
        (editor.input, editor.editableTextColor, editor.readOnlyTextColor) = (field, Look.Ink, Look.SoftInk);
        editor.warningText = Warning(field, width).FromBottom(-30);
    });

    static LocalizedLabel Warning(Component parent, float width) => Build.Note(parent, "", color: warningInk, maxWidth: width).Named("Warning");

    static UIGuildEditIcon Sign(Component form)
    {
        const float height = Height - PickerAt + 20, clothsHeight = ClothHeight + 24, buttonsAt = SignSize + Sizes.RowPadding;
        var room = Build.Group(form, "Sign").Fill();
        var picker = Build.Panel(room, Tone.Dark, Width + 24, height).FromTop(PickerAt + height / 2).Named("Picker");
        var widget = picker.GameObject.AddComponent<UIWidget>(static made => (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, 0.15f, 0.12f));
        Build.SeamLine(picker, Width - 60).FromTop(clothsHeight + 20);
        return room.GameObject.AddComponent<UIGuildEditIcon>(editor =>
        {
            editor.anchorIcon = Build.Anchor(Build.Inset(room, SignSize, SignSize, isLight: true).At(0, 1).Place(0, 0),
                UIObjectPoolManager.ObjectType.GuildIcon, 280, 280);
            editor.refreshButton = Build.SignButton(room, Tone.Blue, "Refresh").At(0, 1).Place(buttonsAt, -200).Named("AnotherSign");
            editor.optionsButton = Build.Button(room, Tone.Blue, "Guild/DesignSign", null, 520, Sizes.Small)
                .At(0, 1).Place(buttonsAt + Sizes.Small + Sizes.Gap, -200);
            // It belongs to the picker, and stands where the button that opened it was.
            Build.Button(picker, Tone.Green, "Word/Ok", null, 520, Sizes.Small).At(0, 1).Place(buttonsAt + Sizes.Small + Sizes.Gap + 12, PickerAt - 200)
                .Named("Done").GameObject.AddComponent<HidesOnPress>(hider => hider.widget = widget);
            editor.iconSelectWidget = widget;
            editor.iconSelect = picker.GameObject.AddComponent<UIGuildEditIconSelect>(select => (select.bgIconList, select.fgIconList) =
                (Grid(picker, GuildIconType.Background, 12, height - clothsHeight - 12), Grid(picker, GuildIconType.Foreground, clothsHeight + 28, 16)));
        });
    }

    static UIGuildEditIconSelectList Grid(Component picker, GuildIconType type, float top, float bottom) =>
        Build.Group(picker, type.ToString()).Fill(12, bottom, 12, top).GameObject.AddComponent<UIGuildEditIconSelectList>(grid =>
        {
            var row = Templates.Build(() => type == GuildIconType.Background ? MakeRow(6, ClothHeight) : MakeRow(4, EmblemHeight));
            (grid.iconType, grid.scroller, grid.rowPrefab) = (type, Build.RecyclingList(grid, 4, 8), row.GetComponent<UIGuildEditIconSelectRow>()!);
        });

    static GameObject MakeRow(int columns, float height)
    {
        float pitch = (Width - Sizes.RowPadding) / columns, width = pitch - 12;
        var row = GameObject.WithRect("Signs").Rect.SetSize(Width, height).GameObject.AddComponent<UIGuildEditIconSelectRow>();
        var tiles = Enumerable.Range(0, columns)
            .Select(column => Build.Hollow(row, width, height - 8).Place(Placing.Spread(column, columns, pitch), 0)).ToList();
        row.cellIdentifier = "Signs";
        row.highlights = [.. tiles.Select(tile => Build.Row(tile, Tone.Gold, height - 8, width).GameObject)];
        // An emblem's picture leaves room for the cloth around it.
        float picture = height > ClothHeight ? height * 1.15f : height - 32;
        row.images = [.. tiles.Select(tile => Build.Icon(tile, null, picture).GameObject.AddComponent<OrvAssetSpriteRenderer>())];
        row.buttons = [.. tiles.Select(static tile => tile.Pressable())];
        return row.GameObject;
    }

    sealed class HidesOnPress : Component
    {
        public UIWidget widget = null!;

        protected override void OnCreated() => GetComponent<UIButton>()!.onClick.Add(() => widget.Hide());
    }
}
