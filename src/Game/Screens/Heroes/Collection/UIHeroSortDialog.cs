/*
 * Lets the player choose the key and the direction of the order, and reports each change at once
 * through onSortChanged. Load copies the current order into m_sort and the toggles; afterwards the
 * toggles' handlers call Choose, which changes m_sort only while the dialog is displayed. Make
 * builds one toggle for each value of the enum, and Load matches them by index to the keys on
 * offer.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using HeroSort = Orvane.Zarkona.HeroCollectionModel.HeroSort;

namespace Orvane.UI.MetaUI;

/// <summary>The slip of paper below the collection's sort button: by what the heroes are ordered, and which way round.</summary>
public sealed class UIHeroSortDialog : UIWidget
{
    public delegate void SortDelegate(HeroSort sort);

    public UIToggleGroup toggleGroup = null!;

    /// <summary>One for each key that the tunables offer; those left over are hidden.</summary>
    public UIToggle[] toggles = [];

    public UIToggle ascendToggle = null!;
    public SortDelegate? onSortChanged;

    HeroSort m_sort;

    public static OrvAssetPrefab Prefab => new(UIHeroCollection.Bundle, "SortPanel");

    static HeroSort.Sort[] Keys => ABTestManager.Current.heroSorts ?? [];

    public void Load(HeroSort sort)
    {
        m_sort = sort;
        foreach (var (index, toggle) in toggles.Index())
        {
            toggle.GameObject.SetActive(index < Keys.Length);
            // It has its word twice, for off and for on.
            List<Label> words = [];
            toggle.GameObject.GetComponentsInChildren(words, includeInactive: true);
            words.ForEach(word => word.Text = HeroSort.GetSortMethodName(Keys.ElementAtOrDefault(index)) ?? "");
        }
        // A key that is not on offer gives index -1, and then no toggle is switched on here.
        toggles.ElementAtOrDefault(Array.IndexOf(Keys, sort.sort))?.isOn = true;
        ascendToggle.isOn = sort.ascending;
    }

    public HeroSort GetCurrentSort() => m_sort;

    public void OnSortChanged() => onSortChanged?.Invoke(m_sort);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The toggle's place stands for a place in Keys, not for a value of the enum.
        toggleGroup.onToggleOn.Add(toggle => Choose(new(Keys.ElementAtOrDefault(Array.IndexOf(toggles, toggle)), m_sort.ascending)));
        ascendToggle.onValueReallyChanged.Add((_, isOn) => Choose(new(m_sort.sort, isOn)));
    }

    void Choose(HeroSort sort)
    {
        // Load can set the toggles while the dialog is hidden, which must not count as a choice;
        // an unchanged order is not reported either.
        if (sort == m_sort || !IsDisplayed())
            return;
        m_sort = sort;
        OnSortChanged();
    }

    void Dismiss() => Hide();

    [Template(UIHeroCollection.Bundle, "SortPanel")]
    static GameObject Make(string name)
    {
        const float width = 620, room = width - Sizes.PlatePadding * 2, step = Sizes.Small + 8, beyondAnyScreen = 8000;
        var root = GameObject.WithRect(name).Rect.Fill();
        var dialog = root.GameObject.AddComponent<UIHeroSortDialog>(static made =>
            (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, 0.1f, PopMotion.LeavingTime));
        // Reaches far beyond the paper, so that a press beside it closes the dialog. It is made
        // first, so that the paper lies above it.
        Build.Group(root, "Beside").SetSize(beyondAnyScreen, beyondAnyScreen).OnPress(dialog.Dismiss);

        // There is room for each value of the enum. Load hides the toggles that Keys does not
        // fill, but the paper keeps its height.
        var keys = Enum.GetValues<HeroSort.Sort>();
        var paper = Build.Patch(root, Tone.Purple, width, step * keys.Length + 220).At(1, 1).Place(0, 0).Popping(dialog);
        dialog.toggleGroup = paper.GameObject.AddComponent<UIToggleGroup>();
        dialog.toggles = [.. keys.Select((_, i) => Build.Choice(paper, "", dialog.toggleGroup, width: room).FromTop(112 + i * step))];
        dialog.ascendToggle = Build.Checkbox(paper, "MainView/Heroes/Reversed", false, width: room).FromBottom(104);
        return root.GameObject;
    }
}
