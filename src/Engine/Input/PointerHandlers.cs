/*
 * Carries pointer, selection and key events to components. A component takes part by implementing
 * an interface; the static delegate for that event ties the interface to the method to call. Send
 * runs the handlers on one object, while SendUp lets FindHandler pick the nearest object upward
 * and hands it to Send. The handlers of one event share one PointerEventData, so what one of them
 * writes there the next one reads.
 */
namespace Orvane.Engine;

/// <summary>
/// MoveTo sends this to the entered object and its parents, up to the one shared with the object
/// left, so nested handlers hear it too.
/// </summary>
public interface IPointerEnterHandler { void OnPointerEnter(PointerEventData eventData); }

public interface IPointerExitHandler { void OnPointerExit(PointerEventData eventData); }

public interface IPointerDownHandler { void OnPointerDown(PointerEventData eventData); }

/// <summary>
/// Goes to the object that took the press, wherever the pointer is now; it also comes early when a
/// drag starts on another object.
/// </summary>
public interface IPointerUpHandler { void OnPointerUp(PointerEventData eventData); }

public interface IPointerClickHandler { void OnPointerClick(PointerEventData eventData); }

/// <summary>Told when a drag may begin, to get ready or to do without the threshold.</summary>
public interface IInitializePotentialDragHandler { void OnInitializePotentialDrag(PointerEventData eventData); }

public interface IBeginDragHandler { void OnBeginDrag(PointerEventData eventData); }

/// <summary>
/// Press looks for this interface to choose the dragged object, so an object with only
/// IBeginDragHandler hears of no drag.
/// </summary>
public interface IDragHandler { void OnDrag(PointerEventData eventData); }

public interface IEndDragHandler { void OnEndDrag(PointerEventData eventData); }

/// <summary>
/// Goes up from what lies under the pointer at release, before the dragged object gets its EndDrag.
/// </summary>
public interface IDropHandler { void OnDrop(PointerEventData eventData); }

public interface IScrollHandler { void OnScroll(PointerEventData eventData); }

public interface ISelectHandler { void OnSelect(PointerEventData eventData); }

public interface IDeselectHandler { void OnDeselect(PointerEventData eventData); }

/// <summary>Called each frame on the selected object.</summary>
public interface IUpdateSelectedHandler { void OnUpdateSelected(PointerEventData eventData); }

/// <summary>An arrow key while the object is selected.</summary>
public interface IMoveHandler { void OnMove(PointerEventData eventData); }

/// <summary>The enter key while the object is selected.</summary>
public interface ISubmitHandler { void OnSubmit(PointerEventData eventData); }

/// <summary>Brings pointer events to the components that handle them.</summary>
public static class PointerEvents
{
    /// <summary>
    /// The lambdas capture nothing and are made once, so sending allocates no delegate; the field's
    /// type also tells the compiler which T is meant.
    /// </summary>
    public static readonly Action<IPointerEnterHandler, PointerEventData> Enter = static (h, d) => h.OnPointerEnter(d);
    public static readonly Action<IPointerExitHandler, PointerEventData> Exit = static (h, d) => h.OnPointerExit(d);
    public static readonly Action<IPointerDownHandler, PointerEventData> Down = static (h, d) => h.OnPointerDown(d);
    public static readonly Action<IPointerUpHandler, PointerEventData> Up = static (h, d) => h.OnPointerUp(d);
    public static readonly Action<IPointerClickHandler, PointerEventData> Click = static (h, d) => h.OnPointerClick(d);
    public static readonly Action<IInitializePotentialDragHandler, PointerEventData> PotentialDrag = static (h, d) => h.OnInitializePotentialDrag(d);
    public static readonly Action<IBeginDragHandler, PointerEventData> BeginDrag = static (h, d) => h.OnBeginDrag(d);
    public static readonly Action<IDragHandler, PointerEventData> Drag = static (h, d) => h.OnDrag(d);
    public static readonly Action<IEndDragHandler, PointerEventData> EndDrag = static (h, d) => h.OnEndDrag(d);
    public static readonly Action<IDropHandler, PointerEventData> Drop = static (h, d) => h.OnDrop(d);
    public static readonly Action<IScrollHandler, PointerEventData> Scroll = static (h, d) => h.OnScroll(d);
    public static readonly Action<ISelectHandler, PointerEventData> Select = static (h, d) => h.OnSelect(d);
    public static readonly Action<IDeselectHandler, PointerEventData> Deselect = static (h, d) => h.OnDeselect(d);
    public static readonly Action<IUpdateSelectedHandler, PointerEventData> UpdateSelected = static (h, d) => h.OnUpdateSelected(d);
    public static readonly Action<IMoveHandler, PointerEventData> Move = static (h, d) => h.OnMove(d);
    public static readonly Action<ISubmitHandler, PointerEventData> Submit = static (h, d) => h.OnSubmit(d);

    /// <summary>Calls all handlers of this kind on the object itself; false when there is none.</summary>
    public static bool Send<T>(GameObject? target, PointerEventData data, Action<T, PointerEventData> call) where T : class
    {
        if (target == null || !target.IsActive)
            return false;
        bool handled = false;
        var components = target.Components;
        for (int i = 0; i < components.Count; i++)
        {
            // Asked at each component's turn, so one that an earlier handler switched off is
            // passed over.
            if (components[i] is not T handler || !components[i].IsActiveAndEnabled)
                continue;
            // Set before the call: a handler that throws still counts, and SendUp still names its
            // object.
            handled = true;
            try
            {
                call(handler, data);
            }
            catch (Exception error)
            {
                // A failing handler is logged and the loop goes on, so the others still get the
                // event.
                Log.Exception(error, target);
            }
        }
        return handled;
    }

    /// <summary>Calls the first object that handles it, from here upward, and tells which one that was.</summary>
    public static GameObject? SendUp<T>(GameObject? from, PointerEventData data, Action<T, PointerEventData> call) where T : class
    {
        var handler = FindHandler<T>(from);
        // No parent is tried after this: with Down handlers on a button and its panel, only the
        // button's run.
        return Send(handler, data, call) ? handler : null;
    }

    /// <summary>The nearest object, from here upward, with an active handler of this kind.</summary>
    public static GameObject? FindHandler<T>(GameObject? from) where T : class
    {
        if (from == null)
            return null;
        // The search starts at the object itself and calls nothing, so Press and Release can ask
        // who would take a click.
        for (Transform? at = from.Transform; at is not null; at = at.Parent)
        {
            var components = at.GameObject.Components;
            for (int i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsActiveAndEnabled)
                    return at.GameObject;
        }
        return null;
    }
}
