/*
 * Plays battles in the real scene and compares what the view shows with what the rules hold. Fight
 * begins a battle with chosen heroes, Do runs a combat effect and waits for the turn, and
 * AssertPictureIsTheModel compares cards, bars, buffs and leftover effects with the model. The
 * model is ahead of the view while a skill is being shown, so tests either wait for the turn or
 * look at that gap on purpose. Other tests call the cards and bars directly to check a single
 * number or look.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Game.Tests.InBattle;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Game.Tests.BattleHud;

/// <summary>Cards, numbers and effects in the battle's own scene.</summary>
public sealed class HeroesInBattleTests : BattleSceneTest
{
    MatchCombatGameView View => Manager.gameView;

    /// <summary>
    /// Asks the teams anew on each use, so it follows the battle of the moment.
    /// </summary>
    IEnumerable<Unit> Everybody => Rules.BottomSideTeam.GetAllUnits(false).Concat(Rules.TopSideTeam.GetAllUnits(false));

    [Fact]
    public void Every_hero_casts_and_every_battle_ends_with_the_picture_where_the_model_is()
    {
        // Collects warnings over the whole run; they are judged after the last battle.
        using var warnings = new LogEar((_, kind) => kind == LogKind.Warning);
        string[] heroes = [.. RandomBattles.FindHeroes()], relics = [.. RelicTrial.FindRelics()];
        string[][] teams = [.. heroes.Chunk(Team.MAX_TEAM_SIZE)];
        var casters = new HashSet<string>();
        for (int number = 0; number < teams.Length; number++)
        {
            // Each team meets the one five places further on, wrapping around: of 8 teams, number
            // 6 meets number 3. Relics go in pairs, and once they run out the list is simply
            // empty.
            Fight(teams[number], teams[(number + 5) % teams.Length], [.. relics.Skip(number * 2).Take(2)]);
            foreach (var hero in Rules.BottomSideTeam.GetAllUnits(true))
            {
                // Twice the full mana, so that a hero is not kept from casting by a lack of it.
                Do(_ => Fx.ModifyMana(hero, hero.manaMax * 2, ManaModReason.Ability));
                int moves = Manager.PlayerActions.Count;
                TapHero(hero.unitCombatId);
                // A tap is not yet a cast. The hero is noted only if the tap really added an
                // action; whoever never manages it shows up at the end.
                if (Manager.PlayerActions.Count > moves)
                    casters.Add(hero.unitTemplateId);
                AwaitTurn();
                View.GetUnitView(hero.unitCombatId)!.OnHold();
            }
            View.bottomTeamView.HideAbilityTooltip();
            AssertPictureIsTheModel();

            // From here on the battle is left to the StandIn, a second at a time, with a limit of
            // 1200 so that an endless battle fails instead of hanging.
            var standIn = Manager.GameObject.AddComponent<StandIn>();
            for (int second = 0; EndsPlayed == 0; second++, FrameLoop.Run(1))
                Assert.True(second < 1200, "The battle does not end.");
            standIn.DestroyNow();
            AssertPictureIsTheModel();
        }
        Assert.Empty(warnings.Heard.Distinct());
        // Without heroes the next check would pass with nothing tested.
        Assert.NotEmpty(heroes);
        Assert.Empty(heroes.Except(casters));

        View.Unload();
        // After unloading, whatever was taken from a pool must be back in it. The tile pool is
        // left out of this.
        Assert.Empty(Below<GameObjectPool>(View).Where(pool => pool.inUseCount > 0 && pool != Board.tilePool).Select(pool => pool.Name));
    }

    /// <summary>
    /// 100 - 250 is shown as 0, but the bar has to remember -150: the healing of 950 then gives
    /// 800, not 950. With a shield of 300 the total is 1100, more than the maximum life of 1000,
    /// and so the scale of the bar grows with it.
    /// </summary>
    [Fact]
    public void A_bar_adds_up_in_whatever_order_its_changes_are_shown()
    {
        Begin();
        var bar = View.GetUnitView(1)!.lifeBar;
        bar.SetShield(100, 1000, 0, instant: true);
        bar.TakeHit(250);
        Assert.Equal((0, 0f), (bar.Life, bar.lifeBar.GetAdjustedFillValue(0)));
        bar.TakeHeal(950);
        bar.ModifyShield(300);
        Settle();
        Assert.Equal((800, 1100f, 1f), (bar.Life, bar.lifeBar.totalMaxValue, bar.lifeBar.GetAdjustedFillValue(1)));
    }

    /// <summary>
    /// The trail marks the life before the hit on the scale after it. With 1000 life, 250 shield
    /// and a hit of 100 the scale is 900 + 250 = 1150, and 1000 / 1150 is 0.87. A shield that comes
    /// or goes changes the scale but leaves no trail: 1000 / 1250 is 0.8.
    /// </summary>
    [Theory]
    [InlineData(500, 300, -300, 0, 0.5)]
    [InlineData(500, 300, -300, 100, 0.5)]
    [InlineData(1000, 0, 250, 0, 0.8)]
    [InlineData(1000, 250, -250, 100, 1)]
    [InlineData(1000, 250, 0, 100, 0.87)]
    public void Only_lost_life_leaves_a_trail(int life, int shield, int shieldDelta, int damage, double trail)
    {
        Begin();
        var bar = View.GetUnitView(1)!.lifeBar;
        bar.SetShield(life, 1000, shield, instant: true);
        FrameLoop.Run(2);
        bar.ModifyShield(shieldDelta);
        if (damage > 0)
            bar.TakeHit(damage);
        // Early enough that the trail has not yet run down to the new life.
        FrameLoop.Run(0.05);
        Assert.Equal(trail, bar.lifeDangerDelayBar!.imageFill!.FillAmount, 0.01);
    }

    /// <summary>
    /// Blue is strong against red, green weak and yellow normal. A miss, a dodge or a shield takes
    /// the weak look even for blue, and brings its own word in place of "Strong".
    /// </summary>
    [Theory]
    [InlineData(TileElement.Yellow, DamageFlags.None, null, "Normal", null)]
    [InlineData(TileElement.Blue, DamageFlags.None, null, "Strong", "Strong")]
    [InlineData(TileElement.Green, DamageFlags.None, null, "Weak", "Weak")]
    [InlineData(TileElement.Blue, DamageFlags.Miss, null, "Weak", "Miss")]
    [InlineData(TileElement.Blue, DamageFlags.Miss | DamageFlags.Dodge, null, "Weak", "Dodge")]
    [InlineData(TileElement.Blue, DamageFlags.None, DamageContext.DAMAGE_REASON_SHIELD, "Weak", "Shielded")]
    [InlineData(TileElement.Yellow, DamageFlags.None, DamageContext.DAMAGE_REASON_CRITICAL, "Normal", "CriticalFX")]
    public void A_hit_on_a_red_hero_has_its_look_and_says_its_word_once(TileElement attack, DamageFlags flags, string? reason, string look, string? word)
    {
        Begin();
        var damage = DamageContext.Create(Everybody.First(), 100);
        if (reason != null)
            damage.SetDmg(60, reason);
        // Three tiles hit the same place at once; the numbers may repeat, the word may not.
        for (int tile = 0; tile < 3; tile++)
            View.damageTextSpawn.SpawnDamageText(default, default, damage, flags, attack, TileElement.Red);

        var texts = SeenTexts();
        Assert.All(texts, text => Assert.StartsWith("DamageText_" + look, text.Name));
        // What does not begin with a digit is a word, so the numbers fall out of the comparison.
        Assert.Equal(word == null ? [] : [ScriptLocalization.Get("Matchboard/" + word)],
            texts.Select(text => text.damageText!.Text).Where(text => !char.IsDigit(text[0])));
    }

    [Fact]
    public void Many_hits_on_one_hero_do_not_cover_each_other_and_a_dodge_among_them_is_said()
    {
        Begin();
        // Nine hits on one place, 0.03 seconds apart, numbered 880 to 888 to tell them apart. The
        // last one is a dodge, which must be said although "Strong" is already there.
        for (int hit = 0; hit < 9; hit++, FrameLoop.Run(0.03))
            View.damageTextSpawn.SpawnDamageText(default, new(0, -100), DamageContext.Create(Everybody.First(), 880 + hit),
                hit == 8 ? DamageFlags.Dodge : DamageFlags.None, TileElement.Blue, TileElement.Red);
        FrameLoop.Run(0.25);

        var labels = SeenTexts().ConvertAll(text => text.damageText!);
        string[] words = [ScriptLocalization.Get("Matchboard/Dodge"), ScriptLocalization.Get("Matchboard/Strong")];
        // The expected list is written as sorting leaves it, numbers before words. Each word
        // appears once for the nine hits.
        Assert.Equal([.. Enumerable.Range(880, 9).Select(number => $"{number}"), .. words], labels.Select(label => label.Text).Order());
        // Takes each pair once, by comparing a label with those after it.
        foreach (var (one, other) in labels.SelectMany((one, index) => labels.Skip(index + 1).Select(other => (one, other))))
        {
            var apart = System.Numerics.Vector3.Abs(one.Transform.Position - other.Transform.Position);
            // Two labels are clear of each other if on one axis their centres are farther apart
            // than half their sizes together.
            Assert.True(apart.X > (Width(one) + Width(other)) / 2 || apart.Y > (Height(one) + Height(other)) / 2, $"{one.Text} covers {other.Text}");
        }

        // The scale is two levels above the label, so the plain width has to be multiplied by it.
        static float Width(Label label) => label.PreferredWidth * label.Transform.Parent!.Parent!.LocalScale.X;
        // Of a digit, which has nothing below the line.
        static float Height(Label label) => 0.75f * label.FontSize * label.Transform.Parent!.Parent!.LocalScale.Y;
    }

    [Fact]
    public void A_held_hero_tells_about_itself_and_does_not_cast()
    {
        Fight(["PaladinStarUnitData"], ["FangStarUnitData"], []);
        var hero = Rules.GetUnitByCombatId(1)!;
        // The hero is given full mana, so that a release could cast, and a buff with the number
        // 37, which is easy to find in the tooltip.
        Do(context => Fx.Control.Parallel(Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability),
            new CombatEffectBuffAdd(context, new("BuffAttackUp", new() { ["inc"] = 37 }), hero, hero)));
        var tooltip = View.bottomTeamView.abilityTooltip!;
        Finger.Press(System.Numerics.Vector.AsVector2(View.GetUnitPosition(1)));
        Settle();
        Assert.True(tooltip.IsDisplayed());
        Assert.Contains(Below<Label>(tooltip), label => label.Text == hero.GetAbility(0)!.GetName());
        Assert.Contains("37", Assert.Single(Below<BuffTooltip>(tooltip)).descriptionText.Text);

        Finger.Release();
        Settle();
        Assert.False(tooltip.GameObject.IsActive);
        // Letting go after a hold ends the tooltip and must not count as a tap.
        Assert.Empty(Manager.PlayerActions);
    }

    [Fact]
    public void Heroes_that_are_ready_blessed_and_aimed_at_wait_without_allocating()
    {
        Fight(["OsmiaStarUnitData", "PaladinStarUnitData"], ["FangStarUnitData"], []);
        foreach (var hero in Rules.BottomSideTeam.GetAllUnits(true))
        {
            // Mana before the tap lets the hero cast, and mana after it makes the hero ready
            // again, so that its effects for both states are on screen during the measurement.
            Do(_ => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));
            TapHero(hero.unitCombatId);
            Do(_ => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));
        }
        TapHero(6);
        // Lets what is still being shown run out, so that the measured second is one of mere
        // waiting.
        FrameLoop.Run(6);
        // Makes sure that the minion icons are there, since otherwise their share would not be
        // measured.
        Assert.NotEmpty(Below<BuffMinionIcon>(View));
        // Counts this thread's allocations, garbage included, so even short-lived objects in a
        // frame show up.
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Run(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_tap_waits_until_the_last_skill_has_changed_the_board_and_a_slide_is_not_made_on_tiles_that_will_go()
    {
        Fight(["EarthShakerStarUnitData", "ZionStarUnitData"], ["FangStarUnitData", "PaladinStarUnitData"], []);
        var heroes = Rules.BottomSideTeam.GetAllUnits(true);
        foreach (var hero in heroes)
            Do(_ => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));
        foreach (var hero in heroes)
            TapHero(hero.unitCombatId);
        // The second tap is kept, not lost: it becomes an action after the first skill has been
        // shown.
        Assert.Single(Manager.PlayerActions);
        var (from, to) = AnySwap();
        Drag(from, to);
        // While the picture lags behind the board, the slide made just before must come to
        // nothing; the list after the turn holds the two casts and no swap.
        Assert.True(Board.IsBehind);
        AwaitTurn();
        Assert.Equal(heroes.Select(hero => hero.unitCombatId), Manager.PlayerActions.Cast<PlayerActionUseSkill>().Select(cast => cast.casterId));
        // The skills have changed the tiles, so a swap is looked up anew.
        Drag(AnySwap().From, AnySwap().To);
        Assert.IsType<PlayerActionSwapTile>(Manager.PlayerActions[^1]);
    }

    [Fact]
    public void While_a_skill_changes_the_board_a_slide_is_shaken_off_and_a_tile_that_stays_held_is_taken_up_afterwards()
    {
        Fight(["EarthShakerStarUnitData"], ["FangStarUnitData", "PaladinStarUnitData"], []);
        var hero = Rules.GetUnitByCombatId(1)!;
        Do(_ => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));
        TapHero(1);
        var (from, to) = AnySwap();
        var tile = Board.GetTileView(from)!;
        Finger.Press(PlaceOf(from));
        Finger.MoveTo(PlaceOf(to));
        // The tile springs back instead of swapping while the skill is still being shown.
        Assert.Equal("Spring", tile.anim.CurrentState());
        Finger.Release();

        Finger.Press(PlaceOf(from));
        // Pressed again and held: the tile is not lifted yet, and after the turn it is, without a
        // new press.
        Assert.Equal((true, false), (Board.IsBehind, IsLifted()));
        AwaitTurn();
        Assert.True(IsLifted());
        Finger.MoveTo(PlaceOf(to));
        Finger.Release();
        Assert.Equal(from, Assert.IsType<PlayerActionSwapTile>(Manager.PlayerActions[^1]).from);

        // Looks the tile up by its place on each call, as another one may lie there after the
        // skill.
        bool IsLifted() => Board.GetTileView(from)!.anim.GetBool(TileView.IsPointerDown);
    }

    [Fact]
    public void A_silenced_hero_does_not_say_that_it_is_ready_until_it_is_free()
    {
        Fight(["PaladinStarUnitData"], ["FangStarUnitData"], []);
        var (hero, card) = (Rules.GetUnitByCombatId(1)!, View.GetUnitView(1)!);
        // The silence comes before the mana, so that the hero becomes full while it is silenced.
        Do(context => new CombatEffectBuffAdd(context, new("BuffSilence", []), hero, hero));
        Do(_ => Fx.ModifyMana(hero, hero.manaMax, ManaModReason.Ability));
        // Before, not one of the ready marks may show; after the silence is lifted, they must show
        // together.
        Assert.Equal((false, true), (card.skillReadyObjs.Any(mark => mark!.ActiveSelf), card.silencedMark.ActiveSelf));
        TapHero(1);
        Assert.Empty(Manager.PlayerActions);
        Do(context => new CombatEffectSilence(context, hero, false));
        Assert.Equal((true, false), (card.skillReadyObjs.All(mark => mark!.ActiveSelf), card.silencedMark.ActiveSelf));
    }

    [Fact]
    public void Tiles_without_a_hero_say_so_where_they_hit()
    {
        Fight(["PaladinStarUnitData"], ["FangStarUnitData", "PaladinStarUnitData", "ZionStarUnitData"], []);
        // Looks for a swap whose matches contain no yellow, the one element that the lone hero at
        // the bottom could answer for.
        var (from, to) = Manager.Board.GetAllPossibleMoves().First(move => !Manager.Board.PreviewSwapMove(move.from, move.to)!.matchGroups
            .Any(group => group.coreMatch!.Any(tile => tile.element == TileElement.Yellow)));
        Drag(from, to);
        // The placeholder is cut out and just the end of the text compared, so what is filled in
        // at its front does not matter.
        string word = ScriptLocalization.Get("Matchboard/HeroMissing").Replace("{0}", "");
        // The texts are short-lived, so the loop stops as soon as one is there instead of after a
        // fixed time.
        Finger.WaitUntil(() => SeenTexts().Exists(text => text.damageText!.Text.EndsWith(word)));
        Assert.Contains(SeenTexts(), text => text.damageText!.Text == "0");
        // Above the middle, which is the enemy's half, where the tiles hit.
        Assert.All(SeenTexts(), text => Assert.True(text.Transform.Position.Y > 0));
    }

    [Fact]
    public void A_blow_that_takes_nothing_and_a_healing_that_life_has_no_room_for_show_their_numbers()
    {
        Begin();
        var card = View.GetUnitView(1)!;
        card.TakeHit(DamageContext.Create(Everybody.First(), 0), TileElement.None, DamageFlags.None);
        // The number shown is the healing offered, 50, though no life was gained.
        card.TakeHeal(50, lifeGained: 0);
        Assert.Equal(["+50", "0"], SeenTexts().Select(text => text.damageText!.Text).Order());
        Assert.Equal(card.lifeBar.LifeMax, card.lifeBar.Life);
        card.TakeHit(DamageContext.Create(Everybody.First(), 10), TileElement.None, DamageFlags.None);
        // Exactly 10 below the maximum: the healing that had no room must not be kept as a reserve
        // that would soften this blow.
        Assert.Equal(card.lifeBar.LifeMax - 10, card.lifeBar.Life);
    }

    [Fact]
    public void Two_who_change_places_take_their_figures_along_and_leave_what_belongs_to_the_place()
    {
        Begin();
        var team = Rules.BottomSideTeam;
        var (first, second) = (View.GetUnitView(1)!, View.GetUnitView(2)!);
        var (here, there) = (first.Transform.Position, second.Transform.Position);
        // Marked as belonging to the place, unlike the figure on the same card.
        var puddle = GameObject.WithRect("Puddle", first.effectBack).AddComponent<TeamViewIgnorePosUpdate>().Transform;
        Do(context => Fx.PositionSwap(context, team, team.teamFormation[0], team.teamFormation[1], first.Unit!));
        Settle();
        // The figures are each where the other one was, while the puddle has stayed. A distance of
        // up to 1 is allowed for the end of the movement.
        foreach (var (part, place) in new[] { (first.unitImageContainer, there), (second.unitImageContainer, here), (puddle, here) })
            Assert.InRange((part.Position - place).Length(), 0, 1);
        // The second card now stands at the first place, so the puddle has to hang on that card to
        // stay there.
        Assert.Same(second.effectBack, puddle.Parent);
    }

    [Fact]
    public void The_scenes_own_objects_keep_their_names_from_battle_to_battle()
    {
        Begin();
        var factory = View.GetVfxFactory()!;
        // Three kinds of objects under a name: one that belongs to the scene, one merely
        // registered, and one from the factory's pool.
        var fixture = GameObject.WithRect("Fixture").AddComponent<VfxGameObjectRegistry>(entry => (entry.id, entry.gameView) = ("fixture", View)).GameObject;
        GameObject made = GameObject.WithRect("Made"), pooled = factory.Create("HealGreen")!;
        factory.RegisterGameObject("made", made);
        factory.RegisterGameObject("pooled", pooled);
        Settle();
        View.Unload();
        Settle();
        // Unloading keeps the scene's own entry, destroys the registered object, and leaves the
        // pooled one alive but without its name.
        Assert.Equal((fixture, true, false), (factory.GetRegisteredGameObject("fixture"), made.IsDestroyed, pooled.IsDestroyed));
        Assert.Null(factory.GetRegisteredGameObject("pooled"));
    }

    /// <summary>
    /// Starts from a sample battle and replaces teams and relics. The heroes are on level 8, and
    /// each id serves as the player's unit id too.
    /// </summary>
    void Fight(string[] own, string[] enemies, string[] relics)
    {
        var battle = SampleBattle.Make(new(1, RandomBattles.FindHeroes(), []), 0);
        (battle.botTeam, battle.topTeam, battle.playerBuffs) = (TeamOf(own), TeamOf(enemies), [.. relics.Select(relic => new PersistBuffData(relic))]);
        Begin(battle);

        static List<PlayerUnitData?> TeamOf(string[] ids) => [.. ids.Select(id => new PlayerUnitData { id = id, playerUnitId = id, lvl = 8 })];
    }

    /// <summary>
    /// Runs the effect in a new ability context and waits for the turn, so that callers find model
    /// and picture together again. A deed may return null.
    /// </summary>
    void Do(Func<IAbilityContext, CombatEffect?> deed)
    {
        var context = Manager.GetNewAbilityContext();
        context.RunCombatEffect(null, deed(context));
        AwaitTurn();
    }

    /// <summary>
    /// Call this when no turn is running. It first gives bars, numbers and effects 2.5 seconds to
    /// run out, since it compares final values and then demands that nothing short-lived is left.
    /// </summary>
    void AssertPictureIsTheModel()
    {
        FrameLoop.Run(2.5);
        foreach (var hero in Everybody)
        {
            var card = View.GetUnitView(hero.unitCombatId)!;
            var bar = card.lifeBar;
            Assert.Equal((hero.unitTemplateId, hero.life, hero.lifeMax, hero.shield, hero.mana, hero.IsDead()),
                (hero.unitTemplateId, bar.lifeText!.value, bar.LifeMax, bar.Shield, (int)card.manaBar.GetValue(0), card.isVisuallyDead));
            Assert.Equal(hero.IsDead() ? "Dead" : "Idle", card.unitAnim_!.CurrentState());
            // Hidden buffs have no icon. Both sides are sorted by uuid, so the order of the icons
            // is not judged.
            Assert.Equal(hero.buffManager.BuffList.Where(buff => !buff.IsHidden()).Select(buff => buff.uuid).Order(),
                Below<BuffIcon>(card).Where(icon => icon.IsShown).Select(icon => icon.Buff!.uuid).Order());
            Assert.All(Below<BuffMinionIcon>(card).Where(icon => icon.IsShown),
                icon => Assert.Equal(((BuffMinion)icon.Buff!).currentHealth, icon.lifeBar.GetValue(0)));
        }
        Assert.Empty(Below<ShortLived>(View).Where(effect => effect.GameObject.IsActive).Select(effect => effect.Name));
        Assert.All(View.damageTextSpawn.damageTextPools.GetPools(), pool => Assert.Equal(0, pool!.inUseCount));
        // Ready effects are counted for the bottom side: as many as it has heroes ready to cast,
        // so one left over from a fallen or silenced hero is found.
        Assert.Equal(Rules.BottomSideTeam.GetAllUnits(true).Count(hero => hero.IsSkillReady()),
            View.GetVfxFactory()!.GetAllCreatedObjects("AbilityReady")!.Count());
    }

    /// <summary>
    /// A text may be active but still scaled to nothing; that one is not seen yet and does not
    /// count.
    /// </summary>
    List<EffectDamageText> SeenTexts() =>
        Below<EffectDamageText>(View.damageTextSpawn).FindAll(text => text.GameObject.IsActive && text.Transform.LocalScale.X > 0);

    /// <summary>
    /// Inactive children are included, pooled ones among them, so callers filter for what is really
    /// shown.
    /// </summary>
    static List<T> Below<T>(Component top) where T : class
    {
        var found = new List<T>();
        top.GameObject.GetComponentsInChildren(found, includeInactive: true);
        return found;
    }
}
