namespace Orvane.Engine;

/// <summary>What lies over what, from the back to the front; within a layer an order number decides.</summary>
public enum SortingLayer
{
    Background = -4,
    BackgroundVFX,
    Midground,
    MidgroundVFX,
    Default,
    Overlay,
    Foreground,
    ForegroundVFX,
    OrvDebug,
}
