using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>How the screens of events and boards show what the server has named.</summary>
static class ServerFacts
{
    /// <summary>Shows a picture that a record of the server names, or nothing. A reference keeps count of what it has loaded, so each shows its own.</summary>
    public static void ShowCopyOf(this OrvAssetSpriteRenderer renderer, OrvAssetSprite? picture)
    {
        renderer.SetAndUpdateSprite(picture is null ? null : new OrvAssetSprite(picture));
        renderer.GameObject.SetActive(picture is not null);
    }

    /// <summary>Stops at 0, where it also stands without an end.</summary>
    public static void CountDownTo(this UITimer timer, DateTimeOffset? end) =>
        timer.SetTimeSpan(end - ServerTime.Now is { Ticks: > 0 } left ? left : TimeSpan.Zero);
}
