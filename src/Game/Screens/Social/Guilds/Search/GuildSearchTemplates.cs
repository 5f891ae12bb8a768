/*
 * Builds the guild search screen in code: the bar with its field and buttons, the result list, the
 * filter sheet and the row for a found guild. Make creates the UIGuildSearch and fills its fields,
 * calling MakeRow for the list's cell and Sheet for the filter dialog. One UIGuildSearchFilter
 * serves the whole screen: its keyword editor sits in the bar, its other editors are made in
 * Sheet, and the dialog gets the same instance. UIGuildSearch.OnCreated hooks its buttons without
 * null checks, so they must be assigned here.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The search for guilds: a field with its buttons, the filter in a line of words, and the guilds found.</summary>
static class GuildSearchTemplates
{
    public const string Asset = "GuildSearch";

    /// <summary>
    /// The results leave BarHeight free and the filter sheet hangs from the same line. RowHeight is
    /// the height of a found guild and also of the free-chairs panel, so changing it resizes the
    /// sheet too.
    /// </summary>
    const float BarHeight = 264, RowHeight = 200;

    [Template(GuildTemplates.Bundle, Asset)]
    static GameObject Make()
    {
        // The distance between the buttons, which stand at 0, 1 and 2 pitches from the right; the
        // field is 3 pitches narrower than the bar to leave them room.
        const float pitch = Sizes.Small + Sizes.Gap;
        var search = GameObject.WithRect(Asset).Rect.Fill().GameObject.AddComponent<UIGuildSearch>();
        var results = Build.Group(search, "Results").Fill(0, 0, 0, BarHeight);
        search.guildList = results.GameObject.AddComponent<UIGuildList>(list =>
        {
            (list.guildScroller, list.cellPrefab) = (Build.RecyclingList(results, Sizes.DenseGap, 8),
                Templates.Build(MakeRow).GetComponent<ScrollerCellView>()!);
            list.emptyPanel = Build.EmptyState(results, Look.Piece("Sign_Search"), "Guild/NoneFound", "Guild/NoneFoundAdvice")
                .At(0.5f, 1).Place(0, -8).GameObject;
            // UIGuildList.ShowCount turns the sign on for an empty result, so it stays off until a
            // search has answered.
            list.emptyPanel.SetActive(false);
        });
        // SetIsSearching shows these while it hides waitingPanels and the reverse, so a panel
        // belongs in just one of the two sets.
        search.notWaitingPanels = [results.GameObject.AddComponent<UIWidget>(static list => (list.deactivateOnHide, list.easeTime) = (false, 0.15f))];
        search.waitingPanels =
            [Build.Title(search, "Common/Loading").GameObject.AddComponent<UIWidget>(static wait => (wait.displayOnAwake, wait.easeTime) = (false, 0.5f))];

        var bar = Build.Group(search, "Bar").SetSize(Sizes.Column, Sizes.Small).FromTop(Sizes.BelowBand + Sizes.Small / 2 + 8);
        var field = Build.Field(bar, "Guild/SearchHint", Sizes.Column - pitch * 3).Left(0);
        search.searchButton = Build.SignButton(bar, Tone.Green, "Search").Right(pitch * 2).Named("Search");
        search.filterButton = Build.SignButton(bar, Tone.Blue, "Sort").Right(pitch).Named("Filter");
        search.reloadButton = Build.SignButton(bar, Tone.Blue, "Refresh").Right(0).Named("Reload");
        search.filterText = Build.Note(bar, "", Letters.Body, maxWidth: 1120).Left(8, -116);
        (search.filterText.Alignment, search.filterOnColor, search.filterOffColor) = (TextAlignment.MiddleLeft, Look.Gold, Look.Pale);
        search.guildList.guildsCountText = Build.Number(bar, 0, Letters.Body, "Guild/Found").Size(280, 60).Right(8, -116);
        search.guildList.guildsCountText.text.Alignment = TextAlignment.MiddleRight;
        search.canvasGroup = search.GameObject.AddComponent<CanvasGroup>();

        // The filter goes on the bar with only its keyword editor; Sheet, called next, supplies
        // the other four.
        search.uiFilter = bar.GameObject.AddComponent<UIGuildSearchFilter>(filter => filter.keywordsInput = field.GameObject.AddComponent<UIValueEditInput>(
            editor => (editor.input, editor.updateWhenTyping, editor.editableTextColor) = (field, true, field.textComponent!.Color)));
        search.filterDialog = Sheet(search, search.uiFilter);
        return search.GameObject;
    }

    static UIGuildSearchFilterDialog Sheet(Component search, UIGuildSearchFilter filter)
    {
        const float inner = Sizes.Column - Sizes.PlatePadding * 2, chairsAt = Sizes.PlatePadding + GuildTermCards.Height + Sizes.Gap;
        // The term cards end a gap above chairsAt, the chairs take RowHeight, and the last 260
        // hold the buttons, which are set 140 from the bottom.
        const float height = chairsAt + RowHeight + 260;
        // The sheet is placed by its centre, so half its height is added to bring its top edge to
        // BarHeight.
        var paper = Build.Patch(search, Tone.Light, Sizes.Column, height).FromTop(BarHeight + height / 2).Named("FilterSheet");
        (filter.invModeEdit, filter.minTrophyEdit, filter.regionEdit) = GuildTermCards.Make(paper, inner, Sizes.PlatePadding, canBeAny: true);
        var chairs = Build.Panel(paper, Tone.Purple, inner, RowHeight).FromTop(chairsAt + RowHeight / 2).Named("FreeChairs");
        Build.Icon(chairs, Look.Thing("Chair"), Sizes.RowHeight).Left(Sizes.Margin, 4);
        Build.Title(chairs, "Guild/FreeChairs", Letters.Label, 800).Left(Sizes.Cell + Sizes.Gap);
        filter.emptySpotsOnlyEdit = chairs.GameObject.AddComponent<UIValueEditBool>(editor => editor.toggle = Build.Switch(chairs, false).Right(Sizes.Margin));
        var sheet = paper.GameObject.AddComponent<UIGuildSearchFilterDialog>(made =>
        {
            (made.uiFilter, made.displayOnAwake, made.easeTime, made.easeOutTime) = (filter, false, 0.15f, 0.12f);
            made.resetButton = Build.Button(paper, Tone.Blue, "Guild/ResetFilter").FromBottom(140, -432);
            made.confirmButtons = [Build.IconButton(paper, Tone.Green, Goods.Thing("Search", "Guild/Search"), null, 840).FromBottom(140, 244)];
        });
        sheet.GameObject.Tag = EscapeKey.SheetTag;
        return sheet.Popping(sheet, 0.9f);
    }

    static GameObject MakeRow()
    {
        // The texts start at 212, to the right of the sign. The invite-mode note may be 440 wide
        // and so end at 652, which leaves 20 before the seats at 212 + 460 = 672.
        const float start = 212, width = 760;
        var cell = GameObject.WithRect("Guild").Rect.SetSize(Sizes.Column, RowHeight)
            .GameObject.AddComponent<ScrollerCellView>(static made => made.cellIdentifier = "Guild");
        var row = Build.Row(cell, Tone.Dark, RowHeight);
        var sign = Build.Anchor(row, UIObjectPoolManager.ObjectType.GuildIcon, 160, 160).Left(Sizes.RowPadding);
        var name = Build.Title(row, "", Letters.Heading, width).ForPlayers().Left(start, 34);
        var door = Build.Note(row, "", Letters.Body, maxWidth: 440).Left(start, -38);
        name.Alignment = door.Alignment = TextAlignment.MiddleLeft;
        var seats = GuildTemplates.Seats(Build.Amount(row, new(Look.Piece("Sign_Friends"), 0), Letters.Body, maxWidth: 260).Left(start + 460, -38));
        var points = Build.Chip(row, Goods.Thing("Trophy", 0), Letters.Label, maxWidth: 360).Right(Sizes.RowPadding).Number;
        UIGuildInfo[] parts =
        [
            GuildTemplates.Part<UIGuildInfoIcon>(row, part => part.anchorIcon = sign),
            GuildTemplates.Part<UIGuildInfoName>(row, part => part.nameText = name),
            GuildTemplates.Part<UIGuildInfoStats>(row, part => (part.invModeText, part.memberCountText) = (door, seats)),
            GuildTemplates.Part<UIGuildInfoTrophies>(row, part => part.trophiesText = points),
            GuildTemplates.Part<UIGuildInfoProfileButton>(row, part => part.button = row.Pressable()),
        ];
        // The list goes on the cell and not on the row, because UIGuildList.GetCellView looks for
        // its UIGuildInfo there.
        return cell.GameObject.AddComponent<UIGuildInfoList>(list => list.infos = parts).GameObject;
    }
}
