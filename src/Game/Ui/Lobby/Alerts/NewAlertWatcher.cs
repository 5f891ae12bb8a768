using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane;

/// <summary>Keeps a badge on a button while that leads to something new. It looks a few times a second, each watcher at other moments.</summary>
public abstract class NewAlertWatcher : Component
{
    /// <summary>From <see cref="IsNew"/>: the question has no answer just now.</summary>
    protected const int DoesNotApply = -1;

    /// <summary>Without it the watcher still remembers what the player has seen.</summary>
    public UIAnchor? anchorAlert;

    double nextUpdateTime;

    /// <summary>None during the first lessons, which no badge may disturb.</summary>
    protected static PlayerData? TaughtPlayer => CurrentPlayer.data is { } player && player.tutorialState?.IsBasicTutorialDone() != false ? player : null;

    /// <summary>Gives a button a watcher, with the place for its badge on its upper right corner.</summary>
    public static T On<T>(Component button) where T : NewAlertWatcher, new()
    {
        var anchor = Build.AttentionAnchor(button);
        return button.GameObject.AddComponent<T>(watcher => watcher.anchorAlert = anchor);
    }

    /// <summary>1 or more when something is new.</summary>
    public abstract int IsNew();

    public virtual int GetAlertCount() => IsNew() > 0 ? 1 : 0;

    public virtual void UpdateFiveFPS() => ShowCount(IsNew() > 0 ? GetAlertCount() : 0);

    protected virtual void OnGameStateChanged(GameState oldGameState, GameState newGameState) { }

    protected virtual void OnOverlayFocus(UIOverlay focused) { }

    protected void ShowCount(int count)
    {
        if (anchorAlert != null)
            UIAttention.ShowOn(anchorAlert, count);
    }

    protected override void OnStart()
    {
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
        UIOverlayController.instance?.onFocus.Add(OnOverlayFocus);
    }

    protected override void OnUpdate()
    {
        if (Time.Now < nextUpdateTime)
            return;
        nextUpdateTime = Time.Now + RandomSource.Shared.Range(0.1f, 0.3f);
        UpdateFiveFPS();
    }

    protected override void OnDestroyed()
    {
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
        UIOverlayController.instance?.onFocus.Remove(OnOverlayFocus);
    }
}

/// <summary>Marks letters that have not been read.</summary>
public sealed class MailNewAlertWatcher : NewAlertWatcher
{
    public override int IsNew() => TaughtPlayer == null ? DoesNotApply : MailboxManager.instance?.GetUnreadMessageCount() ?? DoesNotApply;
}

/// <summary>Marks a season's leaderboard that has changed since the player last looked at it.</summary>
public sealed class LeaderboardAlertWatcher : NewAlertWatcher
{
    const string SeenKey = "DynamicLeaderboardHash";

    internal static bool HasSeasonChanged => SeasonHash is { } hash && hash != Preferences.Shared.GetInt(SeenKey);

    static int? SeasonHash =>
        DynamicLeaderboardSubManager.instance is { seasonsLeaderboardClientData: not null, seasonsDynamicLeaderboardInfo: not null } groups
        && groups.IsInit() ? groups.GetDynamicLeaderboardHashSeasons() : null;

    // That board matters more.
    static bool IsRankedInEvent => TimedEvent.Live is { IsActive: true, Mark: > 0 };

    static bool IsLookedAt => UILeaderboardsView.instance is { isInFocus: true };

    /// <param name="hash">Without one, that of the board as it is.</param>
    public static void UpdateDynamicLeaderboardHash(int? hash = null)
    {
        if ((hash ?? SeasonHash) is { } seen && seen != Preferences.Shared.GetInt(SeenKey))
            Preferences.Shared.SetInt(SeenKey, seen);
    }

    public override int IsNew() => SeasonHash == null || IsRankedInEvent ? DoesNotApply : HasSeasonChanged ? 1 : 0;

    public override void UpdateFiveFPS()
    {
        if (IsLookedAt)
            UpdateDynamicLeaderboardHash();
        base.UpdateFiveFPS();
    }
}
