using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The place that a battle is fought in. Its near layers sway before the far ones, which gives depth without anybody
/// noticing why.
/// </summary>
public sealed class ArenaBackground : Component
{
    const string Asset = "ArenaBackground";

    /// <summary>Each layer, how far it sways to either side, and how fast it drifts for good.</summary>
    public (Transform Layer, float Sway, float Drift)[] Layers { get; set; } = [];

    protected override void OnUpdate()
    {
        float time = (float)Time.Now;
        float x = MathF.Sin(time * 0.31f), y = MathF.Sin(time * 0.23f + 1);
        foreach (var (layer, sway, drift) in Layers)
            layer.LocalPosition = new(x * sway + MathF.Sin(time * 0.05f) * drift, y * sway * 0.4f, 0);
    }

    [Template("arenas/field/prefabs", Asset)]
    static GameObject Field() => Make("field");

    [Template("arenas/steps/prefabs", Asset)]
    static GameObject Steps() => Make("steps", hasDrift: false);

    [Template("arenas/hats/prefabs", Asset)]
    static GameObject Hats() => Make("hats");

    [Template("arenas/kitchens/prefabs", Asset)]
    static GameObject Kitchens() => Make("kitchens");

    [Template("arenas/colosseum/prefabs", Asset)]
    static GameObject OldBowl() => Make("colosseum", hasDrift: false);

    static GameObject Make(string place, bool hasDrift = true)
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
