/*
 * Chooses between a call for attention and the small bar of quest points, from what
 * QuestSubManager and, where event quests are shown, LiveEventsSubManager report. RefreshData
 * makes the choice. A change in a quest's progress, the initialization of either manager and the
 * closing of the quest view all go to OnNews. OnInitialize subscribes to the managers' events, and
 * both Unload and OnDestroyed unsubscribe.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>The way to the quests. It calls when there are new ones or something can be claimed, and else shows the bar of their points.</summary>
public sealed class UIQuestMainViewPanel : ErrandPanel
{
    public GameObject inProgressPanel = null!;
    public UIQuestSequence uiQuestSequence = null!;
    public OrvAssetPrefab questViewPrefab = UIQuestView.Prefab;

    protected override MetaSubManager? Service => QuestSubManager.instance;

    public static UIQuestMainViewPanel Make(RectTransform place)
    {
        var made = Make<UIQuestMainViewPanel>(place, "QuestPoints", "MainView/Quests/Title");
        made.uiQuestSequence = UIQuestSequence.MakeSmall(Build.Group(made, "Progress").Fill());
        (made.inProgressPanel = made.uiQuestSequence.GameObject).SetActive(false);
        return made;
    }

    public override void RefreshData()
    {
        if (QuestSubManager.instance is not { } service || !service.IsInit() || service.GetQuestManager() is not { } quests)
            return;
        // Left null when event quests are not shown, so the tests below count the event as having
        // nothing.
        var events = service.IsShowChallengeQuest() ? LiveEventsSubManager.instance : null;
        bool isClaimable = quests.IsCanClaimNextMilestone() || quests.IsCanClaimAnyObjective() || events?.IsCanClaimChallengeMilestone() == true;
        // Something to claim goes before new quests: with both, the panel calls with the claim
        // text.
        bool isCalling = isClaimable || service.IsHaveNewQuests() || events?.IsHaveNewMilestone() == true;
        Call(isCalling);
        canClaimText.Term = isClaimable ? "Common/ClaimRewards" : "MainView/Quests/NewQuestAvail";
        inProgressPanel.SetActive(!isCalling);
        // Unload makes the bar forget its points, so when it comes back it stands at the right
        // value at once and doesn't slide from an old one.
        if (isCalling)
            uiQuestSequence.Unload();
        else
            uiQuestSequence.Initialize();
    }

    public void OnQuestSubManagerInitialized() => OnNews();

    public void OnObjectiveProgressChanged(int objectiveIndex, int oldProgress, int newProgress) => OnNews();

    public override void OnButtonClick()
    {
        // Compared with false, so a player whose data or tutorial state is missing isn't turned
        // away here.
        if (CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() == false)
            MetaUIManager.DisplayErrorFloatingText(Util.CommonUtil.LString("MainView/Market/CompleteTraining"));
        else if (m_initState == InitState.Initialized)
            UIQuestView.Open(questViewPrefab)?.AppendOnCloseOneTimeCallback(OnNews, isAfterClose: true);
    }

    public override void Unload()
    {
        base.Unload();
        uiQuestSequence.Unload();
        StopListening();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Removing a handler that isn't there does nothing; on a second initialization this keeps
        // each event from calling twice.
        StopListening();
        QuestSubManager.instance?.onObjectiveProgressChanged += OnObjectiveProgressChanged;
        LiveEventsSubManager.instance?.onInitialized += OnNews;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        StopListening();
    }

    void StopListening()
    {
        QuestSubManager.instance?.onObjectiveProgressChanged -= OnObjectiveProgressChanged;
        LiveEventsSubManager.instance?.onInitialized -= OnNews;
    }
}
