using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane;

/// <summary>
/// The one dialog for questions and messages: title, picture, text, footnote, a price, anything further, and two buttons.
/// It cannot be accepted while the price cannot be paid.
/// </summary>
public class UIDialogGeneric : UIOverlayDialog
{
    public enum Mode
    {
        Normal = 0,
        Alert = 1,
        Error = 2,
    }

    public GameObject? titlePanel;
    public MessagePicture? picture;
    public Label? footNoteText;

    /// <summary>The price, on the accept button.</summary>
    public UIResource? uiCost;

    public UIObjectPool? customWidgetAnchorsPool;
    public Mode mode;

    /// <summary>It closes when any other overlay has opened.</summary>
    public bool closeOnUnfocus;

    protected LootData.Chest? m_cost;

    /// <summary>Nothing is left of its last showing.</summary>
    internal bool isUnloaded { get; private set; } = true;

    /// <summary>Red for a yes that destroys or gives up something. It holds until the dialog has closed.</summary>
    public Tone acceptTone
    {
        get;
        set
        {
            field = value;
            ShowWhetherTooDear();
        }
    } = Tone.Gold;

    public void SetTitle(string? title)
    {
        titlePanel?.SetActive(!string.IsNullOrEmpty(title));
        if (!string.IsNullOrEmpty(title))
            dialog.SetTitle(title);
    }

    public void SetFootnote(string? footNote)
    {
        footNoteText?.GameObject.SetActive(!string.IsNullOrEmpty(footNote));
        footNoteText?.Text = footNote ?? "";
    }

    public void SetCost(LootData.Chest? cost)
    {
        m_cost = cost;
        uiCost?.SetResource(cost).GameObject.SetActive(cost != null);
        ShowWhetherTooDear();
    }

    /// <summary>Only shows a price, or none below 0; accepting does not depend on it.</summary>
    public void SetCost(SpecType costType, int costAmount) => uiCost?.SetResource(costType, costAmount).GameObject.SetActive(costAmount >= 0);

    public GameObject? AddCustomWidget(RectTransform? customWidget)
    {
        if (customWidget == null)
            return null;
        customWidgetAnchorsPool?.GameObject.SetActive(true);
        customWidgetAnchorsPool?.Get<UIAnchor>()?.AddChild(customWidget);
        customWidget.GameObject.SetActive(true);
        return customWidget.GameObject;
    }

    public T? AddCustomWidget<T>(OrvAssetPrefab? asset, bool destroyOnRemove) where T : class
    {
        if (asset == null)
            return null;
        if (asset.Instantiate() is not { } made)
        {
            OrvDebug.LogWarning("[UIDialogGeneric] Error instantiating widget", this);
            return null;
        }
        made.GetOrAddComponent<UIAnchorChild>().destroyOnRemove = destroyOnRemove;
        return AddCustomWidget(made.Rect)!.GetComponent<T>();
    }

    public void UnloadCustomWidgets()
    {
        if (customWidgetAnchorsPool == null)
            return;
        // One that its owner leaves here must not show up in the next message.
        foreach (var anchor in customWidgetAnchorsPool.GetActiveObjects<UIAnchor>())
            anchor?.child?.GameObject.SetActive(false);
        customWidgetAnchorsPool.ReleaseAll();
        customWidgetAnchorsPool.GameObject.SetActive(false);
    }

    public override UIPlayerStatus.StatusType GetStatusDisplay() =>
        statusDisplay | (m_cost == null ? 0 : UIPlayerStatus.GetStatusByLootSpecType(m_cost.specType));

    /// <summary>Nothing covers an error; only its own closing hides it.</summary>
    public override void HideInstant()
    {
        if (mode != Mode.Error || !isOpen)
            base.HideInstant();
    }

    public virtual bool IsCanAccept() => m_cost?.IsPlayerHasEnough() ?? true;

    public virtual void OnAboutToAccept(bool isCanAccept) => m_cost?.CheckPlayerHasEnoughAndPopupStore();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        dialog.isCanAccept += IsCanAccept;
        dialog.onDialogAboutToAccept.Add(OnAboutToAccept);
        UIOverlayController.instance?.onOpened.Add(OnOverlayOpened);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        dialog.isCanAccept -= IsCanAccept;
        dialog.onDialogAboutToAccept.Remove(OnAboutToAccept);
        UIOverlayController.instance?.onOpened.Remove(OnOverlayOpened);
    }

    protected override void OnOpen()
    {
        isUnloaded = false;
        base.OnOpen();
        if (mode == Mode.Error)
            AudioManagerMeta.PlaySFX(SFX.ButtonInvalid);
    }

    // The player may come back from the store with more.
    protected override void OnFocus()
    {
        base.OnFocus();
        uiCost?.Refresh();
        ShowWhetherTooDear();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        acceptTone = Tone.Gold;
        SetCost(null);
        UnloadCustomWidgets();
        isUnloaded = true;
    }

    void ShowWhetherTooDear()
    {
        if (uiCost != null)
            dialog.acceptButton?.Toned(m_cost?.IsPlayerHasEnough() == false ? Tone.Grey : acceptTone);
    }

    /// <summary>Not for one below, whose opening only ends now.</summary>
    void OnOverlayOpened(UIOverlay opened)
    {
        if (closeOnUnfocus && opened != this && isOpen && UIOverlayController.instance!.IsFrontOverlay(opened))
            Close();
    }
}
