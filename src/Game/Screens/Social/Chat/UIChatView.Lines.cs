/*
 * Supplies the chat's scroller with one list made of talk, open donation requests and guild mails.
 * Changes go through Replace or ReloadData, which only raise flags; OnLateUpdate then sorts once,
 * reloads the scroller and lowers them. CellsFor names for each line the template to show and the
 * ruler to measure with, and a line that has neither gets no cell. The scroll position decides
 * whether a reload goes to the end or holds the line being read, and whether the button back down
 * is shown.
 */
using Orvane.Engine;
using Orvane.SocketIO.Chat;
using Orvane.Util;
using Orvane.Zarkona;
using static Orvane.SocketIO.Chat.ChatMessage;

namespace Orvane.UI.MetaUI;

/// <summary>The list: what stands in it and in which order, how high each line is, and the way back to its end.</summary>
public sealed partial class UIChatView : IScrollerDataSource
{
    /// <summary>
    /// A share of the scroll range: at 0.97 the reader counts as being at the end, at 0.90 not.
    /// </summary>
    const float NearTheEnd = 0.05f;

    public RecyclingScroller chatScroller = null!;
    public Transform sizeTestContainer = null!;
    public GameObject emptyChatPanel = null!;
    public UIWidget? scrollToBotPanel;
    public Button? scrollToBotButton;
    public GameObject? scrollToBotNewText;

    [NotCopied] List<ChatMessage>? m_mailMessages, m_donationMessages, m_sortedMessages;
    /// <summary>
    /// The line whose cell plays its entrance. It is cleared after the reload, so scrolling back to
    /// it later plays nothing.
    /// </summary>
    [NotCopied] ChatMessage? arriving;
    bool m_reloadData, m_reloadKeepPosition;

    /// <summary>
    /// Sorted on first use, because the scroller may ask before the first OnLateUpdate.
    /// </summary>
    List<ChatMessage> Lines => m_sortedMessages ??= SortMessages();

    public void ScrollToBottom() => chatScroller.JumpToPositionFactor(1, Ease.OutQuart, panelEaseTime);

    public int GetNumberOfCells() => Lines.Count;

