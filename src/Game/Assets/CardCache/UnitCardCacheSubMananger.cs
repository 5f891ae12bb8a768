/*
 * Keeps finished card pictures in a list, each with a count of its users. LoadTextureAsync
 * searches that list by unit, pool type, size and screen height; on a miss it asks the disk
 * sub-manager and checks the list again when the answer comes. Handing out raises the count and
 * UnloadTexture lowers it. The update disposes of textures whose count has stayed below one for
 * more than three seconds, so callers must pair the two calls.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>
/// Hands out heroes' cards as flat pictures, and shares each among all who show it. What is not in memory comes from
/// the disk's cache; what nobody has wanted for a few seconds goes.
/// </summary>
public sealed class UnitCardCacheSubMananger : MetaSubManager
{
    public sealed class LoadedTextureCount(UnitCardCacheLoadedTexture loadedTexture)
    {
        public readonly UnitCardCacheLoadedTexture loadedTexture = loadedTexture;
        public double updateAt;

        /// <summary>
        /// Each change stamps the time, a return as well as a handing out, so the wait starts over:
        /// last given back at 10.0, an entry stays until an update after 13.0.
        /// </summary>
        public int count { get; set => (field, updateAt) = (value, Time.Now); }
    }

    const double KeptUnusedSeconds = 3;

    readonly List<LoadedTextureCount> listLoadedTexture = [];

    public static UnitCardCacheSubMananger? instance => MetaManager.instance?.GetSubManager<UnitCardCacheSubMananger>();

    public static int GetShardCount(IUnit unit) => CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, unit.GetTemplateId()) ?? 0;

    /// <summary>The pixels that the height of the reference screen takes; a taller window shows more, not larger.</summary>
    public static int GetOverlayCameraPixelHeight() => (int)MathF.Round(Stage.PixelsPerUnit * Stage.Reference.Y);

    /// <summary>
    /// A picture keeps the level and shards it was asked with, so a hero who goes from level 5 to 6
    /// no longer matches the old one.
    /// </summary>
    public static bool IsMatch(PlayerUnitData? hero, UnitCardCacheLoadedTexture? image) => hero != null && image != null
        && (hero.playerUnitId, hero.GetSkinData()?.skinId, GetShardCount(hero), hero.GetLevel()) == (image.id, image.skinID, image.shards, image.lvl);

    public static bool IsMatch(StarUnitData? template, UnitCardCacheLoadedTexture? image) =>
        template != null && image is { skinID: null } && template.unitID == image.unitID;

    /// <summary>For a hero or for a template. Each picture that is handed out is to be given back once.</summary>
    /// <param name="doneCallback">Called within this call when the picture is in memory.</param>
    public void LoadTextureAsync(PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height, ObjectType poolType,
        CardImageCallback doneCallback)
    {
        // Read once, so the request and the second search use the same height even if the window
        // changes before the answer.
        int screen = GetOverlayCameraPixelHeight();
        // A low-resolution picture will do only while HasOwnPictures says no; after that the
        // request goes on, to get a better one.
        if (Best() is { } held && (!held.loadedTexture.isLowRes || !UnitCardCacheDiskSubManager.HasOwnPictures((IUnit?)playerUnitData ?? starUnitData!)))
        {
            HandOut(held);
            return;
        }
        MetaManager.instance!.GetSubManager<UnitCardCacheDiskSubManager>()!.GetTextureAsync(playerUnitData, starUnitData, width, height, screen, poolType,
            (error, image) =>
            {
                var entry = Best();
                // The newcomer is dropped unless it improves on the held one. Held low and new
                // high: it is added beside the old, which stays for those who still show it. Held
                // low and an error: the held one goes out and the caller hears no error.
                if (entry != null && (image == null || image.isLowRes || !entry.loadedTexture.isLowRes))
                    image?.texture?.Dispose();
                else if (image != null)
                    listLoadedTexture.Add(entry = new(image));
                if (entry != null)
                    HandOut(entry);
                else
                    doneCallback(error, null);
            });

        LoadedTextureCount? Best() =>
            listLoadedTexture.ElementAtOrDefault(FindLoadedTextureIndexPriorityHiRes(poolType, playerUnitData, starUnitData, width, height, screen));

        void HandOut(LoadedTextureCount entry)
        {
            // Counted before the callback, which may give the picture back at once.
            entry.count++;
            doneCallback(null, entry.loadedTexture);
        }
    }

    public void UnloadTexture(UnitCardCacheLoadedTexture? loadedTexture)
    {
        if (loadedTexture != null && listLoadedTexture.Find(entry => ReferenceEquals(entry.loadedTexture.texture, loadedTexture.texture)) is { } held)
            held.count--;
    }

    /// <summary>-1 when there is none.</summary>
    public int FindLoadedTextureIndexPriorityHiRes(ObjectType poolType, PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height,
        int overlayCameraPixelHeight)
    {
        int found = -1;
        for (int i = 0; i < listLoadedTexture.Count; i++)
        {
            var image = listLoadedTexture[i].loadedTexture;
            if ((image.poolType, image.width, image.height, image.overlayCameraPixelHeight) != (poolType, width, height, overlayCameraPixelHeight)
                || !image.IsUnitMatch((IUnit?)playerUnitData ?? starUnitData))
                continue;
            if (!image.isLowRes)
                return i;
            // A low-resolution match is only remembered, since a better one may follow: low at 0
            // and high at 2 gives 2, low at 0 alone gives 0.
            found = i;
        }
        return found;
    }

    public override void OnUpdateFourFPS(MetaManager metaManager) => listLoadedTexture.RemoveAll(static entry =>
    {
        bool isUnused = entry.count < 1 && Time.Now - entry.updateAt > KeptUnusedSeconds;
        if (isUnused)
            entry.loadedTexture.texture!.Dispose();
        return isUnused;
    });

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Counts don't matter here: pictures still handed out are disposed of too.
        listLoadedTexture.ForEach(static entry => entry.loadedTexture.texture!.Dispose());
        listLoadedTexture.Clear();
    }
}
