using System.Numerics;

namespace Orvane.Engine;

/// <summary>Measures of a sprite in canvas units and on its texture.</summary>
public static class SpriteGeometry
{
    extension(Sprite sprite)
    {
        public float UnitsPerPixel => 100 / sprite.PixelsPerUnit;

        /// <summary>The size it was drawn for, in canvas units.</summary>
        public Vector2 Size => new Vector2(sprite.Width, sprite.Height) * (100 / sprite.PixelsPerUnit);

        /// <summary>Its place on the texture as shares from the lower left.</summary>
        public Rect UV
        {
            get
            {
                float wide = sprite.Texture.Width, high = sprite.Texture.Height;
                return new(sprite.Rect.Left / wide, 1 - sprite.Rect.Bottom / high, sprite.Width / wide, sprite.Height / high);
            }
        }
    }
}
