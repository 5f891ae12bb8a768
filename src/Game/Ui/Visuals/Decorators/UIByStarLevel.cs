using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>Dresses one part of a widget for a hero's stars.</summary>
public abstract class UIByStarLevel : Component, IUnloadable
{
    protected int m_starLevel;

    public int starLevel
    {
        get => m_starLevel;
        set
        {
            if (m_starLevel != value)
                SetStarLevel(value);
        }
    }

    public virtual void Unload() { }

    public virtual void SetStarLevel(int starLevel) => m_starLevel = starLevel;
}

/// <summary>Passes the stars on to several parts.</summary>
public sealed class UIByStarLevelList : UIByStarLevel
{
    public UIByStarLevel?[] list = [];

    public override void SetStarLevel(int starLevel)
    {
        base.SetStarLevel(starLevel);
        foreach (var part in list)
            if (part != null)
                part.SetStarLevel(starLevel);
    }
}
