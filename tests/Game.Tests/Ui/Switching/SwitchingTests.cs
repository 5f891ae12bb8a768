/*
 * Checks tabs that switch pages, items that take turns in a group, and a selector that swaps an
 * image's material. The tab tests build three tabs with Tabs, change them by tap or by code, and
 * read the pages as a string from Shown, x for an active one and - for the others. Callbacks leave
 * words through Note; Heard returns them and starts afresh, so each check sees only what came
 * since the last.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Switching;

public sealed class SwitchingTests : WidgetTest
{
    UITabWidget Tabs() => Copied<UITabWidget>(root => Build.TabPages(root, Build.Tabs(root, Sizes.Column, index => Note($"chosen{index}"), "", "", "")));

    /// <summary>
    /// Lets time pass before it looks, so a call also moves the test on. A removed tab's page drops
    /// out of the string and shortens it.
    /// </summary>
    static string Shown(UITabWidget tabs)
    {
        Settle();
        return string.Concat(tabs.GetAllTabWidgets().Select(page => page!.GameObject.IsActive ? "x" : "-"));
    }

    [Fact]
    public void A_tap_hides_one_page_and_shows_another_and_a_second_tap_changes_nothing()
    {
        var tabs = Tabs();
        Assert.Equal(("x--", "chosen0"), (Shown(tabs), Heard()));
        tabs.tabBar.onTabChanged.Add((index, isOn) => Note($"{index}:{isOn}"));
        Finger.Tap(tabs.GetTabToggle(2));
        // The old tab goes off first, then the new tab's own callback runs, then the bar reports
        // it as on.
        Assert.Equal(("--x", "0:False chosen2 2:True"), (Shown(tabs), Heard()));
        Finger.Tap(tabs.GetTabToggle(2));
        Assert.Equal("--x", Shown(tabs));
        Assert.DoesNotContain("chosen", Heard());
    }

    [Fact]
    public void A_tab_that_is_set_before_the_first_frame_is_the_only_one_shown()
    {
        var tabs = Tabs();
        tabs.SetTabDisplay(1, true);
        // The default tab 0 is never reported as chosen, since tab 1 was set before any frame ran.
        Assert.Equal(("-x-", "chosen1", 1), (Shown(tabs), Heard(), tabs.currentIndex));
    }

    /// <summary>
    /// The frame counts put the change before the first frame, shortly after it, and well after it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    [InlineData(30)]
    public void Without_its_current_tab_there_is_none_until_another_is_chosen(int framesBefore)
    {
        var tabs = Tabs();
        Frames(framesBefore);
        tabs.DisableTab(0);
        Assert.Equal(("---", null), (Shown(tabs), tabs.GetCurrentWidget()));
        tabs.RemoveTab(0);
        // With tab 0 removed the indexes move down, so 1 is now the tab that was 2, and 2 is out
        // of range.
        tabs.SetTabDisplay(1, true);
        Assert.Equal("-x", Shown(tabs));
        Assert.Throws<ArgumentException>(() => tabs.GetTabToggle(2));
    }

    [Theory]
    [InlineData(true, "-x-", 1)]
    [InlineData(false, "x--", 0)]
    public void A_tab_that_was_disabled_while_chosen_comes_back_as_the_chosen_one_only_if_no_other_is(bool isOtherChosen, string shown, int current)
    {
        var tabs = Tabs();
        Settle();
        tabs.DisableTab(0);
        if (isOtherChosen)
            tabs.SetTabDisplay(1, true);
        Settle();
        tabs.EnableTab(0);
        Settle();
        // Page, index and toggle group have to agree. Tab 0 returns as the chosen one only if
        // nothing took its place meanwhile.
        Assert.Equal((shown, current), (string.Concat(tabs.GetAllTabWidgets().Select(page => page!.IsDisplayed() ? "x" : "-")), tabs.currentIndex));
        Assert.Same(tabs.GetTabToggle(current), tabs.tabBar.toggleGroup.GetFirstOnToggle());
    }

    /// <summary>
    /// Item 1 is switched off. Following the group's index it still gets its turn, in which nothing
    /// can be seen; otherwise the turn passes straight from 0 to 2.
    /// </summary>
    [Theory]
    [InlineData(true, "0120")]
    [InlineData(false, "0202")]
    public void Items_take_turns_by_the_groups_count_or_past_those_that_are_off(bool matchGroupIndex, string turns)
    {
        var group = Add<UISwitcherGroup>(g => (g.singletonId, g.displayTime) = ("turns", 0.7f));
        CanvasGroup[] items = [Add<CanvasGroup>(), Add<CanvasGroup>(), Add<CanvasGroup>()];
        items[1].GameObject.SetActive(false);
        Add<UISwitcher>(s => (s.switcherGroupId, s.items, s.matchGroupIndex) = ("turns", items, matchGroupIndex));
        FrameLoop.Run(0.5);
        foreach (char turn in turns)
        {
            Assert.Equal(Enumerable.Range(0, 3).Select(i => i == turn - '0' ? 1f : 0), items.Select(item => item.Alpha));
            // Moving on by one whole turn keeps each check at the same point within its turn.
            FrameLoop.Run(group.totalDisplayTime);
        }
    }

    [Fact]
    public void A_name_without_an_entry_brings_back_the_images_own_material()
    {
        var image = Build.Picture(Root, null);
        image.Material = Material.Additive;
        var selector = Add<UISelectorMaterial>(s => (s.targetImage, s.selectorData) = (image, [new("plain", Material.Default)]));
        // Set tells whether the material changed, so the same name gives false the second time.
        Assert.Equal((true, false, Material.Default), (selector.Set("plain"), selector.Set("plain"), image.Material));
        Assert.Equal((true, Material.Additive), (selector.Set("other"), image.Material));
    }
}
