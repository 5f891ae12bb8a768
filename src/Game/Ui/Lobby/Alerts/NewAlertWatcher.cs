using Orvane.Engine;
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

    // Joins here: the change hash of the season's board, once the changing leaderboards' service has it.
    static int? SeasonHash => null;

    // Joins here: a rank in a running live event, whose board matters more.
    static bool IsRankedInEvent => false;

    // Joins here: the leaderboards' screen being in focus.
    static bool IsLookedAt => false;

    public static void UpdateDynamicLeaderboardHash()
    {
        if (SeasonHash is { } hash)
            Preferences.Shared.SetInt(SeenKey, hash);
    }

    public override int IsNew() => SeasonHash is not { } hash || IsRankedInEvent ? DoesNotApply : hash != Preferences.Shared.GetInt(SeenKey) ? 1 : 0;

    public override void UpdateFiveFPS()
    {
        if (IsLookedAt)
            UpdateDynamicLeaderboardHash();
        base.UpdateFiveFPS();
    }
}
