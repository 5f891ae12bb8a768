using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>Makes elements, shows and hides them, and finds the two canvases that everybody knows.</summary>
public static partial class UIUtil
{
    public static Material DEFAULT_MATERIAL => Material.Default;

    /// <summary>Searched for at every use.</summary>
    public static Canvas? mainCanvas => CanvasTagged("MainCanvas");

    public static Canvas? foregroundCanvas => MetaUIManager.instance?.foregroundCanvas ?? CanvasTagged("ForegroundCanvas");

    /// <summary>A copy of the template under a parent, by default the main canvas; a root goes to the top of the current state's scene.</summary>
    public static GameObject CreateUI(GameObject template, Transform? parent = null, bool isRoot = false)
    {
        if (!isRoot)
            return template.Copy(parent != null ? parent : mainCanvas?.Transform);
        return template.Copy(template.GetComponent<GameStateDoNotReparent>() == null ? GameStateManager.GetSceneRootObject()?.Transform : null);
    }

    public static T CreateUI<T>(T template, Transform? parent = null, bool isRoot = false) where T : Component =>
        CreateUI(template.GameObject, parent, isRoot).GetComponent<T>()!;

    /// <summary>Stretches an element between two points of the world.</summary>
    public static void MatchRectTransformToBounds(RectTransform? element, Vector2 topRight, Vector2 bottomLeft, Camera? camera = null)
    {
        if (element == null)
            throw new ArgumentException("Invalid RectTransform");
        var size = element.ToLocal(new(topRight, 0)) - element.ToLocal(new(bottomLeft, 0));
        element.SetSize(size.X, size.Y).Position = new(bottomLeft + (topRight - bottomLeft) * element.Pivot, 0);
    }

    public static Vector2 GetRectTransformWorldSize(RectTransform element, Canvas? canvas = null, Camera? camera = null)
    {
        if (UIExtensions.OrNearest(canvas, element) is { } on)
            return new(on.CanvasToWorldDistance(element.Size.X, camera), on.CanvasToWorldDistance(element.Size.Y, camera));
        Log.Error("Canvas is null", element);
        return default;
    }

    public static void SetUIDestroyWithGameObject(GameObject ui, GameObject? target) => CommonUtil.DestroyObjectWithTarget(ui, target);

    /// <summary>Shows or hides any element; it gets a widget for that when it has none.</summary>
    public static UIWidget SetDisplay(GameObject element, bool isDisplayed, float? easeTime = null)
    {
        var widget = element.GetOrAddComponent<UIWidget>();
        if (easeTime is { } seconds)
            (isDisplayed ? ref widget.easeTime : ref widget.easeOutTime) = seconds;
        widget.SetDisplay(isDisplayed);
        return widget;
    }

    public static FollowRectTransform SetFollowObject(RectTransform element, RectTransform? target)
    {
        var follower = element.GameObject.GetOrAddComponent<FollowRectTransform>();
        follower.target = target;
        return follower;
    }

    /// <summary>No keyboard ever covers the window.</summary>
    public static int GetKeyboardHeight(bool includeInput) => 0;

    public static int GetRelativeKeyboardHeight(RectTransform element, bool includeInput) =>
        (int)(GetKeyboardHeight(includeInput) * element.Size.Y / Stage.ScreenSize.Y);

    static Canvas? CanvasTagged(string tag)
    {
        var found = ListPool<GameObject>.Get();
        Scenes.FindByTag(tag, found);
        var canvas = found.Count > 0 ? found[0].GetComponent<Canvas>() : null;
        ListPool<GameObject>.Release(found);
        return canvas;
    }
}
