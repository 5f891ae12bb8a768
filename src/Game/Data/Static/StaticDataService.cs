namespace Orvane.Zarkona;

/// <summary>Finds the loaded data models.</summary>
public sealed class StaticDataService
{
    static readonly Dictionary<string, object> models = [];

    public static T? GetInstanceModel<T>() where T : class, new()
    {
        if (!models.TryGetValue(typeof(T).Name, out var model))
            models.Add(typeof(T).Name, model = new T());
        return model as T;
    }
}
