using System.Numerics;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The list of the player's mail, for the mailbox's page and for the tab of the Social page alike. Its host calls
/// <see cref="Load()"/> once and <see cref="ReloadUI"/> whenever it shows it again; what it has shown counts as read.
/// </summary>
public sealed class UIMailboxMessagesView : UILoadable, IScrollerDataSource, IUnloadable
{
    const string Asset = "MailboxMessagesView", WaitId = "UISocialTabMailbox.ClaimMail";

    public UITextInt mailCountText = null!;
    public GameObject emptyMailboxPanel = null!;
    public UIButton claimAllButton = null!;
    public RecyclingScroller messageScroller = null!;
    public UIMailboxMessageCell messageCellPrefab = null!;
    public OrvAssetPrefab messageDialogPrefab = UIMailMessageDialog.Prefab;

    /// <summary>Seconds between the rows of a list that is filled anew.</summary>
    public float messageDisplayGapTime = 0.1f;

    [NotCopied] UIMailMessageDialog? m_messageDialog;
    bool m_isReloading, m_isDirty = true, m_isLoaded;

    public static OrvAssetPrefab Prefab => new(UIMailboxView.Bundle, Asset);

    /// <summary>The one that was shown last: each host has its own.</summary>
    public static UIMailboxMessagesView? instance { get; private set; }

    /// <summary>When the player had last looked before this visit; later mail keeps its mark until it is opened, or until the next visit.</summary>
    DateTimeOffset newAfter;

    readonly HashSet<ulong> openedMails = [];

    static MailboxManager? Mailbox => MailboxManager.instance;

    public void Load()
    {
        if (m_isLoaded)
            return;
        m_isLoaded = m_isDirty = true;
        mailCountText.SetMultiValue(1, Mailbox?.GetMaxMailCount() ?? 0);
        ReloadUI();
    }

    public void ReloadUI()
    {
        if (!m_isLoaded)
            return;
        (instance, newAfter) = (this, Mailbox?.GetLastReadTime() ?? default);
        Show();
    }

    public void OnMailboxUpdated()
    {
        m_isDirty = true;
        OnUpdate();
    }

    public void Unload()
    {
        if (m_isLoaded)
            messageScroller.Unload();
        m_isLoaded = false;
        // The other host's list may have it open.
        if (m_messageDialog != null && !m_messageDialog.isOpen)
            m_messageDialog.GameObject.Destroy();
        m_messageDialog = null;
    }

    public void OnMessageOpen(Mail? mail)
    {
        if (mail == null)
        {
            Log.Error("[UISocialTabMailbox] Null mail");
            return;
        }
        OrvDebug.Log("[UISocialTabMailbox] Opening mail: " + mail.id);
        openedMails.Add(mail.id);
        messageScroller.RefreshActiveCellViews();
        if (mail.IsFromGuild())
            GuildsSubManager.instance?.OpenPersonalMail(mail);
        else
            m_messageDialog = UIOverlayManager.Open<UIMailMessageDialog>(messageDialogPrefab, dialog => dialog.Initialize(mail));
    }

    public void ClaimAll()
    {
        OrvDebug.Log("[UISocialTabMailbox] Claiming all mail");
        Claim(0, false, OnAllMessagesClaimed);
    }

    public void OnAllMessagesClaimed(string? errorMsg, LootReport[]? lootReports)
    {
        OrvDebug.Log("[UISocialTabMailbox] All mail claiming complete");
        if (!string.IsNullOrEmpty(errorMsg))
            UIMailMessageDialog.ShowFailure();
        else if (lootReports != null)
            LootGainManager.instance?.PlayLootGain(lootReports, startPos: this == null ? null : claimAllButton.Transform.Position.AsVector2());
    }

    public void OnMessageDelete(Mail? mail)
    {
        if (mail != null)
            Claim(mail.id, true, OnAllMessagesClaimed);
    }

    public bool IsLoaded() => m_isLoaded;

    internal bool IsNew(Mail mail) => mail.createdAt > newAfter && !openedMails.Contains(mail.id);

