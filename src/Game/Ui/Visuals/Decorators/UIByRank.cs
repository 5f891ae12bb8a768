using Orvane.Engine;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>What holds from this place of a leaderboard on. Tables of them rise by their places.</summary>
public sealed record RankData<T>(int minRank, T data);

/// <summary>Dresses one part of a widget for a place on a leaderboard; -1 is no place.</summary>
public abstract class UIByRank : Component, IUnloadable
{
    protected int m_rank = -1;

    public int rank { get => m_rank; set => Initialize(value); }

    public static T GetData<T>(RankData<T>[]? dataList, int rank, T defaultValue) =>
        dataList?.LastOrDefault(entry => entry.minRank <= rank) is { } found ? found.data : defaultValue;

    public void Initialize(int rank)
    {
        m_rank = rank;
        OnRankChanged(rank);
    }

    public virtual void Unload()
    {
        m_rank = -1;
        OnUnload();
    }

    protected virtual void OnRankChanged(int rank) { }

    protected virtual void OnUnload() { }
}

/// <summary>Passes the place on to several parts.</summary>
public sealed class UIByRankList : UIByRank
{
    public UIByRank?[] list = [];

    protected override void OnRankChanged(int rank)
    {
        foreach (var part in list)
            if (part != null)
                part.Initialize(rank);
    }

    protected override void OnUnload()
    {
        foreach (var part in list)
            if (part != null)
                part.Unload();
    }
}

public sealed class UIColorByRank : UIByRank
{
    public Graphic? graphic;
    public RankData<Color>[]? rankColors;

    protected override void OnRankChanged(int rank) => graphic?.Color = GetData(rankColors, rank, Color.White);
}
