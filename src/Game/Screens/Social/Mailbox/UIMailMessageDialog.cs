using System.Numerics;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One mail on paper. What is inside can be claimed; a mail with nothing inside can be deleted.</summary>
public sealed class UIMailMessageDialog : UIOverlay<UIMailMessageDialog>
{
    const string Asset = "Overlay_MailDialog", WaitId = "UIMailMessageDialog.ClaimMail";
    const int Across = 4;

    /// <summary>A row that is cut in half shows that there is more to scroll to.</summary>
    const float MostRows = 2.5f;

    public LocalizedLabel messageText = null!, senderText = null!, timeText = null!;
    public UIObjectPool lootChestsPool = null!;
    public UIButton claimChestsButton = null!, deleteButton = null!;

    LocalizedLabel title = null!;
    RectTransform parcel = null!;
    [NotCopied] Mail? mail_;
    bool isDirty_;

    public static OrvAssetPrefab Prefab => new(UIMailboxView.Bundle, Asset);

    public static void ShowFailure(PopupMessageManager.DialogCallback? accepted = null) =>
        PopupMessageManager.PopupMessage("Error/GeneralLoadError", "Error/ClaimMail", "Word/Ok", acceptedCallback: accepted,
            isClickBackgroundToCancel: true, mode: UIDialogGeneric.Mode.Error);

    public void Initialize(Mail mail)
    {
        (mail_, isDirty_) = (mail, true);
        if (isInFocus)
            Load();
    }

    public void Load()
    {
        if (mail_ == null)
            return;
        isDirty_ = false;
        var gifts = mail_.grantChests ?? [];
        title.Term = gifts.Length > 0 ? "Mail/Parcel" : "Mail/Letter";
        UIMailboxMessage.Write(mail_, messageText, senderText, timeText);
        messageText.Rect.SetHeight(messageText.HeightFor(Sizes.DialogRoom));
        parcel.GameObject.SetActive(gifts.Length > 0);
        ShowGifts(gifts);
        claimChestsButton.GameObject.SetActive(gifts.Length > 0);
        deleteButton.GameObject.SetActive(gifts.Length == 0);
        LayoutPass.Mark(parcel.GameObject);
    }

    public override void Unload()
    {
        mail_ = null;
        ShowGifts([]);
    }

    public void OnClaimChestsButtonClick() => Take(isForceDelete: false);

    public void OnCloseButtonClick() => Take(isForceDelete: true);

    protected override void OnOpen()
    {
        base.OnOpen();
        // The focus comes only when it has grown to its size, and it must not grow with the last mail on it.
        Load();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        if (isDirty_)
            Load();
    }

    void ShowGifts(LootData.Chest[] gifts)
    {
        var places = lootChestsPool.GetAndReleaseRemaining(gifts.Length).ToList();
        foreach (var (place, gift) in places.Zip(gifts))
        {
            place!.Transform.SetAsLastSibling();
            var cell = place.GetComponentInChildren<UIChest>(includeInactive: true)!;
            cell.Initialize(gift);
            cell.SetDisplayMode(~(int)ItemDisplayElement.OwnedCount);
        }
        float rows = MathF.Ceiling(gifts.Length / (float)Across), step = Sizes.Cell + Sizes.Gap;
        parcel.SetHeight(Math.Min(rows, MostRows) * step + Sizes.Gap);
        var shelf = parcel.GetComponent<ScrollRect>()!;
        shelf.Content!.SetSize(Sizes.DialogRoom, rows * step + Sizes.Gap).Place(0, 0);
        shelf.Vertical = rows > MostRows;
    }

    void Take(bool isForceDelete)
    {
        if (mail_ is not { } mail || MailboxManager.instance is not { } mailbox)
            return;
        MetaManager.ShowPleaseWaitCanvas(WaitId);
        mailbox.ServerClaimMulti(mail.id, isForceDelete, (error, loot) =>
        {
            MetaManager.HidePleaseWaitCanvas(WaitId);
            if (this != null)
                OnMessageClaimed(error, mail, loot);
        });
    }

    void OnMessageClaimed(string? error, Mail mail, LootReport[]? lootReports)
    {
        OrvDebug.Log("[UISocialTabMailbox] Mail claim complete: " + mail.id);
        if (!string.IsNullOrEmpty(error))
        {
            Log.Error("[UISocialTabMailBox] Mail Claim Error: " + error);
            ShowFailure(Close);
            return;
        }
        Close();
        if (lootReports != null)
            LootGainManager.instance?.PlayLootGain(lootReports, startPos: claimChestsButton.Transform.Position.AsVector2());
    }

    [Template(UIMailboxView.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIMailMessageDialog>(Asset, "Mail/Letter");
        var (screen, room) = (frame.Screen, frame.Room);
        screen.title = frame.Title;
        (screen.senderText, screen.timeText) = Letterhead(room);
        screen.messageText = Build.Body(room, "", Sizes.DialogRoom, Letters.Label).ForPlayers().Tinted(Look.Ink);

        var parcel = Build.Inset(room, Sizes.DialogRoom, Sizes.Cell, isLight: true).Named("Parcel");
        parcel.RaycastTarget = true;
        parcel.GameObject.AddComponent<Mask>();
        var gifts = Build.Group(parcel, "Gifts").SetSize(Sizes.DialogRoom, Sizes.Cell).At(0.5f, 1);
        gifts.GameObject.AddComponent<GridGroup>(static grid =>
            (grid.Columns, grid.CellSize, grid.Spacing, grid.ChildAlignment) = (Across, new(Sizes.Cell), new(Sizes.Gap), ChildAlignment.MiddleCenter));
        parcel.GameObject.AddComponent<ScrollRect>(shelf => (shelf.Content, shelf.Horizontal) = (gifts, false));
        screen.parcel = parcel.Rect;
        screen.lootChestsPool = Build.Pool(gifts, static () =>
        {
            var place = GameObject.WithRect("Gift").Rect;
            Build.LootCell(place);
            return place;
        });

        screen.claimChestsButton = Build.Button(room, Tone.Green, "Word/Claim", screen.OnClaimChestsButtonClick, Sizes.Half, Sizes.Large);
        screen.deleteButton = Build.Button(room, Tone.Red, "Word/Delete", screen.OnCloseButtonClick);
        return screen.GameObject;
    }

    /// <summary>Who wrote it and when, over a seam.</summary>
    internal static (LocalizedLabel Sender, LocalizedLabel Age) Letterhead(RectTransform room)
    {
        var head = Build.Group(room, "Letterhead").SetSize(Sizes.DialogRoom, Sizes.Regular);
        Build.Icon(head, Look.Thing("Mail"), 128).Left(0, 12);
        Build.SeamLine(head, Sizes.DialogRoom).Tinted(Look.SoftInk.WithAlpha(0.35f)).FromBottom(0);
        return (Build.InkTitle(head, "", Letters.Heading, 700).ForPlayers().Left(152, 12), Build.Note(head, "", Letters.Body, Look.SoftInk, 280).Right(0, 12));
    }
}
