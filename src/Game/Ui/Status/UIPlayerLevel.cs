/*
 * Fills the player's counter from CurrentPlayer.data when it is enabled or the player logs in, and
 * from the data passed along when that changes. Show writes the name and guild itself but leaves
 * experience to lootGainListener if there is one. That listener hands its values back through
 * SetDisplayValue to UpdateXp, so the bar can grow as loot lands. Guild news arrives by its own
 * event and touches the guild's icon and name alone.
 */
using System.Collections;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.UI;

/// <summary>The player in the status bar: team level, the way to the next, name and guild.</summary>
public sealed class UIPlayerLevel : UIPlayerStatusElement, IUnloadable
{
    public Label? nameText;
    public UIPlayerNameHighlight? nameHighlight;
    public UIPlayerProfile? playerProfile;
    public LocalizedLabel? guildNameText;
    public UIAnchor? guildIconAnchor;
    public UITextInt? levelText;
    public UIFillBarMulti? levelFillBar;

    public override void Refresh() => Show(CurrentPlayer.data);

    public void UpdateGuild()
    {
        var guild = Social.GuildsSubManager.OwnGuild;
        guildIconAnchor?.AddOrGetChild<UIGuildIcon>()?.Load(guild?.iconID);
        // A missing guild and an empty name both end in the localized term.
        if (guild?.name is { Length: > 0 } name)
            guildNameText?.Text = name;
        else
            guildNameText?.Term = "PlayerProfile/NoGuild";
    }

    /// <summary>The number jumps; the bar glides to its place within the level.</summary>
    public void UpdateXp(int cumulativeXp, bool instant)
    {
        var levels = TeamLevelData.GetTeamLevelData()!;
        int level = levels.GetLevelCumulative(cumulativeXp), start = levels.GetBaseXpAtLevel(level);
        // With level bases of 1000 and 1500, a total of 1200 gives a way of 500 and a bar at 200
        // of 500.
        levelText?.value = level;
        // The highest level has no way left to go, and a full bar.
        int way = levels.GetBaseXpAtLevel(level + 1) - start;
        // At least 1, so that the range is not empty when way is 0; the value below is then 1 of
        // 1, set without a glide.
        levelFillBar?.UpdateMaxValue(0, Math.Max(way, 1), true);
        levelFillBar?.UpdateValue(0, way > 0 ? cumulativeXp - start : 1, instant || way <= 0);
    }

    public void Unload()
    {
        guildIconAnchor?.Unload();
        nameHighlight?.Unload();
    }

    protected override void OnCreated() => m_status = statusTypes = UIPlayerStatus.StatusType.PlayerLevel;

    protected override void OnEnabled()
    {
        // Refreshes whatever the flags or game state, unlike the base method, which is not called.
        // Each subscription below needs its counterpart in OnDisabled, or handlers would pile up
        // with every enabling.
        Refresh();
        DataManager.instance?.onPlayerDataChanged += Show;
        MetaManager.instance?.onLoggedIn += Refresh;
        Social.GuildsSubManager.instance?.onGuildInfoChanged += UpdateGuild;
    }

    protected override void OnDisabled()
    {
        DataManager.instance?.onPlayerDataChanged -= Show;
        MetaManager.instance?.onLoggedIn -= Refresh;
        Social.GuildsSubManager.instance?.onGuildInfoChanged -= UpdateGuild;
    }

    void Show(PlayerData? player)
    {
        if (player == null)
            return;
        nameText?.Text = player.playerName ?? "";
        nameHighlight?.Initialize(player.cosmetics?.IsHaveNameHighlight() == true);
        playerProfile?.SetPlayer(player.uid);
        UpdateGuild();
        // Writing the total here as well would show experience whose loot is still in flight.
        if (lootGainListener != null)
            lootGainListener.SetDirty();
        else
            UpdateXp(player.GetTeamXpCumulative(), instant: true);
    }
}

/// <summary>Lets the level's bar grow as experience lands.</summary>
public sealed class UIPlayerLevelStatusLootGainListener : UILootGainEventListener
{
    public UIPlayerLevel? statusPanel;

    /// <summary>Seconds that a new value is held.</summary>
    public float valueChangeTime;

    public override SpecType GetLootType() => SpecType.TEAM_XP;

    public override int GetValueFromPlayerData(PlayerData playerData) => playerData.GetTeamXpCumulative();

    public override void SetDisplayValue(int value) => statusPanel?.UpdateXp(value, instant: false);

    public override IEnumerator StartValueAnimation(LootGainEvent viewEvent, Action<LootGainEvent> doneCallback) =>
        ShowAndHold(viewEvent, valueChangeTime, doneCallback);
}
