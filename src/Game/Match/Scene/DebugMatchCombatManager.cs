/*
 * Turns function keys, number keys and taps on tiles into changes of the running battle. Each
 * frame OnUpdate first reads which number and tile type are held, then acts on keys that were
 * released; a tap uses the last values read. Unit actions go through Run, which wraps one effect
 * per unit in a fresh ability context, and tile changes take the same road through
 * RunCombatEffect. Other code can reach the component through the static instance and call the
 * public methods directly.
 */
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Lets a developer meddle with a running battle, by keys or from afar. It only runs behind the developer's switch,
/// and the server accepts no battle that it has changed.
/// </summary>
public sealed class DebugMatchCombatManager : Component
{
    const int Lethal = 100_000;

    /// <summary>
    /// Binds the keys and is also the list of names that OnUnitAction accepts. A new name needs a
    /// branch of its own there, or it ends in the last one and prints the buffs.
    /// </summary>
    static readonly (Key Key, string Action)[] unitKeys =
        [(Key.F7, "AttackBoost"), (Key.F9, "KillUnit"), (Key.F10, "HealToFull"), (Key.F11, "GiveFullMana"), (Key.F12, "BuffReport")];

    public MatchCombatGameManager matchCombatGameManager = null!;
    public bool isVideoCaptureMode;

    public static DebugMatchCombatManager? instance { get; private set; }

    /// <summary>What a tap on a tile turns it into: chosen by holding 1 to 5, and F1 or F2.</summary>
    public TileElement element { get; set; }
    public TileType tileType { get; set; }

    MatchCombatGame Game => matchCombatGameManager.Game;

    /// <summary>
    /// The manager is checked first, because Game reads through it.
    /// </summary>
    public bool IsPlayerTurn() => matchCombatGameManager != null && Game.GetCurrentBoardTurn() == MatchCombatGame.TeamSide.BottomSide;

    /// <param name="unitIndex">1 to 5 are the places of the bottom team, 6 to 10 those of the top one.</param>
    public void OnUnitAction(string unitAction, int unitIndex)
    {
        // Also turns away index 0, which OnUpdate passes when no number is held, so that the unit
        // keys need a number. Unknown names do nothing.
        if (unitIndex is < 1 or > 2 * Team.MAX_TEAM_SIZE || !Array.Exists(unitKeys, known => known.Action == unitAction))
            return;
        var team = unitIndex <= Team.MAX_TEAM_SIZE ? Game.BottomSideTeam : Game.TopSideTeam;
        // Maps both ranges onto places counted from 0: with teams of 5, index 7 becomes (7 - 1) %
        // 5 = 1, the second place of the top team.
        var unit = team.GetTeamFormation()[(unitIndex - 1) % Team.MAX_TEAM_SIZE].unit;
        // Boosts all living units of the chosen team, not just the one at the index. As it comes
        // before the check for a marker, an empty place will do to name the team.
        if (unitAction == "AttackBoost")
            Run(team.GetAllUnits(ignoreDead: true), Boost);
        else if (unit is UnitMarker)
            OrvDebug.Log("No Unit");
        else if (unitAction == "KillUnit")
            Run([unit], Kill);
        else if (unitAction == "HealToFull")
            Run([unit], static (context, unit) => Fx.Heal(context, unit, unit, unit.IsDead() ? 100 : 1_000_000));
        else if (unitAction == "GiveFullMana")
            Run([unit], static (_, unit) => Fx.ModifyMana(unit, 10_000_000, ManaModReason.Ability));
        else
            foreach (var buff in unit.buffManager.GetAllBuffs())
                OrvDebug.Log($"Buff On Unit: {buff} uuid: {buff.uuid}");
    }

    public bool OnClickTile(VecInt2 pos) => OnClickTile(pos, element, tileType);

    public bool OnClickTile(VecInt2 pos, TileElement element, TileType? tileType)
    {
        OrvDebug.Log($"[DebugMatchCombatManager].OnClickTile {pos} - {element}");
        // No number from 1 to 5 was held, so the tap leaves the tile as it is. False tells the
        // caller that nothing was converted.
        if (element == TileElement.None)
            return false;
        var context = matchCombatGameManager.GetNewAbilityContext();
        context.RunCombatEffect(null, new CombatEffectBoardTileConvert(context, [pos], element, tileType));
        return true;
    }

