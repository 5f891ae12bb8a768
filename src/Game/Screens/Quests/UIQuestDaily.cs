/*
 * Shows the day's quests and keeps them current. Initialize registers for quest and milestone news
 * and leaves the loading to the base class, whose Load fills the bar first and then each place
 * through Fill. Later news goes straight to the places or the bar it concerns, without a full
 * load. OnObjectiveClaimed splits a claim's loot so that the points start from a place of their
 * own. Unload and destruction both end the listening.
 */
using System.Collections;
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>The day's quests under the bar that they fill. The first empty place says when the next quest comes.</summary>
public sealed class UIQuestDaily : QuestPanel
{
    const int Places = 3;

    public float displayGap = 0.05f;
    public UIQuestSequence uiQuestSequence = null!;
    public UIQuestObjective[] objectives = [];

    GameObject passSign = null!;

    protected override MetaSubManager? Service => QuestSubManager.instance;

    static QuestManager? Quests => QuestSubManager.instance?.GetQuestManager();

    public override void Initialize()
    {
        // Initialize may run more than once; without this each event would be handled twice.
        StopListening();
        QuestSubManager.instance?.onObjectiveUpdated += OnQuestObjectiveUpdated;
        QuestSubManager.instance?.onMilestoneUpdated += OnMilestoneUpdated;
        // Reaching the unlock level is enough. Without player data the comparison is false and the
        // sign stays hidden.
        passSign.SetActive(CurrentPlayer.data?.teamLvl >= BattlePassSubManager.GetBattlePassUnlockLvl());
        // Comes last because it can start the load at once.
        base.Initialize();
    }

    public void OnQuestSubManagerInitialized() => OnServiceInitialized();

    public void OnQuestObjectiveUpdated(int objectiveIndex)
    {
        // As an unsigned number -1 becomes 4294967295, so this one test turns away negative and
        // too large indices alike.
        if ((uint)objectiveIndex >= objectives.Length)
            return;
        // The empty places are filled again too, as the first of them may now be another. If
        // places 1 and 2 are empty and a quest arrives in 1, the countdown has to move to 2.
        for (int i = 0; i < objectives.Length; i++)
            if (i == objectiveIndex || QuestAt(i) == null)
                Fill(i);
    }

    public void OnMilestoneUpdated(int milestoneIndex) => uiQuestSequence.Initialize();

    /// <summary>The points fly from their own place to the bar; all else starts together.</summary>
    public void OnObjectiveClaimed(Vector2 questPointPosition, Vector2 otherRewardsPosition, LootReport[]? rewards)
    {
        // A null array counts as empty, so nothing is found and nothing plays.
        var points = Array.Find(rewards ?? [], static report => report.originalChest?.specType == SpecType.QUEST_POINTS);
        if (points != null)
            LootGainManager.instance?.PlayLootGain(points.originalChest!, startPos: questPointPosition);
        // Leaves out the points report played above; if there was none, all reports remain. An
        // empty rest plays nothing.
        if (Array.FindAll(rewards ?? [], report => report != points) is { Length: > 0 } others)
            LootGainManager.instance?.PlayLootGain(others, startPos: otherRewardsPosition);
    }

    public override void Unload()
    {
        // Goes first because it stops a running load, which would otherwise switch places on again
        // after the loop below has hidden them.
        base.Unload();
        StopListening();
        uiQuestSequence.Unload();
        foreach (var place in objectives)
        {
            place.Unload();
            place.GameObject.SetActive(false);
        }
    }

    internal static UIQuestDaily Make(Component list)
    {
        // The stack holds the bar, the header and three places: five parts with four gaps between
        // them, hence Places + 1.
        const float height = UIQuestSequence.PlateHeight + Sizes.HeaderHeight + Places * Sizes.TaskRow + (Places + 1) * Sizes.Gap;
        var root = Build.Group(list, "Daily").SetSize(Sizes.Column, height).Stacked(Sizes.Gap, ChildAlignment.UpperCenter);
        var made = root.GameObject.AddComponent<UIQuestDaily>();
        made.uiQuestSequence = UIQuestSequence.Make(root);
        made.passSign = MakePassSign(made.uiQuestSequence);
        Build.Header(root, "MainView/Quests/Today");
        made.objectives = [.. Enumerable.Range(0, Places).Select(_ => UIQuestObjective.Make(Build.Group(root, "Place").SetSize(Sizes.Column, Sizes.TaskRow)))];
        made.inputBlocker = UIQuestView.Blocker(root);
        return made;
    }

    protected override IEnumerator Load()
    {
        uiQuestSequence.Initialize();
        for (int i = 0; i < objectives.Length; i++)
        {
            // With three places and 0.05 seconds each, the last one appears after about 0.15
            // seconds.
            yield return Wait.Seconds(displayGap);
            Fill(i);
        }
    }

    protected override void OnDestroyed()
    {
        // The base removes only its own handler; the two for quests and milestones are removed
        // here.
        base.OnDestroyed();
        StopListening();
    }

    /// <summary>Where a quest's points for the pass land, since this page hides the pass's own button.</summary>
    static GameObject MakePassSign(Component plate)
    {
        var sign = Build.Chip(plate, Goods.Thing("BattlePassPoints", "BattlePass/Title"), Letters.Label, maxWidth: Sizes.Third);
        sign.Right(Sizes.PlatePadding, 170).GameObject.AddComponent<UIBattlePassPointLootGainListener>().Catching(sign.Icon, SFX.LootCollect);
        // Hidden until Initialize has compared the player's level.
        sign.GameObject.SetActive(false);
        return sign.GameObject;
    }

    /// <summary>
    /// Null stands for an empty place, whether the list is missing, too short or holds nothing
    /// there.
    /// </summary>
    static QuestObjective? QuestAt(int place) => Quests?.objectives?.ElementAtOrDefault(place);

    void Fill(int place)
    {
        objectives[place].GameObject.SetActive(true);
        // The countdown goes to an empty place with quests in all places before it. For place 0
        // there are none before, so the test holds; with only place 0 filled, 1 counts down and 2
        // is given a null quest.
        if (QuestAt(place) == null && Quests != null && Enumerable.Range(0, place).All(static before => QuestAt(before) != null))
            objectives[place].InitializeCooldown(this, place, Quests.GetNewQuestPointsTime());
        else
            objectives[place].InitializeObjective(this, place, QuestAt(place));
    }

    /// <summary>
    /// Works without a registration too, so Initialize, Unload and OnDestroyed can call it in any
    /// order.
    /// </summary>
    void StopListening()
    {
        QuestSubManager.instance?.onObjectiveUpdated -= OnQuestObjectiveUpdated;
        QuestSubManager.instance?.onMilestoneUpdated -= OnMilestoneUpdated;
    }
}
