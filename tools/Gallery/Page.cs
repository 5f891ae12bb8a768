using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>What all pages of the gallery share: ground, title, the way back, and a list of plates that arrive one after the other.</summary>
sealed class Page
{
    const float BarHeight = 190;

    int sections;

    public Page(string title, bool hasWayBack = true)
    {
        Canvas = GameObject.WithRect("Page").AddComponent<Canvas>();
        AddStage();
        Build.Backdrop(Canvas);
        List = Build.List(Canvas, BarHeight);
        Build.TitleBar(Canvas, title, hasWayBack ? Leave : null);
    }

    public Canvas Canvas { get; }

    public RectTransform List { get; }

    public Notices Notices { get; } = new();

    public RectTransform Section(string heading, float height, Tone tone = Tone.Dark)
    {
        var room = Build.Section(List, heading, height, tone);
        Arrive(room.Parent!);
        return room;
    }

    /// <summary>Lets something in the list grow into its place after those before it.</summary>
    public void Arrive(Component part) => part.Arriving(sections++);

    /// <summary>Opens a dialog that is built on the spot, and goes when it is closed.</summary>
    public static DialogFrame<UIOverlay> OpenDialog(string title, float height)
    {
        DialogFrame<UIOverlay> frame = null!;
        var top = Templates.Build(() => (frame = Build.Dialog<UIOverlay>(title, title, height)).Screen.GameObject);
        top.Transform.SetParent(UIUtil.mainCanvas!.Transform);
        (frame.Screen.destroyOnClose, frame.Screen.allowDuplicates) = (true, true);
        frame.Screen.Open();
        return frame;
    }

    /// <summary>A page as the game's own are: a quilt, a head, and the list between them, which is returned.</summary>
    public static RectTransform Sewn(string title, Quilting? colors = null, float spacing = Sizes.Gap)
    {
        var canvas = Quilt(colors);
        var list = Build.Scroller(canvas, Sizes.StatusHeight, 0, spacing, Sizes.Gap);
        Build.PageHead(canvas, title, Leave);
        return list;
    }

    public static Canvas Quilt(Quilting? colors = null)
    {
        var canvas = GameObject.WithRect("Page").AddComponent<Canvas>();
        AddStage();
        Build.Ground(canvas, colors);
        return canvas;
    }

    public static void Leave() => Scenes.Load("gallery");

    /// <summary>What the game's scenes share, as it is in the lobby. Screens can be opened from the first frame on.</summary>
    public static void AddStage(Action? begin = null)
    {
        var meta = UIStage.Build();
        FrameLoop.Post(() =>
        {
            if (meta == null)
                return;
            meta.gameStateManager.AssumeGameState(GameState.Main);
            ABTestManager.instance!.UpdateABSettings(1);
            begin?.Invoke();
        });
    }

    /// <summary>For scenes with cameras of their own.</summary>
    public static void AddInput() => new GameObject("Input").AddComponent<EventSystem>().GameObject.AddComponent<PointerInputModule>();
}

/// <summary>Says what was just done, in the game's own notices.</summary>
sealed class Notices
{
    public void Show(string text) => AutoPopupManager.instance!.AppendPopup(text, forceImmediate: true);
}
