using Orvane.Engine;

namespace Orvane.Zarkona.Gallery;

/// <summary>Every scene, and every template on an empty stage, by name.</summary>
static class Showcase
{
    /// <summary>Scenes by their own name, templates as bundle/asset.</summary>
    public static List<string> Names =>
        [.. Scenes.Known.Order(), .. Templates.Known.Select(t => $"{t.Bundle}/{t.Asset}").Order()];

    /// <summary>Shows one in place of all that is there. A template is also found by its asset's name alone.</summary>
    public static bool Open(string name)
    {
        if (Scenes.Known.Contains(name))
            return Scenes.Load(name) != null;
        foreach (var (bundle, asset) in Templates.Known)
            if (name.Equals(asset, StringComparison.OrdinalIgnoreCase) || name.Equals($"{bundle}/{asset}", StringComparison.OrdinalIgnoreCase))
            {
                Scenes.Register("exhibit", () => Build(bundle, asset));
                return Scenes.Load("exhibit") != null;
            }
        return false;
    }

    static void Build(string bundle, string asset)
    {
        new GameObject("Input").AddComponent<EventSystem>().GameObject.AddComponent<PointerInputModule>();
        var canvas = GameObject.WithRect("Canvas").AddComponent<Canvas>();
        var ground = GameObject.WithRect("Ground", canvas.Transform);
        ground.Rect.Fill();
        ground.AddComponent<Image>().Color = Color.Hex(0x3A2A6B);
        var template = Templates.Get(bundle, asset)!;
        var copy = template.Copy(template.Transform is RectTransform && template.GetComponent<Canvas>() == null ? canvas.Transform : null);
        copy.SetActive(true);
    }
}
