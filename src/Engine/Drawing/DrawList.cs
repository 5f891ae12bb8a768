using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Everything that can be seen, flat and in drawing order. Made anew from the tree only when something came, went
/// or took another place; a steady frame just walks it.
/// </summary>
static class DrawList
{
    sealed record Sheet(Canvas Canvas, int Number)
    {
        public readonly List<(Graphic Graphic, CanvasGroup? Group)> Graphics = [];
    }

    static readonly List<Sheet> sheets = [];
    static bool isStale = true;
    static int treeVersion = -1;

    public static void Changed() => isStale = true;

    public static void Draw(DrawContext context)
    {
        if (isStale || treeVersion != Transform.TreeVersion)
            Rebuild();
        foreach (var sheet in sheets)
            foreach (var (graphic, group) in sheet.Graphics)
            {
                float alpha = group?.EffectiveAlpha ?? 1;
                if (alpha <= 0)
                    continue;
                try
                {
                    context.Draw(graphic, alpha);
                }
                catch (Exception error)
                {
                    Log.Exception(error);
                }
            }
        context.Flush();
    }

    /// <summary>Adds everything that takes pointers at this point of the world, front-most first.</summary>
    public static void Raycast(Vector2 worldPoint, List<RaycastHit> into)
    {
        if (isStale || treeVersion != Transform.TreeVersion)
            Rebuild();
        for (int i = sheets.Count - 1; i >= 0; i--)
        {
            var sheet = sheets[i];
            if (!sheet.Canvas.TakesInput)
                continue;
            for (int j = sheet.Graphics.Count - 1; j >= 0; j--)
            {
                var (graphic, group) = sheet.Graphics[j];
                if (graphic.RaycastTarget && group is not { BlocksEffectively: false } && graphic.Hits(worldPoint))
                    into.Add(new(graphic.GameObject, graphic, worldPoint));
            }
        }
    }

    static void Rebuild()
    {
        isStale = false;
        treeVersion = Transform.TreeVersion;
        sheets.Clear();
        foreach (var root in Scenes.AllRoots())
            Visit(root, null, null);
        sheets.Sort(static (a, b) =>
        {
            int byLayer = a.Canvas.SortingLayer.CompareTo(b.Canvas.SortingLayer);
            int byOrder = byLayer != 0 ? byLayer : a.Canvas.SortingOrder.CompareTo(b.Canvas.SortingOrder);
            return byOrder != 0 ? byOrder : a.Number.CompareTo(b.Number);
        });
    }

    static void Visit(GameObject at, Sheet? sheet, CanvasGroup? group)
    {
        if (!at.IsActive)
            return;
        foreach (var component in at.Components)
        {
            if (!component.Enabled || component.IsDestroyed)
                continue;
            if (component is Canvas canvas && (sheet == null || canvas.OverrideSorting))
                sheets.Add(sheet = new(canvas, sheets.Count));
            else if (component is CanvasGroup own)
                (own.above, group) = (own.IgnoreParentGroups ? null : group, own);
        }
        if (sheet != null)
            foreach (var component in at.Components)
                if (component is Graphic { IsActiveAndEnabled: true } graphic)
                {
                    graphic.Canvas = sheet.Canvas;
                    sheet.Graphics.Add((graphic, group));
                }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
            Visit(children[i].GameObject, sheet, group);
    }
}
