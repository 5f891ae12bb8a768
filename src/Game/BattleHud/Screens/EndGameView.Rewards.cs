/*
 * Shows the rewards and trophies of a finished battle on the end screen. FillRewards reads the
 * result fields, so they must be set before it runs; it fills the pool with cells, places the two
 * points panels after them and sets the trophy counters to 0. The animation later calls
 * TriggerTrophyFlyup, and each arrival moves both counters on through ShowTrophies. UnloadRewards
 * empties the cells and forgets the result.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>What the server says the battle has brought: things, and the trophies that change hands.</summary>
public sealed partial class EndGameView
{
    public GameObject rewardsPanel = null!;
    public UIObjectPool rewardPool = null!;
    public LiveEventsEndGamePointsView liveEventsPointsPanel = null!;
    public BattlePassEndGamePointsView battlePassPointsPanel = null!;
    public GameObject playerMmrPanel = null!, enemyMmrPanel = null!;
    public Label mmrChangeText = null!, enemyMmrChangeText = null!;
    public Color mmrIncreaseColor = Color.White, mmrDecreaseColor = Color.White;
    public OrvAssetSprite? trophySprite;

    /// <summary>Trophies fly only to the player: what a defeat costs is not rubbed in.</summary>
    public UILootGainSender trophySender = null!;

    public UILootGainReceiver playerTrophyReceiver = null!, enemyTrophyReceiver = null!;

    List<LootData.Chest> rewards_ = [];
    OrvBattlePassPointsReport? battlePassPointsReport_;
    string? zarkonaChestId_;
    int chestSlotGranted_ = -1;
    PvPResult? pvpResult_;
    OrvLiveEventPointsReport? liveEventsPointsReport_;
    /// <summary>
    /// The count now on display; ShowTrophies sets it together with the texts, and arrivals add to
    /// it.
    /// </summary>
    int trophiesArrived;

    /// <summary>Called by the animation, once both counters are in sight.</summary>
    public void TriggerTrophyFlyup()
    {
        // Goes on only with a result that gains trophies, so a loss, a zero or a missing result
        // sends nothing.
        if (pvpResult_ is not { attackerMMRDelta: > 0 and var won })
            return;
        ShowTrophies(0);
        // The target is given as a function, so its position can be read after the call, when the
        // counter may have moved. The final callback sets the exact sum, whatever the single
        // arrivals added up to.
        trophySender.Send(trophySprite, won, enemyTrophyReceiver.target!.Position.AsVector2(), () => playerTrophyReceiver.target!.Position.AsVector2(),
            doneCallback: () => ShowTrophies(won));
    }

    void OnTrophyReceived(int count)
    {
        ShowTrophies(trophiesArrived + count);
        playerTrophyReceiver.GetComponent<LootCatcher>()?.Catch();
    }

    void FillRewards()
    {
        // Lets the method run again without doubling the cells.
        rewardPool.ReleaseAll();
        bool hasEventPoints = liveEventsPointsReport_ is { totalPoints: > 0 };
        bool hasPassPoints = battlePassPointsReport_?.IsHavePointsReportByType(OrvBattlePassPointsReport.Kills) == true;
        bool hasRewards = !string.IsNullOrEmpty(zarkonaChestId_) || rewards_.Count > 0 || hasEventPoints || hasPassPoints;
        // Rewards and tips exclude each other, and the button's words follow the same choice.
        rewardsPanel.SetActive(hasRewards);
        gameTips.GameObject.SetActive(!hasRewards);
        (closeButton.buttonText as LocalizedLabel)?.Term = hasRewards ? "Word/Claim" : "MatchCombat/Onward";
        if (ZarkonaChestClient.GetById(zarkonaChestId_) is { } chest)
        {
            // If any link in this chain is missing the comparison is with null, which is false, so
            // the chest does not count as instant.
            bool isInstant = CurrentPlayer.data?.chestUnlocks?.GetSlot(chestSlotGranted_)?.GetUnlockTimeRemaining() <= TimeSpan.Zero;
            AddReward(LootData.Chest.ChestArenaChest(chest.chestType, -1, 1), new() { [nameof(UIZarkonaChest.Options.IsInstant)] = isInstant });
        }
        rewards_.ForEach(reward => AddReward(reward, null));
        liveEventsPointsPanel.Initialize(liveEventsPointsReport_);
        liveEventsPointsPanel.GameObject.SetActive(hasEventPoints);
        // Moved behind the cells just taken from the pool. The pass points do the same afterwards
        // and so end up last.
        liveEventsPointsPanel.Transform.SetAsLastSibling();
        // True only with a report, which is why the report can be used without a check. Without a
        // battle result the kills count as 0.
        if (hasPassPoints)
            battlePassPointsPanel.Initialize(pvpResult_?.defenderUnitsLost ?? 0, battlePassPointsReport_!);
        battlePassPointsPanel.GameObject.SetActive(hasPassPoints);
        battlePassPointsPanel.Transform.SetAsLastSibling();
        // The counters wait at 0 until the trophies fly.
        ShowTrophies(0);
        bool hasWonTrophies = pvpResult_?.attackerMMRDelta > 0;
        playerMmrPanel.SetActive(hasWonTrophies);
        enemyMmrPanel.SetActive(hasWonTrophies);
        // Without the counters, the swords take their place.
        foreach (var swords in (Transform[])[playerSwords[0].Transform.Parent!, enemySwords[0].Transform.Parent!])
            if (!hasWonTrophies)
                Tween.MoveLocal(swords, swords.LocalPosition + new Vector3(CounterWidth + Sizes.Gap, 0, 0), 0.3).Ease(Ease.OutCubic);
    }

    void AddReward(LootData.Chest reward, Dictionary<string, object?>? options)
    {
        var cell = rewardPool.Get<UIChest>()!;
        cell.Initialize(reward, options);
        cell.SetDisplayMode(UICollectible.DisplayMode_All);
        // The number grows by 2 with each cell in use: 2, 4, 6, so that they arrive one after
        // another.
        cell.Arriving(2 * rewardPool.inUseCount, from: 0.4f);
    }

    /// <summary>The opponent need not lose what the player gains: that number runs down in step, to what the server said.</summary>
    void ShowTrophies(int arrived)
    {
        SetTrophyText(mmrChangeText, trophiesArrived = arrived);
        // With +30 for the player and -20 for the opponent, 15 arrived give -20 * 15 / 30 = -10,
        // and 30 give exactly -20. Multiplying first matters, as 15 / 30 in whole numbers would be
        // 0; the pattern keeps out a division by zero.
        SetTrophyText(enemyMmrChangeText, pvpResult_ is { attackerMMRDelta: not 0 } result ? result.defenderMMRDelta * arrived / result.attackerMMRDelta : 0);
    }

    /// <summary>
    /// Always shows the sign except at zero: "+30", "-10", "0", the last in white.
    /// </summary>
    void SetTrophyText(Label text, int delta) =>
        (text.Text, text.Color) = ($"{delta:+0;-0;0}", delta > 0 ? mmrIncreaseColor : delta < 0 ? mmrDecreaseColor : Color.White);

    void UnloadRewards()
    {
        rewardPool.ReleaseAll();
        trophySender.Unload();
        // With no result left, a late call from the animation sends no trophies.
        pvpResult_ = null;
    }
}
