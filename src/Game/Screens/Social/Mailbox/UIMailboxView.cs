using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The mail on a page of its own, which the lobby's button opens.</summary>
public sealed class UIMailboxView : UIOverlay<UIMailboxView>
{
    public const string Bundle = "meta/mailbox/prefabs";
    const string Asset = "Overlay_Mailbox";

    public UIWidgetLoadDelay messageViewLoadWidget = null!;

    [NotCopied] UIMailboxMessagesView? m_messageView;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    protected override bool StaysLoaded => true;

    public override void Unload()
    {
        m_messageView?.Unload();
        messageViewLoadWidget.Unload();
        m_messageView = null;
    }

    /// <summary>The way here, with a badge while something is unread.</summary>
    internal static void MakeButton(RectTransform place)
    {
        var button = Build.SignButton(place, Tone.Blue, "Mail", place.GameObject.AddComponent<UIOverlayButtonHelper>().OpenMailbox);
        var badge = NewAlertWatcher.On<MailNewAlertWatcher>(button).anchorAlert!.Size(72, 72).Place(36, 24);
        badge.poolObjectType = UIObjectPoolManager.ObjectType.AttentionStaticRound;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (m_messageView != null)
            m_messageView.ReloadUI();
        else
            messageViewLoadWidget.Load((_, list, _) => (m_messageView = list.GetComponent<UIMailboxMessagesView>())?.Load());
    }

    protected override void OnClose()
    {
        base.OnClose();
        MailboxManager.instance?.UpdateLastReadTime();
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, head) = Build.Page<UIMailboxView>(Asset, "Mail/Title");
        screen.HoldPurses(head);
        screen.messageViewLoadWidget = room.GameObject.AddComponent<UIWidgetLoadDelay>(host =>
            (host.anchorWidget, host.widgetPrefab) = (room.GameObject.AddComponent<UIAnchor>(), UIMailboxMessagesView.Prefab));
        return screen.GameObject;
    }
}

/// <summary>A badge for any button on a screen, which is there while some mail is unread.</summary>
public sealed class UIMailboxAttn : Component, IUIOverlayLoadable, IUnloadable
{
    public UIAnchor anchorAttn = null!;

    public static UIMailboxAttn On(Component button)
    {
        var anchor = Build.AttentionAnchor(button);
        anchor.poolObjectType = UIObjectPoolManager.ObjectType.AttentionStaticRound;
        return button.GameObject.AddComponent<UIMailboxAttn>(badge => badge.anchorAttn = anchor);
    }

    public void Load() => UIAttention.ShowOn(anchorAttn, MailboxManager.instance?.GetUnreadMessageCount() ?? 0);

    public void Unload() => anchorAttn.RemoveChild();

    public UIOverlayLoader.LoadEvent GetDefaultReloadEvent() => UIOverlayLoader.LoadEvent.OnFocus;
    public void OnOverlayLoad() => Load();
    public void OnOverlayReload() => Load();
    public void OnOverlayUnload() => Unload();

    protected override void OnEnabled()
    {
        MailboxManager.instance?.onUnreadCountChanged += Load;
        Load();
    }

    protected override void OnDisabled() => MailboxManager.instance?.onUnreadCountChanged -= Load;
}
