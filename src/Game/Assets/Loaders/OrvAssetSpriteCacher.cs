using Orvane;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

/// <summary>
/// Keeps the square icons of all heroes loaded while the player is in the lobby, so that lists of heroes open without a
/// stall. It takes or lets go one icon a frame.
/// </summary>
public sealed class OrvAssetSpriteCacher : Component
{
    public enum State { Unloaded, Unloading, Loading, Loaded }

    readonly List<OrvAssetSprite> unitSprites = [];
    readonly List<(OrvAssetSprite Asset, Sprite? Sprite)> heroesSquareSprites = [];
    int loadIndex;

    public State curState { get; private set; }

    /// <summary>Starts with the heroes that the player has now.</summary>
    public void StartLoading()
    {
        if (curState is State.Loading or State.Loaded)
            return;
        curState = State.Loading;
        InitUnitsToCache();
    }

    public void StartUnloading()
    {
        if (curState is State.Loading or State.Loaded)
            curState = State.Unloading;
    }

    protected override void OnEnabled() => GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;

    protected override void OnDisabled() => GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;

    protected override void OnUpdate()
    {
        if (curState == State.Unloading)
        {
            if (heroesSquareSprites.Count > 0)
                GiveLastBack();
            if (heroesSquareSprites.Count == 0)
                curState = State.Unloaded;
        }
        else if (curState == State.Loading)
        {
            if (loadIndex < unitSprites.Count)
                Keep(unitSprites[loadIndex++]);
            if (loadIndex == unitSprites.Count)
                curState = State.Loaded;
        }
    }

    protected override void OnDestroyed()
    {
        while (heroesSquareSprites.Count > 0)
            GiveLastBack();
    }

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState)
    {
        if (newGameState == GameState.Main)
            StartLoading();
        else if (newGameState == GameState.Battle)
            StartUnloading();
    }

    /// <summary>The player's own heroes first, then all others that can be won.</summary>
    public void InitUnitsToCache()
    {
        loadIndex = 0;
        unitSprites.Clear();
        foreach (var unit in CurrentPlayer.data?.GetPlayerUnits() ?? [])
            if (unit.GetStarUnitData() is { } template)
                Add(template, unit.GetStarLevel());
            else
                OrvDebug.LogWarning("Failed to find StarUnitData for " + unit.playerUnitId);
        foreach (var template in StarUnitData.GetAllStarUnitData() ?? [])
            if (template.tier >= 0)
                Add(template, 1);
    }

    void Add(StarUnitData template, int starLevel)
    {
        var type = UIUnitImage.UiType.IconSquare;
        var icon = new OrvAssetSprite(template.AssetBundleName(type, starLevel, true), UIUnitImage.ViewOf(template.AssetName(type, starLevel), type));
        if (!unitSprites.Contains(icon))
            unitSprites.Add(icon);
    }

    /// <summary>An icon that was not given back yet when the lobby returned is not taken twice.</summary>
    void Keep(OrvAssetSprite icon)
    {
        if (!heroesSquareSprites.Exists(kept => kept.Asset == icon))
            heroesSquareSprites.Add((icon, icon.GetSprite()));
    }

    void GiveLastBack()
    {
        var (asset, sprite) = heroesSquareSprites[^1];
        heroesSquareSprites.RemoveAt(heroesSquareSprites.Count - 1);
        asset.UnloadSprite(sprite);
    }
}
