using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Keeps the pictures below it loaded while they are out of sight. For what comes back in the middle of a movement,
/// such as a page in a swipe, where no frame can wait for them to be decoded anew.
/// </summary>
public sealed class PictureKeeper : Component
{
    [NotCopied] List<OrvAssetSprite>? kept;

    /// <summary>Keeps those that are shown now, in place of the earlier ones. While it is hidden itself, those stay.</summary>
    public void KeepShown()
    {
        if (!IsActiveAndEnabled)
            return;
        var renderers = new List<OrvAssetSpriteRenderer>();
        GameObject.GetComponentsInChildren(renderers);
        LetGo();
        kept = [.. renderers.Where(static shown => shown.isLoaded && shown.sprite != null).Select(static shown => new OrvAssetSprite(shown.sprite!))];
        foreach (var picture in kept)
            picture.GetSprite();
    }

    protected override void OnDestroyed() => LetGo();

    void LetGo() => kept?.ForEach(static picture => picture.UnloadCachedSprite());
}
