using System.Numerics;

namespace Orvane.Engine;

/// <summary>One step of drawing a canvas: a graphic, or a mask that begins or ends.</summary>
readonly record struct DrawStep(Component Who, CanvasGroup? Group, Mask? Mask, IOrnament? Ornament, bool Ends = false);

/// <summary>
/// Everything that can be seen, flat and in drawing order. Made anew from the tree only when something came, went
/// or took another place; a steady frame just walks it.
/// </summary>
static class DrawList
{
    static readonly List<SortedComponent> sorted = [];
    static bool isStale = true;
    static int treeVersion = -1;

    public static void Changed() => isStale = true;

    /// <summary>Everything with a place of its own in the order, from back to front.</summary>
    public static List<SortedComponent> Sorted
    {
        get
        {
            if (isStale || treeVersion != Transform.TreeVersion)
                Rebuild();
            return sorted;
        }
    }

    /// <summary>Adds everything under a pixel of the screen that takes pointers, front-most first.</summary>
    public static void Raycast(Vector2 pixel, List<RaycastHit> into)
    {
        var cameras = Camera.All;
        if (cameras.Count == 0)
            Raycast(null, Stage.ScreenToWorld(pixel), into);
        for (int i = cameras.Count - 1; i >= 0; i--)
            Raycast(cameras[i], cameras[i].ScreenToWorld(pixel), into);
    }

    static void Raycast(Camera? camera, Vector2 worldPoint, List<RaycastHit> into)
    {
        var all = Sorted;
        for (int i = all.Count - 1; i >= 0; i--)
        {
            if (all[i] is not Canvas { TakesInput: true } canvas || camera != null && !camera.Sees(canvas))
                continue;
            for (int j = canvas.steps!.Count - 1; j >= 0; j--)
            {
                var (who, group, mask, _, _) = canvas.steps[j];
                if (who is Graphic { RaycastTarget: true, Canvas.LetsInputIn: true } graphic && group is not { BlocksEffectively: false }
                    && graphic.Transform.Flat.GetDeterminant() != 0 && graphic.Hits(worldPoint) && (mask is null || mask.Contains(worldPoint)))
                    into.Add(new(graphic.GameObject, graphic, worldPoint, camera));
            }
        }
    }

    static void Rebuild()
    {
        isStale = false;
        treeVersion = Transform.TreeVersion;
        sorted.Clear();
        foreach (var scene in Scenes.loaded)
            foreach (var root in scene.roots)
                Visit(root, null, null, null, null, null);
        foreach (var root in Scenes.survivors.roots)
            Visit(root, null, null, null, null, null);
        sorted.Sort(SortedComponent.Compare);
    }

    /// <param name="sheet">The nearest canvas with a place of its own in the order.</param>
    static void Visit(GameObject at, Canvas? sheet, Canvas? nearest, CanvasGroup? group, Mask? mask, IOrnament? ornament)
    {
        if (!at.IsActive)
            return;
        if (at.GetComponent<Canvas>() is { } canvas)
        {
            if (!canvas.Enabled)
                return;
            (canvas.above, nearest) = (nearest, canvas);
            if (sheet is null || canvas.OverrideSorting)
            {
                Add(sheet = canvas);
                (sheet.steps ??= []).Clear();
                mask = null;
            }
        }
        var outer = mask;
        foreach (var component in at.components)
        {
            if (!component.IsActiveAndEnabled)
                continue;
            if (component is CanvasGroup inner)
                (inner.above, group) = (inner.IgnoreParentGroups ? null : group, inner);
            else if (component is Mask cut && sheet is not null)
                (cut.above, mask) = (mask, cut);
            else if (component is IOrnament show)
                ornament = show;
            else if (component is Renderer renderer)
                Add(renderer);
        }
        if (mask != outer)
            sheet!.steps!.Add(new(mask!, group, outer, ornament));
        if (sheet is not null)
            foreach (var component in at.components)
                if (component is Graphic { IsActiveAndEnabled: true } graphic)
                {
                    graphic.Canvas = nearest;
                    sheet.steps!.Add(new(graphic, group, mask, ornament));
                }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
            Visit(children[i].GameObject, sheet, nearest, group, mask, ornament);
        if (mask != outer)
            sheet!.steps!.Add(new(mask!, group, outer, ornament, Ends: true));
    }

    static void Add(SortedComponent thing)
    {
        thing.number = sorted.Count;
        sorted.Add(thing);
    }
}
