/*
 * Checks the player's teams: placing and hiding heroes, and listing and saving through the server.
 * The tests of single edits work on the teams that the base class loads. The others start the team
 * service, whose listing replaces those teams, and then compare the teams with the calls the
 * server heard.
 */
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class TeamTests : ServiceTest
{
    const string Listed = """{ "teams": { "teams": [["cheap"], ["dear"]], "defTeamIndex": 1 } }""";

    /// <summary>
    /// Five places, with a dash for one that is empty or whose hero is hidden by a filter.
    /// </summary>
    static string Team(int index) => string.Join(' ', Presets.GetAllUnitIds(index, true, 5).Select(id => id ?? "-"));

    /// <summary>
    /// Each case starts from "cheap - dear - -". Swapping cheap to place 2 sends dear to place 0,
    /// which makes two changes. Without a swap a hero already in the team is turned down, as is
    /// place 5, one past the end. An empty id clears the place.
    /// </summary>
    [Theory]
    [InlineData("vaella", 1, false, "cheap vaella dear - -", 1)]
    [InlineData("vaella", 2, false, "cheap - vaella - -", 1)]
    [InlineData("cheap", 2, true, "dear - cheap - -", 2)]
    [InlineData("cheap", 4, true, "- - dear - cheap", 2)]
    [InlineData("cheap", 2, false, "cheap - dear - -", 0)]
    [InlineData("cheap", 5, true, "cheap - dear - -", 0)]
    [InlineData("", 0, true, "- - dear - -", 1)]
    public void A_hero_never_stands_twice_in_a_team(string id, int slot, bool isSwap, string team, int changes)
    {
        int heard = 0;
        void Hear(int teamIndex, int place, string? hero) => heard++;
        // The event is static, so the handler must come off again or it would outlive this test.
        BattleUnitsManager.onUnitChanged += Hear;
        Presets.SetUnit(id, -1, slot, isSwap);
        BattleUnitsManager.onUnitChanged -= Hear;
        Assert.Equal((team, changes), (Team(0), heard));
    }

    [Fact]
    public void A_filter_hides_a_hero_without_taking_it_out()
    {
        var team = Presets.GetTeam(0)!;
        int cost = team.GetTeamCost();
        // The filter names what to hide. Dear vanishes from the listed ids, the selection checks
        // and the cost, but still counts as a unit and keeps place 2.
        Presets.SetUnitFilter(template => template.unitID == "Dear");
        Assert.Equal(("cheap - - - -", 2, 2), (Team(0), team.GetUnitCount(), Presets.GetPlayerUnitIndex("dear", 0)));
        Assert.False(Presets.IsPlayerUnitSelectedInAnyTeam("dear") || Presets.IsUnitSelectedByTemplate("Dear", 5, 0));
        Assert.True(team.GetTeamCost() < cost);
        Presets.RemoveUnitFilter();
        Assert.Equal([0], Presets.GetPlayerUnitTeamIndices("dear"));
    }

    /// <summary>
    /// An empty answer gives the starting heroes, with the gap for "Nobody", and is not saved. A
    /// team whose only hero is unknown gets another one, and that repair is saved. Lesson T1 fills
    /// the team with all four heroes, except in its SwapHero state.
    /// </summary>
    [Theory]
    [InlineData("{}", "{}", "cheap - dear - -", "list")]
    [InlineData("{}", Listed, "dear - - - -", "list")]
    [InlineData("{}", """{ "teams": { "teams": [["cheap"], ["sold"]] } }""", "paladin - - - -", "list save")]
    [InlineData("""{ "chain": "T1" }""", Listed, "dear vaella cheap paladin -", "list save")]
    [InlineData("""{ "chain": "T1", "chainState": "SwapHero" }""", Listed, "dear - - - -", "list")]
    public void No_team_is_left_empty_and_the_lessons_want_full_ones(string lessons, string listed, string second, string calls)
    {
        Change($$"""{ "tutorialState": {{lessons}} }""");
        Answers("list", listed);
        Assert.True(Start<PlayerTeamSubManager>().IsInit());
        Assert.Equal((second, calls), (Team(1), Asked()));
    }

    [Fact]
    public void An_edit_outlives_a_passing_error_and_only_a_refusal_starts_the_game_over()
    {
        Answers("list", Listed);
        Start<PlayerTeamSubManager>();
        Asked();
        int saved = 0;
        Answers("save", """{ "errorMessage": "QUEUE_IN_LOCK_MODE" }""");
        Presets.SetUnit("vaella", 0, 2, true);
        Presets.SaveUnits(() => saved++);
        Settle();
        // A second later the locked queue has brought neither another try nor the callback.
        Settle(1);
        Assert.Equal(("save", 0), (Asked(), saved));

        Answers("save", "{}");
        // The retry falls due within these 1.5 seconds and carries the edit. Reading it also
        // proves that it was sent only once.
        Settle(1.5);
        Assert.Equal("""{"teams":[["cheap",null,"vaella",null,null],["dear"]],"defTeamIndex":1}""", Sent("teams"));
        Assert.Equal((1, 0), (saved, Client.Reloads.Count));

        Answers("save", Refused);
        Presets.SetDefenseTeamIndex(0);
        Presets.SaveUnits(() => saved++);
        // A refused save reloads the game and leaves its callback uncalled, so the count stays at
        // 1.
        Settle();
        Assert.Equal((1, 1), (saved, Client.Reloads.Count));
    }

    [Fact]
    public void A_list_that_keeps_failing_is_asked_for_ever_more_rarely()
    {
        Answers("list", Refused);
        States.AssumeGameState(GameState.Invalid);
        var service = Start<PlayerTeamSubManager>();
        // The start sends the first request, and these 20 seconds only three more. The service
        // must not count as initialised without a list.
        for (int second = 0; second < 20; second++)
            Settle(1);
        Assert.Equal((false, "list list list list", 3), (service.IsInit(), Asked(), Client.Reloads.Count));
    }
}
