namespace Orvane.Zarkona;

/// <summary>A factor that may depend on the level.</summary>
public class StatMultiplier
{
    public float baseMul = 1;

    public virtual float GetMultiplier(int curLevel) => baseMul;
}

/// <summary>Rises evenly from the first level to the last.</summary>
public sealed class StatMultiplierCurve(float minMul, float maxMul, int maxLevel) : StatMultiplier
{
    public float minMul = minMul;
    public float maxMul = maxMul;
    public int maxLevel = maxLevel;

    public override float GetMultiplier(int curLevel) =>
        curLevel >= maxLevel ? maxMul
        : curLevel <= 1 ? minMul
        : minMul + (maxMul - minMul) / (maxLevel - 1) * (curLevel - 1);
}
