using System.Collections.Concurrent;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// The shaders that materials can name. All begin with the picture's own pixels, colours multiplied with alpha;
/// a few lines then change them. Most pictures need none of this and are drawn without it.
/// </summary>
sealed class ShaderKind
{
    const string Mask = "c *= mix(1, _AlphaTexR.eval(p).r * _AlphaVal, _Blend);";
    const string Mask2 = Mask + " c *= _AlphaTexR2.eval(p).r;";
    const string Gray = "c.rgb = half3(dot(c.rgb, half3(0.299, 0.587, 0.114)));";

    /// <summary>Asked by the thread that draws, and by those that rehearse for it.</summary>
    static readonly ConcurrentDictionary<string, ShaderKind> known = [];

    readonly string code;
    readonly Lazy<SKRuntimeEffect> effect;

    static ShaderKind()
    {
        Add("UI/Default", "");
        Add("UI/DefaultETC1", "");
        Add("Sprites/Default", "");
        Add("UI/Grayscale", Gray);
        foreach (var family in new[] { "UI", "Sprites" })
        {
            Add($"{family}/AlphaMask", Mask);
            Add($"{family}/AlphaMask 2", Mask2);
        }
        Add("UI/SoftAlphaMask", Mask);
        Add("UI Extensions/SoftMaskShader", Mask);
        Add("UI/Grayscale + AlphaMask", Gray + Mask);
        Add("UI/Grayscale + AlphaMask 2", Gray + Mask2);
        Add("UI/Overlay Additive", "", SKBlendMode.Plus);
        Add("UI/Overlay Additive Mask", Mask, SKBlendMode.Plus);
        // As opaque as the colour is, it takes the place of the picture's own colours.
        Add("UI/OverrideColor", "c.rgb = mix(c.rgb, _OverrideColor.rgb * c.a, _OverrideColor.a);");
        // Light from a second picture, only where the first one is.
        Add("Sprites/Glow", """
            c *= _TintColor;
            half4 glow = _GlowTex.eval(p + float2(_GlowOffset)) * _GlowTexColor;
            c.rgb = min(half3(c.a), c.rgb * _GlowPower + glow.rgb * _GlowTexStrength * c.a);
            """);
    }

    ShaderKind(string name, string code, SKBlendMode blendMode)
    {
        Name = name;
        this.code = code;
        effect = new(Compile);
        BlendMode = blendMode;
        Textures = Used("_AlphaTexR", "_AlphaTexR2", "_GlowTex");
        Colors = Used("_OverrideColor", "_TintColor", "_GlowTexColor");
        Numbers = Used("_AlphaVal", "_Blend", "_GlowPower", "_GlowTexStrength", "_GlowOffset");
    }

    public string Name { get; }

    public SKBlendMode BlendMode { get; }

    public string[] Textures { get; }

    public string[] Colors { get; }

    public string[] Numbers { get; }

    /// <summary>Whether it shows the picture as it is.</summary>
    public bool IsPlain => code.Length == 0;

    public SKRuntimeEffect Effect => effect.Value;

    /// <summary>The plain one stands in for names that nobody knows.</summary>
    public static ShaderKind Of(string name)
    {
        if (known.TryGetValue(name, out var kind))
            return kind;
        WrongName.Report("shader", name);
        return known[name] = new(name, "", SKBlendMode.SrcOver);
    }

    static void Add(string name, string code, SKBlendMode blendMode = SKBlendMode.SrcOver) => known[name] = new(name, code, blendMode);

    string[] Used(params string[] names) => [.. names.Where(n => System.Text.RegularExpressions.Regex.IsMatch(code, $@"\b{n}\b"))];

    SKRuntimeEffect Compile()
    {
        var source = $$"""
            uniform shader picture;
            {{string.Concat(Textures.Select(n => $"uniform shader {n};\n"))}}
            {{string.Concat(Colors.Select(n => $"uniform half4 {n};\n"))}}
            {{string.Concat(Numbers.Select(n => $"uniform half {n};\n"))}}
            half4 main(float2 p) { half4 c = picture.eval(p); {{code}} return c; }
            """;
        return SKRuntimeEffect.CreateShader(source, out var errors) ?? throw new InvalidOperationException($"Shader {Name}: {errors}");
    }
}
