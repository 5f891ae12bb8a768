using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One of the player's teams, standing in the lobby's arena. A tap on a hero shows who it is.</summary>
public sealed class UIMainViewTeam : Component, IUnloadable
{
    public UITeamPreset team = null!;

    /// <param name="teamIndex">Below 0 for the team that fights next.</param>
    public void SetTeam(int teamIndex) => team.Initialize(BattleUnitsManager.instance, teamIndex, isAnimated: false);

    public void Unload() => team.Unload();

    public static UIMainViewTeam Make(Component place)
    {
        var figures = place.GameObject.AddComponent<UITeamPreset>(made => made.slots = Build.Formation(place));
        return place.GameObject.AddComponent<UIMainViewTeam>(made => made.team = figures);
    }

    protected override void OnCreated() => team.onSlotClick += (_, slot) => team.OpenTooltip(slot);
}
