using System.Globalization;
using System.Text.Json;

namespace Orvane.Engine;

/// <summary>
/// Small values kept between runs, by name: whole numbers, numbers and texts.
/// They live in memory until <see cref="Save"/>, which replaces the file in one step.
/// </summary>
public sealed class Preferences(string? file)
{
    static Preferences? shared;

    readonly Dictionary<string, string> values = Read(file);
    bool dirty;

    /// <summary>The preferences of this device.</summary>
    public static Preferences Shared
    {
        get => shared ??= new(Path.Combine(Paths.Persistent, "preferences.json"));
        set => shared = value;
    }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int missing = 0) =>
        values.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : missing;

    public float GetFloat(string key, float missing = 0) =>
        values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out float value) ? value : missing;

    public string? GetString(string key, string? missing = "") => values.GetValueOrDefault(key, missing!);

    public void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void SetString(string key, string? value) => Set(key, value ?? "");

    public void Delete(string key) => dirty |= values.Remove(key);

    public void Save()
    {
        if (!dirty || file == null)
            return;
        try
        {
            var fresh = file + ".new";
            File.WriteAllText(fresh, JsonSerializer.Serialize(values));
            File.Move(fresh, file, overwrite: true);
            dirty = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Preferences could not be saved: {error.Message}");
        }
    }

    void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value)
            return;
        values[key] = value;
        dirty = true;
    }

    static Dictionary<string, string> Read(string? file)
    {
        try
        {
            if (file != null && File.Exists(file))
                return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"Preferences could not be read, so they start afresh: {error.Message}");
        }
        return [];
    }
}
