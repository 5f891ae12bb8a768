/*
 * Tells the player in the lobby how far a quest has moved on. Announce takes a free notice or
 * makes one, fills it through Initialize and puts it in AutoPopupManager's line. Initialize sets
 * the bar to the old state only; OnDisplay, called when the notice is shown, starts Count, which
 * moves the bar and then reveals the verdict. The fields progress and isDone carry the new state
 * from Initialize to Count.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>The notice in the lobby that a quest has moved on. It asks for nothing, and presses go through it.</summary>
public sealed class UIQuestProgressAutoPopup : Component
{
    public UIMessageBox messageBox = null!;
    public UITextInt progressDeltaText = null!;
    public UIFillBarMulti progressBar = null!;

    Image picture = null!;
    int progress;
    bool isDone;
    [NotCopied] FrameTask? counting;

    /// <summary>Puts one in line. A notice that has had its turn is used again.</summary>
    public static void Announce(int objectiveIndex, int oldProgress, int newProgress)
    {
        if (AutoPopupManager.instance is not { popupParent: { } parent } notices || QuestAt(objectiveIndex) is not { } quest)
            return;
        // Looks among the parent's children for a notice the manager isn't using, and instantiates
        // the prefab only when there is none. Without a prefab nothing is announced.
        var notice = parent.Children.Select(static child => child.GetComponent<UIQuestProgressAutoPopup>()?.GetComponent<UIDialog>())
                .FirstOrDefault(made => made != null && !notices.IsInUse(made))
            ?? ABTestManager.Current.questProgressAutoPopupPrefab?.Instantiate<UIDialog>(parent);
        if (notice == null)
            return;
        // Filled before it joins the line, as Count later reads what Initialize stored.
        notice.GetComponent<UIQuestProgressAutoPopup>()?.Initialize(objectiveIndex, oldProgress, newProgress);
        notices.AppendPopup(Verdict(quest, newProgress), customDialog: notice, delay: 0.5f);
    }

    public void Initialize(int objectiveIndex, int oldProgress, int newProgress)
    {
        if (QuestAt(objectiveIndex) is not { } quest)
            return;
        messageBox.SetTitle(quest.GetDescription());
        messageBox.SetDescription(Verdict(quest, newProgress));
        UIQuestObjective.PictureOf(quest).ShowOn(picture);
        (progressDeltaText.value, progress) = (Math.Max(0, newProgress - oldProgress), newProgress);
        isDone = newProgress >= quest.maxProgress;
        // The bar starts at the old progress. Going from 3 to 5 of 5, it stands at 3 beside +2
        // until the notice is shown. A progress that went down gives +0.
        progressBar.Show(oldProgress, quest.maxProgress, instant: true).SetFillSprite(0, Look.Piece("Bar_Gold"));
    }

    /// <summary>
    /// Null when the manager or the list is missing, or when the place is out of range, negative
    /// included.
    /// </summary>
    static QuestObjective? QuestAt(int place) => QuestSubManager.instance?.GetQuestManager()?.objectives?.ElementAtOrDefault(place);

    static string Verdict(QuestObjective quest, int progress) =>
        CommonUtil.LString(progress < quest.maxProgress ? "MainView/Quests/PopupDescProgress" : "MainView/Quests/PopupDescComplete");

    [Template("meta/battle/prefabs", "AutoPopup_QuestProgress")]
    static GameObject Make(string name)
    {
        var (notice, plate) = DialogTemplates.NoticePlate(name);
        plate.RaycastTarget = false;
        // Higher than others: below lie the arena's name, and the titles and rewards of what comes after a battle.
        notice.GameObject.Rect.FromTop(Sizes.StatusHeight + Sizes.Gap + Sizes.Large / 2);
        var made = notice.GameObject.AddComponent<UIQuestProgressAutoPopup>(popup => popup.messageBox = notice);
        made.picture = Build.Icon(plate, null, 144).FromLeft(120);
        notice.title = Build.Title(plate, "", Letters.Label, 960).Left(220, 42);
        notice.description = Build.Note(plate, "", Letters.Body, Color.White, 540).Left(640, -38).Arriving(from: 0.6f);
        made.progressBar = Build.Meter(plate, "Gold", 0, 1, 400).Left(216, -38);
        // Count waits for this same time before the verdict, so a change here keeps both in step.
        made.progressBar.easeTime = 0.6f;
        made.progressDeltaText = Build.Number(plate, 0, Letters.Title, "+{0}").Right(Sizes.PlatePadding);
        made.progressDeltaText.color = Look.Good;
        notice.onDisplay.Add(made.OnDisplay);
        return notice.GameObject;
    }

    // It may wait long in line, and the bar moves only when it is seen.
    void OnDisplay()
    {
        AudioManagerMeta.PlaySFX(SFX.BubbleBounce);
        // A reused notice may still have an earlier count running, which would reveal the verdict
        // too soon.
        counting?.Stop();
        counting = StartTask(Count());
    }

    /// <summary>The verdict comes when the bar has arrived.</summary>
    IEnumerator Count()
    {
        var verdict = messageBox.description!.GameObject;
        verdict.SetActive(false);
        progressBar.UpdateValue(0, progress);
        yield return Wait.Seconds(progressBar.easeTime);
        verdict.SetActive(true);
        // Green only now, for until the bar arrives it still shows a quest under way.
        if (isDone)
            progressBar.SetFillSprite(0, Look.Piece("Bar_Green"));
    }
}
