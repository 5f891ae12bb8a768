/*
 * Saves and loads a battle as tasks that give up a frame before their work, and keeps the version,
 * account and slot of the last save in the preferences. SaveGame starts Save, which records these
 * and then moves on to the other slot. LoadGame starts Load, which runs the virtual load steps in
 * a fixed order through LoadParts and passes on the first error. The static flags isSaving and
 * isLoading tell other code which of the two is under way.
 */
using System.Collections;
using System.Diagnostics;
using System.IO.Compression;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Two slots for a battle under way, taken in turn so that a save never spoils the last whole one. The preferences name
/// that one. No part of a battle writes itself into a slot yet, so nothing is ever resumed.
/// </summary>
public class SaveController : SceneSingleton<SaveController>
{
    public const string SAVE_VERSION_PLAYER_PREF = "SaveController.SaveVersion";
    public const string SAVE_ACCOUNT_PREF = "SaveController.SaveAccountID";
    public const string SAVE_GAME_SLOT = "SaveController.SaveSlot";

    /// <summary>
    /// Both slashes are needed, since GetSaveBySlot joins the pieces as they are: slot 1 with
    /// "board.json" gives "/SaveGame1/board.json" below the data path.
    /// </summary>
    public string savePath0 = "/SaveGame0/", savePath1 = "/SaveGame1/";
    public string platformSave = "platforms.json", boardSave = "board.json", bubbleSave = "bubbles.json", playerUnitSave = "playerUnit.json",
        mascotSave = "mascot.json", enemyUnitSave = "enemyUnit.json", bubbleGameManagerSave = "gm.json", playerTeamSave = "playerTeam.json",
        dungeonSave = "dungeon_simple.json", bubbleSwapperSave = "bubble_swapper.json";
    public bool isPrettyJson;

    /// <summary>Where the next save goes.</summary>
    public int saveSlot;

    /// <summary>
    /// The flags are static and outlive the object, so a task cut off by a restart would otherwise
    /// leave them set.
    /// </summary>
    static SaveController() => RestartHelper.AtEveryRestart(static () => isSaving = isLoading = false);

    public static bool isSaving { get; private set; }

    /// <summary>A saved battle is being restored.</summary>
    public static bool isLoading { get; private set; }

    /// <summary>
    /// The slot of the last recorded save, whereas saveSlot is the one that the next save takes.
    /// </summary>
    static int LastSlot => Preferences.Shared.GetInt(SAVE_GAME_SLOT);

    public string GetSaveBySlot(string suffix, int slot) => DataPath.persistentDataPath + (slot == 0 ? savePath0 : savePath1) + suffix;

    public void SaveGame(Action? doneCallback) => StartTask(Save(doneCallback));

    /// <summary>The callback gets an error or none.</summary>
    public void LoadGame(Action<string?>? doneCallback) => StartTask(Load(doneCallback));

    /// <summary>
    /// Turns 0 into 1 and 1 into 0; it works for no other values.
    /// </summary>
    public void SwitchSaveSlot() => saveSlot = 1 - saveSlot;

    public int GetSaveGameVersion() => Preferences.Shared.GetInt(SAVE_VERSION_PLAYER_PREF);

    /// <summary>
    /// At least 1 is demanded even if the tunable is 0, so a stored version of 0 is never up to
    /// date. With 3 stored and 4 demanded the save is too old.
    /// </summary>
    public bool IsSaveGameVersionUpToDate() => GetSaveGameVersion() >= Math.Max(1, ABTestManager.Current.saveGameVer);

    /// <summary>Whose the last save is; empty while resuming is switched off.</summary>
    public string GetSaveAccID() => ABTestManager.instance?.GetData().isResumeFromSave == false ? "" : Preferences.Shared.GetString(SAVE_ACCOUNT_PREF)!;

    /// <summary>
    /// Only the version and the account are forgotten; the slot number and the files stay.
    /// </summary>
    public void ClearSaveGame()
    {
        Preferences.Shared.Delete(SAVE_VERSION_PLAYER_PREF);
        Preferences.Shared.Delete(SAVE_ACCOUNT_PREF);
    }

