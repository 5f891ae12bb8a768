using System.Globalization;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Values of the signed-in player that belong together and die together: a group that is asked for under another id,
/// such as that of the next season, starts empty.
/// </summary>
public sealed class OrvPlayerPref(string classKey)
{
    const string IdKey = "_ID";

    Dictionary<string, object?>? m_values = OrvPlayerPrefsUtil.Get<Dictionary<string, object?>>(classKey);

    public string ClassKey { get; } = classKey;

    public void Init(object id)
    {
        m_values ??= [];
        if (!m_values.TryGetValue(IdKey, out var old) || !IsSame(id, old))
            m_values.Clear();
        m_values[IdKey] = id;
    }

    public bool IsInit() => m_values != null && m_values.ContainsKey(IdKey);

    public void Reset() => m_values?.Clear();

    public T? GetId<T>() => Get<T>(IdKey);

    public T? Get<T>(string key, T? defaultValue = default)
    {
        if (!CheckInit() || !m_values!.TryGetValue(key, out var value))
            return defaultValue;
        if (value is T exact)
            return exact;
        if (value == null)
            return default(T) == null ? default : defaultValue;
        try
        {
            var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
            return IsNumber(value.GetType()) && IsNumber(type)
                ? (T)Convert.ChangeType(value, type, CultureInfo.InvariantCulture)
                : JsonUtil.Plain.Read<T>(JsonUtil.Plain.Write(value));
        }
        catch (Exception error) when (error is JsonException or OverflowException)
        {
            return defaultValue;
        }
    }

    public void Set<T>(string key, T value)
    {
        if (CheckInit())
            m_values![key] = value;
    }

    /// <summary>Hands the group to the preferences; a group without an id is taken out of them.</summary>
    public void Save()
    {
        if (IsInit())
            OrvPlayerPrefsUtil.Set(ClassKey, m_values);
        else
            OrvPlayerPrefsUtil.DeleteKey(ClassKey);
    }

    /// <summary>What was stored has lost what its text does not hold, such as a time's ticks below a millisecond.</summary>
    static bool IsSame(object id, object? stored) =>
        id.Equals(stored) || id.GetType() == stored?.GetType() && JsonUtil.Plain.Write(id) == JsonUtil.Plain.Write(stored);

    static bool IsNumber(Type type) => !type.IsEnum && Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;

    bool CheckInit()
    {
        if (IsInit())
            return true;
        Log.Error("[OrvPlayerPrefs] Not initialized");
        return false;
    }
}

/// <summary>The signed-in player's groups. Nothing is saved by itself.</summary>
public static class OrvPlayerPrefs
{
    static readonly Dictionary<string, OrvPlayerPref> s_prefs = [];
    static uint s_playerUID;

    static OrvPlayerPrefs() => RestartHelper.AtEveryRestart(static () => s_prefs.Clear());

    /// <summary>Forgets the groups of another player.</summary>
    public static void SyncData(uint playerUID)
    {
        if (playerUID == s_playerUID)
            return;
        s_playerUID = playerUID;
        s_prefs.Clear();
    }

    /// <summary>A group that is already open keeps its id, whatever is given.</summary>
    public static OrvPlayerPref GetPref(string classId, object id)
    {
        SyncData(LocalPlayer.uid ?? throw new InvalidOperationException("No player is signed in."));
        if (s_prefs.TryGetValue(classId, out var open))
            return open;
        var pref = new OrvPlayerPref(classId);
        pref.Init(id);
        return s_prefs[classId] = pref;
    }

    public static T? Get<T>(string classId, object id, string key, T? defaultValue = default) => GetPref(classId, id).Get(key, defaultValue);

    public static void Set<T>(string classId, object id, string key, T value) => GetPref(classId, id).Set(key, value);

    /// <summary>The player's number and the parts that are not empty, joined with slashes.</summary>
    public static string? GetKey(params string?[] keys)
    {
        if (LocalPlayer.uid is not { } uid)
        {
            Log.Error("[OrvPlayerPrefs] Data Manager is null");
            return null;
        }
        if (keys.Length > 0)
            return string.Join('/', keys.Where(static key => !string.IsNullOrEmpty(key)).Prepend(uid.ToString(CultureInfo.InvariantCulture)));
        Log.Error("[OrvPlayerPrefs] Invalid keys");
        return null;
    }

    public static void Save(string classId)
    {
        if (s_prefs.TryGetValue(classId, out var open))
            open.Save();
    }
}