    public int GetNumberOfCells() => Mailbox?.GetMailCount() ?? 0;

    public float GetCellViewSize(int dataIndex) => messageCellPrefab.cellSize;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        if (Mailbox?.GetMailByIndex(dataIndex) is not { } mail)
            return null;
        var cell = messageScroller.GetCellView(messageCellPrefab);
        (cell.list, cell.onOpen) = (this, OnMessageOpen);
        cell.SetMessage(mail, m_isReloading ? messageDisplayGapTime * dataIndex : 0);
        return cell;
    }

    protected override void OnCreated() => Mailbox?.onMailboxUpdate += OnMailboxUpdated;

    protected override void OnUpdate()
    {
        if (m_isDirty && m_isLoaded && IsInSight())
            Show();
    }

    protected override void OnDestroyed()
    {
        Mailbox?.onMailboxUpdate -= OnMailboxUpdated;
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    /// <summary>The screen waits meanwhile, since a second press would be refused as an error.</summary>
    static void Claim(ulong mailId, bool isForceDelete, Action<string?, LootReport[]?> done)
    {
        if (Mailbox is not { } mailbox)
            return;
        MetaManager.ShowPleaseWaitCanvas(WaitId);
        mailbox.ServerClaimMulti(mailId, isForceDelete, (error, loot) =>
        {
            MetaManager.HidePleaseWaitCanvas(WaitId);
            done(error, loot);
        });
    }

    /// <summary>A list that waits on a closed screen or another tab must not mark new mail as read.</summary>
    bool IsInSight()
    {
        for (var part = Transform; part != null; part = part.Parent)
            if (part.GetComponent<UIWidget>()?.IsDisplayed() == false || part.GetComponent<UIOverlay>() is { isOpen: false })
                return false;
        return IsActiveAndEnabled;
    }

    void Show()
    {
        if (m_isDirty)
        {
            (m_isDirty, m_isReloading) = (false, true);
            messageScroller.dataSource ??= this;
            messageScroller.ReloadData();
            m_isReloading = false;
            emptyMailboxPanel.SetActive(GetNumberOfCells() < 1);
            mailCountText.SetMultiValue(0, GetNumberOfCells());
            claimAllButton.buttonState = Mailbox?.IsCanClaimAll() == true ? ButtonState.Normal : ButtonState.Disabled;
        }
        else
            messageScroller.RefreshActiveCellViews();
        Mailbox?.UpdateLastReadTime();
    }

    [Template(UIMailboxView.Bundle, Asset)]
    static GameObject Make()
    {
        const float barHeight = Sizes.Regular + Sizes.BelowBand * 2;
        var view = GameObject.WithRect(Asset).Rect.Fill().GameObject.AddComponent<UIMailboxMessagesView>(static made => made.messageDisplayGapTime = 0.04f);
        var room = Build.Group(view, "Room").Fill(0, 0, 0, barHeight);
        view.messageScroller = Build.RecyclingList(room, Sizes.Gap, 8);
        view.messageCellPrefab = Templates.Build(static () => UIMailboxMessageCell.Make().GameObject).GetComponent<UIMailboxMessageCell>()!;
        view.emptyMailboxPanel = Build.EmptyState(room, Look.Thing("Mail"), "Mail/Empty", "Mail/EmptyAdvice").At(0.5f, 1).Place(0, -8).Arriving().GameObject;
        view.emptyMailboxPanel.SetActive(false);

        var bar = Build.Group(view, "Bar").SetSize(Sizes.Column, barHeight).FromTop(barHeight / 2);
        view.mailCountText = Build.Chip(bar, Goods.Thing("Mail", 0), Letters.Heading).Left(0).Number;
        view.mailCountText.format = "{0}/{1}";
        view.mailCountText.SetValueCount(2);
        view.claimAllButton = Build.Button(bar, Tone.Green, "Mail/ClaimAll", view.ClaimAll, 560).Right(0);
        return view.GameObject;
    }
}
