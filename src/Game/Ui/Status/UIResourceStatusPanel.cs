/*
 * Shows how much the player owns, in two ways. UIResourceStatusPanel is the full counter: it
 * refreshes on login, on a change of game state and when enabled, and its loot listener, if set,
 * decides which amount is displayed while loot is landing. Both routes end in
 * UpdateResourceAmount(int), which writes number, maximum and bar. UIOwnedNumber and its two
 * subclasses are the plain way: they compare the owned count with the last one written on every
 * update.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.UI;

/// <summary>The player's gold or gems in the status bar, with the button that leads to more.</summary>
public class UIResourceStatusPanel : UIPlayerStatusElement, IUIOverlayLoadable
{
    public UIResource? uiResource;
    public UIButton? button;
    public UITextInt? maxValueText;
    public UIFillBarMulti? progressBar;

    public SpecType resourceType
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            // While inactive the new kind is just stored, and OnEnabled shows it later.
            if (GameObject is not null && IsActiveAndEnabled)
                ShowKind();
        }
    }

    public override bool IsCanDisplay() => base.IsCanDisplay() && CurrentPlayer.data != null;

    public override Transform GetIconTransform() => uiResource?.Transform ?? Transform;

    public override void Refresh()
    {
        if (!IsCanDisplay())
            return;
        // The listener answers later through SetDisplayValue, so an amount still in flight is not
        // given away here.
        if (lootGainListener != null)
            lootGainListener.SetDirty();
        else
            UpdateResourceAmount();
    }

    public void UpdateResourceAmount() => UpdateResourceAmount(CurrentPlayer.data?.GetResourceCount(resourceType) ?? 0);

    public void UpdateResourceAmount(int amount)
    {
        // A missing or negative maximum becomes 0, which hides the maximum and the bar. An amount
        // of 300 with a maximum of 1000 shows both, the bar at 300 of 1000.
        int max = Math.Max(0, CurrentPlayer.data?.GetResourceMaxCount(resourceType, out _) ?? 0);
        uiResource?.value = amount;
        maxValueText?.GameObject.SetActive(max > 0);
        maxValueText?.value = max;
        progressBar?.GameObject.SetActive(max > 0);
        progressBar?.UpdateMaxValue(0, max, true);
        progressBar?.UpdateValue(0, amount, true);
    }

    public void OnPlusButtonClick()
    {
        if (GameStateManager.instance?.GetGameState() != GameState.Main)
            return;
        // Missing player data or tutorial state compares as null, not false, and so does not hold
        // back the market.
        if (CurrentPlayer.data?.tutorialState?.IsBasicTutorialDone() == false)
            UIUtil.AddFloatingText("MainView/Market/CompleteTraining");
        else if (resourceType == SpecType.GEMS)
            UIOverlayManager.instance?.OpenMarketGems();
        else if (resourceType == SpecType.GOLD)
            UIOverlayManager.instance?.OpenMarketGold();
    }

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState) => Refresh();

    public UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnDisplay;
    public UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnHidden;
    public void OnOverlayLoad() => Enabled = true;
    public void OnOverlayUnload() => Enabled = false;

    protected override void OnEnabled()
    {
        // The base method is not called; ShowKind does the refreshing. These subscriptions must
        // match those removed in OnDisabled.
        MetaManager.instance?.onLoggedIn += Refresh;
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
        button?.onClick.Add(OnPlusButtonClick);
        ShowKind();
    }

    protected override void OnDisabled()
    {
        MetaManager.instance?.onLoggedIn -= Refresh;
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
        button?.onClick.Remove(OnPlusButtonClick);
    }

    void ShowKind()
    {
        uiResource?.SetResource(resourceType);
        // A page's purse that counted up from nothing would look like a gain.
        if (IsCanDisplay() && lootGainListener is UIResourceStatusLootGainListener listener)
        {
            // Writes the owned amount directly, then ends any count that this may have started,
            // before Refresh hands over to the listener.
            UpdateResourceAmount();
            listener.textIntAnim?.ForceFinish();
        }
        Refresh();
    }
}

/// <summary>Lets a purse count up as its loot lands.</summary>
public sealed class UIResourceStatusLootGainListener : UILootGainEventListener
{
    public UIResourceStatusPanel? statusPanel;
    public UITextIntAnim? textIntAnim;

    public override SpecType GetLootType() => statusPanel?.resourceType ?? SpecType.TEAM_XP;

    public override int GetValueFromPlayerData(PlayerData playerData) => playerData.GetResourceCount(GetLootType());

    public override void SetDisplayValue(int value) => statusPanel?.UpdateResourceAmount(value);

    public override IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback) =>
        ShowAndHold(viewEvent, textIntAnim?.maxAnimTime ?? 0, doneCallback);
}

/// <summary>A plain number that follows what the player owns of one thing.</summary>
public abstract class UIOwnedNumber(SpecType thing) : Component
{
    /// <summary>
    /// The amount last written, or what the text held on enabling; a text changed from elsewhere in
    /// between is not noticed.
    /// </summary>
    int shown;

    protected abstract UITextInt Text { get; }

    protected override void OnEnabled() => shown = Text.value;

    protected override void OnUpdate()
    {
        // Without player data the pattern fails and the old number stays.
        if (CurrentPlayer.data?.GetResourceCount(thing) is { } owned && owned != shown)
            Text.value = shown = owned;
    }
}

public sealed class UIGemsPanel() : UIOwnedNumber(SpecType.GEMS)
{
    /// <summary>
    /// Must be set before the component is enabled, since OnEnabled reads its value.
    /// </summary>
    public UITextInt gemsText = null!;

    protected override UITextInt Text => gemsText;
}

public sealed class UIGoldPanel() : UIOwnedNumber(SpecType.GOLD)
{
    public UITextInt goldText = null!;

    protected override UITextInt Text => goldText;
}
