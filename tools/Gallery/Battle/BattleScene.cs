/*
 * Builds the gallery's battle scene out of templates and hands the parts to one MockBattle. Make
 * sets up separate canvases for scenery, world and HUD, each with its own camera, then adds
 * lights, heroes, board, flights and effects to the world. The battle component is created early
 * because tiles and flights keep a reference to it, and its own arrays are filled in afterwards.
 * Heroes are split into card, picture and ground in different groups, which Arrange keeps together
 * by placing all three.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>A whole battle as it will look, put together from the kit's templates.</summary>
static class BattleScene
{
    const float BoardHeight = MockGrid.Rows * TileTemplates.Cell + 84, BoardWidth = MockGrid.Columns * TileTemplates.Cell + 84, BoardY = -60;

    /// <summary>What a hero takes up above the feet and, for the bars, below them.</summary>
    const float HeroHeight = 322, BarsHeight = 92;

    /// <summary>Three stand behind, two in front of the gaps between them.</summary>
    static readonly float[] places = [-482, 0, 482, -256, 256];

    /// <summary>
    /// The first five are the upper team and the last five the lower. Within a team the order
    /// follows places: three behind, then two in front.
    /// </summary>
    static readonly (string Art, TileElement Element)[] cast =
    [
        ("Hero_Succubus", TileElement.Purple), ("Hero_Lilith", TileElement.Purple), ("Hero_Medusa", TileElement.Green), ("Hero_Maximus", TileElement.Red), ("Hero_Nikola", TileElement.Yellow),
        ("Hero_Vaella", TileElement.Green), ("Hero_BrotherStein", TileElement.Red), ("Hero_VanHelsing", TileElement.Purple), ("Hero_Paladin", TileElement.Yellow), ("Hero_Triton", TileElement.Blue),
    ];

    [Scene("gallery/battle")]
    static void Make()
    {
        Page.AddInput();
        // The arena keeps still while the battle before it shakes.
        var scenery = Sheet("Scenery", Layer.Decorations, SortingLayer.Background, out _);
        Templates.Get("arenas/kitchens/prefabs", "ArenaBackground")!.Copy(scenery.Transform);
        var world = Sheet("World", Layer.Default, SortingLayer.Default, out var camera);
        var shaker = camera.GameObject.AddComponent<CameraShaker>();
        // Groups go by kind, not by hero, so that the ground of one hero doesn't land between the
        // picture and card of another.
        var lights = Build.Group(world, "Lights").Fill();
        var grounds = Build.Group(world, "Grounds").Fill();
        var pictures = Build.Group(world, "Pictures").Fill();
        var cards = Build.Group(world, "Cards").Fill();
        var battle = world.GameObject.AddComponent<MockBattle>(b => b.Shaker = shaker);
        // The upper side's light comes first, then the lower side's.
        battle.TurnLights = [TurnLight(lights, 1, 0xFF4A3A), TurnLight(lights, 0, 0x3AA8FF)];
        battle.Heroes = [.. Enumerable.Range(0, cast.Length).Select(i => AddHero(cards, pictures, grounds, i))];
        // Needs the complete array, since a hero's index decides both its team and its place.
        Arrange(battle.Heroes);
        battle.Tiles = BuildBoard(world, battle);

        var above = Build.Group(world, "Above").Fill();
        var trails = Build.Group(above, "Trails").Fill();
        var flights = Build.Group(above, "Flights").Fill();
        // A fixed supply that is used again and again. When all 28 are in the air, further matched
        // tiles vanish without a flight.
        battle.Flights = [.. Enumerable.Range(0, 28).Select(_ => BuildFlight(flights, trails, battle))];
        battle.Sparks = new(Build.Group(above, "Effects").Fill(), Build.Group(above, "Numbers").Fill());
        battle.Combo = Templates.Get("matchcombat/prefabs", "ComboView")!.Copy(above).GetComponent<ComboText>()!;
        battle.Combo.Place(0, BoardY + 60);
        battle.Banner = Templates.Get("matchcombat/prefabs", "TeamSideView")!.Copy(above).GetComponent<TurnBanner>()!;
        battle.Banner.Place(0, BoardY);
        BuildHud();
    }

    /// <summary>A canvas with a camera of its own.</summary>
    static Canvas Sheet(string name, Layer layer, SortingLayer order, out Camera camera)
    {
        // The camera's depth follows the sorting order, and it sees just its own layer, so the
        // sheets stack without showing each other's content.
        camera = new GameObject($"{name} Camera").AddComponent<Camera>();
        (camera.Depth, camera.Layers) = ((int)order, LayerMask.Of(layer));
        var canvas = GameObject.WithRect(name).AddComponent<Canvas>();
        (canvas.SortingLayer, canvas.WorldCamera, canvas.GameObject.Layer) = (order, camera, layer);
        return canvas;
    }

    /// <summary>Shows whose turn it is: light on the team, and around the board in the side's colour.</summary>
    static CanvasGroup TurnLight(Component parent, float side, uint color)
    {
        var root = Build.Group(parent, "TurnLight").Fill();
        // A side of 1 is the upper edge and 0 the lower; the light's place is moved 100 units
        // outward from there.
        Build.Light(root, Color.Hex(0xFFB765, 0.3f), 1800, 1100).At(0.5f, side).Place(0, side == 1 ? 100 : -100);
        var rim = Build.Picture(root, Look.Piece("Outline_Glow"), BoardWidth + 62, BoardHeight + 62).Place(0, BoardY);
        (rim.Color, rim.IsHollow, rim.BorderScale) = (Color.Hex(color), true, 1.2f);
        return root.GameObject.AddComponent<CanvasGroup>();
    }

    static BattleHero AddHero(RectTransform cards, RectTransform pictures, RectTransform grounds, int index)
    {
        bool isTop = index < 5;
        var hero = Templates.Get("matchcombat/prefabs", "UnitView")!.Copy(cards).GetComponent<BattleHero>()!;
        var (art, element) = cast[index];
        // Levels come from the index so that they vary but stay the same on each run: 11, 13, 15,
        // 12, 14, then the same again for the lower team.
        hero.Show(art, element, 11 + index * 7 % 5, isTop ? MatchCombatGame.TeamSide.TopSide : MatchCombatGame.TeamSide.BottomSide);
        // Works the same way: 1100, 1400, 1700, 1250 and 1550 for each team.
        int life = 1100 + index * 37 % 5 * 150;
        hero.Life.SetUp(life, life);
        // Picture and ground leave the card here, so moving the card no longer moves them.
        hero.Picture.SetParent(pictures);
        hero.Ground.SetParent(grounds);
        // Whoever stands higher on the screen goes behind: the rear three of the upper team, but
        // the front two of the lower one, who stand nearer to the board.
        if (index % 5 < 3 == isTop)
            hero.Picture.SetAsFirstSibling();
        if (index % 3 == 0)
            hero.AddBuff("muscle-up", true);
        if (index % 4 == 1)
            hero.AddBuff("poison-bottle", false);
        return hero;
    }

    /// <summary>Gives the heroes their places on a stage of any shape.</summary>
    public static void Arrange(BattleHero[] heroes)
    {
        // Only half of a stage's extra width is used: on one 1.4 times as wide as the reference,
        // the factor is 1.2 and 482 becomes about 578.
        float width = 0.5f + Stage.Size.X / Stage.Reference.X / 2;
        for (int i = 0; i < heroes.Length; i++)
        {
            float x = places[i % 5] * width, y = FeetOf(isTop: i < 5, isInFront: i % 5 >= 3);
            heroes[i].Place(x, y);
            heroes[i].Picture.Place(x, y);
            heroes[i].Ground.Place(x, y);
        }
    }

    /// <summary>Heroes stand as near to the board and to the edge as they can; what a tall screen has to spare goes between them.</summary>
    static float FeetOf(bool isTop, bool isInFront)
    {
        const float hud = 146, margin = 8;
        float half = Stage.Size.Y / 2;
        // The strip a team may use: from the board to the HUD for the upper team, from the
        // screen's lower edge to the board for the other.
        float top = isTop ? half - hud : BoardY - BoardHeight / 2, bottom = isTop ? BoardY + BoardHeight / 2 : -half;
        // Two rows need 700; the rest is shared in thirds below, between and above them. With less
        // than 700 nothing is spared and the rows move closer together.
        float spare = Math.Max(0, top - bottom - 700) / 3;
        // The first case is the row lower on the screen, which must leave room for its bars, and
        // the second is the upper row, which needs room for its height. In a strip of 1000 the
        // share is 100, so the feet are 200 and 578 above its lower end.
        return isInFront == isTop ? bottom + BarsHeight + margin + spare : top - HeroHeight - spare;
    }

    static MockTile[] BuildBoard(Component world, MockBattle battle)
    {
        var board = Build.Board(world, BoardWidth, BoardHeight).Place(0, BoardY);
        // Cells get a group of their own before the tiles, so no cell can lie over a tile that
        // moves.
        var cells = Build.Group(board, "Cells").SetSize(10, 10);
        var tiles = Build.Group(board, "Tiles").SetSize(10, 10);
        var all = new MockTile[MockGrid.Columns * MockGrid.Rows];
        for (int i = 0; i < all.Length; i++)
        {
            // Counts row by row, like the cell numbers that MockBattle uses, so both must change
            // together.
            int column = i % MockGrid.Columns, row = i / MockGrid.Columns;
            var place = MockTile.PlaceOf(column, row);
            // Only every other cell gets a picture, which makes the chequered pattern.
            if ((column + row) % 2 == 0)
                Build.Picture(cells, Look.Piece("BoardCell"), TileTemplates.Cell).Place(place.X, place.Y);
            var frame = Templates.Get("matchboard/tiles/prefabs", "TileView")!.Copy(tiles);
            frame.AddComponent<InputCatcher>();
            // Gives the tile its place in the grid and the parts it animates; the paths must match
            // the children of the TileView template.
            all[i] = frame.AddComponent<MockTile>(tile =>
            {
                (tile.Battle, tile.Column, tile.Row) = (battle, column, row);
                tile.Motion = frame.GetComponent<Animator>()!;
                tile.View = frame.Find("View")!.GetComponent<CanvasGroup>()!;
                tile.Face = frame.Find("View/Face")!.GetComponent<Image>()!;
                tile.Light = frame.Find("View/Light")!.GetComponent<Image>()!;
            });
        }
        return all;
    }

    static MockFlight BuildFlight(Component parent, Component trails, MockBattle battle)
    {
        var trail = Build.Picture(trails, Look.Tile("TileTrail_R"), 150, 420);
        trail.Material = Material.Additive;
        var face = Build.Picture(parent, Look.Tile("BasicTile_R"), TileTemplates.Cell * 0.9f).Named("Flight");
        // Both start out clear, so a waiting flight is not seen. The trail hangs in another group
        // than the face, which keeps all trails together.
        trail.Color = face.Color = Color.Clear;
        return face.GameObject.AddComponent<MockFlight>(f => (f.Battle, f.Trail, f.Face) = (battle, trail, face));
    }

    static void BuildHud()
    {
        // Has its own camera, so the shaker on the world's camera doesn't move it.
        var hud = Sheet("Hud", Layer.UI, SortingLayer.Overlay, out _);
        var plate = Build.Panel(hud, Tone.Purple, 760, 132).At(0, 1).Place(24, -24);
        Build.Picture(plate, Look.Thing("Trophy"), 108).At(0, 0.5f).Place(18, 0);
        Build.Headline(plate, "1,284", 56).At(0, 0.5f).Place(136, 0);
        Build.Title(plate, "Ottoline", 62).At(1, 0.5f).Place(-44, 0);
        Build.SignButton(hud, Tone.Gold, "Pause", () => Scenes.Load("gallery"), 132).At(1, 1).Place(-24, -24);
    }
}
