/*
 * Copies the other canvas's rectangle when enabled, and after that in each late update that finds
 * its transform changed.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Keeps a canvas in the world in the rectangle of another canvas.</summary>
public sealed class UICanvasCopyTransform : Component
{
    public Canvas? targetCanvas;

    public void Execute()
    {
        if (GetComponent<Canvas>() is not { } own || targetCanvas == null)
            return;
        // A canvas that fills the stage is left as it is, with a warning.
        if (own.FillsStage)
            OrvDebug.LogWarning("[UICanvasCopyTransform] Invalid canvas setting(s)");
        else
            GameObject.Rect.CopyFrom(targetCanvas.GameObject.Rect);
    }

    protected override void OnEnabled() => Execute();

    protected override void OnLateUpdate()
    {
        if (targetCanvas == null || !targetCanvas.Transform.HasChanged)
            return;
        Execute();
        // Without this the copy would be repeated every frame.
        targetCanvas.Transform.HasChanged = false;
    }
}
