/*
 * Small components that each carry one piece of the present live event, such as its clock, banner,
 * name or icon, from the shared manager into renderers and labels. While a part is enabled, its
 * OnEventUpdated hangs on the manager's onInitialized, and it redraws from the season data each
 * time that fires. What changes with time goes through OnInfoUpdate, which the owning screen must
 * call. Unload leads to OnUnload, where the parts with pictures show null instead.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.UI.MetaUI;

/// <summary>Shows one thing about the present live event, wherever a screen puts it, and follows its changes.</summary>
public class UILiveEventInfo : Component, IUnloadable
{
    protected static LiveEventsSubManager? LiveEventManager => LiveEventsSubManager.instance;
    protected static OrvLiveEventSeasonDataClient? Season => LiveEventManager?.liveEventSeasonsDataClient;

    public virtual void Unload() => OnUnload();

    /// <summary>Its screen calls it in each frame in which the player looks.</summary>
    public virtual void OnInfoUpdate() { }

    public virtual void OnEventUpdated() { }

    public virtual void OnUnload() { }

    /// <summary>
    /// The immediate call makes up for changes missed while the part was disabled. Without a
    /// manager nothing is hooked, and only a later enabling tries again.
    /// </summary>
    protected override void OnEnabled()
    {
        LiveEventManager?.onInitialized += OnEventUpdated;
        OnEventUpdated();
    }

    protected override void OnDisabled() => LiveEventManager?.onInitialized -= OnEventUpdated;
}

/// <summary>Counts down to the event's end, and then to the next one.</summary>
public sealed class UILiveEventInfoTimer : UILiveEventInfo
{
    public LocalizedLabel? timerPrefixText;
    public UITimer uiTimer = null!;

    /// <summary>
    /// Null until the first update, so that the first comparison differs from both true and false
    /// and the prefix gets set.
    /// </summary>
    bool? wasEnded;

    /// <summary>
    /// The timer must be set before the part is first enabled, since OnEnabled leads to
    /// OnInfoUpdate, which uses it without a null check.
    /// </summary>
    public static UILiveEventInfoTimer On(Component part, LocalizedLabel? prefix, UITimer timer) =>
        part.GameObject.AddComponent<UILiveEventInfoTimer>(info => (info.timerPrefixText, info.uiTimer) = (prefix, timer));

    public override void OnEventUpdated() => OnInfoUpdate();

    public override void OnInfoUpdate()
    {
        bool isEnded = LiveEventManager?.IsCurrentEventEnded() == true;
        if (isEnded != wasEnded)
            timerPrefixText?.Term = isEnded ? "MainView/LiveEvents/PrefixNextEvent" : "Prefix/EndsIn";
        wasEnded = isEnded;
        // The manager can't be null in the first branch, because isEnded is true only if a manager
        // said so.
        var end = isEnded ? LiveEventManager!.nextEventStart : Season?.GetEndAt();
        // The clock hides only when the event has ended and no next start is known.
        uiTimer.GameObject.SetActive(!isEnded || end != null);
        uiTimer.CountDownTo(end);
    }

    public override void OnUnload() => uiTimer.Unload();
}

public sealed class UILiveEventInfoAccessBar : UILiveEventInfo
{
    public GameObject defaultIcon = null!;
    public OrvAssetSpriteRenderer iconRenderer = null!;

    /// <summary>
    /// Any failed condition gives null, and so does an event without a picture; both bring the
    /// default icon back.
    /// </summary>
    public override void OnEventUpdated() => Show(TimedEvent.Live is { IsInit: true, IsActive: true, IsUnlocked: true } live ? live.AccessBar : null);

    public override void OnUnload() => Show(null);

    void Show(OrvAssetSprite? picture)
    {
        defaultIcon.SetActive(picture is null);
        iconRenderer.ShowCopyOf(picture);
    }
}

/// <summary>Both halves, or none.</summary>
public sealed class UILiveEventInfoBanner : UILiveEventInfo
{
    public OrvAssetSpriteRenderer leftRenderer = null!, righrRenderer = null!;

    public static UILiveEventInfoBanner Make(Component parent, float width)
    {
        // The height keeps the ratio of 1120 to 300: a width of 1456 gives 390.
        var root = Build.Group(parent, "Banner").SetSize(width, width * 300 / 1120);
        return root.GameObject.AddComponent<UILiveEventInfoBanner>(banner => (banner.leftRenderer, banner.righrRenderer) = (Half(-1), Half(1)));

        // Each half is shifted by a quarter of the width so that the two meet in the middle: at
        // 1456 they are 728 wide and sit at -364 and 364.
        OrvAssetSpriteRenderer Half(int side) =>
            Build.Picture(root, (OrvAssetSprite?)null, width / 2, root.Size.Y).Place(side * width / 4, 0).GetComponent<OrvAssetSpriteRenderer>()!;
    }

    /// <summary>
    /// One missing half turns the whole season into null, which clears both renderers.
    /// </summary>
    public override void OnEventUpdated() => Show(Season is { spriteBannerL: not null, spriteBannerR: not null } ? Season : null);

    public override void OnUnload() => Show(null);

    void Show(OrvLiveEventSeasonDataClient? season)
    {
        leftRenderer.ShowCopyOf(season?.spriteBannerL);
        righrRenderer.ShowCopyOf(season?.spriteBannerR);
    }
}

public sealed class UILiveEventInfoName : UILiveEventInfo
{
    public LocalizedLabel nameText = null!;

    public static UILiveEventInfoName On(LocalizedLabel label) => label.GameObject.AddComponent<UILiveEventInfoName>(info => info.nameText = label);

    public override void OnEventUpdated() => nameText.Term = Season?.name ?? "";
}

public sealed class UILiveEventInfoPointIcon : UILiveEventInfo
{
    public OrvAssetSpriteRenderer iconRenderer = null!;

    public static UILiveEventInfoPointIcon Make(Component parent, float size)
    {
        var root = Build.Group(parent, "EventPoint").SetSize(size, size);
        var renderer = Build.Picture(root, (OrvAssetSprite?)null, size, size).GetComponent<OrvAssetSpriteRenderer>()!;
        return root.GameObject.AddComponent<UILiveEventInfoPointIcon>(icon => icon.iconRenderer = renderer);
    }

    public override void OnEventUpdated() => iconRenderer.ShowCopyOf(Season?.spriteEventPoint);

    public override void OnUnload() => iconRenderer.ShowCopyOf(null);
}

/// <summary>Passes everything on to several parts.</summary>
public sealed class UILiveEventInfoList : UILiveEventInfo
{
    public UILiveEventInfo?[] infoList = [];

    /// <summary>
    /// Empty places are skipped. An enabled child has its own hook on the manager as well, so one
    /// change can reach it twice, and its handler must bear repeating.
    /// </summary>
    public override void OnEventUpdated() => Array.ForEach(infoList, static part => part?.OnEventUpdated());
    public override void OnInfoUpdate() => Array.ForEach(infoList, static part => part?.OnInfoUpdate());
    public override void OnUnload() => Array.ForEach(infoList, static part => part?.OnUnload());
}
