namespace Orvane.Util;

/// <summary>The one switch for what is only meant for developers. It is off unless the game is started with ZARKONA_DEVELOPER=1.</summary>
public static class Developer
{
    public static bool IsOn { get; set; } = Environment.GetEnvironmentVariable("ZARKONA_DEVELOPER") == "1";
}
