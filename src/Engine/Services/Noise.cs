namespace Orvane.Engine;

/// <summary>Smooth chance: neighbouring points get similar values, which makes shakes and flickers look natural.</summary>
public static class Noise
{
    /// <summary>About 0 to 1, and 0.5 at whole numbers.</summary>
    public static float At(float x, float y)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float u = x - left, v = y - low;
        float a = float.Lerp(Slope(left, low, u, v), Slope(left + 1, low, u - 1, v), Soft(u));
        float b = float.Lerp(Slope(left, low + 1, u, v - 1), Slope(left + 1, low + 1, u - 1, v - 1), Soft(u));
        return 0.5f + float.Lerp(a, b, Soft(v)) * 0.7f;
    }

    static float Soft(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Slope(int x, int y, float dx, float dy)
    {
        uint hash = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77;
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6D;
        float angle = (hash >> 8) * (MathF.Tau / (1 << 24));
        return MathF.Cos(angle) * dx + MathF.Sin(angle) * dy;
    }
}
