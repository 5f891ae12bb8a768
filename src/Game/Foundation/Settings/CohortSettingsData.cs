/// <summary>Settings for the players whose numbers lie between two bounds, both of them included.</summary>
public class CohortSettingsData(uint minUid, uint maxUid) : Orvane.Zarkona.ABClientDataHelper.ICohortTestable
{
    public virtual uint minUid { get; } = minUid;
    public virtual uint maxUid { get; } = maxUid;

    public bool IsSupported(uint uid) => minUid <= uid && uid <= maxUid;
}
