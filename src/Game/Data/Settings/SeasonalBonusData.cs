/*
 * Pairs a span of time with one multiplier per kind of reward, and keeps such spans as a list in a
 * data model. Multipliers start at 1, which changes nothing.
 */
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

    public SeasonalBonusData() { }

    public SeasonalBonusData(
        DateTimeOffset start, DateTimeOffset end, float shardsMul, float goldMul, float eventPointsMul, float arenaPointsMul, float eventCoinsMul)
    {
        (this.start, this.end, this.shardsMul, this.goldMul) = (start, end, shardsMul, goldMul);
        (this.eventPointsMul, this.arenaPointsMul, this.eventCoinsMul) = (eventPointsMul, arenaPointsMul, eventCoinsMul);
    }
}

public sealed class SeasonalBonusDataModel : StaticDataModel<List<SeasonalBonusData>>
{
    public override void Reset() => data = [];
    /// <summary>
    /// Adds one span where the base class would replace the whole record, so repeated calls after
    /// Reset build up the list. A value of another type throws InvalidCastException.
    /// </summary>
    public override void SetValue(object? value) => data.Add((SeasonalBonusData)value!);
}
