using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>Leaves no doubt whose turn it is, long after the banner has gone: the board's rim shines in that side's colour.</summary>
public sealed class TurnLight : Component
{
    const float Speed = 5;

    public CanvasGroup top = null!, bottom = null!;

    MatchCombatGame.TeamSide? side;

    /// <param name="turn">None while it is nobody's.</param>
    public void Show(MatchCombatGame.TeamSide? turn) => side = turn;

    protected override void OnUpdate()
    {
        Approach(top, side == MatchCombatGame.TeamSide.TopSide);
        Approach(bottom, side == MatchCombatGame.TeamSide.BottomSide);
    }

    static void Approach(CanvasGroup light, bool isOn) => light.Alpha = Math.Clamp(light.Alpha + (isOn ? Speed : -Speed) * Time.Delta, 0, 1);
}
