namespace Orvane.Zarkona.Server;

/// <summary>
/// Those who may be many are served in order, and hold no thread while they wait. Whoever comes while others are served
/// goes with the next group, for which one flush of the disk is enough.
/// </summary>
sealed class WaitingLine(Store store)
{
    /// <summary>Others who need the store wait for a whole group.</summary>
    const int MostAtOnce = 32;

    sealed record Place(Action Work, Action Tell, TaskCompletionSource Done);

    readonly Queue<Place> waiting = [];
    bool isServing;

    /// <param name="tell">Runs once the work is on the disk, before anybody who came later is told. After an error neither has happened.</param>
    public Task Join(Action work, Action tell)
    {
        var mine = new Place(work, tell, new(TaskCreationOptions.RunContinuationsAsynchronously));
        lock (waiting)
        {
            waiting.Enqueue(mine);
            if (isServing)
                return mine.Done.Task;
            isServing = true;
        }
        // Whoever is alone need not wait for another thread.
        ServeNext();
        return mine.Done.Task;
    }

    void ServeNext()
    {
        List<Place> group = [];
        lock (waiting)
            while (group.Count < MostAtOnce && waiting.TryDequeue(out var next))
                group.Add(next);
        var errors = store.TransactAll(group.ConvertAll(static place => place.Work));
        foreach (var (i, place) in group.Index())
            Answer(place, errors[i]);
        lock (waiting)
            if (!(isServing = waiting.Count > 0))
                return;
        Task.Run(ServeNext);
    }

    static void Answer(Place place, Exception? error)
    {
        try
        {
            if (error == null)
                place.Tell();
        }
        catch (Exception failure)
        {
            error = failure;
        }
        if (error == null)
            place.Done.SetResult();
        else
            place.Done.SetException(error);
    }
}
