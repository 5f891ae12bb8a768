using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>How much experience each level asks for.</summary>
public sealed class GrowthCurveData
{
    const int MAX_LEVEL = 200;

    public string growthCurveID = nameof(GrowthCurveData);
    /// <summary>Needed within a level, from level 1 on.</summary>
    public int[]? xpPerLvl;
    /// <summary>Needed in all, from level 2 on.</summary>
    public int[] totalXpToNextLevel = [];

    public GrowthCurveData() { }

    /// <param name="curveValue">The experience that each level takes.</param>
    public GrowthCurveData(Polynomial curveValue)
    {
        totalXpToNextLevel = new int[MAX_LEVEL];
        for (int level = 1, total = 0; level <= MAX_LEVEL; level++)
            totalXpToNextLevel[level - 1] = total += (int)MathF.Floor(curveValue.GetValue(level));
    }

    public static GrowthCurveData? GetData(string? id) =>
        string.IsNullOrEmpty(id) ? null : StaticDataService.GetInstanceModel<GrowthCurveDataModel>()?.GetByID(id);

    public int GetMaxLvl() => (xpPerLvl ?? totalXpToNextLevel).Length;

    /// <summary>The experience at which a level starts.</summary>
    public int GetXP(int level) => level < 2 ? 0 : totalXpToNextLevel[Math.Min(level - 2, totalXpToNextLevel.Length - 1)];

    public int GetXPForThisLevel(int level)
    {
        if (level <= 0)
            return 0;
        if (level < xpPerLvl?.Length)
            return xpPerLvl[level - 1];
        Log.Error("GrowthCurveData Should not be using this function call");
        return 0;
    }

    /// <summary>One more than the level starts that <paramref name="xp"/> has passed, and never beyond the last level.</summary>
    public int GetLevelByXp(int xp)
    {
        int low = 0, high = totalXpToNextLevel.Length - 1;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (totalXpToNextLevel[middle] <= xp)
                low = middle + 1;
            else
                high = middle;
        }
        return low + 1;
    }
}

public sealed class GrowthCurveDataModel : StaticDataModel<List<GrowthCurveData>>
{
    protected override bool MultithreadNonBlocking => true;

    public override void Reset() => data = [];

    public override void SetValue(object? value) => data.Add((GrowthCurveData)value!);

    public GrowthCurveData? GetByID(string id) => data.Find(curve => curve.growthCurveID == id);
}
