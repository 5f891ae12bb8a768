/// <summary>What a hero can do. The logic assembly holds one class for each ability.</summary>
public partial class PlayerAbility
{
    /// <summary>The ability of that id, or none when nobody knows it.</summary>
    public static PlayerAbility? GetPlayerAbility(string id) => null;
}
