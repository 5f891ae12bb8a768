using System.Numerics;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The one way in which won loot is shown. Call it in the frame in which the server's answer has changed the player data:
/// the counters then keep their old numbers until the loot has landed.
/// </summary>
public sealed partial class LootGainManager : SceneSingleton<LootGainManager>
{
    /// <summary>The time of player data that tells none.</summary>
    internal static readonly DateTimeOffset Never = new(1999, 1, 1, 0, 0, 0, TimeSpan.Zero);

    const float StartsApart = 250, StartScatter = 200;

    public Action<LootGainEvent>? onLootGain;

    /// <summary>Before anything of it is shown.</summary>
    public Action<LootReport[]>? onLootReportRecieved;

    /// <summary>Without one nothing flies, and all callbacks come at once.</summary>
    public UILootGainSender? lootGainSender;

    FrameTask? showing;

    /// <summary>From the first chest until all has landed.</summary>
    public bool IsPlaying => showing is { IsDone: false } || lootGainSender is { IsBusy: true };

    public static bool IsSupportFlyUpLootGain(SpecType specType) =>
        specType == SpecType.EVENT_POINTS || LootData.SpecTypeSettings.GetSetting(specType)?.isCanFlyup == true;

    public static bool IsSupportFlyUpLootGain(LootData.Chest chest) => IsSupportFlyUpLootGain(chest.specType);

    public static bool IsSupportFlyUpLootGain(IEnumerable<LootData.Chest>? chests) => chests?.All(IsSupportFlyUpLootGain) == true;

    /// <summary>The total that a counter of this kind shows.</summary>
    public static int GetPlayerDataCount(SpecType specType, PlayerData? playerData) => specType switch
    {
        SpecType.GOLD or SpecType.GEMS => playerData?.GetResourceCount(specType),
        SpecType.TEAM_XP => playerData?.GetTeamXpCumulative(),
        SpecType.QUEST_POINTS => playerData?.quest?.questPts,
        _ => null,
    } ?? 0;

    /// <summary>Chests first, one after another, then all that can fly.</summary>
    /// <param name="predictedChestOpenView">From <see cref="PredictChestOpening(LootData.Chest)"/>.</param>
    /// <param name="startPos">In the world; without one, where the pointer is.</param>
    /// <param name="doneCallback">When the flights have been asked for, not when they land.</param>
    public void PlayLootGain(LootReport[]? lootReports, UIChestOpeningView? predictedChestOpenView = null, Vector2? startPos = null, bool tryFlyup = true,
        bool isHaveLuckyDraw = false, string? chestOpenViewTitle = null, PlayerData? originalPlayerData = null, Action? doneCallback = null)
    {
        if (lootReports is not { Length: > 0 })
        {
            OrvDebug.Log("[LootGainManager].PlayLootGain: Empty loot reports", this);
            UIChestOpeningView.Dismiss(predictedChestOpenView);
            doneCallback?.Invoke();
            return;
        }
        Announce(lootReports);
        showing = StartTask(PlayLootSequence(lootReports, predictedChestOpenView, startPos, tryFlyup, isHaveLuckyDraw, chestOpenViewTitle, originalPlayerData,
            doneCallback));
    }

    /// <summary>They fly only if all of them can; otherwise all are revealed.</summary>
    public void PlayLootGain(IEnumerable<LootData.Chest>? chests, UIChestOpeningView? predictedChestOpenView = null, Vector2? startPos = null,
        bool tryFlyup = true, bool isHaveLuckyDraw = false, PlayerData? originalPlayerData = null)
    {
        if (chests == null)
        {
            OrvDebug.LogWarning("[LootGainManager].PlayLootGain: Null chests", this);
            UIChestOpeningView.Dismiss(predictedChestOpenView);
        }
        else if (predictedChestOpenView == null && tryFlyup && IsSupportFlyUpLootGain(chests))
        {
            Fly(chests, startPos);
        }
        else
        {
            RevealItems([.. chests], predictedChestOpenView, isHaveLuckyDraw, originalPlayerData);
        }
    }

    public void PlayLootGain(LootData.Chest chest, UIChestOpeningView? predictedChestOpenView = null, Vector2? startPos = null, bool tryFlyup = true,
        bool isHaveLuckyDraw = false, PlayerData? originalPlayerData = null) =>
        PlayLootGain([chest], predictedChestOpenView, startPos, tryFlyup, isHaveLuckyDraw, originalPlayerData);

    /// <summary>Tells the services of loot, also of such as another screen shows.</summary>
    public void Announce(LootReport[] lootReports)
    {
        try
        {
            onLootReportRecieved?.Invoke(lootReports);
        }
        catch (Exception error)
        {
            CommonUtil.TraceLogError("LootGainManager.PlayLootGain", error);
        }
    }

    /// <summary>One flight to one counter, which the counters ask for themselves.</summary>
    public void PlayFlyUpLootGain(SpecType specType, int quantity, Vector2? startPos, UILootGainEventListener? eventListener, Color? textColor = null,
        Action? firstReceiveCallback = null, Action? doneCallback = null)
    {
        if (lootGainSender != null && IsSupportFlyUpLootGain(specType))
        {
            if (LootData.Chest.GetSpriteAsset(specType.ToString()) is { } sprite)
            {
                lootGainSender.Send(sprite, quantity, startPos, null, eventListener, textColor ?? LootData.SpecTypeSettings.GetSetting(specType)?.color,
                    firstReceiveCallback, doneCallback);
                return;
            }
            OrvDebug.LogWarning("[LootGainManager].PlayFlyUpLootGain(): Unsupported spec type: " + specType, this);
        }
        firstReceiveCallback?.Invoke();
        doneCallback?.Invoke();
    }

    static bool CanFly(LootReport report) =>
        report.originalChest is { } source && IsSupportFlyUpLootGain(source) && !(report.IsLootsTransformed() && source.specType.IsArenaChest());

    void Fly(IEnumerable<LootData.Chest> gains, Vector2? startPos)
    {
        var items = LootData.Chest.Consolidate(gains) ?? [];
        var player = CurrentPlayer.data;
        var middle = startPos ?? UILootGainSender.PointerPlace;
        foreach (var (i, item) in items.Index())
        {
            // Several start each at a height of its own, or their rising numbers would cover each other; many move closer to stay on the screen.
            float place = i - (items.Count - 1) / 2f;
            float height = items.Count > 1 ? place * StartScatter * 2 / items.Count : RandomSource.Shared.Range(-StartScatter, StartScatter);
            var start = middle + new Vector2(place * StartsApart * Math.Min(1, 2f / Math.Max(1, items.Count - 1)), height);
            onLootGain?.Invoke(new(item.specType, item.dropCount, GetPlayerDataCount(item.specType, player), player?.updatedAt ?? Never, true, start));
        }
    }
}
