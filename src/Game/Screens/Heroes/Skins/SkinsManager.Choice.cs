using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Skins;

/// <summary>Choosing which skin a hero wears.</summary>
public sealed partial class SkinsManager
{
    const string Mismatch = "SKIN_ID_MISMATCH", LogPrefix = "[SkinsManager].ClientPredictedSkinSelection";

    /// <summary>The hero wears it at once; the server's answer has the last word.</summary>
    /// <param name="skinId">None for the hero's usual look.</param>
    public static void ClientPredictedSkinSelection(PlayerData playerData, string playerUnitId, string? skinId)
    {
        if (playerData.GetPlayerUnitById(playerUnitId) is not { } hero)
            return;
        if (SkinData.GetSkinDataById(skinId) is { } skin && skin.starUnitDataId != hero.playerUnitId)
        {
            Log.Error($"{LogPrefix} skin: {skinId} cannot be equipped on: {hero.playerUnitId}");
            return;
        }
        hero.skinId = skinId;
        ServerChooseSkin(playerUnitId, skinId, error =>
        {
            if (error != Mismatch)
                return;
            Log.Error($"{LogPrefix} Server Did Not Save Skin Choice: {skinId} on unit: {hero.playerUnitId}");
            DebugUtil.AddFloatingText("Skin Select Failed", 1.5f);
        });
    }

    /// <param name="done">Gets an error, or none.</param>
    public static void ServerChooseSkin(string playerUnitId, string? skinId, Action<string?>? done) =>
        ServerAction.Change("PlayerUnit", "ChooseSkin", new() { ["playerUnitId"] = playerUnitId, ["skinId"] = skinId ?? "" }, error =>
        {
            if (error != null)
                Log.Error(error);
            done?.Invoke(error ?? ((CurrentPlayer.data?.GetPlayerUnitById(playerUnitId)?.skinId ?? "") == (skinId ?? "") ? null : Mismatch));
        });
}
