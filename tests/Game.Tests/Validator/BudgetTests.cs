/*
 * Guards the limit on how often buffs may be asked during one simulated battle, which keeps a
 * battle of endlessly answering buffs from running on. One test builds such a battle and expects a
 * GameError near the limit; the other plays ordinary battles and expects them to stay far below
 * it. Both play through PlayOut and read BuffsAsked from the manager, so a new manager is needed
 * for each battle.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Validator;

[Collection(SharedState.Name)]
public class BudgetTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    public void A_battle_of_buffs_that_answer_each_other_is_given_up_early(int shields)
    {
        var battle = Cast.Battles().MakeEveryday(0);
        List<PlayerUnitData?> Team() => [.. Enumerable.Range(0, 5).Select(_ => PlayerUnitData.Create("Catalina", 1, null))];
        (battle.botTeam, battle.topTeam) = (Team(), Team());
        battle.enemyBuffs =
        [
            Lasting("NotToday", 0), Lasting("Counterattack", 100), Lasting("CounterAttackPermanent", 100), Lasting("DamageShare", 100),
            Lasting("DamageShareTeam", 0), Lasting("Protector", 50), Lasting("WarukLeftHook", 1), Lasting("LifestealTiles", 100),
            Lasting("HealOverTime", 9999), .. Enumerable.Repeat(Lasting("Shield", 2_000_000_000), shields),
        ];
        // The player's side gets the same buffs as the enemy, so that the two sides can set each
        // other off.
        battle.playerBuffs = [Lasting("Drought", 30), .. battle.enemyBuffs];

        var manager = new MatchCombatValidationManager();
        Assert.Throws<GameError>(() => PlayOut(manager, battle));
        // The count may run over the limit before the battle stops, but not beyond twice the
        // limit.
        Assert.InRange(manager.BuffsAsked, MatchCombatValidationManager.MostBuffsAsked, 2 * MatchCombatValidationManager.MostBuffsAsked);
    }

    [Fact]
    public void Honest_battles_stay_far_below_the_budget()
    {
        var battles = Cast.Battles();
        for (int number = 0; number < 300; number++)
        {
            var manager = new MatchCombatValidationManager();
            PlayOut(manager, battles.MakeEveryday(number));
            // A tenth of the limit is the margin: lowering MostBuffsAsked can fail here before any
            // ordinary battle is given up.
            Assert.InRange(manager.BuffsAsked, 0, MatchCombatValidationManager.MostBuffsAsked / 10);
        }
    }

    static void PlayOut(MatchCombatValidationManager manager, ValidatorRequest battle)
    {
        BattleValidator.BeginSimulation(manager, battle);
        while (!manager.IsGameOver())
            BattleValidator.PlayNext(manager);
    }

    /// <summary>
    /// Looks the class up by its short name, first among the hotfix types and then in the assembly
    /// of Buff. An unknown name throws in First.
    /// </summary>
    static PersistBuffData Lasting(string name, int inc) => new(
        HotfixLoader.instance.GetReflectionTypes().Concat(typeof(Buff).Assembly.GetTypes()).First(type => type.Name == "Buff" + name).FullName,
        "maxTurns", -1, "inc", inc, "damagePct", 100);
}
