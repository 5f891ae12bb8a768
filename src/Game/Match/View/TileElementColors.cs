/*
 * Colours tile elements in two ways: a set that can be changed, one colour for each, and a fixed
 * tint by switch, where an element without its own case gets white.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Model;

/// <summary>One colour for each element; white until set.</summary>
public class TileElementColors : TileElementObjects<Color>
{
    protected override void Init() => red = green = blue = yellow = purple = none = Color.White;
}

public static class TileElementTint
{
    public static Color GetTintColor(this TileElement element) => element switch
    {
        TileElement.Red => new(1, 0.267f, 0),
        TileElement.Green => new(0, 1, 0.298f),
        TileElement.Blue => new(0, 0.957f, 1),
        TileElement.Yellow => new(1, 0.892f, 0),
        TileElement.Purple => Color.Black,
        _ => Color.White,
    };
}
