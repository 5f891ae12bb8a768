using Orvane.Engine;

/// <summary>
/// Objects of a template under names of their own, so that screens and effects find them wherever the template keeps them.
/// </summary>
public sealed class ObjectData : Component
{
    public List<SceneObjectData> objectData = [];

    public GameObject? GetData(string name) => Find(name)?.data;

    public T? GetData<T>(string name) where T : Component => GetData(name)?.GetComponent<T>();

    /// <summary>Fills a slot; one that is taken only gives way when forced.</summary>
    public bool SetData(string name, GameObject data, bool force)
    {
        if (Find(name) is not { } slot)
        {
            objectData.Add(new(name, data));
            return true;
        }
        if (force)
            slot.data = data;
        return force;
    }

    public static GameObject? GetObjectData(GameObject sceneObject, string dataName) =>
        sceneObject.GetComponent<ObjectData>()?.GetData(dataName);

    public static T? GetObjectData<T>(GameObject sceneObject, string dataName) where T : Component =>
        GetObjectData(sceneObject, dataName)?.GetComponent<T>();

    SceneObjectData? Find(string name) => objectData.Find(slot => slot.name == name);
}

/// <summary>One named slot.</summary>
public sealed class SceneObjectData(string name, GameObject? data)
{
    public string name = name;
    public GameObject? data = data;
}
