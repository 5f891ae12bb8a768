/*
 * Builds a battle with round numbers and turns what happens in it into one line of text. The
 * constructor loads the game logic, replaces some of the game's hooks and seats both teams; the
 * other methods then act on the battle and mostly return the Stage, so that calls can be chained.
 * A Witness on each unit and the board hooks write to the shared list of events, and Tell joins
 * that list with the stats that differ from the last snapshot. Forget clears the list and takes a
 * new snapshot, so call it after preparations that should not be told; Set does so itself.
 */
using Orvane.Game.Tests.Combat;
using Orvane.Hotfix;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using static Orvane.Zarkona.MatchCombat.MatchCombatGame;

namespace Orvane.Game.Tests.HeroSkills;

/// <summary>
/// A battle in which 100% is exactly 100 points, and that tells what happened in it. Allies are a0 to a4, enemies e0 to e4, by where they began.
/// The hero is a3, in front, and aims at e1. The weakest ally is a0, the hero's weakest neighbour a1, the sturdiest a2, the fullest a4.
/// </summary>
sealed class Stage
{
    public const int Level = 3;

    readonly Battle battle;
    /// <summary>
    /// A null unit stands for something that happened to the board and not to anyone.
    /// </summary>
    readonly List<(Unit? who, string what)> events = [];
    /// <summary>
    /// Filled by Seat and kept for the whole battle: a unit that changes its place is still told by
    /// the seat where it began. ReadStats also takes its units from here.
    /// </summary>
    readonly Dictionary<Unit, string> names = [];
    /// <summary>
    /// Tell looks up each current stat in it, so it must hold the same keys; the constructor's
    /// Forget fills it for the first time.
    /// </summary>
    Dictionary<(Unit, string), int> statsBefore = [];

    /// <summary>
    /// Indexed by the seat at the start; Swap moves units on the board but does not reorder these
    /// arrays.
    /// </summary>
    public readonly Unit[] A, E;

    /// <summary>Every class of buff that anybody was given.</summary>
    public readonly HashSet<string> Given = [];

    public Stage()
    {
        // The loader is one shared instance, so the logic is loaded only if nobody has done it
        // yet.
        if (!HotfixLoader.instance.IsLoaded)
            HotfixLoader.instance.Load(false);
        battle = new(1, Combat.Heroes.All(), Combat.Heroes.All());
        // Defence and the third value are left out, so an attack of 100 gives 100.
        Game.AttackDamageFormula = (attack, _, _) => attack;
        // Within a group of six the index grows by 2 from cell to cell, and by 1 from group to
        // group, both modulo 5. Cells 0 to 3 get 0, 2, 4 and 1, and cell 6 gets 1, so no two
        // neighbours are alike and no match lies ready.
        battle.board.TutorialSetBoardLayout([.. Enumerable.Range(0, 48).Select(cell => TileElementExtension.FromIndex((cell / 6 + cell % 6 * 2) % 5))]);
        // The clearing is only noted; this hook takes no tile off the board.
        Game.TriggerBoardTileElimination = cells => NoteTiles("clears", cells);
        Game.ConvertBoardTiles = (cells, element, kind) =>
        {
            NoteTiles($"makes {kind?.ToString() ?? element.ToString()} of", cells);
            // A mere change of element is told but not carried out. Only a change to a special
            // kind is made on the board.
            return kind == null ? 0 : battle.board.ConvertTile(cells, element, kind);
        };
        // The hook receives the elements that still fall as flags; what is told is the rest of
        // them.
        Game.OverrideBoardElement = falling => events.Add((null, $"no {TileElement.All & ~falling} falls"));
        // Lives and mana are listed by seat, out of 10000. No two lives within a side are equal,
        // so a search for the weakest or the sturdiest has a single answer.
        A = Seat(Game.BottomSideTeam, "a", [4000, 5000, 10000, 9000, 7000], [0, 0, 0, 0, 2000]);
        E = Seat(Game.TopSideTeam, "e", [8000, 6000, 7000, 9000, 10000], [0, 5000, 0, 8000, 0]);
        Forget();
    }

    public MatchCombatGame Game => battle.game;
    public Unit Hero => A[3];

