/*
 * Shows camera effects on an arena with five heroes while the controls stay still. Two cameras
 * share the work: the world camera draws each layer except UI, and the front camera, at depth 10,
 * draws UI alone. The controls on the sheet act on the world camera, through its shaker, its
 * properties or Wipe, so the effects don't reach the sheet.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class CamerasPage
{
    [Scene("gallery/cameras"), Exhibit("Cameras", "Shake, zoom, blur, and wipe the view", "News", Tone.Blue)]
    static void Show()
    {
        Page.AddInput();
        var view = new GameObject("World Camera").AddComponent<Camera>();
        view.Layers = ~LayerMask.Of(Layer.UI);
        var shaker = CameraShake.AddTo(view);
        var world = GameObject.WithRect("World").AddComponent<Canvas>();
        Templates.Get("arenas/field/prefabs", "ArenaBackground")!.Copy(world.Transform);
        string[] heroes = ["Hero_Omomo", "Hero_Birch", "Hero_Vaella", "Hero_Ilyana", "Hero_Josie"];
        for (int i = 0; i < heroes.Length; i++)
            Build.Picture(world, Look.Hero(heroes[i], "1"), 420).Place((i - 2) * 280, 120 + i % 2 * 160);

        var front = new GameObject("Front Camera").AddComponent<Camera>();
        (front.Depth, front.Layers) = (10, LayerMask.Of(Layer.UI));
        var sheet = GameObject.WithRect("Sheet").AddComponent<Canvas>();
        (sheet.SortingLayer, sheet.WorldCamera, sheet.GameObject.Layer) = (SortingLayer.Overlay, front, Layer.UI);
        Build.TitleBar(sheet, "Cameras", Page.Leave);
        var plate = Build.Panel(sheet, Tone.Dark, 1440, 760).At(0.5f, 0).Place(0, 48);
        string[] strengths = ["A nudge", "A blow", "An elephant"];
        for (int i = 0; i < strengths.Length; i++)
        {
            // Grows with the square of i: 0.4, 1 and 2.8. It is declared inside the loop so that
            // each button keeps its own strength.
            float strength = 0.4f + i * i * 0.6f;
            Build.Button(plate, (Tone)(i * 2 % 5), strengths[i], () => shaker.PlayShakeByStrength(strength), 430, 160).At(0, 1).Place(45 + i * 455, -50);
        }
        Build.Title(plate, "Zoom", 56).At(0, 1).Place(50, -260);
        // The size without zoom; the slider takes off up to 60 percent, so a share of 1 leaves 0.4
        // of it.
        float half = Stage.Size.Y / 2;
        Build.Slider(plate, 0, share => view.OrthographicSize = half * (1 - share * 0.6f), 980).At(1, 1).Place(-50, -262);
        Build.Title(plate, "Turn", 56).At(0, 1).Place(50, -390);
        // The middle of the slider is upright, and its ends give -8 and 8.
        Build.Slider(plate, 0.5f, share => view.Transform.LocalAngle = (share - 0.5f) * 16, 980).At(1, 1).Place(-50, -392);
        Build.Checkbox(plate, "Blur", false, isOn => view.Blur = isOn, 400).At(0, 0).Place(50, 70);
        Build.Button(plate, Tone.Grey, "To black and back", () => Wipe(view, Color.Black), 430, 150).At(1, 0).Place(-500, 46);
        Build.Button(plate, Tone.Gold, "Flash", () => Wipe(view, Color.White), 430, 150).At(1, 0).Place(-45, 46);
    }

    /// <summary>
    /// Runs t evenly from 0 to 2 and folds it into an alpha that rises and falls: 0.5 gives 0.5, 1
    /// covers the view, 1.5 gives 0.5 again and 2 clears it.
    /// </summary>
    static void Wipe(Camera view, Color color) =>
        Tween.Value(view, 0, 2, color == Color.White ? 0.4 : 1.2, t => view.Overlay = color.WithAlpha(t < 1 ? t : 2 - t)).Ease(Ease.Linear);
}
