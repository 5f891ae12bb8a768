using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Keeps one number of a graphic's material at a value: of the material that all share, or of a copy of its own.</summary>
public sealed class UIMaterialProperty : Component
{
    public static readonly AnimatedProperty Value = new AnimatedProperty<UIMaterialProperty>(static p => p.value, static (p, v) => p.value = v);

    Material? m_cacheMat;
    bool m_isDirty;

    public Graphic? graphic
    {
        get;
        set
        {
            if (field == value)
                return;
            if (field != null)
                field.Material = m_cacheMat;
            (field, m_cacheMat) = (value, null);
            Init();
        }
    }

    public bool useSharedMat
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!value)
                Init();
        }
    } = true;

    public string? property { get; set { field = value; SetDirty(); } }

    public float value { get; set { field = value; SetDirty(); } }

    public void SetDirty() => m_isDirty = true;

    public void Init()
    {
        SetDirty();
        if (graphic == null)
            return;
        // Only once: later the graphic may hold the copy, and the original could never be given back.
        m_cacheMat ??= graphic.Material;
        if (!useSharedMat)
            graphic.Material = m_cacheMat.Copy();
    }

    protected override void OnEnabled() => Init();

    protected override void OnAnimated() => SetDirty();

    protected override void OnLateUpdate()
    {
        if (m_isDirty && graphic != null && !string.IsNullOrEmpty(property))
            graphic.Material.SetFloat(property, value);
        m_isDirty = false;
    }
}