    /// <summary>What has happened so far was only preparation.</summary>
    public Stage Forget()
    {
        events.Clear();
        statsBefore = ReadStats();
        return this;
    }

    /// <summary>What happened, in order and with those to whom the same happened named together; then the numbers that have changed.</summary>
    public string Tell()
    {
        // Stats that went up and down again by the same amount are not told.
        var changes = from stat in ReadStats()
                      let change = stat.Value - statsBefore[stat.Key]
                      where change != 0
                      select ((Unit?)stat.Key.Item1, $"{stat.Key.Item2} {change:+0;-0}");
        // Groups by side and wording, in the order of first appearance: "heals 100" for a0 and
        // later for a1 becomes "a01 heals 100", in the place of the first. A unit to whom the same
        // happens twice has its digit named twice, as in "a00".
        return string.Join("; ", events.Concat(changes).GroupBy(e => (side: e.Item1 == null ? "" : names[e.Item1][..1], what: e.Item2))
            .Select(same => $"{same.Key.side}{string.Concat(same.Select(e => e.Item1 == null ? "" : names[e.Item1][1..]))} {same.Key.what}".Trim()));
    }

    /// <summary>For what is better counted than told: makes this the whole story.</summary>
    public void Say(string story) => Forget().events.Add((null, story));

    /// <summary>
    /// Whatever the change causes is forgotten too, so only what follows is told.
    /// </summary>
    public Stage Set(Action<Stage> change)
    {
        change(this);
        return Forget();
    }

    public Stage Learn(string ability)
    {
        // The ending of the name decides. An active skill is only put in place and waits for Cast,
        // while a passive is cast at once, and what it does is told unless Forget follows.
        if (ability.EndsWith("Active"))
            Hero.activeAbility = new(ability, Level);
        else
        {
            Hero.passiveAbility = new(ability, Level);
            Hero.CastPassive(Game.BottomSideTeam, Game.TopSideTeam, Game.OnGetNewAbilityContext!());
        }
        return this;
    }

    public Stage Cast(int target = 1) => Cast(Hero, E[target]);

    /// <summary>
    /// Goes the way of a player's order, so the bar must be full and it must be the turn of the
    /// caster's side; both are arranged here. A skill that is named stays with the caster
    /// afterwards.
    /// </summary>
    public Stage Cast(Unit caster, Unit target, string? skill = null)
    {
        if (skill != null)
            caster.activeAbility = new(skill, Level);
        caster.mana = caster.manaMax;
        var side = caster.GetTeam(Game)!.teamSide;
        Game.SetCurrentBoardTurn(side);
        // An order that the game refuses fails here, instead of showing up later as an empty
        // story.
        Assert.True(Game.OnPlayerSubmitUseSkill(side, caster.unitCombatId, target.unitCombatId, target.unitCombatId));
        return this;
    }

    /// <summary>
    /// The owner also counts as the giver, and "inc" is the only field that the buff is handed.
    /// </summary>
    public Stage Give(Unit owner, string buff, int inc = 0) => Do(context =>
    {
        uint uuid = 0;
        return Fx.Buff.Add(context, ref uuid, new BuffData(buff, new() { ["inc"] = inc }), owner, owner);
    });

    /// <summary>A tile worth 100.</summary>
    public Stage Tile(Unit from, Unit to, int times = 1, TileElement element = TileElement.Blue) => Repeat(times, () =>
        Do(context => Fx.Damage.Tile(context, to, DamageContext.Create(from, 100), new MatchBoardTile { element = element }, DamageFlags.None)));

    /// <summary>A skill's blow.</summary>
    public Stage Blow(Unit from, Unit to, int damage = 100) => Do(context =>
    {
        int done = 0;
        return Fx.Damage.AbilityCustom(context, from, to, Fix64.Zero, ref done, trueBonus: damage);
    });

    /// <summary>
    /// The blow comes from the first seat of the other side and is worth the life that the unit has
    /// at this moment, 4000 for an untouched a0.
    /// </summary>
    public Stage Fell(Unit unit) => Blow(unit.GetTeam(Game) == Game.TopSideTeam ? A[0] : E[0], unit, unit.life);

    public Stage Heal(Unit unit) => Do(context => Fx.Heal(context, null, unit, 100));

