/*
 * Shows results that are settled: the first three of the last season as a block within the list,
 * and one finished placing as plain texts. Load fills the block from an array under "entries" and
 * hands each place to a UILeaderboardEntry that the template made. UILeaderboardResult works
 * independently of it and fills just those texts that are set.
 */
using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The best of the last season, on a plate above this season's.</summary>
public sealed class UILeaderboardPrevSeason : UILoadable
{
    public const float Height = 760;

    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "PrevSeason");

    public UILeaderboardEntry[] uiEntries = [];

    public override void Load(Dictionary<string, object?>? args)
    {
        if (args?.GetValueOrDefault("entries") is not SoloLeaderboardEntry[] entries)
        {
            Log.Error("[UILeaderboardPrevSeason].Load(): Invalid arguments");
            return;
        }
        foreach (var (index, row) in uiEntries.Index())
        {
            row.GameObject.SetActive(index < entries.Length);
            // With two entries, the third row is hidden and gets null, which also clears the entry
            // it held. The place comes from the index, not from the entry's own rank.
            row.Initialize(entries.ElementAtOrDefault(index), index + 1, null);
        }
    }

    [Template(UIMainPageLeaderboard.Bundle, "PrevSeason")]
    static GameObject Make(string name)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(Sizes.Column, Height);
        // The plate takes the upper 652 of the 760, its middle at 326; the other 108 hold the
        // heading of the current season.
        var plate = Build.Patch(root, Tone.Purple, Sizes.Column, 652).FromTop(326);
        Build.Title(plate, "Common/SeasonPrevious").FromTop(78);
        Build.Header(root, "Common/SeasonCurrent").FromBottom(Sizes.HeaderHeight / 2);
        UILeaderboardEntry[] rows =
            [.. Enumerable.Range(0, 3).Select(index => UILeaderboardEntry.Make(Build.Group(plate, "Entry"), 1336).FromTop(204 + index * 160))];
        root.GameObject.AddComponent<UILeaderboardPrevSeason>(block => block.uiEntries = rows);
        return root.GameObject;
    }
}

/// <summary>Writes out a finished placing: rank among how many, score and floor. Each of its texts may be missing.</summary>
public sealed class UILeaderboardResult : Component
{
    public UITextInt? rankText, scoreText, floorText, rankOnlyText, playerCountText;
    public Engine.Text.Label? separatorText;

    public void Load(Mordrel.Leaderboard.LeaderboardLeague.LeagueType league, int rank, ulong score, int participantCount, short floorNum)
    {
        bool isRanked = rank >= 1 && participantCount >= 1;
        rankText?.SetOverrideFormat(isRanked ? null : "-");
        rankText?.SetValueCount(2);
        rankText?.SetMultiValue(0, rank);
        rankText?.SetMultiValue(1, participantCount);
        separatorText?.Text = isRanked ? "/" : "-";
        Show(rankOnlyText, rank, isRanked);
        Show(playerCountText, participantCount, isRanked);
        // Floors count from 0 here, so 0 reads as 1; a negative one hides the text.
        Show(floorText, floorNum + 1, floorNum >= 0);
        // The value is an int, so a larger score is written out as the format itself: 3000000000
        // shows in full while the value stops at 2147483647.
        scoreText?.SetOverrideFormat(score > int.MaxValue ? $"{score:N0}" : null);
        scoreText?.value = (int)Math.Min(score, int.MaxValue);

        static void Show(UITextInt? number, int value, bool isShown)
        {
            number?.value = value;
            number?.GameObject.SetActive(isShown);
        }
    }
}
