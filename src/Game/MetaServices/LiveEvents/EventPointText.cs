using Orvane.Engine.Text;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>Lends all texts the picture of an event's point under its name, as soon as that has been downloaded.</summary>
public sealed class EventPointText
{
    public const string Sheet = "LiveEvent";

    AssetData? shown;
    OrvAssetSprite? picture;
    InlineSpriteSheet? sheet;

    /// <summary>In place of the one before; none takes that away.</summary>
    public void Show(AssetData? asset)
    {
        if (asset == shown)
            return;
        if (sheet != null)
            TextSources.Remove(sheet);
        picture?.UnloadCachedSprite();
        (shown, picture, sheet) = (asset, null, null);
        if (asset?.IsValid() != true || MetaManager.instance is not { } owner)
            return;
        var wanted = picture = new(asset);
        wanted.GetSpriteAsync(owner, sprite =>
        {
            if (!ReferenceEquals(picture, wanted))
            {
                wanted.UnloadSprite(sprite);
            }
            else if (sprite != null)
            {
                (sheet = new(Sheet)).Add(asset.assetName!, new(sprite));
                TextSources.Add(sheet);
            }
        });
    }
}
