/*
 * Keeps the search filter and ties it to its editors. Reload copies the filter's values into the
 * editors; an edit comes back through Change, which writes it to the filter at once and then
 * raises onFilterChanged. The dialog therefore has nothing to apply: Confirm announces the same
 * filter object and hides the sheet, and hiding it in another way undoes no edit. Unload clears
 * the editors but leaves the filter, so the next Load shows the same choices.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The editors of what a search asks for. It begins with the guilds that suit the player's trophies.</summary>
public sealed class UIGuildSearchFilter : Component, IUnloadable
{
    public UIValueEditInput keywordsInput = null!;
    public UIGuildEditOptionInvMode invModeEdit = null!;
    public UIGuildEditOptionMinTrophy minTrophyEdit = null!;
    public UIGuildEditOptionRegion regionEdit = null!;
    public UIValueEditBool emptySpotsOnlyEdit = null!;

    public event Action? onFilterChanged;

    /// <summary>
    /// Made on the first read, with the trophies the player has at that moment; later changes in
    /// them don't move the limit.
    /// </summary>
    public GuildSearchFilter filter => field ??= Suiting();

    public void Load() => Reload();

    public void Reload()
    {
        // The values are read from a copy, so if an editor reports through Change while it is
        // being filled, those still to be shown aren't affected. Limits such as maxLength and
        // maxMmr are assigned before the value they go with.
        var shown = new GuildSearchFilter(filter);
        (keywordsInput.maxLength, keywordsInput.maxSpaces) = (GuildsData.GetData()?.maxDesLength ?? 0, -1);
        (keywordsInput.isCanHaveSpecialChars, keywordsInput.isNeedValidate, keywordsInput.value) = (true, false, shown.keywords);
        (minTrophyEdit.maxMmr, minTrophyEdit.allowLessThan, minTrophyEdit.value) = (CurrentPlayer.trophies, true, shown.GetMinTrophyFilter());
        (invModeEdit.value, regionEdit.value, emptySpotsOnlyEdit.value) = (shown.GetInviteMode(), shown.GetRegion(), shown.onlyHasEmptySpots);
    }

    /// <summary>The keywords stay.</summary>
    public void ResetFilter()
    {
        // This goes past Change, so the editors have to be filled again to show it.
        filter.ResetToDefault(excludeKeywords: true);
        Load();
    }

    public void Unload()
    {
        foreach (var editor in (IUnloadable[])[keywordsInput, invModeEdit, minTrophyEdit, regionEdit, emptySpotsOnlyEdit])
            editor.Unload();
    }

    protected override void OnCreated()
    {
        keywordsInput.onValueChanged += words => Change(() => filter.SetKeywords(words));
        invModeEdit.onValueChanged += mode => Change(() => filter.SetInviteMode(mode));
        minTrophyEdit.onValueChanged += least => Change(() => filter.SetMinTrophyFilter(least));
        regionEdit.onValueChanged += region => Change(() => filter.SetRegion(region));
        emptySpotsOnlyEdit.onValueChanged += isOn => Change(() => filter.SetIsEmptySpotsOnly(isOn));
    }

    static GuildSearchFilter Suiting()
    {
        var fresh = new GuildSearchFilter();
        fresh.AutoSetMinTrophyFilter(CurrentPlayer.trophies);
        return fresh;
    }

    void Change(Action write)
    {
        // The write comes first, because listeners such as UIGuildSearch.OnFilterChanged read the
        // filter itself.
        write();
        onFilterChanged?.Invoke();
    }
}

/// <summary>The sheet that comes down over the results with the filter's editors.</summary>
public sealed class UIGuildSearchFilterDialog : UIWidget
{
    public UIGuildSearchFilter uiFilter = null!;
    public UIButton[] confirmButtons = [];
    public UIButton? resetButton;

    public event Action<GuildSearchFilter>? onFilterUpdated;

    public GuildSearchFilter GetCurrentFilter() => uiFilter.filter;

    protected override void OnCreated()
    {
        base.OnCreated();
        resetButton?.onClick.Add(uiFilter.ResetFilter);
        foreach (var button in confirmButtons)
            button.onClick.Add(Confirm);
    }

    void Confirm()
    {
        onFilterUpdated?.Invoke(uiFilter.filter);
        Hide();
    }
}
