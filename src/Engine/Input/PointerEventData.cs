using System.Numerics;

namespace Orvane.Engine;

/// <summary>One thing under a pointer, and the camera that shows it there.</summary>
public readonly record struct RaycastHit(GameObject? Object, Graphic? Graphic, Vector2 WorldPoint, Camera? Camera = null)
{
    public bool IsNone => Object == null;
}

/// <summary>All that is known of one finger or mouse button, from one frame to the next.</summary>
public sealed class PointerEventData(int id, PointerButton button)
{
    /// <summary>Keeps an object until it is switched off: back from a pool, it is something else and hears nothing of this press.</summary>
    readonly struct Hold(GameObject? target)
    {
        readonly int life = target is null ? 0 : target.life;

        public GameObject? Target => target != null && target.life == life ? target : null;
    }

    Hold pressed, dragged;

    /// <summary>The mouse buttons count down from -1, fingers up from 0.</summary>
    public int Id => id;

    public PointerButton Button => button;

    /// <summary>Pixels of the screen, y up.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Where the pointer is in an object's own space, as the camera sees it that showed what was pressed.</summary>
    public Vector2 PositionIn(Transform space)
    {
        var world = PressHit.Camera is { IsDestroyed: false } camera ? camera.ScreenToWorld(Position) : Stage.ScreenToWorld(Position);
        var local = space.ToLocal(new(world, 0));
        return new(local.X, local.Y);
    }

    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    public Vector2 ScrollDelta { get; set; }

    /// <summary>The front-most thing under the pointer now.</summary>
    public RaycastHit CurrentHit { get; set; }

    /// <summary>What was under it when it was pressed.</summary>
    public RaycastHit PressHit { get; set; }

    public GameObject? Entered { get; set; }

    /// <summary>Who took the press, and what was really hit.</summary>
    public GameObject? Pressed { get => pressed.Target; set => pressed = new(value); }

    public GameObject? RawPressed { get; set; }

    internal GameObject? LastPressed { get; set; }

    public GameObject? Dragged { get => dragged.Target; set => dragged = new(value); }

    public bool IsDragging { get; set; }

    /// <summary>Whether a drag only starts after some way; a handler may switch it off when the drag might begin.</summary>
    public bool UseDragThreshold { get; set; } = true;

    /// <summary>Lost as soon as a drag begins elsewhere.</summary>
    public bool EligibleForClick { get; set; }

    public int ClickCount { get; set; }

    public double ClickTime { get; set; }

    /// <summary>Set by a handler of the selected object's update that needs no further keys handled.</summary>
    public bool IsUsed { get; set; }
}
