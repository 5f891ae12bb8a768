/*
 * Tests the cache that replaces a live hero card with a picture of it, in memory and on disk. The
 * constructor points the persistent path at a fresh temporary folder and starts the disk service
 * and the card service there. Tests put a hero on the card, wait until the picture covers it, and
 * then compare pixels, change the hero or damage the file. Covered means that the live parts have
 * become fully transparent.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.UnitCardCache;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;
using SkiaSharp;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Game.Tests.Screens;

public sealed class CardCacheTests : SamplePlayerTest
{
    readonly UnitCardCacheDiskSubManager disk = new();
    /// <summary>
    /// The usual path is read by this initializer, which runs before the constructor body replaces
    /// it.
    /// </summary>
    readonly string device = Directory.CreateTempSubdirectory("zarkona-cards-").FullName, usualDevice = Paths.Persistent;
    readonly PlayerUnitData pele;
    readonly UIAnchor place;

    public CardCacheTests()
    {
        (pele, place) = (SamplePlayer.Hero("Hero_Pele"), Build.Anchor(Page, ObjectType.UnitCardCache, 320, 504));
        // The path has to change before the services start, or they could work in the usual
        // folder.
        Paths.Persistent = device;
        UnitCardCacheSetup.AddTo(Meta.GameObject);
        foreach (var service in (MetaSubManager[])[disk, new UnitCardCacheSubMananger()])
        {
            Meta.AddSubManager(service);
            service.Initialize(Meta, Player);
        }
    }

    string Folder => disk.GetCacheFolderPath();

    /// <summary>
    /// Asking for the card creates it when the place is empty, so the pool type must be set
    /// beforehand.
    /// </summary>
    UIUnit Card => place.AddOrGetChild<UIUnit>()!;

    bool IsCovered => Card.cachedImage!.liveParts.Alpha == 0;

    public override void Dispose()
    {
        base.Dispose();
        // The services are taken down first; only then is the path put back and the folder
        // removed.
        Paths.Persistent = usualDevice;
        Directory.Delete(device, recursive: true);
    }

    static SKColor[] Look()
    {
        // Only the cut-out around the card is compared, so the rest of the page cannot hide a
        // difference.
        using var picture = Stage.Snapshot(720, 1280);
        using var pixels = SKBitmap.FromImage(picture.Subset(SKRectI.Create(250, 490, 220, 300)));
        return pixels.Pixels;
    }

    /// <summary>A picture lies on whole pixels, so edges may be half of one away.</summary>
    static void AssertAlike(SKColor[] a, SKColor[] b) =>
        Assert.InRange(a.Zip(b).Average(both => Math.Abs(both.First.Green - both.Second.Green) + Math.Abs(both.First.Red - both.Second.Red)), 0, 12);

    void WaitForPicture()
    {
        // Waiting for the disk to be idle as well lets the tests look at the files afterwards. The
        // short sleep gives work outside the frame loop time to finish, and the limit of 2000
        // frames keeps a missing picture from hanging the run.
        for (int frames = 0; frames < 2000 && !(IsCovered && disk.IsIdle); frames++, Thread.Sleep(1))
            FrameLoop.Run(FrameLoop.Step);
        Assert.True(IsCovered);
    }

    void ForgetInMemory()
    {
        // Time runs on after the card is gone, so that the next card has to be served from the
        // file or be drawn anew.
        place.RemoveChild();
        FrameLoop.Run(4);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_picture_looks_like_the_card_that_is_seen_until_it_comes(bool isOwned)
    {
        place.poolObjectType = isOwned ? ObjectType.UnitCardCache : ObjectType.UnitShardCache;
        if (!isOwned)
            Card.SetUnitData(pele.GetStarUnitData()).SetDisplayMode(UnitCardCacheSetup.TemplateElements);
        else
            Card.SetPlayerUnit(pele);
        // The card of a hero who is not owned is grey, and the picture must have caught that too.
        Card.grayscale!.active = !isOwned;
        WaitForPicture();
        var kept = Look();
        // The picture is switched off so that the live card shows in the same place; both looks
        // must match within the tolerance.
        Card.DisableRawImage();
        AssertAlike(Look(), kept);

        // The picture shows the whole card, so it must not cover a card that displays the icon
        // alone.
        Card.SetDisplayMode(UICollectible.DisplayMode_IconOnly);
        FrameLoop.Run(1);
        Assert.False(IsCovered);
    }

    [Fact]
    public void A_picture_goes_in_the_moment_its_hero_changes_and_its_file_soon_after()
    {
        Card.SetPlayerUnit(pele);
        WaitForPicture();
        // This file's name belongs to no cached card, so the clean-up has to remove it together
        // with the outdated pictures.
        File.WriteAllText(Path.Combine(Folder, "stranger.png"), "");
        pele.lvl++;
        Card.SetPlayerUnit(pele);
        // No frame has run since the level changed, so the old picture must be gone within the
        // call itself.
        Assert.False(IsCovered);
        WaitForPicture();
        SamplePlayer.SetCards(pele, 77);
        // Here the card is not set again; the news of the player's changed data has to uncover it.
        SamplePlayer.Grant(null);
        Assert.False(IsCovered);
        WaitForPicture();

        // Files are cleaned up later than the covers, so time runs on by 65. Then one file must be
        // left of the three pictures drawn and the stranger, and its name must tell the hero's
        // present level and shard count.
        FrameLoop.Run(65);
        var info = UnitCardCacheInfo.CreateFromFilename(Assert.Single(Directory.GetFiles(Folder)));
        Assert.Equal((pele.playerUnitId, pele.lvl, UnitCardCacheSubMananger.GetShardCount(pele), null, 400, false),
            (info.unitId, info.lvl, info.shardCount, info.skinId, info.width, info.isLowRes));
    }

    [Theory]
    [InlineData("sound")]
    [InlineData("cut short")]
    [InlineData("a wrong byte")]
    [InlineData("no folder can be made")]
    public void Only_a_sound_file_is_used_again(string fate)
    {
        Card.SetPlayerUnit(pele);
        WaitForPicture();
        var before = Look();
        ForgetInMemory();
        string file = Assert.Single(Directory.GetFiles(Folder));
        byte[] sound = File.ReadAllBytes(file), bytes = fate == "cut short" ? sound[..(sound.Length / 2)] : [.. sound];
        // The middle byte is changed by XOR with 0x55 in one case; XOR with 0 leaves the others as
        // they are.
        bytes[bytes.Length / 2] ^= (byte)(fate == "a wrong byte" ? 0x55 : 0);
        File.WriteAllBytes(file, bytes);
        // Taken after the test's own write, so a later time means that the cache has written the
        // file again.
        var written = File.GetLastWriteTimeUtc(file);
        if (fate == "no folder can be made")
        {
            Directory.Delete(Folder, recursive: true);
            // A plain file now occupies the folder's path, so creating the folder fails. The
            // picture must still appear, without the disk.
            File.WriteAllText(Folder, "");
        }

        Card.SetPlayerUnit(pele);
        WaitForPicture();
        AssertAlike(before, Look());
        if (Directory.Exists(Folder))
            Assert.Equal((fate == "sound", sound.Length), (written == File.GetLastWriteTimeUtc(file), File.ReadAllBytes(file).Length));
    }

    [Fact]
    public void A_layout_keeps_its_defaults_where_its_text_is_silent_or_unreadable()
    {
        var layout = UnitAssetData.FromJson("""{ "hitBoxSize": { "X": 2, "Y": 3 }, "locators": { "Head": { "X": 0, "Y": 4 } } }""");
        // The text names neither top nor targetCircleLocalPos. With this hit box top comes to 1.5,
        // whereas the unreadable text below leaves it at 0.5.
        Assert.Equal((1.5f, 4, 1), (layout.top, layout.locators[UnitAssetData.Location.Head].Y, layout.targetCircleLocalPos.X));
        Assert.Equal(0.5f, UnitAssetData.FromJson("{").top);
        Assert.Equal("Nobody_1", UnitAssetData.Get("Nobody", "Nobody_1", createIfMissing: true)!.assetName);
    }
}
