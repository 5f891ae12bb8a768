namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// Nobody should step up without knowing how heroes grow. But the lobby gives the lesson on the first free battle before the one on
/// growing. So it counts as given until a hero has grown, and for good once such a battle has been fought: it introduces nothing any more.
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
        var (lessons, battles) = (who.Data.tutorialState!, who.Data.pvpPlayerDataObject!);
        if (deed is Grew && who.Own<Delay>() is { isOn: true } delay)
        {
            delay.isOn = false;
            // The one is the Old Bowl.
            if (battles.numWins + battles.numLoss <= 1)
                lessons.done = Array.FindAll(lessons.done!, static lesson => lesson != Lesson);
        }
        else if (deed is Fought { IsInArena: true } && !lessons.IsTutorialDone(Lesson))
        {
            lessons.done = [.. lessons.done ?? [], Lesson];
        }
    }
}
