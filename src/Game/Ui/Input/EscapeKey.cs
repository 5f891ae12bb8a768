using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>Lets the escape key press the front overlay's own close button, or without one the scene's, whenever a finger could.</summary>
public sealed class EscapeKey : Component
{
    /// <summary>On the button that it presses while no overlay is open.</summary>
    public const string SceneButtonTag = "EscapeKey";

    /// <summary>A field that is being typed in has taken the key, and ended its editing, before this hears of it.</summary>
    bool wasTyping;

    protected override void OnUpdate()
    {
        if (RawInput.WentDown(Key.Escape) && !wasTyping && GetComponent<SelectiveInputModule>() is { active: true, isSelectiveMode: false } input
            && FindButton() is { } button && input.IsInReach(button))
        {
            // Whoever holds something would go on holding it behind the screen that opens, and no button is pressed meanwhile.
            UIHoldable.EndHold(null);
            input.Cancel();
            Press(button);
        }
        wasTyping = Keyboard.TypingArea != null;
    }

    static GameObject? FindButton()
    {
        if (UIOverlayController.instance?.GetFrontOverlayForBackButton() is { } front)
            return front.closeButton?.GameObject;
        List<GameObject> buttons = [];
        Scenes.FindByTag(SceneButtonTag, buttons);
        return buttons.FirstOrDefault();
    }

    static void Press(GameObject button)
    {
        var press = new PointerEventData(-1, PointerButton.Left);
        PointerEvents.Send(button, press, PointerEvents.Down);
        PointerEvents.Send(button, press, PointerEvents.Up);
        PointerEvents.Send(button, press, PointerEvents.Click);
    }
}
