using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.View;

/// <summary>
/// What the shows before and after a battle share: they borrow the battle's view so that their animation can move it,
/// they keep every press away from it, and a tap hurries them.
/// </summary>
public abstract class BattleCeremony : Component, IPointerDownHandler
{
    public const string Bundle = "matchcombat/screens/prefabs";

    const float HurriedSpeed = 4;

    public Animator anim = null!;
    public Transform gameViewContainer = null!;

    Transform? borrowed, home;
    int placeAtHome;

    public void OnPointerDown(PointerEventData eventData) => anim.Speed = HurriedSpeed;

    /// <summary>The view goes home first: below a screen that is being destroyed it would be switched off, and all its tasks would end.</summary>
    public void Dismiss()
    {
        GiveBack();
        GameObject.Destroy();
    }

    public virtual void Unload() => GiveBack();

    protected override void OnDisabled() => Unload();

    protected void Borrow(MatchCombatGameView gameView)
    {
        (borrowed, home, placeAtHome) = (gameView.Transform, gameView.Transform.Parent, gameView.Transform.SiblingIndex);
        borrowed.SetParent(gameViewContainer);
    }

    /// <summary>Waits so many seconds of the animation, however fast that runs.</summary>
    protected IEnumerator Beat(float seconds)
    {
        for (; seconds > 0; seconds -= Time.Delta * anim.Speed)
            yield return null;
    }

    void GiveBack()
    {
        // A scene that is unloaded takes the view's home along, and the view with this screen.
        if (borrowed != null && home != null && home.GameObject.IsActive)
        {
            borrowed.SetParent(home);
            (borrowed.SiblingIndex, borrowed.LocalScale) = (placeAtHome, Vector3.One);
        }
        borrowed = home = null;
    }
}
