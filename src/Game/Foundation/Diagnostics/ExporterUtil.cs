namespace Orvane.Util;

/// <summary>Whether this process writes the game's data files instead of playing by them. The game itself never does.</summary>
public static class ExporterUtil
{
    static bool m_isExporter, m_isBuildMachine;
    static int m_exporterHash;

    public static void SetIsExporter(bool value)
    {
        if (value && !m_isExporter)
            m_exporterHash = Environment.TickCount64.GetHashCode();
        m_isExporter = value;
    }

    public static bool IsExporter() => m_isExporter;

    /// <summary>Tells one export from the next.</summary>
    public static int GetExportStartHash() => m_exporterHash;

    public static void SetIsBuildMachine(bool value) => m_isBuildMachine = value;

    public static bool IsBuildMachine() => m_isBuildMachine;
}

/// <summary>Where an export goes and whom it is for.</summary>
public sealed class ExportOptions
{
    public string? exportPath;
    public bool isDevBuild;
    public bool isQABuild;
}
