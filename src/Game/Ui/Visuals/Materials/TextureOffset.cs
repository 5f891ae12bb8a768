/*
 * Writes textureOffset into the material that the graphic is about to draw with. Setting the
 * offset, directly or through the animated X and Y, marks the graphic's material dirty, which
 * leads to GetModifiedMaterial.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Slides a texture of its graphic's material along, for running stripes and passing gleams.</summary>
public class TextureOffset : Component, IMaterialModifier
{
    public static readonly AnimatedProperty X =
        new AnimatedProperty<TextureOffset>(static t => t.textureOffset.X, static (t, v) => t.textureOffset = t.textureOffset with { X = v });
    public static readonly AnimatedProperty Y =
        new AnimatedProperty<TextureOffset>(static t => t.textureOffset.Y, static (t, v) => t.textureOffset = t.textureOffset with { Y = v });

    public string propertyName = "_MainTex";
    public Graphic? graphic;

    /// <summary>
    /// This component's own copy of the default material, made when first needed and then reused,
    /// so that sliding does not create a new material each time.
    /// </summary>
    [NotCopied] Material? plain;

    public Vector2 textureOffset { get; set { field = value; SetDirty(); } }

    public Material? material { get; set { field = value; SetDirty(); } }

    public void SetDirty() => graphic?.SetMaterialDirty();

    public virtual Material GetModifiedMaterial(Material baseMaterial)
    {
        if (!Enabled)
            return baseMaterial;
        // Moving the default would move every picture of the game.
        var moved = baseMaterial == Material.Default ? plain ??= baseMaterial.Copy() : baseMaterial;
        // A material other than the default is written in place, so whatever else draws with it
        // slides along.
        moved.SetTextureOffset(propertyName, textureOffset);
        return moved;
    }

    protected override void OnAnimated() => SetDirty();
}
