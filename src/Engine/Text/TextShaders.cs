/*
 * Builds gradient shaders for letters whose base line lies at y 0. Gradients that only run
 * downwards share linear shaders through a table; others get a shader of their own from a small
 * program, which TextPainter keeps with the piece until its colour changes. TextPainter passes
 * opaque colours and fades through the paint, so fading makes no new shaders.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>Gradients for letters.</summary>
static class TextShaders
{
    /// <summary>
    /// With a top of -40 and a bottom of 0, y -10 gives a share of 0.75; descenders below 0 clamp
    /// to the bottom colours. Skia expects premultiplied colour, hence the last product.
    /// </summary>
    const string Corners = """
        uniform float4 place;
        uniform half4 topLeft, topRight, bottomLeft, bottomRight;
        half4 main(float2 at) {
            half2 share = half2(saturate((at - place.xy) / (place.zw - place.xy)));
            half4 color = mix(mix(topLeft, topRight, share.x), mix(bottomLeft, bottomRight, share.x), share.y);
            return half4(color.rgb * color.a, color.a);
        }
        """;

    static readonly Lazy<SKRuntimeEffect> corners = new(() => SKRuntimeEffect.CreateShader(Corners, out _));

    const int MostKept = 256;

    /// <summary>Numbers change often, but nearly always in one look: they share it.</summary>
    static readonly ConcurrentDictionary<(TextGradient, Color, float), SKShader> vertical = [];

    /// <summary>The place reaches from the top of the capitals down to the base line.</summary>
    public static SKShader Create(TextGradient gradient, Color color, SKRect place)
    {
        if (gradient.IsVertical)
        {
            // Dropped shaders are not disposed, since pieces may still hold them.
            if (vertical.Count > MostKept)
                vertical.Clear();
            // Left and right don't change a vertical gradient, so the key leaves them out.
            return vertical.GetOrAdd((gradient, color, place.Top), static look =>
                SKShader.CreateLinearGradient(new(0, look.Item3), SKPoint.Empty, [look.Item1.TopLeft * look.Item2, look.Item1.BottomLeft * look.Item2],
                    null, null, SKShaderTileMode.Clamp));
        }
        var uniforms = new SKRuntimeEffectUniforms(corners.Value)
        {
            ["place"] = new[] { place.Left, place.Top, place.Right, place.Bottom },
            ["topLeft"] = Parts(gradient.TopLeft * color),
            ["topRight"] = Parts(gradient.TopRight * color),
            ["bottomLeft"] = Parts(gradient.BottomLeft * color),
            ["bottomRight"] = Parts(gradient.BottomRight * color),
        };
        return corners.Value.ToShader(uniforms);
    }

    static float[] Parts(Color color) => [color.r, color.g, color.b, color.a];
}
