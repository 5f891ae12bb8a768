using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>Shows one thing that happened on the board. It counts as played when its task ends.</summary>
public interface IViewEvent
{
    void Initialize(IModelEvent prototype);
    IEnumerator Play(MatchBoardView view);
}

/// <summary>Events that have no picture, such as the marker after each pass, make none.</summary>
public sealed class ViewEventFactory : IFactory<IModelEvent, IViewEvent>
{
    public IViewEvent? Create(IModelEvent? prototype)
    {
        IViewEvent? viewEvent = prototype switch
        {
            ModelEventBoardInitialization => new ViewEventBoardInitialization(),
            ModelEventBoardMarkMatchGroup => new ViewEventBoardMarkMatchGroup(),
            ModelEventBoardDropMovement => new ViewEventBoardDropMovement(),
            ModelEventBoardMovement => new ViewEventBoardMovement(),
            ModelEventBoardInvalidMove => new ViewEventBoardInvalidMove(),
            ModelEventBoardTilePickUp => new ViewEventBoardTilePickUp(),
            ModelEventBoardResolveMatchGroup => new ViewEventBoardResolveMatchGroup(),
            ModelEventSyncIdStart => new ViewEventSyncIdStart(),
            ModelEventSyncIdEnd => new ViewEventSyncIdEnd(),
            ModelEventBoardTileConversion => new ViewEventBoardTileConversion(),
            _ => null,
        };
        viewEvent?.Initialize(prototype!);
        return viewEvent;
    }
}

/// <summary>Keeps its model event, which nobody changes. With one of another kind it shows nothing.</summary>
public abstract class ViewEvent<TModel> : IViewEvent where TModel : class, IModelEvent
{
    protected TModel? Model { get; private set; }

    public void Initialize(IModelEvent prototype) => Model = prototype as TModel;

    public IEnumerator Play(MatchBoardView view)
    {
        if (Model != null)
            yield return Play(view, Model);
    }

    protected abstract IEnumerator Play(MatchBoardView view, TModel model);
}

/// <summary>Holds the queue until the skill that changed the board has come so far in its animation.</summary>
public class ViewEventSyncId : ViewEvent<ModelEventSyncId>
{
    /// <summary>Seconds after which the board goes on alone: an animation that has failed never comes.</summary>
    const double Patience = 5;

    public bool IsFinished { get; private set; }

    public int GetId() => Model?.syncId ?? 0;

    public void Finish() => IsFinished = true;

    protected override IEnumerator Play(MatchBoardView view, ModelEventSyncId model)
    {
        for (double end = Time.Now + Patience; !IsFinished && Time.Now < end;)
            yield return null;
        if (IsFinished)
            yield break;
        OrvDebug.LogWarning($"[MatchBoardView] Nobody came for sync ID {model.syncId}");
        view.StartTask(view.WaitForSyncId(model.syncId));
    }
}

public sealed class ViewEventSyncIdStart : ViewEventSyncId;

public sealed class ViewEventSyncIdEnd : ViewEventSyncId;

public sealed class ViewEventBoardInitialization : ViewEvent<ModelEventBoardInitialization>
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardInitialization model)
    {
        view.RemoveAllTileViews();
        var elements = model.initialElements;
        for (int x = 0; x < elements.GetLength(0); x++)
            for (int y = 0; y < elements.GetLength(1); y++)
            {
                var tile = view.CreateTileView(new(x, y), TileType.BasicTile, elements[x, y]);
                tile.SnapToGridImmediately();
                tile.PlayPop();
            }
        yield break;
    }
}

/// <summary>Lines that wait for others to go first are lit meanwhile.</summary>
public sealed class ViewEventBoardMarkMatchGroup : ViewEvent<ModelEventBoardMarkMatchGroup>
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardMarkMatchGroup model)
    {
        // What special tiles and skills take along has a show of its own.
        foreach (var group in model.matchGroups.Where(static group => group.coreMatch != null))
            foreach (var tile in group.GetAllMatchedTiles())
                view.GetTileView(tile.position)?.PlayMatch();
        yield break;
    }
}

public sealed class ViewEventBoardTileConversion : ViewEvent<ModelEventBoardTileConversion>
{
    /// <summary>Lines that the new tiles make would take them away unseen.</summary>
    static readonly Wait look = Wait.Seconds(0.25);

    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardTileConversion model)
    {
        foreach (var changed in model.affectedTiles)
            if (view.GetTileView(changed.position) is { } tile)
            {
                tile.SetVisual(changed.tileType, changed.element);
                tile.PlayPop();
            }
        if (model.affectedTiles.Length > 0)
            yield return look;
    }
}

public sealed class ViewEventBoardTilePickUp : ViewEvent<ModelEventBoardTilePickUp>
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardTilePickUp model)
    {
        if (model.isPickUp)
            view.HandlePickUpTile(model.gridPosition);
        else
            view.HandlePutDownTile(model.gridPosition);
        yield return null;
    }
}
