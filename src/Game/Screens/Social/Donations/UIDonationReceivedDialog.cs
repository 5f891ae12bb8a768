/*
 * Shows the player which cards the guild has given, in a dialog with the donors' names or in a
 * brief notice. Both are filled by Initialize before they appear, and take the gain from the list
 * of donors through UIDonorInfo.Sum. Both start their bar at the amount before the gift and move
 * it only once they are on screen: the dialog plays its animation in OnOpened, and the notice
 * updates its bar in OnDisplayed. In the dialog the animation reports cards as they land, and the
 * count beside the hero grows with them.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The cards that came while the player was away: they fly into the hero's bar, above the names of those who gave them.</summary>
public sealed class UIDonationReceivedDialog : UIOverlay
{
    public UIUnitInfo? unitInfo;
    public UIUnitShardGain? unitShardGain;
    public UITextInt? cardGainedCount;
    public GameObjectPool? donorPool;

    /// <summary>The cards are among the player's already.</summary>
    public void Initialize(dbGuildDonation? donation, DonationNameAndCount[]? donorList)
    {
        // The dialog can be filled more than once, so the hero, the bar and the donor rows of the
        // last time go first. If no template is found, it stays cleared.
        Unload();
        if (StarUnitData.GetByTemplateID(donation?.unitId) is not { } template)
            return;
        // Shows the player's own hero if there is one, and otherwise the bare template. The star
        // level is the template's in both cases.
        unitInfo?.SetUnit((IUnit?)CurrentPlayer.data?.GetPlayerUnitByTemplateID(template.unitID) ?? template, template.GetStarLevel());
        unitInfo?.SetIsPlayerOwned(true);
        // The gift is already counted in what is owned, so the bar must start lower by the gain:
        // with 30 owned and gifts of 2 and 3, the gain is 5 and the bar starts at 25.
        int gain = UIDonorInfo.Sum(donorList), owned = CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, template.unitID) ?? 0;
        unitShardGain?.Initialize(template.unitID, gain, owned - gain);
        // Taken off before it is put on, so that a second Initialize does not leave two handlers,
        // which would count each card twice.
        unitShardGain?.cardGainAnim.onCardGainedWithCount -= OnCardGained;
        unitShardGain?.cardGainAnim.onCardGainedWithCount += OnCardGained;
        cardGainedCount?.value = 0;
        foreach (var donor in donorList ?? [])
            donorPool?.Get<UIDonorInfo>()?.Initialize(donor.playerName, (int)donor.count);
    }

    /// <summary>
    /// Adds up the batches the animation reports: 2 and then 3 show as +5. Initialize must have set
    /// the count back to 0.
    /// </summary>
    public void OnCardGained(int count) => cardGainedCount?.value += count;

    /// <summary>
    /// Neither the count nor the handler of the animation is touched here; Initialize resets both.
    /// </summary>
    public override void Unload()
    {
        unitInfo?.Unload();
        unitShardGain?.Unload();
        donorPool?.ReleaseAll();
    }

    /// <summary>
    /// The animation waits for the dialog to be open, and needs the amounts that Initialize handed
    /// over.
    /// </summary>
    protected override void OnOpened()
    {
        base.OnOpened();
        unitShardGain?.Play();
    }

    [Template(UIMainPageSocial.Bundle, "DonationReceivedDialog")]
    static GameObject Make(string name)
    {
        const float stageHeight = 720, listHeight = 440;
        var frame = Build.Dialog<UIDonationReceivedDialog>(name, "GuildDonations/Received");
        var (screen, room) = (frame.Screen, frame.Room);
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, stageHeight);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1500).Place(0, 70);
        var hero = Build.Group(stage, "Hero").Fill();
        Build.UnitImage(hero, UIUnitImage.UiType.FullFigure, 480).Place(0, 90);
        Build.UnitStars(hero, 64).Place(0, -160);
        screen.unitInfo = Build.UnitInfo(hero);
        screen.cardGainedCount = Build.Number(stage, 0, Letters.Shout, "+{0}").Place(390, 90);
        screen.cardGainedCount.text.Color = Look.Good;
        screen.unitShardGain = RevealTemplates.ShardGain(stage.Rect, barAt: -264, from: -520);

        var shelf = Build.Inset(room, Sizes.DialogRoom, listHeight, isLight: true);
        var list = Build.List(Build.Window(shelf), 0, Sizes.DenseGap, UIDonorInfo.Width);
        list.GetComponent<VerticalGroup>()!.Padding = new(0, 0, Sizes.DenseGap, Sizes.DenseGap);
        screen.donorPool = Build.Pool(list, UIDonorInfo.Make);
        screen.ClosedBy(Build.Button(room, Tone.Green, "Word/Claim", null, Sizes.Half, Sizes.Large).Named("Accept"));
        return screen.GameObject;
    }
}

/// <summary>One of those who gave, and how many.</summary>
public sealed class UIDonorInfo : Component
{
    /// <summary>
    /// Leaves one gap free on either side of the dialog's room.
    /// </summary>
    internal const float Width = Sizes.DialogRoom - Sizes.Gap * 2;

    public Label? playerNameText;
    public UITextInt countText = null!;

    public void Initialize(string? playerName, int donationCount)
    {
        playerNameText?.Text = playerName ?? "";
        countText.value = donationCount;
    }

    /// <summary>
    /// No list counts as no cards.
    /// </summary>
    internal static int Sum(DonationNameAndCount[]? donors) => donors?.Sum(static donor => (int)donor.count) ?? 0;

    internal static Component Make() => Build.Alone(static bench =>
    {
        var row = Build.Row(bench, Tone.Light, Sizes.Info, Width);
        Build.Icon(row, Look.Piece("Sign_Heart"), 64).Tinted(Look.Short).Left(Sizes.Gap);
        var name = Build.InkTitle(row, "", Letters.Label, 760).ForPlayers().Left(116);
        var count = Build.Chip(row, Goods.Thing("Card", 0)).Right(Sizes.Gap).Number;
        count.format = "×{0}";
        return row.GameObject.AddComponent<UIDonorInfo>(made => (made.playerNameText, made.countText) = (name, count));
    });
}

/// <summary>The notice of cards that come while the player is there: the request's bar grows by them. It is shown once, and then gone.</summary>
public sealed class UIDonationAutoPopup : Component, IUnloadable
{
    public UIAnchor? anchorUnitShard;
    public UITextInt? cardsReceivedText;
    public UIFillBarMulti? progressBar;

    /// <summary>
    /// The total the bar is to reach, kept from Initialize until the notice is displayed.
    /// </summary>
    int received;

    public void Initialize(dbGuildDonation donation, dbGuildDonation? updatedDonation, DonationNameAndCount[]? donorList)
    {
        // The updated request is preferred, as its total and maximum are the newer ones; the first
        // serves when there is none.
        var request = updatedDonation ?? donation;
        int gain = UIDonorInfo.Sum(donorList);
        received = request.GetTotalCardsReceived();
        anchorUnitShard?.AddOrGetChild<UIUnitShard>()?.Initialize(request.unitId);
        // Starts at the state before the gift: with 12 received and a gain of 5 the bar stands at
        // 7, and OnDisplayed takes it to 12. If the list adds up to more than the total, say 5
        // against 3, it starts at 0 and not at -2.
        progressBar?.Show(Math.Max(0, received - gain), request.maxCount, instant: true);
        cardsReceivedText?.value = gain;
    }

    public void Unload() => anchorUnitShard?.RemoveChild();

    // It may have waited behind other notices.
    void OnDisplayed()
    {
        progressBar?.UpdateValue(0, received);
        // Destroyed as soon as it is hidden, so a notice is never filled a second time. The dialog
        // is looked up on the object to which Make adds this component.
        GetComponent<UIDialog>()!.onHidden.Add(() => GameObject.Destroy());
    }

    [Template(UIMainPageSocial.Bundle, "AutoPopup_HeroCardsReceived")]
    static GameObject Make(string name)
    {
        var notice = DialogTemplates.NoticeFrame(name);
        var popup = notice.GameObject.AddComponent<UIDonationAutoPopup>();
        notice.onDisplayed.Add(popup.OnDisplayed);
        // The sentence moves up, and the face and the bar take their places around it.
        var words = notice.description!.ForPlayers();
        var room = Build.Group(words.Transform.Parent!, "Gift").SetSize(0, Sizes.RowHeight);
        // The group is made with a width of 0 and gets its real one from the layout, as a share of
        // the free space.
        room.GameObject.AddComponent<LayoutElement>().FlexibleWidth = 1;
        // The group takes over the place of the words among their siblings, which must be read
        // before the words move into the group.
        room.SiblingIndex = words.Transform.SiblingIndex;
        words.Transform.SetParent(room);
        words.Fill(176, 84, 0, 0).FontSize = Letters.Body;
        popup.anchorUnitShard = Build.Anchor(room, width: 152, height: 152).Left(0);
        popup.anchorUnitShard.prefab = CardTemplates.ShardFace;
        popup.progressBar = DonationParts.Bar(room, 600, Sizes.BarHeight).Left(192, -36);
        // The bar starts at 192 and is 600 wide, so it ends at 792; the count follows after a gap
        // of 24.
        popup.cardsReceivedText = Build.Number(room, 0, Letters.Heading, "+{0}").Left(816, -34);
        popup.cardsReceivedText.text.Color = Look.Good;
        return notice.GameObject;
    }
}
