using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>
/// The place that a battle is fought in. Its near layers sway before the far ones, which gives depth without anybody
/// noticing why.
/// </summary>
public sealed class ArenaBackground : Ornament
{
    const string Asset = "ArenaBackground";

    /// <summary>Each layer, how far it sways to either side, and how fast it drifts for good.</summary>
    public (Transform Layer, float Sway, float Drift)[] Layers { get; set; } = [];

    protected override void OnUpdate()
    {
        float time = (float)Clock;
        float x = MathF.Sin(time * 0.31f), y = MathF.Sin(time * 0.23f + 1);
        foreach (var (layer, sway, drift) in Layers)
            layer.LocalPosition = new(x * sway + MathF.Sin(time * 0.05f) * drift, y * sway * 0.4f, 0);
    }

    /// <summary>The template of the arena at this place, such as "field".</summary>
    public static OrvAssetPrefab Of(string place) => new($"arenas/{place}/prefabs", Asset);

    /// <summary>The name of its tune. The leagues are all fought in the Old Bowl, but the band changes with what is at stake.</summary>
    public static string? TuneOf(OrvAssetPrefab arena) => arena.prefabBundleName?.Split('/') is ["arenas", var place, ..]
        ? place switch
        {
            "league1" or "league2" or "league3" => "colosseum",
            "league4" or "league5" or "league6" => nameof(Music.Battle),
            "league7" => nameof(Music.Boss),
            _ => place,
        }
        : null;

    [Template("arenas/field/prefabs", Asset)] static GameObject Field() => Make("field", hasDrift: true);
    [Template("arenas/steps/prefabs", Asset)] static GameObject Steps() => Make("steps");
    [Template("arenas/hats/prefabs", Asset)] static GameObject Hats() => Make("hats", hasDrift: true);
    [Template("arenas/kitchens/prefabs", Asset)] static GameObject Kitchens() => Make("kitchens", hasDrift: true);
    [Template("arenas/laundry/prefabs", Asset)] static GameObject Laundry() => Make("laundry");
    [Template("arenas/roofs/prefabs", Asset)] static GameObject Roofs() => Make("roofs", hasDrift: true, hasTop: false);
    [Template("arenas/library/prefabs", Asset)] static GameObject Library() => Make("library", hasDrift: true);
    [Template("arenas/station/prefabs", Asset)] static GameObject Station() => Make("station", hasDrift: true);
    [Template("arenas/glasshouse/prefabs", Asset)] static GameObject Glasshouse() => Make("glasshouse");
    [Template("arenas/fair/prefabs", Asset)] static GameObject Fair() => Make("fair");
    [Template("arenas/hill/prefabs", Asset)] static GameObject Hill() => Make("hill", hasDrift: true, hasTop: false);
    [Template("arenas/colosseum/prefabs", Asset)] static GameObject Colosseum() => Make("colosseum");
    [Template("arenas/league1/prefabs", Asset)] static GameObject League1() => Make("league1");
    [Template("arenas/league2/prefabs", Asset)] static GameObject League2() => Make("league2");
    [Template("arenas/league3/prefabs", Asset)] static GameObject League3() => Make("league3");
    [Template("arenas/league4/prefabs", Asset)] static GameObject League4() => Make("league4");
    [Template("arenas/league5/prefabs", Asset)] static GameObject League5() => Make("league5");
    [Template("arenas/league6/prefabs", Asset)] static GameObject League6() => Make("league6");
    [Template("arenas/league7/prefabs", Asset)] static GameObject League7() => Make("league7");

    static GameObject Make(string place, bool hasDrift = false, bool hasTop = true)
    {
        var root = GameObject.WithRect(Asset).Rect.SetSize(10, 10);
        // A little larger than the stage, so that no edge shows when something sways or the camera shakes.
        root.LocalScale = new(1.05f);
        List<(Transform, float, float)> layers = [];
        // What is far away lies still, and is only drawn anew when something changes.
        Add("Sky", 0, 0);
        Add("Far", 0, 0);
        if (hasDrift)
            Add("Drift", 4, 160);
        if (hasTop)
            Add("Near_Top", 18, 0);
        Add("Near", 30, 0);
        root.GameObject.AddComponent<ArenaBackground>().Layers = [.. layers];
        return root.GameObject;

        void Add(string name, float sway, float drift)
        {
            var layer = Build.Picture(root, Look.Arena(place, name)).Place(0, 0);
            if (sway > 0)
                layers.Add((layer.Transform, sway, drift));
        }
    }
}
