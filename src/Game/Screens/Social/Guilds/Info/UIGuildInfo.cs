/*
 * Gives the parts of a guild screen a common way to receive a guild. Either Load stores the data
 * and then calls Unload for null or OnGuildChanged otherwise, which ends in Show unless a subclass
 * steps in earlier. UIGuildInfoList is itself such a part and repeats every call to its children.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>One thing shown of a guild, from its profile alone or from the listing with its members. Every guild screen is a list of these.</summary>
public abstract class UIGuildInfo : Component, IUnloadable
{
    [NotCopied] protected DbGuild? m_guildProfile;
    /// <summary>
    /// Set only by the listing overload, so it may be null while the profile is there.
    /// </summary>
    [NotCopied] protected GuildInfo? m_guildInfo;
    protected bool m_isJoinRequested;

    public virtual void Load(DbGuild? guildProfile, bool isJoinRequested)
    {
        // Loading the profile already shown does nothing, and a listing loaded with it stays.
        if (guildProfile == m_guildProfile && isJoinRequested == m_isJoinRequested)
            return;
        var old = m_guildProfile;
        (m_guildProfile, m_guildInfo, m_isJoinRequested) = (guildProfile, null, isJoinRequested);
        if (guildProfile == null)
            Unload();
        else
            OnGuildChanged(old, guildProfile);
    }

    public virtual void Load(GuildInfo? guildInfo, bool isJoinRequested)
    {
        // No early return here: the same listing loaded again is drawn again, with any changes to
        // its members.
        var old = m_guildInfo;
        (m_guildProfile, m_guildInfo, m_isJoinRequested) = (guildInfo?.profile, guildInfo, isJoinRequested);
        if (guildInfo == null)
            Unload();
        else
            OnGuildChanged(old, guildInfo);
    }

    public virtual void Unload() => (m_guildProfile, m_guildInfo) = (null, null);

    protected virtual void OnGuildChanged(DbGuild? oldGuildProfile, DbGuild newGuildProfile) => OnGuildChanged();

    protected virtual void OnGuildChanged(GuildInfo? oldGuildInfo, GuildInfo newGuildInfo) => OnGuildChanged();

    protected virtual void OnGuildChanged()
    {
        if (m_guildProfile != null)
            Show(m_guildProfile);
    }

    protected virtual void Show(DbGuild guild) { }

    private protected static void Empty(UIAnchor? anchor)
    {
        if (anchor != null)
            anchor.RemoveChild();
    }
}

public sealed class UIGuildInfoList : UIGuildInfo
{
    public UIGuildInfo?[] infos = [];

    public override void Load(DbGuild? guildProfile, bool isJoinRequested)
    {
        // For null, the base calls the overridden Unload, which already empties the children
        // before the loop reaches them. Their Unload must therefore bear being called twice.
        base.Load(guildProfile, isJoinRequested);
        foreach (var info in infos)
            info?.Load(guildProfile, isJoinRequested);
    }

    public override void Load(GuildInfo? guildInfo, bool isJoinRequested)
    {
        base.Load(guildInfo, isJoinRequested);
        foreach (var info in infos)
            info?.Load(guildInfo, isJoinRequested);
    }

    public override void Unload()
    {
        base.Unload();
        foreach (var info in infos)
            info?.Unload();
    }
}
