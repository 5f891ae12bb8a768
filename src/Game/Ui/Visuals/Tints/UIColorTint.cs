using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// Multiplies the colours of its graphic by its own and by those of its groups, and leaves the graphic's colour as it was built.
/// Once it has been in a group, it tints only while one of its groups does.
/// </summary>
public class UIColorTint : Component, IMeshModifier, IUnloadable
{
    public enum TintMode
    {
        Multiply = 0,
        Override = 1,
    }

    public bool resetTintColorOnEnable = true;

    bool m_active = true, m_isCreatedByTintGroup;
    List<UIColorTintGroup>? m_tintGroups;

    public bool active { get => m_active; set { m_active = value; SetDirty(); } }

    /// <summary>Both modes multiply.</summary>
    public TintMode tintMode { get; set; }

    public Color tintColor
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            SetDirty();
        }
    } = Color.White;

    public void SetDirty()
    {
        UpdateEnableState();
        GameObject?.GetComponent<Graphic>()?.SetVerticesDirty();
    }

    public Color GetTintColor()
    {
        if (!m_active || !IsActiveAndEnabled)
            return Color.White;
        var color = tintColor;
        for (int i = 0; i < m_tintGroups?.Count; i++)
            if (m_tintGroups[i].Enabled)
                color *= m_tintGroups[i].GetColor();
        return color;
    }

    public void RegisterTintGroup(UIColorTintGroup tintGroup, bool isCreatedByTintGroup)
    {
        m_isCreatedByTintGroup |= isCreatedByTintGroup;
        m_tintGroups ??= [];
        if (m_tintGroups.Contains(tintGroup))
            return;
        m_tintGroups.Add(tintGroup);
        tintGroup.onDirty.Add(SetDirty);
        tintGroup.onDestroy.Add(UnregisterTintGroup);
        SetDirty();
    }

    public void UnregisterTintGroup(UIColorTintGroup tintGroup)
    {
        if (m_tintGroups?.Remove(tintGroup) != true)
            return;
        tintGroup.onDirty.Remove(SetDirty);
        tintGroup.onDestroy.Remove(UnregisterTintGroup);
        SetDirty();
    }

    public void UpdateEnableState()
    {
        if (m_tintGroups != null)
            m_active = m_tintGroups.Exists(static group => group.Enabled && group.active);
    }

    /// <summary>One that a group put here leaves all groups; one placed by hand stays as it is.</summary>
    public void Unload()
    {
        while (m_isCreatedByTintGroup && m_tintGroups is [.., var last])
            UnregisterTintGroup(last);
    }

    public void ModifyMesh(Mesh mesh)
    {
        var tint = GetTintColor();
        foreach (ref var vertex in mesh.Vertices)
        {
            var (r, g, b, a) = vertex.Color;
            vertex.Color = new(Times(r, tint.r), Times(g, tint.g), Times(b, tint.b), Times(a, tint.a));
        }
    }

    protected override void OnEnabled() => SetDirty();

    protected override void OnDisabled() => SetDirty();

    static byte Times(byte part, float factor) => (byte)Math.Clamp(part * factor, 0, 255);
}
