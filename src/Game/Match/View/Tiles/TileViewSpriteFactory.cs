/*
 * Finds the prefab of a tile's picture by kind and element. The constructor registers each listed
 * kind in each element, and Create only looks the pair up; an unregistered pair gives null, on
 * which TileView.SetVisual leaves the tile as it is.
 */
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

public interface ITileViewSpriteFactory : IFactory<(TileType Type, TileElement Element), OrvAssetPrefab>;

/// <summary>Knows the template of each kind of tile in each element.</summary>
public sealed class TileViewSpriteFactory : ITileViewSpriteFactory
{
    /// <summary>
    /// Bomb3x3 shares the word of Diamond, so the two look alike.
    /// </summary>
    static readonly (TileType Type, string Word)[] kinds =
    [
        (TileType.BasicTile, "BasicTile"), (TileType.Crest, "CrestTile"), (TileType.Diamond, "DiamondTile"),
        (TileType.LineBombH, "LineBombH"), (TileType.LineBombV, "LineBombV"), (TileType.Bomb3x3, "DiamondTile"),
    ];

    readonly Dictionary<(TileType, TileElement), OrvAssetPrefab> spriteRegistry = [];

    public TileViewSpriteFactory()
    {
        foreach (var (type, word) in kinds)
            foreach (var element in TileElement.All.ToList())
                spriteRegistry[(type, element)] = new(TileTemplates.Bundle, $"{word}_{Elements.LetterOf(element)}");
    }

    public OrvAssetPrefab? Create((TileType Type, TileElement Element) prototype) => spriteRegistry.GetValueOrDefault(prototype);
}
