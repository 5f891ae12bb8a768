using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The place that a battle is fought in. Its layers sway against each other, the near ones more, which gives depth
/// without anybody noticing why.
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
    static GameObject Field() => Build("field");

    [Template("arenas/steps/prefabs", Asset)]
    static GameObject Steps() => Build("steps");

    [Template("arenas/hats/prefabs", Asset)]
    static GameObject Hats() => Build("hats");

    [Template("arenas/kitchens/prefabs", Asset)]
    static GameObject Kitchens() => Build("kitchens");

    [Template("arenas/colosseum/prefabs", Asset)]
    static GameObject OldBowl() => Build("colosseum");

    static GameObject Build(string place)
    {
        var root = new GameObject(Asset);
        // A little larger than the stage, so that no edge shows when it sways or the camera shakes.
        root.Transform.LocalScale = new(1.05f);
        List<(Transform, float, float)> layers = [];
        Add("Sky", 0, 0);
        Add("Drift", 4, 160);
        Add("Far", 8, 0);
        Add("Near_Top", 20, 0);
        Add("Near", 30, 0);
        root.AddComponent<ArenaBackground>().Layers = [.. layers];
        return root;

        void Add(string name, float sway, float drift)
        {
            if (Bundles.GetSprite($"arenas/{place}/textures.hd", name) is not { } sprite)
                return;
            var layer = new GameObject(name, root.Transform).AddComponent<SpriteRenderer>();
            layer.Sprite = sprite;
            layer.SortingLayer = SortingLayer.Background;
            layers.Add((layer.Transform, sway, drift));
        }
    }
}
