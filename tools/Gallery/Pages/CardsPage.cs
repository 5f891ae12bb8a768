/*
 * Lays out shelves of cards, faces, costumes, stars and stat panels, fed with the sample player's
 * heroes, some of which are first brought into the state to be shown. Shelf makes a headed room,
 * Put sets an anchor and its caption into a column of it, and the widget is then asked from the
 * anchor. From does that last step with an explicit template instead of a pool type. Missing and
 * Stats dress the cases that take several calls.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Gallery;

/// <summary>Every widget of a hero in every state.</summary>
static class CardsPage
{
    [Scene("gallery/cards"), Exhibit("Cards", "A hero in every shape; press one", "Card", Tone.Blue)]
    static void Show()
    {
        var list = Page.Sewn("Cards", Quilting.Heroes, Sizes.DenseGap);
        SamplePlayer.Join();
        PlayerUnitData vaella = SamplePlayer.Hero("Hero_Vaella"), yutu = SamplePlayer.Hero("Hero_Yutu"), king = SamplePlayer.Hero("Hero_KingBarros"),
            pele = SamplePlayer.Hero("Hero_Pele");
        // Half the cards needed leaves a hero still gathering, and one more than needed makes it
        // ready to level up; king goes to its top level for the third case.
        SamplePlayer.SetCards(vaella, vaella.GetShardsNeededToLevelUp() / 2);
        SamplePlayer.SetCards(yutu, yutu.GetShardsNeededToLevelUp() + 1);
        king.lvl = king.GetMaxLevel();

        var grid = Shelf(list, "In a collection", 584);
        foreach (var (i, (hero, name)) in (((PlayerUnitData, string)[])[(vaella, "Gathering"), (yutu, "Can level up"), (king, "At the top")]).Index())
            Put(Build.CardAnchor(grid, Sizes.GridCard, hasBar: true), i, 4, name).AddOrGetChild<UIUnit>()!.SetPlayerUnit(hero);
        Missing(Put(Build.CardAnchor(grid, Sizes.GridCard), 3, 4, "Not found"), pele);

        var team = Shelf(list, "In a team", 408);
        Put(Build.CardAnchor(team), 0, 5, "Whole").AddOrGetChild<UIUnit>()!.SetPlayerUnit(pele);
        Put(Build.CardAnchor(team), 1, 5, "Icon only").AddOrGetChild<UIUnit>()!.SetPlayerUnit(pele).SetDisplayMode(UICollectible.DisplayMode_IconOnly);
        Put(Build.CardAnchor(team), 2, 5, "No border").AddOrGetChild<UIUnit>()!.SetPlayerUnit(pele)
            .SetDisplayMode(UICollectible.DisplayMode_BorderlessIconOnly);
        var fallen = From<UIUnitPvP>(Put(Build.CardAnchor(team), 3, 5, "Fallen"), CardTemplates.PvPCard);
        fallen.SetPlayerUnit(pele);
        fallen.tintGroup!.active = true;
        var costume = Put(Build.CardAnchor(team), 4, 5, "Costume");
        // The anchor has to know its type before AddOrGetChild makes the widget.
        costume.poolObjectType = ObjectType.UnitSkin;
        costume.AddOrGetChild<UIUnitSkin>()!.Initialize(vaella.playerUnitId, "VaellaSundayBest");

        var small = Shelf(list, "Small and large", 296);
        From<UIUnit>(Put(Square(ObjectType.None), 0, 5, "Face"), CardTemplates.UnitFace).SetPlayerUnit(king);
        From<UIUnitShard>(Put(Square(ObjectType.None), 1, 5, "Cards"), CardTemplates.ShardFace).Initialize(king.playerUnitId);
        Put(Square(ObjectType.UnitSkinSmall), 2, 5, "Costume").AddOrGetChild<UIUnitSkin>()!.Initialize(vaella.playerUnitId, "VaellaSundayBest");
        Put(Square(ObjectType.HeroFullFigure), 3, 5, "Figure").AddOrGetChild<UIUnit>()!.SetPlayerUnit(king);
        var stars = Build.StarRow<UIStarsSingleTier>(Put(Square(ObjectType.None), 4, 5, "Stars"), 60);
        stars.showEmptyImage = true;
        stars.SetStarLevel(2, 4, true);

        // Predicts on a clone, so that yutu can still serve as the state before the level up.
        var next = ((PlayerUnitData)yutu.Clone()).PredictLevelUpResult();
        Stats(Shelf(list, "A level up, and down again", 184), yutu, next);
        // The same pair swapped, so that the differences run the other way.
        Stats(list, next, yutu);

        UIAnchor Square(ObjectType type) => Build.Anchor(small, type, Sizes.Cell, Sizes.Cell);
    }

    /// <summary>Grey, without a level, and with the place where the hero is found.</summary>
    public static void Missing(UIAnchor place, PlayerUnitData hero)
    {
        var card = place.AddOrGetChild<UIUnit>()!.SetUnitData(hero.GetStarUnitData());
        // Inverting the Level value asks for each display element but that one.
        card.SetDisplayMode(~(int)ItemDisplayElement.Level);
        card.grayscale!.active = true;
        Build.Chip(place, new(Look.Piece("Lock"), "Arena 4"), Letters.Caption).FromBottom(-52);
    }

    static void Stats(Component parent, PlayerUnitData before, PlayerUnitData after)
    {
        var panel = Build.Anchor(parent, ObjectType.StatsPanel, Sizes.Column, 184).AddOrGetChild<UIStatsPanel>()!;
        panel.SetUnit(after);
        panel.SetUnitDiff(before, after);
    }

    /// <summary>
    /// Clears the pool type and names the template before the child is asked for, so that the
    /// widget comes from the template. T must be a component it carries.
    /// </summary>
    static T From<T>(UIAnchor place, OrvAssetPrefab template) where T : class
    {
        (place.poolObjectType, place.prefab) = (ObjectType.None, template);
        return place.AddOrGetChild<T>()!;
    }

    static RectTransform Shelf(Component list, string heading, float height)
    {
        Build.Header(list, heading);
        return Build.Group(list, heading).SetSize(Sizes.Column, height);
    }

    /// <summary>
    /// Expects an anchor that already has its size and a parent, since both are read here. The step
    /// of (Column + Gap) / across leaves room for one gap between columns: a width of 1000, a gap
    /// of 50 and five across would give 210, a cell of 160 and its gap.
    /// </summary>
    static UIAnchor Put(UIAnchor place, int index, int across, string name)
    {
        float x = Placing.Spread(index, across, (Sizes.Column + Sizes.Gap) / across);
        Build.Note(place.Transform.Parent!, name, Letters.Body, Color.White, Sizes.Quarter).FromBottom(28, x);
        return place.FromTop(place.GameObject.Rect.Size.Y / 2 + 8, x).Arriving(index);
    }
}
