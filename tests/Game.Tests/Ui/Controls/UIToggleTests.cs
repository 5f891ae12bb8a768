/*
 * Checks single toggles and the rules of toggle groups: how many may be on, which one yields, and
 * whether the last may go off. Switch builds a toggle whose events write to a log, and Three
 * builds a group with toggles named 0, 1 and 2. Group tests tap or set them and compare On, which
 * joins the names of those that are on, with the group's own list.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Controls;

public sealed class UIToggleTests : WidgetTest
{
    UIToggle Switch()
    {
        var toggle = Build.Switch(Root, isOn: false);
        Listen((toggle.onClick, "click"), (toggle.onHoldClick, "holdClick"), (toggle.onHold, "hold"), (toggle.onToggleOn, "on"), (toggle.onToggleOff, "off"));
        toggle.onValueEdited.Add(_ => Note("edited"));
        toggle.onValueChanged.Add(_ => Note("value"));
        toggle.onToggleValueChanged.Add((_, _) => Note("same"));
        toggle.onValueReallyChanged.Add((_, _) => Note("really"));
        // A new toggle tells its starting value in the first frames. Reading Heard here clears
        // those notes, so a test begins with an empty log.
        Frames();
        Assert.Equal("edited value same", Heard());
        return toggle;
    }

    (UIToggleGroup Group, UIToggle[] Toggles) Three(Action<UIToggleGroup>? setUp = null)
    {
        var group = Copied<UIToggleGroup>(root =>
        {
            // The set-up runs before any toggle joins, so limits are in place from the start.
            var made = root.GameObject.AddComponent(setUp ?? (_ => { }));
            for (int i = 0; i < 3; i++)
                Build.Choice(root, "", made).Named($"{i}").Place(i * 200, 0);
            return made;
        });
        Frames();
        return (group, [.. group.GetAllToggles()]);
    }

    static string On(IEnumerable<UIToggle> toggles) => string.Concat(toggles.Where(toggle => toggle.isOn).Select(toggle => toggle.Name));

    /// <summary>
    /// The toggle starts off. A real change is told in full even when sendCallback is false.
    /// Without a change, sendCallback decides whether listeners hear more than "edited".
    /// </summary>
    [Theory]
    [InlineData(true, true, "edited value on really")]
    [InlineData(true, false, "edited value on really")]
    [InlineData(false, true, "edited value same")]
    [InlineData(false, false, "edited")]
    public void A_request_is_told_by_whether_it_changes_anything(bool value, bool sendCallback, string events)
    {
        Switch().Set(value, sendCallback);
        Assert.Equal(events, Heard());
    }

    [Fact]
    public void A_tap_changes_it_before_it_clicks_and_a_hold_never_does()
    {
        var toggle = Switch();
        Finger.Tap(toggle);
        Assert.Equal("edited value on really click holdClick", Heard());
        // With a holdTime of 0 the tap is a hold from its start. It raises no click and leaves the
        // toggle on.
        toggle.holdTime = 0;
        Finger.Tap(toggle);
        Assert.Equal(("hold holdClick", true), (Heard(), toggle.isOn));
    }

    /// <summary>
    /// With room for two, taps on 2, 0 and 1 push out 2, the oldest, and leave "01". Taps on 0, 1,
    /// 0 and 1 switch 0 off again, but 1 is then the last one on and stays. Where turnOffFirst is
    /// false, a full group refuses the newcomer.
    /// </summary>
    [Theory]
    [InlineData(1, true, false, "012", "2")]
    [InlineData(1, true, false, "11", "1")]
    [InlineData(1, true, true, "11", "")]
    [InlineData(1, false, false, "02", "0")]
    [InlineData(2, true, false, "201", "01")]
    [InlineData(2, true, false, "0101", "1")]
    public void A_group_keeps_its_rules_under_the_finger(int most, bool turnOffFirst, bool allowSwitchOff, string taps, string on)
    {
        var (group, toggles) = Three(g => (g.maxTogglesOn, g.turnOffFirstWhenMax, g.allowSwitchOff) = (most, turnOffFirst, allowSwitchOff));
        foreach (char tap in taps)
            Finger.Tap(toggles[tap - '0']);
        Settle();
        Assert.Equal((on, on), (On(toggles), On(group.GetAllOnToggles())));
        Assert.All(toggles, toggle => Assert.Equal(toggle.isOn ? 1 : 0, toggle.Mark!.Alpha));
    }

    [Fact]
    public void Those_that_the_group_switches_are_told_first_and_only_as_changes()
    {
        var (group, toggles) = Three();
        // Done before the group's listeners are added, so this change is not in the log.
        toggles[0].isOn = true;
        group.onToggleValueChanged.Add((toggle, isOn) => Note($"{toggle.Name}:{isOn}"));
        group.onToggleOn.Add(toggle => Note("on" + toggle.Name));
        group.onToggleOff.Add(toggle => Note("off" + toggle.Name));
        toggles[2].isOn = true;
        // Toggle 0 makes room and is told before 2. Its switch comes from the group, so there is
        // no "off0".
        Assert.Equal("0:False 2:True on2", Heard());
    }

    [Fact]
    public void A_member_that_left_while_it_was_on_no_longer_takes_the_one_place()
    {
        var (group, toggles) = Three(g => g.turnOffFirstWhenMax = false);
        toggles[0].isOn = true;
        // This group refuses newcomers when full, so toggle 1 can go on only if leaving has freed
        // the place.
        toggles[0].toggleGroup = null;
        toggles[1].isOn = true;
        Assert.Equal("1", On(group.GetAllOnToggles()));
        Assert.Throws<ArgumentException>(() => group.NotifyToggleChanged(toggles[0]));
        // A stranger's notice is turned away, and this group, whose set-up left allowSwitchOff
        // alone, does not let all go off.
        Assert.Throws<InvalidOperationException>(group.SetAllTogglesOff);
    }

    [Fact]
    public void The_first_goes_on_when_none_may_be_off_any_more()
    {
        var (group, toggles) = Three(g => g.allowSwitchOff = true);
        group.allowSwitchOff = false;
        // The group puts itself right during the next frames.
        Frames();
        Assert.Equal("0", On(toggles));
    }

    [Fact]
    public void Plain_toggles_keep_the_same_rules()
    {
        Toggle[] toggles = [.. Enumerable.Range(0, 3).Select(_ => Add<Toggle>(t => t.IsOn = true))];
        Add<ToggleGroupMulti>(g => (g.toggles, g.maxTogglesOn) = (toggles, 2));
        Frames();
        Assert.Equal([true, true, false], toggles.Select(t => t.IsOn));
        (toggles[2].IsOn, toggles[1].IsOn, toggles[2].IsOn) = (true, false, false);
        // Of three that began on, the third had to yield to the limit of two. Setting it on then
        // pushes out the first, the second goes off freely, and the third is the last and cannot
        // go.
        Assert.Equal([false, false, true], toggles.Select(t => t.IsOn));
    }
}