    /// <summary>
    /// A height once measured is taken from the line itself; only a line without one goes to its
    /// ruler. An index past the end, or a line without a ruler, counts as 0 high.
    /// </summary>
    public float GetCellViewSize(int dataIndex) => Lines.ElementAtOrDefault(dataIndex) is not { } line ? 0
        : line.GetCellSize() > 0 ? line.GetCellSize() : CellsFor(line).Ruler?.GetSize(line) ?? 0;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        if (Lines.ElementAtOrDefault(dataIndex) is not { } line)
            return null;
        if (CellsFor(line).Template is not { } template)
        {
            if (line.type == MessageType.GuildMail && showGuildMail)
                OrvDebug.LogWarning("[UIChatView] No guild mail prefab assigned");
            return null;
        }
        var cell = chatScroller.GetCellView(template);
        cell.onSelected = OnMessageSelected;
        cell.SetMessage(line);
        if (line == arriving)
            cell.Arrive();
        return cell;
    }

    /// <summary>However much has come in this frame, the list is made once.</summary>
    protected override void OnLateUpdate()
    {
        if (!m_reloadData)
            return;
        // Must be read before the new sort, since the scroller's indices still refer to this list.
        var before = Lines;
        m_sortedMessages = SortMessages();
        if (m_reloadKeepPosition)
            chatScroller.ReloadDataKeepingPosition(FindLineBeingRead(before));
        else
            chatScroller.ReloadData(1);
        // Without a line to the server, nobody knows whether the room is quiet.
        emptyChatPanel.SetActive(Lines.Count < 1 && Chat?.IsConnected() == true);
        (m_reloadData, arriving) = (false, null);
    }

    /// <summary>Lines above it may have gone: the oldest of a full room, or a request that was filled.</summary>
    (int Was, int Is)? FindLineBeingRead(List<ChatMessage> before)
    {
        // Starts at the line closest to the reader and takes the first that is still there. If the
        // closest is 4 and two lines above it have gone, before[4] is found at 2 and the result is
        // (4, 2).
        for (int was = Math.Max(0, chatScroller.closestDataIndex); was < Math.Min(before.Count, chatScroller.numberOfCells); was++)
            if (Lines.IndexOf(before[was]) is >= 0 and var index)
                return (was, index);
        return null;
    }

    void PrepareCells(ViewSettings settings)
    {
        // Spare cells are made ahead only while nothing is preloaded; later calls just add missing
        // rulers.
        bool isFirst = !IsPreloaded();
        chatScroller.dataSource ??= this;
        Prepare(settings.uiSysMsgPrefab, ref settings.uiSysMsgInstance, 2);
        Prepare(settings.uiMyMsgPrefab, ref settings.uiMyMsgInstance, 5);
        Prepare(settings.uiPlayerMsgPrefab, ref settings.uiPlayerMsgInstance, 5);
        Prepare(settings.uiGuildMailPrefab, ref settings.uiGuildMailInstance, 1);
        Prepare(settings.uiDonationRequestPrefab, ref settings.uiDonationRequestInstance, 1);

        // The ruler is a copy that never enters the list. Measuring on it leaves the cells on show
        // untouched.
        void Prepare(UIChatMessage? template, ref UIChatMessage? ruler, int ahead)
        {
            if (template == null)
                return;
            if (ruler == null)
                ruler = UIUtil.CreateUI(template, sizeTestContainer);
            if (isFirst)
                chatScroller.PreCreateCellViews(template, ahead);
        }
    }

    (UIChatMessage? Template, UIChatMessage? Ruler) CellsFor(ChatMessage line) => m_settings is not { } cells ? default : line.type switch
    {
        MessageType.Player => line.IsThisPlayer() ? (cells.uiMyMsgPrefab, cells.uiMyMsgInstance) : (cells.uiPlayerMsgPrefab, cells.uiPlayerMsgInstance),
        MessageType.Sys => (cells.uiSysMsgPrefab, cells.uiSysMsgInstance),
        MessageType.GuildMail when showGuildMail => (cells.uiGuildMailPrefab, cells.uiGuildMailInstance),
        MessageType.Donation when showGuildMail => (cells.uiDonationRequestPrefab, cells.uiDonationRequestInstance),
        _ => default,
    };

    /// <summary>The talk keeps the order in which it came, since two clocks have timed it; requests go in by their time, and mails last.</summary>
    List<ChatMessage> SortMessages()
    {
        // The spread makes a new list, so the insertions below do not alter the chat's own
        // history. Without a connection there is no talk, but guild lines may still follow.
        List<ChatMessage> lines = [.. Chat?.IsConnected() == true ? Chat.GetChatHistory(roomType) ?? [] : []];
        if (!HasGuildLines)
            return lines;
        // A heading stays first: a request older than all the talk would go to 0 and is pushed to
        // 1.
        int top = lines is [{ IsHeading: true }, ..] ? 1 : 0;
        // Searches from the end because the times need not rise. With talk at 10, 30, 20 and a
        // request at 25, the last line not later is the third, so the request goes after it.
        foreach (var request in m_donationMessages ?? [])
            lines.Insert(Math.Max(top, lines.FindLastIndex(line => line.time <= request.time) + 1), request);
        lines.AddRange(m_mailMessages?.OrderBy(static mail => mail.time).ToList() ?? []);
        return lines;
    }

    void ReloadData(bool keepPosition)
    {
        // A list too short to scroll counts as being at its end.
        bool isAtEnd = chatScroller.scrollSize <= 0 || MathUtil.NearlyEquals(chatScroller.scrollPositionFactor, 1, NearTheEnd);
        // Several calls may come before one reload, and the place is kept only if all of them
        // allow it. Once one has asked for the end, a later call with keepPosition cannot take
        // that back.
        m_reloadKeepPosition = keepPosition && !isAtEnd && (!m_reloadData || m_reloadKeepPosition);
        m_reloadData = true;
    }

    /// <summary>Tells a reader who is far up that something has come.</summary>
    void ShowNews() => scrollToBotNewText?.SetActive(scrollToBotPanel?.IsDisplayed() == true);

    void OnGuildMailChanged()
    {
        UpdateGuildMail(keepPosition: true);
        MarkRead();
    }

    void OnDonationChanged() => UpdateDonationMessages(keepPosition: true);

    // A gift also changes what may be given to the other requests.
    void OnDonationUpdated(ulong donationId)
    {
        // An id that is not listed means that the open requests may have changed, so they are
        // gathered and compared anew.
        if (m_donationMessages?.Exists(line => line.donation!.id == donationId) == true)
            chatScroller.RefreshActiveCellViews();
        else
            OnDonationChanged();
    }

    void UpdateGuildMail(bool keepPosition)
    {
        if (HasGuildLines)
            Replace(ref m_mailMessages, Guilds?.mails?.Select(Guilds.MailToChatMessage), static line => line.mail!.id, keepPosition);
    }

    void UpdateDonationMessages(bool keepPosition)
    {
        if (HasGuildLines)
        {
            // Without Guilds this is null, and the Guilds! in the next line is then not evaluated.
            var open = Guilds?.donations?.Where(static request => !request.IsDone());
            Replace(ref m_donationMessages, open?.Select(Guilds!.DonationToChatMessage), static line => line.donation!.id, keepPosition);
        }
    }

    /// <summary>The same lines again are only refreshed: a list made anew would take a button from under the player's finger.</summary>
    void Replace(ref List<ChatMessage>? lines, IEnumerable<ChatMessage?>? listed, Func<ChatMessage, ulong> idOf, bool keepPosition)
    {
        // Drops null entries and runs the lazy query once, as the result is walked several times
        // below.
        List<ChatMessage> now = [.. listed?.OfType<ChatMessage>() ?? []];
        // Compares ids in their order. On the first call lines is null, which counts as different
        // even if nothing is listed.
        if (lines?.Select(idOf).SequenceEqual(now.Select(idOf)) == true)
        {
            chatScroller.RefreshActiveCellViews();
            return;
        }
        // Only an id not seen before is news: going from 1, 2 to 2 stays quiet, going to 2, 3 does
        // not.
        if (now.ExceptBy(lines?.Select(idOf) ?? [], idOf).Any())
            ShowNews();
        lines = now;
        ReloadData(keepPosition);
    }

    void OnMessageSelected(int dataIndex)
    {
        if (m_isLoaded)
            chatScroller.MakeVisible(dataIndex, Ease.OutQuart, panelEaseTime);
    }

    void OnScrolled(float position)
    {
        // With 3000 of content and a viewport of 1000 the mark is 1500, half a viewport before the
        // 2000 at which the end is in view.
        bool isFarUp = position < chatScroller.contentSize - 1.5f * chatScroller.viewportSize;
        if (scrollToBotPanel == null || isFarUp == scrollToBotPanel.IsDisplayed())
            return;
        // The tag starts off each time the button appears, and ShowNews lights it only for what
        // comes in while the button is up.
        if (isFarUp)
            scrollToBotNewText?.SetActive(false);
        scrollToBotPanel.SetDisplay(isFarUp);
    }
}