    /// <summary>
    /// Both must be on one side, since only the team of the first is handed over.
    /// </summary>
    public Stage Swap(Unit one, Unit other) => Do(context =>
        Fx.PositionSwap(context, one.GetTeam(Game)!, Place(one), Place(other), one));

    /// <summary>Three tiles are matched, of which some are special; they may leave a special one.</summary>
    public Stage Match(TileElement element = TileElement.Blue, int setOff = 0, bool forms = false, TeamSide by = TeamSide.BottomSide) =>
        Do(context => Game.PostResolveTileAttackByGroup(context, by,
            [.. Enumerable.Range(0, 3).Select(i => new MatchBoardTile { element = element, tileType = i < setOff ? TileType.Crest : TileType.BasicTile })],
            forms ? new MatchBoardTile { element = element, tileType = TileType.Crest } : null));

    /// <summary>Our turn ends, theirs passes and our next begins.</summary>
    public Stage Rounds(int count) => Repeat(count, () =>
    {
        // An enemy's cast may have left the turn with the other side, so it is set back first. The
        // loop then ends our turn and starts theirs, ends theirs and starts ours.
        Game.SetCurrentBoardTurn(TeamSide.BottomSide);
        foreach (var next in new[] { TeamSide.TopSide, TeamSide.BottomSide })
        {
            Game.EndTurn();
            Game.SetCurrentBoardTurn(next);
            Game.StartTurn();
        }
    });

    public Stage Repeat(int times, Action what)
    {
        for (int i = 0; i < times; i++)
            what();
        return this;
    }

    /// <summary>
    /// Looked up anew at each call, because units move; the unit must still have a place in its
    /// team.
    /// </summary>
    public Team.UnitLocation Place(Unit unit) => unit.GetTeam(Game)!.FindUnit(unit.unitCombatId)!;

    Stage Do(Func<IAbilityContext, CombatEffect> what)
    {
        var context = Game.OnGetNewAbilityContext!();
        context.RunCombatEffect(null, what(context));
        return this;
    }

    Unit[] Seat(Team team, string side, int[] lives, int[] mana)
    {
        // The dead are not left out, so that the position in this array remains the seat number.
        var units = team.GetAllUnits(ignoreDead: false);
        for (int i = 0; i < units.Length; i++)
        {
            // The assignments run from left to right, so both maxima stand before life and mana
            // are set. A crit chance of 0 keeps chance out of the damage.
            var unit = units[i];
            (unit.lifeMax, unit.life, unit.manaMax, unit.mana) = (10000, lives[i], 10000, mana[i]);
            (unit.attack.baseValue, unit.defense.baseValue, unit.critChance.baseValue) = (100, 100, 0);
            names[unit] = side + i;
            unit.buffManager.AddBuff(Game.OnGetNewAbilityContext!(), new Witness(this, unit));
        }
        return units;
    }

    /// <summary>
    /// Everything becomes a whole number so that Tell can subtract: multipliers as percentages, yes
    /// or no as 1 or 0. A unit taken off the board is thus told as "on the board -1".
    /// </summary>
    Dictionary<(Unit, string), int> ReadStats() => names.Keys.SelectMany(unit => new (string name, int value)[]
    {
        ("attack", unit.attack.value), ("defence", unit.defense.value), ("crit", unit.critChance.value), ("hit", unit.hitChance.value),
        ("dodge", unit.dodgeChance.value), ("charge", unit.manaChargeSpeed.value), ("healing", Fix64Util.RoundToInt(unit.healMul * 100)),
        ("shielding", Fix64Util.RoundToInt(unit.shieldMul * 100)), ("extra life", unit.GetLife() - unit.life),
        ("taunt", unit.GetTeam(Game)!.tauntUnits.Contains(unit.unitCombatId) ? 1 : 0), ("silence", unit.buffManager.Silenced ? 1 : 0),
        ("on the board", Place(unit).removedFromBoard ? 0 : 1),
    }.Select(stat => KeyValuePair.Create((unit, stat.name), stat.value))).ToDictionary();