    /// <summary>
    /// The assignments run from right to left: the own flag flips, and the game and the view get
    /// the same new value, so the three stay equal.
    /// </summary>
    public void ToggleVideoCaptureMode() =>
        matchCombatGameManager.gameView.SetVideoCaptureMode(Game.isVideoCaptureMode = isVideoCaptureMode = !isVideoCaptureMode);

    /// <summary>Repeats a recorded move as if the player had made it.</summary>
    public void ForcePlayerAction(PlayerAction playerAction)
    {
        // Calls the submit delegates directly, past the turn and lesson checks that
        // LocalHumanPlayer makes before it submits. If the player or the delegate is missing, the
        // move is dropped in silence.
        var player = matchCombatGameManager.BottomSidePlayer;
        if (playerAction is PlayerActionUseSkill skill)
            player?.SubmitUseSkill?.Invoke(skill.casterId, skill.targetId);
        else if (playerAction is PlayerActionSwapTile swap)
            player?.SubmitSwapTiles?.Invoke(swap.from, swap.to);
        else
            Log.Error("Failed to find valid player action: " + playerAction.GetType());
    }

    protected override void OnStart()
    {
        // The first component keeps the place; a later one still works but is not reachable
        // through instance.
        if (instance == null)
            instance = this;
        matchCombatGameManager.boardView.EventRequestActivateTile += cell => OnClickTile(cell);
    }

    protected override void OnDestroyed()
    {
        // Clears the field only for its own object, so that the end of a second component does not
        // remove the first.
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    protected override void OnUpdate()
    {
        // Read before any action, as the same number chooses the tile element and the unit.
        int index = HeldNumber();
        // Numbers shift to an index from 0: key 3 gives FromIndex(2). Numbers above the count of
        // elements still name a unit, but give None and so no tile change.
        element = index is >= 1 and <= TileElementExtension.NUM_ELEMENTS ? TileElementExtension.FromIndex(index - 1) : TileElement.None;
        tileType = RawInput.IsDown(Key.F1) ? TileType.Crest : RawInput.IsDown(Key.F2) ? TileType.LineBombH : TileType.BasicTile;
        // While F1 or F2 is held, or no battle is on, the action keys are ignored. The element and
        // type above are set regardless, so taps still see them.
        if (tileType != TileType.BasicTile || !matchCombatGameManager.IsBattleOn)
            return;
        // Keys act on release, so holding one does not repeat it. Of F4, F8 and F6 one at most
        // acts in a frame; the keys of the table are checked in addition.
        if (RawInput.WentUp(Key.F4))
            matchCombatGameManager.ForceAbandonGame(GameEventGameEnd.Result.TopSideWin, showEndGameScreen: false, isAbandon: true);
        // Not F5, which starts the game anew.
        else if (RawInput.WentUp(Key.F8))
            Run(Game.BottomSideTeam.GetAllUnits(ignoreDead: true), Kill);
        else if (RawInput.WentUp(Key.F6))
            Run(Game.TopSideTeam.GetAllUnits(ignoreDead: true), Kill);
        foreach (var (key, action) in unitKeys)
            if (RawInput.WentUp(key))
                OnUnitAction(action, index);
    }

    /// <summary>The key 0 counts as 10; none as 0.</summary>
    static int HeldNumber()
    {
        // The lowest number wins when several are held. For 10 the remainder is 0, which gives
        // Digit0; for 4 it gives the key four further on.
        for (int number = 1; number <= 10; number++)
            if (RawInput.IsDown(Key.Digit0 + number % 10))
                return number;
        return 0;
    }

    void Run(Unit[] units, Func<AbilityContext, Unit, CombatEffect> act)
    {
        // All units share one context, and Parallel starts their effects together instead of one
        // after another. An empty array gives an effect without parts.
        var context = matchCombatGameManager.GetNewAbilityContext();
        context.RunCombatEffect(null, Fx.Control.Parallel(Array.ConvertAll(units, unit => act(context, unit))));
    }

    static CombatEffect Kill(AbilityContext context, Unit unit)
    {
        // The constructor demands a ref for the damage done; the result is not used here. The unit
        // counts as its own attacker.
        int done = 0;
        return new CombatEffectDamage(context, unit, unit, Lethal, DamageTypes.System, ref done, null, noAnimation: false);
    }

    static CombatEffect Boost(AbilityContext context, Unit unit)
    {
        // Needed for the ref parameter and then dropped, so the buff's id is not kept for a later
        // removal.
        uint uuid = 0;
        return Fx.Buff.Add(context, ref uuid, new BuffData("BuffAttackUp", new() { ["inc"] = 500, ["maxTurns"] = -1 }), unit, unit);
    }
}
