using Orvane.Engine;

namespace Orvane.MetaPopup;

public enum TrackingStatus
{
    NOT_DETERMINED = 0,
    RESTRICTED = 1,
    DENIED = 2,
    AUTHORIZED = 3,
}

/// <summary>A system that wants the player asked before anybody follows them from program to program.</summary>
public interface ITrackingConsent
{
    TrackingStatus status { get; }

    void Request(Action<TrackingStatus> onDone);
}

/// <summary>Asks for leave to track, once, on systems that demand it. A desktop does not, so there it never comes.</summary>
public static class MetaPopupAppleATT
{
    public const string IS_ASKED_KEY = "APPLE_ATT_ISASKED";

    /// <summary>None where nobody has to be asked.</summary>
    public static ITrackingConsent? system { get; set; }

    public static bool IsATTAsked() => system is not { status: TrackingStatus.NOT_DETERMINED } || Preferences.Shared.GetInt(IS_ASKED_KEY) > 0;

    public static bool IsReady() => MetaPopupSubManager.IsPlayerSettled && !IsATTAsked();

    public static void Execute()
    {
        if (!IsATTAsked())
            system!.Request(OnRequestDone);
    }

    public static void OnRequestDone(TrackingStatus status) => Preferences.Shared.SetInt(IS_ASKED_KEY, 1);

    /// <summary>None until the player has been asked.</summary>
    public static TrackingStatus? GetAppTrackingTransparencyStatus() => IsATTAsked() ? system?.status ?? TrackingStatus.AUTHORIZED : null;
}
