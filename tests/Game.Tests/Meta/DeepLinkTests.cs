/*
 * Checks in which order DeepLinkManager runs its links, what holds them back and what drops them.
 * Links made by Make add their id to the string ran, which thus records the order.
 * FrameLoop.Update runs a single frame, to see what happens at once, and Settle lets everything
 * come to rest.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Kit;
using Link = Orvane.Zarkona.DeepLink.DeepLink;

namespace Orvane.Game.Tests.Meta;

public sealed class DeepLinkTests : StageTest
{
    /// <summary>
    /// One gate serves all links of a test, so opening it frees them together.
    /// </summary>
    sealed class Gate : DeepLinkCondition
    {
        public bool IsOpen;
        public override bool IsReady() => IsOpen;
    }

    sealed class Shop : UIOverlay;

    readonly DeepLinkManager links;
    readonly Gate gate = new();
    string ran = "";

    public DeepLinkTests()
    {
        links = Meta.GameObject.AddComponent<DeepLinkManager>();
        // Gives the new component a frame before any link arrives.
        FrameLoop.Update();
    }

    Link Make(string id, byte priority = Link.PRIORITY_NORMAL, params DeepLinkCondition[] conditions) =>
        new(conditions, () => ran += id, priority) { deepLinkId = id };

    /// <summary>Each word is a link: its id, its priority, and "!" when it waits for the gate or "?" when it lets others pass meanwhile.</summary>
    [Theory]
    [InlineData("a150 b99 c150 d10", "dbac", "dbac")]
    [InlineData("a150! d10", "d", "da")]
    [InlineData("a10! d150", "", "ad")]
    [InlineData("a10? d150", "d", "da")]
    [InlineData("a150 b150 a200", "ba", "ba")]
    public void The_lowest_value_goes_first_and_holds_up_the_others_unless_it_lets_them_pass(string line, string atOnce, string atLast)
    {
        foreach (string word in line.Split(' '))
        {
            // "a10?" gives id a, priority 10 and the gate; a word that ends in a digit has no
            // condition.
            var link = Make(word[..1], byte.Parse(word[1..].TrimEnd('!', '?')), char.IsDigit(word[^1]) ? [] : [gate]);
            link.isSkippable = word[^1] == '?';
            links.InsertDeepLink(link);
        }
        FrameLoop.Update();
        // All links that are free run within one frame. In the last row the second a replaces the
        // first, or the result would be "aba".
        Assert.Equal(atOnce, ran);
        gate.IsOpen = true;
        Settle();
        Assert.Equal(atLast, ran);
    }

    [Fact]
    public void A_link_runs_once_even_when_it_fails_and_may_bring_the_next()
    {
        var failing = Make("a");
        failing.onDoAction += () =>
        {
            // A link is still listed while its action runs, hence the plus. This handler comes
            // after the one from Make, so the "a" is already written.
            ran += links.HasDeepLinkOfId("a") ? "+" : "-";
            links.InsertDeepLink(Make("b", 10));
            throw new InvalidOperationException("oops");
        };
        links.InsertDeepLink(failing);
        links.InsertDeepLink(Make("c"));
        // Runs during the insertion, without waiting for a frame.
        links.InsertDeepLink(new(null, () => ran += "0", isEvalOnInsert: true));
        Assert.Equal("0", ran);
        Settle();
        Assert.Equal("0a+bc", ran);
        // Takes the expected error out of the list and shows that it came only once.
        Assert.Equal(1, Errors.RemoveAll(error => error.Contains("oops")));
    }

    [Fact]
    public void Nothing_runs_behind_the_loading_screen_and_a_battle_drops_what_belongs_to_the_lobby()
    {
        MetaManager.LoadingStart("test");
        links.InsertDeepLink(Make("a"));
        links.InsertDeepLink(new DeepLinkGeneric("lobby", false, null));
        links.InsertDeepLink(new DeepLinkGeneric("anywhere", false, null, new DeepLinkConditionGameStateAll()));
        // The state changes while the loading screen is up: the lobby's link is dropped, the one
        // for all states stays, and "a" waits for the end of loading.
        Meta.gameStateManager.AssumeGameState(GameState.Battle);
        Settle();
        Assert.Equal(("", false, true), (ran, links.HasDeepLinkOfId("lobby"), links.HasDeepLinkOfId("anywhere")));
        MetaManager.LoadingEnd("test");
        Settle();
        Assert.Equal("a", ran);
    }

    [Fact]
    public void Screens_let_links_run_and_drop_those_that_do_not_want_them()
    {
        var shy = Make("a", 10, gate);
        // With the lower value and a closed gate this link holds up "b", so "b" can only run once
        // the shop has driven this one out.
        shy.isValidOnOverlayFocus = [new DeepLinkConditionNotOverlays(typeof(Shop))];
        links.InsertDeepLink(shy);
        links.InsertDeepLink(Make("b", 20, new DeepLinkConditionMetaOverlays(typeof(UIOverlay))));
        Settle();
        Overlays.OpenOverlay(Create(() => Build.Overlay<Shop>("Shop")));
        // Opened only after the shop, or the shy link would have run before it could be dropped.
        gate.IsOpen = true;
        Settle();
        Assert.Equal("b", ran);
    }
}
