/*
 * Draws debug labels, rising words and dots on a canvas of its own, which is built at first use.
 * While IsOn is false, the methods that add or set give null and draw nothing. The Add methods
 * make a new object on each call; the Set methods look one up by name in labels or points, and
 * change it or make it. CreateText and CreatePoint give new things the current color and their
 * timer. All state is static and is dropped at a restart.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Util;

/// <summary>
/// Words and marks over everything else, for those who work on the game. In a release build nothing is shown.
/// A negative duration keeps a thing until it is removed; those with a name are changed instead of added.
/// </summary>
public static class DebugUtil
{
    const float FloatingTime = 1.5f;

    /// <summary>Canvas units for each unit of a rise, and of a dot's radius.</summary>
    const float RiseUnit = 100, DotUnit = 10;

    /// <summary>
    /// An entry can outlast its object, so a lookup also has to test the value against null.
    /// </summary>
    static readonly Dictionary<string, GameObject> labels = [], points = [];
    static Canvas? canvas;
    static RectTransform? labelParent;
    static Color color = Color.White;

    /// <summary>
    /// Only the references are dropped; the next use builds a new canvas and list.
    /// </summary>
    static DebugUtil() => RestartHelper.AtEveryRestart(static () =>
    {
        labels.Clear();
        points.Clear();
        (canvas, labelParent, color) = (null, null, Color.White);
    });

    internal static bool IsOn { get; set; } = OrvDebug.isDebugBuild;

    /// <summary>For what is added from now on.</summary>
    public static void SetColor(Color newColor) => color = newColor;

    public static void ResetColor() => color = Color.White;

    /// <summary>A line in the list at the upper left.</summary>
    public static Label? AddLabel(string labelText, float duration = -1) => IsOn ? CreateText(LabelParent, labelText, duration) : null;

    public static Label? SetLabel(string labelName, string labelText, float duration = -1)
    {
        if (!IsOn)
            return null;
        // Made without a timer, because SetDestroyTime below handles new and known labels alike.
        // The color is taken only here, so a later SetColor does not change a label that is
        // already shown.
        if (!labels.TryGetValue(labelName, out var known) || known == null)
            labels[labelName] = known = CreateText(LabelParent, labelText, -1).GameObject;
        known.Name = labelName;
        SetDestroyTime(known, duration);
        var label = known.GetComponent<Label>()!;
        label.Text = labelText;
        return label;
    }

    public static bool RemoveLabel(string labelName) => Remove(labels, labelName);

    /// <summary>Words that rise from a point of the world and fade.</summary>
    public static Label? AddFloatingText(string text, float duration = FloatingTime, Vector3 spawnPos = default, float moveDist = 0.5f)
    {
        if (!IsOn)
            return null;
        // Unlike elsewhere, a negative duration does not mean forever here: the rise and the fade
        // need an end.
        if (duration < 0)
            duration = FloatingTime;
        var label = CreateText(Canvas, text, duration);
        (label.Style, label.FontSize, label.Alignment) = (Look.Title, 60, TextAlignment.MiddleCenter);
        label.Transform.Position = spawnPos with { Z = 0 };
        // The default distance of 0.5 is a rise of 50 canvas units.
        Tween.Move(label.Transform, label.Transform.Position + new Vector3(0, moveDist * RiseUnit, 0), duration).Ease(Ease.OutQuart);
        // The fade fills the last third: with 1.5 seconds it waits for 1 second and fades for 0.5,
        // ending when the label's time is up.
        Tween.Fade(label, 0, duration / 3).Ease(Ease.Linear).After(duration * 2 / 3);
        OrvDebug.Log(text);
        return label;
    }

    /// <summary>A dot at a point of the world.</summary>
    public static GameObject? AddPoint(Vector3 position, float radius = 1, float duration = -1) => IsOn ? CreatePoint(position, radius, duration) : null;

    public static GameObject? SetPoint(string pointName, Vector3 position, float radius = 1, float duration = -1)
    {
        if (!IsOn)
            return null;
        // The radius counts only when the dot is made; a known dot is moved but keeps its size.
        if (!points.TryGetValue(pointName, out var point) || point == null)
            points[pointName] = point = CreatePoint(position, radius, -1);
        point.Name = pointName;
        point.Transform.Position = position;
        SetDestroyTime(point, duration);
        return point;
    }

    public static bool RemovePoint(string pointName) => Remove(points, pointName);

    static Canvas Canvas
    {
        get
        {
            if (canvas != null)
                return canvas;
            var top = GameObject.WithRect("_DebugCanvas");
            Scenes.Keep(top);
            // The highest sorting order puts it above other canvases of its layer, and taking no
            // input leaves touches to the game below.
            return canvas = top.AddComponent<Canvas>(c => (c.SortingLayer, c.SortingOrder, c.TakesInput) = (SortingLayer.OrvDebug, int.MaxValue, false));
        }
    }

    static RectTransform LabelParent
    {
        // Asking for the list also builds the canvas if there is none yet. The background takes
        // its size from the labels in it.
        get
        {
            if (labelParent != null)
                return labelParent;
            var ground = GameObject.WithRect("Labels", Canvas.Transform).AddComponent<Image>();
            ground.Color = new(0.2f, 0.2f, 0.2f, 0.75f);
            var column = ground.GameObject.AddComponent<VerticalGroup>();
            (column.Padding, column.ControlChildWidth, column.ControlChildHeight) = (new(16, 16, 8, 8), true, true);
            var fitter = ground.GameObject.AddComponent<SizeFitter>();
            (fitter.Horizontal, fitter.Vertical) = (SizeFit.Preferred, SizeFit.Preferred);
            return labelParent = ground.At(0, 1).GameObject.Rect;
        }
    }

    static Label CreateText(Component parent, string text, float duration)
    {
        var label = Build.Body(parent, text, 900, 40);
        (label.Wrap, label.Color, label.Alignment) = (false, color, TextAlignment.MiddleLeft);
        label.Size(label.PreferredWidth, 48);
        SetDestroyTime(label.GameObject, duration);
        return label;
    }

    static GameObject CreatePoint(Vector3 position, float radius, float duration)
    {
        // The picture's size is a diameter: radius 1 gives 1 * 10 * 2 = 20 canvas units.
        var dot = Build.Picture(Canvas, Look.Effect("Dot"), radius * DotUnit * 2);
        dot.Color = color;
        dot.Transform.Position = position;
        SetDestroyTime(dot.GameObject, duration);
        return dot.GameObject;
    }

    /// <summary>The first time that was set holds.</summary>
    static void SetDestroyTime(GameObject thing, float time)
    {
        // Zero sets a timer too; only a negative time sets none. A label set again and again with
        // 2 seconds still goes 2 seconds after the first call, while one first set with -1 can get
        // its timer later.
        if (time >= 0 && thing.GetComponent<DestroyObject>() is null)
            thing.AddComponent<DestroyObject>(timer => (timer.objectToDestroy, timer.delay) = (thing, time));
    }

    /// <summary>
    /// True means that the name was known, even if its object is already gone; the null test then
    /// skips the destroying.
    /// </summary>
    static bool Remove(Dictionary<string, GameObject> known, string name)
    {
        if (!known.Remove(name, out var thing))
            return false;
        if (thing != null)
            thing.Destroy();
        return true;
    }
}
