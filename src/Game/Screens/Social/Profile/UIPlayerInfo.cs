using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using PlayerProfile = Orvane.Social.PlayerProfile;

namespace Orvane.UI.MetaUI;

/// <summary>Shows one side of a player's profile.</summary>
public abstract class UIPlayerInfo : Component, IUnloadable
{
    [NotCopied] protected PlayerProfile? m_profile;

    public virtual void Unload() => m_profile = null;

    public virtual void Load(PlayerProfile? profile)
    {
        if (profile == m_profile)
            return;
        m_profile = profile;
        if (profile == null)
            Unload();
        else
            OnPlayerChanged(profile);
    }

    protected virtual void OnPlayerChanged(PlayerProfile profile) { }

    protected static void OpenNameChange() => UIOverlayManager.instance?.OpenNameChangeDialog();
}

/// <summary>Several sides as one.</summary>
public sealed class UIPlayerInfoList : UIPlayerInfo
{
    public UIPlayerInfo?[] infos = [];

    public override void Load(PlayerProfile? profile)
    {
        base.Load(profile);
        foreach (var info in infos)
            info?.Load(profile);
    }

    public override void Unload()
    {
        base.Unload();
        foreach (var info in infos)
            if (info != null)
                info.Unload();
    }
}

/// <summary>The name, and the id to copy and pass on. One's own name can be changed.</summary>
public sealed class UIPlayerInfoName : UIPlayerInfo
{
    public Label? idText, nameText;
    public UIButton? copyIdButton, changeNameButton;
    public UIPlayerNameHighlight? nameHighlight;

    string? m_id;

    public void SetData(uint playerUID, string? playerId, string? playerName, bool isNameHighlighted)
    {
        m_id = playerId;
        idText?.Text = playerId ?? "";
        nameText?.Text = playerName ?? "";
        changeNameButton?.GameObject.SetActive(playerUID == CurrentPlayer.uid);
        nameHighlight?.Initialize(isNameHighlighted);
    }

    protected override void OnPlayerChanged(PlayerProfile profile) => SetData(profile.uid, profile.id, profile.playerName, profile.isNameHighlighted);

    protected override void OnCreated()
    {
        copyIdButton?.onClick.Add(CopyId);
        changeNameButton?.onClick.Add(OpenNameChange);
    }

    void CopyId()
    {
        if (string.IsNullOrEmpty(m_id))
            return;
        Clipboard.Text = m_id;
        UIUtil.AddFloatingText("Common/CopiedToClipboard");
    }
}

public sealed class UIPlayerInfoLevel : UIPlayerInfo
{
    public UITextInt? levelText;

    public void SetData(int level) => levelText?.value = level;

    protected override void OnPlayerChanged(PlayerProfile profile) => SetData(profile.teamLvl);
}

public sealed class UIPlayerInfoStats : UIPlayerInfo
{
    public UITextInt? gamesWonText, enemiesKilledText, donationsText, heroesOwnedText;

    protected override void OnPlayerChanged(PlayerProfile profile)
    {
        gamesWonText?.SetValue(profile.gamesWon);
        enemiesKilledText?.SetValue(profile.enemiesKilled);
        donationsText?.SetValue(profile.donations);
        heroesOwnedText?.SetValueCount(2);
        heroesOwnedText?.SetMultiValue(0, profile.playerUnits?.Count ?? 0);
        heroesOwnedText?.SetMultiValue(1, StarUnitData.GetAllStarUnitData()?.Count ?? 0);
    }
}

/// <summary>What only the player themselves may do with their account.</summary>
public sealed class UIPlayerInfoManage : UIPlayerInfo
{
    public GameObject? managePanel;
    public UIButton? changeNameButton, restorePurchaseButton;

    protected override void OnPlayerChanged(PlayerProfile profile)
    {
        managePanel?.SetActive(profile.uid == CurrentPlayer.uid);
        restorePurchaseButton?.GameObject.SetActive(false);
    }

    protected override void OnCreated() => changeNameButton?.onClick.Add(OpenNameChange);
}

/// <summary>The player's teams, to look through.</summary>
public sealed class UIPlayerInfoTeams : UIPlayerInfo
{
    public UITeamPresets uiTeamPresets = null!;

    public override void Unload()
    {
        base.Unload();
        if (uiTeamPresets != null)
            uiTeamPresets.Unload();
    }

    protected override void OnPlayerChanged(PlayerProfile profile) => uiTeamPresets.Initialize(profile, isAnimated: true);

    protected override void OnEnabled() => uiTeamPresets.onSlotClick += OnSlotClick;

    protected override void OnDisabled() => uiTeamPresets.onSlotClick -= OnSlotClick;

    void OnSlotClick(int teamIndex, int slotIndex) =>
        UIOverlayManager.instance?.OpenUnitInfo(m_profile?.GetPlayerUnit(slotIndex, teamIndex), isInteractable: false);
}
