using System.Globalization;
using Orvane.Engine;
using Orvane.Social;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane;

/// <summary>Marks the way to the Social page while the guild has lines, requests or mails that came after the player last looked.</summary>
public sealed class SocialNewAlertWatcher : NewAlertWatcher
{
    const string SeenKey = "SocialNewAlertWatcherLastCheckTime";

    // The preference is written and read as text, which would be waste five times a second.
    DateTimeOffset? seen;

    static GuildsSubManager? Guilds =>
        TaughtPlayer != null && GuildsSubManager.instance is { } guilds && guilds.IsInit() ? guilds : null;

    static bool IsOnPage => UIMainView.instance?.GetCurrentPageType() == UIMainView.Page.Social;

    public override int IsNew() => Guilds is not { } guilds || IsOnPage || UIMainView.IsPageInFocus(UIMainView.Page.Social) ? DoesNotApply
        : guilds.GetNumNewMessagesSince(seen ??= ReadSeen());

    public override void UpdateFiveFPS()
    {
        UpdateOnPage();
        // A badge that went with every new listing of the guild would blink.
        if (Guilds != null || IsOnPage)
            base.UpdateFiveFPS();
    }

    public void UpdateOnPage()
    {
        long now = ServerTimeSubManager.serverTimeUtc.ToUnixTimeSeconds() + 1;
        if (!IsOnPage || Guilds?.IsPlayerInGuild() != true || seen?.ToUnixTimeSeconds() == now)
            return;
        seen = DateTimeOffset.FromUnixTimeSeconds(now);
        Preferences.Shared.SetString(SeenKey, now.ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnOverlayFocus(UIOverlay focused) => UpdateOnPage();

    static DateTimeOffset ReadSeen() => long.TryParse(Preferences.Shared.GetString(SeenKey, ""), CultureInfo.InvariantCulture, out long seconds)
        && seconds >= 0 && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTimeOffset.FromUnixTimeSeconds(seconds) : ServerTimeSubManager.serverTimeUtc.AddYears(-1);
}
