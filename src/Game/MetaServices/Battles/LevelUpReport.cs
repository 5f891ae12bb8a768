namespace Orvane.Zarkona;

/// <summary>A hero of a draft has risen.</summary>
public sealed class LevelUpReport
{
    public string? unitId;
    public short originalLvl;
    public short newLvl;
}
