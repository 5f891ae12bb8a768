/*
 * Shows a hand that follows the tile moved by the player given to Initialize, by listening to that
 * player's Submit events. The announcement of a pick-up starts HandFollowTile, which hovers,
 * grips, waits for the put-down, follows the tile and leaves. The put-down just clears
 * isTilePickedUp, which that task looks at in every frame. Make builds the object and its
 * animator; Initialize must run before the hand reacts, and Unload undoes it.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The opponent's hand: it comes down on the tile that the computer has chosen, takes hold of it, and carries it to its new cell.</summary>
public sealed class LocalPlayerView : Component
{
    /// <summary>Seconds that the hand needs to close, so that it has when the tile is picked up.</summary>
    const float GripTime = 0.175f;

    public Transform handTransform = null!;
    public Animator handAnim = null!;

    MatchBoardView? boardView;
    IPlayer? player;
    /// <summary>
    /// True from the announcement, before the hand has closed, until the put-down.
    /// </summary>
    bool isTilePickedUp;

    public void Initialize(MatchBoardView? boardView, IPlayer? player)
    {
        // With either one missing the call does nothing, and an earlier connection stays.
        if (boardView == null || player == null)
            return;
        // Comes first, as it removes the handlers from the former player and clears the very
        // fields set next. It also disables the animator, which is enabled again at the end.
        Unload();
        (this.boardView, this.player) = (boardView, player);
        player.SubmitAboutToPickUpTile += OnAIPlayerAboutToPickUpTile;
        player.SubmitPutDownTile += OnAIPlayerPutDownTile;
        handAnim.Enabled = true;
    }

    public void Unload()
    {
        // The handlers must go while player still refers to the old one; the line after these
        // clears it.
        player?.SubmitAboutToPickUpTile -= OnAIPlayerAboutToPickUpTile;
        player?.SubmitPutDownTile -= OnAIPlayerPutDownTile;
        (player, boardView, isTilePickedUp) = (null, null, false);
        StopTasks();
        handAnim.Rebind();
        handAnim.Enabled = false;
    }

    public void OnAIPlayerAboutToPickUpTile(VecInt2 tilePos)
    {
        if (boardView?.GetTileView(tilePos) is not { } tile)
            return;
        isTilePickedUp = true;
        // A new tile ends the task for the last one, so two tasks do not pull at the same hand.
        StopTasks();
        StartTask(HandFollowTile(tile));
    }

    public void OnAIPlayerPutDownTile(VecInt2 tilePos) => isTilePickedUp = false;

    IEnumerator HandFollowTile(TileView tile)
    {
        // Set before the trigger, so the hand appears over the tile and not where it last let go.
        handTransform.Position = tile.Transform.Position;
        handAnim.SetBool("IsDisplayed", true);
        handAnim.SetTrigger("AboutToPickUpTile");
        // Waits less than the full pick-up time, so that closing ends with it: a wait of 0.6
        // leaves 0.425 before the grip of 0.175. Without settings the hand grips at once.
        if (ABTestManager.instance is { } settings && settings.IsInit())
            yield return Wait.Seconds(settings.GetData().aiTilePickUpWait - GripTime);
        // The loop below then waits for the put-down, and after it for the tile to move. It also
        // ends when the tile is switched off or the board has no more to show, so a move that
        // never comes does not hold the hand there.
        handAnim.SetTrigger("PickUpTile");
        // The swap follows the put-down, and the board begins to show it a moment later.
        while (isTilePickedUp || !tile.IsMoving && tile.IsActiveAndEnabled && boardView!.IsPlayingViewEvents)
            yield return null;
        while (tile.IsMoving)
        {
            yield return null;
            // Read after the yield, to take the tile's new place in every frame, its last one
            // included.
            handTransform.Position = tile.Transform.Position;
        }
        handAnim.SetBool("IsDisplayed", false);
        handAnim.SetTrigger("PutDownTile");
    }

    /// <summary>It reaches in from the opponent's side, and its finger tip is the object's place.</summary>
    public static LocalPlayerView Make(Component parent)
    {
        // The root is moved to the tile and the body is animated inside it, so the clips and
        // HandFollowTile do not write to the same transform.
        var root = Build.Group(parent, "Hand").SetSize(10, 10);
        var body = Build.Group(root, "Body").SetSize(10, 10).Scaled(1, 160);
        // Invisible until the Hover clip fades it in.
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        Build.Picture(body, Look.Thing("Hand"), 250).Place(42, -118);
        return root.GameObject.AddComponent<LocalPlayerView>(view =>
            (view.handTransform, view.handAnim) = (root, root.GameObject.AddComponent<Animator>(static made => made.Controller = Motion())));
    }

    static AnimatorController Motion()
    {
        var controller = new AnimatorController().Bool("IsDisplayed").Trigger("AboutToPickUpTile").Trigger("PickUpTile").Trigger("PutDownTile");
        var away = controller.Base.State("Away");
        // Each clip begins where the one before ends: Hover comes down to 60 at size 1.1, Grip
        // goes on from there to 8 and 0.94, and Leave starts at those. Change one end and its
        // neighbour too, or the hand jumps.
        var hover = controller.Base.State("Hover", Pose(0.25f, Curve.Eased(Ease.OutCubic, 320, 60, 0.25f), Curve.Constant(1.1f), Curve.Linear(0, 1, 0.12f)));
        var grip = controller.Base.State("Grip",
            Pose(GripTime, Curve.Eased(Ease.InQuad, 60, 8, GripTime), Curve.Linear(1.1f, 0.94f, GripTime), Curve.Constant(1)));
        var leave = controller.Base.State("Leave",
            Pose(0.2f, Curve.Eased(Ease.InQuad, 8, 200, 0.2f), Curve.Linear(0.94f, 1.1f, 0.2f), Curve.Linear(1, 0, 0.2f)));
        // Reachable from any state and without a blend, so a new pick-up can interrupt a hand that
        // is still leaving.
        controller.Base.Any.To(hover, 0).When("AboutToPickUpTile");
        hover.To(grip, 0.04f).When("PickUpTile");
        grip.To(leave, 0).When("PutDownTile");
        leave.To(away, 0);
        return controller;

        // The names "Body" here and in Make must agree, as the clips find their object by it.
        static Clip Pose(float length, Curve height, Curve size, Curve alpha) =>
            new Clip(length).Move("Body", AnimatedProperty.Y, height).Scale("Body", size).Move("Body", Motions.Alpha, alpha);
    }
}
