namespace Orvane.Zarkona.Skins;

/// <summary>The skins that a player owns, by hero template.</summary>
public sealed partial class SkinsManager : Dictionary<string, string[]>
{
    public bool IsHaveSkin(string skinId) =>
        SkinData.GetSkinDataById(skinId) is { } skin && (GetAllSkinsOwned(skin.starUnitDataId)?.Contains(skinId) ?? false);

    public string[]? GetAllSkinsOwned(string starUnitDataId) => this.GetValueOrDefault(starUnitDataId);
}
