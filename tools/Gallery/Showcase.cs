using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Gallery;

/// <summary>Every scene, and every template on an empty stage, by name.</summary>
static class Showcase
{
    /// <summary>The scene that shows the template last asked for.</summary>
    public const string Exhibit = "exhibit";

    /// <summary>Scenes by their own name, templates as bundle/asset.</summary>
    public static List<string> Names =>
        [.. Scenes.Known.Order(), .. Templates.Known.Select(t => $"{t.Bundle}/{t.Asset}").Order()];

    /// <summary>The scene of this name, or one that shows the template. That is also found by its asset's name alone.</summary>
    public static string? Find(string name)
    {
        if (Scenes.Known.Contains(name))
            return name;
        foreach (var (bundle, asset) in Templates.Known)
            if (name.Equals(asset, StringComparison.OrdinalIgnoreCase) || name.Equals($"{bundle}/{asset}", StringComparison.OrdinalIgnoreCase))
            {
                Scenes.Register(Exhibit, () => Show(bundle, asset));
                return Exhibit;
            }
        return null;
    }

    /// <summary>Dialogs and pages open over an arena, for a player who has something to see there.</summary>
    static void Show(string bundle, string asset)
    {
        var template = Templates.Get(bundle, asset)!;
        if (template.GetComponent<UIOverlay>() != null)
        {
            DialogsPage.ShowOverArena(asset, new(bundle, asset));
            // The message that there is no server would cover a screen that asks one as it opens.
            PopupMessageManager.instance!.GameObject.DestroyNow();
            SamplePlayer.Join();
            return;
        }
        Page.AddInput();
        var canvas = GameObject.WithRect("Canvas").AddComponent<Canvas>();
        var ground = GameObject.WithRect("Ground", canvas.Transform);
        ground.Rect.Fill();
        ground.AddComponent<Image>().Color = Color.Hex(0x3A2A6B);
        var copy = template.Copy(template.Transform is RectTransform && template.GetComponent<Canvas>() == null ? canvas.Transform : null);
        copy.SetActive(true);
    }
}
