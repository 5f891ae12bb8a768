using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Skins;

namespace Orvane.UI.MetaUI;

/// <summary>
/// One hero's page: who it is, how strong, what it does, and what the next level adds. For the player's own heroes it is
/// also where they level up, change their costume and are sent into the team.
/// </summary>
public sealed partial class UIHeroInfo : UIOverlay<UIHeroInfo>
{
    public delegate void SkinChangedDelegate(string unitInstanceId);

    /// <summary>The hero as it is, and what the next level adds.</summary>
    public UIUnitInfo unitInfoBefore = null!, unitInfoAfter = null!;

    public GameObject passiveSkillPanel = null!;
    public UISkinSelection skinSelection = null!;
    public UIButton levelUpButton = null!, useButton = null!;
    public OrvAssetPrefab levelUpViewPrefab = UIHeroLevelUpView.Prefab;

    /// <summary>When it closes with another costume chosen.</summary>
    public SkinChangedDelegate? onSkinChanged;

    UIResource costPanel = null!;
    UIResourceStatusPanel purse = null!;
    UIPlayerLevel teamLevel = null!;
    [NotCopied] IUnit? m_playerUnit;
    [NotCopied] ClientPredictHeroLevel? m_predictData;

    /// <summary>Held until the server has answered.</summary>
    [NotCopied] UIHeroLevelUpView? levelUpView_;

    bool m_isDirty, m_isInteractable;

    /// <summary>The hero as the player has it now, if it is theirs to change.</summary>
    PlayerUnitData? OwnHero => m_isInteractable ? CurrentPlayer.data?.GetPlayerUnitById(m_playerUnit?.GetInstanceId()) : null;

    public void SetPlayerUnit(IUnit? unit, bool isInteractable)
    {
        (m_playerUnit, m_isInteractable) = (unit, isInteractable);
        skinSelection.Unload();
        Reload();
        // From now on, since it opens only when the wipe has passed.
        Listen();
    }

    public void OnSkinDisplayed(string? skinId)
    {
        unitInfoBefore.SetSkin(skinId);
        unitInfoAfter.SetSkin(skinId);
    }

    public void OnLevelUpDoneServer(string? error, string unitId, bool isLevelUpSuccess, LootData.Chest? xpGranted)
    {
        (var view, levelUpView_) = (levelUpView_, null);
        if (view == null)
            return;
        if (!isLevelUpSuccess)
        {
            if (error != null)
                OrvDebug.LogWarning("[UIHeroLevelUpDialog] Level Up Error: " + error, this);
            view.TakeBack();
            return;
        }
        // Had something else closed the ceremony, the page would leave after the next one.
        if (view.isOpen && CurrentPlayer.data?.GetPlayerUnitById(unitId)?.IsMaxLevel() == true)
            view.AppendOnCloseOneTimeCallback(() => Leave(xpGranted), isAfterClose: true);
        else
            view.SetChestGainedFromLevelUp(xpGranted);
        view.SetIsReadyToClose();
    }

