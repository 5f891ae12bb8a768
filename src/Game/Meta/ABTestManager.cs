using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// Gives the player one of the sets of tunables that are on, by the player's number, and chooses again whenever the
/// player's data changes. Until then the built-in set stands in.
/// </summary>
public sealed class ABTestManager : SceneSingleton<ABTestManager>
{
    public delegate void SettingsChangedDelegate();

    public const int AB_SETTINGS_NOT_INITIALIZED = -2, AB_SETTINGS_USE_DEFAULT = -1;

    int abSettingsIndex = AB_SETTINGS_NOT_INITIALIZED;
    [NotCopied] FrameTask? deferredChoice;

    /// <summary>After every choice of a set, also when it is the same as before.</summary>
    public static event SettingsChangedDelegate? onSettingsChanged;

    /// <summary>
    /// The current player's set, by the same rule but without a manager: for what also runs before start-up, on another
    /// thread, or on the server for one of its players.
    /// </summary>
    public static ClientData Current =>
        CurrentPlayer.uid is not 0 and var uid && GetABTestSet(uid, Model.GetNumEnabled()) is >= 0 and var index ? Model.GetByIndex(index) : Model.GetDefault();

    static ABClientDataModel Model => StaticDataService.GetInstanceModel<ABClientDataModel>()!;

    public bool IsInit() => abSettingsIndex != AB_SETTINGS_NOT_INITIALIZED;

    public bool IsReadyToInit() => Model.GetNumEnabled() > 0 && DataManager.instance?.playerData != null;

    public ClientData GetData()
    {
        if (!IsInit() && IsReadyToInit())
            UpdateABSettings(DataManager.instance!.playerData!.uid);
        return abSettingsIndex < 0 ? Model.GetDefault() : Model.GetByIndex(abSettingsIndex);
    }

    public static string GetSceneMain() => instance is { } manager && manager.IsInit() ? manager.GetData().GetSceneMain() : "main";

    public void UpdateABSettings(uint playerUID)
    {
        int numSets = Model.GetNumEnabled();
        if (numSets == 0 && Model.GetTotal() > 0)
        {
            Log.Error("[ABTestManager] Model has no valid data!");
            abSettingsIndex = AB_SETTINGS_USE_DEFAULT;
            return;
        }
        if (playerUID == 0)
            return;
        abSettingsIndex = GetABTestSet(playerUID, numSets);
        if (abSettingsIndex >= 0)
            onSettingsChanged?.Invoke();
        CrashReporter.AddToTab("Debug Context", "AB_Test", GetData().uuid);
    }

    public void OnPlayerDataChanged(PlayerData? newPlayerData)
    {
        deferredChoice?.Stop();
        deferredChoice = newPlayerData == null ? null : StartTask(ChooseWhenLoaded(newPlayerData.uid));
    }

    /// <summary>Which of so many sets a player has; -1 when there are none.</summary>
    public static int GetABTestSet(uint playerUID, int numSets) => numSets < 1 ? AB_SETTINGS_USE_DEFAULT : (int)(ABTestHash(playerUID) % numSets);

    /// <summary>Spreads numbers that follow one another.</summary>
    public static uint ABTestHash(uint uid)
    {
        uint a = uid;
        unchecked
        {
            a -= a << 6;
            a ^= a >> 17;
            a -= a << 9;
            a ^= a << 4;
            a -= a << 3;
            a ^= a << 10;
            a ^= a >> 15;
        }
        return a;
    }

    protected override void OnStart() => StartTask(ListenToPlayer());

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    IEnumerator ListenToPlayer()
    {
        do
            yield return null;
        while (DataManager.instance == null);
        DataManager.instance.onPlayerDataChanged += OnPlayerDataChanged;
        OnPlayerDataChanged(DataManager.instance.playerData);
    }

    /// <summary>At once when the sets are there already.</summary>
    IEnumerator ChooseWhenLoaded(uint playerUID)
    {
        while (Model.GetTotal() == 0)
            yield return null;
        UpdateABSettings(playerUID);
    }
}
