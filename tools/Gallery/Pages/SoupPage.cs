using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Soup for everybody who fought: a first screen.</summary>
sealed class SoupDialog : UIOverlay<SoupDialog>
{
    Image pot = null!;
    UITextInt bowls = null!;

    // The game opens it with SoupDialog.Open(new("gallery", "Soup")).
    [Scene("gallery/soup"), Exhibit("Soup", "A first screen, built in a page of code", "Soup", Tone.Gold)]
    static void Show() => DialogsPage.ShowOverArena("Soup", new("gallery", "Soup"));

    // Runs once; the screen is a copy of what it makes. Without a height, the room stacks its parts.
    [Template("gallery", "Soup")]
    static GameObject Make()
    {
        var frame = Build.Dialog<SoupDialog>("Soup", "Good fight");
        var (screen, room) = (frame.Screen, frame.Room);
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 600);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1400);
        screen.pot = Build.Icon(stage, Look.Thing("Soup"), 480);
        screen.bowls = Build.Number(room, 0, Letters.Title, "Bowls: {0}").Counting();
        Build.Button(room, Tone.Gold, "Another bowl", screen.Serve, Sizes.Half, Sizes.Large);
        return screen.GameObject;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        bowls.value = 0;
    }

    void Serve()
    {
        bowls.value++;
        Tween.StopAll(pot.Transform);
        Tween.Punch(pot.Scaled(1).Transform, 0.12f, 0.5);
    }
}
