using System.Text;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona;

/// <summary>
/// The newest texts. The file is a table of comma-separated values, whatever its name says, and goes into the game's
/// own table; a text that cannot be used leaves the old ones in place.
/// </summary>
public sealed class LocalizationDataModel : StaticDataModel<string>
{
    /// <summary>A new language needs the same file read again.</summary>
    public override void Reset() => loadState = StaticDataLoadState.Initial;

    /// <summary>Texts come from their file only.</summary>
    public override void SetValue(object? value) { }

    public override byte[] ToExportFormat() => Encoding.UTF8.GetBytes(data);

    /// <summary>Never on a thread of its own: the very next screen shows texts.</summary>
    public override void Load_Deserialize(byte[] bytes, JsonMapper serializer)
    {
        data = Encoding.UTF8.GetString(bytes);
        loadState = StaticDataLoadState.LoadDeserialized;
    }

    public override void Load_Setup(JsonMapper serializer)
    {
        string error = LocalizationTable.Import(data);
        if (error.Length > 0)
            Log.Error("[LocalizationDataModel] Error importing CSV: " + error);
        loadState = StaticDataLoadState.LoadSetupDone;
    }
}
