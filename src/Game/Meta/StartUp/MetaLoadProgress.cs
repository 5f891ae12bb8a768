/*
 * Works out how far start-up has come by asking other managers on each call; it keeps only the
 * version flag, the fake timer's start and the last bar value. GameStateManager calls
 * UpdateLoadingStatus from its own update, and that goes through GetLoadProgress, which picks the
 * state, gets a ratio and extra text for it and places the ratio within that state's stretch. When
 * the bar has moved, GameStateManager sets its standstill time back to zero.
 */
using System.Globalization;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>Long work that can tell a loading screen how far it has come.</summary>
public interface ILoadProgress
{
    bool IsDone();

    void GetLoadProgress(out float progress, out float maximum, out string text);
}

/// <summary>Turns what start-up has reached into a bar and a line of text. Each state has its own stretch of the bar.</summary>
public sealed class MetaLoadProgress : ILoadProgress
{
    /// <summary>
    /// The values index stateValue and terms, so a new state needs an entry at the same place in
    /// both.
    /// </summary>
    public enum InitialLoadState
    {
        Initial = 0,
        VersionCheck = 1,
        LoadPlayer = 2,
        LoadStaticData = 3,
        LoadAssets = 4,
        LoadUI = 5,
    }

    const float FakeDurationMax = 10;

    /// <summary>
    /// The shares add up to 100, so the stretches begin at 0, 1, 3, 5, 11 and 96. State never
    /// yields Initial, so the bar starts at 1 + 2 * 0.5 = 2.
    /// </summary>
    static readonly int[] stateValue = [1, 2, 2, 6, 85, 4];
    static readonly string[] terms = ["Loading...", "Loading/Version", "Loading/Player", "Loading/StaticData", "Loading/Assets", "Loading/UI"];

    public bool isVersionCheckDone;

    double? fakeTimeStart;
    float latest;

    /// <summary>
    /// The first unmet condition wins and is asked anew on each read, so the state can also step
    /// back. Without a download manager it stays at LoadAssets, where the default ratio gives 11 +
    /// 85 * 0.5 = 53.5.
    /// </summary>
    InitialLoadState State =>
        !isVersionCheckDone ? InitialLoadState.VersionCheck
        : DataManager.instance?.playerData == null ? InitialLoadState.LoadPlayer
        : !StaticDataLoader.IsDoneLoading() ? InitialLoadState.LoadStaticData
        : OrvAssetBundleDownloadSubManager.instance?.IsDoneDownloadingRequired() != true ? InitialLoadState.LoadAssets
        : InitialLoadState.LoadUI;

    /// <summary>
    /// True on reaching the last state, while the bar still has that state's stretch to go.
    /// </summary>
    public bool IsDone() => State == InitialLoadState.LoadUI;

    /// <returns>Whether the bar has moved.</returns>
    public bool UpdateLoadingStatus()
    {
        GetLoadProgress(out float progress, out float maximum, out string text);
        LoadingScreenManager.instance?.UpdateProgress(progress, maximum);
        LoadingScreenManager.instance?.UpdateText(text);
        (bool hasMoved, latest) = (progress != latest, progress);
        // The comparison used the old value before the new one was stored; a change of text alone
        // does not count.
        return hasMoved;
    }

    public void GetLoadProgress(out float progress, out float maximum, out string text)
    {
        // A failure in a manager or in the lookup of the text ends in a half-full bar with
        // terms[0] untranslated, so the caller still gets values to show.
        try
        {
            var state = State;
            var (ratio, extra) = state switch
            {
                InitialLoadState.LoadStaticData => GetProgressStaticLoader(StaticDataLoader.NumLoaded(), StaticDataLoader.NumToLoad()),
                InitialLoadState.LoadAssets when OrvAssetBundleDownloadSubManager.instance is { } downloads => GetProgressAssetBundle(
                    downloads.GetRequiredFilesDownloadedLengthKb(), downloads.requiredDownloadsInitialSizeKb, downloads.curDownloadEntry?.bundle),
                InitialLoadState.LoadUI => GetFakeProgress(),
                _ => (0.5f, ""),
            };
            (progress, maximum) = (stateValue.Take((int)state).Sum() + stateValue[(int)state] * ratio, stateValue.Sum());
            text = ScriptLocalization.Get(terms[(int)state]) + (extra.Length > 0 ? " " + extra : "");
        }
        catch (Exception error)
        {
            (progress, maximum, text) = (0.5f, 1, terms[0]);
            Log.Error("[MetaLoadProgress] UpdateLoadingStatus: " + error.Message);
        }
    }

    /// <summary>Models that outlasted a restart count as loaded though nobody asked for them, so there may be more than all.</summary>
    public static (float Ratio, string Text) GetProgressStaticLoader(int loaded, int toLoad) =>
        ((float)Math.Min(loaded, toLoad) / Math.Max(toLoad, 1), $"[{Math.Min(loaded, toLoad)}/{toLoad}]");

    public static (float Ratio, string Text) GetProgressAssetBundle(long downloadedKb, long requiredKb, string? bundle)
    {
        // Keeps the division below from meeting a zero. With 1536 of 4096 KB loaded, 2560 KB or
        // 2.5 MB are left and the ratio is 0.375.
        requiredKb = Math.Max(requiredKb, 1);
        float megabytesLeft = Math.Max(requiredKb - downloadedKb, 0) / 1024f;
        string text = megabytesLeft <= 1 ? ScriptLocalization.Loading.VerifyAssets
            : string.Create(CultureInfo.InvariantCulture, $" {megabytesLeft:0.0} MB{(bundle == null ? "" : $" [{bundle}]")}");
        return (Math.Clamp((float)downloadedKb / requiredKb, 0, 1), text);
    }

    /// <summary>Nobody knows how long the screens take, so their share goes by time and never fills.</summary>
    public (float Ratio, string Text) GetFakeProgress()
    {
        // Set on the first call and never reset: 3 seconds later the ratio is 0.3, and from 9
        // seconds on it stays at 0.9, which holds the bar at 99.6.
        fakeTimeStart ??= Time.Real;
        return (Math.Min(0.9f, (float)(Time.Real - fakeTimeStart.Value) / FakeDurationMax), "");
    }
}
