/*
 * Turns resolved match groups into damage, mana and events. OnMatchAttack collects the tiles of
 * all groups, lets buffs react, has ResolveTileAttacks strike the side whose turn it is not, then
 * lets buffs react again. Each tile goes through ResolveTileAttack, which calls Strike for each
 * unit hit and GiveMana for the attackers, and packs the effects into one AttackData for the
 * EventTileAttack hook. It shares isConsumeMove with the submit methods, which read it once the
 * board has answered, and the tile multipliers, which are dropped as each tile resolves.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// From a resolved match group to damage and mana: every tile strikes whoever stands in its column,
/// with the attack of all heroes of its element.
/// </summary>
public sealed partial class MatchCombatGame
{
    /// <summary>Match groups resolved since the current move began.</summary>
    public int comboCount { get; private set; }

    /// <summary>
    /// Has to come after the last match group of a move, or the next move goes on counting from the
    /// old combo.
    /// </summary>
    public void OnMoveResolveEnd() => comboCount = 0;

    public void OnMatchAttack(IModelEvent modelEvent)
    {
        if (modelEvent is not ModelEventBoardResolveMatchGroup resolved)
            return;

        // Taken first, so that what the tiles do is shown under the smallest of the three cast indexes.
        var attackContext = NewContext();
        var tiles = new List<MatchBoardTile>();
        // Only core matches count towards the longest one; absorbed tiles do not, and it stays 0
        // when no group has a core.
        int highest = 0;
        foreach (var group in resolved.matchGroups)
        {
            if (group.coreMatch is { } core)
            {
                tiles.AddRange(core);
                highest = Math.Max(highest, core.Length);
            }
            if (group.absorbedMatch is { } absorbed)
                tiles.AddRange(absorbed);
            // The tiles add up over the groups, absorbed ones included. With a threshold of 5, two
            // groups of three reach it at the second (6 >= 5), and that group's core is reported.
            // Clearing the flag lets the submit method leave the player the move, and keeps later
            // groups of the same move from granting another.
            if (isConsumeMove && tiles.Count >= CombatOptions.comboTilesForBonusTurn)
            {
                isConsumeMove = false;
                OnGainExtraMove?.Invoke(attackContext.GetAbilityCastIndex(), group.coreMatch ?? []);
            }
        }
        if (currentBoardTurn == TeamSide.BottomSide)
            CountMatches(resolved, tiles);
        // Raised before the strike, so the event already includes these groups: two groups after
        // an earlier one report 3.
        comboCount += resolved.matchGroups.Length;

        // These reactions run before the strike reads attack, defense and tile multipliers, so
        // what a buff changes here can still count for it.
        var context = NewContext();
        var reactions = CombatEffectParallel.For(context);
        foreach (var group in resolved.matchGroups)
            reactions.Add(PreResolveTileAttackByGroup(context, currentBoardTurn, group.GetAllMatchedTiles()));
        context.RunCombatEffect(null, reactions);

        ResolveTileAttacks(attackContext, resolved.resolveIndex, OtherSide(currentBoardTurn), comboCount, highest, tiles);

        // A further context gives the reactions after the strike their own cast index, behind that
        // of the reactions before it.
        context = NewContext();
        reactions = CombatEffectParallel.For(context);
        foreach (var group in resolved.matchGroups)
        {
            reactions.Add(PostResolveTileAttackByGroup(context, currentBoardTurn, group.GetAllMatchedTiles(),
                resolved.GetSpecialTileFormed(group.matchGroupId)));
        }
        context.RunCombatEffect(null, reactions);
    }

    /// <summary>Lets the buffs of both sides see a match group before it strikes, those of the matching side first.</summary>
    public CombatEffect PreResolveTileAttackByGroup(IAbilityContext context, TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles)
    {
        var reactions = CombatEffectParallel.For(context);
        foreach (var unit in GetTeam(matcher).GetHeroes(true))
            reactions.Add(unit.buffManager.OnBuffPreMatchTiles(context, matcher, tiles));
        foreach (var unit in GetOtherTeam(matcher).GetHeroes(true))
            reactions.Add(unit.buffManager.OnBuffPreMatchTiles(context, matcher, tiles));
        return reactions;
    }

    /// <summary>The same after it has struck; <paramref name="createdTile"/> is the special tile that it left.</summary>
    public CombatEffect PostResolveTileAttackByGroup(IAbilityContext context, TeamSide matcher,
        IReadOnlyList<MatchBoardTile> tiles, MatchBoardTile? createdTile)
    {
        var reactions = CombatEffectParallel.For(context);
        foreach (var unit in GetTeam(matcher).GetHeroes(true))
            reactions.Add(unit.buffManager.OnBuffMatchTiles(context, matcher, tiles, createdTile));
        foreach (var unit in GetOtherTeam(matcher).GetHeroes(true))
            reactions.Add(unit.buffManager.OnBuffMatchTiles(context, matcher, tiles, createdTile));
        return reactions;
    }

    /// <summary>
    /// The combo and match counts are only passed on to the event and do not change the damage. The
    /// parameter comboCount hides the property of the same name here.
    /// </summary>
    public void ResolveTileAttacks(IAbilityContext context, int resolveIndex, TeamSide targetSide,
        int comboCount, int highestMatchCount, IReadOnlyList<MatchBoardTile> tiles)
    {
        var targetTeam = GetTeam(targetSide);
        var attackTeam = GetOtherTeam(targetSide);
        var attacks = new List<GameEventTileAttack.AttackData>(tiles.Count);
        // Keep the order of the tiles: each strike may roll for hit and dodge, and another order
        // would hand the same random numbers to other strikes.
        for (int i = 0; i < tiles.Count; i++)
            attacks.Add(ResolveTileAttack(context, targetTeam, attackTeam, tiles[i]));
        EventTileAttack?.Invoke(new GameEventTileAttack
        {
            abilityCastIndex = context.GetAbilityCastIndex(),
            resolveIndex = resolveIndex,
            targetTeam = targetSide,
            comboCount = comboCount,
            highestMatchCount = highestMatchCount,
            attacks = attacks,
        });
        // Follows the event, so the attack is announced before the deaths under the same cast
        // index. It may also end the match.
        ResolveUnitKills(context.GetAbilityCastIndex());
    }

    public GameEventTileAttack.AttackData ResolveTileAttack(IAbilityContext context, Team targetTeam, Team attackTeam, MatchBoardTile tile)
    {
        var attackers = GetAttackers(attackTeam, tile.element);
        var tileFactor = CombatOptions.attackFormulaOptions.tileDamageMultiplier * GetTileDamageMultiplier(tile.tileId);
        var defenderMana = CombatOptions.manaSpeedAttacked * GetTileDefenderManaMul(tile.tileId);
        // Damage is shared among these units, but each of them gets the full defender mana.
        var hits = targetTeam.TargetUnitsToHitByTile(tile);
        int targetRow = -1;
        TileElement targetElement = default;
        DamageFlags flags = default;

        var effects = CombatEffectParallel.For(context);
        bool isWatched = context.GetView().IsWatched;
        if (isWatched && hits.Count > 0)
            effects.Add(Fx.Audio.TriggerSfx("SFX/Gameplay/Tiles/Hit"));
        // The event has room for one row, element and set of flags, so with several hits those of
        // the last one stay. Without a hit the row remains -1.
        foreach (var hit in hits)
        {
            (targetRow, targetElement) = (hit.row, hit.unit.element);
            effects.Add(Strike(context, attackers, hit.unit, hits.Count, tile, tileFactor, out flags));
            if (defenderMana > Fix64.Zero)
                effects.Add(Fx.ModifyMana(hit.unit, Fix64Util.RoundToInt(defenderMana), ManaModReason.TileHit));
        }

        Fix64 attackerMana = GetManaSpeed(tile.tileType);
        // A tile that hits nobody pays its attackers a percentage more: a bonus of 50 gives (50 +
        // 100) / 100, or 1.5 times the mana.
        if (hits.Count == 0)
            attackerMana *= Fix64Util.Ratio(CombatOptions.manaSpeedBonusMultiplierNoHit + 100, 100);
        int mana = (int)(attackerMana * GetTileAttackerManaMul(tile.tileId));
        if (mana > 0)
        {
            // Only the display needs a position. Without a viewer it stays null and GiveMana adds
            // the same mana without the flight.
            var from = isWatched ? new UnitRowPositionContext(targetTeam.teamSide, targetRow, tile.position.x) : null;
            if (from != null && hits.Count == 0)
                effects.Add(Fx.Visual.SpawnVfx(from, "ManaGain"));
            GiveMana(effects, attackers, mana, from);
        }

        // All three multipliers have been read by now, so the entry can go. Removing it earlier
        // would make them fall back to one.
        combatTileData.Remove(tile.tileId);
        return new GameEventTileAttack.AttackData
        {
            tileId = tile.tileId,
            tile = tile.position,
            element = tile.element,
            targetRow = targetRow,
            targetElement = targetElement,
            damageFlags = flags,
            attackEffect = effects,
        };
    }

    /// <summary>What one tile does to one of the <paramref name="hitCount"/> units that share its damage.</summary>
    CombatEffect Strike(IAbilityContext context, Unit[] attackers, Unit target, int hitCount, MatchBoardTile tile, Fix64 factor, out DamageFlags flags)
    {
        // The factor is passed by value, so the element bonus against one unit does not carry over
        // to the next.
        var options = CombatOptions.attackFormulaOptions;
        var damages = new Fix64[attackers.Length];
        // Without a hero of the tile's element there is no damage to share and no roll is made,
        // but the damage effect is still created, with this flag.
        flags = DamageFlags.NoUnit;
        if (attackers.Length > 0)
        {
            flags = DamageFlags.None;
            int attackSum = 0;
            for (int i = 0; i < attackers.Length; i++)
            {
                int attack = attackers[i].attack.value;
                damages[i] = attack;
                attackSum += attack;
            }
            int damage = AttackDamageFormula!(attackSum, target.defense.value, target.lvl);
            if (tile.element.IsStrongAgainst(target.element))
                factor *= options.elemStrongMultiplier;
            else if (tile.element.IsWeakAgainst(target.element))
                factor *= options.elemWeakMultiplier;
            // The split rounds up before the factor applies, and the result rounds up again.
            // Damage 100 on 3 units gives 102 / 3 = 34, and a factor of 1.5 makes it 51.
            damage = Fix64Util.CeilToInt((damage + hitCount - 1) / hitCount * factor);
            // Each attacker is credited in proportion to its attack: 51 damage from attacks of 150
            // and 50 gives about 38.25 and 12.75. A sum of zero would divide by zero, so everyone
            // then gets nothing.
            var share = attackSum == 0 ? Fix64.Zero : Fix64Util.Ratio(damage, attackSum);
            for (int i = 0; i < damages.Length; i++)
                damages[i] = share * damages[i];
        }

        var damageContext = DamageContext.Create(attackers, damages);
        if (attackers.Length > 0)
        {
            if (!RollHit(attackers))
            {
                damageContext.MulDmg(options.missDamageMultiplier, "miss");
                flags |= DamageFlags.Miss;
            }
            // Rolled after a miss too.
            if (RollDodge(target))
            {
                damageContext.MulDmg(options.missDamageMultiplier, "dodge");
                flags |= DamageFlags.Dodge;
            }
        }
        return Fx.Damage.Tile(context, target, damageContext, tile, flags);
    }

    /// <summary>The mana flies to the living attackers, if anybody watches where it comes from.</summary>
    static void GiveMana(CombatEffectParallel effects, Unit[] attackers, int mana, IPositionContext? from)
    {
        // Each living attacker gets the whole amount; it is not split. The check is needed because
        // GetAttackers includes the dead.
        foreach (var attacker in attackers)
        {
            if (attacker.IsDead())
                continue;
            var flight = from == null ? null : Fx.Visual.Projectile(from, new UnitPositionContext(attacker), "ManaProjectile");
            var gain = Fx.ModifyMana(attacker, mana, ManaModReason.TileMatch);
            effects.Add(flight == null ? gain : Fx.Control.Sequence(flight, gain));
        }
    }

    /// <summary>The fallen still lend their attack.</summary>
    static Unit[] GetAttackers(Team team, TileElement element)
    {
        // Strike pairs attackers and damages by index, so this order must stay as it is between
        // the two.
        var attackers = new SlotList<Unit>();
        foreach (var unit in team.GetHeroes(false))
        {
            if (unit.element == element)
                attackers.Add(unit);
        }
        return attackers.ToArray();
    }

    void CountMatches(ModelEventBoardResolveMatchGroup resolved, List<MatchBoardTile> tiles)
    {
        // Runs only for the bottom side's turn. A special tile counts whether it was in the core
        // or absorbed.
        foreach (var tile in tiles)
        {
            if (tile.tileType != TileType.BasicTile)
                gameStatsTracker.TrackAction(GameStatsType.SpecialTileMatched, roundTurnNum, 1);
        }
        foreach (var (_, tile) in resolved.tilesCreated)
        {
            if (tile.tileType != TileType.BasicTile)
                gameStatsTracker.TrackAction(GameStatsType.SpecialTileFormed, roundTurnNum, 1);
        }
        gameStatsTracker.TrackAction(GameStatsType.MatchCombos, roundTurnNum, resolved.matchGroups.Length);
    }
}
