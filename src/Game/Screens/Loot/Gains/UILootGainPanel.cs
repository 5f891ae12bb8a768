/*
 * Reveals won loot in pooled lines, optionally below a header that fades in first. SetSpecTypes
 * can reserve the lines before the loot is known; SetLoots then fits the loot to the panel and
 * starts Reveal on the overlay controller. Since that task can outlive the panel's use of its
 * lines, TakeLines and Unload raise a shared number, and a reveal touches lines only while the
 * number is still its own. Each line is a UILootGain, which switches between a closed chest and
 * its loot.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A list of what was won: a row of goods fades in, then the items show one by one. Too many are added up by their kind.</summary>
public sealed class UILootGainPanel : Component, IUnloadable
{
    public int maxLootCount = 16;
    public CanvasGroup? headerLootsPanel;
    public UIResource[] headerLootUIs = [];
    public UIObjectPool lootRewardsPool = null!;

    /// <summary>Seconds for the header's fade, and between two items.</summary>
    public float lootDisplayTime = 0.25f;

    /// <summary>
    /// Set by SetSpecTypes, even for null specs, and kept through SetLoots until Unload. It lets
    /// Fitted keep the caller's order and Reveal keep the kinds already on the lines.
    /// </summary>
    bool m_isSpecsSet;
    /// <summary>Grows whenever the lines change hands; a reveal from before must leave them alone.</summary>
    int filling;
    /// <summary>
    /// Counts the running reveals, including those that have lost their lines but not yet ended, so
    /// isPlaying turns false only after the last.
    /// </summary>
    int reveals;

    public bool isPlaying => reveals > 0;

    public static GameObject GetRootSceneGameObject(Transform part) => part.Parent is { } parent ? GetRootSceneGameObject(parent) : part.GameObject;

    /// <summary>Keeps a place for each item that is expected.</summary>
    public void SetSpecTypes(SpecType[]? lootSpecs, bool hasHeaderLoots)
    {
        if (lootSpecs != null)
            foreach (var (line, specType) in TakeLines(lootSpecs.Length).Zip(lootSpecs))
            {
                line.SetSpecType(specType);
                line.HideLoot();
            }
        ShowHeader(hasHeaderLoots);
        m_isSpecsSet = true;
    }

    /// <summary>The reveal goes on while the panel is hidden.</summary>
    /// <param name="isSkip">Once it says so, all that is left shows at once.</param>
    public void SetLoots(IEnumerable<LootData.Chest>? loots, LootData.Chest[]? headerLoots = null, float lootShowDelay = 0, Func<bool>? isSkip = null,
        Action? doneCallback = null)
    {
        ShowHeader(headerLoots != null);
        if (headerLoots?.Length > headerLootUIs.Length)
            Log.Error("[UILootGainPanel] Not enough header loot UIs", this);
        foreach (var (i, goods) in headerLootUIs.Index())
            ShowInHeader(goods, headerLoots?.ElementAtOrDefault(i));
        if (loots != null)
        {
            // Fitted runs here, before the task starts, on a list of its own, so the caller may
            // change its collection afterwards.
            UIOverlayController.instance!.StartTask(Reveal(Fitted([.. loots]), lootShowDelay, isSkip, doneCallback));
            return;
        }
        OrvDebug.LogWarning("[UILootGainPanel] Null loots :(", this);
        doneCallback?.Invoke();
    }

    public void Unload()
    {
        // Makes a running reveal let go of the lines before they return to the pool. It then runs
        // through without waiting and still makes its done call.
        filling++;
        lootRewardsPool.ReleaseAll();
        m_isSpecsSet = false;
    }

    void ShowHeader(bool isThere)
    {
        headerLootsPanel?.GameObject.SetActive(isThere);
        headerLootsPanel?.Alpha = 0;
    }

    void ShowInHeader(UIResource goods, LootData.Chest? item)
    {
        // An error in one header place is logged and goes no further, so the other places are
        // filled and SetLoots still gets to start the reveal.
        try
        {
            goods.GameObject.SetActive(item != null);
            goods.SetResource(item);
        }
        catch (Exception error)
        {
            Log.Error("[UILootGainPanel] Header loot error: " + error.Message, this);
            OrvDebug.LogWarning(error.StackTrace ?? "", this);
        }
    }

    List<UILootGain> TakeLines(int count)
    {
        filling++;
        // The body is empty because only the effect of the enumeration on the pool is wanted; the
        // lines are read back from the active objects.
        foreach (var _ in lootRewardsPool.GetAndReleaseRemaining(count)) { }
        List<UILootGain> lines = [.. lootRewardsPool.GetActiveObjects<UILootGain>().OfType<UILootGain>()];
        // Each line in turn goes to the end, which leaves the siblings in the order of the list.
        lines.ForEach(static line => line.Transform.SetAsLastSibling());
        return lines;
    }

    List<LootData.Chest> Fitted(List<LootData.Chest> loots)
    {
        if (m_isSpecsSet && loots.Count <= maxLootCount)
            return loots;
        var shown = new List<LootData.Chest>();
        // Merges only as many as are over the limit. With 18 items and a limit of 16, the first
        // two that match their neighbour in the sorted list are merged; if fewer match, more than
        // 16 remain. The sort brings equal kinds together, and merging goes into the newly built
        // entry, not the caller's item.
        int tooMany = loots.Count - maxLootCount;
        foreach (var item in loots.OrderBy(static item => item.specType).ThenBy(static item => item.GetLootRarityIndex())
            .ThenBy(static item => item.dropType, StringComparer.Ordinal))
        {
            if (shown is [.., var last] && last.IsCanConsolidateWithOtherChest(item) && tooMany-- > 0)
                last.ConsolidateWith(item);
            else
                shown.Add(new(item));
        }
        return shown;
    }

    IEnumerator Reveal(List<LootData.Chest> loots, float delay, Func<bool>? isSkip, Action? done)
    {
        // Must be worked out before TakeLines, which changes how many lines are in use.
        bool isSkipped = false, isPrepared = m_isSpecsSet && lootRewardsPool.inUseCount == loots.Count;
        if (m_isSpecsSet && !isPrepared)
            OrvDebug.LogWarning("[UILootGainPanel] Loots and spec types mismatch", this);
        var lines = TakeLines(loots.Count);
        int mine = filling;
        foreach (var (line, item) in lines.Zip(loots))
        {
            if (!isPrepared)
                line.SetSpecType(item.specType);
            line.uiChest?.SetDisplayMode(UICollectible.DisplayMode_IconOnly);
            line.SetLoot(item);
            line.HideLoot();
        }
        reveals++;
        yield return null;
        for (double end = Time.Unscaled + delay; IsWaiting(end);)
            yield return null;
        if (IsMine() && headerLootsPanel != null && headerLootsPanel.GameObject.ActiveSelf)
        {
            for (double end = Time.Unscaled + lootDisplayTime; IsWaiting(end);)
            {
                // With 0.25 seconds in all and 0.1 left, alpha is 0.6. A display time of zero
                // never gets here, so nothing is divided by it.
                headerLootsPanel.Alpha = 1 - (float)(end - Time.Unscaled) / lootDisplayTime;
                yield return null;
            }
            if (IsMine())
                headerLootsPanel.Alpha = 1;
        }
        // The filter runs lazily, line by line, so ownership is checked again after each wait.
        foreach (var line in lines.Where(line => line != null && IsMine()))
        {
            line.ShowLoot();
            for (double end = Time.Unscaled + lootDisplayTime; IsWaiting(end);)
                yield return null;
        }
        try
        {
            done?.Invoke();
        }
        finally
        {
            // Counted down even if the callback throws, or isPlaying would stay true.
            reveals--;
        }

        bool IsMine() => filling == mine && !IsDestroyed;

        // A skip is remembered: once true, isSkip is not asked again and each later wait ends at
        // once. Losing the lines counts as a skip too.
        bool IsWaiting(double end) => !(isSkipped = isSkipped || !IsMine() || isSkip?.Invoke() == true) && Time.Unscaled < end;
    }
}

/// <summary>One place in such a list. A closed chest may stand in it until its item is revealed.</summary>
public sealed class UILootGain : Component, IUnloadable
{
    public GameObject? chestPanel, lootPanel;
    public Image? chestImage;
    public UIChest? uiChest;
    public readonly Signal onLootSet = new(), onReset = new();

    public void SetSpecType(SpecType specType)
    {
        bool isChest = specType is SpecType.GOLDEN_CHEST or SpecType.REGULAR_CHEST;
        chestPanel?.SetActive(isChest);
        if (isChest && chestImage != null)
            chestImage.Show(Look.Chest(specType == SpecType.GOLDEN_CHEST ? "Chest_Golden" : "Chest_Wood"));
    }

    public void SetLoot(LootData.Chest? chest) => uiChest?.Initialize(chest);

    public void ShowLoot()
    {
        lootPanel?.SetActive(true);
        chestPanel?.SetActive(false);
        onLootSet.Raise();
    }

    /// <summary>
    /// Leaves the chest panel alone, so a chest set by SetSpecType stays in view until ShowLoot
    /// replaces it.
    /// </summary>
    public void HideLoot()
    {
        lootPanel?.SetActive(false);
        onReset.Raise();
    }

    public void Unload() => uiChest?.Unload();
}

/// <summary>Marks an object as a piece of loot, for whoever looks for such.</summary>
public class UILootBase : Component;

public sealed class UILoot : UILootBase;
