/*
 * Builds the prefab of the tutorial layer in code. Make sets up the root component and, below one
 * content group, the lit area, the pool of frames, the bubbles and the hand, and stores them in
 * the fields through which the component later moves and shows them.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

public sealed partial class UIBattleSceneTutorial
{
    const string Asset = "BattleTutorial";

    public static OrvAssetPrefab Prefab => new(InlineTutorialManager.Bundle, Asset);

    [Template(InlineTutorialManager.Bundle, Asset)]
    static GameObject Make()
    {
        var layer = GameObject.WithRect(Asset).AddComponent<UIBattleSceneTutorial>();
        var content = layer.content = Build.Group(layer, "Content").Fill();
        // The layer lies over the battle, so it must let taps through to the tiles and heroes
        // below.
        layer.contentGroup = content.GameObject.AddComponent<CanvasGroup>(static group => group.BlocksRaycasts = false);
        layer.lit = Build.Group(content, "Lit");
        var frames = Build.Group(content, "Highlights").Fill();
        layer.highlightWidget = frames.GameObject.AddComponent<UIWidget>(static widget =>
            (widget.displayOnAwake, widget.deactivateOnHide, widget.blockRaycasts, widget.easeTime) = (false, false, false, 0.2f));
        layer.highlightPool = Build.Pool(frames, MakeFrame);
        layer.battleUnitSpeechBubble = Build.HeroBubble(content, distance: 130);
        (layer.topTeamSpeechBubble, layer.bottomTeamSpeechBubble) = (Build.PlacedBubble(content, "TopBubble"), Build.PlacedBubble(content, "BottomBubble"));
        layer.pointer = Build.Picture(content, Look.Thing("Hand"), 280).Named("Hand");
        // Positions and turns apply to the pivot, so this spot near the hand's top edge lands on
        // the target, not its middle.
        layer.pointer.Rect.Pivot = new(0.43f, 0.93f);
        // Hidden until Point switches it on.
        layer.pointer.GameObject.SetActive(false);
        return layer.GameObject;
    }

    static Component MakeFrame()
    {
        var frame = GameObject.WithRect("Frame").Rect;
        Build.Picture(frame, Look.Piece("Outline_Glow")).Fill(-36, -36, -36, -36).Tinted(Look.Gold);
        return frame;
    }
}
