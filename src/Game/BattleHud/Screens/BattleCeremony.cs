using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.View;

/// <summary>
/// What the shows before and after a battle share: they borrow the battle's view so that their animation can move it,
/// and keep every press away from it.
/// </summary>
public abstract class BattleCeremony : Component
{
    public const string Bundle = "matchcombat/screens/prefabs";

    public Animator anim = null!;
    public Transform gameViewContainer = null!;

    Transform? borrowed, home;
    int placeAtHome;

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
