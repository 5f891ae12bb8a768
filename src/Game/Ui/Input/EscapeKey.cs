using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>
/// Lets the escape key close what is in front: it presses the front overlay's own close button, or without one the scene's, whenever
/// a finger could. What has no such button because a press beside it will do is closed as by that.
/// </summary>
public sealed class EscapeKey : Component
{
    /// <summary>On the button that it presses while no overlay is open.</summary>
    public const string SceneButtonTag = "EscapeKey";

    /// <summary>On a widget that lies over a part of a page, and is hidden before the page is closed.</summary>
    public const string SheetTag = "EscapeSheet";

    /// <summary>A field that is being typed in has taken the key, and ended its editing, before this hears of it.</summary>
    bool wasTyping;

    protected override void OnUpdate()
    {
        if (RawInput.WentDown(Key.Escape) && !wasTyping && GetComponent<SelectiveInputModule>() is { active: true, isSelectiveMode: false } input
            && FindWayOut(input) is { } close)
        {
            // Whoever holds something would go on holding it behind the screen that opens, and no button is pressed meanwhile.
            UIHoldable.EndHold(null);
            input.Cancel();
            close();
        }
        wasTyping = Keyboard.TypingArea != null;
    }

    static Action? FindWayOut(SelectiveInputModule input)
    {
        var overlays = UIOverlayController.instance;
        switch (overlays?.GetFrontOverlay())
        {
            case UITooltipManager explanation:
                return explanation.CloseTooltip;
            case UIButtonOptionsMenu menu:
                return menu.Close;
        }
        var front = overlays?.GetFrontOverlayForBackButton();
        if (FindTagged(SheetTag)?.GetComponent<UIWidget>() is { } sheet && sheet.IsDisplayed() && sheet.GameObject.GetComponentInParent<UIOverlay>() == front)
            return () => sheet.Hide();
        var button = front != null ? front.closeButton?.GameObject : FindTagged(SceneButtonTag);
        return button != null && input.IsInReach(button) ? () => Press(button) : null;
    }

    static GameObject? FindTagged(string tag)
    {
        List<GameObject> found = [];
        Scenes.FindByTag(tag, found);
        return found.FirstOrDefault();
    }

    static void Press(GameObject button)
    {
        var press = new PointerEventData(-1, PointerButton.Left);
        PointerEvents.Send(button, press, PointerEvents.Down);
        PointerEvents.Send(button, press, PointerEvents.Up);
        PointerEvents.Send(button, press, PointerEvents.Click);
    }
}
