namespace Orvane;

/// <summary>One use of a bundle's asset, to be given back once, whatever happened to the names since.</summary>
readonly record struct AssetLoan(object Asset, string? Bundle, string? Name)
{
    readonly int era = OrvAssetBundle.Era;

    /// <summary>The game has started over since: the asset is gone, and there is nothing left to give back.</summary>
    public bool IsOver => era != OrvAssetBundle.Era;

    public void GiveBack()
    {
        if (!IsOver)
            OrvAssetBundle.UnloadAsset(Asset, Bundle, Name);
    }
}
