/*
 * Checks the player profile page against a scripted server, and the league count by itself. The
 * constructor makes the server answer by the number asked for. The tests open the page for one
 * number, may switch it with SetPlayer, and wait until the loading panel is gone before they read
 * it. The team level costs are replaced for each test and put back in Dispose.
 */
using Orvane.Engine.Text;
using Orvane.Game.Tests.Backend;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;

namespace Orvane.Game.Tests.Screens.Social;

public sealed class ProfileTests : ServedScreenTest
{
    readonly TeamLevelData levels = TeamLevelData.GetTeamLevelData()!;
    readonly int[] costsBefore;

    /// <summary>Number 7 has a shining name, and there is no number 9.</summary>
    public ProfileTests()
    {
        (costsBefore, levels.totalTeamCostByLvl) = (levels.totalTeamCostByLvl, [6]);
        // The name carries a tag on purpose: it has to appear on the page letter for letter and
        // not as bold text.
        Server = static call => JsonUtil.ToText(call["playerUid"]) is var uid && uid == "9" ? "{}" : $$"""
            { "playerProfile": { "uid": {{uid}}, "playerName": "<b>No {{uid}}", "isNameHighlighted": {{(uid == "7" ? "true" : "false")}} } }
            """;
    }

    static UIPlayerInfoName Name => Finger.Find<UIPlayerInfoName>("Panel");

    public override void Dispose()
    {
        // Put back before base.Dispose, which can throw over logged errors.
        levels.totalTeamCostByLvl = costsBefore;
        base.Dispose();
    }

    [Fact]
    public void OnlyOnesOwnNameCanBeChangedAndNoLookIsLeftFromThePlayerBefore()
    {
        var page = Screens.OpenPlayerProfile(7)!;
        AwaitProfile(page);
        Assert.Equal(("<b>No 7", false), (Name.nameText!.Characters.ToString(), Name.changeNameButton!.GameObject.IsActive));
        TextMaterial shining = Name.nameText.FontMaterial;

        // 42 is the player's own number, so the rename button appears, and the material of the
        // highlighted name before must be gone.
        page.SetPlayer(42);
        AwaitProfile(page);
        Assert.True(Name.changeNameButton.GameObject.IsActive);
        Assert.NotEqual(shining, Name.nameText.FontMaterial);
    }

    [Fact]
    public void ALateAnswerAboutSomebodyElseChangesNothing()
    {
        using var held = new ManualResetEventSlim();
        // Kept in a local because the new lambda would otherwise call itself through Server.
        var answer = Server;
        Server = call =>
        {
            if (JsonUtil.ToText(call["playerUid"]) == "9")
                held.Wait();
            return answer(call);
        };
        var page = Screens.OpenPlayerProfile(9)!;
        // The request for 9 must have reached the server before the page moves on to 8, or there
        // would be no late answer to test.
        TestClient.Wait(() => Client.Server.Heard.Count > 0);
        page.SetPlayer(8);
        TestClient.Wait(() => !page.loadingPanel!.ActiveSelf);
        held.Set();
        // The answer for 9 is let go after 8 is on show. Waiting until no call is left makes sure
        // it was handled before the page is checked.
        TestClient.Wait(() => !Meta.GetSubManager<SocialSubManager>()!.HasOngoingApi());
        Settle();
        Assert.Equal(("<b>No 8", false), (Name.nameText!.Text, page.notFoundPanel!.IsActive));
    }

    [Fact]
    public void SomebodyUnknownIsNotFound()
    {
        var page = Screens.OpenPlayerProfile(9)!;
        AwaitProfile(page);
        Assert.True(page.notFoundPanel!.IsActive && !page.profileWidget!.IsDisplayed());
    }

    /// <summary>
    /// The first arena with a seasonId starts at 3000 and counts as league 1, the next at 3300 as
    /// league 2. So 2999 gives 0 although it is past the arena at 2600, and 9000 stays at the last
    /// league.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2999, 0)]
    [InlineData(3000, 1)]
    [InlineData(9000, 2)]
    public void LeaguesCountFromTheFirstSeasonalArena(uint trophies, int league)
    {
        var season = new ArenaData
        {
            tiers =
            [
                new() { tier = 1 }, new() { tier = 11, trophies = 2600 },
                new() { tier = 12, trophies = 3000, seasonId = 4 }, new() { tier = 13, trophies = 3300, seasonId = 4 },
            ],
        };
        Assert.Equal(league, UIPlayerInfoPvP.GetLeagueNumber(season, trophies));
    }

    static void AwaitProfile(UIPlayerProfileView page)
    {
        TestClient.Wait(() => page.isOpen && !page.loadingPanel!.ActiveSelf);
        Settle();
    }
}
