using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Soup for everybody who fought: a first screen.</summary>
static class SoupPage
{
    static readonly AnimatorController simmering = Simmering();

    [Scene("gallery/soup"), Exhibit("Soup", "A first screen, built in a page of code", "Soup", Tone.Gold)]
    static void Show()
    {
        Page.AddInput();
        var canvas = GameObject.WithRect("Soup").AddComponent<Canvas>();
        Build.Backdrop(canvas, top: 0xF0904A, bottom: 0x7A2A3D);

        // Hung on the middle of the screen, in units: a phone is about 1,540 wide.
        var plate = Build.Panel(canvas, Tone.Cream, 1240, 1360).Place(0, -60);
        plate.Arriving(from: 0.4f);
        Build.Ribbon(plate, Tone.Red, "Good fight", 960).At(0.5f, 1).Place(0, 60);
        Build.Particles(plate, Festive.Smoke(Color.Hex(0xC9B8A8))).Place(0, 330);
        var pot = Build.Picture(plate, Look.Thing("Soup"), 620).Place(0, 170);
        pot.GameObject.AddComponent<Animator>().Controller = simmering;

        var bowls = Build.Counter(plate, Look.Thing("Soup"), 0, width: 520).Place(0, -260);
        Build.Button(plate, Tone.Gold, "Another bowl", () =>
        {
            bowls.Value++;
            Tween.Punch(pot.Transform, 0.12f, 0.5);
        }, 820, 220).At(0.5f, 0).Place(0, 80);
        Build.TitleBar(canvas, "Soup", Page.Leave);
    }

    // Clips move what lies below their animator; "" is the object itself.
    static AnimatorController Simmering()
    {
        var controller = new AnimatorController();
        controller.Base.State("Simmering", new Clip(1.4f)
            .Move("", AnimatedProperty.Angle, Curve.Through(0, -2, 0.7f, 2, 1.4f, -2)).Loop());
        return controller;
    }
}
