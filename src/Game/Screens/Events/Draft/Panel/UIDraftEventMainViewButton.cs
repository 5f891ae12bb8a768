/*
 * Draws the square button that sums up the running draft: wins so far, the next reward to claim,
 * and a countdown. It holds no draft data and reads the service singleton afresh on each refresh,
 * so a missing service or session shows 0 wins and no reward. An initialization refreshes
 * everything, while the panel update moves only the clock. Make builds the object and fills the
 * public fields that the refresh methods rely on.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The running draft on the Battle page: the wins, the reward that waits, and the time left.</summary>
public sealed class UIDraftEventMainViewButton : UIMainPageSubPanel, IUnloadable
{
    public UIChest uiNextReward = null!;
    public UITimer timer = null!;
    public GameObject winsPanel = null!;
    public UITextInt winValueText = null!;

    public static OrvAssetPrefab Prefab => new(UIDraftEventSubPanel.Bundle, "DraftButton");

    static DraftModeSubManager? Service => DraftModeSubManager.instance;

    public void OnDraftEventManagerInitialized()
    {
        UpdateWinsAndReward();
        UpdateSeasonTimer();
    }

    public void UpdateWinsAndReward()
    {
        winValueText.value = Service?.sessionInfo?.wins ?? 0;
        int due = Service?.GetNextClaimIndex() ?? -1;
        // A negative index means that nothing is due, and the chest is cleared with null.
        // Otherwise the premium reward is asked for only when the player has premium and that
        // track is due at the same win: with 3 due overall and 4 next on premium, the free reward
        // of 3 is shown.
        uiNextReward.Initialize(due < 0 ? null
            : Service!.draftModeDataClient!.rewards[due].GetReward(Service.sessionInfo!.isPremium && due == Service.GetNextRewardClaimIndex(true)));
    }

    public void UpdateSeasonTimer()
    {
        var left = Service?.TimeLeft;
        // Without a time left the clock is hidden, and the zero below merely fills it.
        timer.GameObject.SetActive(left != null);
        timer.SetTimeSpan(left ?? TimeSpan.Zero);
    }

    public void Unload() => uiNextReward.Unload();

    // Its page initializes it anew with every change of the draft.
    protected override void OnInitialize()
    {
        base.OnInitialize();
        OnDraftEventManagerInitialized();
    }

    protected override void OnPanelUpdate() => UpdateSeasonTimer();

    [Template(UIDraftEventSubPanel.Bundle, "DraftButton")]
    static GameObject Make(string name)
    {
        const float size = 232;
        var root = GameObject.WithRect(name).Rect.SetSize(size, size).Arriving(from: 0.4f);
        var panel = root.GameObject.AddComponent<UIDraftEventMainViewButton>();
        var button = Build.Group(root, "Button").Fill().OnPress(root.GameObject.AddComponent<UIOverlayButtonHelper>().OpenEvents);
        Build.Picture(button, new OrvAssetSprite("meta/draft/textures.hd", "MainViewButton"), size, size);
        panel.timer = Build.Clock(button, Letters.Caption).FromBottom(-8);
        var wins = Build.Row(button, Tone.Cream, 72, 140).Pin(0, 1, 62, -32);
        Build.Icon(wins, Look.Thing("Nav_Battle"), 56).Left(12);
        panel.winsPanel = wins.GameObject;
        panel.winValueText = Build.InkTitle(wins, "", Letters.Body, 64).Place(28, 0).GameObject.AddComponent<UITextInt>();
        panel.uiNextReward = Build.LootIcon(button, 84).Pin(1, 1, -32, -36);
        return root.GameObject;
    }
}
