/*
 * Holds the parts of the battle screen and readies them for one battle at a time. Initialize
 * resets the view, stores both teams and the match details, then hands them to the team views and
 * the opponent's plate; Unload resets it again and unloads the parts. The effect factory is made
 * once in OnCreated, and the team views' events are joined once in OnStart, so both stay outside
 * the cycle of battles. ShowStartOfGame runs as a coroutine, and the startShow field alone tells
 * it when the opening show is over.
 */
using System.Collections;
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.PvP;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.View;

/// <summary>
/// Shows what a battle's rules have decided: both teams, whose turn it is, and every blow and skill.
/// This half is what it is made of, and how it is set up for a battle and cleared after one.
/// </summary>
public sealed partial class MatchCombatGameView : Component, IMatchCombatGameView, IBattleTutorialSource, IUnloadable
{
    public Transform effectParent = null!, uiParent = null!, endGameViewParent = null!;
    public TeamView topTeamView = null!, bottomTeamView = null!;
    public TeamSideView teamSideView = null!;
    public TurnLight? turnLight;
    public DamageTextSpawn damageTextSpawn = null!;
    public ComboView comboView = null!;

    public UIPvPPlayerInfo? uiTopPlayerInfo;
    public RelicsView? draftRelicsView;
    public UIButton? elementCycleButton;
    public UIAnchor? anchorBattleSceneTutorial;
    public OrvAssetPrefab? startGameViewPrefab;
    /// <summary>
    /// Parts hidden while video is captured; an empty slot is skipped.
    /// </summary>
    public GameObject?[] videoCaptureOffObjs = [];

    MatchCombatVfxFactory? vfxFactory;
    /// <summary>
    /// Null until Initialize has run, although the type says otherwise, so GetTeam has nothing to
    /// give before that.
    /// </summary>
    Team topSideTeam = null!, bottomSideTeam = null!;
    StartGameView? startShow;

    public MetaDungeonManager.OrvEventType EventType { get; private set; }
    public ArenaTier? ArenaTier { get; private set; }
    public MetaDungeonManager.TargetPlayerInfo? TopPlayerInfo { get; private set; }
    public uint TopPlayerMmr { get; private set; }

    public Func<Vector3, Vector3>? GetBoardPosition { get; set; }
    public Func<VecInt2, Vector3>? GetTilePosition { get; set; }

    public void Initialize(MetaDungeonManager.OrvEventType eventType, Team topSideTeam, Team bottomSideTeam, ArenaTier? arenaTier,
        MetaDungeonManager.TargetPlayerInfo? topPlayerInfo, uint topPlayerMmr)
    {
        // Comes first, so that it cannot wipe what the lines below set.
        ResetAllStates();
        (this.topSideTeam, this.bottomSideTeam) = (topSideTeam, bottomSideTeam);
        (EventType, ArenaTier, TopPlayerInfo, TopPlayerMmr) = (eventType, arenaTier, topPlayerInfo, topPlayerMmr);
        // The team views get this view itself, so the fields above are filled before they can ask
        // it anything.
        topTeamView.Initialize(this, topSideTeam);
        bottomTeamView.Initialize(this, bottomSideTeam);
        uiTopPlayerInfo?.ShowOpponent(topPlayerInfo, (int)topPlayerMmr);
    }

    public void Unload()
    {
        ResetAllStates();
        topTeamView.Unload();
        bottomTeamView.Unload();
        teamSideView.Unload();
        // With no side to match, both rims fade by 5 a second instead of going out at once, so a
        // full one needs 0.2 seconds.
        turnLight?.Show(null);
        uiTopPlayerInfo?.Unload();
        anchorBattleSceneTutorial?.RemoveChild();
        vfxFactory?.Unload();
        draftRelicsView?.Unload();
    }

    public IVfxFactory? GetVfxFactory() => vfxFactory;

    public Transform GetEffectParent() => effectParent;

    public Transform GetUIParent() => uiParent;

    public void ShowComboCount(int comboCount) => comboView.DisplayCombo(comboCount);

    /// <summary>Never holds a battle up: without sound it plays silently.</summary>
    public bool TryPlaySound(string eventName)
    {
        AudioManagerMeta.Play(eventName);
        return true;
    }

    public void ShakeCamera(float strength) => CameraShake.instance?.PlayShakeByStrength(strength);

    /// <summary>Made when a buff first asks for it, and gone with the battle.</summary>
    public UIBattleSceneTutorial? GetTutorial()
    {
        // Comparing with true covers a missing anchor as well as one that refuses a child; either
        // way there is no tutorial.
        if (anchorBattleSceneTutorial?.IsCanAutoAddChild() != true)
            return null;
        // Only a newly added child is initialized; later calls return the same one untouched. The
        // board view must sit on the same object as this view.
        if (!anchorBattleSceneTutorial.hasChild)
            anchorBattleSceneTutorial.AddOrGetChild<UIBattleSceneTutorial>()?.Initialize(GetComponent<MatchBoardView>()!, this);
        return anchorBattleSceneTutorial.GetChild<UIBattleSceneTutorial>();
    }

    public void SetVideoCaptureMode(bool isCapturing)
    {
        foreach (var part in videoCaptureOffObjs)
            if (part != null)
                part.SetActive(!isCapturing);
    }

    /// <summary>
    /// The field doubles as the flag, so whatever ends the show has to clear it.
    /// </summary>
    public bool IsPlayingStartOfGame() => startShow != null;

    public IEnumerator ShowStartOfGame()
    {
        OrvDebug.Log("[MatchCombatGameView] Showing Start of Game");
        // Without a prefab the field stays null, and the loop below ends without waiting a frame.
        startShow = startGameViewPrefab?.Instantiate<StartGameView>(endGameViewParent);
        // The callback is the show's way to say that it is done. The field is assigned before this
        // call, so even a callback that came at once would end the wait.
        startShow?.Initialize(this, EventType, ArenaTier, TopPlayerInfo, TopPlayerMmr, () => startShow = null);
        while (IsPlayingStartOfGame())
            yield return null;
        OrvDebug.Log("[MatchCombatGameView] Start of Game End");
    }

    /// <summary>For a battle that ends before it has begun: the show has borrowed this view, which the end screen needs.</summary>
    public void EndStartOfGame()
    {
        if (startShow != null)
            startShow.Dismiss();
        // Also releases ShowStartOfGame from its loop, whether or not Dismiss calls back.
        startShow = null;
    }

    protected override void OnCreated() => vfxFactory = new(this);

    protected override void OnStart()
    {
        // Joined here and not in Initialize, which runs for each battle and would add the handlers
        // again.
        foreach (var team in (TeamView[])[topTeamView, bottomTeamView])
        {
            team.EventUnitClicked += OnUnitClicked;
            team.EventUnitDeathAndRevive += OnUnitDeathAndRevive;
        }
    }

    Team GetTeam(TeamSide side) => side == TeamSide.TopSide ? topSideTeam : bottomSideTeam;
}
