using System.Collections;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>Now and then fills one of its empty anchors, up to a number.</summary>
public sealed class GameObjectRandomSpawner : Component
{
    /// <summary>Seconds between two looks at the clock.</summary>
    public float checkTime = 1;
    public int maxCount = 5;
    public float minTimeToSpawn = 1, maxTimeToSpawn = 10;
    public UIAnchor[] anchors = [];

    public int GetSpawnIndex() => RandomSource.Shared.Range(0, anchors.Length);

    protected override void OnEnabled() => StartTask(Spawn());

    protected override void OnDisabled() => StopTasks();

    protected override void OnDestroyed()
    {
        foreach (var anchor in anchors)
            if (anchor != null)
                anchor.RemoveChild();
    }

    IEnumerator Spawn()
    {
        while (anchors.Length > 0)
        {
            if (anchors.Count(static anchor => anchor.hasChild) < maxCount)
                Pick().AddChild();
            double next = Time.Now + RandomSource.Shared.Range(minTimeToSpawn, maxTimeToSpawn);
            // At least a frame, or times of 0 would never let the game go on.
            do
                yield return checkTime > 0 ? Wait.Seconds(checkTime) : null;
            while (Time.Now < next);
        }
    }

    UIAnchor Pick()
    {
        var pick = anchors[GetSpawnIndex()];
        for (int tries = anchors.Length * 2; tries > 0 && pick.hasChild; tries--)
            pick = anchors[GetSpawnIndex()];
        return pick;
    }
}
