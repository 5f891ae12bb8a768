/*
 * Builds the battle scene in code, without a stored layout. Make first creates the manager and the
 * two views, then stacks full-size layers in drawing order, and the Add methods fill them. While
 * they build, they hand the manager and the views the references these use during play. The sizes
 * all come from the grid and a few constants, so the board, its dimming, the glow and the team
 * areas stay aligned. The views must be assigned before the layers are filled, for some of the Add
 * methods read or write them.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The scene of every battle: the arena, the board in its middle, a team above and a team below, and effects over them all.
/// The board keeps its size on every screen; what a tall one has to spare goes to the teams.
/// </summary>
public static class BattleScene
{
    public const string Name = "BattleScene";

    const string Pieces = "matchcombat/prefabs";
    /// <summary>
    /// BoardY moves the board's centre 60 below the middle of the screen. What has to line up with
    /// the board must use it too, as the rim, the dimming, the combo and the team areas do.
    /// </summary>
    const float Cell = TileTemplates.Cell, Frame = 42, BoardY = -60, TopRow = 146, ButtonSize = 132;

    static readonly MatchBoardOptions grid = MatchBoardOptions.DefaultOptions();
    /// <summary>
    /// Static fields are set in the order of the text, so grid has to stand above this line. Frame
    /// counts twice, once for each side: 84 on top of the cells.
    /// </summary>
    static readonly float boardWidth = grid.sizeX * Cell + 2 * Frame, boardHeight = grid.sizeY * Cell + 2 * Frame;

    [Scene(Name)]
    static void Make()
    {
        var arena = AddScenery();
        var sheet = GameObject.WithRect("Battle").AddComponent<Canvas>();
        var manager = sheet.GameObject.AddComponent<MatchCombatGameManager>();
        manager.anchorArenaBg = arena;
        manager.gameAudio = sheet.GameObject.AddComponent<MatchCombatGameAudio>();
        sheet.GameObject.AddComponent<EffectManager>();
        // The debug component exists only behind this switch, so code that asks for its instance
        // must expect null.
        if (Developer.IsOn)
            sheet.GameObject.AddComponent<DebugMatchCombatManager>().matchCombatGameManager = manager;

        var views = Build.Group(sheet, "MatchCombatView").Fill();
        // Board view and game view sit on the same object, and the manager gets both here.
        // AddTopRow later reads manager.gameView, so this must come before the layers.
        var board = manager.boardView = views.GameObject.AddComponent<MatchBoardView>();
        var view = manager.gameView = views.GameObject.AddComponent<MatchCombatGameView>();
        var layers = Build.Group(views, "AspectRatioScale").Fill();
        // Layers are made in the order of these calls, and a later one lies over an earlier one.
        // Moving a call changes what covers what.
        view.turnLight = AddTurnLight(Layer("TurnLight"));
        AddBoard(Layer("Board"), board);
        AddBoardDim(Layer("BoardDim"));
        AddTeams(Layer("Teams"), view);
        var effects = Layer("Effects");
        // Starts with 16 bursts in a group of their own, made before EffectParent and therefore
        // beneath its effects.
        board.burstPool = Pool(Build.Group(effects, "TileBursts"), "VFX_TileBurst", 16);
        view.effectParent = Build.Group(effects, "EffectParent").Fill();
        // The opponent's hand goes into the effects layer, above the board and the teams.
        manager.aiPlayerView = LocalPlayerView.Make(effects);
        AddTopRow(Layer("TopRow"), manager);
        // Last, for the numbers of the back row reach up to the opponent's name.
        AddWords(view.uiParent = Layer("Words"), view);
        view.anchorBattleSceneTutorial = Build.Group(sheet, "Tutorial").Fill().GameObject
            .AddComponent<UIAnchor>(static anchor => anchor.prefab = UIBattleSceneTutorial.Prefab);
        view.endGameViewParent = Build.Group(sheet, "EndGameViewParent").Fill();
        (view.startGameViewPrefab, manager.endGameViewPrefab, manager.gameMenuPrefab) = (StartGameView.Prefab, EndGameView.Prefab, PauseMenu.Prefab);

        // The end screen fades these one by one.
        RectTransform Layer(string name) => Build.Group(layers, name).Fill().GameObject.AddComponent<CanvasGroup>().GameObject.Rect;
    }

    static UIAnchor AddScenery()
    {
        var camera = new GameObject("Scenery Camera").AddComponent<Camera>(static made => (made.Depth, made.Layers) = (-10, LayerMask.None));
        // Keeps the shake of the battle away from this camera; the component below copies just the
        // blur.
        camera.GameObject.AddComponent<CameraShakeIgnore>();
        camera.GameObject.AddComponent<BlurWithMainCamera>();
        var sheet = GameObject.WithRect("Scenery").AddComponent<Canvas>();
        (sheet.SortingLayer, sheet.WorldCamera) = (SortingLayer.Background, camera);
        return Build.Group(sheet, "Arena").GameObject.AddComponent<UIAnchor>(static anchor => anchor.prefab = ArenaBackground.Of("field"));
    }

    static TurnLight AddTurnLight(RectTransform layer)
    {
        return layer.GameObject.AddComponent<TurnLight>(light => (light.top, light.bottom) = (Side(1, 0xFF4A3A), Side(0, 0x4CD2FF)));

        // Edge 1 is the top and 0 the bottom. It serves as anchor and also picks the sign of the
        // offset, so the centre of the light lies 100 outside the screen on its side.
        CanvasGroup Side(float edge, uint color)
        {
            var side = Build.Group(layer, "Side").Fill();
            // The rim is 84 larger than the board, so it stands out 42 on every side, around the
            // same centre.
            var rim = Build.Picture(side, Look.Piece("Outline_Glow"), boardWidth + 84, boardHeight + 84).Place(0, BoardY);
            (rim.Color, rim.IsHollow, rim.BorderScale) = (Color.Hex(color), true, 1.5f);
            Build.Light(side, Color.Hex(0xFFB765, 0.3f), 1800, 1100).At(0.5f, edge).Place(0, edge == 1 ? 100 : -100);
            // Both sides start invisible; TurnLight holds the two groups and can fade them
            // separately.
            return side.GameObject.AddComponent<CanvasGroup>(static group => group.Alpha = 0);
        }
    }

    static void AddBoard(RectTransform layer, MatchBoardView view)
    {
        var board = Build.Board(layer, boardWidth, boardHeight).Place(0, BoardY);
        // Draws every second cell as a checkerboard: column 0 gets rows 0, 2, 4 and column 1 gets
        // rows 1, 3, 5, which are the cells where x + y is even.
        for (int x = 0; x < grid.sizeX; x++)
            for (int y = x % 2; y < grid.sizeY; y += 2)
                Build.Picture(board, Look.Piece("BoardCell"), Cell).Place(Placing.Spread(x, grid.sizeX, Cell), Placing.Spread(y, grid.sizeY, Cell));
        // One group is both the board's transform and the root of its tiles. The 12 is the number
        // of seconds without a move before LocalHumanPlayer shows a swap hint.
        var tiles = Build.Group(board, "Tiles").SetSize(10, 10);
        (view.boardTransform, view.tilesRoot, view.gridSize, view.swapHintWaitTime) = (tiles, tiles, Cell, 12);
        // Makes two rows more than the grid holds, so tiles can leave and arrive at once before
        // the pool runs short. A grid of 7 by 5 would start with 49.
        view.tilePool = Pool(tiles, "TileView", grid.sizeX * (grid.sizeY + 2));
    }

    static void AddBoardDim(RectTransform layer)
    {
        // Relies on the CanvasGroup that Layer adds to every layer. The dimming starts invisible
        // and lies over the board but under the teams.
        layer.GetComponent<CanvasGroup>()!.Alpha = 0;
        // Is 24 smaller than the board, so 12 of the frame stays clear on each side.
        Build.Inset(layer, boardWidth - 24, boardHeight - 24).Place(0, BoardY);
    }

    static void AddTeams(RectTransform layer, MatchCombatGameView view)
    {
        // Each team fills its half of the screen, less the part that the board covers. The second
        // number is the bottom margin and the last the top one. With a board 700 high, the upper
        // team keeps 350 - 60 = 290 clear below it, and the lower team 350 + 60 = 410 above it.
        view.topTeamView = Piece<TeamView>(Half(0.5f), "TeamView_Top").Fill(0, BoardY + boardHeight / 2, 0, TopRow);
        view.bottomTeamView = Piece<TeamView>(Half(0), "TeamView_Bottom").Fill(0, 0, 0, boardHeight / 2 - BoardY);

        RectTransform Half(float from)
        {
            // The anchors are shares of the screen's height: 0.5 gives the upper half and 0 the
            // lower. That is why the halves, not the board, grow on a tall screen.
            var half = Build.Group(layer, "Half").Fill();
            (half.AnchorMin, half.AnchorMax) = (new(0, from), new(1, from + 0.5f));
            return half;
        }
    }

    static void AddWords(Transform layer, MatchCombatGameView view)
    {
        view.damageTextSpawn = Piece<DamageTextSpawn>(layer, "DamageTextSpawn");
        view.comboView = Piece<ComboView>(layer, "ComboView").Place(0, BoardY);
        view.teamSideView = Piece<TeamSideView>(layer, "TeamSideView").Place(0, BoardY);
    }

    static void AddTopRow(RectTransform layer, MatchCombatGameManager manager)
    {
        // Already set by Make; this method fails if it runs earlier.
        var view = manager.gameView;
        var plate = Build.Panel(layer, Tone.Purple, 900, ButtonSize + 8).At(0, 1).Place(Sizes.Gap, 4 - Sizes.Gap).Named("Opponent");
        view.uiTopPlayerInfo = Build.PlayerInfo(plate, 18, Tone.Purple, width: 430);
        Build.Icon(plate, Look.Thing("Trophy"), 88).Right(210, 2);
        view.uiTopPlayerInfo.mmrText = Build.Number(plate, 0, Letters.Label, "{0:n0}").Left(698, 4);
        // Pin is given the button's middle, so half its size, 66, is added to the gap. The second
        // button lies ButtonSize + 8 further left, which leaves 8 between two buttons of that
        // size.
        float middle = Sizes.Gap + ButtonSize / 2;
        var pause = Build.SignButton(layer, Tone.Gold, "Pause", manager.OpenGameMenu, ButtonSize).Pin(1, 1, -middle, -middle).Named("Pause");
        pause.GameObject.Tag = EscapeKey.SceneButtonTag;
        var cycle = view.elementCycleButton = Build.InfoButton(layer).Pin(1, 1, -middle - ButtonSize - 8, -middle).Named("ElementCycle");
        // The lambda keeps the button itself, so that the tooltip opens beside it.
        cycle.onClick.Add(() => ExplainElements(cycle.Transform));
        view.draftRelicsView = Piece<RelicsView>(layer, "RelicsView");
        view.videoCaptureOffObjs = [pause.GameObject, cycle.GameObject, view.uiTopPlayerInfo.GameObject];
    }

    /// <summary>
    /// Does nothing while there is no overlay or tooltip manager. The element tags fill the text's
    /// parameters in the order of TileElement.All, so the translated text depends on that order.
    /// </summary>
    static void ExplainElements(Transform button) => UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(button,
        CommonUtil.LString("Matchboard/ElementCycleTitle"),
        new StringParamLoc("Matchboard/ElementCycle", [.. TileElement.All.ToList().Select(TooltipConstants.ElementToTag)]).ToString(), prioritizeBelow: true);

    /// <summary>
    /// The asset must exist under Pieces and carry a T on its copied object, for both null checks
    /// are waived.
    /// </summary>
    static T Piece<T>(Transform parent, string asset) where T : Component => Templates.Get(Pieces, asset)!.Copy(parent).GetComponent<T>()!;

    /// <summary>
    /// Takes its prefab from the bundle of the tiles, not from Pieces, and puts the pool on the
    /// given group.
    /// </summary>
    static GameObjectPool Pool(RectTransform room, string asset, int count) =>
        room.GameObject.AddComponent<GameObjectPool>(pool => (pool.prefab, pool.initCount) = (new(TileTemplates.Bundle, asset), count));

    /// <summary>The arena has a camera of its own, so that it keeps still while the battle shakes. Behind a dialog both are blurred.</summary>
    sealed class BlurWithMainCamera : Component
    {
        /// <summary>
        /// Runs late in the frame to pick up changes made earlier in it. Without a main camera the
        /// blur is off.
        /// </summary>
        protected override void OnLateUpdate() => GetComponent<Camera>()!.Blur = Camera.Main?.Blur ?? false;
    }
}
