namespace Orvane.Zarkona;

public sealed partial class PlayerData
{
    public int GetResourceCount(SpecType specType) => resources.GetValueOrDefault(specType)?.count ?? 0;

    public int GetResourceCount(SpecType specType, out bool isSupported)
    {
        isSupported = true;
        return GetResourceCount(specType);
    }

    public int GetManagedResourceCountRaw(SpecType specType) => GetResourceCount(specType);

    /// <summary>The record knows no upper limits.</summary>
    public int GetResourceMaxCount(SpecType specType, out bool isSupported)
    {
        isSupported = false;
        return -1;
    }

    /// <summary>
    /// Fills a counter by <paramref name="refreshCount"/> for every <paramref name="secToRefresh"/> that went by, up to
    /// <paramref name="maxCount"/>. What has passed of the next step is kept.
    /// </summary>
    public int GetManagedResourceCount(SpecType toUpdate, int secToRefresh, int refreshCount, int startingCount, int maxCount)
    {
        if (!resources.TryGetValue(toUpdate, out var resource))
            resources.Add(toUpdate, resource = new() { count = startingCount, cdTime = ServerTime.Now });
        if (secToRefresh > 0 && refreshCount > 0)
        {
            int steps = (int)MathF.Floor((float)((ServerTime.Now - resource.cdTime).TotalSeconds / secToRefresh));
            resource.count = (int)Math.Clamp(resource.count + (long)steps * refreshCount, 0, maxCount);
            resource.cdTime += TimeSpan.FromSeconds((double)steps * secToRefresh);
        }
        return resource.count;
    }

    public DateTimeOffset GetManagedResourceCD(SpecType toGet) => resources.GetValueOrDefault(toGet)?.cdTime ?? ServerTime.Now;

    public void AddOrRemoveResourceByCount(SpecType toUpdate, int delta)
    {
        if (!resources.TryGetValue(toUpdate, out var resource))
            resources.Add(toUpdate, resource = new());
        resource.count += delta;
    }

    /// <summary>Changes only a counter that is there.</summary>
    public void AddOrRemoveResourceByCount(string typeName, int delta)
    {
        if (Enum.TryParse<SpecType>(typeName, ignoreCase: true, out var specType) && resources.TryGetValue(specType, out var resource))
            resource.count += delta;
    }
}
