using System.Diagnostics;
using System.Text;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>
/// One data file of the game and the record read from it. Files are read on a thread of their own while the game
/// starts; whoever asks for the record first waits for it.
/// </summary>
public abstract class StaticDataModel<T> : IStaticDataModel
{
    volatile StaticDataLoadState state;
    Thread? loadingThread;

    /// <summary>The record. Read it through <see cref="StaticDataService"/>, which waits until it is there.</summary>
    public T data = default!;

    public StaticDataLoadState loadState
    {
        get => state;
        protected set => state = value;
    }

    protected StaticDataModel() => Reset();

    /// <summary>True when the loading screen need not wait for this file.</summary>
    protected virtual bool MultithreadNonBlocking => false;

    public StaticDataLoadState GetLoadState() => loadState;

    public abstract void Reset();

    public virtual void SetValue(object? value) => data = (T)value!;

    public virtual object? GetData()
    {
#pragma warning disable RS0030 // Whoever asks for the data before it is read cannot go on without it.
        loadingThread?.Join();
#pragma warning restore RS0030
        loadingThread = null;
        return data;
    }

    public virtual void PrepareDataForExport(ExportOptions options) => Reset();

    public virtual byte[] ToExportFormat() => Encoding.UTF8.GetBytes(FullSerializerUtil.Serialize(data, FullSerializerUtil.GetStandardProcessor()));

    public virtual void Load_Deserialize(byte[] bytes, JsonMapper serializer)
    {
        if (!StaticDataService.isUseThreadedLoad)
        {
            Read(bytes, serializer, StaticDataLoadState.LoadDeserialized);
            return;
        }
        bool isWaitedFor = !MultithreadNonBlocking;
        if (!isWaitedFor)
            loadState = StaticDataLoadState.LoadDeserialized;
        loadingThread = new Thread(() =>
        {
            if (!Read(bytes, serializer, isWaitedFor ? StaticDataLoadState.LoadDeserialized : null))
                StaticDataService.ReportFailedRead(GetType());
        })
        { IsBackground = true, Name = GetType().Name };
        loadingThread.Start();
    }

    public virtual void Load_Setup(JsonMapper serializer)
    {
        if (loadState == StaticDataLoadState.LoadDeserialized)
            loadState = StaticDataLoadState.LoadSetupDone;
    }

    protected virtual T Load_Deserialize_Impl(byte[] bytes, JsonMapper serializer) =>
        serializer.Read<T>(bytes) ?? throw new InvalidDataException("The file holds no record");

    bool Read(byte[] bytes, JsonMapper serializer, StaticDataLoadState? reached)
    {
        long start = Stopwatch.GetTimestamp();
        try
        {
            data = Load_Deserialize_Impl(bytes, serializer);
            OrvDebug.LogFormat("[StaticDataModel] Model deserialize for {0} took {1}", GetType().Name, Stopwatch.GetElapsedTime(start).TotalSeconds);
            if (reached is { } state)
                loadState = state;
            return true;
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning(GetType() + " loading error:\n" + error);
            loadState = StaticDataLoadState.Error;
            return false;
        }
    }
}
