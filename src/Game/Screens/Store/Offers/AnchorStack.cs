using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Templates that the server names, one below the other, each in an anchor from a pool.</summary>
static class AnchorStack
{
    public static UIObjectPool Pool(Component room)
    {
        var pool = Build.Pool(room, static () => GameObject.WithRect("Place").AddComponent<UIAnchor>());
        pool.useCanvasGroup = false;
        return pool;
    }

    /// <summary>Asks the template itself, before anything is made of it; 0 when it is of another kind.</summary>
    public static float Measure<T>(OrvAssetPrefab? prefab, Func<T, float> height) where T : Component
    {
        var template = prefab?.GetPrefab();
        float size = template?.GetComponent<T>() is { } part ? height(part) : 0;
        prefab?.Unload(template);
        return size;
    }

    /// <summary>None, and no room taken, when the template is of another kind.</summary>
    public static T? Put<T>(this UIObjectPool pool, OrvAssetPrefab? prefab, float top, float height) where T : Component
    {
        var anchor = pool.Get<UIAnchor>()!.Wide(1, height).Place(0, -top);
        anchor.SetPrefab(prefab);
        if (anchor.AddOrGetChild<T>() is { } made)
            return made.Fill();
        anchor.RemoveChild();
        pool.Release(anchor);
        return null;
    }

    public static void Clear(this UIObjectPool pool)
    {
        foreach (var anchor in pool.GetActiveObjects<UIAnchor>())
            anchor?.RemoveChild();
        pool.ReleaseAll();
    }
}
