using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane.Zarkona.PvP;

/// <summary>One side of a battle in a row: name, guild and trophies. Each of its parts may be left out.</summary>
public class UIPvPPlayerInfo : Component
{
    public UIAnchor? anchorGuildIcon;
    public UIPlayerNameHighlight? playerNameHighlight;
    public Label? playerName, guildName;
    public UITextInt? mmrText;

    /// <summary>Its menu leads to the player's profile.</summary>
    public UIButton? optionsButton;

    public uint playerUid { get; private set; }

    /// <param name="playerUid">0 for somebody whose profile cannot be asked for.</param>
    public void SetInformation(uint playerUid, string? playerName, string? guildName, string? guildIconID, int playerMmr, bool isNameHighlighted)
    {
        this.playerUid = playerUid;
        this.playerName?.Text = playerName ?? "";
        this.guildName?.Text = string.IsNullOrEmpty(guildName) ? CommonUtil.LString("PlayerProfile/NoGuild") : guildName;
        playerNameHighlight?.Initialize(isNameHighlighted);
        anchorGuildIcon?.AddOrGetChild<UIGuildIcon>()?.Load(guildIconID);
        mmrText?.value = playerMmr;
    }

    public void ShowOpponent(MetaDungeonManager.TargetPlayerInfo? opponent, int trophies) =>
        SetInformation(0, opponent?.playerName?.ToString(), opponent?.guildName, opponent?.guildIconID, trophies, opponent?.isNameHighlighted ?? false);

    public void ShowLocalPlayer()
    {
        var player = CurrentPlayer.data;
        var guild = Social.GuildsSubManager.OwnGuild;
        SetInformation(CurrentPlayer.uid, player?.playerName, guild?.name, guild?.iconID, PvPManager.instance?.GetMmr() ?? 0,
            player?.cosmetics?.IsHaveNameHighlight() ?? false);
    }

    public virtual void Unload()
    {
        anchorGuildIcon?.Unload();
        playerNameHighlight?.Unload();
    }

    protected override void OnEnabled() => optionsButton?.onClick.Add(ShowOptions);

    protected override void OnDisabled() => optionsButton?.onClick.Remove(ShowOptions);

    void ShowOptions()
    {
        if (playerUid == 0 || UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget("UIPvPPlayerInfo_Profile", optionsButton!.GameObject.Rect, closeOnInputUp: false, UIButtonOptionsMenu.MenuPosition.Below);
        menu.AddOption(CommonUtil.LString("PlayerProfile/ViewProfile"), () => UIOverlayManager.instance?.OpenPlayerProfile(playerUid),
            UIButtonOptionsMenu.ButtonType.Yellow);
        menu.Open();
    }
}
