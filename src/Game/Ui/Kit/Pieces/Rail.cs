using Orvane.Engine;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Kit;

/// <summary>One row's stretch of an upright track of rewards, which fills from below or from above.</summary>
public sealed class Rail : Component
{
    public Image Filling { get; set; } = null!;

    public float Share
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Filling.GameObject.SetActive(field > 0);
            Filling.Rect.SetHeight(GameObject.Rect.Size.Y * field);
        }
    }
}

public static partial class Build
{
    /// <summary>It reaches across the gap to the next row's.</summary>
    public static Rail Rail(Component row, float share, bool fillsUpwards)
    {
        var root = Group(row, "Rail").SetSize(56, row.GameObject.Rect.Size.Y + Sizes.Gap + 2);
        Picture(root, null).Fill().Tinted(Color.Hex(0x130B27));
        Picture(root, null).Fill(7, 0, 7, 0).Tinted(Color.Hex(0x3D305C));
        var filling = Picture(root, null).Wide(fillsUpwards ? 0 : 1, 0, 7).Tinted(Color.Hex(0xF9A620));
        Picture(filling, null).Fill(6, 0, 20, 0).Tinted(Color.Hex(0xFFDC6A));
        return root.GameObject.AddComponent<Rail>(rail => (rail.Filling, rail.Share) = (filling, share));
    }

    /// <summary>A stop on a rail: gold once it is reached.</summary>
    public static Image Stop(Component parent, StringParamLoc text, bool isReached)
    {
        var stop = Row(parent, isReached ? Tone.Gold : Tone.Dark, 96, 152);
        Title(stop, text, Letters.Label, 128).Place(0, 2);
        return stop;
    }

    /// <summary>Where the player is on a rail: a seam across the list, and the own count on Cream.</summary>
    public static RectTransform Marker(Component list, Goods count, float railAt, bool fillsUpwards, float roomAtRight = 0)
    {
        var row = Group(list, "Marker").SetSize(Sizes.Column, Sizes.Small);
        SeamLine(row, Sizes.Column - roomAtRight, 0.6f).Left(0);
        Rail(row, 0.5f, fillsUpwards).FromLeft(railAt);
        var plate = Row(row, Tone.Cream, 104, 200).FromLeft(railAt);
        count.ShowOn(Icon(plate, null, 80).Left(12));
        InkTitle(plate, count.Amount, Letters.Label, 104).Place(38, 0);
        return row;
    }
}
