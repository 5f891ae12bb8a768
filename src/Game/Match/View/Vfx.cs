using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Hands data to the parts of a visual effect.</summary>
public static class Vfx
{
    public static void Process(IMatchCombatGameView? gameView, IVfxData[]? records, GameObject? instance) => throw new NotImplementedException();

    public static float GetWaitTime(GameObject? instance) => throw new NotImplementedException();

    /// <summary>Tells an animator which way its side looks.</summary>
    public static VfxDataAnimator? SetTeamSide(VfxDataAnimator? data, MatchCombatGame.TeamSide teamSide)
    {
        data?.AddParameter("TeamSide", AnimatorParamType.Float, teamSide == MatchCombatGame.TeamSide.BottomSide ? 1 : -1);
        return data;
    }
}
