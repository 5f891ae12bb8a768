namespace LogicProject;

/// <summary>Called by the game once after each load, before any battle.</summary>
public static class Bootstrap
{
    public static void Init()
    {
        PlayerAbilityCollection.Fill();
        BuffRelicCollection.Fill();
    }
}
