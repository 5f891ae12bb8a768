using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>How a graphic's pixels are worked out: a shader by its name, and values for its properties.</summary>
[Shared]
public sealed class Material
{
    const string Main = "_MainTex", Tint = "_Color";

    record struct Property(Vector4 Number, Texture? Texture, Vector2 Offset, Vector2 Scale)
    {
        public static readonly Property Empty = new(default, null, Vector2.Zero, Vector2.One);
    }

    /// <summary>Shows pictures as they are. What has no material of its own shares this one.</summary>
    public static readonly Material Default = new("UI/Default");

    /// <summary>Adds its light to what is behind it.</summary>
    public static readonly Material Additive = new("UI/Overlay Additive");

    /// <summary>Leaves of what is there already only what is opaque in the new picture.</summary>
    internal static readonly Material KeepInside = new("UI/Default") { BlendMode = SKBlendMode.DstIn };

    readonly ShaderKind kind;
    readonly Dictionary<string, Property> properties;

    public Material(string shader)
    {
        kind = ShaderKind.Of(shader);
        BlendMode = kind.BlendMode;
        Name = shader;
        properties = new() { [Main] = Property.Empty, [Tint] = Property.Empty with { Number = Vector4.One } };
        foreach (var name in kind.Textures)
            properties[name] = Property.Empty;
        foreach (var name in kind.Numbers)
            properties[name] = Property.Empty with { Number = name == "_GlowOffset" ? Vector4.Zero : Vector4.One };
        foreach (var name in kind.Colors)
            properties[name] = Property.Empty with { Number = name == "_OverrideColor" ? Vector4.Zero : Vector4.One };
    }

    Material(Material source)
    {
        kind = source.kind;
        BlendMode = source.BlendMode;
        Name = source.Name;
        properties = new(source.properties);
        Color = source.Color;
    }

    public string Name { get; set; }

    public string Shader => kind.Name;

    /// <summary>Multiplied with whatever is drawn; also the property "_Color".</summary>
    public Color Color { get; private set; } = Color.White;

    internal SKBlendMode BlendMode { get; private init; }

    /// <summary>Another number whenever a property has changed.</summary>
    internal int Version { get; private set; }

    /// <summary>The same for properties that take another shader.</summary>
    internal int Look { get; private set; } = 1;

    /// <summary>Whether it can be drawn together with what has no material at all.</summary>
    internal bool IsPlain => kind.IsPlain && BlendMode == SKBlendMode.SrcOver && !IsMoved(properties[Main]);

    public Material Copy() => new(this);

    public bool HasProperty(string name) => properties.ContainsKey(name);

    public float GetFloat(string name) => Get(name).Number.X;

    public void SetFloat(string name, float value) => Set(name, Get(name) with { Number = new(value) });

    public int GetInt(string name) => (int)GetFloat(name);

    public void SetInt(string name, int value) => SetFloat(name, value);

    public Vector4 GetVector(string name) => Get(name).Number;

    public void SetVector(string name, Vector4 value) => Set(name, Get(name) with { Number = value });

    public Color GetColor(string name)
    {
        var value = Get(name).Number;
        return new(value.X, value.Y, value.Z, value.W);
    }

    public void SetColor(string name, Color value)
    {
        SetVector(name, new(value.r, value.g, value.b, value.a));
        if (name == Tint)
            Color = value;
    }

    public Texture? GetTexture(string name) => Get(name).Texture;

    public void SetTexture(string name, Texture? value) => Set(name, Get(name) with { Texture = value });

    public Vector2 GetTextureOffset(string name) => Get(name).Offset;

    /// <summary>Moves a texture by shares of its size; it repeats beyond its edges.</summary>
    public void SetTextureOffset(string name, Vector2 value) => Set(name, Get(name) with { Offset = value });

    public Vector2 GetTextureScale(string name) => Get(name).Scale;

    /// <summary>How often a texture fits into the picture.</summary>
    public void SetTextureScale(string name, Vector2 value) => Set(name, Get(name) with { Scale = value });

    public void CopyPropertiesFrom(Material source)
    {
        foreach (var (name, value) in source.properties)
            properties[name] = value;
        Color = source.Color;
        Look++;
        Version++;
    }

    /// <summary>What to draw triangles of this texture with; none when the texture's own shader will do.</summary>
    internal SKShader? MakeShader(TextureLevel? texture, TextureCache cache)
    {
        var main = properties[Main];
        if (kind.IsPlain)
            return texture != null && IsMoved(main) ? Moved(texture.Image, main, texture.Size) : null;
        var size = texture?.Size ?? Vector2.One;
        var uniforms = new SKRuntimeEffectUniforms(kind.Effect);
        foreach (var name in kind.Numbers)
            uniforms[name] = properties[name].Number.X;
        foreach (var name in kind.Colors)
        {
            var color = properties[name].Number;
            uniforms[name] = new[] { color.X, color.Y, color.Z, color.W };
        }
        List<SKShader> own = [];
        var children = new SKRuntimeEffectChildren(kind.Effect)
        {
            ["picture"] = texture == null ? Own(SKShader.CreateColor(SKColors.White))
                : IsMoved(main) ? Own(Moved(texture.Image, main, size)) : texture.Shader,
        };
        foreach (var name in kind.Textures)
        {
            var property = properties[name];
            children[name] = Own(property.Texture != null && cache.Get(property.Texture, 1) is { } level
                ? Moved(level.Image, property, size)
                : SKShader.CreateColor(SKColors.White));
        }
        var shader = kind.Effect.ToShader(uniforms, children);
        // It holds them itself.
        own.ForEach(static child => child.Dispose());
        return shader;

        SKShader Own(SKShader child)
        {
            own.Add(child);
            return child;
        }
    }

    /// <summary>A texture that lies over the whole of a picture of this size, less its offset and scale.</summary>
    static SKShader Moved(SKImage image, Property property, Vector2 size)
    {
        float x = size.X / image.Width / property.Scale.X, y = size.Y / image.Height / property.Scale.Y;
        // Offsets count from the lower left, Skia from the upper left.
        float left = -property.Offset.X / property.Scale.X, top = (property.Offset.Y + property.Scale.Y - 1) / property.Scale.Y;
        var tile = IsMoved(property) ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
        return image.ToShader(tile, tile, new SKSamplingOptions(SKFilterMode.Linear), new SKMatrix(x, 0, left * size.X, 0, y, top * size.Y, 0, 0, 1));
    }

    static bool IsMoved(Property property) => property.Offset != Vector2.Zero || property.Scale != Vector2.One;

    Property Get(string name) => properties.TryGetValue(name, out var value) ? value : Property.Empty;

    void Set(string name, Property value)
    {
        if (properties.TryGetValue(name, out var old) && old == value)
            return;
        properties[name] = value;
        Look += name == Tint ? 0 : 1;
        Version++;
    }
}
