using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>Lets the escape key press the front overlay's own close button, whenever a finger could.</summary>
public sealed class EscapeKey : Component
{
    readonly List<RaycastHit> hits = [];

    /// <summary>A field that is being typed in has taken the key, and ended its editing, before this hears of it.</summary>
    bool wasTyping;

    protected override void OnUpdate()
    {
        if (RawInput.WentDown(Key.Escape) && !wasTyping && GetComponent<SelectiveInputModule>() is { active: true, isSelectiveMode: false }
            && UIOverlayController.instance?.GetFrontOverlayForBackButton()?.closeButton is { } button && IsInReach(button))
            Press(button.GameObject);
        wasTyping = Keyboard.TypingArea != null;
    }

    bool IsInReach(Button button)
    {
        var middle = button.GameObject.Rect.WorldRect.Center;
        hits.Clear();
        Stage.Raycast(MetaUIManager.instance!.metaCamera.WorldToScreen(middle), hits);
        return hits.Count > 0 && PointerEvents.FindHandler<IPointerClickHandler>(hits[0].Object) == button.GameObject;
    }

    static void Press(GameObject button)
    {
        var press = new PointerEventData(-1, PointerButton.Left);
        PointerEvents.Send(button, press, PointerEvents.Down);
        PointerEvents.Send(button, press, PointerEvents.Up);
        PointerEvents.Send(button, press, PointerEvents.Click);
    }
}
