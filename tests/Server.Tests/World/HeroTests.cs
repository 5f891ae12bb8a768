/*
 * Checks what players can do with their heroes: raise levels, save teams, choose the defence and
 * wear skins. Each test joins a player with just the cards, gold or heroes it needs, calls the
 * server and reads the result from the player, a search or the world itself. Refused requests run
 * inside AssertChangesNothing, so they may not cost or alter anything either.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;

namespace Orvane.Server.Tests;

public sealed class HeroTests : WorldTest
{
    const string Vaella = "VaellaStarUnitData";

    /// <summary>
    /// Five steps from level 1 to 6 use 27 of the 28 cards and 200 of the 201 gold, so one of each
    /// is left. They grant 2 + 2 + 2 + 2 + 3 = 11 experience; the team rises to level 2, and 1
    /// point is carried over.
    /// </summary>
    [Fact]
    public async Task Levels_cost_cards_and_gold_and_their_experience_carries_over()
    {
        var ann = await Join(new() { CardsOfEach = 28, Gold = 201 });
        string targetUnitID = (await ann.Player()).GetPlayerUnitByTemplateID(Vaella)!.id;
        var gained = new List<int>();
        for (int i = 0; i < 5; i++)
            gained.Add((await ann.Call("PlayerUnit", "LevelUpConsumeShard", new { targetUnitID })).Read<LootData.Chest>("xpGranted").dropCount);
        var player = await ann.Player();
        Assert.Equal([2, 2, 2, 2, 3], gained);
        Assert.Equal(6, player.playerUnits![targetUnitID].lvl);
        Assert.Equal((1, 1), (player.GetResourceCount(SpecType.GOLD), player.inventory!.GetItemCount(ItemType.UNIT_SHARD, Vaella)));
        Assert.Equal((2, 1), (player.teamLvl, player.teamXp));
    }

    /// <summary>In the first case the cards are taken already when the gold turns out to be short.</summary>
    [Theory]
    [InlineData(1, 2, 19)]
    [InlineData(1, 1, 20)]
    [InlineData(20, 999, 99_999)]
    public async Task A_level_that_is_refused_costs_nothing(int level, int cards, int gold)
    {
        // The first step takes 2 cards and 20 gold: one case is a single gold short, the next a
        // single card. At level 20 no amount helps, as there is no further level.
        var ann = await Join(new() { Heroes = new Dictionary<string, int> { ["Vaella"] = level }, CardsOfEach = cards, Gold = gold });
        string targetUnitID = (await ann.Player()).GetPlayerUnitByTemplateID(Vaella)!.id;
        await AssertChangesNothing(() => ann.Call("PlayerUnit", "LevelUpConsumeShard", new { targetUnitID }));
    }

    [Fact]
    public async Task Only_legal_teams_are_saved_and_the_defence_is_never_empty()
    {
        var (ann, bob) = (await Join(new() { Heroes = new Dictionary<string, int> { ["Pele"] = 12 } }), await Join());
        string[] own = [.. (await ann.Player()).playerUnits!.Keys];
        // The first argument says which of the teams, counted from zero, is to be the defence.
        Task<System.Text.Json.Nodes.JsonObject> Save(byte defence, params string?[]?[] teams) =>
            ann.Call("Teams", "save", new { teams = new Teams { teams = [.. teams], defTeamIndex = defence } });
        string?[] Defence() => InWorld(call => call.Visit(ann.Uid).Defence.Select(hero => hero?.id).ToArray());

        // Among these are a hero used twice, a hero of another player and a team of six.
        string?[][] illegal = [[own[0], own[0]], [(await bob.Player()).playerUnits!.Keys.First()], own[..6], [own[^1], own[0]]];
        // The bad team always stands behind a good one that is the defence, so the refusal can
        // only be due to the bad team.
        foreach (string?[] team in illegal)
            await AssertChangesNothing(() => Save(0, own[..5], team));
        // Points at a second team when only one is sent.
        await AssertChangesNothing(() => Save(1, [own[..5]]));
        await AssertChangesNothing(() => Save(0, [], [], [], []));

        // The first team may be empty as long as the defence is not; the two places given are
        // filled up to five.
        await Save(1, [], [null, own[^1]]);
        Assert.Equal(new[] { null, own[^1], null, null, null }, Defence());
        // The team now chosen as defence is empty, so the save goes through but the former defence
        // stays in place.
        await Save(0, [], own[..5]);
        Assert.Equal(own[^1], Defence()[1]);
        await ann.Call("PvPEvent", "SetDefenseTeam", new { units = own[..5] });
        var saved = (await ann.Call("Teams", "list")).Read<Teams>("teams");
        Assert.Equal(own[..5], Defence());
        // Setting the defence by the other function must also show in the saved teams, at the
        // index they name.
        Assert.Equal(own[..5], saved.teams![saved.defTeamIndex]);
    }

    [Fact]
    public async Task A_skin_must_be_owned_and_the_heros_own()
    {
        // A small catalogue in place of the game's own: two skins for Vaella and one for Zion, so
        // that owning a skin and its fitting the hero can be tested apart.
        File.WriteAllText(Path.Combine(Folder.GameData, "SkinDataModel.json"), """
            {
                "Hat": { "skinId": "Hat", "starUnitDataId": "VaellaStarUnitData" },
                "Coat": { "skinId": "Coat", "starUnitDataId": "VaellaStarUnitData" },
                "Boots": { "skinId": "Boots", "starUnitDataId": "ZionStarUnitData" }
            }
            """);
        var ann = await Join();
        string playerUnitId = InWorld(call =>
        {
            call.Visit(ann.Uid).Ledger.Grant(LootData.Chest.ChestSkin("Hat"), LootData.Chest.ChestSkin("Boots"));
            return call.Visit(ann.Uid).Data.GetPlayerUnitByTemplateID(Vaella)!.id;
        });
        // Coat fits but is not owned, Boots is owned but belongs to Zion, and Nothing is not in
        // the catalogue.
        foreach (string skinId in new[] { "Coat", "Boots", "Nothing" })
            await AssertChangesNothing(() => ann.Call("PlayerUnit", "ChooseSkin", new { playerUnitId, skinId }));
        // The empty id takes the skin off again; the search shows what the attacking team really
        // wears.
        foreach (string skinId in new[] { "Hat", "" })
        {
            await ann.Call("PlayerUnit", "ChooseSkin", new { playerUnitId, skinId });
            Assert.Equal(skinId, (await ann.Search()).json!.attackerUnits![0]!.skinId);
        }
    }

    /// <summary>
    /// Writes no catalogue, so the skin ids come from the heroes' own data, and each first costume
    /// is granted before it is chosen.
    /// </summary>
    [Fact]
    public async Task The_first_team_can_wear_the_games_own_costumes()
    {
        var ann = await Join();
        foreach (string hero in new[] { "Vaella", "Paladin", "Zion", "FrostGuard" })
        {
            var (playerUnitId, skinId) = InWorld(call =>
            {
                var unit = call.Visit(ann.Uid).Data.GetPlayerUnitByTemplateID(hero + "StarUnitData")!;
                string costume = unit.GetStarUnitData()!.skinIds![0];
                call.Visit(ann.Uid).Ledger.Grant(LootData.Chest.ChestSkin(costume));
                return (unit.id, costume);
            });
            await ann.Call("PlayerUnit", "ChooseSkin", new { playerUnitId, skinId });
            Assert.Contains((await ann.Search()).json!.attackerUnits!, unit => unit?.skinId == skinId);
        }
    }
}
