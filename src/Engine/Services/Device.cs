using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>The machine that the game runs on, and the few things it asks of it.</summary>
public static class Device
{
    const string IdKey = "DeviceId";

    /// <summary>The folder that bundles for this kind of machine lie in.</summary>
    public static string Platform =>
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "OSX" : "Linux";

    public static string Model => $"{RuntimeInformation.OSArchitecture} computer";

    public static string SystemName => RuntimeInformation.OSDescription;

    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The time of day as this machine has it. Tours put in one that they can move.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>A random name for this device, made once and kept.</summary>
    public static string Id
    {
        get
        {
            var preferences = Preferences.Shared;
            if (!preferences.Has(IdKey))
            {
                preferences.SetString(IdKey, Guid.NewGuid().ToString("N"));
                preferences.Save();
            }
            return preferences.GetString(IdKey)!;
        }
    }

    /// <summary>Whether the screen may go dark by itself; the window follows this.</summary>
    public static bool MaySleep { get; set; } = true;

    /// <summary>Takes the place of the system's browser, for tours.</summary>
    public static Action<Uri>? Browser { get; set; }

    /// <summary>Hears the address of a page that no program here can show.</summary>
    public static Action<string>? NotShown { get; set; }

    /// <summary>Shows a page in the system's browser, or a letter in its mail program. Other kinds of address are refused.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
        {
            Log.Warning($"Not opened, since it is no page and no letter: {address}");
            return false;
        }
        try
        {
            if (Browser != null)
                Browser(uri);
            else
                Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or FileNotFoundException or PlatformNotSupportedException)
        {
            Log.Warning($"There is no program to show {uri.AbsoluteUri}.");
            NotShown?.Invoke(uri.AbsoluteUri);
            return false;
        }
    }
}