    /// <summary>
    /// Raises the flag ahead of the load itself. It falls when a Load ends, or at a restart.
    /// </summary>
    public void ForceIsLoading() => isLoading = true;

    public bool Debug_CanGetSave() => GetSaveGameVersion() >= 1 && GetSaveAccID().Length > 0 && Directory.Exists(GetSaveBySlot("", LastSlot));

    /// <summary>
    /// Does nothing when there is no save to pack. A file already at the target is overwritten, and
    /// the save's files lie at the top of the archive, without their folder.
    /// </summary>
    public void Debug_CompressSave(string saveToZip)
    {
        if (!Debug_CanGetSave())
            return;
        using var file = File.Create(saveToZip);
        ZipFile.CreateFromDirectory(GetSaveBySlot("", LastSlot), file, CompressionLevel.SmallestSize, includeBaseDirectory: false);
    }

    public void OnErrorSendReport(Exception originalError)
    {
        for (var cause = originalError; cause != null; cause = cause.InnerException)
        {
            OrvDebug.LogWarning(cause.Message);
            OrvDebug.LogWarning(cause.StackTrace ?? "");
        }
        // The report is an extra: if the disk refuses it, that is only logged, so the caller can
        // still return the error that started it. Other kinds of exception pass through.
        try
        {
            GameObject.AddComponent<SendErrorReport>().SendBattleSceneErrorReport(isRemoveSelfWhenDone: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning("Unable to generate error report: " + error.Message);
        }
    }

    /// <summary>
    /// The load steps do nothing here; a derived class overrides those it needs, and LoadParts then
    /// calls the overrides.
    /// </summary>
    public virtual void LoadBubbles() { }
    public virtual void LoadBubbleSwapper() { }
    public virtual void LoadPlatforms() { }
    public virtual void LoadBubbleBoard() { }
    public virtual void LoadUnits() { }
    public virtual void LoadPlayerTeam() { }
    public virtual void LoadDungeon() { }
    public virtual void LoadGameManager() { }

    IEnumerator Save(Action? doneCallback)
    {
        OrvDebug.Log("SaveController - Saving Game...");
        var watch = Stopwatch.StartNew();
        isSaving = true;
        // Gives up a frame with isSaving already set, so other code can see it before the save is
        // recorded.
        yield return null;
        // Only now, so that they always name a whole save.
        Preferences.Shared.SetInt(SAVE_VERSION_PLAYER_PREF, ABTestManager.Current.saveGameVer);
        Preferences.Shared.SetString(SAVE_ACCOUNT_PREF, OrvAuthService.instance?.GetCurAccountID());
        // Must come before the switch. A save into slot 0 stores 0 and leaves saveSlot at 1; the
        // other way round, the preferences would name the slot that was not used.
        Preferences.Shared.SetInt(SAVE_GAME_SLOT, saveSlot);
        SwitchSaveSlot();
        OrvDebug.Log($"SaveController - Saved in {watch.ElapsedMilliseconds} ms");
        isSaving = false;
        doneCallback?.Invoke();
    }

    IEnumerator Load(Action<string?>? doneCallback)
    {
        var watch = Stopwatch.StartNew();
        (isLoading, saveSlot) = (true, LastSlot);
        yield return null;
        string? error = LoadParts();
        // Load has set saveSlot to the slot it reads, so this sends the next save to the other one
        // and spares the save just loaded. It happens after a failed load too.
        SwitchSaveSlot();
        isLoading = false;
        doneCallback?.Invoke(error);
        OrvDebug.Log($"SaveController - Loaded in {watch.ElapsedMilliseconds} ms");
    }

    string? LoadParts()
    {
        // The first step that throws ends the load: later ones are skipped and earlier ones are
        // not undone. The exception becomes a text such as "Error LoadUnits: ..." instead of
        // leaving the method, so Load can still lower isLoading and call back.
        foreach (var step in (Action[])[LoadBubbles, LoadBubbleSwapper, LoadPlatforms, LoadBubbleBoard,
            LoadUnits, LoadPlayerTeam, LoadDungeon, LoadGameManager])
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                OnErrorSendReport(error);
                return $"Error {step.Method.Name}: {error.Message}";
            }
        }
        OrvDebug.Log("Save Controller - Done Loading Game");
        return null;
    }
}
