using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.View;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Owns a battle on the device: the board, the rules, both players and the record of their moves.
/// It connects the models to the views once, and sets the same ones up anew for every battle.
/// </summary>
public sealed partial class MatchCombatGameManager : Component, IMatchCombatGameManager
{
    public MatchBoardView boardView = null!;
    public MatchCombatGameView gameView = null!;
    public LocalPlayerView aiPlayerView = null!;
    public MatchCombatGameAudio gameAudio = null!;
    public UIAnchor anchorArenaBg = null!;
    public OrvAssetPrefab? endGameViewPrefab, gameMenuPrefab;

    RandomUtil.Generator boardRng = null!, gameRng = null!, aiRng = null!;
    IBuffData[]? playerBuffs, enemyBuffs, gameBuffs;
    MetaDungeonManager.TargetPlayerInfo? targetPlayerInfo;
    MetaDungeonManager.OrvEventType eventType;
    PauseMenu? gameMenu;
    bool isShowStartAnim;
    int abilityCastIndex = 1;

    public IPlayer? BottomSidePlayer { get; set; }
    public IPlayer? TopSidePlayer { get; set; }
    public MatchBoardManager Board { get; } = new();
    public MatchCombatGame Game { get; } = new();
    public bool IsPaused => gameMenu != null && gameMenu.isOpen;

    /// <summary>Says which battle of the server comes next. One without a token is never reported.</summary>
    public void SetDungeonData(string? dungeonAccessToken, DateTimeOffset? expiresAt, int eventType)
    {
        (this.dungeonAccessToken, gameExpiresAt, this.eventType) = (dungeonAccessToken, expiresAt, (MetaDungeonManager.OrvEventType)eventType);
        if (expiresAt != null)
            hasShownExpireSoonDialog = hasShownExpiredDialog = false;
    }

    /// <summary>Sets a battle up and begins the player's first turn.</summary>
    public void InitializeCombatGame(MetaDungeonManager.TargetPlayerInfo? targetPlayerInfo, int boardSeed, int gameSeed, int aiSeed, uint targetMmr,
        int matchAcc, bool isShowStartAnim, IReadOnlyList<PlayerUnitData?> playerUnits, IReadOnlyList<PlayerUnitData?> enemyUnits,
        IEnumerable<PersistBuffData>? playerBuffs = null, IEnumerable<PersistBuffData>? enemyBuffs = null, IEnumerable<PersistBuffData>? gameBuffs = null)
    {
        UnloadBattle();
        (this.targetPlayerInfo, this.isShowStartAnim) = (targetPlayerInfo, isShowStartAnim);
        (boardRng, gameRng, aiRng) = (new(boardSeed), new(gameSeed), new(aiSeed));
        (this.playerBuffs, this.enemyBuffs, this.gameBuffs) = (playerBuffs?.ToArray(), enemyBuffs?.ToArray(), gameBuffs?.ToArray());
        TopSidePlayer = CreateAIPlayer(TeamSide.TopSide, targetMmr, matchAcc);
        BottomSidePlayer = CreateHumanPlayer(TeamSide.BottomSide);
        playerActions = [];

        int rating = (int)Math.Min(targetMmr, int.MaxValue);
        var ladder = PvPManager.instance;
        var arena = ladder?.GetArenaTier(eventType == MetaDungeonManager.OrvEventType.DRAFT ? rating : Math.Max(ladder.GetMmr(), rating));
        // The validator has a new board for every battle: this one must not remember how the last one ended.
        Board.ResetAllowedElements();
        Board.SetGravityDirection(default);
        Board.InitializeBoard(boardRng);
        Game.Initialize(gameRng, BottomSidePlayer is LocalAIPlayer, TopSidePlayer is LocalAIPlayer, playerUnits, enemyUnits, rating, isTopMmrOn: true);
        gameView.Initialize(eventType, Game.TopSideTeam, Game.BottomSideTeam, arena, targetPlayerInfo, targetMmr);
        aiPlayerView.Initialize(boardView, TopSidePlayer);
        gameAudio.Initialize(Game.TopSideTeam, Game.BottomSideTeam);
        ShowArena(arena?.arenaBgPrefab ?? anchorArenaBg.prefab!);
        IsBattleOn = true;
        Game.Start();
    }

    /// <summary>With its tune.</summary>
    public void ShowArena(OrvAssetPrefab arena)
    {
        anchorArenaBg.SetPrefab(arena);
        anchorArenaBg.AddChild();
        gameAudio.PlayTuneOf(arena);
    }

    public void OpenGameMenu()
    {
        if (IsBattleOn)
            gameMenu = UIOverlayManager.Open<PauseMenu>(gameMenuPrefab, menu => menu.Intialize(this));
    }

