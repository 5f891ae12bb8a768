namespace Orvane.Zarkona;

/// <summary>What a player can do with a mascot. The callbacks get an error or none.</summary>
public static class MascotManager
{
    const string Function = "MascotEvent";

    public static void ServerMascotSell(string mascotID, Action<string?>? doneCallback)
    {
        OrvDebug.LogFormat("Selling Mascot [{0}]", mascotID);
        ServerAction.Change(Function, "sell", new() { ["mascotID"] = mascotID }, doneCallback);
    }

    /// <summary>Gives a mascot one more star, for which others are used up.</summary>
    public static void ServerMascotStarUp(string mascotID, List<string> consumedMascotIDs, Action<string?>? doneCallback) =>
        ServerAction.Change(Function, "starUp", new() { ["mascotID"] = mascotID, ["consumedMascotIDs"] = consumedMascotIDs }, doneCallback);
}
