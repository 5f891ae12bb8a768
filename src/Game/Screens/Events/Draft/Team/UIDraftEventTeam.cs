using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.UI.MetaUI;

/// <summary>The draft's five places with the heroes in them, and their power together.</summary>
public sealed class UIDraftEventTeam : Component, IUnloadable
{
    internal const int Places = 5;

    public UITextInt powerText = null!;
    public UIUnitInfo[] unitInfos = [];

    [NotCopied] PlayerUnitData?[]? units_;

    /// <summary>Empties every place.</summary>
    public void Initialize() => Show(null);

    /// <summary>By place; the places beyond them are emptied.</summary>
    public void Show(PlayerUnitData?[]? units)
    {
        for (int place = 0; place < GetUnitCount(); place++)
            SetTeamUnit(place, units?.ElementAtOrDefault(place));
    }

    public void ShowDrafted() => Show(DraftModeSubManager.instance?.teamInfo?.GetTeam());

    /// <summary>The place's display; none when there is no such place.</summary>
    public UIUnitInfo? SetTeamUnit(int unitIndex, PlayerUnitData? unit)
    {
        if (GetUnitInfoByIndex(unitIndex) is not { } display)
            return null;
        GetUnits()[unitIndex] = unit;
        if (unit == null)
            display.Unload();
        else
            display.SetUnit(unit);
        UpdateTeamPower();
        return display;
    }

    public void UpdateTeamPower() => powerText.value = GetUnits().Sum(static hero => hero?.GetStat(StarUnitData.StatType.combatPower) ?? 0);

    public PlayerUnitData?[] GetUnits() => units_ ??= new PlayerUnitData?[GetUnitCount()];

    public int GetUnitCount() => unitInfos.Length;

    public PlayerUnitData? GetUnitByUnitIndex(int unitIndex) => GetUnits().ElementAtOrDefault(unitIndex);

    public UIUnitInfo? GetUnitInfoByIndex(int unitIndex) => unitInfos.ElementAtOrDefault(unitIndex);

    public void Unload() => Initialize();

    /// <summary>Side by side at the top of a plate, with the power at its lower left.</summary>
    internal static UIDraftEventTeam MakeRow(Component plate)
    {
        var team = Make(plate, Sizes.SmallestCard, hasTooltips: true);
        foreach (var (place, card) in team.unitInfos.Index())
            card.FromTop(188, Placing.Spread(place, Places, 280));
        team.powerText.Transform.Parent!.At(0, 0).Place(Sizes.Margin, UIDraftEventSubPanel.TeamLine - 40);
        return team;
    }

    /// <summary>As they stand in a battle, on a plate of their own.</summary>
    internal static UIDraftEventTeam MakeFormation(Component parent, bool hasTooltips)
    {
        var plate = Build.Patch(parent, Tone.Dark, Sizes.Column, 1440);
        Build.Header(plate, "DraftEvent/FrontRow", width: Sizes.DialogWidth).FromTop(100);
        Build.Header(plate, "DraftEvent/BackRow", width: Sizes.DialogWidth).FromTop(700);
        var team = Make(plate, Sizes.GridCard, hasTooltips);
        int front = Team.DefaultFormation.Min(static seat => seat.row);
        foreach (var (place, card) in team.unitInfos.Index())
            card.FromTop(Team.DefaultFormation[place].row == front ? 400 : 1000, Placing.Spread(place, Places, 210));
        team.powerText.Transform.Parent!.FromBottom(112);
        return team;
    }

    static UIDraftEventTeam Make(Component plate, float cardWidth, bool hasTooltips)
    {
        var team = Build.Group(plate, "Team").Fill().GameObject.AddComponent<UIDraftEventTeam>();
        team.unitInfos = [.. Enumerable.Range(0, Places).Select(_ => DraftCard.Make(team, cardWidth, hasTooltips))];
        team.powerText = Build.Chip(team, new(Look.Piece("Sign_Power"), 0), Letters.Label).Number;
        team.powerText.format = Build.Grouped;
        return team;
    }
}

/// <summary>A sewn hollow, and a hero's card over it while it has one.</summary>
sealed class DraftCard : UIUnitInfo
{
    const int Parts = (int)(ItemDisplayElement.Border | ItemDisplayElement.Level | ItemDisplayElement.Element | ItemDisplayElement.Stars
        | ItemDisplayElement.Power | ItemDisplayElement.Background);

    UIAnchor anchor = null!;
    bool hasTooltip;

    public override void Unload()
    {
        base.Unload();
        anchor.RemoveChild();
    }

    protected override void OnUnitChanged() =>
        anchor.AddOrGetChild<UIUnit>()?.SetIUnitData(m_unitData).SetDisplayMode(hasTooltip ? Parts | (int)ItemDisplayElement.Tooltip : Parts);

    /// <summary>Clips move its "Body".</summary>
    /// <param name="hasTooltip">Without one, presses go to whatever holds the card.</param>
    internal static DraftCard Make(Component parent, float width, bool hasTooltip)
    {
        float height = width * CardTemplates.Height / CardTemplates.Width;
        var place = Build.Group(parent, "Place").SetSize(width, height);
        var body = Build.Group(place, "Body").SetSize(width, height);
        Build.Hollow(body, width - 8, height - 8).Sewn(Tone.Dark, 18);
        var anchor = Build.CardAnchor(body, width);
        return place.GameObject.AddComponent<DraftCard>(card => (card.anchor, card.hasTooltip) = (anchor, hasTooltip));
    }

    /// <summary>A gold rim for a card of this width, to lie behind it.</summary>
    internal static Image Rim(Component parent, float width) =>
        Build.Row(parent, Tone.Gold, width * CardTemplates.Height / CardTemplates.Width + 40, width + 40).Named("Rim");

    /// <summary>Lets a card rock for as long as its animator says that it is being edited.</summary>
    internal static Animator Rocking(UIUnitInfo card, float angle)
    {
        var controller = new AnimatorController().Bool(UIDraftEventTeamSelect.Editing);
        var still = controller.Base.State("Still", new Clip(1).Move("Body", AnimatedProperty.Angle, Curve.Constant(0)));
        var rocking = controller.Base.State("Rocking",
            new Clip(1.2f).Loop().Move("Body", AnimatedProperty.Angle, Curve.Through(0, 0, 0.3f, angle, 0.9f, -angle, 1.2f, 0)));
        still.To(rocking).When(UIDraftEventTeamSelect.Editing);
        rocking.To(still).When(UIDraftEventTeamSelect.Editing, false);
        return card.GameObject.AddComponent<Animator>(animator => animator.Controller = controller);
    }

    /// <summary>Bursts of sparks, for where a card lands.</summary>
    internal static UIObjectPool Sparks(Component parent, int count) => Build.Pool(Build.Group(parent, "Sparks").Fill(), () =>
    {
        var burst = GameObject.WithRect("Burst").Rect;
        Build.Particles(burst, Festive.Fountain(Look.Gold, count), isLight: true);
        return burst;
    });

    internal static void Burst(UIObjectPool sparks, UIUnitInfo? card)
    {
        sparks.ReleaseAll();
        if (card != null)
            sparks.Get()?.Transform.Position = card.Transform.Position;
    }
}
