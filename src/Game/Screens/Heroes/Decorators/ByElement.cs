/*
 * Changes the look of parts of a widget with the tile element. SetElement looks the element up in
 * the subclass's Table and hands the entry to Apply, which writes it to a target such as a
 * picture, a text, a colour or a particle system; a target that is null is skipped. The table is
 * read at each call, so assigning a new one shows nothing until SetElement runs again.
 * ElementTables builds such tables from a function of the element.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.UI.MetaUI;

/// <summary>Swaps one thing for its table's entry of the element. Without a table it does nothing.</summary>
public abstract class UIByElement<T> : UIByElement
{
    protected abstract TileElementObjects<T>? Table { get; }

    public override void SetElement(TileElement element)
    {
        base.SetElement(element);
        if (Table is { } table)
            Apply(table.GetElementObject(element));
    }

    protected abstract void Apply(T? entry);
}

public static class ElementTables
{
    /// <summary>Gives each of the five elements, and none, its entry.</summary>
    public static TTable Filled<TTable, T>(this TTable table, Func<TileElement, T?> entry) where TTable : TileElementObjects<T>
    {
        // None has a field of its own, which the loop over Elements does not set. The table is
        // returned as its own type, so that a subclass of TileElementObjects stays what it is.
        table.none = entry(TileElement.None);
        for (int i = 0; i < Elements.Count; i++)
            table.SetElementObject(Elements.At(i), entry(Elements.At(i)));
        return table;
    }

    public static TileElementObjects<T> Of<T>(Func<TileElement, T?> entry) => new TileElementObjects<T>().Filled(entry);

    /// <summary>Without a picture the renderer's object is switched off.</summary>
    internal static void ShowOrHide(this OrvAssetSpriteRenderer renderer, OrvAssetSprite? picture)
    {
        renderer.SetAndUpdateSprite(picture);
        // The whole object goes off, with its children and other components, and comes back with
        // the next picture.
        renderer.GameObject.SetActive(picture != null);
    }
}

public sealed class UISpriteAssetByElement : UIByElement<OrvAssetSprite>
{
    public OrvAssetSpriteRenderer? rndr;
    public TileElementObjects<OrvAssetSprite>? elementSprites;

    protected override TileElementObjects<OrvAssetSprite>? Table => elementSprites;
    protected override void Apply(OrvAssetSprite? entry) => rndr?.ShowOrHide(entry);
    /// <summary>
    /// Unloads the renderer when this is disabled; a later Apply gives it a picture again.
    /// </summary>
    protected override void OnDisabled() => rndr?.Unload();
}

public sealed class UISpriteByElement : UIByElement<Sprite>
{
    public Image? image;
    public SpriteRenderer? spriteRenderer;
    [Shared] public TileElementObjects<Sprite>? elementSprites;

    protected override TileElementObjects<Sprite>? Table => elementSprites;

    protected override void Apply(Sprite? entry)
    {
        // The image goes first: with both set, the sprite renderer is left alone. Without an entry
        // the component is disabled, while its object stays active.
        if (image != null)
            (image.Sprite, image.Enabled) = (entry, entry != null);
        else if (spriteRenderer != null)
            (spriteRenderer.Sprite, spriteRenderer.Enabled) = (entry, entry != null);
    }
}

public sealed class UITextByElement : UIByElement<StringParamLoc>
{
    public Label? text;
    public TileElementObjects<StringParamLoc> strings = new();

    protected override TileElementObjects<StringParamLoc> Table => strings;
    protected override void Apply(StringParamLoc entry) => text?.Text = entry.ToString();
}

public sealed class UITextGradientByElement : UIByElement<TextGradient>
{
    public Label? text;
    /// <summary>
    /// White for each element until another table is assigned, so until then SetElement turns the
    /// label white rather than leaving it as it was.
    /// </summary>
    public TileElementObjects<TextGradient> elementGradients = ElementTables.Of(static _ => TextGradient.White);

    protected override TileElementObjects<TextGradient> Table => elementGradients;
    protected override void Apply(TextGradient? entry) => text?.Gradient = entry;
}

public sealed class UIColorByElement : UIByElement<Color>
{
    public Graphic? graphic;
    [Shared] public TileElementColors? elementColors;

    protected override TileElementObjects<Color>? Table => elementColors;
    protected override void Apply(Color entry) => graphic?.Color = entry;
}

public sealed class UIColorOverrideByElement : UIByElement<Color>
{
    public UIColorOverride? colorOverride;
    public TileElementColors? elementColors;

    protected override TileElementObjects<Color>? Table => elementColors;
    protected override void Apply(Color entry) => colorOverride?.overrideColor = entry;
}

/// <summary>The gradient's two ends colour a shade from top to bottom.</summary>
public sealed class UIGradientByElement : UIByElement<Gradient>
{
    public Shade? targetGradient;
    public TileElementObjects<Gradient>? elementGradients;

    protected override TileElementObjects<Gradient>? Table => elementGradients;

    protected override void Apply(Gradient? entry)
    {
        // Only the colours at 0 and 1 are used; what the gradient does between them is not shown.
        // Without an entry both ends become clear.
        targetGradient?.Top = entry?.At(0) ?? Color.Clear;
        targetGradient?.Bottom = entry?.At(1) ?? Color.Clear;
    }
}

public sealed class UIParticleColorByElement : UIByElement<ParticleColor>
{
    public ParticleSystem? particleSys;
    public TileElementObjects<ParticleColor>? elementColors = ElementTables.Of<ParticleColor>(static _ => Color.White);

    protected override TileElementObjects<ParticleColor>? Table => elementColors;
    /// <summary>
    /// The settings are replaced by a copy in which only the colour differs. The right side is not
    /// evaluated when particleSys is null, and a null entry gives a clear colour.
    /// </summary>
    protected override void Apply(ParticleColor? entry) => particleSys?.Settings = particleSys.Settings with { Color = entry ?? Color.Clear };
}

public sealed class UIParticleMaterialByElement : UIByElement<OrvAssetMaterial>
{
    public OrvAssetParticleMaterial? rndr;
    public TileElementObjects<OrvAssetMaterial>? elementMaterials;

    protected override TileElementObjects<OrvAssetMaterial>? Table => elementMaterials;
    /// <summary>
    /// Only the base material is set. A null entry is passed on, and the object is not switched off
    /// as it is for sprites.
    /// </summary>
    protected override void Apply(OrvAssetMaterial? entry) => rndr?.SetAndUpdateMaterial(OrvAssetParticleMaterial.RendererType.Base, entry);
    protected override void OnDisabled() => rndr?.Unload();
}
