using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The small menu of buttons beside a card, a line or a row. It follows its target, and closes when an option is chosen
/// or the player touches anything else. Callers clear it, set its target, add options and open it.
/// </summary>
public sealed class UIButtonOptionsMenu : UIOverlay<UIButtonOptionsMenu>
{
    public enum MenuPosition { Below = 0, Right = 2 }

    /// <summary>The last has the slot "CostPanel" for its price.</summary>
    public enum ButtonType { Blue = 0, Yellow = 1, Red = 2, GreenWithCost = 3 }

    /// <summary>The layout for one placement.</summary>
    public sealed record Menu(MenuPosition position, Vector2 posOffset, UIWidget menuWidget, RectTransform menuTransform, RectTransform buttonsRect);

    public sealed record ButtonPool(string buttonType, UIObjectPool pool);

    public Menu[] menus = [];
    public ButtonPool[] buttonPools = [];
    public UIOverlayHover? overlayHover;

    readonly List<(UIButton Button, Action? OnClick)> m_onClickCallbacks = [];
    MenuPosition m_curMenuPosition;
    RectTransform? m_targetTransform;
    bool m_isDirty = true;

    public string? optionsId { get; private set; }

    public ushort optionCount => (ushort)m_onClickCallbacks.Count;

    Menu? CurrentMenu
    {
        get
        {
            foreach (var menu in menus)
                if (menu.position == m_curMenuPosition)
                    return menu;
            return null;
        }
    }

    public string? GetId() => optionsId;

    public UIButton? GetButton(int index) => index >= 0 && index < optionCount ? m_onClickCallbacks[index].Button : null;

    public void SetTarget(string? id, RectTransform? targetTransform, bool closeOnInputUp, MenuPosition position)
    {
        (optionsId, m_targetTransform, m_curMenuPosition) = (id, targetTransform, position);
        SetDirty();
        if (CurrentMenu is { } menu && overlayHover != null)
            (overlayHover.windowRect, overlayHover.closeOnInputUp) = (menu.menuTransform, closeOnInputUp);
    }

    public ObjectData? AddOption(string optionText, Action? onClick, ButtonType buttonType = ButtonType.Blue)
    {
        if (Array.Find(buttonPools, entry => entry.buttonType == buttonType.ToString())?.pool.Get<UIButton>() is not { } button)
        {
            OrvDebug.LogWarning("[UIButtonOptionsMenu] Error instantiating button: " + buttonType, this);
            return null;
        }
        if (CurrentMenu is { } menu)
            button.Transform.SetParent(menu.buttonsRect);
        button.Transform.SetAsLastSibling();
        button.onButtonClick.Add(OnButtonClick);
        var slots = button.GetComponent<ObjectData>();
        slots?.GetData<Label>("Text")?.Text = optionText;
        m_onClickCallbacks.Add((button, onClick));
        SetDirty();
        return slots;
    }

    public void ClearOptions()
    {
        foreach (var (button, _) in m_onClickCallbacks)
            button.onButtonClick.Remove(OnButtonClick);
        m_onClickCallbacks.Clear();
        foreach (var entry in buttonPools)
            entry.pool.ReleaseAll();
        optionsId = null;
        SetDirty();
    }

    public override void Open()
    {
        if (optionCount > 0)
            base.Open();
        else
            OrvDebug.LogWarning("[UIButtonOptionsMenu] No options in menu, not opening", this);
    }

    public void SetDirty() => m_isDirty = true;

    /// <summary>Just before drawing, when the target has found its place in this frame.</summary>
    public void UpdateUI()
    {
        if (m_isDirty && CurrentMenu is { } menu)
            LayoutPass.Rebuild(menu.menuTransform.GameObject);
        m_isDirty = false;
        UpdatePosition();
    }

    public void UpdatePosition()
    {
        if (CurrentMenu is not { menuTransform: var window } menu || m_targetTransform == null)
            return;
        var target = m_targetTransform.WorldRect;
        var place = (m_curMenuPosition == MenuPosition.Right ? target.Center : target.Center with { Y = target.Y }) + menu.posOffset;
        // By its full size, so that it does not wander while it grows.
        var room = GameObject.Rect.WorldRect.Grown(-Zarkona.Kit.Sizes.Gap);
        window.Position = new(Vector2.Clamp(place, room.Min + window.Size * window.Pivot, room.Max - window.Size * (Vector2.One - window.Pivot)), 0);
    }

    protected override void OnEnabled() => FrameLoop.AboutToDraw += UpdateUI;

    protected override void OnDisabled() => FrameLoop.AboutToDraw -= UpdateUI;

    protected override void OnOpen()
    {
        base.OnOpen();
        SetDirty();
        foreach (var menu in menus)
        {
            menu.menuWidget.HideInstant();
            menu.menuWidget.SetDisplay(menu.position == m_curMenuPosition);
        }
    }

    void OnButtonClick(UIButton clicked)
    {
        m_onClickCallbacks.Find(option => option.Button == clicked).OnClick?.Invoke();
        // A fade of its own would cut short the opening of what was chosen.
        if (isOpen && UIOverlayController.instance!.isTransitioning)
            CloseInstant();
        else if (isOpen)
            Close();
    }
}