    int NoteTiles(string deed, IEnumerable<VecInt2> cells)
    {
        var tiles = cells.Select(battle.board.GetBoardTileInfo).ToList();
        // Several tiles with the same y are a row, with the same x a column, and only their other
        // coordinate is listed, as in "row 2 at 012345". Anything else, a single tile included, is
        // told by its number and elements.
        string which = tiles.Count > 1 && tiles.All(tile => tile.position.y == tiles[0].position.y)
            ? $"row {tiles[0].position.y} at {string.Concat(tiles.Select(tile => tile.position.x))}"
            : tiles.Count > 1 && tiles.All(tile => tile.position.x == tiles[0].position.x)
                ? $"column {tiles[0].position.x} at {string.Concat(tiles.Select(tile => tile.position.y))}"
                : $"{tiles.Count} {string.Join(" and ", tiles.Select(tile => tile.element).Distinct())}";
        // The smallest multiplier counts: when all tiles stand at 1.5 or more, one of them at 1.5,
        // the text says "50 harder", and a single ordinary tile keeps it silent. The list must not
        // be empty, or Min throws.
        int harder = tiles.Min(tile => Fix64Util.RoundToInt(Game.GetTileDamageMultiplier(tile.tileId) * 100)) - 100;
        // Checked here and not told, so any test that touches tiles fails if one of them gives
        // another share of mana.
        Assert.All(tiles, tile => Assert.Equal(Fix64Util.Percent(50), Game.GetTileAttackerManaMul(tile.tileId)));
        events.Add((null, $"{deed} {which}{(harder > 0 ? $", {harder} harder" : "")}"));
        return 0;
    }

    /// <summary>
    /// Only listens: its overrides answer null and so add no effect to the battle. On death it is
    /// disabled, and being enabled again is told as the unit's return.
    /// </summary>
    sealed class Witness : Buff
    {
        readonly Stage stage;
        readonly Unit unit;

        public Witness(Stage stage, Unit unit) =>
            (this.stage, this.unit, uuid, buffPriority, onDeathAction) = (stage, unit, uint.MaxValue, int.MinValue, OnDeathAction.Disable);

        public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damage, DamageProperty property) =>
            Note($"loses {damage.GetDmg()}");

        public override CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int amount) => amount > 0 ? Note($"heals {amount}") : null;

        public override CombatEffect? OnBuffEnabled(IAbilityContext context) => Note($"returns with {unit.life} life and {unit.mana} mana");

        /// <summary>
        /// Mana that changes for other reasons is not told.
        /// </summary>
        public override CombatEffect? OnBuffModifyMana(ManaModReason reason, int delta) => reason == ManaModReason.Ability ? Note($"mana {delta:+0;-0}") : null;

        public override CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation from, Team.UnitLocation to) =>
            Note($"goes to {to.index}");

        /// <summary>
        /// A buff that runs out, or one that cannot be dispelled, goes without a word.
        /// </summary>
        public override CombatEffect? OnBuffRemoveBuff(IAbilityContext context, Buff buff) =>
            buff.isDispellable && !buff.HasExpired() ? Note($"rid of {Name(buff)}") : null;

        public override CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff buff)
        {
            // Its own arrival is no news.
            if (buff == this)
                return null;
            // Noted before the hidden ones are sorted out, so Given also holds buffs that the
            // story leaves out.
            stage.Given.Add(buff.GetType().Name);
            if (buff.IsHidden() || buff is BuffTemporaryHP)
                return null;
            // A minion is told by its health, any other buff by its "inc". A zero and a missing
            // duration are dropped, so a BuffAttackUp of 25 for two turns reads "has AttackUp 25
            // for 2".
            string number = buff is BuffMinion minion ? minion.maxHealth.ToString() : buff.GetFieldString("inc");
            return Note($"has {Name(buff)}{(number == "0" ? "" : " " + number)}{(buff.remainingTurns > 0 ? $" for {buff.remainingTurns}" : "")}");
        }

        static string Name(Buff buff) => buff.GetType().Name.Replace("Buff", "").Replace("Minion", "");

        /// <summary>
        /// Always answers null, which lets the overrides above note something and decline to act in
        /// one expression.
        /// </summary>
        CombatEffect? Note(string what)
        {
            stage.events.Add((unit, what));
            return null;
        }
    }
}
