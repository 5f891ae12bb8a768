using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Buffs;

/// <summary>
/// Two full teams without a board, on which blows can be struck by hand. Every hero has 1000 life and 100 attack;
/// defence changes nothing, and nobody misses, dodges or hits critically unless a test says so.
/// </summary>
sealed class Duel
{
    sealed class Hero : Unit
    {
        public Hero(int combatId) : base(combatId)
        {
            life = lifeMax = 1000;
            manaMax = 10000;
            attack.baseValue = 100;
            critChance.baseValue = 0;
            element = TileElement.Blue;
        }
    }

    int casts;

    public readonly MatchCombatGame Game = new();

    public Duel()
    {
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        var stream = new RandomUtil.Generator(7);
        var view = new ValidationEmptyView();
        Game.OnGetNewAbilityContext = () => new AbilityContext(++casts, Game, view, stream);
        Game.isVideoCaptureMode = true;
        Game.Initialize(stream, false, false, [], [], 0, false);
        Game.AttackDamageFormula = (attack, _, _) => attack;
        foreach (var location in Game.BottomSideTeam.teamFormation.Concat(Game.TopSideTeam.teamFormation))
            (location.unit, location.removedFromBoard) = (new Hero(location.unit.unitCombatId), false);
    }

    /// <summary>A hero of the player's side, by slot.</summary>
    public Unit this[int slot] => Game.BottomSideTeam.teamFormation[slot].unit;

    public Unit Enemy(int slot) => Game.TopSideTeam.teamFormation[slot].unit;

    public IAbilityContext Context() => Game.OnGetNewAbilityContext!();

    /// <summary>Gives a buff by the name of its class, as skills and the server do.</summary>
    public Buff Give(Unit owner, string buff, int inc, int? turns = null, Unit? caster = null)
    {
        var parameters = new Dictionary<string, object?> { ["inc"] = inc };
        if (turns != null)
            parameters["maxTurns"] = turns;
        return Give(owner, new BuffData(buff, parameters), caster);
    }

    public Buff Give(Unit owner, BuffData data, Unit? caster = null)
    {
        uint uuid = 0;
        var context = Context();
        context.RunCombatEffect(null, Fx.Buff.Add(context, ref uuid, data, owner, caster ?? owner));
        return owner.buffManager.GetBuff(uuid)!;
    }

    /// <summary>A skill's blow; answers the damage that was really done.</summary>
    public int Strike(Unit attacker, Unit target, int damage, DamageTypes type = DamageTypes.Ability)
    {
        int done = 0;
        var context = Context();
        context.RunCombatEffect(null, Fx.Damage.AbilityCustom(context, attacker, target, Fix64.Zero, ref done, trueBonus: damage, damageType: type));
        return done;
    }

    public void StrikeByTile(Unit attacker, Unit target, int damage, TileElement element = TileElement.Blue)
    {
        var context = Context();
        context.RunCombatEffect(null,
            Fx.Damage.Tile(context, target, DamageContext.Create(attacker, damage), new MatchBoardTile { element = element }, DamageFlags.None));
    }

    public void Heal(Unit target, int amount)
    {
        var context = Context();
        context.RunCombatEffect(null, Fx.Heal(context, null, target, amount));
    }

    /// <summary>The end of a turn of the unit's side, as far as its buffs are concerned.</summary>
    public void EndTurn(Unit unit)
    {
        var context = Context();
        context.RunCombatEffect(null, unit.buffManager.OnEndTurn(context));
    }

    public void StartTurn(Unit unit)
    {
        var context = Context();
        context.RunCombatEffect(null, unit.buffManager.OnStartTurn(context));
    }
}
