/*
 * Serves card pictures from disk or draws them, a step at a time from OnUpdate. GetTextureAsync
 * only queues a request; the next working update sends it to a background read if its file exists,
 * else to toDraw, where failed reads end up as well. Seat puts one card before the camera, and
 * Shoot takes the picture in a later frame, saves a duplicate and calls back. The queues have no
 * lock, so requests must come from the thread that runs OnUpdate; only isOver is shared with the
 * writer, under folderGate.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>
/// Keeps pictures of heroes' cards in files whose names say all that the picture depends on. A card without a sound file
/// is drawn anew, one at a time and while nothing else needs the frame; files are read and written on other threads.
/// </summary>
public sealed partial class UnitCardCacheDiskSubManager : MetaSubManager
{
    sealed record Request(IUnit Unit, int Width, int Height, int Screen, ObjectType PoolType, CardImageCallback Done)
    {
        public PlayerUnitData? Hero => Unit as PlayerUnitData;

        /// <summary>
        /// Both sides are scaled by the screen's height, which keeps the card's proportions, and
        /// fractions are cut off. With a Screen of 1440 and a reference height of 720, a Width of
        /// 100 gives 200 pixels.
        /// </summary>
        public int PixelWidth => (int)(Screen / Stage.Reference.Y * Width);

        public int PixelHeight => (int)(Screen / Stage.Reference.Y * Height);
    }

    readonly Queue<Request> queuedTextureRequests = [], toDraw = [];
    readonly List<(Request Request, UnitCardCacheLoadedTexture Image, Task<Texture?> Read)> activeLoadsFromDisk = [];

    /// <summary>The card that stands before the camera, and what its picture will be known as.</summary>
    (Request Request, UnitCardCacheLoadedTexture Image)? sitting;
    /// <summary>
    /// The end of a chain: each save continues the one before, so files are written singly and in
    /// order.
    /// </summary>
    Task writing = Task.CompletedTask;

    // Nothing is written once the game has gone.
    readonly Lock folderGate = new();
    bool isOver;

    public static UnitCardCacheSetup? setup => UnitCardCacheSetup.instance;

    /// <summary>Nothing is being read, drawn or written.</summary>
    public bool IsIdle => queuedTextureRequests.Count + toDraw.Count + activeLoadsFromDisk.Count == 0 && sitting == null && writing.IsCompleted;

    /// <summary>
    /// Without a state manager there is no time to spare, whereas a missing main view merely counts
    /// as not scrolling.
    /// </summary>
    static bool HasTimeToSpare => GameStateManager.instance is { isLoading: false, isGameStateChanging: false } states
        && states.GetGameState() != GameState.Battle && !RawInput.AnyIsDown && UIMainView.instance?.IsScrolling != true;

    /// <summary>Until then the card shows a coarse picture of the hero.</summary>
    public static bool HasOwnPictures(IUnit unit) => OrvAssetBundle.bundleDownloader.IsAssetBundleReady(BundleOf(unit));

    /// <summary>
    /// The skin's own sprite bundle goes first. A missing or empty name comes back as null and
    /// leads to the template's bundle.
    /// </summary>
    public static string BundleOf(IUnit unit) =>
        OrvAssetBundle.GetVariantAssetBundleName(unit.GetSkinData()?.GetSpriteAsset()?.spriteBundleName) ?? unit.GetStarUnitData()!.AssetBundleName();

    /// <param name="doneCallback">Called once, in a later frame. The picture is the caller's.</param>
    public void GetTextureAsync(PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height, int overlayCameraPixelHeight,
        ObjectType poolType, CardImageCallback doneCallback) =>
        queuedTextureRequests.Enqueue(new((IUnit?)playerUnitData ?? starUnitData!, width, height, overlayCameraPixelHeight, poolType, doneCallback));

    public bool IsDiskCachedImageExist(ObjectType poolType, PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height,
        int overlayCameraPixelHeight, out string fileName, out bool isLowRes)
    {
        // The full picture is looked for first. If neither file exists, the result is false, with
        // isLowRes true and fileName holding the coarse picture's path.
        isLowRes = !File.Exists(fileName = GetFullFileName(poolType, playerUnitData, starUnitData, width, height, overlayCameraPixelHeight, false));
        return !isLowRes || File.Exists(fileName = GetFullFileName(poolType, playerUnitData, starUnitData, width, height, overlayCameraPixelHeight, true));
    }

    public override void OnUpdate(MetaManager metaManager, PlayerData? playerData)
    {
        base.OnUpdate(metaManager, playerData);
        if (!IsInit() || playerData == null)
            return;
        while (queuedTextureRequests.TryDequeue(out var request))
            Begin(request);
        // Stands before the check for spare time, so that pictures already on disk arrive even
        // during a battle or while scrolling.
        FinishReads();
        if (!HasTimeToSpare)
            return;
        // One branch runs per frame, so a card seated now is shot in the next frame at the
        // earliest. Upkeep gets its turn only when no request, read, drawing or write is left.
        if (sitting == null && toDraw.TryDequeue(out var next))
            Seat(next);
        else if (sitting is var (seated, image))
            Shoot(seated, image);
        else if (IsIdle)
            KeepHouse(playerData);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Waits for a file that is just being written; a save that takes the lock later sees the
        // flag and stops.
        lock (folderGate)
            isOver = true;
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && OrvAssetBundle.bundleDownloader.IsDoneDownloadingRequired();

    UnitCardCacheLoadedTexture GetUnitCardCacheLoadedTexture(Request request)
    {
        // Decided anew at each call, so the path for one request changes once its bundle arrives.
        // Shoot relies on that.
        bool isLowRes = !HasOwnPictures(request.Unit);
        return new(request.Unit, request.PoolType)
        {
            width = request.Width,
            height = request.Height,
            overlayCameraPixelHeight = request.Screen,
            isLowRes = isLowRes,
            filePath = GetFullFileName(request.PoolType, request.Hero, request.Unit.GetStarUnitData(), request.Width, request.Height, request.Screen, isLowRes),
        };
    }

    void Begin(Request request)
    {
        var image = GetUnitCardCacheLoadedTexture(request);
        if (File.Exists(image.filePath))
            activeLoadsFromDisk.Add((request, image, Task.Run(() => Read(image.filePath))));
        else
            toDraw.Enqueue(request);
    }

    static Texture? Read(string file)
    {
        // The file may have vanished or be locked since Begin saw it. Null stands for that,
        // because an exception would come out of read.Result in the middle of an update.
        try
        {
            return Texture.FromBytes(Path.GetFileName(file), File.ReadAllBytes(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    void FinishReads()
    {
        // Runs backwards, so that removing an entry does not shift those still to be visited.
        for (int i = activeLoadsFromDisk.Count - 1; i >= 0; i--)
        {
            var (request, image, read) = activeLoadsFromDisk[i];
            if (!read.IsCompleted)
                continue;
            activeLoadsFromDisk.RemoveAt(i);
            image.texture = read.Result;
            // A picture that could not be read has null for both sides and fails this test too, so
            // it is drawn anew like one of the wrong size.
            if ((image.texture?.Width, image.texture?.Height) == (request.PixelWidth, request.PixelHeight))
            {
                request.Done(null, image);
                continue;
            }
            image.texture?.Dispose();
            toDraw.Enqueue(request);
        }
    }

    void Seat(Request request)
    {
        // The studio is not told the request's screen height, so a request made before the window
        // changed is refused, as is a size that comes to 0 pixels. The caller still gets its
        // callback.
        if (setup is { } studio && request is { PixelWidth: > 0, PixelHeight: > 0 } && request.Screen == UnitCardCacheSubMananger.GetOverlayCameraPixelHeight())
        {
            sitting = (request, GetUnitCardCacheLoadedTexture(request));
            studio.Seat(request.Unit, request.PoolType, request.Width, request.Height);
        }
        else
            request.Done("CreateTextureFailed", null);
    }

    void Shoot(Request request, UnitCardCacheLoadedTexture image)
    {
        var studio = setup!;
        // The card stays seated and is tried again in the next frame with time to spare.
        if (!studio.IsReady)
            return;
        // The hero may have changed, or its pictures have come, since the card was made.
        if (GetUnitCardCacheLoadedTexture(request).filePath != image.filePath)
        {
            // Emptied first, because Seat may refuse the request and would then leave the old card
            // in place.
            sitting = null;
            Seat(request);
            return;
        }
        // A whole card whose rendering gives nothing is tried again later. One that is not whole
        // is never rendered, so its texture stays null and the request fails below.
        if (studio.IsWhole && (image.texture = studio.RenderUIUnit(request.PixelWidth, request.PixelHeight)) == null)
            return;
        studio.Clear();
        sitting = null;
        if (image.texture == null)
        {
            request.Done("CreateTextureFailed", null);
            return;
        }
        // The caller owns the picture and may dispose of it in the callback, as Prepare's does,
        // while the writer still needs its pixels. Hence the duplicate, made before the callback.
        SaveToDiskCache(image.texture.Duplicate(), image.filePath);
        request.Done(null, image);
    }

    /// <summary>A picture that cannot be kept is drawn again when it is next wanted.</summary>
    void SaveToDiskCache(Texture picture, string file) => writing = writing.ContinueWith(_ =>
    {
        try
        {
            using var copy = picture;
            // Encoded outside the lock, so that OnDestroy waits for the writing of a file at most.
            byte[] bytes = copy.ToPng()!;
            lock (folderGate)
            {
                if (isOver)
                    return;
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                Paths.Replace(file, bytes);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Info("[UnitCardCacheDiskSubManager] A card's picture is not kept: " + error.Message);
        }
    }, TaskScheduler.Default);
}
