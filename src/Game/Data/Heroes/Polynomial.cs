namespace Orvane.Zarkona;

/// <summary>A power curve, from which tables of experience can be made.</summary>
public sealed class Polynomial(float flatBase, float coeff, float pow)
{
    public readonly float flatBase = flatBase, coeff = coeff, pow = pow;

    public float GetValue(float x) => coeff * MathF.Pow(x, pow) + flatBase;
}
