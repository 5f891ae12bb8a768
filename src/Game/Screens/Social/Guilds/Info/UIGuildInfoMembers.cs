/*
 * Shows a guild's members in a recycled list and opens a menu of actions for the one tapped. The
 * list keeps only sorted ids; a cell gets the listing and one id, and its UIGuildMember looks up
 * the rest. A tap on the row or on the player's card ends in the cell's Select, which has the list
 * scroll the row into view and then opens the menu. Cells are reused for other members, so ids are
 * compared or copied before anything acts on them.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's members, by rank and then by who was there last.</summary>
public sealed class UIGuildInfoMembers : UIGuildInfo, IScrollerDataSource
{
    public RecyclingScroller scroller = null!;
    public UIGuildMemberCellView cellPrefab = null!;

    [NotCopied] List<uint>? m_memberIds;

    public void Reload(bool keepPosition)
    {
        // Descending by pairs: the rank decides, and among equals the later updatedAt comes first.
        // (2, 10:00), (1, 12:00), (2, 11:00) become (2, 11:00), (2, 10:00), (1, 12:00). Without a
        // listing the result is an empty list.
        m_memberIds = [.. (m_guildInfo?.members ?? []).OrderByDescending(static member => (member.gRank, member.updatedAt))
            .Select(static member => member.pid)];
        scroller.dataSource ??= this;
        if (keepPosition)
            scroller.ReloadDataKeepingPosition();
        else
            scroller.ReloadData();
    }

    public override void Unload()
    {
        base.Unload();
        m_memberIds = null;
        // The page closes by itself when the player is sent away, and the menu would stay behind.
        if (UIButtonOptionsMenu.instance is { isOpen: true, optionsId: UIGuildMemberCellView.MenuId } menu)
            menu.Close();
        if (scroller != null)
            scroller.Unload();
    }

    public void OnMemberSelected(int dataIndex, uint playerUID) => scroller.MakeVisible(dataIndex, scroller.snapTweenType, scroller.snapTweenTime);

    /// <summary>
    /// A profile alone is not enough, since it brings no members to show.
    /// </summary>
    public bool IsLoaded() => m_guildInfo != null && m_memberIds != null;

    public int GetNumberOfCells() => m_memberIds?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => cellPrefab.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var cell = scroller.GetCellView(cellPrefab);
        cell.Load(m_guildInfo, m_memberIds![dataIndex], dataIndex);
        // Set on every fill, because the cell's Unload drops it.
        cell.onMemberSelected = OnMemberSelected;
        return cell;
    }

    /// <summary>
    /// The position is kept only when the same guild is loaded again. On the first load null is
    /// compared with a number, which is false, so the list starts at the top.
    /// </summary>
    protected override void OnGuildChanged(DbGuild? oldGuildProfile, DbGuild newGuildProfile) => Reload(oldGuildProfile?.uid == newGuildProfile.uid);

    protected override void OnGuildChanged(GuildInfo? oldGuildInfo, GuildInfo newGuildInfo) =>
        Reload(oldGuildInfo?.GetGuildUID() == newGuildInfo.GetGuildUID());
}

/// <summary>A member's row. A tap opens a menu of what the player may do with them.</summary>
public sealed class UIGuildMemberCellView : ScrollerCellView
{
    internal const string MenuId = "UIGuildMember_Options";

    public UIGuildMember uiGuildMember = null!;
    public Button? button;
    public UITextInt? indexText;
    [NotCopied] public Action<int, uint>? onMemberSelected;

    [NotCopied] GuildInfo? m_guildInfo;
    uint m_playerId;

    public void Load(GuildInfo? guildInfo, uint playerUID, int index)
    {
        if (guildInfo?.GetGuildMember(playerUID) == null)
        {
            OrvDebug.LogWarning(guildInfo == null ? "[UIGuildMember] Null guild info" : "[UIGuildMember] Member UID not found in guild: " + playerUID);
            return;
        }
        (m_guildInfo, m_playerId) = (guildInfo, playerUID);
        // Rows count from 0, places from 1.
        indexText?.value = index + 1;
        uiGuildMember.Load(guildInfo, playerUID);
    }

    public override void Unload()
    {
        base.Unload();
        uiGuildMember.Unload();
        (m_guildInfo, m_playerId, onMemberSelected) = (null, 0, null);
    }

    public void OpenOptionsMenu(RectTransform? targetTransform)
    {
        if (UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        // The menu is shared, so one still open for another row is shut at once before its options
        // are replaced.
        if (menu.isOpen)
            menu.CloseInstant();
        // The row may show somebody else by the time an option is chosen.
        uint uid = m_playerId;
        menu.ClearOptions();
        menu.SetTarget(MenuId, targetTransform, closeOnInputUp: false, UIButtonOptionsMenu.MenuPosition.Right);
        menu.AddOption(CommonUtil.LString("PlayerProfile/ViewProfile"), () => UIOverlayManager.instance?.OpenPlayerProfile(uid));
        // Actions on rank and membership are offered only in the player's own guild; a missing
        // listing is asked about as guild 0.
        if (GuildsSubManager.instance is { } guilds && guilds.IsMyGuild(m_guildInfo?.GetGuildUID() ?? 0))
        {
            // A promotion that would make the member leader is offered as handing over the
            // leadership, with a call of its own. No role to rise to gives neither option.
            if (guilds.GetPromoteRole(uid) is GuildRoles.GuildLeader)
                menu.AddOption(CommonUtil.LString("Guild/TransferLeader"), () => guilds.ClientTransferLeader(uid));
            else if (guilds.GetPromoteRole(uid) is { } higher)
                menu.AddOption(Naming("Guild/PromoteTo", higher), () => guilds.ClientPromote(uid));
            if (guilds.GetDemoteRole(uid) is { } lower)
                menu.AddOption(Naming("Guild/DemoteTo", lower), () => guilds.ClientDemote(uid));
            if (guilds.IsCanKick(uid))
                menu.AddOption(CommonUtil.LString("Guild/Kick"), () => guilds.ClientKick(uid), UIButtonOptionsMenu.ButtonType.Red);
        }
        menu.Open();
    }

    protected override void OnCreated()
    {
        // The id is read when tapped, not when the handler is added, since the cell changes
        // members.
        button?.Clicked.Add(() => Select(button.GameObject.Rect, m_playerId));
        uiGuildMember.onSelected = Select;
    }

    static string Naming(string term, GuildRoles role) => new StringParamLoc(term, (object?[])[GetGuildRoleDisplayName(role)]).ToString();

    void Select(RectTransform? target, uint uid)
    {
        // Drops taps on an empty cell, and those from a card that names a member other than the
        // cell's.
        if (uid == 0 || uid != m_playerId)
            return;
        onMemberSelected?.Invoke(dataIndex, uid);
        OpenOptionsMenu(target);
    }
}

/// <summary>A member's card, rank and points for cards given away.</summary>
public sealed class UIGuildMember : Component, IUnloadable
{
    public Label? roleText;
    public UIPlayerDataSimple? uiPlayerData;
    public UITextInt? donationCountText;
    public Image? plate;
    [NotCopied] public Action<RectTransform?, uint>? onSelected;

    uint m_playerUID;

    public void Load(GuildInfo? guildInfo, uint playerUID)
    {
        if (guildInfo?.GetGuildMember(playerUID) is not { } member)
        {
            OrvDebug.LogWarning(guildInfo == null ? "[UIGuildMember] Null guild" : "[UIGuildMember] Member not found in guild");
            // Empties the card, so that a reused one does not go on showing the former member.
            Unload();
            return;
        }
        m_playerUID = playerUID;
        roleText?.Text = GetGuildRoleDisplayName(member.GetRole());
        donationCountText?.SetValue(guildInfo.GetDonationPoints(playerUID));
        // Rank and points are already written by now, so a member without player data still gets
        // those.
        if (guildInfo.GetMemberPlayerDataSimple(playerUID) is { } player)
            uiPlayerData?.Load(player);
        else
            OrvDebug.LogWarning("[UIGuildMember] PlayerDataSimple not found in guild");
        // The player's own row gets a light plate and therefore dark text; the others are the
        // reverse.
        bool isOwn = playerUID == CurrentPlayer.uid;
        plate?.Sprite = Look.Piece(isOwn ? "Row_Cream" : "Row_Dark");
        roleText?.Color = isOwn ? Look.SoftInk : Look.Pale;
        // A highlighted name keeps its own look. Missing player data counts as not highlighted.
        if (isOwn && guildInfo.GetMemberPlayerDataSimple(playerUID)?.isNameHighlight != true)
            uiPlayerData?.nameText?.InkName();
    }

    public void Unload()
    {
        uiPlayerData?.Unload();
        m_playerUID = 0;
    }

    protected override void OnCreated() => uiPlayerData?.onSelected = (target, player) =>
    {
        // Passes a tap on only if the card's player is the member loaded here; a null player does
        // not match.
        if (player?.uid == m_playerUID)
            onSelected?.Invoke(target, m_playerUID);
    };
}
