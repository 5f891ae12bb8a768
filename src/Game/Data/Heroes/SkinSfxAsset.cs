namespace Orvane.Zarkona.Skins;

/// <summary>A sound that a skin makes in place of the hero's own.</summary>
public sealed class SkinSfxAsset
{
    public string id = null!;
    public string sfxPath = null!;

    public static SkinSfxAsset Create(string id, string sfxPath) =>
        string.IsNullOrEmpty(id) ? throw new ArgumentException("Invalid id: null")
        : string.IsNullOrEmpty(sfxPath) ? throw new ArgumentException("Invalid sfxPath")
        : new() { id = id, sfxPath = sfxPath };
}