    /// <summary>The last move plays on behind the menu, and may end the battle.</summary>
    public void CloseGameMenu()
    {
        if (IsPaused)
            gameMenu!.Close();
    }

    public IPlayer CreateHumanPlayer(TeamSide playerSide) => SetupPlayer(new LocalHumanPlayer(isVersus: false), playerSide);

    public IPlayer CreateAIPlayer(TeamSide playerSide, uint aiMmr, int matchAcc) =>
        SetupPlayer(LocalAIPlayer.Create(aiRng, aiMmr, matchAcc, this, playerSide), playerSide);

    /// <summary>A tap on a special tile stays unconnected: they go off when they are matched.</summary>
    public IPlayer SetupPlayer(IPlayer player, TeamSide playerSide)
    {
        player.GameManager = this;
        player.PlayerSide = playerSide;
        player.SubmitSwapTiles += (from, to) => OnPlayerSubmitSwapTile(playerSide, from, to);
        player.SubmitUseSkill += (casterId, targetId) => OnPlayerSubmitUseSkill(playerSide, casterId, targetId);
        player.SubmitPickUpTile += boardView.HandlePickUpTile;
        player.SubmitPutDownTile += boardView.HandlePutDownTile;
        player.SubmitPickUpTile += cell => gameView.HandlePickUpTile(cell, playerSide, Board.GetBoardTileInfo(cell).element);
        player.SubmitPutDownTile += cell => gameView.HandlePutDownTile(cell, playerSide, Board.GetBoardTileInfo(cell).element);
        return player;
    }

    public AbilityContext GetNewAbilityContext() => new(GetAbilityCastIndex(), Game, gameView, gameRng);

    public int GetAbilityCastIndex() => abilityCastIndex++;

    public void OnGainExtraMove(int abilityCastIndex, IReadOnlyList<MatchBoardTile> tiles) => gameView.OnGainExtraMove(abilityCastIndex, tiles);

    public void OnUnitTargetabilityChanged(int unitId)
    {
        if (Game.GetTeamByUnitCombatId(unitId) is not { } team)
            return;
        TopSidePlayer?.OnUnitTargetabilityChanged(team.teamSide);
        BottomSidePlayer?.OnUnitTargetabilityChanged(team.teamSide);
    }

    public ClientData? GetClientData() => ABTestManager.instance is { } settings && settings.IsInit() ? settings.GetData() : null;

    public void TutorialForceAIFullSpellCredit() => (TopSidePlayer as LocalAIPlayer)?.TutorialForceAIFullSpellCredit();

    public void TutorialAIDisableSwapTiles() => (TopSidePlayer as LocalAIPlayer)?.isSwapTiles = false;

    protected override void OnCreated()
    {
        Board.OnMatchGroupsResolved += pass => gameView.BeginResolve(pass.resolveIndex);
        MatchWiring.Connect(Game, Board);
        Board.OnMatchGroupsResolved += _ => gameView.EndResolve();
        Game.OnGetNewAbilityContext += GetNewAbilityContext;
        Game.StartFirstTurnProcess += OnFirstTurnProcess;
        Game.StartChangeTurnProcess += OnChangeTurnProcess;
        Game.OnGameEnd += OnGameEnd;
        Game.OnGainExtraMove += OnGainExtraMove;
        Game.EventTileAttack += gameView.OnTileAttack;
        Game.EventUnitKill += gameView.OnUnitKill;
        Game.EventUnitRevive += gameView.OnUnitRevive;

        Game.TutorialSetBoardLayout += Board.TutorialSetBoardLayout;
        Game.TutorialForceAIFullSpellCredit += TutorialForceAIFullSpellCredit;
        Game.TutorialForceQuitGame += TutorialForceQuitGame;
        Game.TutorialDisableAITileSwap += TutorialAIDisableSwapTiles;

        Board.OnModelEvent += boardView.ModelEventPipe;
        Board.OnViewSetup += boardView.ViewSetup;
        boardView.EventPlayResolveMatchGroup += gameView.OnPlayResolveGroup;
        boardView.GetVfxFactory += gameView.GetVfxFactory;
        gameView.GetBoardPosition += boardView.GetBoardPosition;
        gameView.GetTilePosition += boardView.GetGlobalPositionForGrid;
        gameView.PlayResolveBySyncId += boardView.WaitForSyncId;
        gameView.EventGameEndPlayed += OnGameEndDisplayDone;
        gameView.EventUnitTargetabilityChanged += OnUnitTargetabilityChanged;
    }

    protected override void OnUpdate()
    {
        if (!IsBattleOn)
            return;
        if (!IsResolvingBoardChange())
            gameView.PlayForgottenGroups();
        CheckExpiry();
    }
}
