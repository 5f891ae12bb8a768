/*
 * Explains and shows how pass points are earned, and receives them when they fly in.
 * UIBattlePassPointConvert fills chips and a tooltip with the worth of quests, events and kills.
 * UIBattlePassPointProgress sets a bar from the reached tier to the next, or towards the
 * completion reward after the last. The listeners at the end tie two kinds of loot to the pass
 * panel. All of them read the current season from BattlePassSubManager and keep no copy of it.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>What a quest point, a win and a kill are worth to the pass.</summary>
public sealed class UIBattlePassPointConvert : Component, IUnloadable
{
    public GoodsLabel questPassPointPanel = null!, eventPassPointPanel = null!, killPointPanel = null!;
    public UIButton tooltipButton = null!;

    /// <summary>
    /// Falls back to an empty season, so the readers below need no null checks.
    /// </summary>
    static BattlePassData Season => BattlePassSubManager.instance?.battlePassData ?? new();
    /// <summary>
    /// The rate is a fixed-point number and is rounded for display: 1.6 shows as 2, and 0.4 becomes
    /// 0, which hides the chip and drops its tooltip line.
    /// </summary>
    static int PerQuestPoint => Fix64Util.RoundToInt(Season.questPointsToBattlePassPoints);

    public void Initialize(UIBattlePassView view)
    {
        Show(questPassPointPanel, Goods.Thing("QuestPoints"), PerQuestPoint);
        Show(killPointPanel, Goods.Thing("Nav_Battle"), Season.battlePassPointsPerKill);
        // One chip serves both kinds of event. A draft event comes first; failing that, a live
        // event season gives its own picture. With neither, 0 points hide the chip.
        if (UIMainPageLeaderboard.GetCurrentEventType(out _, out _) == UIMainPageLeaderboard.EventType.DraftEvent)
            Show(eventPassPointPanel, Goods.Thing("Draft"), Season.battlePassPointsPerWinDraft);
        else if (Zarkona.LiveEvents.LiveEventsSubManager.instance?.liveEventSeasonsDataClient is { } running)
            Show(eventPassPointPanel, new() { Reference = running.spriteEventPoint }, Season.battlePassPointsPerWinWithEventPoints);
        else
            Show(eventPassPointPanel, default, 0);
    }

    public void OnTooltipButtonClick()
    {
        (string Term, int Points)[] ways =
        [
            ("BattlePass/PointTipQuest", PerQuestPoint), ("BattlePass/PointTipLiveEvents", Season.battlePassPointsPerWinWithEventPoints),
            ("BattlePass/PointTipKills", Season.battlePassPointsPerKill),
        ];
        // Ways worth 0 points get no line, so the tooltip names only what counts in this season.
        var lines = ways.Where(static way => way.Points > 0)
            .Select(static way => new StringParamLoc("BattlePass/PointTipLine", [new StringParamLoc(way.Term, [way.Points])]).ToString());
        UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(tooltipButton.Transform,
            CommonUtil.LString("BattlePass/PointName"), string.Join('\n', lines));
    }

    /// <summary>
    /// Only the event chip can hold a picture taken from the live event's data, so it alone is
    /// emptied.
    /// </summary>
    public void Unload() => eventPassPointPanel.Show(default);

    internal static UIBattlePassPointConvert Make(Component parent)
    {
        var row = Build.Row(parent, Tone.Dark, 136);
        var made = row.GameObject.AddComponent<UIBattlePassPointConvert>();
        Build.Title(row, "BattlePass/PointName", Letters.Label, 360).Left(Sizes.Margin);
        var chips = Build.Group(row, "Ways").Fill(420, 0, 160, 0).Abreast(Sizes.DenseGap, ChildAlignment.MiddleRight);
        (made.killPointPanel, made.questPassPointPanel, made.eventPassPointPanel) = (Chip(), Chip(), Chip());
        made.tooltipButton = Build.InfoButton(row, made.OnTooltipButtonClick).FromRight(80);
        return made;

        GoodsLabel Chip() => Build.Chip(chips, default, Letters.Label);
    }

    static void Show(GoodsLabel chip, Goods source, int points)
    {
        // Besides hiding worthless ways, this switches a chip back on when a later call brings
        // points for it.
        chip.GameObject.SetActive(points > 0);
        chip.Show(source with { Amount = new("BattlePass/Worth", [points, Season.pointIconText ?? ""]) });
    }
}

/// <summary>The way from the tier that is reached to the next one, or to the reward beyond the last.</summary>
public sealed class UIBattlePassPointProgress : Component, IUnloadable
{
    public GameObject mainPanel = null!, rewardTierPanel = null!, completionRewardPanel = null!;
    public UIFillBarMulti progressBar = null!;
    public UITextInt rewardTierPointText = null!;
    public UIChest completionReward = null!;

    public void Initialize()
    {
        if (BattlePassSubManager.instance is not { battlePassData: { } season } pass)
            return;
        // With tiers at 100 and 300 and 150 points, from is 100 and to is 300, so the bar shows 50
        // of 200 and the stop reads 300. The next tier is asked for even from the last one, so
        // GetRewardTier has to accept an index one past the end.
        int tier = season.GetRewardTierIndexByPoints(pass.Points), from = season.GetRewardTier(tier).req, to = season.GetRewardTier(tier + 1).req;
        // Indexes start at 0, so with 30 tiers the last is 29.
        bool isLast = tier >= season.GetTierCount() - 1;
        // After the last tier the bar stays only if a completion reward gives it something to lead
        // to.
        mainPanel.SetActive(!isLast || season.completionReward != null);
        rewardTierPanel.SetActive(!isLast);
        completionRewardPanel.SetActive(isLast);
        // Passing null before the last tier clears a reward left from an earlier call.
        completionReward.Initialize(isLast ? season.completionReward : null);
        rewardTierPointText.value = to;
        // After the last tier the goal is the size of the completion reward: with the last tier at
        // 3000, a size of 500 and 3200 points, the bar shows 200 of 500. Max keeps the bar from
        // going below 0 while points are short of the tier found.
        progressBar.Show(Math.Max(0, pass.Points - from), isLast ? season.battlePassPointsCompletionReward : to - from);
    }

    public void Unload() => completionReward.Unload();

    /// <summary>A bar from so far into its holder, and at the holder's right end where it leads.</summary>
    internal static UIBattlePassPointProgress Make(Component holder, float barAt, float length, float barHeight)
    {
        var made = holder.GameObject.AddComponent<UIBattlePassPointProgress>();
        var main = Build.Group(holder, "Way").Fill();
        // The group takes no presses, so a tap on the bar or the reward cell reaches what lies
        // beneath.
        main.GameObject.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        made.progressBar = Build.Meter(main, "Gold", 0, 1, length).Left(barAt, barHeight);
        var stop = Build.Row(main, Tone.Purple, 72, 124).FromRight(88, barHeight);
        made.rewardTierPointText = Build.Number(stop, 0, Letters.Caption, Build.Grouped).Size(108, 64);
        // Shares its place at the right end with the stop; Initialize shows one or the other.
        made.completionReward = Build.LootCell(main, 116).FromRight(88);
        (made.mainPanel, made.rewardTierPanel, made.completionRewardPanel) = (main.GameObject, stop.GameObject, made.completionReward.GameObject);
        return made;
    }
}

/// <summary>Where points and gold for the pass land. It shows no number: the pass's record comes from the server a moment later.</summary>
public abstract class PassLootListener : UILootGainEventListener
{
    public UITextIntAnim? textIntAnim;

    public override void SetDisplayValue(int value) { }

    /// <summary>
    /// Without a textIntAnim the hold time is 0.
    /// </summary>
    public override IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback) =>
        ShowAndHold(viewEvent, textIntAnim?.maxAnimTime ?? 0, doneCallback);
}

public sealed class UIBattlePassPointLootGainListener : PassLootListener
{
    public override SpecType GetLootType() => SpecType.BATTLE_PASS_POINTS;

    /// <summary>
    /// Reads the pass manager and not the player data it is given, with 0 when there is no manager.
    /// </summary>
    public override int GetValueFromPlayerData(PlayerData playerData) => BattlePassSubManager.instance?.Points ?? 0;
}

public sealed class UIBattlePassGoldBankLootGainListener : PassLootListener
{
    public override SpecType GetLootType() => SpecType.GOLD_BANK;

    /// <summary>
    /// Gives 0 both without a manager and while the player's pass record is missing.
    /// </summary>
    public override int GetValueFromPlayerData(PlayerData playerData) => BattlePassSubManager.instance?.dbBattlePass?.goldBank ?? 0;
}
