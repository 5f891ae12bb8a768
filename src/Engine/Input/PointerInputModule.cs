using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Turns fingers and mouse buttons into events on what lies under them. A press belongs to the object that took it
/// until its release; a click comes only when the pointer is still over it and no drag has begun.
/// </summary>
public class PointerInputModule : Component
{
    protected const double DoubleClickTime = 0.3;

    readonly PointerEventData[] mouse = [new(-1, PointerButton.Left), new(-2, PointerButton.Right), new(-3, PointerButton.Middle)];
    readonly Dictionary<int, PointerEventData> fingers = [];
    readonly List<RaycastHit> hits = [];

    /// <summary>Off, nobody hears of drags or of the wheel.</summary>
    protected virtual bool DeliversDrags => true;

    /// <summary>Runs once a frame.</summary>
    public virtual void Process()
    {
        ProcessSelected();
        if (RawInput.Touches.Count > 0)
        {
            foreach (var touch in RawInput.Touches)
                ProcessTouch(touch, GetTouchPointerEventData(touch));
            return;
        }
        ProcessMouse(GetMousePointerEventData());
    }

    /// <summary>Ends every press and drag as if the finger had slipped off the screen: nothing is clicked or dropped.</summary>
    public void Cancel()
    {
        foreach (var record in mouse.Concat(fingers.Values))
        {
            record.CurrentHit = default;
            PointerEvents.Send(record.Pressed, record, PointerEvents.Up);
            LetGo(record);
            MoveTo(record, null);
        }
    }

    /// <summary>The records of the three mouse buttons, brought up to date with what lies under the pointer.</summary>
    protected virtual PointerEventData[] GetMousePointerEventData()
    {
        var hit = FindHit(RawInput.MousePosition);
        foreach (var record in mouse)
        {
            Update(record, RawInput.MousePosition, hit);
            record.ScrollDelta = RawInput.Scroll;
        }
        return mouse;
    }

    protected PointerEventData GetTouchPointerEventData(Touch touch)
    {
        if (!fingers.TryGetValue(touch.Id, out var record))
            fingers[touch.Id] = record = new PointerEventData(touch.Id, PointerButton.Left) { Position = touch.Position };
        Update(record, touch.Position, FindHit(touch.Position));
        return record;
    }

    /// <summary>The hit that counts, out of all under the pointer, front-most first.</summary>
    protected virtual RaycastHit ChooseHit(List<RaycastHit> candidates) => candidates.Count > 0 ? candidates[0] : default;

    protected void ProcessSelected()
    {
        if (EventSystem.Current is not { Selected: { } selected } system)
            return;
        var data = system.Plain;
        PointerEvents.Send(selected, data, PointerEvents.UpdateSelected);
        if (!system.SendsNavigation || data.IsUsed)
            return;
        data.Delta = new(
            (RawInput.WentDown(Key.Right) ? 1 : 0) - (RawInput.WentDown(Key.Left) ? 1 : 0),
            (RawInput.WentDown(Key.Up) ? 1 : 0) - (RawInput.WentDown(Key.Down) ? 1 : 0));
        if (data.Delta != Vector2.Zero)
            PointerEvents.Send(selected, data, PointerEvents.Move);
        if (RawInput.WentDown(Key.Enter) && !data.IsUsed)
            PointerEvents.Send(selected, data, PointerEvents.Submit);
    }

    protected void ProcessTouch(Touch touch, PointerEventData record)
    {
        if (touch.WentDown)
        {
            MoveTo(record, record.CurrentHit.Object);
            Press(record);
        }
        if (!touch.WentUp)
        {
            MoveTo(record, record.CurrentHit.Object);
            ProcessDrag(record);
            return;
        }
        Release(record);
        MoveTo(record, null);
        fingers.Remove(touch.Id);
    }

    protected void ProcessMouse(PointerEventData[] records)
    {
        MoveTo(records[0], records[0].CurrentHit.Object);
        foreach (var record in records)
        {
            if (RawInput.WentDown(record.Button))
                Press(record);
            ProcessDrag(record);
            if (RawInput.WentUp(record.Button))
                Release(record);
        }
        if (DeliversDrags && records[0].ScrollDelta != Vector2.Zero)
            PointerEvents.SendUp(records[0].CurrentHit.Object, records[0], PointerEvents.Scroll);
    }

