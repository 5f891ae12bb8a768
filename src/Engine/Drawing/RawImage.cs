namespace Orvane.Engine;

/// <summary>A whole texture, or any part of it, stretched over a rectangle.</summary>
public sealed class RawImage : Graphic
{
    Texture? texture;
    Rect uv = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            SetMaterialDirty();
        }
    }

    /// <summary>The part to show, as shares of the texture from the lower left.</summary>
    public Rect UV
    {
        get => uv;
        set
        {
            uv = value;
            SetVerticesDirty();
        }
    }

    public override Texture? MainTexture => texture;

    protected override void BuildMesh(Mesh into) => into.AddRect(Rect.Rect, uv, Color);
}
