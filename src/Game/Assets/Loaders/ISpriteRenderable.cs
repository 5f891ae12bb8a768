using Orvane.Engine;

namespace Orvane;

/// <summary>Whatever shows sprites, on a canvas or in the world.</summary>
public interface ISpriteRenderable
{
    /// <summary>Whether it shows them in the world.</summary>
    bool IsSpriteRenderer();
    SpriteRenderer? GetSpriteRenderer();
    IReadOnlyList<SpriteRenderer> GetSpriteRenderers();
    Graphic? GetGraphic();
    IReadOnlyList<Graphic> GetGraphics();
    void SetColor(Color color);
    Color GetColor();
    void SetAlpha(float alpha);
    void SetEnabled(bool isEnabled);
}
