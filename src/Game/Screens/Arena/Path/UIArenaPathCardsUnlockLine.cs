/*
 * Lays out an arena's heroes in lines of up to five cards. Fill takes as many pooled lines as the
 * heroes need, and SetCardData picks the share of each. With a gap of 0 the cards appear within
 * that call; otherwise OnUpdate brings them one by one through ShowNext. The field shown is both
 * the number of cards on view and the index of the next one in heroes, unitInfos and locks, which
 * therefore must keep the same order.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A line of the heroes that an arena brings: all at once, or one after another with a lock on those not found yet.</summary>
public sealed class UIArenaPathCardsUnlockLine : Component, IUnloadable
{
    public const int Across = 5;
    public const float LineHeight = 304;

    const float Step = 232;

    public float size = LineHeight;

    /// <summary>Seconds between two cards; 0 shows all at once.</summary>
    public float cardDisplayGapTime;
    public UIAnchor[] unitInfos = [];

    Image[] locks = [];
    List<string> heroes = [];
    int shown;
    float untilNext;

    /// <summary>The rarest first.</summary>
    public static List<string> HeroesOf(ArenaTier arena) =>
        [.. (arena.newUnitsByRarity ?? []).OrderByDescending(static pair => pair.Key).SelectMany(static pair => pair.Value ?? [])];

    /// <summary>
    /// Rounds up: 10 heroes give 14 / 5 = 2 lines, 11 give 15 / 5 = 3, and none give 0.
    /// </summary>
    public static int LinesFor(int count) => (count + Across - 1) / Across;

    /// <summary>Has a pool of lines show these heroes and no others.</summary>
    public static void Fill(UIObjectPool pool, List<string> templateIds)
    {
        // Lines in use go back first, so that repeated calls do not pile up. With 11 heroes the
        // third line then has its middle at 304 * 2.5 = 760 and begins at index 10.
        pool.ReleaseAll();
        for (int i = 0; i < LinesFor(templateIds.Count); i++)
            pool.Get<UIArenaPathCardsUnlockLine>()!.FromTop(LineHeight * (i + 0.5f)).SetCardData(i, templateIds, i * Across, Across);
    }

    public int GetCardCount() => unitInfos.Length;

    public void SetCardData(int lineIndex, List<string>? templateIds, int startIndex, int count)
    {
        if (templateIds == null)
            return;
        // Sets shown back to 0 and hides the slots; without it the new list would be entered where
        // the old one stopped.
        Unload();
        // Limited to the slots there are, so that shown cannot run past unitInfos. The last line
        // takes what is left.
        heroes = [.. templateIds.Skip(startIndex).Take(Math.Min(count, GetCardCount()))];
        untilNext = cardDisplayGapTime * (lineIndex + 1);
        while (cardDisplayGapTime <= 0 && shown < heroes.Count)
            ShowNext();
    }

    public void Unload()
    {
        (heroes, shown) = ([], 0);
        foreach (var slot in unitInfos)
        {
            slot.Unload();
            // The anchor's parent is the slot, which holds the lock as well, so both vanish
            // together.
            slot.Transform.Parent!.GameObject.SetActive(false);
        }
    }

    protected override void OnUpdate()
    {
        if (shown == heroes.Count || (untilNext -= Time.Delta) > 0)
            return;
        // Added and not set, so that an overshoot carries over: at -0.03 and a gap of 0.2 the next
        // wait is 0.17 s.
        untilNext += cardDisplayGapTime;
        ShowNext();
    }

    void ShowNext()
    {
        // Locks belong to the gradual display; with a gap of 0 no hero is marked. Without player
        // data each hero counts as missing.
        bool isMissing = cardDisplayGapTime > 0 && CurrentPlayer.data?.GetPlayerUnitByTemplateID(heroes[shown]) == null;
        unitInfos[shown].Transform.Parent!.Place(Placing.Spread(shown, heroes.Count, Step), 0).GameObject.SetActive(true);
        unitInfos[shown].AddOrGetChild<UIUnit>()!.SetUnitData(StarUnitData.GetByTemplateID(heroes[shown])).grayscale?.active = isMissing;
        locks[shown++].Enabled = isMissing;
    }

    internal static UIArenaPathCardsUnlockLine Make(float gapTime)
    {
        var row = GameObject.WithRect("Line").Rect.SetSize(Across * Step, LineHeight);
        var slots = Enumerable.Range(0, Across).Select(_ => Build.Group(row, "Slot").SetSize(Step, LineHeight)).ToList();
        if (gapTime > 0)
            slots.ForEach(static slot => slot.Arriving(from: 0.3f));
        return row.GameObject.AddComponent<UIArenaPathCardsUnlockLine>(line =>
        {
            line.cardDisplayGapTime = gapTime;
            line.unitInfos = [.. slots.Select(static slot => Build.CardAnchor(slot, Sizes.SmallestCard))];
            line.locks = [.. slots.Select(static slot => Build.Picture(slot, Look.Piece("Lock"), 64).Pin(1, 1, -32, -36))];
        });
    }
}

/// <summary>The road's row of the heroes that an arena brings. It is as tall as they need.</summary>
public sealed class UIArenaPathCellTierCardsUnlock : UIArenaPathCell
{
    const float BaseSize = Sizes.HeaderHeight + Sizes.Gap * 2;

    public UIObjectPool unlockLinePool = null!;

    /// <summary>
    /// Expects the count of the same list that Initialize is given: 7 heroes need two lines, so 608
    /// on top of the base.
    /// </summary>
    public float GetSize(int unitCount) => BaseSize + UIArenaPathCardsUnlockLine.LineHeight * UIArenaPathCardsUnlockLine.LinesFor(unitCount);

    public void Initialize(ArenaTier? arenaTier, List<string> unlockedUnits) => UIArenaPathCardsUnlockLine.Fill(unlockLinePool, unlockedUnits);

    public override void Unload() => unlockLinePool.ReleaseAll();

    internal static UIArenaPathCellTierCardsUnlock Make()
    {
        var (cell, column) = Row<UIArenaPathCellTierCardsUnlock>(BaseSize);
        var plate = Build.Row(column, Tone.Dark).Fill(Sizes.Column - PlateWidth, Sizes.Gap, 0, 0);
        Build.Note(plate, "MainView/ArenaPath/NewHeroes", Letters.Body, maxWidth: Sizes.DialogRoom).FromTop(56);
        // The gap of 0 makes these lines show their heroes at once and without locks.
        cell.unlockLinePool = Build.Pool(Build.Group(plate, "Lines").Fill(0, 0, 0, Sizes.HeaderHeight), static () => UIArenaPathCardsUnlockLine.Make(0));
        return cell;
    }
}
