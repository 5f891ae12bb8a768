using Orvane.Engine;
using Orvane.UI;

namespace Orvane.UI
{
    /// <summary>An image that can be mirrored, within its own sprite wherever that lies on its texture.</summary>
    public class UIImage : Image
    {
        public bool flipX { get; set => field = Redrawn(value); }

        public bool flipY { get; set => field = Redrawn(value); }

        public static float FlipUV(float min, float max, float current) => max - (current - min);

        // The triangles hug what is to be seen of the sprite, so they are mirrored with it.
        protected override void BuildMesh(Mesh into)
        {
            base.BuildMesh(into);
            if (!flipX && !flipY)
                return;
            var box = Rect.Rect;
            foreach (ref var vertex in into.Vertices)
            {
                var (x, y) = (vertex.Position.X, vertex.Position.Y);
                vertex.Position = new(flipX ? FlipUV(box.X, box.Right, x) : x, flipY ? FlipUV(box.Y, box.Top, y) : y);
            }
        }

        bool Redrawn(bool value)
        {
            SetVerticesDirty();
            return value;
        }
    }
}

/// <summary>Draws the graphic beside it with another material, unless that has a special one already.</summary>
public sealed class GraphicColor : Component, IMaterialModifier
{
    public Material? overrideMaterial;

    public Material GetModifiedMaterial(Material baseMaterial) =>
        IsActiveAndEnabled && overrideMaterial != null && baseMaterial.Shader == Material.Default.Shader ? overrideMaterial : baseMaterial;

    protected override void OnEnabled() => GetComponent<Graphic>()?.SetMaterialDirty();

    protected override void OnDisabled() => GetComponent<Graphic>()?.SetMaterialDirty();
}

/// <summary>Is never seen, but pointers hit it.</summary>
public sealed class GraphicSelectable : Graphic
{
    protected override void OnEnabled()
    {
        base.OnEnabled();
        Color = Color.White.WithAlpha(0);
    }
}

/// <summary>Keeps its element at a size given in units of the world, to try out how a canvas measures.</summary>
public sealed class TestRectTransform : Component
{
    public float width = 1, height = 1;
    public Canvas? canvas;

    protected override void OnUpdate()
    {
        if (canvas != null)
            GameObject.Rect.SetWorldSizeWithCurrentAnchors(width, height, canvas);
    }
}
