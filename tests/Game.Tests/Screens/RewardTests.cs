/*
 * Drives three reward displays on a stage with the gallery's player: an experience bar, a level-up
 * line and a reward ceremony. The bar and the line are put together by hand under Page and get
 * their numbers from lambdas, while the ceremony is opened from its prefab. The displays change
 * over frames, so the tests run the frame loop before they read numbers or pictures.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Screens;

public sealed class RewardTests : SamplePlayerTest
{
    /// <summary>
    /// The hero's level and the one after it cost 100 each, and later ones cost 0. So 50 fills
    /// half, 125 passes one level and leaves 25 of 100, and 900 passes both and stays full.
    /// </summary>
    [Theory, InlineData(50, 0, 0.5f), InlineData(125, 1, 0.25f), InlineData(900, 2, 1)]
    public void Experience_fills_through_levels_and_stops_at_the_last(int xp, int levels, float fill)
    {
        var hero = Player.GetPlayerUnits().First();
        bool isDone = false;
        var bar = Page.GameObject.AddComponent<UIUnitXPAndLevelReward>(made =>
        {
            (made.XPBackground, made.XPBar) = (Build.Group(Page).Fill(), Build.Group(Page).Fill());
            (made.XPText, made.LevelText, made.LevelUpText) = (Build.Title(Page, ""), Build.Title(Page, ""), Build.Title(Page, ""));
            (made.xpOf, made.xpNeededAt) = (_ => xp, level => level < hero.lvl + 2 ? 100 : 0);
        });
        bar.Display(hero, xp - 10, () => isDone = true);
        Finger.WaitUntil(() => isDone);
        Assert.Equal(($"Lv {hero.lvl + levels}", levels > 0, fill), (bar.LevelText.Text, bar.LevelUpText.GameObject.ActiveSelf, bar.XPBar.AnchorMax.X));
    }

    [Fact]
    public void A_line_of_a_level_shows_only_what_has_changed()
    {
        var number = Build.Number(Page, 0, format: "{0} min {1} s");
        var line = number.GameObject.AddComponent<UITeamLevelDataLevelUpItem>(made => (made.valueGainText, made.isTime) = (number, true));
        line.SetLevel(1, 2, static _ => 60);
        Assert.False(line.GameObject.ActiveSelf);
        // The gain is the difference of the two levels: 180 - 90 = 90 seconds, or 1 min 30 s. The
        // constant 60 above gives a difference of zero, which hides the line.
        line.SetLevel(1, 2, static level => level * 90);
        FrameLoop.Run(1);
        Assert.Equal("1 min 30 s", number.text.Text);
    }

    [Fact]
    public void A_ceremony_that_is_used_again_keeps_no_picture_of_the_reward_before()
    {
        var ceremony = UIOverlayManager.Open<UIRewardCeremony>(UIRewardCeremony.Prefab, static screen =>
            screen.SetData(LootData.Chest.ChestGems(5), LootData.Chest.GetSpriteAsset("GEMS"), "Gems", null, null, null, null))!;
        FrameLoop.Run(1.5);
        Assert.Equal(("Gems", 1), (ceremony.rewardIcons[0].Sprite?.Name, ceremony.rewardIcons[0].Transform.Parent!.LocalScale.X));
        Finger.Tap(ceremony.closeButton!);
        Settle();
        // Opened without SetData, so an icon still active here could only come from the first
        // opening.
        ceremony.Open();
        Settle();
        Assert.False(ceremony.rewardIcons[0].GameObject.ActiveSelf);
    }
}
