using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// Holds the record of the player who is logged in. Every answer of the server that tells about the player ends here,
/// and every service and screen hears of it.
/// </summary>
public sealed class DataManager : SceneSingleton<DataManager>
{
    public delegate void PlayerLoadEvent(PlayerData? playerData);

    PlayerData? m_playerData;

    /// <summary>Gets the new record; while the first one is being read, <see cref="playerData"/> still holds none.</summary>
    public event PlayerLoadEvent? onPlayerDataChanged;

    public PlayerData? playerData
    {
        get => m_playerData;
        set
        {
            if (value == null && m_playerData != null)
                OrvDebug.LogWarning("*** Important Warning *** DataManager.m_playerData set to null but previous id is: " + m_playerData.id);
            Keep(value);
            // Without the game's data nobody could make anything of a player.
            if (StaticDataLoader.IsDoneLoading())
                Tell(value);
        }
    }

    public void UpdatePlayerData(PlayerData? playerData) => this.playerData = playerData;

    /// <summary>Takes over what the text tells, into the current record or into a fresh one.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text is no JSON.</exception>
    public void UpdatePlayerData(string playerDataJson, bool createNewInstance) =>
        Keep(PlayerData.FromJson(playerDataJson, createNewInstance ? null : m_playerData));

    /// <summary>Replaces the record by a whole new one; a text that breaks off half-way changes nothing.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text cannot be read.</exception>
    public void LoadPlayerData(string playerDataJson)
    {
        Keep(PlayerData.FromWholeJson(playerDataJson));
        Tell(m_playerData);
    }

    public void Logout() => playerData = null;

    /// <summary>Fills the list with nothing but the player's heroes, in this order.</summary>
    public List<PlayerUnitData> GetPlayerUnits(HeroCollectionModel.HeroSort unitSort, List<PlayerUnitData> inputList)
    {
        inputList.Clear();
        inputList.AddRange(unitSort.Sorted(m_playerData?.playerUnits?.Values) ?? []);
        return inputList;
    }

    public int GetCollectibleCountByTemplate(Type type, string templateId) => m_playerData?.GetCollectibleCountByTemplate(type, templateId) ?? 0;

    public int GetCollectibleCountByTemplate<T>(string templateId) => GetCollectibleCountByTemplate(typeof(T), templateId);

    protected override void OnCreated()
    {
        base.OnCreated();
        PlayerData.onApplied += Tell;
    }

    protected override void OnDestroyed()
    {
        PlayerData.onApplied -= Tell;
        base.OnDestroyed();
    }

    void Keep(PlayerData? player) => CurrentPlayer.data = m_playerData = player;

    /// <summary>A listener that fails must keep neither the others from the news nor the player from coming in.</summary>
    void Tell(PlayerData? player)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(onPlayerDataChanged))
        {
            try
            {
                listener(player);
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }
    }
}
