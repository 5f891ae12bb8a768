using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets what was drawn for one size fill any room: its body keeps its shape and is scaled.</summary>
public sealed class ScaleToFit : Component
{
    RectTransform body = null!;

    /// <summary>The top of a template, which fills whatever it is hung into, and the body in it that has this size.</summary>
    public static (RectTransform Root, RectTransform Body) Make(string name, float width, float height)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var body = Build.Group(root, "Body").SetSize(width, height);
        root.GameObject.AddComponent<ScaleToFit>(fit => fit.body = body);
        return (root, body);
    }

    protected override void OnEnabled() => OnRectChanged();

    protected override void OnRectChanged()
    {
        var share = GameObject.Rect.Size / body.Size;
        body.Scaled(Math.Max(0, Math.Min(share.X, share.Y)));
    }
}
