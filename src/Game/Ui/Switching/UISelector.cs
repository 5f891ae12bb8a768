/*
 * Picks what to show, by name or by index. The UISelector family remembers the last id, so Set
 * calls Show just when the id changes, and Unload forgets it so that the same id shows again.
 * UISpriteSelector stands apart: each change of its index, sprites or renderer runs SetSprite,
 * which also switches the component on or off.
 */
using Orvane.Engine;

namespace Orvane.UI;

public interface IUISelector
{
    bool Set(string? id);
}

/// <summary>Shows one of several things by its name.</summary>
public abstract class UISelector : Component, IUISelector, IUnloadable
{
    string? m_selectedId;

    /// <summary>Whether that is another than before.</summary>
    public virtual bool Set(string? id)
    {
        // Null equals the state at the start and after Unload, so Set(null) then returns false and
        // a table's default is not shown.
        bool isNew = id != m_selectedId;
        m_selectedId = id;
        return isNew;
    }

    public virtual void Unload() => m_selectedId = null;
}

/// <summary>The same from a table; a name that it lacks gives the default.</summary>
public abstract class UISelector<T> : UISelector where T : class
{
    public sealed record SelectorData(string id, T? data);

    public T? defaultData;
    public SelectorData[] selectorData = [];

    /// <summary>
    /// The first entry with the id wins. An entry whose data is null gives null, not the default.
    /// </summary>
    public T? Get(string? id) => Array.Find(selectorData, entry => entry.id == id) is { } found ? found.data : defaultData;

    public override bool Set(string? id)
    {
        if (!base.Set(id))
            return false;
        Show(Get(id));
        return true;
    }

    protected abstract void Show(T? data);
}

public sealed class UISelectorSprite : UISelector<OrvAssetSprite>
{
    public OrvAssetSpriteRenderer targetImage = null!;

    public override void Unload()
    {
        // Forgets the id too, or setting the same one again would leave the unloaded image as it
        // is.
        base.Unload();
        if (targetImage != null)
            targetImage.Unload();
    }

    protected override void Show(OrvAssetSprite? data) => targetImage.SetAndUpdateSprite(data);

    protected override void OnDestroyed() => Unload();
}

public sealed class UISelectorMaterial : UISelector<Material>
{
    public Image targetImage = null!;

    Material? m_origMat;

    protected override void Show(Material? data)
    {
        // Kept from before the first change, so that null data can bring it back.
        m_origMat ??= targetImage.Material;
        targetImage.Material = data ?? m_origMat;
    }
}

/// <summary>Shows one sprite of a list by its index, which a clip may drive; below 0 any of them.</summary>
public sealed class UISpriteSelector : Component, IUnloadable
{
    /// <summary>
    /// The cast drops fractions: 1.9 gives sprite 1, and -0.5 gives sprite 0, not a random one.
    /// </summary>
    public static readonly AnimatedProperty Index = new AnimatedProperty<UISpriteSelector>(static s => s.index, static (s, value) => s.index = (int)value);

    public int index { get; set => SetSprite(field = value); }

    public OrvAssetSpriteRenderer? render
    {
        get;
        set
        {
            field = value;
            SetSprite(index);
        }
    }

    public OrvAssetSprite[] sprites
    {
        get;
        set
        {
            field = value;
            SetSprite(index);
        }
    } = [];

    public void SetSprite(int at)
    {
        // Judged by index, not by at. An index of 5 with three sprites disables the component and
        // leaves the picture alone; setting six sprites later runs this again and shows the last.
        Enabled = render != null && sprites.Length > 0 && index < sprites.Length;
        // Showing another sprite through at does not change index, so the next change of sprites
        // or render returns to index.
        if (Enabled && at < sprites.Length)
            render!.SetAndUpdateSprite(sprites[at < 0 ? RandomSource.Shared.Range(0, sprites.Length) : at]);
    }

    public void Unload() => render?.Unload();

    protected override void OnEnabled() => SetSprite(index);
}
