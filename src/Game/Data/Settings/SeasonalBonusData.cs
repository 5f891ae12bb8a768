namespace Orvane.Zarkona;

/// <summary>A time in which everything pays more.</summary>
public sealed class SeasonalBonusData
{
    public DateTimeOffset start;
    public DateTimeOffset end;
    public float shardsMul = 1;
    public float goldMul = 1;
    public float eventPointsMul = 1;
    public float arenaPointsMul = 1;
    public float eventCoinsMul = 1;
}

public sealed class SeasonalBonusDataModel : StaticDataModel<List<SeasonalBonusData>>
{
    public override void Reset() => data = [];
    public override void SetValue(object? value) => data.Add((SeasonalBonusData)value!);
}
