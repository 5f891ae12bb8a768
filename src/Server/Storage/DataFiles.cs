using System.Collections.Concurrent;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The game's data as the server knows it: the files that clients load too, each read when somebody first needs it.
/// Functions get at it as the game does, by <see cref="StaticDataService.GetInstanceModel{T}"/> and what builds on it.
/// </summary>
sealed class DataFiles(string shipped)
{
    readonly ConcurrentDictionary<Type, Lazy<IStaticDataModel>> models = [];
    readonly ConcurrentDictionary<Type, Lazy<object>> own = [];

    public IStaticDataModel Get(Type type) => models.GetOrAdd(type, type => new(() => Read(type))).Value;

    /// <summary>A record that only the server knows, from the file of its class's name in "gamedata/server". All calls share it.</summary>
    public T Own<T>() where T : class => (T)own.GetOrAdd(typeof(T), _ => new(ReadOwn<T>)).Value;

    /// <summary>The same, read anew for somebody who will change it.</summary>
    public T ReadOwn<T>() where T : class =>
        FullSerializerUtil.Deserialize<T>(File.ReadAllText(Path.Combine(shipped, "AssetBundles", "gamedata", "server", typeof(T).Name + ".json")))
        ?? throw new InvalidDataException($"{typeof(T).Name}.json is empty.");

    IStaticDataModel Read(Type type)
    {
        var model = (IStaticDataModel)Activator.CreateInstance(type)!;
        model.Load_Deserialize(File.ReadAllBytes(Path.Combine(shipped, "AssetBundles", "gamedata", type.Name + ".json")), FullSerializerUtil.SerializerSimple);
        // Waits for the thread that reads it.
        model.GetData();
        model.Load_Setup(FullSerializerUtil.SerializerSimple);
        return model.GetLoadState() == StaticDataLoadState.LoadSetupDone ? model : throw new InvalidDataException($"{type.Name}.json cannot be read.");
    }
}
