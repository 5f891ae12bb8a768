using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>Where a side's heroes stand, and the ribbon that tells whose turn it is.</summary>
static class TeamTemplates
{
    const string Bundle = UnitViewTemplate.Bundle, KitBundle = "ui/kit/textures.hd";

    /// <summary>The height that two rows need. Of what a taller screen has to spare, a share goes to each edge and the rest between the rows.</summary>
    const float Tight = 700, ShareOfEdge = 0.33f;

    /// <summary>From the middle of the board to its frame.</summary>
    const float Frame = 556;

    /// <summary>Each hero stands before the columns whose tiles hit it.</summary>
    static readonly float[] places = [-528, -264, 0, 264, 528];

    /// <summary>Seconds before the ribbon comes: the eye is still on the last numbers.</summary>
    const float Breath = 0.3f;

    static readonly AnimatorController ribbonMotion = RibbonMotion();

    [Template(Bundle, "TeamView_Top"), Template(Bundle, "TeamView_Bottom")]
    static GameObject Formation(string name)
    {
        bool isTop = name == "TeamView_Top";
        var root = GameObject.WithRect(name).Rect.SetSize(Stage.Reference.X, Tight);
        var team = root.GameObject.AddComponent<TeamView>();
        team.unitImagesParent = Build.Group(root, "Figures").Fill();
        var upper = Row(root, "Upper row", 1 - ShareOfEdge, Tight - UnitViewTemplate.Above);
        var lower = Row(root, "Lower row", ShareOfEdge, UnitViewTemplate.Below + 8);
        team.rowPositions = isTop ? [lower, upper] : [upper, lower];
        // In the back row, where all that a tile sets free is in sight.
        team.emptyRowPosition = team.rowPositions[1];
        team.anchorUnitViews = [.. places.Select((x, slot) =>
            UnitViewTemplate.Spot(team.rowPositions[Team.DefaultFormation[slot].row], $"Place {slot}", x, 0).GameObject.AddComponent<UIAnchor>())];
        team.unitViewPool = Build.Group(root, "Spare cards").GameObject.AddComponent<UIObjectPool>(pool =>
            (pool.prefab, pool.initCount, pool.inactiveTransform) = (new(Bundle, "UnitView"), 0, pool.Transform));
        team.abilityTooltip = AbilityTooltipTemplate.Make(root, isTop);
        return root.GameObject;
    }

    /// <param name="y">Its height when there is nothing to spare.</param>
    static RectTransform Row(RectTransform root, string name, float anchor, float y) =>
        Build.Group(root, name).SetSize(10, 10).Pin(0.5f, anchor, 0, y - anchor * Tight);

    [Template(Bundle, "TeamSideView")]
    static GameObject Banner()
    {
        var root = UnitViewTemplate.Loose("TeamSideView");
        var ribbon = Build.Ribbon(root, Tone.Blue, "", 760);
        ribbon.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        // Over a held hero's sheet, which ends at the board's edge.
        ribbon.GameObject.AddComponent<Canvas>(static canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, AbilityTooltipTemplate.Order + 1));
        ribbon.Show(new(KitBundle, "Ribbon_Blue"));
        var text = ribbon.GameObject.GetComponentInChildren<LocalizedLabel>()!;
        text.FontSize = Letters.Title;
        root.GameObject.AddComponent<TeamSideView>(banner =>
        {
            banner.anims = [root.GameObject.AddComponent<Animator>(static motion => motion.Controller = ribbonMotion)];
            banner.renderers = [new([ribbon.GetComponent<OrvAssetSpriteRenderer>()], new(KitBundle, "Ribbon_Red"), new(KitBundle, "Ribbon_Blue"))];
            (banner.text, banner.topToBottomTime, banner.bottomToTopTime) = (text, Breath + 0.15f, Breath + 0.25f);
        });
        return root.GameObject;
    }

    // It springs up over the board and is gone from there before a hand could move: it settles, small, on the edge of whoever plays.
    static AnimatorController RibbonMotion()
    {
        var controller = new AnimatorController().Bool("IsFirstTurn").Float("TeamSide").Trigger("SwitchTeam");
        // Not left to its rest: the loader of its picture writes the same alpha.
        controller.Base.State("Away", new Clip(0).Move("Ribbon", Motions.Alpha, Curve.Constant(0)));
        controller.Base.Any.To(controller.Base.State("Announce", Announce(1)).BlendTo(Announce(-1), "TeamSide"), 0).When("SwitchTeam");
        return controller;

        static Clip Announce(float side) => new Clip(Breath + 0.7f).At<TeamSideView>(Breath, static banner => banner.PlaySound())
            .Move("Ribbon", Motions.Alpha, Curve.Steps(Breath, 0, Breath + 0.06f, 1))
            .Move("Ribbon", AnimatedProperty.Y, Curve.Through(Breath, side * 150, Breath + 0.14f, side * 330, Breath + 0.45f, side * 350,
                Breath + 0.65f, side * Frame))
            .Scale("Ribbon", Curve.Through(Breath, 0.5f, Breath + 0.14f, 1.3f, Breath + 0.24f, 1.15f, Breath + 0.45f, 1.15f,
                Breath + 0.63f, 0.46f, Breath + 0.7f, 0.5f));
    }
}
