using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Anim;

namespace Orvane.UI.MetaUI;

/// <summary>How a team comes in.</summary>
static class TeamMotion
{
    /// <summary>Lets each place bounce, the first at once and the others so many seconds of real time apart.</summary>
    public static IEnumerator OneAfterAnother(IEnumerable<Transform> places, float gap)
    {
        foreach (var place in places)
        {
            (place.GetComponent<Animator>() ?? AnimPresets.AddAnimatorPreset(place.GameObject, AnimPresets.Anchor, true))?.SetTrigger("AddChild");
            yield return Wait.RealSeconds(gap);
        }
    }
}
