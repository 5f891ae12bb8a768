using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>Teams: as a row of cards, and as figures who stand together.</summary>
public static partial class Build
{
    internal const string TeamsBundle = "meta/teams/prefabs";

    const string TeamToggle = "TeamToggle";
    const int TeamPlaces = BattleUnitsManager.DEFAULT_MAX_UNIT_COUNT;

    /// <summary>A team's places side by side: each a sewn hollow, and over it the anchor for a card.</summary>
    public static RectTransform TeamRow(Component parent, float cardWidth, out (RectTransform Whole, Image Hollow, UIAnchor Card)[] places)
    {
        float step = cardWidth + 20, height = cardWidth * CardTemplates.Height / CardTemplates.Width;
        var row = Group(parent, "TeamCards").SetSize(step * TeamPlaces, height);
        places = new (RectTransform, Image, UIAnchor)[TeamPlaces];
        for (int i = 0; i < TeamPlaces; i++)
        {
            var place = Group(row, $"Slot{i}").SetSize(cardWidth, height).Place(Placing.Spread(i, TeamPlaces, step), 0);
            places[i] = (place, Hollow(place, cardWidth - 8, height - 8).Sewn(Tone.Dark, 18), CardAnchor(place, cardWidth));
        }
        return row;
    }

    /// <summary>The cards of one team.</summary>
    public static UITeamPreset TeamCards(Component parent, float cardWidth = Sizes.TeamCard)
    {
        var team = TeamRow(parent, cardWidth, out var places).GameObject.AddComponent<UITeamPreset>();
        team.slots = Array.ConvertAll(places, static place => new UITeamPreset.SlotData(place.Whole.Pressable(),
            place.Whole.GameObject.AddComponent<UIUnitInfoAnchors>(info => info.anchorUnits = [place.Card]), place.Card.Transform, place.Whole));
        return team;
    }

    /// <summary>On a plate as wide as the column: the chosen team's cards, and a line with the numbered teams and the cost.</summary>
    /// <param name="lineY">Of that line, from the plate's middle; likewise <paramref name="cardsY"/>.</param>
    public static UITeamPresets TeamSwitcher(Component plate, float cardsY, float lineY)
    {
        var team = TeamCards(plate).Place(0, cardsY);
        Title(plate, "MainView/Heroes/Team", Letters.Heading, 172).Left(Sizes.PlatePadding, lineY);
        var toggles = Group(plate, "Presets").SetSize(392, Sizes.Small).Left(240, lineY).Abreast(Sizes.DenseGap, ChildAlignment.MiddleLeft);

        team.teamInfo = TeamCost(plate, Letters.Label).Right(Sizes.PlatePadding, lineY);

        return plate.GameObject.AddComponent<UITeamPresets>(made =>
        {
            (made.teamToggleRect, made.teamToggleGroup) = (toggles, toggles.GameObject.AddComponent<UIToggleGroup>());
            (made.teamTogglePrefab, made.uiTeamPreset) = (new(TeamsBundle, TeamToggle), team);
        });
    }

    /// <summary>What a team costs and may cost, in red when that is too much.</summary>
    public static UITeamInfoCost TeamCost(Component parent, float size)
    {
        var cost = Chip(parent, default, size, maxWidth: size * 6.5f).Named("Cost");
        (cost.Number.localizedFormat, cost.Number.useLocalizedFormat) = ("MainView/Heroes/Cost", true);
        cost.Number.SetValueCount(2);
        return cost.GameObject.AddComponent<UITeamInfoCost>(info => info.costAndMaxCostText = cost.Number);
    }

    /// <summary>Three heroes behind and two in front, each on its stand with its element and level. An empty place shows nothing.</summary>
    public static UITeamPreset.SlotData[] Formation(Component parent)
    {
        var root = Group(parent, "Formation").SetSize(1240, 700);
        var slots = new UITeamPreset.SlotData[TeamPlaces];
        // From the back to the front.
        foreach (int place in (int[])[0, 4, 2, 1, 3])
        {
            bool isFront = place % 2 == 1;
            float size = isFront ? 460 : 410;
            var stand = Group(root, $"Slot{place}").SetSize(size, size).Place(Placing.Spread(place, TeamPlaces, 226), isFront ? -110 : 130);
            // Narrower than the picture, so that a press finds the hero who is seen there.
            var figure = Group(stand, "Figure").SetSize(size * 0.64f, size).Arriving(place * 2, 0.6f);
            Picture(figure, Look.Effect("Ground_Shadow"), size, size * 0.3f).FromBottom(size * 0.08f);
            UnitImage(figure, UIUnitImage.UiType.FullFigure, size);
            var level = Chip(figure, default).FromBottom(22, isFront || place == 2 ? 0 : Math.Sign(place - 2) * 36);
            stand.GameObject.AddComponent<HeroStand>(made => (made.figure, made.level) = (figure.GameObject, level));
            slots[place] = new(figure.Pressable(), UnitInfo(stand), stand, figure);
            figure.GameObject.SetActive(false);
        }
        return slots;
    }

    [Template(TeamsBundle, TeamToggle)]
    static GameObject MakeTeamToggle() => Alone(static bench => Choice(bench, "", null).Named(TeamToggle)).GameObject;

    /// <summary>Shows its figure only while it has a hero.</summary>
    sealed class HeroStand : UIUnitInfo
    {
        public GameObject figure = null!;
        public GoodsLabel level = null!;

        public override void Unload()
        {
            base.Unload();
            figure.SetActive(false);
        }

        protected override void OnUnitChanged()
        {
            figure.SetActive(true);
            level.Show(new(Elements.Picture("Element", Hero!.element), m_unitData!.GetLevel()));
        }
    }
}
