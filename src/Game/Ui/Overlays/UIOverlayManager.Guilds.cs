/*
 * Opens the guild page for a guild id and the guild form in a given mode, each set before it
 * opens.
 */
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The screens of guilds.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab guildProfilePrefab = new(GuildTemplates.Bundle, GuildTemplates.Page);
    /// <summary>
    /// The form's asset lies in the same bundle as the page.
    /// </summary>
    public OrvAssetPrefab guildCreateOrEditDialogPrefab = new(GuildTemplates.Bundle, GuildFormTemplates.Dialog);

    public UIGuildProfileView? OpenGuildProfile(uint gid) => Open<UIGuildProfileView>(guildProfilePrefab, screen => screen.SetGuild(gid));

    public UIGuildCreateDialog? OpenGuildCreateOrEditDialog(UIGuildCreationProfile.Mode mode) =>
        Open<UIGuildCreateDialog>(guildCreateOrEditDialogPrefab, screen => screen.SetMode(mode));
}
