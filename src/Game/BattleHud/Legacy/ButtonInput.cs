using Orvane.Engine;

namespace Orvane;

/// <summary>A button that is asked how it stands, like a key, instead of telling.</summary>
public sealed class ButtonInput : Button
{
    bool pressStarted;

    public bool isPressed { get; set; }

    /// <summary>Only in the frame in which it happened.</summary>
    public bool isDown { get; set; }

    public bool isUp { get; set; }

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        isPressed = isDown = pressStarted = true;
    }

    public override void OnPointerUp(PointerEventData eventData)
    {
        base.OnPointerUp(eventData);
        (isPressed, pressStarted, isUp) = (false, false, true);
    }

    public override void OnPointerEnter(PointerEventData eventData)
    {
        base.OnPointerEnter(eventData);
        isPressed |= pressStarted;
    }

    public override void OnPointerExit(PointerEventData eventData)
    {
        base.OnPointerExit(eventData);
        isPressed = false;
    }

    protected override void OnLateUpdate() => isDown = isUp = false;
}

/// <summary>Retired: scenes change with the game's state.</summary>
public sealed class LoadLevel : Component
{
    public void LoadByName(string levelName) => Log.Error("Unsupported api");

    public void LoadByNameAdditive(string levelName) => LoadByName(levelName);
}
