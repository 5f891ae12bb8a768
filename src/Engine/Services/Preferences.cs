/*
 * Keeps named values as texts in one dictionary, which the constructor fills from a JSON file and
 * Save writes back. The typed getters and setters convert on the way, independent of the system's
 * language. The dictionary is also the lock for itself and for the dirty flag, which tells Save
 * whether there is anything to write.
 */
using System.Globalization;
using System.Text.Json;

namespace Orvane.Engine;

/// <summary>
/// Small values kept between runs, by name: whole numbers, numbers and texts.
/// They live in memory until <see cref="Save"/>, which replaces the file in one step. Any thread may read and write.
/// </summary>
[Shared]
public sealed class Preferences
{
    static Preferences? shared;

    /// <summary>
    /// With none, nothing is read or saved and the values live in memory only.
    /// </summary>
    readonly string? file;
    readonly Dictionary<string, string> values;
    bool dirty;

    /// <param name="isSpare">Holds only copies, so nothing is lost with it.</param>
    public Preferences(string? file, bool isSpare = false)
    {
        this.file = file;
        values = Read(isSpare);
    }

    /// <summary>The preferences of this device.</summary>
    public static Preferences Shared
    {
        // The path is taken at first use, so a later change of Paths.Persistent does not move it.
        get => shared ??= new(Path.Combine(Paths.Persistent, "preferences.json"));
        set => shared = value;
    }

    /// <summary>Where the file was set aside, if it could not be read.</summary>
    internal string? DamagedAt { get; private set; }

    /// <summary>
    /// An empty text counts as present.
    /// </summary>
    public bool Has(string key) => Find(key) != null;

    /// <summary>
    /// The fallback also stands in for a text that is no whole number, such as "1.5".
    /// </summary>
    public int GetInt(string key, int missing = 0) => int.TryParse(Find(key), CultureInfo.InvariantCulture, out int value) ? value : missing;

    public float GetFloat(string key, float missing = 0) => float.TryParse(Find(key), CultureInfo.InvariantCulture, out float value) ? value : missing;

    public string? GetString(string key, string? missing = "") => Find(key) ?? missing;

    public void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    /// <summary>
    /// Null is stored as an empty text, so the key exists afterwards; only Delete removes it.
    /// </summary>
    public void SetString(string key, string? value) => Set(key, value ?? "");

    public void Delete(string key)
    {
        lock (values)
            dirty |= values.Remove(key);
    }

    public void Save()
    {
        string? problem = null;
        // Held while writing, so that no change can slip in between the copy on disk and the
        // clearing of dirty.
        lock (values)
        {
            if (!dirty || file == null)
                return;
            try
            {
                Paths.Replace(file, JsonSerializer.SerializeToUtf8Bytes(values));
                // Reached only after the file was replaced; after a failure the next Save tries
                // again.
                dirty = false;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                problem = error.Message;
            }
        }
        // Logged outside the lock, because listeners of the log run within this call.
        if (problem != null)
            Log.Warning($"Preferences could not be saved: {problem}");
    }

    string? Find(string key)
    {
        lock (values)
            return values.GetValueOrDefault(key);
    }

    void Set(string key, string value)
    {
        lock (values)
        {
            // An equal value leaves dirty alone, which spares a needless write.
            if (values.TryGetValue(key, out var old) && old == value)
                return;
            values[key] = value;
            dirty = true;
        }
    }

    /// <summary>
    /// Called by the constructor once file is set. A missing file, or one that holds a JSON null,
    /// gives an empty dictionary.
    /// </summary>
    Dictionary<string, string> Read(bool isSpare)
    {
        try
        {
            if (file != null && File.Exists(file))
                return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"Preferences could not be read, so they start afresh: {error.Message}");
            DamagedAt = DamagedFiles.SetAside(file!);
            // Told to the player's side only if the file was really moved, since the report names
            // its new place.
            if (DamagedAt != null && !isSpare)
                DamagedFiles.Report(DamagedFiles.Loss.Preferences, DamagedAt);
        }
        return [];
    }
}
