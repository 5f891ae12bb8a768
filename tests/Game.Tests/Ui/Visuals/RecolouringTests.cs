/*
 * Checks three things that change how graphics are drawn without being part of them: tint groups,
 * greyscale and material modifiers. The tests build small trees on the canvas from OnCanvas, which
 * destroys them afterwards, switch the effect or change its value, and read the resulting colour
 * or material back. Besides the effect itself they look at what must stay untouched, such as
 * excluded images, the colours from before and a shared material.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Game.Tests.Foundation;
using Orvane.UI;

namespace Orvane.Game.Tests.Ui;

[Collection(SharedState.Name)]
public class RecolouringTests : OnCanvas
{
    static readonly Color red = new(1, 0, 0), blue = new(0, 0, 1);

    [Fact]
    public void Groups_multiply_while_one_is_active_and_notice_new_children()
    {
        var outer = Add<UIColorTintGroup>(g => (g.recursive, g.tintColor) = (true, new(1, 0.5f, 1)));
        var inner = Add<UIColorTintGroup>(g => (g.recursive, g.tintColor) = (true, new(1, 1, 0)), outer);
        // Made outside the groups and moved in afterwards, so the groups have to notice the change
        // of parent.
        Add<Image>(under: Root).Transform.SetParent(inner.Transform);
        var tint = inner.GameObject.GetComponentInChildren<UIColorTint>()!;
        Assert.Equal(Color.White, tint.GetTintColor());
        // The inner group is never made active, yet its colour counts once the outer one is: (1,
        // 0.5, 1) times (1, 1, 0) gives (1, 0.5, 0). Disabling the outer group ends this although
        // its active stays true.
        outer.active = true;
        Assert.Equal(new(1, 0.5f, 0), tint.GetTintColor());
        outer.Enabled = false;
        Assert.Equal(Color.White, tint.GetTintColor());
    }

    [Fact]
    public void Grey_reaches_all_but_the_excluded_lasts_while_hidden_and_leaves_no_trace()
    {
        var card = Add<UIGrayscale>(g => g.recursive = true);
        Image picture = Add<Image>(under: card), price = Add<Image>(under: card);
        price.GameObject.AddComponent<UIGrayscaleExclude>();
        var name = Add<Label>(label => (label.Color, label.Gradient) = (red, new(red, blue)), card);
        card.active = true;
        // Switching on twice must not store the grey as the colour to return to.
        card.active = true;
        card.GameObject.SetActive(false);
        card.GameObject.SetActive(true);
        Assert.Equal(("UI/Grayscale", "UI/Default"), (picture.MaterialForRendering.Shader, price.MaterialForRendering.Shader));
        // Pure red turns into a grey of 0.299 and pure blue, the lower end of the gradient, into
        // 0.114.
        Assert.Equal((0.299f, 0.114f), (name.Color.g, name.Gradient!.BottomLeft.r));
        card.active = false;
        Assert.Equal((Material.Default, red, new TextGradient(red, blue)), (picture.MaterialForRendering, name.Color, name.Gradient));

        // A pooled card shows another hero next time.
        name.Color = blue;
        // Red was stored the first time. The colour has to be taken anew at this activation, or
        // Unload would bring red back over the blue.
        card.active = true;
        card.Unload();
        Assert.Equal(blue, name.Color);
    }

    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(0.5f, 5, 2)]
    [InlineData(1.5f, 10, 3)]
    public void A_blend_reaches_the_targets_of_its_own_copy_only(float blend, float power, int steps)
    {
        var shared = new Material("Sprites/Glow");
        var tile = Templates.Build(() =>
        {
            var root = GameObject.WithRect("Tile");
            // The list contains a property with an empty name, which must not disturb the others.
            // The blend is clamped to 0 to 1 and spread over each range: 0.5 gives 5 of 10, and
            // 1.5 of 3 steps is rounded to 2.
            var modifier = root.AddComponent<UIMaterialModifier>(m => m.properties = [new("_GlowPower", 0f, 10f), new("", 0f, 1f), new("_Steps", 0, 3)]);
            modifier.AddTarget(Add<Image>(under: modifier).GameObject.AddComponent<UIMaterialModifierTarget>(t => t.material = shared));
            return root;
        });
        UIMaterialModifier Copy() => tile.Copy(Root.Transform).GetComponent<UIMaterialModifier>()!;
        var (first, second) = (Copy(), Copy());
        static Material Drawn(UIMaterialModifier of) => of.targets[0].graphic!.MaterialForRendering;
        // The two copies get different values, so a material used by both would show up in one of
        // the readings. The shared material must keep its 1.
        first.GetProperty("_GlowPower")!.SetFloat(4);
        second.blend = blend;
        Assert.Equal((power, steps), (Drawn(second).GetFloat("_GlowPower"), Drawn(second).GetInt("_Steps")));
        Assert.Equal((4f, 1f), (Drawn(first).GetFloat("_GlowPower"), shared.GetFloat("_GlowPower")));
    }
}
