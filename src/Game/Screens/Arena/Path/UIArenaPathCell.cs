using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A row of the road through the arenas: a plate at the right, and at the left, for some, a stop on the trophies' rail.</summary>
public class UIArenaPathCell : ScrollerCellView
{
    internal const float RailAt = 108, PlateWidth = 1216;

    /// <summary>Where the rail crosses the row's threshold. None in rows without one.</summary>
    public RectTransform? mmrFillBarDivideLoc;

    LocalizedLabel stopText = null!;

    public virtual int GetMmrAtDivide() => -1;

    public float GetMmrDividePositionFromBottom() => mmrFillBarDivideLoc?.AnchoredPosition.Y ?? 0;

    /// <summary>The column is what the row's parts are built into.</summary>
    private protected static (T Cell, RectTransform Column) Row<T>(float height) where T : UIArenaPathCell, new()
    {
        var row = GameObject.WithRect(typeof(T).Name).Rect.SetSize(Sizes.Column, height);
        var column = Build.Group(row, "Column");
        (column.AnchorMin, column.AnchorMax, column.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(Sizes.Column, 0));
        return (row.GameObject.AddComponent<T>(), column);
    }

    private protected void AddStop(RectTransform column, float up)
    {
        mmrFillBarDivideLoc = Build.Stop(column, "", isReached: false).Pin(0, 0, RailAt, up).Rect;
        stopText = mmrFillBarDivideLoc.GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
    }

    private protected void ShowStop(int trophies)
    {
        stopText.Text = $"{trophies:n0}";
        mmrFillBarDivideLoc!.GetComponent<Image>()!.Sprite = Look.Piece(trophies <= CurrentPlayer.trophies ? "Row_Gold" : "Row_Dark");
    }
}

/// <summary>The air between two arenas.</summary>
public sealed class UIArenaPathCellTierDivider : UIArenaPathCell
{
    internal static UIArenaPathCellTierDivider Make()
    {
        var (cell, column) = Row<UIArenaPathCellTierDivider>(Sizes.Margin);
        Build.SeamLine(column, PlateWidth).Right(0);
        return cell;
    }
}

/// <summary>Where the leagues begin, how long it is until their rewards are laid out anew, and what that costs.</summary>
public sealed class UIArenaPathCellChallengeDivider : UIArenaPathCell
{
    public LocalizedLabel minTrophiesText = null!;
    public UITimer resetTimer = null!;

    DateTimeOffset resetTime_;

    public void Initialize(ArenaData? arenaData)
    {
        if (arenaData == null)
            return;
        resetTime_ = arenaData.seasonEnd;
        minTrophiesText.Term = new("PlayerProfile/UnlockChallenger", [$"{arenaData.GetChallengerTier()?.trophies ?? 0:n0}"]);
        OnUpdate();
    }

    protected override void OnUpdate() => resetTimer.SetTimeSpan(resetTime_ > ServerTime.Now ? resetTime_ - ServerTime.Now : TimeSpan.Zero);

    internal static UIArenaPathCellChallengeDivider Make()
    {
        var (cell, column) = Row<UIArenaPathCellChallengeDivider>(Sizes.TaskRow);
        var plate = Build.Row(column, Tone.Purple, Sizes.TaskRow - Sizes.Margin, PlateWidth).Right(0);
        cell.minTrophiesText = Build.Title(plate, "", Letters.Label, PlateWidth - Sizes.PlatePadding * 2).Left(Sizes.Margin, 78);
        Build.Note(plate, "MainView/ArenaPath/SeasonEnds", Letters.Body, maxWidth: Sizes.Half).Left(Sizes.Margin, -6);
        cell.resetTimer = Build.Clock(plate).Right(Sizes.Margin, -6);
        Build.Note(plate, "MainView/ArenaPath/SeasonSweeps", Letters.Body, maxWidth: PlateWidth - Sizes.PlatePadding * 2).Left(Sizes.Margin, -82);
        return cell;
    }
}
