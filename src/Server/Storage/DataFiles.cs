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

    public IStaticDataModel Get(Type type) => models.GetOrAdd(type, type => new(() => Read(type))).Value;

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
