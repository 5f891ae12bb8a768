/*
 * Every read and write first turns its key into the stored one through GetKey, whose null stops
 * the call before it reaches the preferences. Get and Set then pick a form by type: int, float and
 * string have their own, the rest become JSON text. The typed methods only forward to these two. A
 * value should be read as the type it was written with, since each side picks the form by itself.
 * Writes reach the disk when Save is called.
 */
using System.Globalization;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Small values kept on this device, of any type. Unless told otherwise they belong to the signed-in player:
/// the key is then followed by the player's number. Without a player, reads give the default and writes are dropped.
/// </summary>
public static class OrvPlayerPrefsUtil
{
    static Preferences Store => Preferences.Shared;

    /// <summary>
    /// For player 42 the key "volume" becomes "volume/42", or stays "volume" when it is not bound
    /// to the account. An empty key is logged as an error; a missing player gives null silently.
    /// </summary>
    public static string? GetKey(string? key, bool isCurAccountOnly = true)
    {
        if (string.IsNullOrEmpty(key))
        {
            Log.Error("[OrvPlayerPrefs] Null key provided");
            return null;
        }
        return !isCurAccountOnly ? key
            : LocalPlayer.uid is { } uid ? string.Create(CultureInfo.InvariantCulture, $"{key}/{uid}")
            : null;
    }

    public static T? Get<T>(string key, T? defaultValue = default, bool isCurAccountOnly = true)
    {
        if (GetKey(key, isCurAccountOnly) is not { } stored)
            return defaultValue;
        // The match is on the exact T, so int? or long takes the JSON path below. The casts go
        // through object because the compiler cannot convert int to an open T.
        if (typeof(T) == typeof(int))
            return (T)(object)Store.GetInt(stored, (int)(object)defaultValue!);
        if (typeof(T) == typeof(float))
            return (T)(object)Store.GetFloat(stored, (float)(object)defaultValue!);
        // Never gives null, not even for a null default: empty text takes its place. GetString
        // relies on this.
        if (typeof(T) == typeof(string))
            return (T)(object)(Store.GetString(stored, (string?)(object?)defaultValue) ?? "");
        string? json = Store.GetString(stored, null);
        // Empty text is also what a failed ToJson leaves behind, so such a value reads as the
        // default.
        if (string.IsNullOrEmpty(json))
            return defaultValue;
        try
        {
            return FullSerializerUtil.Deserialize<T>(json);
        }
        catch (JsonException)
        {
            OrvDebug.LogWarning("[OrvPlayerPrefs] Error deserializing PlayerPrefs: " + stored);
            return defaultValue;
        }
    }

    /// <summary>Numbers and texts are stored as they are, everything else as JSON. <see cref="Save"/> writes it to disk.</summary>
    public static void Set<T>(string key, T value, bool isCurAccountOnly = true)
    {
        if (GetKey(key, isCurAccountOnly) is not { } stored)
            return;
        // Goes by the value itself, not by T: an int passed as object is still stored as an int. A
        // null of whatever type goes to SetString as null instead of becoming JSON, and a bool
        // such as true is stored as JSON text.
        switch (value)
        {
            case int number: Store.SetInt(stored, number); break;
            case float number: Store.SetFloat(stored, number); break;
            case string or null: Store.SetString(stored, value as string); break;
            default: Store.SetString(stored, ToJson(value, stored)); break;
        }
    }

    public static int GetInt(string key, int defaultValue = 0, bool isCurAccountOnly = true) => Get(key, defaultValue, isCurAccountOnly);

    public static float GetFloat(string key, float defaultValue = 0, bool isCurAccountOnly = true) => Get(key, defaultValue, isCurAccountOnly);

    public static string GetString(string key, string defaultValue = "", bool isCurAccountOnly = true) => Get(key, defaultValue, isCurAccountOnly)!;

    public static void SetInt(string key, int value, bool isCurAccountOnly = true) => Set(key, value, isCurAccountOnly);

    public static void SetFloat(string key, float value, bool isCurAccountOnly = true) => Set(key, value, isCurAccountOnly);

    public static void SetString(string key, string? value, bool isCurAccountOnly = true) => Set(key, value, isCurAccountOnly);

    /// <summary>
    /// False without a player too, unless the key is not bound to the account.
    /// </summary>
    public static bool HasKey(string key, bool isCurAccountOnly = true) => GetKey(key, isCurAccountOnly) is { } stored && Store.Has(stored);

    public static void DeleteKey(string key, bool isCurAccountOnly = true)
    {
        // Removes only the current player's entry; those of other players on the device stay.
        if (GetKey(key, isCurAccountOnly) is { } stored)
            Store.Delete(stored);
    }

    public static void Save() => Store.Save();

    /// <summary>
    /// On a JSON error the empty text replaces what was stored before, so the old value is gone and
    /// later reads give their default. Other kinds of exception reach the caller of Set.
    /// </summary>
    static string ToJson<T>(T value, string stored)
    {
        try
        {
            return FullSerializerUtil.Serialize(value);
        }
        catch (JsonException)
        {
            OrvDebug.LogWarning("[OrvPlayerPrefs] Error serializing PlayerPrefs: " + stored);
            return "";
        }
    }
}
