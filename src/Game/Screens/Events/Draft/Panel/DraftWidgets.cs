/*
 * Holds the small displays of the draft panel: the timer, the row of keys and the row of relics.
 * UIDraftEventInfo ties a display to the manager's onInitialized event, and the timer builds on
 * it, updating on that event and on each OnInfoUpdate. The two rows don't listen to anything;
 * their Initialize has to be called whenever the session has changed. It returns the old icons to
 * the pool and fills the row anew from the session.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Shows one thing about the present draft, and hears when that has been listed anew.</summary>
public abstract class UIDraftEventInfo : Component, IUnloadable
{
    protected static DraftModeSubManager? DraftEventManager => DraftModeSubManager.instance;

    public virtual void Unload() => OnUnload();

    /// <summary>Each frame in which its panel has the focus.</summary>
    public virtual void OnInfoUpdate() { }

    public virtual void OnEventUpdated() { }

    protected virtual void OnUnload() { }

    protected override void OnStart()
    {
        // The manager may have been initialised before this component started, and then the event
        // won't come for that. So it subscribes first and afterwards catches up by hand.
        DraftEventManager?.onInitialized += OnEventUpdated;
        if (DraftEventManager?.IsInit() == true)
            OnEventUpdated();
    }

    protected override void OnDestroyed() => DraftEventManager?.onInitialized -= OnEventUpdated;
}

/// <summary>The time until the draft ends; after that, until the next one starts.</summary>
public sealed class UIDraftEventInfoTimer : UIDraftEventInfo
{
    public LocalizedLabel timerPrefixText = null!;
    public UITimer uiTimer = null!;

    /// <summary>
    /// Null until the first update, so that the first comparison differs in either case and the
    /// prefix gets set.
    /// </summary>
    bool? wasActive;

    public override void OnInfoUpdate() => UpdateTimer();

    public override void OnEventUpdated() => UpdateTimer();

    public void UpdateTimer()
    {
        var left = DraftEventManager?.TimeLeft;
        // With no time left in a draft, the wait for the next one counts: a start 3 hours from now
        // shows 3 hours. If neither is known the value is null, which isn't greater than zero, so
        // the timer is hidden, as it is once the time has run out.
        var shown = left ?? DraftEventManager?.nextDraftAt - ServerTime.Now;
        uiTimer.GameObject.SetActive(shown > TimeSpan.Zero);
        if (shown > TimeSpan.Zero)
            uiTimer.SetTimeSpan(shown.Value);
        // The prefix changes just when a draft starts or ends, so it isn't set again each frame.
        if (wasActive == left.HasValue)
            return;
        wasActive = left.HasValue;
        timerPrefixText.Term = left.HasValue ? "Prefix/EndsIn" : "MainView/LiveEvents/PrefixNextEvent";
    }

    protected override void OnUnload() => uiTimer.Unload();
}

/// <summary>One of today's keys, or what came of it.</summary>
public sealed class UIDraftEventPlaySlot : Component
{
    public Image rndr = null!, key = null!;
    public Sprite? winSprite, lossSprite;

    /// <summary>
    /// Null stands for a battle not yet fought and shows the key; true shows the tick and false the
    /// skull.
    /// </summary>
    public void Initialize(bool? result)
    {
        (rndr.Enabled, key.Enabled) = (result != null, result == null);
        rndr.Sprite = result == true ? winSprite : lossSprite;
    }

    public void PlayDisplayAnim(bool isInstant) { }

    internal static UIDraftEventPlaySlot Make()
    {
        var root = GameObject.WithRect("Key").Rect.SetSize(Sizes.Info, Sizes.Info);
        Build.Inset(root, Sizes.Info, Sizes.Info);
        return root.GameObject.AddComponent<UIDraftEventPlaySlot>(slot => (slot.key, slot.rndr, slot.winSprite, slot.lossSprite) =
            (Build.Icon(root, Look.Thing("ChestOpener"), 80), Build.Icon(root, null, 76), Look.Piece("Sign_Tick"), Look.Thing("Skull")));
    }
}

public sealed class UIDraftEventPlaySlots : Component, IUnloadable
{
    public UIObjectPool slotPool = null!;

    public void Initialize(bool isLastSlotPlayAnim)
    {
        // Comes before the check, so that without a session the row is left empty instead of
        // showing old results.
        Unload();
        if (DraftModeSubManager.instance is not { sessionInfo: { } session } service)
            return;
        foreach (var (index, result) in session.GetBattleResults(service.draftModeDataClient?.maxKeys ?? 0).Index())
            if (slotPool.Get<UIDraftEventPlaySlot>() is { } slot)
            {
                // The pool may hand out its slots in any order; moving each to the end keeps the
                // row in the order of the battles.
                slot.Transform.SetAsLastSibling();
                // Switches the key on for a missing result, which the next step may take back.
                // With 5 keys at most and 2 left, keys stay visible from index 3 on; a slot at
                // index 2 without a result shows neither key nor sign.
                slot.Initialize(result);
                // The win that ends a day takes the keys that were left.
                slot.key.Enabled &= index >= service.draftModeDataClient!.maxKeys - session.numKeysLeft;
            }
    }

    public void Unload() => slotPool.ReleaseAll();

    internal static UIDraftEventPlaySlots Make(Component parent)
    {
        var row = Build.Group(parent, "Keys").SetSize(Sizes.Half - Sizes.Gap, Sizes.Info).Abreast(12);
        return row.GameObject.AddComponent<UIDraftEventPlaySlots>(slots => slots.slotPool = Build.Pool(row, UIDraftEventPlaySlot.Make));
    }
}

/// <summary>The relics that the team carries. A tap on one tells what it does.</summary>
public sealed class UIDraftEventRelics : Component, IUnloadable
{
    public GameObject noRelicPanel = null!;
    public UIObjectPool currentRelicPool = null!;

    public void Initialize()
    {
        Unload();
        // No manager, no session and no relics all give an empty array, and so the note instead of
        // icons.
        string[] relics = DraftModeSubManager.instance?.sessionInfo?.relics ?? [];
        noRelicPanel.SetActive(relics.Length == 0);
        foreach (string id in relics)
            if (currentRelicPool.Get<UIRelicInfo>() is { } icon)
            {
                // Keeps the icons in the order of the relics, whichever ones the pool hands out.
                icon.Transform.SetAsLastSibling();
                icon.SetRelic(id);
            }
    }

    public void Unload() => currentRelicPool.ReleaseAll();

    /// <summary>In the middle of the line below a team.</summary>
    internal static UIDraftEventRelics Make(Component plate)
    {
        var place = Build.Group(plate, "Relics").FromBottom(UIDraftEventSubPanel.TeamLine);
        var row = Build.Group(place, "Row").SetSize(Sizes.Third, Sizes.Info).Abreast(12);
        return place.GameObject.AddComponent<UIDraftEventRelics>(relics => (relics.currentRelicPool, relics.noRelicPanel) =
            (Build.Pool(row, MakeIcon), Build.Note(place, "DraftEvent/NoRelics", Letters.Body, maxWidth: Sizes.Third).GameObject));
    }

    static UIRelicInfo MakeIcon()
    {
        var root = GameObject.WithRect("Relic").Rect.SetSize(Sizes.Info, Sizes.Info);
        var sign = Build.Group(root, "Sign").SetSize(Sizes.Info, Sizes.Info);
        var info = Build.RelicInfo(root, sign);
        // Adds the tooltip button to the entries that are already there, so that it belongs to the
        // same relic info as the sign.
        info.relicInfos = [.. info.relicInfos, sign.GameObject.AddComponent<UIRelicInfoTooltipButton>(press =>
            (press.button, press.tooltipPrefab) = (root.Pressable(), new(UIDraftEventSubPanel.Bundle, "Tooltip_Relic")))];
        return info;
    }

    [Template(UIDraftEventSubPanel.Bundle, "Tooltip_Relic")]
    static GameObject MakeTooltip(string name)
    {
        var tooltip = TooltipTemplates.Frame(name);
        // The bubble's width less a margin on either side, shared by title and text.
        float width = tooltip.bubble!.Size.X - Sizes.Margin * 2;
        // Passes null for the sign, so the tooltip is made of words alone.
        return Build.RelicInfo(tooltip, null, Build.InkTitle(tooltip.bubble, "").Size(width, Letters.Heading),
            Build.Body(tooltip.bubble, "", width).Tinted(Look.Ink)).GameObject;
    }
}
