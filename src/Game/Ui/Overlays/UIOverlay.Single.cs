namespace Orvane.UI.MetaUI;

/// <summary>A screen of which there is one; a second takes itself away.</summary>
public abstract class UIOverlay<T> : UIOverlay where T : UIOverlay<T>
{
    public static T? instance { get; private set; }

    /// <summary>Opens the one that there is, or makes it from this template first.</summary>
    public static T? Open(OrvAssetPrefab? prefab, bool isInstant = false) => instance = SingleOverlay.Open(instance, prefab, isInstant);

    public override void Open()
    {
        base.Open();
        instance ??= (T)this;
    }

    protected override void OnCreated()
    {
        if (SingleOverlay.Claim(instance ??= (T)this, this))
            base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}

/// <summary>A dialog of which there is one; a second takes itself away.</summary>
public abstract class UIOverlayDialog<T> : UIOverlayDialog where T : UIOverlayDialog<T>
{
    public static T? instance { get; private set; }

    /// <summary>Opens the one that there is, or makes it from this template first.</summary>
    public static T? Open(OrvAssetPrefab? prefab) => instance = SingleOverlay.Open(instance, prefab, false);

    protected override void OnCreated()
    {
        if (SingleOverlay.Claim(instance ??= (T)this, this))
            base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}

static class SingleOverlay
{
    public static bool Claim(UIOverlay first, UIOverlay made)
    {
        if (first == made)
            made.allowDuplicates = false;
        else
            made.GameObject.Destroy();
        return first == made;
    }

    public static T? Open<T>(T? existing, OrvAssetPrefab? prefab, bool isInstant) where T : UIOverlay
    {
        var controller = UIOverlayController.instance!;
        if (existing == null)
            return controller.CreateOrOpenOverlay<T>(prefab, isRoot: true, instant: isInstant);
        controller.OpenOverlayHelper(existing, isInstant, null);
        return existing;
    }
}
