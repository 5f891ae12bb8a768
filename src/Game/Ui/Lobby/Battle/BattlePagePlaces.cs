/*
 * Divides the room of the Battle page into named places before anything is built. The constructor
 * stacks rows in the order they are made and puts empty groups into them, which the properties
 * hand out. The page's template builds into these places and then calls CloseUp, which judges by
 * the children of each place whether it was used. That is decided once, so a place filled
 * afterwards may lie in a row that is switched off.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Where the parts of the Battle page go: rows from the top down, each with empty places of the right size. A row that
/// nothing was built into takes no room, and the team gets what is left.
/// </summary>
sealed class BattlePagePlaces
{
    /// <summary>
    /// SideChestAt and SideButtonAt are measured from the middle. A chest place 280 wide at 580 and
    /// an event place 232 wide at 604 both end at 720, and the chest begins at 440, which is 50
    /// beyond the edge of the gold button's place at 390.
    /// </summary>
    const float SideChestAt = 580, SideButtonAt = 604, SignsAt = 392;

    readonly RectTransform column;

    public BattlePagePlaces(RectTransform room)
    {
        column = room;
        column.GameObject.AddComponent<VerticalGroup>(rows =>
            (rows.Spacing, rows.Padding, rows.ChildAlignment, rows.ControlChildHeight) =
            (Sizes.Gap, new(0, 0, Sizes.BelowBand, Sizes.PlatePadding), ChildAlignment.UpperCenter, true));

        var errands = Row("Errands", 184);
        Quests = Place(errands, nameof(Quests), Sizes.Half, 184).Left(0);
        BattlePass = Place(errands, nameof(BattlePass), Sizes.Half, 184).Right(0);

        var head = Row("Head", 340);
        Arena = Place(head, nameof(Arena), 920, 320).FromTop(180);
        LiveEvent = Place(head, nameof(LiveEvent), 232, 232).FromTop(116, -SideButtonAt);
        DraftEvent = Place(head, nameof(DraftEvent), 232, 232).FromTop(116, SideButtonAt);
        Settings = Place(head, nameof(Settings), Sizes.Small, Sizes.Small).FromTop(SignsAt, -Sizes.Column / 2 + Sizes.Small / 2);
        BattleLog = Place(head, nameof(BattleLog), Sizes.Small, Sizes.Small).FromTop(SignsAt, Sizes.Column / 2 - Sizes.Small / 2);
        // A child of BattleLog's place, so it moves along when CloseUp lifts that one. It also
        // makes that place count as taken.
        Mailbox = Place(BattleLog, nameof(Mailbox), Sizes.Small, Sizes.Small).Place(-Sizes.Small - Sizes.RowPadding, 0);

        var stage = Row("Stage", 700);
        // No other row is flexible, so this one gets the height that they leave over, on top of
        // its minimum of 700.
        stage.GetComponent<LayoutElement>()!.FlexibleHeight = 1;
        Team = Place(stage, nameof(Team), 1240, 700);

        var deeds = Row("Deeds", 340);
        FreeChest = Place(deeds, nameof(FreeChest), 280, 240).Place(-SideChestAt, 16);
        Bounty = Place(deeds, nameof(Bounty), 280, 240).Place(SideChestAt, 16);
        StepUp = Place(deeds, nameof(StepUp), 780, Sizes.Huge);
        PassPoints = Place(deeds, nameof(PassPoints), Sizes.Third, 72).Place(0, 138);

        ChestSlots = Place(Row("Chests", Sizes.ChestSlot), nameof(ChestSlots), Sizes.Column, Sizes.ChestSlot);
    }

    public RectTransform Quests { get; }
    public RectTransform BattlePass { get; }
    public RectTransform Arena { get; }
    public RectTransform LiveEvent { get; }
    public RectTransform DraftEvent { get; }
    public RectTransform Settings { get; }
    public RectTransform Mailbox { get; }
    public RectTransform BattleLog { get; }
    public RectTransform Team { get; }
    public RectTransform FreeChest { get; }
    public RectTransform Bounty { get; }
    public RectTransform StepUp { get; }

    /// <summary>On the upper edge of the gold button.</summary>
    public RectTransform PassPoints { get; }

    public RectTransform ChestSlots { get; }

    /// <summary>Once everything is built: takes the empty rows out, and moves up what would hang below an empty place.</summary>
    public void CloseUp()
    {
        // The team's row stays even when nothing is in it, because it takes up the spare height.
        foreach (var row in column.Children)
            row.GameObject.SetActive(row == Team.Parent || row.Children.Any(IsTaken));
        // With no event button above them, the signs go up from 392 to 140 and keep their sideways
        // position.
        if (!IsTaken(LiveEvent) && !IsTaken(DraftEvent))
            foreach (var button in (RectTransform[])[Settings, BattleLog])
                button.FromTop(140, button.AnchoredPosition.X);
        // Without chest slots their row is gone and the stage grows, so the team moves down by 64
        // and its height of 700 is enlarged to 798.
        if (!IsTaken(ChestSlots))
            Team.Place(0, -64).Scaled(1.14f);
    }

    /// <summary>
    /// Asks only for a child, not whether it is active, so a part that was built hidden still holds
    /// its place.
    /// </summary>
    static bool IsTaken(Transform place) => place.Children.Count > 0;

    static RectTransform Place(RectTransform row, string name, float width, float height) => Build.Group(row, name + "Place").SetSize(width, height);

    RectTransform Row(string name, float height)
    {
        var row = Build.Group(column, name).SetSize(Sizes.Column, height);
        // The column controls the height of its rows, so the height is given as a minimum too and
        // not just as a size.
        row.GameObject.AddComponent<LayoutElement>().MinHeight = height;
        return row;
    }
}
