using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.UI;

/// <summary>
/// What every scene of the game, the gallery and the tests share: cameras, canvases, input, the screen stack with its
/// dimmer and wipe, the status bar, messages, notices and the pools. Scenes bring no cameras or input of their own.
/// </summary>
public static class UIStage
{
    /// <summary>Orders within <see cref="SortingLayer.Foreground"/>, which lies over all screens. Alerts lie one layer higher.</summary>
    public const int StatusBarOrder = -300, NoticeOrder = -200, InputBlockerOrder = 500;

    /// <summary>Makes it in the active scene, under the meta manager's object; the game keeps that for the whole run.</summary>
    /// <param name="addServices">Adds further components to that object before any of them wakes.</param>
    public static MetaManager Build(Action<MetaManager>? addServices = null)
    {
        var root = new GameObject("MetaManager") { Tag = "MetaManager" };
        root.SetActive(false);
        var meta = root.AddComponent<MetaManager>();
        root.AddComponent<DataManager>();
        root.AddComponent<ABTestManager>();
        root.AddComponent<UIOverlayManager>();
        root.AddComponent<Zarkona.MetaTutorialManager>();
        var ui = meta.metaUiManager = root.AddComponent<MetaUIManager>();
        AddCameras(ui);
        ui.eventSystem = new GameObject("Input", root.Transform).AddComponent<EventSystem>();
        ui.eventSystem.GameObject.AddComponent<SelectiveInputModule>();
        ui.eventSystem.GameObject.AddComponent<EscapeKey>();

        // On the main camera, so that what lies on it is blurred behind a dialog; overlays choose their own.
        Sheet(ui, "MainCanvas", SortingLayer.Default, 0, isInFront: false).GameObject.Tag = "MainCanvas";
        ui.foregroundCanvas = Sheet(ui, "ForegroundCanvas", SortingLayer.ForegroundVFX, 1000);
        ui.foregroundCanvas.GameObject.Tag = "ForegroundCanvas";
        meta.overlayController = AddScreenStack(ui);
        AddStatusBar(meta);
        Sheet(ui, "Messages", SortingLayer.Overlay, 0).GameObject.AddComponent<PopupMessageManager>();
        var notices = Sheet(ui, "Notices", SortingLayer.Foreground, NoticeOrder).GameObject;
        notices.AddComponent<AutoPopupManager>().popupParent = notices.Rect;
        root.AddComponent<LootGainManager>().lootGainSender = Zarkona.Kit.Build.LootSender(ui.foregroundCanvas);
        UIData.AddTo(GameObject.WithRect("LootPools", root.Transform));
        UIUtil.AddFloatingTextPools(ui.foregroundCanvas);
        GameObject.WithRect("Pools", root.Transform).AddComponent<UIObjectPoolManager>();
        addServices?.Invoke(meta);
        root.SetActive(true);
        return meta;
    }

    /// <summary>A canvas as large as the stage, under the meta manager's object.</summary>
    /// <param name="isInFront">With the screens, where nothing blurs it.</param>
    public static Canvas Sheet(MetaUIManager ui, string name, SortingLayer layer, int order, bool isInFront = true)
    {
        var canvas = GameObject.WithRect(name, ui.Transform).AddComponent<Canvas>();
        (canvas.SortingLayer, canvas.SortingOrder) = (layer, order);
        if (isInFront)
            (canvas.WorldCamera, canvas.GameObject.Layer) = (ui.metaCamera, Layer.UI);
        return canvas;
    }

    static void AddCameras(MetaUIManager ui)
    {
        var main = Add("Main Camera", 0, LayerMask.Of(Layer.Default, Layer.Decorations, Layer.GameContent, Layer.Cutscenes));
        CameraShake.AddTo(main).GameObject.Tag = "MainCamera";
        ui.metaCamera = Add("Meta Camera", 10, LayerMask.Of(Layer.UI, Layer.Notifications));
        ui.overlayCamera = Add("Overlay Camera", 20, LayerMask.Of(Layer.Overlays, Layer.Debug));
        var wipe = Add("Wipe Camera", 30, LayerMask.None);
        wipe.Enabled = false;
        ui.screenWipe = wipe.GameObject.AddComponent<ScreenWipe>(made => made.wipeCamera = wipe);

        Camera Add(string name, int depth, LayerMask layers) =>
            new GameObject(name, ui.Transform).AddComponent<Camera>(camera => (camera.Depth, camera.Layers) = (depth, layers));
    }

    static UIOverlayController AddScreenStack(MetaUIManager ui)
    {
        var veil = Sheet(ui, "Dimmer", SortingLayer.Overlay, 0).GameObject;
        veil.AddComponent<Image>().Color = Look.Veil;
        veil.AddComponent<Button>();
        veil.AddComponent<SecondTapGuard>();
        var dimmer = veil.AddComponent<UIWidget>(widget => (widget.displayOnAwake, widget.easeTime, widget.easeOutTime) = (false, 0.15f, 0.15f));
        var blocker = Sheet(ui, "InputBlocker", SortingLayer.Foreground, InputBlockerOrder).GameObject;
        blocker.AddComponent<InputCatcher>();

        var controller = new GameObject("Overlays", ui.Transform).AddComponent<UIOverlayController>();
        controller.overlayView = controller.GameObject.AddComponent<UIOverlayView>(view =>
            (view.overlayManager, view.screenWipe, view.dimmer, view.inputBlocker) = (controller, ui.screenWipe, dimmer, blocker));
        return controller;
    }

    static void AddStatusBar(MetaManager meta)
    {
        var bar = Sheet(meta.metaUiManager!, "PlayerStatus", SortingLayer.Foreground, StatusBarOrder).GameObject;
        meta.playerStatusOverlay = bar.AddComponent<UIWidget>(widget => widget.displayOnAwake = false);
        meta.uiPlayerStatus = bar.AddComponent<UIPlayerStatus>(status => status.statusElements = [Zarkona.Kit.Build.StatusBar(bar.Rect)]);
    }
}
