using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>How far a data model has come.</summary>
public enum StaticDataLoadState
{
    Initial = 0,
    LoadDeserialized = 1,
    LoadSetupDone = 2,
    Error = 3,
}

/// <summary>What every data model can do, whatever its record.</summary>
public interface IStaticDataModel
{
    /// <summary>Puts the record back to its empty or default value.</summary>
    void Reset();
    /// <summary>The record as the bytes of its file.</summary>
    byte[] ToExportFormat();
    StaticDataLoadState GetLoadState();
    void Load_Deserialize(byte[] bytes, JsonMapper serializer);
    /// <summary>Finishes the model on the main thread.</summary>
    void Load_Setup(JsonMapper serializer);
    void SetValue(object? value);
    object? GetData();
    /// <summary>Makes the record ready to be filled through <see cref="SetValue"/> and written.</summary>
    void PrepareDataForExport(ExportOptions options);
}
