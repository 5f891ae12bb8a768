namespace Orvane;

/// <summary>One use of a bundle's asset, to be given back once, whatever happened to the names since.</summary>
readonly record struct AssetLoan(object Asset, string? Bundle, string? Name)
{
    readonly OrvAssetBundle? layer = OrvAssetBundle.instance;

    /// <summary>After a restart there is nothing left to give back.</summary>
    public void GiveBack()
    {
        if (layer == OrvAssetBundle.instance)
            OrvAssetBundle.UnloadAsset(Asset, Bundle, Name);
    }
}
