/*
 * Plays the change of rank over a list that already has its final order. Initialize has to come
 * before Play reads the rows: it builds them, finds where the player's way begins and ends, and
 * sets title and arrows. OnOpen starts Play, which makes this object the scroller's data source
 * and calls Travel each frame; GetCellView gives passed rows their old places, and Travel slides
 * them to the new ones. The player's row is myEntry, apart from the list, whose own cell for it
 * stays blank. SetDown settles the end, then Play closes the overlay.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>
/// After a battle: the player's row lifts off, travels from its old rank to its new one while those that it passes make room,
/// and sets down. All of it follows from the time alone, so it lasts no longer when frames are slow.
/// </summary>
public sealed class UILeaderboardRankChangeView : UIOverlay<UILeaderboardRankChangeView>, IScrollerDataSource
{
    /// <summary>
    /// Pitch is the way a passed row moves: one row and its gap. It has to equal what
    /// UILeaderboardEntryAnim works out from the scroller's spacing, so the list in Make is built
    /// with the same DenseGap.
    /// </summary>
    const float Pitch = Sizes.RowHeight + Sizes.DenseGap, Lift = 1.05f;

    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Overlay_RankChange");

    public RecyclingScroller scroller = null!;
    public LocalizedLabel titleText = null!;
    public GameObject liveEventPanel = null!;
    public UILeaderboardEntry myEntry = null!;
    public UIAnchor[] anchorArrows = [];
    public ParticleSystem cheer = null!;
    public float startMoveDelay = 0.55f, endMoveDelay = 1;
    /// <summary>Seconds of travel, by the rows travelled.</summary>
    public Curve moveTimeCurve = Curve.Through(0, 0.4f, 5, 0.9f, 20, 1.6f, 50, 2.2f);

    [Shared] UILeaderboardEntryAnim entryCell = null!, bracketCell = null!;
    [NotCopied] List<BoardRow>? dataList_;
    [NotCopied] OrvAssetSprite? pointSprite_;
    /// <summary>
    /// The indices count brackets as well as players, so they must not be mixed with the ranks.
    /// endDataIndex_ is -1 while no player is found.
    /// </summary>
    int startDataIndex_, endDataIndex_ = -1, startRank_, endRank_;

    /// <summary>-1 on the way up the list, 1 on the way down.</summary>
    int Direction => Math.Sign(endDataIndex_ - startDataIndex_);

    /// <summary>Where in the list the player's row began, before the others moved.</summary>
    float StartPlace => Direction < 0 ? scroller.GetCellEnd(startDataIndex_) - Sizes.RowHeight : scroller.GetCellStart(startDataIndex_);

    /// <param name="tier">With one, its brackets stand between the rows.</param>
    public void Initialize(DynamicLeaderboardInfo? leaderboardInfo, short startRank, short endRank, uint playerUid, OrvLeaderboardTierClient? tier)
    {
        Unload();
        var rows = BoardRow.InBrackets(leaderboardInfo?.leaderboardEntries, tier?.ranks);
        // Without the player in the list, dataList_ stays null from Unload, and Play then just
        // closes the overlay.
        if ((endDataIndex_ = rows.FindIndex(row => row.Entry?.GetUid() == playerUid)) < 0)
            return;
        // Whoever has the old rank now stands where the way begins.
        startDataIndex_ = rows.FindLastIndex(row => row.Entry != null && row.Rank <= startRank) is >= 0 and var start ? start : endDataIndex_;
        (dataList_, startRank_, endRank_) = (rows, startRank, endRank);
        foreach (var anchor in anchorArrows)
        {
            anchor.poolObjectType = endRank >= startRank ? ObjectType.ArrowDown : ObjectType.ArrowUp;
            anchor.AddChild();
        }
        bool isEvent = leaderboardInfo!.IsLiveEventsLeaderboard();
        var season = isEvent ? LiveEventsSubManager.instance?.liveEventSeasonsDataClient : null;
        (pointSprite_, titleText.Term) = (season?.spriteEventPoint, season?.name ?? (StringParamLoc)"MainView/Leaderboard/Local");
        liveEventPanel.SetActive(isEvent);
        if (isEvent)
            EventAndLeaderboardAlertWatcher.UpdateEventRank(endRank);
        else
            EventAndLeaderboardAlertWatcher.UpdateDynamicLeaderboardHash(DynamicLeaderboardSubManager.GetDynamicLeaderboardHashSeasons(leaderboardInfo));
    }

    public void TriggerSetFinalRank() => myEntry.SetRank(endRank_);

    public override void Unload()
    {
        // Play reads dataList_ across frames, so it has to stop before the list is dropped.
        StopTasks();
        cheer.GameObject.SetActive(false);
        scroller.Unload();
        foreach (var anchor in anchorArrows)
            anchor.RemoveChild();
        (dataList_, pointSprite_, endDataIndex_, scroller.dataSource) = (null, null, -1, null);
    }

    public bool IsLoaded() => dataList_ != null;

    public int GetNumberOfCells() => dataList_?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => dataList_![dataIndex].Height;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var row = dataList_![dataIndex];
        // The list holds final ranks, so a passed row began one off. When the player climbs from 8
        // to 5, the rows now at 6, 7 and 8 were at 5, 6 and 7: Direction is -1 and each starts one
        // Pitch above its cell. A bracket has rank 0, but just the difference counts, so it shifts
        // alike.
        int startRank = row.Rank + (IsPassed(dataIndex) ? Direction : 0);
        var cell = scroller.GetCellView(row.Bracket != null ? bracketCell : entryCell);
        if (row.Bracket != null)
            cell.InitializeRank(scroller, row.Bracket, row.IsDisplayRanks, startRank, row.Rank);
        else
            cell.InitializeEntry(scroller, dataIndex == endDataIndex_ ? null : row.Entry, startRank, row.Rank, pointSprite_);
        return cell;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        StartTask(Play());
    }

    bool IsPassed(int index) =>
        index != endDataIndex_ && index >= Math.Min(startDataIndex_, endDataIndex_) && index <= Math.Max(startDataIndex_, endDataIndex_);

    IEnumerator Play()
    {
        myEntry.GameObject.SetActive(false);
        // The frame of the opening has enough to do.
        yield return null;
        if (dataList_ != null)
        {
            myEntry.GameObject.SetActive(true);
            myEntry.Initialize(dataList_[endDataIndex_].Entry, startRank_, pointSprite_);
            scroller.dataSource = this;
            scroller.ReloadData();
            // The curve must stay above 0, as lasts is a divisor below; for no distance it gives
            // 0.4.
            double begins = Time.Now + startMoveDelay, lasts = moveTimeCurve.At(Math.Abs(endDataIndex_ - startDataIndex_));
            for (double ends = begins + lasts + PopMotion.ArrivingTime; Time.Now < ends;)
            {
                Travel(Easing.At(Ease.InOutSine, (float)Math.Clamp((Time.Now - begins) / lasts, 0, 1)));
                // The row rises from 0.3 to 0.1 seconds before the travel begins and sinks in the
                // last 0.2 before ends.
                myEntry.Scaled(float.Lerp(1, Lift, (float)Math.Clamp(Math.Min(Time.Now - begins + 0.3, ends - Time.Now) / 0.2, 0, 1)));
                yield return null;
            }
            SetDown();
            for (double ends = Time.Now + endMoveDelay; Time.Now < ends;)
                yield return null;
        }
        Close();
    }

    void SetDown()
    {
        // A slow frame can skip the last steps, so the end is set outright. Travel writes the rank
        // it counts from the rows, so the true final rank has to follow it.
        Travel(1);
        TriggerSetFinalRank();
        myEntry.Scaled(1);
        if (endRank_ >= startRank_)
            return;
        cheer.GameObject.SetActive(true);
        AudioManagerMeta.PlaySFX(SFX.LootCollect);
    }

    void Travel(float progress)
    {
        float place = float.Lerp(StartPlace, scroller.GetCellStart(endDataIndex_), progress), view = scroller.viewportSize;
        // The row crosses the middle of the view; the list scrolls for the rest of the way.
        float reach = Math.Min(view * 0.2f, Math.Abs(scroller.GetCellStart(endDataIndex_) - StartPlace) / 2);
        // On a short way, reach is half of it and the scroll position stays the same while the row
        // moves. With a view of 1000 and a long way up, reach is 200: the row's middle goes from
        // 700 to 300 and the list scrolls for the rest.
        scroller.scrollPosition = place + (Sizes.RowHeight - view) / 2 - Direction * reach * (2 * progress - 1);
        myEntry.FromTop(place + Sizes.RowHeight / 2 - scroller.scrollPosition);

        // Counted anew from the start in each call, so skipped frames lose nothing.
        int rank = startRank_;
        for (int i = startDataIndex_; i != endDataIndex_; i += Direction)
        {
            // Going up, row i is passed between its start and one Pitch above it; going down,
            // between its start and one Pitch below. Over that stretch left falls from 1 to 0.
            float near = scroller.GetCellStart(i) - (Direction < 0 ? Pitch : 0);
            float below = Math.Clamp((place - near) / (scroller.GetCellSize(i) + scroller.spacing), 0, 1), left = Direction < 0 ? below : 1 - below;
            // The distance brings Offset down to left times Pitch, so a cell that scrolls into
            // view late catches up in one step.
            if (scroller.GetCellViewAtDataIndex(i) is UILeaderboardEntryAnim cell && left < 0.999f)
                cell.MoveToTargetPosition(Math.Abs(cell.Offset) - left * Pitch);
            // A row counts as passed from halfway on; a bracket takes up room but no rank.
            if (left < 0.5f && dataList_![i].Entry != null)
                rank += Direction;
        }
        // Returning here keeps the sound to the moments when the number changes.
        if (rank == myEntry.rankText.value)
            return;
        myEntry.SetRank(rank);
        AudioManagerMeta.Play("SFX/UI/ButtonSelectSmall");
    }

    [Template(UIMainPageLeaderboard.Bundle, "Overlay_RankChange")]
    static GameObject Make(string name)
    {
        var screen = Build.Overlay<UILeaderboardRankChangeView>(name);
        screen.statusDisplay = 0;
        var stage = Build.Group(screen, "Stage").SetSize(Sizes.Column + Sizes.Margin * 2, 1500).Place(0, -100).Popping(screen.widget, 0.85f);
        var head = Build.Group(stage, "Head").FromTop(-120);
        var picture = Build.Group(head, "Event").Place(0, 230);
        UILiveEventInfoPointIcon.Make(picture, 300);
        screen.liveEventPanel = picture.GameObject;
        screen.titleText = Build.Ribbon(head, Tone.Purple, "", 1000).GameObject.GetComponentInChildren<LocalizedLabel>()!;
        screen.anchorArrows = [Build.Anchor(head, width: 140, height: 140).Place(-600, 10), Build.Anchor(head, width: 140, height: 140).Place(600, 10)];

        Build.Hollow(stage, 100, 100).Fill(20, -12, 20, -12);
        screen.scroller = Build.RecyclingList(stage, Sizes.DenseGap, Sizes.DenseGap);
        // Passed rows show up to one Pitch away from their cells, so cells just outside the view
        // are needed too.
        screen.scroller.lookAhead = Pitch;
        screen.entryCell = UILeaderboardEntryAnim.Template(UILeaderboardEntry.Prefab);
        screen.bracketCell = UILeaderboardEntryAnim.Template(UILeaderboardRank.Prefab);
        screen.myEntry = UILeaderboardEntry.Make(Build.Group(stage, "Entry"));
        screen.cheer = Build.Particles(screen.myEntry, Festive.Fountain(Look.Gold), isLight: true).FromLeft(88);
        screen.cheer.GameObject.SetActive(false);
        Build.Group(screen, "Cover").Fill().GameObject.AddComponent<InputCatcher>();
        return screen.GameObject;
    }
}
