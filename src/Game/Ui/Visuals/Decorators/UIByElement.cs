using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.UI.MetaUI;

/// <summary>Dresses one part of a widget for a hero's element. Whoever shows the hero sets the element and needn't know the parts.</summary>
public abstract class UIByElement : Component, IUnloadable
{
    protected TileElement m_element;

    public TileElement element
    {
        get => m_element;
        set
        {
            if (m_element != value)
                SetElement(value);
        }
    }

    public virtual void Unload() { }

    public virtual void SetElement(TileElement element) => m_element = element;
}

/// <summary>Passes the element on to several parts.</summary>
public sealed class UIByElementList : UIByElement
{
    public UIByElement?[] list = [];

    public override void Unload()
    {
        foreach (var part in list)
            if (part != null)
                part.Unload();
    }

    public override void SetElement(TileElement element)
    {
        base.SetElement(element);
        foreach (var part in list)
            if (part != null)
                part.SetElement(element);
    }
}

/// <summary>Gives a graphic the element's material, or its own back where the table has none.</summary>
public sealed class UIMaterialByElement : UIByElement
{
    public sealed class ElementMaterials : TileElementObjects<Material>;

    public Graphic? graphic;
    public ElementMaterials? elementMaterials;

    Material? m_defaultMaterial;

    public override void SetElement(TileElement element)
    {
        base.SetElement(element);
        if (graphic == null || elementMaterials == null)
            return;
        m_defaultMaterial ??= graphic.Material;
        graphic.Material = elementMaterials.GetElementObject(element) ?? m_defaultMaterial;
    }
}

/// <summary>The same with materials that have to be loaded. Without one for the element, the renderer's object is switched off.</summary>
public sealed class UIMaterialAssetByElement : UIByElement
{
    public sealed class ElementMaterials : TileElementObjects<OrvAssetMaterial>;

    public OrvAssetRenderer? rndr;
    public ElementMaterials? elementMaterials;

    public override void SetElement(TileElement element)
    {
        base.SetElement(element);
        if (rndr == null || elementMaterials == null)
            return;
        var material = elementMaterials.GetElementObject(element);
        rndr.SetAndUpdateMaterial(material);
        rndr.GameObject.SetActive(material != null);
    }

    protected override void OnDisabled()
    {
        if (rndr != null)
            rndr.Unload();
    }
}
