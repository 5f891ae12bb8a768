namespace Orvane;

/// <summary>
/// Who is signed in, for all that must not depend on the player data. The data manager keeps it current.
/// </summary>
public static class LocalPlayer
{
    /// <summary>None until a player's data is there.</summary>
    public static uint? uid { get; set; }
}