    public override void Unload()
    {
        base.Unload();
        unitInfoBefore.Unload();
        unitInfoAfter.Unload();
        skinSelection.Unload();
        (m_playerUnit, m_predictData) = (null, null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        levelUpButton.onClick.Add(OnLevelUpClick);
        useButton.onClick.Add(OnUseClick);
        skinSelection.onSkinDisplayed += OnSkinDisplayed;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Counting up from its last visit would look like a gain.
        purse.UpdateResourceAmount();
        purse.GameObject.GetComponentInChildren<UITextIntAnim>()?.ForceFinish();
        teamLevel.UpdateXp(CurrentPlayer.data?.GetTeamXpCumulative() ?? 0, instant: true);
        Listen();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        if (m_isDirty)
            Reload();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (OwnHero is not { } hero || !skinSelection.IsHaveSkinChanged())
            return;
        SkinsManager.ClientPredictedSkinSelection(CurrentPlayer.data!, hero.id, skinSelection.SelectedSkinId);
        onSkinChanged?.Invoke(hero.id);
    }

    protected override void Detach() => DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;

    void Listen()
    {
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
    }

    void OnPlayerDataChanged(PlayerData? player)
    {
        m_isDirty = true;
        if (isInFocus)
            Reload();
    }

    void Reload()
    {
        m_isDirty = false;
        var own = OwnHero;
        if ((m_playerUnit = own ?? m_playerUnit) is not { } unit)
            return;
        bool showsCards = ReferenceEquals(unit, CurrentPlayer.data?.GetPlayerUnitById(unit.GetInstanceId()));
        unitInfoBefore.SetUnit(unit);
        unitInfoBefore.SetDisplayElements(showsCards ? UICollectible.DisplayMode_All : ~(int)ItemDisplayElement.OwnedCount);

        bool canRise = own?.IsMaxLevel() == false;
        m_predictData = canRise ? new(own!.id, OnLevelUpDoneServer) : null;
        unitInfoAfter.SetUnit(m_predictData?.GetPredictedUnit() ?? unit, unit);
        skinSelection.Initialize(unit, own != null, skinSelection.IsInitialized(), skinSelection.SelectedSkinId);

        levelUpButton.GameObject.SetActive(canRise);
        useButton.GameObject.SetActive(own != null && HeroMenu.MayChangeTeams);
        if (own != null)
            UpdateButtons(own);
        passiveSkillPanel.SetActive(unit.GetAbility(PlayerUnitData.ABILITY_SLOT_PASSIVE) != null);
        Arrange();
    }

    // Where only gold is missing, the grey button still answers, and leads to more.
    void UpdateButtons(PlayerUnitData hero)
    {
        var cost = hero.GetCostNeededToLevelUp();
        costPanel.GameObject.SetActive(cost != null);
        costPanel.SetResource(cost);
        levelUpButton.buttonState = hero.IsHaveEnoughShardsToLevelUp() ? ButtonState.Normal : ButtonState.Disabled;
        levelUpButton.Toned(cost?.IsPlayerHasEnough() == true ? Tone.Gold : Tone.Grey);
        useButton.buttonText!.Text = ScriptLocalization.Get(HeroMenu.UseTerm(hero.id, BattleUnitsManager.instance.GetSelectedTeamIndex()));
    }

    void OnLevelUpClick()
    {
        if (!isInFocus || levelUpView_ != null || OwnHero is not { } hero)
            return;
        if (hero.IsMaxLevel())
            UIUtil.AddFloatingText("Warn/MaxLvl", 1.5f);
        else if (hero.GetCostNeededToLevelUp()?.CheckPlayerHasEnoughAndPopupStore() == true && m_predictData is { } request)
            LevelUp(hero, request);
    }

    void LevelUp(PlayerUnitData hero, ClientPredictHeroLevel request)
    {
        // A copy, since the answer changes the player's own record while the ceremony still shows the old level.
        levelUpView_ = UIOverlayManager.Open<UIHeroLevelUpView>(levelUpViewPrefab,
            view => view.Initialize((PlayerUnitData)hero.Clone(), request.GetPredictedUnit()!, skinSelection.SelectedSkinId, isShowShardProgress: true));
        request.ExecuteRestAPI();
    }

    /// <summary>The experience waits for the status bar, since this page takes its own counter with it.</summary>
    void Leave(LootData.Chest? xpGranted)
    {
        if (!isOpen)
            return;
        if (xpGranted != null)
            AppendOnCloseOneTimeCallback(() => LootGainManager.instance?.PlayLootGain(xpGranted), isAfterClose: true);
        Close();
    }

    void OnUseClick()
    {
        if (!isInFocus || OwnHero?.id is not { } heroId)
            return;
        AppendOnCloseOneTimeCallback(() => (UIMainView.instance?.GetPage(UIMainView.Page.Heroes) as UIMainPageHeroes)?.RequestUseUnit(heroId), true);
        Close();
    }
}
