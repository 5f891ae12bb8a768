using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>What the server says the battle has brought: things, and the trophies that change hands.</summary>
public sealed partial class EndGameView
{
    public GameObject rewardsPanel = null!;
    public UIObjectPool rewardPool = null!;
    public GameObject playerMmrPanel = null!, enemyMmrPanel = null!;
    public Label mmrChangeText = null!, enemyMmrChangeText = null!;
    public Color mmrIncreaseColor = Color.White, mmrDecreaseColor = Color.White;
    public OrvAssetSprite? trophySprite;

    List<LootData.Chest> rewards_ = [];
    string? zarkonaChestId_;
    int chestSlotGranted_ = -1;
    PvPResult? pvpResult_;

    /// <summary>Called by the animation, once both counters are in sight.</summary>
    public void TriggerTrophyFlyup()
    {
        if (pvpResult_ is not { attackerMMRDelta: > 0 } result)
            return;
        // Joins here: the flight.
        ShowTrophies(result.attackerMMRDelta);
    }

    void FillRewards()
    {
        rewardPool.ReleaseAll();
        bool hasRewards = !string.IsNullOrEmpty(zarkonaChestId_) || rewards_.Count > 0;
        rewardsPanel.SetActive(hasRewards);
        gameTips.GameObject.SetActive(!hasRewards);
        (closeButton.buttonText as LocalizedLabel)?.Term = hasRewards ? "Word/Claim" : "MatchCombat/Onward";
        // Joins here: the cells.
        // Joins here: the panels of the event's points and of the battle pass's.
        ShowTrophies(0);
        playerMmrPanel.SetActive(pvpResult_ is { attackerMMRDelta: > 0 });
        enemyMmrPanel.SetActive(playerMmrPanel.ActiveSelf);
    }

    /// <summary>The opponent need not lose what the player gains: that number runs down in step, to what the server said.</summary>
    void ShowTrophies(int arrived)
    {
        SetTrophyText(mmrChangeText, arrived);
        SetTrophyText(enemyMmrChangeText, pvpResult_ is { attackerMMRDelta: > 0 } result ? result.defenderMMRDelta * arrived / result.attackerMMRDelta : 0);
    }

    void SetTrophyText(Label text, int delta) =>
        (text.Text, text.Color) = ($"{delta:+0;-0;0}", delta > 0 ? mmrIncreaseColor : delta < 0 ? mmrDecreaseColor : Color.White);

    void UnloadRewards()
    {
        rewardPool.ReleaseAll();
        pvpResult_ = null;
    }
}
