/*
 * Holds the small parts of a guild screen, each of which writes one aspect of the loaded guild
 * into its widgets through Show. The base class keeps the profile and listing and calls Show when
 * they change. Widget fields may be left unset, and that output is then skipped, so a screen can
 * use a part with only some of its labels. Parts that put a child into an anchor also remove it in
 * Unload, and those with a button listen only while enabled.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Social;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>The name, and the number by which others can find the guild.</summary>
public sealed class UIGuildInfoName : UIGuildInfo
{
    public Label? idText, nameText;
    public Button? copyIdButton;

    protected override void Show(DbGuild guild)
    {
        idText?.Text = guild.id ?? "";
        nameText?.Text = guild.name ?? "";
    }

    /// <summary>
    /// Added and removed in pairs, so that enabling the part again does not make one tap copy
    /// twice.
    /// </summary>
    protected override void OnEnabled() => copyIdButton?.Clicked.Add(CopyId);

    protected override void OnDisabled() => copyIdButton?.Clicked.Remove(CopyId);

    void CopyId()
    {
        if (m_guildProfile?.id is not { } id)
            return;
        Clipboard.Text = id;
        UIUtil.AddFloatingText("Common/CopiedToClipboard");
    }
}

public sealed class UIGuildInfoDescription : UIGuildInfo
{
    public Label? descriptionText;

    /// <summary>The neighbours write none, so theirs says who they are.</summary>
    protected override void Show(DbGuild guild) => descriptionText?.Text = !string.IsNullOrEmpty(guild.description) ? guild.description
        : CommonUtil.LString(GuildsSubManager.IsNeighbours(guild.name) ? "Chat/Honesty" : "Guild/NoDescription");
}

public sealed class UIGuildInfoIcon : UIGuildInfo
{
    public UIAnchor? anchorIcon;

    public override void Unload()
    {
        base.Unload();
        Empty(anchorIcon);
    }

    /// <summary>
    /// Reuses the icon already in the anchor, so another guild changes its picture and does not add
    /// a second one.
    /// </summary>
    protected override void Show(DbGuild guild) => anchorIcon?.AddOrGetChild<UIGuildIcon>()?.Load(guild.iconID);
}

public sealed class UIGuildInfoStats : UIGuildInfo
{
    public Label? invModeText, regionText;
    public UITextInt? minTrophyText, memberCountText;

    protected override void Show(DbGuild guild)
    {
        invModeText?.Text = GuildsData.GetGuildInvModeDisplayName(guild.GetInvMode());
        regionText?.Text = GuildsData.GetGuildRegionDisplayName(guild.GetRegion());
        minTrophyText?.value = guild.GetMinTrophyInt();
        // The listing's count is preferred; the profile's own number serves when only a profile
        // was loaded.
        memberCountText?.SetMultiValue(0, m_guildInfo?.GetMemberCount() ?? guild.GetNumPlayers());
        memberCountText?.SetMultiValue(1, GuildsSubManager.GetMaxMemberCount());
    }
}

public sealed class UIGuildInfoTrophies : UIGuildInfo
{
    public UITextInt? trophiesText;

    protected override void Show(DbGuild guild) => trophiesText?.SetValue(guild.guildPoints);
}

/// <summary>Shown for a rating that has a name; so far none has.</summary>
public sealed class UIGuildInfoRating : UIGuildInfo
{
    public Label? ratingNameText;
    public UIAnchor? anchorNewIcon;

    public override void Unload()
    {
        base.Unload();
        Empty(anchorNewIcon);
    }

    protected override void Show(DbGuild guild)
    {
        string? rating = GuildsData.GetGuildRatingName(guild.rating);
        ratingNameText?.GameObject.SetActive(!string.IsNullOrEmpty(rating));
        ratingNameText?.Text = rating ?? "";
        ratingNameText?.Color = GuildsData.GetGuildRatingColor(guild.rating);
        Empty(anchorNewIcon);
        anchorNewIcon?.GameObject.SetActive(false);
    }
}

/// <summary>The arena of the member with the most trophies.</summary>
public sealed class UIGuildInfoArena : UIGuildInfo
{
    public UIAnchor? anchorArenaBg;

    public override void Unload()
    {
        base.Unload();
        Empty(anchorArenaBg);
    }

    protected override void Show(DbGuild guild)
    {
        // Needs the listing, as ratings are kept per member. Ratings of 900 and 1200 ask for the
        // tier of 1200, and an empty list asks for that of 0. With a profile alone it returns
        // before touching the anchor.
        if (m_guildInfo is not { members: { } members } listing || anchorArenaBg == null
            || PvPManager.instance?.GetArenaTier((int)members.Select(member => listing.GetMMR(member.pid)).DefaultIfEmpty().Max()) is not { } arena)
        {
            return;
        }
        // The prefab comes first, because AddChild creates what the anchor names at that moment.
        anchorArenaBg.SetPrefab(arena.arenaBgPrefab);
        anchorArenaBg.AddChild();
    }
}

public sealed class UIGuildInfoProfileButton : UIGuildInfo
{
    public Button? button;

    /// <summary>
    /// 0 stands for no guild.
    /// </summary>
    uint m_gid;

    /// <summary>For a guild of which nothing but the number is known.</summary>
    public void SetGuild(uint gid) => m_gid = gid;

    public override void Unload()
    {
        base.Unload();
        // A number from SetGuild is lost here and must be given again afterwards.
        m_gid = 0;
    }

    protected override void OnEnabled() => button?.Clicked.Add(OpenProfile);

    protected override void OnDisabled() => button?.Clicked.Remove(OpenProfile);

    void OpenProfile()
    {
        // The loaded profile goes before the bare number. Without a profile, SetGuild(42) opens
        // guild 42; with neither, the result is 0 and a tap does nothing.
        if ((m_guildProfile?.uid ?? m_gid) is not 0 and var gid)
            UIOverlayManager.instance?.OpenGuildProfile(gid);
    }
}
