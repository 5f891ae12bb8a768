namespace Orvane.Engine;

/// <summary>How a graphic's pixels are worked out: a shader by its name and values for it.</summary>
public sealed class Material(string shader)
{
    public string Shader { get; } = shader;
}
