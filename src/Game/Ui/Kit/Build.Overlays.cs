using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>A dialog on paper. Its content goes into <paramref name="Room"/>.</summary>
public sealed record DialogFrame<T>(T Screen, RectTransform Room, Plate Paper, Image Ribbon, LocalizedLabel Title, UIButton Close);

/// <summary>A page over the whole screen. <paramref name="Room"/> is all below its head.</summary>
public sealed record PageFrame<T>(T Screen, RectTransform Room, PageHead Head);

/// <summary>The frames of screens. A template makes one, fills its room, and returns the screen's object.</summary>
public static partial class Build
{
    const float DialogPadding = (Sizes.DialogWidth - Sizes.DialogRoom) / 2, UnderRibbon = 110, OverHem = 60;

    /// <summary>A screen with nothing on it yet, which fades in and out over a dimmed and blurred ground.</summary>
    /// <param name="name">Its id too: the controller keeps one screen for each.</param>
    public static T Overlay<T>(string name) where T : UIOverlay, new()
    {
        var top = GameObject.WithRect(name);
        top.Rect.Fill();
        top.AddComponent<Canvas>().SortingLayer = SortingLayer.Overlay;
        var widget = typeof(T).IsAssignableTo(typeof(UIOverlayDialog)) ? top.AddComponent<UIDialog>() : top.AddComponent<UIWidget>();
        (widget.displayOnAwake, widget.easeTime, widget.easeOutTime) = (false, 0.12f, PopMotion.LeavingTime);
        return top.AddComponent<T>(screen => screen.id = name);
    }

    /// <summary>
    /// Sewn paper under a ribbon. Its close button, the escape key and a tap beside it close it. A screen that is a
    /// <see cref="UIOverlayDialog"/> gets its <see cref="UIDialog"/>, and from <see cref="Answers"/> its buttons.
    /// </summary>
    /// <param name="height">Of the paper; 0 stacks what is in the room from the top down, and is as high as that needs.</param>
    public static DialogFrame<T> Dialog<T>(string name, StringParamLoc title, float height = 0) where T : UIOverlay, new()
    {
        var screen = Overlay<T>(name).Sounding();
        screen.closeOnBackgroundClick = true;
        var paper = Patch(screen, Tone.Light, Sizes.DialogWidth, height).Named("Paper").Popping(screen.widget);
        screen.paper = paper.GameObject.Rect;
        var room = Group(paper, "Room").Fill(DialogPadding, OverHem, DialogPadding, UnderRibbon);
        var ribbon = Ribbon(paper, Tone.Purple, title, 1000).At(0.5f, 1).Place(0, 62);
        var close = SignButton(paper, Tone.Red, "Close").At(1, 1).Place(34, 34).Named("Close");
        if (height <= 0)
            Stack(paper, room);
        var label = ribbon.GameObject.GetComponentInChildren<LocalizedLabel>()!;
        screen.ClosedBy(close).GetComponent<UIDialog>()?.title = label;
        return new(screen, room, paper, ribbon, label, close);
    }

    /// <summary>A quilt with a head and the way back. It hides what lies below, and comes and goes behind a short wipe.</summary>
    public static PageFrame<T> Page<T>(string name, StringParamLoc title, Quilting? colors = null, float titleWidth = PageTitleWidth)
        where T : UIOverlay, new()
    {
        var screen = Overlay<T>(name);
        (screen.isFullScreen, screen.blackWipeIn, screen.dimBackground, screen.blurPreviousLayer) = (true, true, false, false);
        screen.widget.easeTime = screen.widget.easeOutTime = -1;
        Ground(screen, colors).RaycastTarget = true;
        var room = Group(screen, "Room").Fill(0, 0, 0, Sizes.StatusHeight);
        var head = PageHead(screen, title, titleWidth: titleWidth);
        return new(screen.ClosedBy(head.Back), room, head);
    }

    /// <summary>For menus and tooltips: it floats over screen and status bar and changes neither, and the screen can still be touched.</summary>
    public static T Floating<T>(this T screen) where T : UIOverlay
    {
        screen.isVolatile = screen.ignoreStatusDisplay = screen.forceEnableRaycastBehind = screen.isOverrideSortLayer = true;
        screen.dimBackground = screen.blurPreviousLayer = screen.isBlockedByLoad = false;
        screen.canvas!.SortingLayer = SortingLayer.Foreground;
        return screen;
    }

    /// <summary>The row at the foot of a question: no at the left, yes at the right.</summary>
    /// <param name="price">What yes costs, if anything.</param>
    public static RectTransform Answers<T>(this DialogFrame<T> frame, StringParamLoc yes, StringParamLoc? no = null, Goods? price = null, Tone tone = Tone.Gold)
        where T : UIOverlayDialog
    {
        const float yesWidth = Sizes.DialogRoom - Sizes.Third - Sizes.Gap;
        var row = Group(frame.Room, "Answers").SetSize(Sizes.DialogRoom, Sizes.Large).FromBottom(Sizes.Large / 2 + 8).Abreast(Sizes.Gap);
        var dialog = frame.Screen.dialog;
        dialog.rejectButton = no is { } refusal ? Button(row, Tone.Blue, refusal).Named("Reject") : null;
        dialog.acceptButton = price is { } cost ? DeedButton(row, tone, yes, cost, width: yesWidth) : Button(row, tone, yes, null, yesWidth, Sizes.Large);
        (dialog.acceptButtonText, dialog.rejectButtonText) = (dialog.acceptButton.Named("Accept").buttonText, dialog.rejectButton?.buttonText);
        return row;
    }

    /// <summary>Makes a button the screen's way out, for the escape key too.</summary>
    public static T ClosedBy<T>(this T screen, Button button) where T : UIOverlay
    {
        screen.closeButton = button;
        if (screen is UIOverlayDialog question)
            question.dialog.closeButton = button;
        else
            button.Clicked.Add(screen.Close);
        return screen;
    }

    /// <summary>Lets a part grow into view with its widget, and shrink away with it.</summary>
    public static T Popping<T>(this T part, UIWidget widget, float from = 0.6f) where T : Component
    {
        var motion = part.GameObject.AddComponent<PopMotion>(made => made.From = from);
        widget.onDisplay.Add(motion.Arrive);
        widget.onHide.Add(motion.Leave);
        return part;
    }

    static T Sounding<T>(this T screen) where T : UIOverlay
    {
        screen.onOpen.Add(static _ => AudioManagerMeta.PlaySFX(SFX.PanelOpen));
        screen.onClose.Add(static _ => AudioManagerMeta.PlaySFX(SFX.PanelClose));
        return screen;
    }

    static void Stack(Plate paper, RectTransform room)
    {
        foreach (var trimming in paper.Transform.Children)
            if (trimming != room)
                trimming.GameObject.AddComponent<LayoutElement>().IgnoreLayout = true;
        paper.GameObject.AddComponent<VerticalGroup>(around =>
            (around.Padding, around.ControlChildWidth, around.ControlChildHeight, around.ForceExpandWidth) =
            (new(DialogPadding, DialogPadding, UnderRibbon + Sizes.Gap, OverHem + 8), true, true, true));
        paper.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        room.Stacked(Sizes.Margin, ChildAlignment.UpperCenter);
    }
}
