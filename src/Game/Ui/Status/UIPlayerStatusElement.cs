using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using StatusType = Orvane.UI.UIPlayerStatus.StatusType;

namespace Orvane.UI;

/// <summary>
/// A counter of the status bar, or a group of them. It slides away when its flags go off, and out and in again when
/// they change, so that its children change unseen.
/// </summary>
public class UIPlayerStatusElement : Component
{
    /// <summary>The flags that it answers for.</summary>
    public StatusType statusTypes;

    public UIPlayerStatusAnim? anim;
    public CanvasGroup? canvasGroup;
    public UIPlayerStatusElement[] childElements = [];

    /// <summary>Counts its value up as loot arrives.</summary>
    public MetaUI.UILootGainEventListener? lootGainListener;

    protected StatusType m_status;
    protected bool m_isDisplayed = true, m_isBlockPlayerDataChange;

    public StatusType GetStatusType() => statusTypes;

    public virtual bool IsCanDisplay() => GameStateManager.instance?.GetGameState() is GameState.Main or GameState.Battle;

    /// <summary>Where loot flies to.</summary>
    public virtual Transform GetIconTransform() => Transform;

    public virtual void Refresh() { }

    public virtual void SetIsBlockPlayerDataChange(bool isBlock)
    {
        m_isBlockPlayerDataChange = isBlock;
        foreach (var child in childElements)
            child.SetIsBlockPlayerDataChange(isBlock);
    }

    public void SetDisplayStatus(StatusType flags)
    {
        var old = m_status;
        m_status = flags;
        OnStatusChanged(old, flags, null);
    }

    public void OnStatusChanged(StatusType oldStatus, StatusType newStatus, Action? doneCallback)
    {
        m_isDisplayed = IsCanDisplay() && (newStatus & statusTypes) != 0;
        if (anim == null || ABTestManager.instance is not { } sets || !sets.IsInit())
        {
            Done();
            return;
        }
        // The slide that is cut short reports its end first, or that would switch touches on again.
        anim.Stop();
        SetTouchable(false);
        canvasGroup?.Alpha = 1;
        var settings = sets.GetData();
        float speed = settings.playerStatusAnimSpeed == 0 ? 1 : settings.playerStatusAnimSpeed;
        float outTime = settings.overlayWipeInTime / speed, backTime = settings.overlayWipeOutTime / speed;
        if (!m_isDisplayed)
        {
            anim.PlayForward(outTime, (Action)UpdateChildElements + Done);
        }
        else if ((statusTypes & (oldStatus ^ newStatus)) != 0)
        {
            anim.PlayForwardAndBackwards(outTime, backTime, UpdateChildElements, Done);
        }
        else
        {
            UpdateChildElements();
            anim.PlayBackwards(backTime, Done);
        }

        void Done()
        {
            bool isShown = m_isDisplayed && IsCanDisplay();
            if (anim == null)
                canvasGroup?.Alpha = isShown ? 1 : 0;
            SetTouchable(isShown);
            doneCallback?.Invoke();
        }
    }

    public Transform? GetIconTransformByType(StatusType status) => GetPlayerStatusElement(status)?.GetIconTransform();

    /// <summary>The one that answers for exactly these flags, here or below.</summary>
    public UIPlayerStatusElement? GetPlayerStatusElement(StatusType status) =>
        (status & statusTypes) == 0 ? null
        : status == statusTypes ? this
        : childElements.Select(child => child.GetPlayerStatusElement(status)).FirstOrDefault(static found => found != null);

    /// <summary>Only the first that has any of the flags is asked.</summary>
    internal static UIPlayerStatusElement? Find(UIPlayerStatusElement[] elements, StatusType status) =>
        Array.Find(elements, element => (element.statusTypes & status) != 0)?.GetPlayerStatusElement(status);

    protected override void OnCreated() => m_status = statusTypes;

    protected override void OnEnabled()
    {
        if ((m_status & statusTypes) != 0 && IsCanDisplay())
            Refresh();
    }

    void UpdateChildElements()
    {
        foreach (var child in childElements)
            child.SetDisplayStatus(m_status);
    }

    void SetTouchable(bool isTouchable)
    {
        if (canvasGroup != null)
            canvasGroup.BlocksRaycasts = canvasGroup.Interactable = isTouchable;
    }
}
