/*
 * Checks materials by the colours they leave on the screen. Picture stretches a row of colours
 * over a 400 wide image and gives it a material of the named shader; the tests then change
 * properties and read pixels through At. Tint stands in for a component that changes an image's
 * mesh and material.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class MaterialTests : Scenery
{
    static readonly SKColor orange = new(200, 100, 0);

    Image Picture(string shader, params ReadOnlySpan<SKColor> row)
    {
        var image = Add(0, 0, 400, 400, Color.White);
        image.Sprite = Sprite.Whole(Texture(row));
        image.Material = new Material(shader);
        return image;
    }

    [Fact]
    public void GrayKeepsTheBrightness()
    {
        Picture("UI/Grayscale", orange);
        var seen = At(0, 0);
        Assert.Equal((seen.Red, seen.Red), (seen.Green, seen.Blue));
        // The usual brightness weights give 0.299 * 200 + 0.587 * 100 = 118.5 for this orange.
        Assert.InRange(seen.Red, 117, 120);
    }

    [Fact]
    public void MasksCutWithTheirOwnPictureAtAnySize()
    {
        var material = Picture("UI/AlphaMask", orange, orange).Material;
        Assert.Equal(orange, At(-100, 0));
        // The mask has four fields where the picture has two, so it must be stretched over the
        // image by itself: its black half covers x below 0.
        material.SetTexture("_AlphaTexR", Texture(SKColors.Black, SKColors.Black, SKColors.White, SKColors.White));
        Assert.Equal((SKColors.Black, orange), (At(-100, 0), At(100, 0)));
        material.SetFloat("_Blend", 0);
        Assert.Equal(orange, At(-100, 0));
    }

    [Fact]
    public void ATextureMovesAndRepeats()
    {
        var material = Picture("UI/Default", SKColors.Red, SKColors.Blue).Material;
        Assert.Equal((SKColors.Red, SKColors.Blue), (At(-100, 0), At(100, 0)));
        material.SetTextureOffset("_MainTex", new(0.5f, 0));
        Assert.Equal((SKColors.Blue, SKColors.Red), (At(-100, 0), At(100, 0)));
        material.SetTextureOffset("_MainTex", Vector2.Zero);
        // Twice the scale fits the row in twice, so a colour is 100 wide: red from -200, blue from
        // -100, red again from 0.
        material.SetTextureScale("_MainTex", new(2, 1));
        Assert.Equal((SKColors.Red, SKColors.Blue, SKColors.Red), (At(-150, 0), At(-50, 0), At(50, 0)));
    }

    [Fact]
    public void CopiesGoTheirOwnWay()
    {
        var material = Picture("UI/OverrideColor", orange).Material;
        var copy = material.Copy();
        copy.SetColor("_OverrideColor", Color.White);
        copy.SetColor("_Color", new(1, 1, 1, 0.5f));
        Assert.Equal(orange, At(0, 0));
        Canvas.GameObject.GetComponentInChildren<Image>()!.Material = copy;
        // Half transparent white over black gives about 127.5. The orange has no blue, so this
        // also shows that the override colour is in use.
        Assert.InRange(At(0, 0).Blue, 126, 129);
        Assert.True(copy.HasProperty("_OverrideColor"));
        Assert.False(copy.HasProperty("_AlphaTexR"));
    }

    [Fact]
    public void LightAddsUp()
    {
        Add(0, 0, 400, 400, new(0.5f, 0, 0));
        Picture("UI/Overlay Additive", new SKColor(0, 128, 0));
        Assert.Equal(new SKColor(128, 128, 0), At(0, 0));
    }

    sealed class Tint : Component, IMeshModifier, IMaterialModifier
    {
        public int Calls;

        public void ModifyMesh(Mesh mesh)
        {
            // The ref makes the loop write into the mesh's own vertices rather than into a copy.
            foreach (ref var vertex in mesh.Vertices)
                vertex.Color = new(0, 255, 0);
        }

        public Material GetModifiedMaterial(Material baseMaterial)
        {
            Calls++;
            return Material.Additive;
        }
    }

    [Fact]
    public void ModifiersRunOnlyWhenSomethingChanged()
    {
        Add(0, 0, 400, 400, new(1, 0, 0));
        var image = Add(0, 0, 400, 400, Color.White);
        var tint = image.GameObject.AddComponent<Tint>();
        image.SetAllDirty();
        // Green from ModifyMesh is added to the red image below by the additive material, so
        // yellow needs both modifiers to have run.
        Assert.Equal(SKColors.Yellow, At(0, 0));
        At(0, 0);
        Assert.Equal(1, tint.Calls);
    }
}
