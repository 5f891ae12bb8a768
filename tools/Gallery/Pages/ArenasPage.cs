/*
 * Shows one arena at a time and lets two arrows walk round the list in a ring. Show puts the
 * arenas on one canvas and the title, ribbon and arrows on another, in the Overlay layer. Turn
 * does each change: it copies the next arena, fades it in and destroys the one before. The arrows
 * and the first, delayed call share its state through the captured locals index and shown.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ArenasPage
{
    static readonly (string Place, string Name)[] arenas =
        [("field", "The Field"), ("steps", "Market Steps"), ("hats", "Harbour of Hats"), ("kitchens", "Copper Kitchens"), ("colosseum", "The Old Bowl")];

    [Scene("gallery/arenas"), Exhibit("Arenas", "Places where the stitches hold", "Nav_Events", Tone.Green)]
    static void Show()
    {
        Page.AddInput();
        var ground = GameObject.WithRect("Ground").AddComponent<Canvas>();
        var front = GameObject.WithRect("Front").AddComponent<Canvas>();
        front.SortingLayer = SortingLayer.Overlay;
        Build.TitleBar(front, "Arenas", Page.Leave);
        var ribbon = Build.Ribbon(front, Tone.Purple, "", 1000).At(0.5f, 0).Place(0, 260);
        var name = ribbon.GameObject.GetComponentInChildren<Label>()!;
        int index = 0;
        CanvasGroup? shown = null;

        void Turn(int by)
        {
            // Adding the length keeps the remainder from going negative: from 0, a step of -1
            // gives 4 % 5 = 4, and from 4, a step of 1 gives 10 % 5 = 0.
            index = (index + by + arenas.Length) % arenas.Length;
            var old = shown;
            var arena = Templates.Get($"arenas/{arenas[index].Place}/prefabs", "ArenaBackground")!.Copy(ground.Transform);
            shown = arena.AddComponent<CanvasGroup>();
            // The tween needs a local of its own, since shown moves on to another arena at the
            // next Turn.
            var fresh = shown;
            // The first arena has nothing to fade over, so it starts fully visible.
            fresh.Alpha = old is null ? 1 : 0;
            Tween.Value(arena, fresh.Alpha, 1, 0.35, a => fresh.Alpha = a).OnComplete(() => old?.GameObject.Destroy());
            name.Text = arenas[index].Name;
            Tween.Punch(ribbon.Transform, 0.06f, 0.4);
        }

        Build.SignButton(front, Tone.Gold, "Arrow_Left", () => Turn(-1), 170).At(0, 0.5f).Place(30, 0);
        Build.SignButton(front, Tone.Gold, "Arrow_Right", () => Turn(1), 170).At(1, 0.5f).Place(-30, 0);
        // A step of 0 keeps the index and so brings in the first arena.
        ribbon.Delay(0, () => Turn(0));
    }
}
