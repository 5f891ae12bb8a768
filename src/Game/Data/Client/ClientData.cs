namespace Orvane.Zarkona;

/// <summary>
/// One set of everything that can be tuned on the player's side. Players are divided among the sets that are on,
/// so that two ways can be compared.
/// </summary>
public partial class ClientData
{
    /// <summary>What screens open when a set has no link of its own. Whoever publishes the game fills them in.</summary>
    public const string DefaultForumLink = "", DefaultFacebookLink = "", DefaultInstagramLink = "", DefaultYoutubeLink = "", DefaultTwitterLink = "",
        DefaultCreditsLink = "", DefaultHelpLink = "";

    public ClientData() : this(false) { }

    public ClientData(bool isEnabled, string sceneNameMain = "main")
    {
        uuid = GetType().Name;
        this.isEnabled = isEnabled;
        this.sceneNameMain = sceneNameMain;
    }

    public bool IsNewsEnabled() => isNewsEnabledAndroid;
    public string GetSceneMain() => string.IsNullOrEmpty(sceneNameMain) ? "main" : sceneNameMain;
    public UI.UISafeArea.EdgeInsets GetScreenEdgeInsets() => default;

    /// <summary>
    /// This player's entry: the first up to <paramref name="minUid"/>, the last from <paramref name="maxUid"/> on
    /// (0 for no such bound), between them by number.
    /// </summary>
    public static T GetABTestValue<T>(T[] tArray, uint minUid = 0, uint maxUid = 0) =>
        maxUid != 0 && CurrentPlayer.uid >= maxUid ? tArray[^1] : CurrentPlayer.PickAbove(tArray, minUid);
}

/// <summary>The set for everybody while no other is on.</summary>
public sealed class ClientData_Default() : ClientData(true);
