using System.Globalization;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Server;

/// <summary>The players' file was damaged or gone when the server started, and what was done about it.</summary>
/// <param name="CopyFrom">When the copy was made that took its place; none when everybody had to start anew.</param>
/// <param name="SetAside">Where the damaged file lies now; none when there was nothing left of it.</param>
public sealed record Recovery(DateTimeOffset? CopyFrom, string? SetAside)
{
    /// <summary>What to tell the player.</summary>
    public StringParamLoc Message => new(
        CopyFrom == null ? "Recovery/StartedAnew" : SetAside == null ? "Recovery/Lost" : "Recovery/Damaged",
        (object?[])[CopyFrom?.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture) ?? "", SetAside ?? ""]);
}
