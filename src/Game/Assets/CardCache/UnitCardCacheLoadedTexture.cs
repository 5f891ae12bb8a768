using Orvane.Engine;
using Orvane.Zarkona;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>The picture of a hero's card, and the state of that hero when it was asked for.</summary>
public sealed class UnitCardCacheLoadedTexture(IUnit unit, ObjectType poolType)
{
    public readonly ObjectType poolType = poolType;

    /// <summary>One of the two is empty: a picture shows somebody's hero or a template.</summary>
    public readonly string id = (unit as PlayerUnitData)?.playerUnitId ?? "", unitID = unit is PlayerUnitData ? "" : unit.GetTemplateId();
    public readonly string? skinID = unit.GetSkinData()?.skinId;
    public readonly int lvl = unit.GetLevel(), shards = UnitCardCacheSubMananger.GetShardCount(unit);

    /// <summary>In units of the canvas.</summary>
    public int width, height;
    public int overlayCameraPixelHeight;
    public Texture? texture;
    public string filePath = "";

    /// <summary>It was made while the hero's own pictures were still being downloaded.</summary>
    public bool isLowRes;

    public bool IsUnitMatch(IUnit? unit) => unit is PlayerUnitData hero
        ? UnitCardCacheSubMananger.IsMatch(hero, this) : UnitCardCacheSubMananger.IsMatch(unit as StarUnitData, this);

    public bool IsSame(UnitCardCacheLoadedTexture other) => texture is not null && ReferenceEquals(texture, other.texture)
        || (id, skinID, lvl, shards, unitID, width, height, overlayCameraPixelHeight, isLowRes)
        == (other.id, other.skinID, other.lvl, other.shards, other.unitID, other.width, other.height, other.overlayCameraPixelHeight, other.isLowRes);
}

/// <summary>Hears an error or a picture, never both.</summary>
public delegate void CardImageCallback(string? error, UnitCardCacheLoadedTexture? image);
