using Orvane.Engine;

namespace Orvane.Mordrel.LayerManagement;

/// <summary>The game's names for the layers that cameras see and that canvases are sorted into.</summary>
public static class LayerManagement
{
    public enum Layer
    {
        None = 0,
        Decorations = 1,
        GameContent = 2,
        Cutscenes = 3,
        UI = 4,
        Overlays = 5,
        Notifications = 6,
    }

    public enum SortLayer
    {
        Background = 0,
        BackgroundVFX = 1,
        Midground = 2,
        MidgroundVFX = 3,
        Default = 4,
        Overlay = 5,
        Foreground = 6,
        ForegroundVFX = 7,
        OrvDebug = 8,
    }
}

public static class LayerManagementExtensions
{
    public static string Name(this LayerManagement.Layer layer) => layer.ToString();

    public static string Name(this LayerManagement.SortLayer layer) => layer.ToString();

    /// <summary>The number of the engine's layer of that name; -1 when it has none.</summary>
    public static int LayerMask(this LayerManagement.Layer layer) => Enum.TryParse(layer.Name(), out Layer found) ? (int)found : -1;

    public static Layer ToEngine(this LayerManagement.Layer layer) => (Layer)Math.Max(0, layer.LayerMask());

    public static SortingLayer ToEngine(this LayerManagement.SortLayer layer) => Enum.Parse<SortingLayer>(layer.Name());
}
