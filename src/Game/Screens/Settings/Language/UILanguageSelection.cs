/*
 * Lists the languages through a recycling scroller, for which this dialog is the data source.
 * OnOpen calls Initialize, which reads the current language, sizes the list to its content and
 * reloads it; the scroller then asks back for count, size and cells. Cells come from the pool and
 * report a confirmed choice to OnCellViewSelected, which sets the language and moves the mark.
 * CurrentLanguage decides which cell is marked, so it must be set before the reload.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>The list of the languages that the game speaks, with the current one marked. It is as long as there are languages.</summary>
public sealed class UILanguageSelection : UIOverlay<UILanguageSelection>, IScrollerDataSource
{
    const string Bundle = "meta/settings/prefabs", Asset = "Overlay_LanguageSelection";

    public RecyclingScroller languageScroller = null!;
    public UIObjectPool cellViewPool = null!;

    UILanguageCellView? m_languageCellViewPrefab;
    bool m_isLoaded;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    public string? CurrentLanguage { get; private set; }

    /// <summary>
    /// Loaded from the pool's prefab on first use and kept until Detach gives it back. Its cellSize
    /// serves as the height of every row.
    /// </summary>
    UILanguageCellView CellTemplate => m_languageCellViewPrefab ??= cellViewPool.prefab!.GetPrefab<UILanguageCellView>()!;

    public void Initialize()
    {
        (CurrentLanguage, m_isLoaded) = (LanguageManager.GetCurrentLanguage(), true);
        languageScroller.dataSource ??= this;
        // The height follows the count: 10 languages with cells of 100, a spacing of 10 and a
        // DenseGap of 20 would give 10 * 110 + 20 = 1120.
        languageScroller.Transform.GameObject.Rect.SetHeight(GetNumberOfCells() * (CellTemplate.cellSize + languageScroller.spacing) + Sizes.DenseGap);
        LayoutPass.Mark(languageScroller.Transform.Parent!.GameObject);
        languageScroller.ReloadData();
        // A language that is not in the list has index -1, which Max turns into 0, the first row.
        languageScroller.JumpToDataIndex(Math.Max(0, GetIndexByLanguage(CurrentLanguage)));
    }

    public override void Unload()
    {
        m_isLoaded = false;
        languageScroller.Unload();
        base.Unload();
    }

    public void OnCellViewSelected(string language)
    {
        // If the manager does not take the language, the mark stays where it was.
        if (!LanguageManager.SetLanguage(language))
            return;
        CurrentLanguage = LanguageManager.GetCurrentLanguage();
        if (languageScroller != null)
            foreach (var cell in languageScroller.activeCellViews.OfType<UILanguageCellView>())
                cell.SetIsSelected(cell.language == language);
    }

    public int GetIndexByLanguage(string language) => LanguageManager.GetAllLanguages().IndexOf(language);

    public string? GetLanguageByIndex(int index) => LanguageManager.GetAllLanguages().ElementAtOrDefault(index);

    public int GetNumberOfCells() => LanguageManager.GetLanguageCount();

    public float GetCellViewSize(int dataIndex) => CellTemplate.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var cell = languageScroller.GetCellView(CellTemplate);
        string language = GetLanguageByIndex(dataIndex) ?? "";
        cell.Load(language, language == CurrentLanguage);
        // A reused cell may still carry the handler. Without this removal one confirmation would
        // set the language several times.
        cell.onSelected -= OnCellViewSelected;
        cell.onSelected += OnCellViewSelected;
        return cell;
    }

    public bool IsCanCreateCellView() => true;

    public ScrollerCellView? CreateCellView() => cellViewPool.Get<UILanguageCellView>();

    public void ReleaseCellView(ScrollerCellView cellView) => cellViewPool.Release(cellView.GameObject);

    public bool IsLoaded() => m_isLoaded;

    /// <summary>Before it is seen, so that the dialog arrives at its full height.</summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        Initialize();
    }

    protected override void Detach()
    {
        if (m_languageCellViewPrefab != null)
            cellViewPool.prefab!.Unload(m_languageCellViewPrefab.GameObject);
        // Cleared so that a later use of CellTemplate loads the prefab again and does not hand out
        // an unloaded one.
        m_languageCellViewPrefab = null;
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UILanguageSelection>(Asset, "Languages/Title");
        var screen = frame.Screen;
        // One row high at first; Initialize sets the real height.
        screen.languageScroller = Build.RecyclingList(frame.Room, padding: Sizes.DenseGap).At(0.5f, 0.5f).Size(Sizes.DialogRoom, Sizes.RowHeight);
        screen.cellViewPool = Build.Pool(Build.Group(screen, "Spare"), UILanguageCellView.Make);
        return screen.GameObject;
    }
}
