using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Hands data to the parts of a visual effect.</summary>
public static class Vfx
{
    /// <summary>Each record goes to the instance's own components of its kind, or to the one that it names.</summary>
    public static void Process(IMatchCombatGameView? gameView, IVfxData?[]? records, GameObject? instance)
    {
        if (records == null || instance == null)
            return;
        foreach (var record in records)
        {
            if (record == null)
                continue;
            foreach (var component in instance.Components)
                if (record.GetViewType().IsInstanceOfType(component) && component is IVfxView view
                    && (string.IsNullOrEmpty(record.GetId()) || record.GetId() == view.GetId()))
                    view.Process(gameView, record);
        }
    }

    public static float GetWaitTime(GameObject? instance) => instance?.GetComponent<VfxWait>()?.duration ?? 0;

    /// <summary>Tells an animator which way its side looks.</summary>
    public static VfxDataAnimator? SetTeamSide(VfxDataAnimator? data, MatchCombatGame.TeamSide teamSide)
    {
        data?.AddParameter("TeamSide", AnimatorParamType.Float, teamSide == MatchCombatGame.TeamSide.BottomSide ? 1 : -1);
        return data;
    }

    /// <summary>Moves the instance in the plane, then levels it with whatever it hangs under.</summary>
    internal static void Place(GameObject instance, Vector2 position)
    {
        var transform = instance.Transform;
        transform.Position = new Vector3(position, 0);
        transform.LocalPosition = transform.LocalPosition with { Z = 0 };
    }
}
