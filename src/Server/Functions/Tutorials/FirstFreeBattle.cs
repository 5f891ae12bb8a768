namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// Nobody should step up weaker than they have to be. But the lobby gives the lesson on the first free battle before the one on
/// growing, and locks every other way meanwhile. So it counts as given until nobody can grow any more, however many battles that takes.
/// </summary>
sealed class FirstFreeBattle : IHears
{
    const string Lesson = "FirstRealBattle";

    [Record("FirstFreeBattle")]
    sealed class Delay
    {
        public bool isOn;
    }

    public static void PutOff(Person who)
    {
        who.Own<Delay>().isOn = true;
        who.Data.tutorialState!.done = [.. who.Data.tutorialState.done ?? [], Lesson];
        // The lesson on growing wants a defeat, and the Old Bowl was one.
        who.Data.pvpPlayerDataObject!.numLoss++;
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is not Grew || who.Own<Delay>() is not { isOn: true } delay || who.Data.GetPlayerUnits().Any(hero => CanGrow(who.Data, hero)))
            return;
        delay.isOn = false;
        who.Data.tutorialState!.done = Array.FindAll(who.Data.tutorialState.done!, static lesson => lesson != Lesson);
    }

    static bool CanGrow(PlayerData player, PlayerUnitData hero) =>
        !hero.IsMaxLevel() && hero.IsHaveEnoughShardsToLevelUp() && player.GetResourceCount(SpecType.GOLD) >= hero.GetCostNeededToLevelUp()!.dropCount;
}
