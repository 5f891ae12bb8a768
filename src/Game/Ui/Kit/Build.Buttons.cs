using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// Buttons: each sinks, sounds and springs back. In a template, pass a method of a component of that template,
/// or nothing and let the screen listen to <see cref="UIButton.onClick"/>.
/// </summary>
public static partial class Build
{
    /// <summary>Lets anything be pressed, and answer like a button.</summary>
    public static T OnPress<T>(this T part, Action pressed) where T : Component
    {
        part.Pressable().onClick.Add(pressed);
        return part;
    }

    /// <summary>The button of anything; what has none becomes one.</summary>
    public static UIButton Pressable(this Component part)
    {
        if (part.GetComponent<UIButton>() is { } known)
            return known;
        (part.GetComponent<Graphic>() ?? part.GameObject.AddComponent<InputCatcher>()).RaycastTarget = true;
        part.GameObject.AddComponent<PressMotion>();
        return part.GameObject.AddComponent<UIButton>();
    }

    public static UIButton Button(Component parent, Tone tone, StringParamLoc text, Action? pressed = null, float width = Sizes.Third,
        float height = Sizes.Regular)
    {
        var button = Face(parent, tone, pressed, width, height);
        button.buttonText = Title(button, text, Letters.On(height)).Fill(28, height * 0.12f, 28, height * 0.03f);
        return button;
    }

    /// <summary>An icon and a word or a price; <see cref="GoodsOn"/> finds them again.</summary>
    public static UIButton IconButton(Component parent, Tone tone, Goods goods, Action? pressed = null, float width = Sizes.Third, float height = Sizes.Regular,
        Color? color = null)
    {
        var button = Face(parent, tone, pressed, width, height);
        // The rim of large letters would reach the icon.
        float spacing = height >= Sizes.Large ? Sizes.Gap : 0;
        var both = Amount(button, goods, Letters.On(height), color, width - 40 - spacing).Place(0, height * 0.045f);
        (button.buttonText, both.Spacing) = (both.Label, spacing);
        both.Fit();
        return button;
    }

    public static UIButton PriceButton(Component parent, Goods price, Action? pressed = null, float width = Sizes.Quarter, float height = Sizes.Small,
        bool isTooDear = false) => IconButton(parent, Tone.Green, price, pressed, width, height).TooDear(isTooDear).Guarded();

    /// <summary>A deed, and after it what it costs.</summary>
    public static UIButton DeedButton(Component parent, Tone tone, StringParamLoc deed, Goods price, Action? pressed = null, float width = Sizes.Half,
        float height = Sizes.Large)
    {
        var button = Face(parent, tone, pressed, width, height).Guarded();
        var line = Group(button, "Line").Fill(28, height * 0.08f, 28, 0).Abreast(Sizes.Gap);
        var cost = Chip(line, price, height >= Sizes.Large ? Letters.Heading : Letters.Label, maxWidth: width * 0.45f);
        button.buttonText = Title(line, deed, Letters.On(height), width * 0.55f - 56 - Sizes.Gap);
        cost.Transform.SetAsLastSibling();
        return button;
    }

    /// <summary>A small square button with a sign on it, such as "Plus", "Info" or "Arrow_Left".</summary>
    public static UIButton SignButton(Component parent, Tone tone, string sign, Action? pressed = null, float size = Sizes.Small)
    {
        var button = Dress(Picture(parent, Look.Piece($"RoundButton_{tone}"), size), tone, pressed);
        Picture(button, Look.Piece(sign.StartsWith("Arrow_") ? sign : $"Sign_{sign}"), size * 0.62f).Place(0, size * 0.04f);
        return button;
    }

    public static UIButton InfoButton(Component parent, Action? pressed = null) => SignButton(parent, Tone.Blue, "Info", pressed, Sizes.Info);

    /// <summary>For a button that spends something: no double tap gets through to it. Those that the kit gives a price are guarded already.</summary>
    public static UIButton Guarded(this UIButton button)
    {
        button.GameObject.GetOrAddComponent<SecondTapGuard>();
        return button;
    }

    /// <summary>The price or the icon and word on a button.</summary>
    public static GoodsLabel GoodsOn(this UIButton button) => button.GameObject.GetComponentInChildren<GoodsLabel>(includeInactive: true)!;

    /// <summary>Gives one of the kit's buttons another colour, in all its states.</summary>
    public static UIButton Toned(this UIButton button, Tone tone)
    {
        var face = button.buttonImage!;
        string shape = face.Sprite?.Name.StartsWith("Round") == true ? "RoundButton" : "Button", piece = $"{shape}_{tone}";
        button.Sprites = new(Look.Piece(piece), null, Look.Piece(piece + "_Pressed"), Look.Piece($"{shape}_{Tone.Grey}"));
        face.Sprite = button.Interactable ? button.Sprites.Value.Normal : button.Sprites.Value.Disabled;
        return button;
    }

    /// <summary>What is too dear turns grey with a red price, and can still be pressed: it leads to the missing goods.</summary>
    public static UIButton TooDear(this UIButton button, bool isTooDear, Tone otherwise = Tone.Green)
    {
        button.GoodsOn().Label.Color = isTooDear ? Look.Short : Color.White;
        return button.Toned(isTooDear ? Tone.Grey : otherwise);
    }

    static UIButton Face(Component parent, Tone tone, Action? pressed, float width, float height)
    {
        var face = Picture(parent, Look.Piece($"Button_{tone}"), width, height);
        face.BorderScale = Math.Min(1.2f, height / 172);
        return Dress(face, tone, pressed);
    }

    static UIButton Dress(Image face, Tone tone, Action? pressed)
    {
        var button = face.Named("Button").Pressable();
        button.TargetGraphic = button.buttonImage = face;
        if (pressed != null)
            button.onClick.Add(pressed);
        return button.Toned(tone);
    }
}
