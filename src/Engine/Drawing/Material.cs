using SkiaSharp;

namespace Orvane.Engine;

/// <summary>How a graphic's pixels are worked out: a shader by its name and values for it.</summary>
public sealed class Material(string shader)
{
    /// <summary>Leaves of what is there already only what is opaque in the new picture.</summary>
    internal static readonly Material KeepInside = new("UI/Default") { BlendMode = SKBlendMode.DstIn };

    public string Shader { get; } = shader;

    internal SKBlendMode BlendMode { get; private init; } = SKBlendMode.SrcOver;

    internal SKShader? ShaderFor(TextureLevel? texture) => null;
}
