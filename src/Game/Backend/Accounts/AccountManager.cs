/// <summary>Brings a player into the game: version check, account, player data and game data.</summary>
public sealed partial class AccountManager
{
    static string? bundleVersion_;

    /// <summary>The build's version.</summary>
    public static string bundleVersion => string.IsNullOrEmpty(bundleVersion_) ? bundleVersion_ = Orvane.BuildInfo.Get("build_version") : bundleVersion_;
}
