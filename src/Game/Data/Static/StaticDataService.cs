using System.Collections.Concurrent;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>
/// Looks after one data model: where its file is, which version the server wants, whether it is ready.
/// Everybody reads data through <see cref="GetInstanceModel{T}"/>.
/// </summary>
public sealed class StaticDataService
{
    static readonly ConcurrentDictionary<string, StaticDataService> services = [];

    /// <summary>The server's checksums: by class name for a model, by file name for any other file.</summary>
    public static Dictionary<string, string>? gameDataChecksums = [];

    public static bool isUseThreadedLoad = true;

    /// <summary>Raised on the reading thread when a file could not be read.</summary>
    public static event Action<Type>? onReadFailed;

    readonly Type modelType;
    readonly FileStore fileStore = new();

    public StaticDataService(Type modelType)
    {
        this.modelType = modelType;
        model = MakeModel();
    }

    public string? checksum { get; private set; }
    public bool modelLoaded { get; private set; }
    public IStaticDataModel model { get; private set; }

    public static StaticDataService GetInstance(Type modelType) =>
        services.TryGetValue(modelType.Name, out var service) ? service : services.GetOrAdd(modelType.Name, new StaticDataService(modelType));

    public static StaticDataService GetInstance<T>() where T : IStaticDataModel => GetInstance(typeof(T));

    /// <summary>The model, with its record read; before that, with the record that it starts from.</summary>
    public static T? GetInstanceModel<T>() where T : class, IStaticDataModel =>
        (ServerScope.Current is { } server ? server.GetModel(typeof(T)) : GetInstance(typeof(T)).GetModel()) as T;

    public static ICollection<StaticDataService> GetAll() => services.Values;

    /// <summary>Reads models from the files on this device and waits for them, for programs that do without a server.</summary>
    public static void LoadFromDevice(params IReadOnlyList<Type> models)
    {
        foreach (var model in models)
            GetInstance(model).LoadModel(null);
        foreach (var model in models)
        {
            var service = GetInstance(model);
            service.GetModel();
            service.RunModelSetup();
        }
    }

    public static string? GetChecksumFromModelTypeName(string? key)
    {
        string? found = string.IsNullOrEmpty(key) ? null : gameDataChecksums?.GetValueOrDefault(key);
        if (found == null)
            Log.Error("[StaticDataService].GetModel checksum is null for: " + key);
        return found;
    }

    /// <summary>True when the server's table still holds every one of these checksums.</summary>
    public static bool IsMatchCheckSums(IReadOnlyDictionary<string, string> map)
    {
        foreach (var (key, value) in map)
            if (gameDataChecksums?.GetValueOrDefault(key) != value)
                return false;
        return true;
    }

    public static void clearAllServices()
    {
        foreach (var service in services.Values)
            service.Reset();
        services.Clear();
    }

    public static void ClearService(Type modelType)
    {
        if (services.TryRemove(modelType.Name, out var service))
            service.Reset();
    }

    /// <summary>Forgets all data and deletes the copies kept on this device.</summary>
    public static void DestroyAllLocal()
    {
        clearAllServices();
        new FileStore().DestroyAll();
    }

    internal static void ReportFailedRead(Type modelType) => onReadFailed?.Invoke(modelType);

    public string GetModelName() => modelType.Name;
    /// <summary>The file's name on the server and on the device.</summary>
    public string Key() => modelType.Name + ".json";
    public string ChecksumName() => modelType.Name + "checksum";
    public bool IsModelLoaded() => modelLoaded;

    /// <summary>Starts over with a fresh model, for another version of its file.</summary>
    public void ResetLoadState(string? checksum)
    {
        this.checksum = checksum;
        modelLoaded = false;
        model = MakeModel();
    }

    /// <summary>Reads the file on this device, unless the model was already read for this checksum.</summary>
    public void LoadModel(string? checksum)
    {
        if (NeedsLoad(checksum))
            LoadFile();
    }

    /// <summary>
    /// False when the model was already read for this checksum. Otherwise it starts over with a fresh one: after a start
    /// that broke off, or a read that failed behind the loading screen, the old one would take its file for read.
    /// </summary>
    public bool NeedsLoad(string? checksum)
    {
        if (modelLoaded && checksum == this.checksum && model.GetLoadState() != StaticDataLoadState.Error)
            return false;
        ResetLoadState(checksum);
        return true;
    }

    /// <summary>The file that the server means is on this device now.</summary>
    public void OnHttpLoadComplete()
    {
        Preferences.Shared.SetString(ChecksumName(), checksum);
        LoadFile();
    }

    public void LoadFile()
    {
        Reset();
        fileStore.Load(this);
    }

    public void OnFileLoadComplete(byte[] bytes)
    {
        if (model.GetLoadState() == StaticDataLoadState.Initial)
            model.Load_Deserialize(bytes, FullSerializerUtil.SerializerSimple);
    }

    /// <summary>Finishes the model once its file has been read; false while it has not, or when nothing is left to do.</summary>
    /// <exception cref="InvalidDataException">The file could not be read.</exception>
    public bool RunModelSetup()
    {
        switch (model.GetLoadState())
        {
            case StaticDataLoadState.Error:
                throw new InvalidDataException($"{GetModelName()} Load Error!");
            case StaticDataLoadState.LoadDeserialized:
                model.Load_Setup(FullSerializerUtil.SerializerSimple);
                modelLoaded = true;
                return true;
            default:
                return false;
        }
    }

    public IStaticDataModel GetModel()
    {
        model.GetData();
        return model;
    }

    public void Reset()
    {
        model.Reset();
        modelLoaded = false;
    }

    public void SetValue(object? value) => GetModel().SetValue(value);

    /// <summary>For tools: starts over with a fresh model that counts as loaded, to be filled and exported.</summary>
    public void PrepareExport(ExportOptions options)
    {
        ResetLoadState(null);
        model.PrepareDataForExport(options);
        modelLoaded = true;
    }

    public void Export(ExportOptions options)
    {
        if (modelLoaded)
            ExportImpl(GetModel().ToExportFormat(), options.exportPath);
    }

    /// <param name="folder">That of the developer's own server when there is none.</param>
    public void ExportImpl(byte[] bytes, string? folder) => (folder is null ? new FileStore(FileStore.Location.DevNodejs) : new(folder)).Save(Key(), bytes);

    IStaticDataModel MakeModel() => (IStaticDataModel)Activator.CreateInstance(modelType)!;
}
