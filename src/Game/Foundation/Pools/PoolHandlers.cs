namespace Orvane;

/// <summary>Drops what it loaded or holds for its current use.</summary>
public interface IUnloadable
{
    void Unload();
}

/// <summary>Hears when its object leaves a pool and when it comes back.</summary>
public interface IObjectPoolHandler
{
    void OnSpawn();

    void OnRelease();
}

/// <summary>Does nothing while it sleeps, as the texts and particles of pooled objects do.</summary>
public interface ISleeper
{
    bool isSleeping { get; set; }
}
