namespace Orvane;

/// <summary>One use of a bundle's asset, to be given back once, whatever happened to the names since.</summary>
readonly record struct AssetLoan(object Asset, string? Bundle, string? Name)
{
    readonly int era = OrvAssetBundle.Era;

    /// <summary>When the game has started over since, there is nothing left to give back.</summary>
    public void GiveBack()
    {
        if (era == OrvAssetBundle.Era)
            OrvAssetBundle.UnloadAsset(Asset, Bundle, Name);
    }
}
