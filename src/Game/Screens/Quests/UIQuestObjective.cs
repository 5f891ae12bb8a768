/*
 * Shows one place in the list of quests as a running quest, a cooldown or an empty spot, and sends
 * its claims and exchanges to the server. InitializeObjective, InitializeCooldown and
 * InitializeEmpty go through Begin, which first calls Unload, so a place can be refilled while a
 * request is still out. Answers therefore use the view captured when the button was pressed, and
 * EndWait ends the wait on that one. SetIsLoading hides the content during a request and tells the
 * view as well.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>One place for a quest: the quest with its progress and rewards, the time until the next one comes, or nothing.</summary>
public sealed partial class UIQuestObjective : Component, IUnloadable
{
    public CanvasGroup mainCanvasGroup = null!;
    public GameObject loadingPanel = null!, contentPanel = null!, activePanel = null!, cooldownPanel = null!, descPanel = null!;
    public Label titleText = null!, descText = null!;
    /// <summary>For the card of the hero whom the quest names.</summary>
    public UIAnchor anchorIcon = null!;
    public UIFillBarMulti progressBar = null!;
    public UIResource questPointReward = null!, goldReward = null!, getNewCost = null!;
    public UIButton claimButton = null!, reloadButton = null!, getNewButton = null!;
    public UITimer cooldownTimer = null!;

    Image picture = null!;
    [NotCopied] UIQuestDaily? questView_;
    int objectiveIndex_ = -1;
    /// <summary>
    /// Set only during a cooldown; while it is null, UpdateTimer does nothing.
    /// </summary>
    DateTimeOffset? newQuestTime_;

    static QuestSubManager? Service => QuestSubManager.instance is { } service && service.IsInit() ? service : null;

    public void InitializeObjective(UIQuestDaily questView, int objectiveIndex, QuestObjective? questObjective)
    {
        if (questObjective is not { } quest)
        {
            InitializeEmpty(questView);
            return;
        }
        Begin(questView, objectiveIndex, activePanel);
        (titleText.Text, descText.Text) = (quest.GetTitle() ?? "", quest.GetDescription() ?? "");
        var hero = quest.GetUnit();
        anchorIcon.GameObject.SetActive(hero != null);
        // The player's own unit is preferred; a hero not found there is shown from the quest's own
        // data. The mask keeps every display element but Power and VFX.
        if (hero != null)
            anchorIcon.AddOrGetChild<UIUnit>()?.SetIUnitData(CurrentPlayer.data?.GetPlayerUnitByTemplateID(hero.unitID) ?? (IUnit)hero)
                .SetDisplayMode(~(int)(ItemDisplayElement.Power | ItemDisplayElement.VFX));
        (hero == null ? PictureOf(quest) : default).ShowOn(picture);
        // Must hold at least two rewards, quest points first and gold second.
        var rewards = quest.GetRewards();
        questPointReward.SetResource(rewards[0]);
        goldReward.SetResource(rewards[1]);
        UpdateProgress(quest);
    }

    public void InitializeCooldown(UIQuestDaily questView, int objectiveIndex, DateTimeOffset newQuestTime)
    {
        Begin(questView, objectiveIndex, cooldownPanel);
        // Set only after Begin, whose Unload clears this time.
        newQuestTime_ = newQuestTime;
        UpdateTimer();
        getNewCost.SetResource(CurrentPlayer.data?.quest?.GetForceNewQuestObjectiveCost());
    }

    public void InitializeEmpty(UIQuestDaily questView) => Begin(questView, -1, null);

    public void UpdateProgress(QuestObjective objective)
    {
        // At 3 of 5 the bar is gold, with the description and the reload button; at 5 of 5 it is
        // green, and the claim button takes their place.
        bool isDone = objective.progress >= objective.maxProgress;
        progressBar.Show(objective.progress, objective.maxProgress, instant: true).SetFillSprite(0, Look.Piece(isDone ? "Bar_Green" : "Bar_Gold"));
        claimButton.GameObject.SetActive(isDone);
        reloadButton.GameObject.SetActive(!isDone);
        descPanel.SetActive(!isDone);
    }

    public void UpdateTimer()
    {
        // A time already past, say by 10 seconds, shows as zero and not as a negative time.
        if (newQuestTime_ - ServerTime.Now is { } left)
            cooldownTimer.SetTimeSpan(left > TimeSpan.Zero ? left : TimeSpan.Zero);
    }

    public void SetIsLoading(bool isLoading)
    {
        loadingPanel.SetActive(isLoading);
        contentPanel.SetActive(!isLoading);
        questView_?.SetIsLoading(isLoading);
    }

    public void OnClaimButtonClick()
    {
        if (Service is not { } service || questView_ is not { } view)
            return;
        // Measured before SetIsLoading hides the content, and kept because the place may be
        // refilled by the time the answer comes.
        Vector2 points = questPointReward.GameObject.Rect.WorldRect.Center, others = claimButton.GameObject.Rect.WorldRect.Center;
        SetIsLoading(true);
        service.ServerClaimQuestObjective(objectiveIndex_, (error, loot) =>
        {
            EndWait(view);
            if (error == null)
                view.OnObjectiveClaimed(points, others, loot);
        });
    }

    public void OnReloadButtonClick() => Buy(Service?.GetQuestManager()?.GetReloadQuestObjectiveCost(), isNew: false);

    public void OnGetNewButtonClick() => Buy(Service?.GetQuestManager()?.GetForceNewQuestObjectiveCost(), isNew: true);

    public void Unload()
    {
        (questView_, objectiveIndex_, newQuestTime_) = (null, -1, null);
        anchorIcon.Unload();
        questPointReward.Unload();
        goldReward.Unload();
        getNewCost.Unload();
        // questView_ is already null here, so this restores only the place's own panels and leaves
        // the view's waiting state alone.
        SetIsLoading(false);
    }

    protected override void OnUpdate() => UpdateTimer();

    void Begin(UIQuestDaily view, int index, GameObject? shown)
    {
        Unload();
        (questView_, objectiveIndex_, mainCanvasGroup.Alpha) = (view, index, shown == null ? 0.5f : 1);
        // For an empty place shown is null and matches neither panel, so both go off and only the
        // half-faded frame stays.
        activePanel.SetActive(shown == activePanel);
        cooldownPanel.SetActive(shown == cooldownPanel);
    }

    void Buy(LootData.Chest? cost, bool isNew)
    {
        if (Service == null || questView_ is not { } view)
            return;
        // Kept now, since the popup may be answered after the place has been refilled.
        int index = objectiveIndex_;
        // No cost, or an empty one, sends at once; otherwise the player has to accept first.
        if (cost is not { dropCount: > 0 })
            Send();
        else
            PopupMessageManager.PopupMessage("MainView/Quests/ReloadConfirmTitle", "MainView/Quests/ReloadConfirmDesc", "Word/Ok",
                isNew ? "MainView/Quests/ReloadConfirmNote" : (StringParamLoc?)null, true, ScriptLocalization.Word.Cancel, cost, acceptedCallback: Send);

        void Send()
        {
            // Checked again because the screen may have closed while the popup was open.
            if (this == null || QuestSubManager.instance is not { } service)
                return;
            SetIsLoading(true);
            if (isNew)
                service.ServerForceNewObjective(index, Done);
            else
                service.ServerReloadQuestObjective(index, Done);
        }

        void Done(string? error)
        {
            EndWait(view);
            if (error != null && this != null)
                MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Word.Error, reloadButton.Transform.Position);
        }
    }

    /// <summary>By the time of an answer the place may have been filled anew, or the screen closed.</summary>
    void EndWait(UIQuestDaily view)
    {
        if (this == null)
            return;
        SetIsLoading(false);
        // questView_ may by now be null or another view, so the one that was told to wait is
        // released directly.
        view.SetIsLoading(false);
    }
}
