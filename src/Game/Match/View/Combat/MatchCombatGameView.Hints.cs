/*
 * Shows and hides the hints that accompany a held tile. Picking up compares the tile's element
 * with both teams and takes hints from the effect factory's pools; without a unit of that element
 * on the player's side, a single message replaces them all. Putting down keeps no list of what was
 * shown, but asks each pool for its objects and triggers their fading.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.View;

/// <summary>While a tile is held: who would strike with it, whom it would hurt most and whom least.</summary>
public sealed partial class MatchCombatGameView
{
    const string AttackerHint = "UnitTileElement", StrongHint = "UnitElementStrong", WeakHint = "UnitElementWeak", MissingHint = "UnitTileElementMissing";

    /// <summary>
    /// HandlePutDownTile hides only what comes from these pools, so a new kind of hint has to be
    /// listed here too.
    /// </summary>
    static readonly string[] hintPools = [AttackerHint, StrongHint, WeakHint, MissingHint];

    public void HandlePickUpTile(VecInt2 cell, TeamSide playerSide, TileElement tileElement)
    {
        var attackers = Array.FindAll(GetTeam(playerSide).GetAllUnits(ignoreDead: false), unit => unit.element == tileElement);
        if (attackers.Length == 0)
        {
            ShowHeroMissing(playerSide, tileElement);
            return;
        }
        // Also the fallen: their tiles still strike.
        foreach (var unit in attackers)
            ShowHint(AttackerHint, unit);
        // Only living heroes of the other side are judged, each gets at most one hint, and an
        // element that is neither strong nor weak against them gives none.
        foreach (var unit in GetTeam(playerSide == TeamSide.TopSide ? TeamSide.BottomSide : TeamSide.TopSide).GetHeroes(ignoreDead: true))
        {
            if (tileElement.IsStrongAgainst(unit.element))
                ShowHint(StrongHint, unit);
            else if (tileElement.IsWeakAgainst(unit.element))
                ShowHint(WeakHint, unit);
        }
    }

    /// <summary>The hints go back to their pools by themselves when they have faded.</summary>
    public void HandlePutDownTile(VecInt2 cell, TeamSide playerSide, TileElement tileElement)
    {
        foreach (string pool in hintPools)
            foreach (var hint in GetVfxFactory()?.GetAllCreatedObjects(pool) ?? [])
                hint.GetComponent<Animator>()?.SetTrigger("Hide");
    }

    void ShowHint(string pool, Unit unit)
    {
        // Without a factory or a free result from it, the hint is null and the lines below do
        // nothing.
        var hint = GetVfxFactory()?.Create(pool);
        hint?.Transform.Position = GetUnitPosition(unit.unitCombatId);
        hint?.GetComponent<UIByElement>()?.SetElement(unit.element);
    }

    void ShowHeroMissing(TeamSide side, TileElement element)
    {
        if (GetVfxFactory()?.Create(MissingHint) is not { } hint)
            return;
        // Takes X and Y from the team but keeps the hint's own depth: a team at (3, 5, 0) and a
        // hint at Z -2 give (3, 5, -2).
        hint.Transform.Position = GetTeamPosition(side) with { Z = hint.Transform.Position.Z };
        string name = TooltipConstants.ToColorString(element.GetName().ToString(), element);
        // The order of the parameters matters to the localized text: first the element's tag, then
        // its coloured name.
        ObjectData.GetObjectData<Label>(hint, "Text")?.Text =
            new StringParamLoc("Matchboard/HeroMissing", [TooltipConstants.ElementToTag(element), name]).ToString();
    }
}
