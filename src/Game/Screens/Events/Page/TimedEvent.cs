using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.LiveEvents;
using EventType = Orvane.UI.MetaUI.UIMainPageLeaderboard.EventType;

namespace Orvane.UI.MetaUI;

/// <summary>What the lobby needs to know of the live event or the draft at this moment. The two take turns on one page, one button and one badge.</summary>
readonly record struct TimedEvent(MetaSubManager? Service, bool IsUnlocked, bool IsActive, bool HasRewards)
{
    public static TimedEvent Live
    {
        get
        {
            if (LiveEventsSubManager.instance is not { } service)
                return default;
            var data = service.liveEventSeasonsDataClient;
            return new(service, service.IsLiveEventsUnlocked(), service.IsEventActive(), service.IsCanClaimRewards())
            {
                SeasonId = data?.GetSeasonId() ?? 0, End = data?.GetEndAt(), Name = data?.name ?? "", Mark = (int)service.GetLeaderboardRank(),
                BannerL = data?.spriteBannerL, BannerR = data?.spriteBannerR, AccessBar = data?.spriteAccessBar,
            };
        }
    }

    public static TimedEvent Draft
    {
        get
        {
            if (DraftModeSubManager.instance is not { } service)
                return default;
            var data = service.draftModeDataClient;
            return new(service, service.IsDraftModeUnlocked(), service.IsEventActive(), service.IsCanClaimRewards())
            {
                SeasonId = data?.seasonId ?? 0, End = data?.end, Name = data?.name ?? ShortNameOf(EventType.DraftEvent), Mark = service.GetKeysLeft(),
                BannerL = data?.spriteBannerL, BannerR = data?.spriteBannerR, AccessBar = data?.spriteAccessBar,
                IsDone = service.GetDraftModeState() == DraftModeState.AllDone,
            };
        }
    }

    public bool IsInit => Service?.IsInit() == true;

    public int SeasonId { get; init; }

    /// <summary>None while the server has named no such event.</summary>
    public DateTimeOffset? End { get; init; }

    public StringParamLoc Name { get; init; }
    public OrvAssetSprite? BannerL { get; init; }
    public OrvAssetSprite? BannerR { get; init; }
    public OrvAssetSprite? AccessBar { get; init; }

    /// <summary>The number whose change is worth a badge: the rank, or the keys left.</summary>
    public int Mark { get; init; }

    /// <summary>There is nothing more to do in it.</summary>
    public bool IsDone { get; init; }

    public static TimedEvent Of(EventType type) => type switch { EventType.LiveEvent => Live, EventType.DraftEvent => Draft, _ => default };

    public static string ShortNameOf(EventType type) => type == EventType.DraftEvent ? "DraftEvent/NameShort" : "LiveEvents/ChallengeName";

    /// <summary>Has a listener hear of both services' starts and changes, once; or no more.</summary>
    public static void Listen(Action listener, bool isListening = true)
    {
        foreach (var service in (ReadOnlySpan<MetaSubManager?>)[Live.Service, Draft.Service])
        {
            service?.onInitialized -= listener;
            if (isListening)
                service?.onInitialized += listener;
        }
    }
}
