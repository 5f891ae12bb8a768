/*
 * Runs the guild search and lists what it finds. Load fills the filter's editors, shows the last
 * results and searches if there are none. Search sends a copy of the filter through
 * GuildsSubManager, and OnSearchDone keeps the answer and hands it to UIGuildList, which feeds the
 * recycling scroller. UIGuildSearch keeps its results through Unload, while the list drops its own
 * reference to them. Edits of the filter come back to OnFilterChanged, which updates the filter
 * text and the search button.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Social;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Finds guilds: by itself when it is first loaded, and after that when the player asks. What it has found outlasts an unloading.</summary>
public sealed class UIGuildSearch : UILoadable, IUnloadable
{
    public UIGuildList guildList = null!;
    public UIButton searchButton = null!, filterButton = null!, reloadButton = null!;
    public UIGuildSearchFilter uiFilter = null!;
    public UIGuildSearchFilterDialog filterDialog = null!;
    public Label filterText = null!;
    public Color filterOnColor = Color.White, filterOffColor = Color.White;
    public CanvasGroup canvasGroup = null!;
    public UIWidget[] notWaitingPanels = [], waitingPanels = [];

    [NotCopied] DbGuild[]? m_guilds;
    /// <summary>
    /// A copy taken when the search is sent, so that later edits of the live filter can be told
    /// from what was asked.
    /// </summary>
    [NotCopied] GuildSearchFilter? m_lastUsedFilter;
    bool m_isLoaded;

    public void Load()
    {
        if (m_isLoaded)
            return;
        m_isLoaded = true;
        uiFilter.Load();
        Reload();
        if (m_guilds == null)
            Search();
    }

    public void Unload()
    {
        // Done before the check, so that a search still waiting for the manager is cancelled in
        // any case.
        GuildsSubManager.instance?.onInitialized -= Search;
        if (!m_isLoaded)
            return;
        m_isLoaded = false;
        guildList.Unload();
        uiFilter.Unload();
    }

    public void Search()
    {
        var guilds = GuildsSubManager.instance;
        guilds?.onInitialized -= Search;
        if (guilds?.IsInit() != true)
        {
            guilds?.onInitialized += Search;
            return;
        }
        SetIsSearching(true);
        guilds.ServerSearch(m_lastUsedFilter = new(uiFilter.filter), OnSearchDone);
    }

    /// <summary>
    /// Null results count as no search: the list hides its count, and the next Load asks again. An
    /// answer that comes while this is unloaded is kept for that Load.
    /// </summary>
    public void OnSearchDone(string? error, DbGuild[]? results)
    {
        if (IsDestroyed)
            return;
        SetIsSearching(false);
        m_guilds = results;
        if (m_isLoaded)
            Reload();
    }

    public void Reload()
    {
        guildList.Load(m_guilds);
        OnFilterChanged();
    }

    public void SetIsSearching(bool isSearching)
    {
        canvasGroup.Interactable = !isSearching;
        Array.ForEach(notWaitingPanels, panel => panel.SetDisplay(!isSearching));
        Array.ForEach(waitingPanels, panel => panel.SetDisplay(isSearching));
    }

    public void OnSearchButtonClick()
    {
        if (filterDialog.IsDisplayed())
            filterDialog.Hide();
        Search();
    }

    /// <summary>
    /// The argument isn't needed: the dialog passes uiFilter's own filter, which Search reads
    /// itself.
    /// </summary>
    public void OnFilterDialogUpdated(GuildSearchFilter filter) => OnSearchButtonClick();

    public void OnFilterChanged()
    {
        var filter = uiFilter.filter;
        (filterText.Text, filterText.Color) = (filter.GetFilterString(), filter.IsDefault(excludeKeywords: true) ? filterOffColor : filterOnColor);
        // Off only when a click would repeat the plain default search. Once the default filter has
        // been searched the button goes off; typing a word turns it on, and it stays on after that
        // search, so the same keywords can be asked for again.
        searchButton.buttonState = filter.IsSame(m_lastUsedFilter) && filter.IsDefault(excludeKeywords: false) ? ButtonState.Disabled : ButtonState.Normal;
    }

    protected override void OnCreated()
    {
        searchButton.onClick.Add(OnSearchButtonClick);
        reloadButton.onClick.Add(Search);
        filterButton.onClick.Add(() => filterDialog.Display());
        uiFilter.onFilterChanged += OnFilterChanged;
        uiFilter.keywordsInput.input?.onEnterKey.Add(OnSearchButtonClick);
        filterDialog.onFilterUpdated += OnFilterDialogUpdated;
    }

    protected override void OnDestroyed() => GuildsSubManager.instance?.onInitialized -= Search;
}

/// <summary>What a search has found, a row for each guild.</summary>
public sealed class UIGuildList : Component, IScrollerDataSource, IUnloadable
{
    public ScrollerCellView cellPrefab = null!;
    public RecyclingScroller guildScroller = null!;
    public UITextInt? guildsCountText;
    public GameObject? emptyPanel;

    [NotCopied] DbGuild[]? m_guilds;

    public void Load(DbGuild[]? guilds)
    {
        if (guilds == null)
            Unload();
        // For null, Unload has just made both sides null. Arrays compare by reference, so the same
        // results given again don't rebuild the rows.
        if (guilds == m_guilds)
            return;
        // Set before ReloadData, as the scroller's questions about cells are answered from it.
        m_guilds = guilds;
        guildScroller.dataSource ??= this;
        guildScroller.ReloadData();
        ShowCount();
    }

    public void Unload()
    {
        m_guilds = null;
        guildScroller.Unload();
        ShowCount();
    }

    public bool IsLoaded() => m_guilds != null;

    public int GetNumberOfCells() => m_guilds?.Length ?? 0;

    public float GetCellViewSize(int dataIndex) => cellPrefab.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var cell = guildScroller.GetCellView(cellPrefab);
        cell.GetComponent<UIGuildInfo>()?.Load(m_guilds![dataIndex], isJoinRequested: false);
        return cell;
    }

    /// <summary>
    /// Null hides both the count and the empty sign, an empty array shows 0 and the sign, and three
    /// guilds show 3 without it.
    /// </summary>
    void ShowCount()
    {
        guildsCountText?.GameObject.SetActive(m_guilds != null);
        guildsCountText?.value = GetNumberOfCells();
        emptyPanel?.SetActive(m_guilds is []);
    }
}

/// <summary>A search beside the button that founds a guild.</summary>
public sealed class UIGuildCreateOrSearch : Component, IUnloadable
{
    public Button? createButton;
    public UIGuildSearch? uiGuildSearch;

    public void Load() => uiGuildSearch?.Load();

    public void Unload() => uiGuildSearch?.Unload();

    protected override void OnCreated() =>
        createButton?.Clicked.Add(static () => UIOverlayManager.instance?.OpenGuildCreateOrEditDialog(UIGuildCreationProfile.Mode.Create));
}
