/*
 * Defines what an ad source must offer and fulfils it with a full-screen poster. PosterNetwork
 * opens the overlay, and Prepare gives it an advertiser, the caller's callback and a clock at
 * zero. OnUpdate runs the clock and closes the poster when time is up; closing it, or destroying
 * it while the game still runs, leads to End, which reports the result. The field ended is set
 * only while a caller waits, and that keeps the answer to one.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Ads;

public enum ShowResult { Failed = 0, Skipped = 1, Finished = 2 }

/// <summary>Where ads come from.</summary>
public interface IAdNetwork
{
    bool IsReady { get; }

    /// <summary>Answers once, at once or later.</summary>
    void Show(Action<ShowResult> ended);
}

/// <summary>The only ads that there are: the neighbourhood's own posters, in turn.</summary>
public sealed class PosterNetwork : IAdNetwork
{
    int shown;

    public bool IsReady => UIOverlayController.instance != null;

    public void Show(Action<ShowResult> ended)
    {
        // The count moves inside the callback, so only a poster that is prepared takes its turn.
        if (UIOverlayManager.Open<AdPoster>(AdPoster.Prefab, poster => poster.Prepare(shown++, ended)) == null)
            ended(ShowResult.Failed);
    }
}

/// <summary>A poster over the whole screen. It goes by itself when its time is up; whatever closes it sooner has broken it off.</summary>
public sealed class AdPoster : UIOverlay<AdPoster>
{
    public const float Seconds = 3;

    const string Bundle = "meta/ads/prefabs", Asset = "Overlay_AdPoster";

    static readonly string[] advertisers = ["Vaella", "VanHelsing", "Paladin", "Succubus", "Zion"];

    Image figure = null!;
    LocalizedLabel headline = null!, slogan = null!;
    UIFillBarMulti bar = null!;
    [NotCopied] Action<ShowResult>? ended;
    float watched;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    public void Prepare(int number, Action<ShowResult> onEnded)
    {
        // Five names in a ring: number 4 gives Zion, and 5 % 5 = 0 starts again with Vaella.
        string who = advertisers[number % advertisers.Length];
        figure.Show(Look.Hero("Hero_" + who, "1"));
        (headline.Term, slogan.Term) = ($"Ad/{who}/Name", $"Ad/{who}/Line");
        (ended, watched, MetaManager.isPlayerAtPoster) = (onEnded, 0, true);
        bar.Show(0, Seconds, instant: true);
    }

    protected override void OnUpdate()
    {
        if (ended == null || !isOpen)
            return;
        // Unscaled time, so a slowed or halted game clock does not hold the poster up.
        watched += Time.UnscaledDelta;
        // A frame can overshoot, say to 3.02, so the bar is capped at its full length.
        bar.Show(Math.Min(watched, Seconds), Seconds, instant: true);
        if (watched >= Seconds)
            Close();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        End();
    }

    /// <summary>
    /// Covers a poster that is destroyed without being closed; after a close, End finds the field
    /// empty and does nothing.
    /// </summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // With the game's end there is nobody left to tell.
        if (UIOverlayController.instance != null && MetaManager.instance != null)
            End();
    }

    void End()
    {
        if (ended is not { } tell)
            return;
        (ended, MetaManager.isPlayerAtPoster) = (null, false);
        // The field is already empty here, so a callback may open the next poster without its new
        // state being wiped. 3.02 seconds watched are Finished, 1.5 are Skipped.
        tell(watched >= Seconds ? ShowResult.Finished : ShowResult.Skipped);
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        const float width = Sizes.Column - 2 * Sizes.Margin, words = width - 2 * Sizes.PlatePadding - Sizes.Margin;
        // Floating, so that the screen which waits for it stays as it is.
        var screen = Build.Overlay<AdPoster>(Asset).Floating();
        Build.Ground(screen, Quilting.Of(0x341858, 0x160C30)).RaycastTarget = true;
        var sheet = Build.Poster(screen, 1800, width / 2).Size(width, 1800).Place(0, 110).Popping(screen.widget, 0.85f);
        // Texts and figure are left blank here, since Prepare fills them for each showing.
        screen.headline = Build.Headline(sheet, "", Letters.Shout, words).FromTop(200);
        screen.figure = Build.Icon(sheet, null, 940).Place(0, 70);
        Build.Sparkles(sheet, (-470, 360, 110), (480, 120, 80), (-420, -220, 70));
        var label = Build.Patch(sheet, Tone.Cream, words + Sizes.Margin, 340).FromBottom(250);
        screen.slogan = Build.Body(label, "", words - 2 * Sizes.Margin, Letters.Heading).Tinted(Look.Ink).Fill(56, 32, 56, 32);
        screen.slogan.MinFontSize = Letters.Caption;
        Build.Tag(sheet, Tone.Purple, "Ad/Title", Letters.Label, Sizes.DialogRoom).FromTop(0);
        screen.bar = Build.Bar(screen, "Gold", width, Sizes.TallBar).Place(0, -890);
        Build.Note(screen, "Ad/Stay", Letters.Body, maxWidth: width).Place(0, -990);
        return screen.ClosedBy(Build.Button(screen, Tone.Blue, "Ad/BreakOff").Place(0, -1130)).GameObject;
    }
}
