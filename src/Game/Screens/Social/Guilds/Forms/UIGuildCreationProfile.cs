/*
 * Keeps a guild's name, description, sign and terms in one GuildCreationProfile and checks them
 * before they are sent. Load calls Begin, which fills the profile from the player's guild or with
 * nothing, and Reload then copies it into the six editors. From there each editor's change is
 * written back through Change, which raises onProfileChanged. IsFitToSend asks the editors first
 * and the static rules second, and Found sends a new guild only after both.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The form of a guild's name, words, sign and terms, for a new guild or for the player's own.</summary>
public sealed class UIGuildCreationProfile : Component, IUnloadable
{
    public enum Mode { None = 0, Create = 1, Edit = 2 }

    const string WaitId = "UIGuildCreateDialog.WaitForOrvNameUtil";

    public UIValueEditInput nameInput = null!, descInput = null!;
    public UIGuildEditIcon iconEdit = null!;
    public UIGuildEditOptionInvMode invModeEdit = null!;
    public UIGuildEditOptionMinTrophy minTrophyEdit = null!;
    public UIGuildEditOptionRegion regionEdit = null!;

    Mode m_mode;
    bool m_isLoaded;

    public event Action? onProfileChanged;

    /// <summary>
    /// Made on first use and kept, so editors, hosts and checks share one instance; Begin refills
    /// it and does not replace it.
    /// </summary>
    public GuildCreationProfile profile => field ??= new();

    /// <summary>The rules of a profile, whoever filled it in.</summary>
    /// <param name="reason">For the player, about the first that is broken.</param>
    public static bool ValidateProfile(GuildCreationProfile? profile, out string? reason)
    {
        reason = null;
        // Without a profile or the guild rules the answer is false with no reason, for which
        // IsFitToSend shows a general error.
        if (profile == null || GuildsData.GetData() is not { } rules)
            return false;
        string? unknown = !GuildIcon.IsValidIconID(profile.iconID) ? "icon" : profile.GetInviteMode() == null ? "invite mode"
            : profile.GetRegion() == null ? "region" : profile.GetMinTrophy() == null ? "minimum trophy" : null;
        // Worked out only when nothing is unknown, which guarantees that the trophy minimum has a
        // value.
        bool isTooHigh = unknown == null && GuildsData.ToGuildMinTrophyInt(profile.GetMinTrophy()!.Value) > CurrentPlayer.trophies;
        if (unknown != null || isTooHigh)
            OrvDebug.LogWarning("[UIGuildCreateDialog] " + (isTooHigh ? "Minimum trophy higher than player trophy" : "Invalid " + unknown));
        // The first broken rule wins, from the sign and terms to the name and the description. A
        // null name compares as false with the minimum and so counts as too short, while a null
        // description passes.
        reason = unknown != null ? Words("PlayerProfile/NameInvalid")
            : isTooHigh ? Words("Guild/RequiredLevelTooHigh")
            : !(profile.name?.Length >= rules.minNameLength) ? Words("PlayerProfile/NameTooShort", rules.minNameLength)
            : profile.name.Length > rules.maxNameLength ? Words("PlayerProfile/NameTooLong", rules.maxNameLength)
            : profile.description?.Length > rules.maxDesLength ? Words("PlayerProfile/NameTooLong", rules.maxDesLength) : null;
        return reason == null;

        static string Words(string term, params object?[] values) => new StringParamLoc(term, values).ToString();
    }

    public void SetMode(Mode mode)
    {
        if (mode == m_mode)
            return;
        // Before Load the mode is only noted; on a loaded form the change starts it over with
        // Begin.
        m_mode = mode;
        if (m_isLoaded)
            Begin();
    }

    public void Load()
    {
        if (m_isLoaded)
            return;
        // The form is filled at once, behind the waiting canvas, which goes away when the name
        // utility reports that it is ready.
        if (!OrvNameUtil.instance.IsReady())
        {
            OrvNameUtil.instance.onInitialized += StopWaiting;
            MetaManager.ShowPleaseWaitCanvas(WaitId);
        }
        Begin();
    }

    public void Reload()
    {
        // Returning here leaves m_isLoaded false, so a later Load tries again.
        if (GuildsData.GetData() is not { } rules)
            return;
        // Filling an editor can raise its change event, which writes into profile, so the values
        // are read from a copy that stays still.
        var shown = new GuildCreationProfile(profile);
        (nameInput.minLength, nameInput.maxLength, nameInput.maxSpaces) = (rules.minNameLength, rules.maxNameLength, ABTestManager.Current.guildNameMaxSpaces);
        (descInput.maxLength, descInput.maxSpaces, descInput.isCanHaveSpecialChars) = (rules.maxDesLength, -1, true);
        (nameInput.value, nameInput.isReadOnly, descInput.value) = (shown.name, m_mode == Mode.Edit, shown.description);
        nameInput.SetWarning(null);
        descInput.SetWarning(null);
        // An edit shows the guild's own sign. Otherwise one is drawn and written to the profile
        // here, so it is there even if the player never touches the sign.
        if (m_mode == Mode.Edit)
            iconEdit.value = shown.iconID;
        else
            profile.SetIcon(iconEdit.SetRandomIcon());
        (invModeEdit.value, regionEdit.value) = (shown.GetInviteMode(), shown.GetRegion());
        (minTrophyEdit.maxMmr, minTrophyEdit.allowLessThan) = (CurrentPlayer.trophies, false);
        minTrophyEdit.value = shown.GetMinTrophy() is { } least ? new(least, false) : null;
        // Called for its warning, not its result: the guild's minimum may lie above the trophies
        // that the player has now.
        minTrophyEdit.IsValid();
        m_isLoaded = true;
    }

    /// <summary>Every editor is asked, so that each shows its warning.</summary>
    public bool Validate() =>
        nameInput.IsValid() & descInput.IsValid() & iconEdit.IsValid() & invModeEdit.IsValid() & minTrophyEdit.IsValid() & regionEdit.IsValid();

    public void Unload()
    {
        if (!m_isLoaded)
            return;
        // Cleared so that the next Load fills the form again through Begin.
        m_isLoaded = false;
        StopWaiting();
        foreach (var editor in (IUnloadable[])[nameInput, descInput, iconEdit, invModeEdit, minTrophyEdit, regionEdit])
            editor.Unload();
    }

    /// <summary>Whether the form may be sent; the player has been told why not.</summary>
    internal bool IsFitToSend()
    {
        // The editors mark their own faults, so no floating text is needed here.
        if (!Validate())
            return false;
        if (ValidateProfile(profile, out string? reason))
            return true;
        UIUtil.AddFloatingText(reason ?? "Word/Error");
        return false;
    }

    /// <summary>Founds the guild, if the form is in order and the player can pay.</summary>
    internal void Found(Action<string?> done)
    {
        // The form is checked before the price, so the store is offered only for a guild that
        // could be founded. A passed check also proves that the guild data is there. When a check
        // fails, done is not called.
        if (IsFitToSend() && GuildsData.GetData()!.creationCost.CheckPlayerHasEnoughAndPopupStore())
            GuildsSubManager.instance?.ClientCreate(new(profile), done);
    }

    protected override void OnCreated()
    {
        nameInput.onValueChanged += name => Change(() => profile.SetName(name));
        descInput.onValueChanged += words => Change(() => profile.SetDescription(words));
        iconEdit.onValueChanged += icon => Change(() => profile.SetIcon(icon));
        invModeEdit.onValueChanged += mode => Change(() => profile.SetInviteMode(mode));
        minTrophyEdit.onValueChanged += least => Change(() => profile.SetMinTrophy(least?.minTrophy));
        regionEdit.onValueChanged += region => Change(() => profile.SetRegion(region));
    }

    /// <summary>
    /// Takes the handler off the shared name utility, which would otherwise still call this form.
    /// </summary>
    protected override void OnDestroyed() => StopWaiting();

    void Begin()
    {
        // Null stands for an empty start, used for a new guild and when the player's guild is not
        // known.
        profile.Load(m_mode == Mode.Edit ? GuildsSubManager.instance?.guildInfo?.profile : null);
        Reload();
    }

    void Change(Action write)
    {
        // Written first, so that listeners find the new value in profile.
        write();
        onProfileChanged?.Invoke();
    }

    void StopWaiting()
    {
        // Runs from the event, from Unload and from OnDestroyed; removing a handler that is not
        // there does nothing.
        OrvNameUtil.instance.onInitialized -= StopWaiting;
        MetaManager.HidePleaseWaitCanvas(WaitId);
    }
}
