using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Skins;

/// <summary>The skins that a player owns, by hero template.</summary>
public sealed partial class SkinsManager : Dictionary<string, string[]>
{
    public bool IsHaveSkin(string skinId) =>
        SkinData.GetSkinDataById(skinId) is { } skin && (GetAllSkinsOwned(skin.starUnitDataId)?.Contains(skinId) ?? false);

    public string[]? GetAllSkinsOwned(string starUnitDataId) => this.GetValueOrDefault(starUnitDataId);

    /// <summary>Why the player at this device cannot buy the skin, or none.</summary>
    public static string? IsCanBuySkin(string skinId)
    {
        if (SkinData.GetSkinDataById(skinId) is not { } skin || (CurrentPlayer.data?.skinsManager?.IsHaveSkin(skinId) ?? false))
            return ((StringParamLoc)"Common/AlreadyOwned").ToString();
        return CurrentPlayer.data?.GetPlayerUnitByTemplateID(skin.starUnitDataId) == null ? ((StringParamLoc)"Common/MustOwnUnitFirst").ToString() : null;
    }
}
