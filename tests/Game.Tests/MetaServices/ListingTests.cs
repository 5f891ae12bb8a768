/*
 * Counts the "list" requests that a service sends while time passes. One test gives the server an
 * outdated answer, the other puts the game into a battle.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Market;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;

namespace Orvane.Game.Tests.MetaServices;

/// <summary>When services ask for their lists again.</summary>
[Collection(SharedState.Name)]
public sealed class ListingTests : ServiceTest
{
    [Fact]
    public void Offers_that_the_server_still_lists_after_their_end_are_asked_about_less_and_less()
    {
        CurrentPlayer.data!.tutorialState = new();
        var over = new OrvSpecialOfferSet("week", "Offer", Clock.Now.AddDays(-7), Clock.Now.AddSeconds(-1), new(OrvSpecialOffer.Create_v1("0", 1, null!, [])));
        Answers("list", $$"""{ "offersHash": 1, "specialOfferSets": [{{FullSerializerUtil.Serialize(over)}}] }""");
        Start<OrvSpecialOfferSubManager>();
        // Forty steps make four seconds. The offer stays expired in each answer, and two or three
        // lists are allowed in that time. Splitting an empty text gives one item, so the lower
        // bound of 2 demands real repeats.
        for (int i = 0; i < 40; i++)
            Settle(0.1);
        Assert.InRange(Asked().Split(' ').Length, 2, 3);
    }

    [Fact]
    public void The_draft_is_not_listed_during_a_battle()
    {
        CurrentPlayer.data!.teamLvl = 20;
        var draft = Start<DraftModeSubManager>();
        Assert.Equal("list", Asked());
        States.AssumeGameState(GameState.Battle);
        draft.SetDirty();
        Settle(2);
        Assert.Equal("", Asked());
        States.AssumeGameState(GameState.Main);
        // Nothing marks the draft as dirty again: the wish made during the battle is kept and
        // served in the lobby.
        Settle(2);
        Assert.Equal("list", Asked());
    }
}
