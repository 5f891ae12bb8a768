/*
 * Keeps the player's texts in dictionaryAll and notes local changes in three name lists: new,
 * modified and deleted. Load queues a fetch, and Take lays the pending changes over the answer.
 * Save_InvokeCallback has the shape of the queue's invokeCallback: it moves the lists into the
 * call just before sending and wraps its doneCallback, so that Restore can put the names back
 * after an error. The state is static and outlives the component, so OnDestroyed clears it.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Texts by name that follow the player from device to device. All of them are held here; only what changed since the
/// last save goes to the server.
/// </summary>
public sealed partial class PlayerPrefsServer : Component
{
    public delegate void LoadedDelegate();

    const string Function = "PlayerPrefsEvent";

    static Dictionary<string, string> dictionaryAll = [];
    /// <summary>
    /// A name stands in at most one of the three lists, and each new or modified name has a value
    /// in dictionaryAll; saving and loading index it there without a check.
    /// </summary>
    static readonly List<string> nameListNew = [];
    static readonly List<string> nameListDeleted = [];
    static readonly List<string> nameListModified = [];

    public static RestAPIQueue restAPIQueue { get; private set; } = new();

    public static LoadedDelegate? onLoaded;

    /// <summary>Whose texts these are; 0 for nobody's.</summary>
    public static uint loadedPlayerUID { get; private set; }

    public static string? GetString(string name) => dictionaryAll.GetValueOrDefault(name);

    public static bool HasKey(string name) => dictionaryAll.ContainsKey(name);

    public static bool IsDirty() => nameListNew.Count + nameListDeleted.Count + nameListModified.Count > 0;

    public static void SetString(string name, string value)
    {
        OrvDebug.Log($"PlayerPrefsServer.SetString(name: {name}, value: {value})");
        // A name already listed as new stays new, though it has a value by now: "a" set twice
        // before a save goes out once, as new, with the last value.
        if (!nameListNew.Contains(name))
            AddOnce(HasKey(name) ? nameListModified : nameListNew, name);
        nameListDeleted.Remove(name);
        dictionaryAll[name] = value;
    }

    public static void DeleteKey(string name)
    {
        OrvDebug.Log($"PlayerPrefsServer.DeleteKey(name: {name})");
        if (dictionaryAll.Remove(name))
            AddOnce(nameListDeleted, name);
        nameListModified.Remove(name);
        nameListNew.Remove(name);
    }

    /// <summary>Fetches the player's texts; what was changed here meanwhile stays changed.</summary>
    public static void Load(Action<string?>? callback) =>
        restAPIQueue.Add(Function, new() { ["action"] = "Get" }, null, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
            {
                Log.Error("PlayerPrefsServer.Load callback, err: " + error);
                OrvRestAPI.HandleTypicalErrors(error);
            }
            else
            {
                error = Take(reply);
            }
            callback?.Invoke(error);
        });

    /// <summary>Puts the changes into a save call that is about to be sent. They count as changes again if it fails.</summary>
    public static void Save_InvokeCallback(RestAPIQueue.Params in_params)
    {
        if (loadedPlayerUID != (DataManager.instance?.playerData?.uid ?? 0))
            Log.Error("Saving player prefs to server before loading it for given player, this is likely to cause an out of sync error");
        // Copied when the call goes out, so changes made while it waited in the queue are
        // included. The lists are emptied before the answer comes, and what changes from then on
        // belongs to the next save.
        string[] added = [.. nameListNew], modified = [.. nameListModified], deleted = [.. nameListDeleted];
        if (added.Length > 0)
            in_params.lambdaParams["dictionaryNew"] = FullSerializerUtil.Serialize(added.ToDictionary(name => name, name => dictionaryAll[name]));
        if (modified.Length > 0)
            in_params.lambdaParams["dictionaryModified"] = FullSerializerUtil.Serialize(modified.ToDictionary(name => name, name => dictionaryAll[name]));
        if (deleted.Length > 0)
            in_params.lambdaParams["nameArrayDeleted"] = FullSerializerUtil.Serialize(deleted);
        // A load since the deletion has brought the name back.
        foreach (string name in deleted)
            dictionaryAll.Remove(name);
        ClearChanges();
        // The queue reads doneCallback only when the answer comes or the call is cancelled with an
        // error, so it finds the wrapper and not the callback given to Add.
        var done = in_params.doneCallback;
        in_params.doneCallback = (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
                Restore(added, [.. modified, .. deleted]);
            done?.Invoke(error, reply);
        };
    }

    protected override void OnCreated() => restAPIQueue = new();

    protected override void OnDestroyed()
    {
        dictionaryAll.Clear();
        ClearChanges();
        onLoaded = null;
        loadedPlayerUID = 0;
    }

    /// <summary>Lays what was changed here over what the server has.</summary>
    static string? Take(Dictionary<string, object?>? reply)
    {
        if (Reply.TryRead<Dictionary<string, string>>(reply, "dictionary", out var server) is { } error)
            return error;
        if (uint.TryParse(Reply.Text(reply, "playerId"), CultureInfo.InvariantCulture, out uint player))
            loadedPlayerUID = player;
        if (server != null)
        {
            // Sorted anew by what the server has now: a name listed as new here that the server
            // has got meanwhile becomes modified, and the local value wins.
            string[] changed = [.. nameListNew, .. nameListModified];
            nameListNew.Clear();
            nameListModified.Clear();
            foreach (string name in changed)
            {
                (server.ContainsKey(name) ? nameListModified : nameListNew).Add(name);
                server[name] = dictionaryAll[name];
            }
            // A deletion of something the server does not have needs no sending.
            nameListDeleted.RemoveAll(name => !server.ContainsKey(name));
            dictionaryAll = server;
        }
        OrvDebug.Log("PlayerPrefsServer.Load callback, loadedPlayerUID: " + loadedPlayerUID);
        onLoaded?.Invoke();
        return null;
    }

    /// <summary>A save failed: the server still lacks some names and has an old state of others.</summary>
    static void Restore(string[] unknown, string[] outdated)
    {
        // If "a" was sent as new and set again before the error came, SetString listed it as
        // modified because it had a value; here it becomes new again. If it was deleted meanwhile,
        // it leaves all three lists.
        foreach (string name in unknown)
        {
            nameListModified.Remove(name);
            nameListDeleted.Remove(name);
            if (HasKey(name))
                AddOnce(nameListNew, name);
        }
        // A name deleted by the failed save and set again since was listed as new; it moves to
        // modified, as the server still has it. One without a value goes back to the deleted.
        foreach (string name in outdated)
        {
            nameListNew.Remove(name);
            AddOnce(HasKey(name) ? nameListModified : nameListDeleted, name);
        }
    }

    static void ClearChanges()
    {
        nameListNew.Clear();
        nameListModified.Clear();
        nameListDeleted.Clear();
    }

    static void AddOnce(List<string> names, string name)
    {
        if (!names.Contains(name))
            names.Add(name);
    }
}
