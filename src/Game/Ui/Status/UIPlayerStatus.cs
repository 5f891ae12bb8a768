/*
 * Holds the flags that say which counters show and passes them to statusElements, which do the
 * sliding themselves. EnableStatusTypes sets the lasting choice, while SaveAndEnableStatus lays a
 * passing one over it until RestoreStatus. Nothing is pushed to the elements on creation: OnUpdate
 * waits for the player's data, then applies the flags and refreshes each element once. Loot asks
 * here for the counter it should fly to.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.UI;

/// <summary>The strip of counters across the top of the screen. Whoever is in front decides which of them show.</summary>
public sealed class UIPlayerStatus : Component
{
    [Flags]
    public enum StatusType
    {
        PlayerLevel = 1,
        Gold = 2,
        Gem = 4,
        Shield = 8,
    }

    public UIPlayerStatusElement[] statusElements = [];

    /// <summary>
    /// Callbacks of SaveAndEnableStatus, last in, first out; RestoreStatus takes one per call.
    /// </summary>
    readonly Stack<Action> m_CacheBackCallback = new();
    StatusType statusDisplay = GetDefaultStatusDisplay();
    /// <summary>
    /// Null means that no passing choice is in force, which is what EnableStatusTypes checks; 0 is
    /// a real value, saved when nothing was showing.
    /// </summary>
    StatusType? m_SavedStatus;
    bool m_initialized;

    public static UIPlayerStatus? instance => MetaManager.instance?.uiPlayerStatus;

    public static StatusType GetDefaultStatusDisplay() => StatusType.PlayerLevel | StatusType.Gold | StatusType.Gem | StatusType.Shield;

    public static StatusType GetStatusByLootSpecType(SpecType specType) => specType switch
    {
        SpecType.GOLD => StatusType.Gold,
        SpecType.GEMS => StatusType.Gem,
        SpecType.TEAM_XP => StatusType.PlayerLevel,
        SpecType.SHIELD => StatusType.Shield,
        _ => 0,
    };

    /// <summary>
    /// Expects a single flag: a combination such as Gold | Gem gives null.
    /// </summary>
    public static SpecType? GetSpecTypeByStatusType(StatusType status) => status switch
    {
        StatusType.Gold => SpecType.GOLD,
        StatusType.Gem => SpecType.GEMS,
        StatusType.PlayerLevel => SpecType.TEAM_XP,
        StatusType.Shield => SpecType.SHIELD,
        _ => null,
    };

    public StatusType GetEnabledTypes() => statusDisplay;

    public bool IsHaveStatus(StatusType flags) => (statusDisplay & flags) != 0;

    /// <summary>Ignored between <see cref="SaveAndEnableStatus"/> and <see cref="RestoreStatus"/>.</summary>
    public void EnableStatusTypes(StatusType flags)
    {
        if (m_SavedStatus == null)
            EnableStatusTypesInternal(flags);
    }

    public void EnableStatusTypesInternal(StatusType flags)
    {
        // Equal flags would otherwise make the elements slide again for nothing.
        if (flags == statusDisplay)
            return;
        statusDisplay = flags;
        UpdateUI();
    }

    /// <summary>Applies the current flags once more.</summary>
    public void EnableAllStatusTypes() => UpdateUI();

    /// <summary>
    /// Works during a save too, and leaves the saved flags for RestoreStatus to bring back.
    /// </summary>
    public void DisableAllStatusTypes()
    {
        statusDisplay = 0;
        UpdateUI();
    }

    /// <summary>Shows these for a while. However often it is called, restoring leads back to what showed before the first call.</summary>
    public void SaveAndEnableStatus(StatusType flags, Action? backCallback = null)
    {
        // With all four showing, a call for Gold and then one for 0 still keep all four as saved,
        // and one RestoreStatus returns to them.
        m_SavedStatus ??= statusDisplay;
        if (backCallback != null)
            m_CacheBackCallback.Push(backCallback);
        EnableStatusTypesInternal(flags);
    }

    public void HideAndSaveStatus() => SaveAndEnableStatus(0);

    public void RestoreStatus()
    {
        if (m_SavedStatus is { } saved)
            EnableStatusTypesInternal(saved);
        // Cleared before the callback runs, so that the callback can call EnableStatusTypes or
        // save anew.
        m_SavedStatus = null;
        if (m_CacheBackCallback.TryPop(out var back))
            back();
    }

    public void Reset()
    {
        // Must go first, or EnableStatusTypes would ignore the default.
        m_SavedStatus = null;
        EnableStatusTypes(GetDefaultStatusDisplay());
        UIOverlayController.instance?.SetBasePlayerStatus(GetDefaultStatusDisplay());
    }

    public Transform? GetTransformBySpecType(SpecType specType) => GetPlayerStatusElementBySpecType(specType)?.GetIconTransform();

    /// <summary>The counter that such loot flies to: the front overlay's own, if it has one.</summary>
    public UIPlayerStatusElement? GetPlayerStatusElementBySpecType(SpecType specType)
    {
        // A type without a counter gives 0, which matches no element's flags, so the search of
        // statusElements ends in null.
        var status = GetStatusByLootSpecType(specType);
        return UIOverlayController.instance?.GetFrontOverlay()?.GetPlayerStatusElement(status) ?? UIPlayerStatusElement.Find(statusElements, status);
    }

    public void UpdateUI()
    {
        foreach (var element in statusElements)
            element.SetDisplayStatus(statusDisplay);
    }

    protected override void OnUpdate()
    {
        if (m_initialized || DataManager.instance?.playerData == null)
            return;
        m_initialized = true;
        UpdateUI();
        foreach (var element in statusElements)
            element.Refresh();
    }
}