    protected void Press(PointerEventData record)
    {
        var hit = record.CurrentHit.Object;
        record.EligibleForClick = true;
        record.Delta = Vector2.Zero;
        record.IsDragging = false;
        record.UseDragThreshold = true;
        record.PressPosition = record.Position;
        record.PressHit = record.CurrentHit;

        if (EventSystem.Current is { } system && PointerEvents.FindHandler<ISelectHandler>(hit) != system.Selected)
            system.Selected = null;

        var pressed = PointerEvents.SendUp(hit, record, PointerEvents.Down) ?? PointerEvents.FindHandler<IPointerClickHandler>(hit);
        record.ClickCount = pressed != null && pressed == record.LastPressed && Time.Unscaled - record.ClickTime < DoubleClickTime ? record.ClickCount + 1 : 1;
        record.ClickTime = Time.Unscaled;
        record.Pressed = record.LastPressed = pressed;
        record.RawPressed = hit;
        record.Dragged = PointerEvents.FindHandler<IDragHandler>(hit);
        PointerEvents.Send(record.Dragged, record, PointerEvents.PotentialDrag);
    }

    protected void Release(PointerEventData record)
    {
        // What is taken away slips off the screen, so that nothing is clicked or dropped, nor sounds like it.
        if (RawInput.WasTakenAway)
            record.CurrentHit = default;
        var hit = record.CurrentHit.Object;
        PointerEvents.Send(record.Pressed, record, PointerEvents.Up);
        if (record.Pressed != null && record.EligibleForClick && record.Pressed == PointerEvents.FindHandler<IPointerClickHandler>(hit))
            PointerEvents.Send(record.Pressed, record, PointerEvents.Click);
        else if (record.Dragged != null && record.IsDragging)
            PointerEvents.SendUp(hit, record, PointerEvents.Drop);
        LetGo(record);
    }

    static void LetGo(PointerEventData record)
    {
        record.EligibleForClick = false;
        record.Pressed = record.RawPressed = null;
        if (record.Dragged != null && record.IsDragging)
            PointerEvents.Send(record.Dragged, record, PointerEvents.EndDrag);
        record.IsDragging = false;
        record.Dragged = null;
    }

    /// <summary>Begins a drag once the pointer has left the press far enough behind, and carries it on.</summary>
    protected void ProcessDrag(PointerEventData record)
    {
        if (!DeliversDrags || record.Dragged == null || record.Delta == Vector2.Zero)
            return;
        if (!record.IsDragging)
        {
            float threshold = EventSystem.Current?.DragThreshold ?? 0;
            if (record.UseDragThreshold && Vector2.DistanceSquared(record.PressPosition, record.Position) < threshold * threshold)
                return;
            PointerEvents.Send(record.Dragged, record, PointerEvents.BeginDrag);
            record.IsDragging = true;
        }
        if (record.Pressed != record.Dragged)
        {
            PointerEvents.Send(record.Pressed, record, PointerEvents.Up);
            record.EligibleForClick = false;
            record.Pressed = record.RawPressed = null;
        }
        PointerEvents.Send(record.Dragged, record, PointerEvents.Drag);
    }

    /// <summary>Tells everybody between the old and the new object, up to the parent that they share, that the pointer left or came.</summary>
    protected static void MoveTo(PointerEventData record, GameObject? to)
    {
        var from = record.Entered;
        if (from == to)
        {
            record.Entered = to;
            return;
        }
        record.Entered = to;
        for (var at = from == null ? null : from.Transform; at is not null && !IsAbove(at, to); at = at.Parent)
            PointerEvents.Send(at.GameObject, record, PointerEvents.Exit);
        for (var at = to == null ? null : to.Transform; at is not null && !IsAbove(at, from); at = at.Parent)
            PointerEvents.Send(at.GameObject, record, PointerEvents.Enter);
    }

    static bool IsAbove(Transform candidate, GameObject? below)
    {
        for (var at = below == null ? null : below.Transform; at is not null; at = at.Parent)
            if (ReferenceEquals(at, candidate))
                return true;
        return false;
    }

    static void Update(PointerEventData record, Vector2 position, RaycastHit hit)
    {
        record.Delta = position - record.Position;
        record.Position = position;
        record.CurrentHit = hit;
    }

    RaycastHit FindHit(Vector2 position)
    {
        hits.Clear();
        Stage.Raycast(position, hits);
        return ChooseHit(hits);
    }
}
