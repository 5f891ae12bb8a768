/*
 * Puts UIGuildCreationProfile to use in two hosts: a tab that founds a guild, and a dialog that
 * founds one or edits the player's own. The hosts show title, price and buttons, while the form
 * keeps the values, checks them and sends a new guild. The mode must be set before Load, as it
 * decides what the form is filled with. Edits are sent by the dialog itself, which closes once the
 * server has accepted them.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Mode = Orvane.UI.MetaUI.UIGuildCreationProfile.Mode;

namespace Orvane.UI.MetaUI;

/// <summary>The form of a new guild, on a tab of the Social page.</summary>
public sealed class UIGuildCreate : UILoadable, IUnloadable
{
    public UIGuildCreationProfile uiCreation = null!;
    public UIButton createButton = null!;
    public UIResource costPanel = null!;
    [NotCopied] public Action? onCreateDone;

    public void Load()
    {
        costPanel.SetResource(GuildsData.GetData()?.creationCost);
        // Before the first Load this only records the mode. On a form already loaded in it,
        // neither this nor Load changes anything, so what was typed stays.
        uiCreation.SetMode(Mode.Create);
        uiCreation.Load();
    }

    public void Unload() => uiCreation.Unload();

    public bool ValidateProfile(GuildCreationProfile? profile, out string? reason) => UIGuildCreationProfile.ValidateProfile(profile, out reason);

    public void OnCreateButtonClick() => uiCreation.Found(OnCreateDone);

    public void OnCreateDone(string? error) => onCreateDone?.Invoke();
}

/// <summary>The same form in a dialog, which also changes the player's own guild. It stays open when the server says no.</summary>
public sealed class UIGuildCreateDialog : UIOverlay<UIGuildCreateDialog>
{
    public LocalizedLabel titleText = null!;
    public UIGuildCreationProfile uiCreation = null!;
    public UIButton cancelButton = null!, createButton = null!;
    public Engine.Text.Label createButtonText = null!;
    public UIResource costPanel = null!;

    Mode m_mode;

    /// <summary>
    /// An open form is refilled at once, but the title, buttons and price follow only in the
    /// dialog's own Load.
    /// </summary>
    public void SetMode(Mode mode) => uiCreation.SetMode(m_mode = mode);

    /// <summary>
    /// Adds the display of the currency that a new guild costs. An edit costs nothing, so it adds
    /// none.
    /// </summary>
    public override UIPlayerStatus.StatusType GetStatusDisplay() => base.GetStatusDisplay()
        | (m_mode != Mode.Edit && GuildsData.GetData()?.creationCost is { } cost ? UIPlayerStatus.GetStatusByLootSpecType(cost.specType) : 0);

    public void Load()
    {
        bool isEditing = m_mode == Mode.Edit;
        titleText.Term = isEditing ? "Guild/EditSettings" : "Guild/CreateGuild";
        createButtonText.Text = ((StringParamLoc)(isEditing ? "Common/Confirm" : "Guild/Create")).ToString();
        cancelButton.GameObject.SetActive(isEditing);
        // Alone in its row, it has room for its words and the price.
        createButton.Size(isEditing ? Sizes.DialogRoom - Sizes.Third - Sizes.Gap : Sizes.DialogRoom, Sizes.Large);
        costPanel.SetResource(GuildsData.GetData()?.creationCost).GameObject.SetActive(!isEditing);
        uiCreation.Load();
    }

    public override void Unload() => uiCreation.Unload();

    public bool ValidateProfile(GuildCreationProfile? profile, out string? reason) => UIGuildCreationProfile.ValidateProfile(profile, out reason);

    public void OnCreateButtonClick()
    {
        // Mode.None counts as founding here. In an edit, a missing guild or an unchanged form
        // closes the dialog with nothing sent.
        if (m_mode != Mode.Edit)
            uiCreation.Found(OnCreateDone);
        else if (GuildsSubManager.instance is not { guildInfo.profile: { } guild } guilds || uiCreation.profile.IsSame(guild))
            Close();
        else if (uiCreation.IsFitToSend())
        {
            // Works on a copy, because a refusal leaves the dialog open on the form's own profile.
            // The name is left out, as the form makes it read-only in an edit.
            var changes = new GuildCreationProfile(uiCreation.profile) { name = null };
            changes.ClearSameProperties(guild);
            guilds.ClientChangeProfile(changes, OnChangeProfileDone);
        }
    }

    public void OnCreateDone(string? error)
    {
        // The answer may come after the dialog is gone, so that is checked along with the error.
        if (error != null || IsDestroyed)
            return;
        destroyOnClose = true;
        Close();
    }

    public void OnChangeProfileDone(string? error)
    {
        // Shown before OnCreateDone closes the dialog, because the text starts from the button's
        // position.
        if (error == null && !IsDestroyed)
            UIUtil.AddFloatingText("Common/Success", spawnPos: createButton.Transform.Position);
        OnCreateDone(error);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // An opener that wants an edit must call SetMode before this runs; otherwise the dialog
        // opens for a new guild.
        if (m_mode == Mode.None)
            SetMode(Mode.Create);
        Load();
    }
}
