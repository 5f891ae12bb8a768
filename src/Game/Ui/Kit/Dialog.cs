/*
 * Builds a modal plate and runs its life. Open hangs a dimmed layer over the parent, puts plate,
 * ribbon, content and close button on it and fades it in; the caller fills Content. Close locks
 * the input, shrinks the plate, fades everything and destroys the object when the fade ends.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A plate over everything else, which waits for an answer. It grows out of the middle and takes itself away when closed.</summary>
public sealed class Dialog : Component
{
    CanvasGroup group = null!;
    bool isClosing;

    /// <summary>Room for whatever it asks.</summary>
    public RectTransform Content { get; private set; } = null!;

    public static Dialog Open(Component parent, string title, float width, float height)
    {
        var root = Build.Group(parent, "Dialog").Fill();
        var group = root.GameObject.AddComponent<CanvasGroup>();
        var dimmer = root.GameObject.AddComponent<Image>();
        dimmer.Color = Look.Ink.WithAlpha(0.72f);
        var plate = Build.Panel(root, Tone.Light, width, height);
        Build.Ribbon(plate, Tone.Purple, title, Math.Min(width - 60, 1000)).At(0.5f, 1).Place(0, 62);
        var content = Build.Group(plate, "Content").Fill(60, 60, 60, 110);
        // Made before the button, which needs its Close.
        var dialog = root.GameObject.AddComponent<Dialog>(d => (d.group, d.Content) = (group, content));
        Build.SignButton(plate, Tone.Red, "Close", dialog.Close, 116).At(1, 1).Place(34, 34);
        AudioMixer.Shared.Play("SFX/UI/PanelOpen");
        Tween.Value(root, 0, 1, 0.15, a => group.Alpha = a);
        plate.Arriving(from: 0.6f);
        return dialog;
    }

    public void Close()
    {
        // A second call during the 0.14 seconds of closing would start the sound and the tweens
        // again.
        if (isClosing)
            return;
        isClosing = true;
        group.Interactable = false;
        AudioMixer.Shared.Play("SFX/UI/PanelClose");
        // Content's parent is the plate, so the dimmer only fades and keeps its size.
        Tween.Scale(Content.Parent!, 0.8f, 0.14).Ease(Ease.InBack);
        Tween.Value(this, 1, 0, 0.14, a => group.Alpha = a).OnComplete(GameObject.Destroy);
    }
}
