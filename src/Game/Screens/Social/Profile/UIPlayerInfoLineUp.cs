using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using PlayerProfile = Orvane.Social.PlayerProfile;

namespace Orvane.UI.MetaUI;

/// <summary>A player's first team, standing in their arena. The more room it has, the larger it is and the further its rows stand apart.</summary>
public sealed class UIPlayerInfoLineUp : UIPlayerInfo
{
    const float FigureWidth = 420, Pitch = 250, RowShare = 0.8f;

    UIUnitInfo[] heroes = [];

    public override void Unload()
    {
        base.Unload();
        foreach (var hero in heroes)
            if (hero != null)
                hero.Unload();
    }

    protected override void OnPlayerChanged(PlayerProfile profile)
    {
        for (int place = 0; place < heroes.Length; place++)
        {
            if (profile.GetPlayerUnit(place, profile.GetSelectedTeamIndex()) is { } hero)
                heroes[place].SetUnit(hero, hero.GetStarLevel());
            else
                heroes[place].Unload();
        }
    }

    internal static UIPlayerInfoLineUp Make(RectTransform floor)
    {
        int[] backToFront = [0, 4, 2, 1, 3];
        var heroes = new UIUnitInfo[backToFront.Length];
        foreach (int place in backToFront)
        {
            float foot = place % 2 == 1 ? 0 : 1 - RowShare;
            var stand = Build.Group(floor, $"Hero{place}");
            (stand.AnchorMin, stand.AnchorMax, stand.SizeDelta) = (new(0.5f, foot), new(0.5f, foot + RowShare), new(FigureWidth, 0));
            var figure = Build.UnitImage(stand.Place(Placing.Spread(place, heroes.Length, Pitch), 0), UIUnitImage.UiType.FullFigure, FigureWidth).Fill();
            // They come when the page has arrived, so that opening it pays nothing for them.
            (figure.unitImage!.takesTurns, figure.unitImage.displayDelay) = (true, PopMotion.ArrivingTime + 0.03f * place);
            heroes[place] = Build.UnitInfo(stand);
        }
        return floor.GameObject.AddComponent<UIPlayerInfoLineUp>(made => made.heroes = heroes);
    }
}
