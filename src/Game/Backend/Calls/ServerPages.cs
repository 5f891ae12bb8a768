using Orvane.Zarkona.Localize;

namespace Orvane;

/// <summary>The addresses of the pages to read: those that the tunables name, else the server's own, in the player's language.</summary>
public static class ServerPages
{
    public static string Help => Or(ABTestManager.Current.helpLink, "help");

    public static string UpdateHelp => Or(ABTestManager.Current.helpMeUpdateLink, "help");

    public static string Credits => Or(ABTestManager.Current.creditsLink, "credits");

    static string Or(string? link, string page) => !string.IsNullOrEmpty(link) ? link
        : $"{OrvRestAPI.backendWeightedPaths.GetBackendUrl(true, null, false).TrimEnd('/')}/{page}.html?language={LocalizationTable.CurrentLanguageCode}";
}
