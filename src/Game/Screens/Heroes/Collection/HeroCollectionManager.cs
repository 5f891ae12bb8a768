using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>Keeps the one model of the collection and of ascension that all screens share.</summary>
public sealed class HeroCollectionManager : Component
{
    static HeroCollectionModel? m_model;
    static HeroAscensionModel? m_ascensionModel;

    static HeroCollectionManager() => RestartHelper.AtEveryRestart(static () => (m_model, m_ascensionModel) = (null, null));

    /// <param name="reload">If the player's heroes have changed since the last time.</param>
    public static HeroCollectionModel GetUnitModel(bool reload)
    {
        m_model ??= new();
        if (reload && m_model.IsOutOfDate())
            m_model.ReloadData();
        return m_model;
    }

    public static HeroAscensionModel GetAscensionModel(bool reload)
    {
        m_ascensionModel ??= new();
        if (reload && m_ascensionModel.IsOutOfDate())
            m_ascensionModel.ReloadData();
        return m_ascensionModel;
    }

    public static HeroCollectionModel.HeroSort GetUnitSort() => GetUnitModel(reload: false).GetSort();

    protected override void OnDestroyed()
    {
        m_model?.Reset();
        m_ascensionModel?.Reset();
    }
}
