/*
 * Keeps a set of layers as 32 bits, where a layer's number is the position of its bit.
 */
namespace Orvane.Engine;

/// <summary>A choice of <see cref="Layer"/>s.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask All = new(uint.MaxValue);
    public static readonly LayerMask None = new(0);

    public static LayerMask Of(params ReadOnlySpan<Layer> layers)
    {
        uint bits = 0;
        // Layers 0 and 3 give 0b1001; repeats change nothing. Shift counts wrap at 32, so number
        // 32 would land on bit 0.
        foreach (var layer in layers)
            bits |= 1u << (int)layer;
        return new(bits);
    }

    public bool Has(Layer layer) => (Bits >> (int)layer & 1) != 0;

    public static LayerMask operator ~(LayerMask mask) => new(~mask.Bits);
}
