/*
 * Puts a hero's figure, a tile and the combo words on one page, each in a section with buttons
 * that set it in motion. Show copies each thing from its template, then hands the animators of the
 * hero and the tile to Strings together with the parameter names to offer. Strings lays out one
 * button for each name. The combo words are driven without Strings: their button calls
 * DisplayCombo with a counter that both callbacks share.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.View;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

static class AnimatorsPage
{
    [Scene("gallery/animators"), Exhibit("Animators", "Pull the strings of heroes, tiles and banners", "Draft", Tone.Red)]
    static void Show()
    {
        var page = new Page("Animators");

        var stage = page.Section("A hero's figure", 570, Tone.Purple);
        var hero = Templates.Get("matchcombat/prefabs", "UnitView")!.Copy(stage).GetComponent<View.UnitView>()!;
        hero.Place(-450, 50).Transform.LocalScale = new(1.2f, 1.2f, 1);
        hero.unitImage.GetComponent<Image>()!.Show(Look.Hero("Hero_Catalina", "1"));
        Strings(stage, hero.unitAnim_!, 10, 210, "Attack", "OnAbilityCast", "OnHitStart", "OnHitEnd", "Death", "Revive", "IsStealth", "TeamSide");

        var board = page.Section("A tile", 570);
        var tile = Templates.Get("matchboard/tiles/prefabs", "TileView")!.Copy(board);
        tile.Rect.Place(-450, 0);
        Templates.Get(TileTemplates.Bundle, "BasicTile_R")!.Copy(tile.GetComponent<TileView>()!.viewTransform);
        tile.Transform.LocalScale = new(1.8f, 1.8f, 1);
        Strings(board, tile.GetComponent<Animator>()!, 10, 210, "IsPointerDown", "Highlight_IsOn",
            "Highlight_LeftRight", "Highlight_DownUp", "Spring_DownUp", "Spring", "Pop");

        var words = page.Section("Words", 560, Tone.Blue);
        var combo = Templates.Get("matchcombat/prefabs", "ComboView")!.Copy(words).GetComponent<ComboView>()!.Place(0, 110);
        // Both callbacks raise this one local before they use it, so the page opens with a combo
        // of 2 and the presses go on with 3, 4 and so forth.
        int count = 1;
        words.Delay(0, () => combo.DisplayCombo(++count));
        Build.Button(words, Tone.Gold, "Combo", () => combo.DisplayCombo(++count), 310, 140).At(0, 0).Place(10, 0);
    }

    /// <summary>A button for each parameter: triggers fire, switches and numbers go on to their next value.</summary>
    static void Strings(Component parent, Animator animator, float x, float y, params ReadOnlySpan<string> parameters)
    {
        // Even indexes go left and odd ones right, two to a row: with x 10 and y 210, the fourth
        // name (i = 3) lands at 458, 68.
        for (int i = 0; i < parameters.Length; i++)
        {
            var name = parameters[i];
            // First throws when the controller has no parameter of this name, so a misspelt name
            // stops the page from being built.
            var type = animator.Controller!.Parameters.First(p => p.Name == name).Type;
            // Read from the animator only here; from then on each button counts on from its own
            // captured copy.
            float value = animator.GetFloat(name);
            Button button = null!;
            button = Build.Button(parent, type switch { AnimatorParameter.Trigger => Tone.Gold, AnimatorParameter.Bool => Tone.Blue, _ => Tone.Green },
                name, () =>
            {
                if (type == AnimatorParameter.Trigger)
                {
                    animator.SetTrigger(name);
                    return;
                }
                // A switch flips between 0 and 1, while a number goes round 0, 1, -1 and back to
                // 0.
                value = type == AnimatorParameter.Bool ? 1 - value : value >= 1 ? -1 : value + 1;
                animator.SetBool(name, value > 0);
                animator.SetFloat(name, value);
                button.GameObject.GetComponentInChildren<Label>()!.Text = $"{name} {value}";
            }, 430, 128).Place(x + i % 2 * 448, y - i / 2 * 142);
        }
    }
}
