using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Dresses the lobby's last button as the event that runs, or as the way to the boards while the player has none.</summary>
public sealed class UIEventAccessBar : Component, IUnloadable
{
    public GameObject defaultIcon = null!;
    public OrvAssetSpriteRenderer iconRenderer = null!;
    /// <summary>The button has its name once in small, and once for when it is chosen.</summary>
    public LocalizedLabel[] nameText = [];

    public void OnEventUpdated()
    {
        var type = UIMainPageLeaderboard.GetCurrentEventType(out bool isActive, out _);
        Show(isActive ? TimedEvent.Of(type).AccessBar : null, TimedEvent.ShortNameOf(type));
    }

    public void Unload() => Show(null, "");

    /// <summary>Gives the bar's button this dress and its watcher.</summary>
    internal static EventAndLeaderboardAlertWatcher On(Component button)
    {
        var icon = button.GameObject.Find("Icon")!.Rect;
        List<LocalizedLabel> names = [];
        button.GameObject.GetComponentsInChildren(names, includeInactive: true);
        button.GameObject.AddComponent<UIEventAccessBar>(bar =>
        {
            bar.defaultIcon = icon.GameObject.Find("Picture")!;
            bar.iconRenderer = Build.Picture(icon, (OrvAssetSprite?)null, 140, 140).GetComponent<OrvAssetSpriteRenderer>()!;
            bar.nameText = [.. names];
        });
        var highlight = UIAccessBarHighlight.On(icon);
        var watcher = NewAlertWatcher.On<EventAndLeaderboardAlertWatcher>(icon);
        watcher.accessBarHighlight = highlight;
        return watcher;
    }

    protected override void OnStart()
    {
        TimedEvent.Listen(OnEventUpdated);
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        OnEventUpdated();
    }

    protected override void OnDestroyed()
    {
        TimedEvent.Listen(OnEventUpdated, false);
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    // A new team level may open the events.
    void OnPlayerDataChanged(PlayerData? _) => OnEventUpdated();

    void Show(OrvAssetSprite? picture, string name)
    {
        defaultIcon.SetActive(picture is null);
        iconRenderer.ShowCopyOf(picture);
        foreach (var label in nameText)
            label.Term = picture is null ? "Word/Leaderboard" : name;
    }
}
