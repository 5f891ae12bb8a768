/*
 * Builds the collection's objects in code and sets them on the component that the rest of the
 * class drives. Make is the way in: it creates the root, adds the component and fills its fields,
 * from the scroller and its three templates to the pools, the header and the place of the sort
 * panel. The rows hold only empty anchors; the cells come from factory methods that MakeAux hands
 * to the pools, and Fill puts them into the anchors later.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The header stays where it is; the heroes scroll below it, four to a row.</summary>
public sealed partial class UIHeroCollection
{
    public const string Bundle = "meta/heroes/prefabs";

    /// <summary>
    /// MakeRow makes this many anchors, and Columns reads the number back from the row template, so
    /// the sums of rows and indices follow it. The width of a place does not: it stays
    /// Sizes.Quarter.
    /// </summary>
    const int Across = 4;
    const float HeaderRoom = 168, CellHeight = 508, CardHeight = Sizes.GridCard * CardTemplates.Height / CardTemplates.Width;

    /// <summary>It fills its parent.</summary>
    public static UIHeroCollection Make(Component parent)
    {
        var root = Build.Group(parent, "Collection").Fill();
        var grid = root.GameObject.AddComponent<UIHeroCollection>();
        grid.scroller = Build.RecyclingList(root, Sizes.Gap, Sizes.BelowBand).Fill(0, 0, 0, HeaderRoom);
        // Two templates from one recipe, because OnRowVisibilityChanged tells the rows of heroes
        // from the rows of shards by the template's reference. With one template for both, rows of
        // shards would be reported too.
        grid.unitRowPrefab = Templates.Build(MakeRow).GetComponent<UICollectionRow>()!;
        grid.shardRowPrefab = Templates.Build(MakeRow).GetComponent<UICollectionRow>()!;
        grid.dividerPrefab = Templates.Build(MakeDivider).GetComponent<ScrollerCellView>()!;
        grid.aux = MakeAux(root);
        grid.header = MakeHeader(root);
        grid.anchorSortPanel = Build.Anchor(root, ObjectType.None, Sizes.Column, 0).FromTop(HeaderRoom);
        // Only the prefab is set here; AddOrGetChild brings in the dialog when the sort button is
        // pressed.
        grid.anchorSortPanel.prefab = UIHeroSortDialog.Prefab;
        return grid;
    }

    static UICollectionHeader MakeHeader(Component parent)
    {
        var line = Build.Header(parent, "", roomAtRight: 500).FromTop(HeaderRoom - 68);
        var header = line.GameObject.AddComponent<UICollectionHeader>();
        header.capacityText = line.GameObject.GetComponentInChildren<Label>(includeInactive: true)!.GameObject.AddComponent<UITextInt>(static count =>
            (count.localizedFormat, count.useLocalizedFormat) = ("MainView/Heroes/Count", true));
        header.capacityText.SetValueCount(2);
        // Counted from the right edge: the whole direction sign, a gap, and half of the button's
        // own width, since the distance is to its middle.
        header.sortButton = Build.IconButton(line, Tone.Blue, new(Look.Piece("Sign_Sort")), null, Sizes.Quarter, Sizes.Small)
            .FromRight(Sizes.Small + Sizes.DenseGap + Sizes.Quarter / 2).Named("Sort");
        header.sortMethodText = header.sortButton.buttonText!;

        var sign = Build.Group(line, "Direction").SetSize(Sizes.Small, Sizes.Small).FromRight(Sizes.Small / 2);
        var (down, up) = (Build.Icon(sign, Look.Piece("Arrow_Down"), 72), Build.Icon(sign, Look.Piece("Arrow_Up"), 72));
        // A sign only: it cannot be pressed, and Preload sets it from the model. On shows the
        // arrow up, off the arrow down; the direction is changed in the sort dialog.
        header.ascendToggle = sign.GameObject.AddComponent<UIToggle>(toggle =>
            (toggle.Mark, toggle.offGraphic, toggle.Interactable) = (up.GameObject.AddComponent<CanvasGroup>(), down, false));
        return header;
    }

    static UICollectionAux MakeAux(Component parent)
    {
        var root = Build.Group(parent, "Aux").Fill();
        var aux = root.GameObject.AddComponent<UICollectionAux>();
        aux.unitViewPool = Build.Pool(Build.Group(root, "Heroes"), MakeUnitCell);
        aux.unitShardViewPool = Build.Pool(Build.Group(root, "Missing"), MakeShardCell);
        aux.teamsPool = Build.Pool(Build.Group(root, "Badges"), MakeTeamsBadge);
        var corner = Build.Group(root, "ToTop").SetSize(Sizes.Small, Sizes.Small).FromBottom(Sizes.Small, (Sizes.Column - Sizes.Small) / 2);
        // Hidden at first, since a list at its top needs no way back; OnScrolled shows it later.
        aux.scrollToTopPanel = corner.GameObject.AddComponent<UIWidget>(static panel =>
            (panel.displayOnAwake, panel.easeTime, panel.easeOutTime) = (false, 0.12f, PopMotion.LeavingTime));
        aux.scrollToTopButton = Build.SignButton(corner.Popping(aux.scrollToTopPanel), Tone.Blue, "Arrow_Up");
        return aux;
    }

    static GameObject MakeRow()
    {
        var root = GameObject.WithRect("Shelf").Rect.SetSize(Sizes.Column, CellHeight);
        // Made in the order of the columns, so that an anchor's index is the column number that
        // Fill and GetItem use.
        UIAnchor[] places = [.. Enumerable.Range(0, Across).Select(column =>
            Build.Anchor(root, ObjectType.None, Sizes.Quarter, CellHeight).Place(Placing.Spread(column, Across, Sizes.Quarter + Sizes.Gap), 0))];
        return root.GameObject.AddComponent<UICollectionRow>(row => row.anchors = places).GameObject;
    }

    static GameObject MakeDivider()
    {
        var root = GameObject.WithRect("Divider").Rect.SetSize(Sizes.Column, Sizes.HeaderHeight);
        Build.Header(root, "MainView/Heroes/HeroesToBeFound");
        // A plain cell view and no UICollectionRow: so GetCellView leaves it unfilled, and
        // GetAllActiveRowViews gives null for it.
        return root.GameObject.AddComponent<ScrollerCellView>().GameObject;
    }

    static T MakeCell<T>() where T : UICollectionCellView, new()
    {
        var root = GameObject.WithRect("Cell").Rect.SetSize(Sizes.Quarter, CellHeight);
        var face = Build.Group(root, "MenuTarget").SetSize(Sizes.GridCard, CardHeight).FromTop(CardHeight / 2);
        return root.GameObject.AddComponent<T>(cell => (cell.button, cell.optionsMenuTarget) = (root.Pressable(), face));
    }

    /// <summary>
    /// Rounded up, so that the place is not a fraction shorter than the card with its bar at this
    /// width.
    /// </summary>
    static UIAnchor CardPlace(Component cell, ObjectType type) =>
        Build.Anchor(cell, type, Sizes.GridCard, MathF.Ceiling(Sizes.GridCard * CardTemplates.HeightWithBar / CardTemplates.Width)).At(0.5f, 1).Place(0, 0);

    static UICollectionUnitView MakeUnitCell()
    {
        var cell = MakeCell<UICollectionUnitView>();
        cell.unitAnchor = CardPlace(cell, ObjectType.UnitCardCache);
        cell.anchorTeams = Build.Anchor(cell, ObjectType.None, 60, 0).Pin(0, 1, 42, -92);
        return cell;
    }

    static UICollectionUnitShardView MakeShardCell()
    {
        var cell = MakeCell<UICollectionUnitShardView>();
        cell.unitShardAnchor = CardPlace(cell, ObjectType.UnitShardCache);
        var panel = Build.Inset(cell, Sizes.Quarter, Sizes.BarHeight).FromBottom(44);
        (cell.unlockPanel, cell.unlockText) = (panel.GameObject, Build.Note(panel, "", Letters.Body, Color.White, Sizes.Quarter - Sizes.Gap));
        return cell;
    }

    /// <summary>The numbers stand one below the other, so that three of them leave the face free.</summary>
    static Component MakeTeamsBadge()
    {
        // No raycast target, so that the plate does not take presses meant for the cell.
        var badge = GameObject.WithRect("Teams").AddComponent<Image>(static plate => (plate.Sprite, plate.RaycastTarget) = (Look.Piece("Row_Cream"), false));
        badge.Size(60, 64).At(0.5f, 1).GameObject.AddComponent<VerticalGroup>(static column =>
            (column.Padding, column.ControlChildHeight, column.ChildAlignment) = (new(0, 0, 10, 12), true, ChildAlignment.MiddleCenter));
        badge.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        var numbers = Build.Body(badge, "", 60);
        (numbers.Style, numbers.FontSize, numbers.Color) = (Look.InkTitle, Letters.Caption, Look.InkTitle.Color);
        // The label is stored under this name, so whoever reads the data must ask for the same
        // one.
        badge.GameObject.AddComponent<ObjectData>().SetData("TeamsValueText", numbers.GameObject, force: true);
        return badge;
    }
}
