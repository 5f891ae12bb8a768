/*
 * Checks the match board through its public model: legal moves, matches, refills, events, effects,
 * reshuffles and repeatability from a seed. Boards come either from a seed, for rules that must
 * hold on any board, or from a drawn picture, where exact cells can be compared. Most tests then
 * make a move or call one step of the board directly, and compare the cells, the tile ids, the
 * events and the number of random rolls used. The roll count matters because a roll more or less
 * shifts every later tile of the same stream.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Board;

public class BoardTests
{
    const MatchBoardData.GravityDirection down = MatchBoardData.GravityDirection.TopToBottom, up = MatchBoardData.GravityDirection.BottomToTop;

    [Fact]
    public void Fresh_boards_are_quiet_and_playable()
    {
        // A fresh board must have no match waiting and at least one legal swap, whatever the seed.
        for (int seed = 0; seed < 3000; seed++)
        {
            var manager = Boards.Seeded(seed);
            var board = manager.GetMatchBoardData();
            Assert.Empty(board.GenerateMatches(isPreview: true).matchGroups);
            Assert.True(manager.GetValidMove(out var from, out var to) && manager.IsValidSwapMove(from, to));
            // Each new tile costs two rolls, so filling 48 cells costs 96. A higher multiple is
            // allowed, since a board can be drawn again as a whole, but a partial fill would break
            // the remainder.
            Assert.True(manager.randomGenerator.numRolls > 0 && manager.randomGenerator.numRolls % 96 == 0);
            Assert.Equal(Enumerable.Range(0, 48), manager.BoardQuery(_ => true).Select(tile => tile.tileId));
        }
    }

    /// <summary>Plays whole matches and checks at every stop what must hold on any board, and that searches and previews agree with the real thing.</summary>
    [Fact]
    public void Boards_stay_sound_through_long_matches()
    {
        var matched = new List<MatchBoardTile>();
        // Moves are picked with a generator of their own, so that choosing one takes no roll from
        // the board's stream.
        var choice = new RandomUtil.Generator(99);
        int specialMatches = 0;
        for (int seed = 0; seed < 150; seed++)
        {
            var manager = Boards.Seeded(seed);
            var board = manager.GetMatchBoardData();
            int lastResolve = -1;
            // The assignment inside the assertion remembers the index just seen. It lives outside
            // the turn loop, so indexes must keep rising over the whole match and not only within
            // one move.
            manager.OnMatchGroupsResolved += resolved => Assert.True(resolved.resolveIndex > lastResolve && (lastResolve = resolved.resolveIndex) >= 0);
            for (int turn = 0; turn < 30; turn++)
            {
                manager.SetGravityDirection(turn % 2 == 0 ? up : down);
                var moves = manager.GetAllPossibleMoves();
                // The plain search below already yields its swaps in this order, so only the
                // board's own list needs sorting.
                Assert.Equal(LegalSwaps(board), moves.OrderBy(Order));

                // The fingerprint and the roll count are taken before the previews and compared
                // after them: trying out a move may neither change a tile nor use up a roll.
                ulong before = board.GetFingerprint();
                int rolls = manager.randomGenerator.numRolls;
                foreach (var (a, b) in moves)
                {
                    var report = manager.PreviewSwapMove(a, b)!;
                    // The list is reused for every move, so the call must replace what it held
                    // before. The comparison also demands tiles sorted by column and then row,
                    // with none listed more often than in the report.
                    board.PreviewMatchedTiles(a, b, matched);
                    Assert.Equal(report.matchGroups.SelectMany(group => group.GetAllMatchedTiles()).OrderBy(tile => Order((tile.position, default))), matched);
                    specialMatches += report.matchGroups.Count(group => group.matchRuleUsed == MatchRule.SpecialGroup);
                }
                Assert.Equal((before, rolls), (board.GetFingerprint(), manager.randomGenerator.numRolls));

                var (from, to) = ArrayUtil.RandomSelect(moves, choice);
                Assert.True(manager.MakeSwapMove(from, to));
                // 48 different ids mean that no tile got lost and none sits in two cells after the
                // refill.
                Assert.Equal(48, manager.BoardQuery(_ => true).Select(tile => tile.tileId).Distinct().Count());
                Assert.Empty(board.GenerateMatches(isPreview: true).matchGroups);
                // False means that nothing had to be changed: the swap has already left the board
                // with a legal move.
                Assert.False(manager.EnsurePossibleMove());
            }
        }
        // Guards the test itself: without enough special groups among the previews, the
        // comparisons above would say little about them.
        Assert.True(specialMatches > 100);
    }

    /// <summary>
    /// Packs the four coordinates into one number, a decimal digit each, so it sorts properly only
    /// for coordinates from 0 to 9. The swap from 01 to 11 gives 111. With a default target it
    /// orders single cells by column, then row.
    /// </summary>
    static int Order((VecInt2 from, VecInt2 to) move) => ((move.from.x * 10 + move.from.y) * 10 + move.to.x) * 10 + move.to.y;

    /// <summary>
    /// Finds the moves the slow way, as a yardstick for the board's own search. Looking only up and
    /// to the right meets each pair of neighbours once. At the top row and last column the target
    /// lies off the board, which the validity check has to refuse without throwing.
    /// </summary>
    static List<(VecInt2, VecInt2)> LegalSwaps(MatchBoardData board)
    {
        var swaps = new List<(VecInt2, VecInt2)>();
        for (int x = 0; x < board.SizeX; x++)
            for (int y = 0; y < board.SizeY; y++)
                foreach (var to in new VecInt2[] { new(x, y + 1), new(x + 1, y) })
                    if (board.CheckIsValidMove(new(x, y), to))
                        swaps.Add((new(x, y), to));
        return swaps;
    }

    /// <summary>Recorded battles are checked with these numbers: a change here makes every stored replay worthless.</summary>
    [Fact]
    public void Equal_seeds_play_equal_boards_watched_or_not()
    {
        (ulong, int) Play(bool watched)
        {
            var manager = new MatchBoardManager();
            int events = 0;
            // The listener is attached before the board is set up, so that events from the setup
            // would count as well.
            if (watched)
                manager.OnModelEvent += _ => events++;
            manager.InitializeBoard(new RandomUtil.Generator(2024));
            for (int turn = 0; turn < 100; turn++)
            {
                var moves = manager.GetAllPossibleMoves();
                // The turn number picks the move without any random roll. The remainder needs a
                // list that isn't empty, so each swap must leave a move behind.
                var (from, to) = moves[turn % moves.Count];
                manager.MakeSwapMove(from, to);
            }
            // Makes sure that the watched game really heard events; otherwise both games would be
            // the same case.
            Assert.Equal(watched, events > 0);
            return (manager.GetMatchBoardData().GetFingerprint(), manager.randomGenerator.numRolls);
        }
        Assert.Equal(Play(watched: true), Play(watched: false));
        // Comparing two games can't reveal a change that affects both alike. The fixed fingerprint
        // and roll count can.
        Assert.Equal((8752494663023190217UL, 1284), Play(watched: false));
    }

    [Fact]
    public void Moves_are_listed_cell_by_cell_as_they_are_found()
    {
        var manager = Boards.Draw(
            "....",
            "R...",
            ".RR.",
            "R...");
        // All three moves bring a red tile into cell 01: from above, from the right and from
        // below. The two starting at 01 come before the one from 00, so the list isn't sorted by
        // coordinates and callers that need an order must sort it.
        Assert.Equal(["01>02", "01>11", "00>01"], manager.GetAllPossibleMoves().Take(3)
            .Select(move => $"{Boards.Cells([move.from])}>{Boards.Cells([move.to])}"));
        // The argument is no exact count: passing 1 gives two moves here, as many as start at cell
        // 01.
        Assert.Equal(2, manager.GetMatchBoardData().FindPossibleMatchMoves(1).Count);

        var stuck = Boards.Draw("RGBYP", "BYPRG", "RGBYP");
        // When nothing is found, both cells come back as zero, which is also a real cell, so only
        // the returned flag tells success.
        Assert.False(stuck.GetValidMove(out var from, out var to));
        Assert.Equal((VecInt2.zero, VecInt2.zero), (from, to));
    }

    [Fact]
    public void Illegal_swaps_do_nothing()
    {
        var manager = Boards.Draw(
            "R...",
            ".RR.",
            "....");
        int rolls = manager.randomGenerator.numRolls, calls = 0;
        manager.OnModelEvent += _ => calls++;
        manager.OnMoveResolveEnd += () => calls++;
        // In turn: a cell with itself, neighbours that make no line, a target off the board, cells
        // two apart, and activating an ordinary tile.
        Assert.False(manager.MakeSwapMove(new(0, 2), new(0, 2)));
        Assert.False(manager.MakeSwapMove(new(0, 2), new(1, 2)));
        Assert.False(manager.MakeSwapMove(new(0, 0), new(-1, 0)));
        Assert.False(manager.MakeSwapMove(new(0, 2), new(0, 0)));
        Assert.False(manager.MakeActivateSpecialTileMove(new(0, 0)));
        // A refused move must leave no trace: no roll, no event and no end of a resolution.
        Assert.Equal((rolls, 0), (manager.randomGenerator.numRolls, calls));
        Assert.True(manager.MakeSwapMove(new(0, 2), new(0, 1)));
        Assert.False(manager.GetBoardTileInfo(new(9, 9)).IsValid);
    }

    /// <summary>
    /// Cells 1, 3 and 4 of column 1 are emptied, leaving tiles at 0, 2 and 5. Direction 0 packs
    /// them towards row 0, so 2 goes to 1 and 5 to 2, and rows 3 to 5 get new tiles. Direction 1
    /// mirrors this: 2 goes to 4, 0 to 3, and rows 2 to 0 are filled.
    /// </summary>
    [Theory]
    [InlineData(0, "12>11 15>12", "11 12 13 14 15")]
    [InlineData(1, "12>14 10>13", "14 13 12 11 10")]
    public void Columns_close_up_and_fill_from_the_edge(int direction, string moves, string changed)
    {
        var manager = Boards.Draw("...", "...", "...", "...", "...", "...");
        var board = manager.GetMatchBoardData();
        // The last cell lies off the board and must be ignored.
        var report = board.CustomElimination([new(1, 1), new(1, 3), new(1, 4), new(7, 7)]);
        board.ResolveMatchReport(report, []);
        ModelEventBoardDropMovement? drop = null;
        // Attached only after the elimination is resolved, because the cast would throw on any
        // event other than a drop.
        manager.OnModelEvent += modelEvent => drop = (ModelEventBoardDropMovement)modelEvent;

        var cells = new List<VecInt2>();
        int rolls = manager.randomGenerator.numRolls;
        board.RefillBoard((MatchBoardData.GravityDirection)direction, new TileGeneratorPseudoRandom(manager.randomGenerator), cells);
        Assert.Equal(moves, string.Join(' ', drop!.moves.Select(move => $"{Boards.Cells([move.from])}>{Boards.Cells([move.to])}")));
        Assert.Equal(changed, Boards.Cells(cells));
        // The first two changed cells hold tiles that moved; the rest are new ones, all in the
        // single column that had gaps.
        Assert.Equal(changed.Split(' ')[2..], Assert.Single(drop.dropsByColumn).tiles.Select(tile => Boards.Cells([tile.position])));
        // Three new tiles at two rolls each.
        Assert.Equal(6, manager.randomGenerator.numRolls - rolls);
    }

    [Fact]
    public void A_swap_tells_its_story_in_order()
    {
        var manager = Boards.Draw(
            "..R....",
            "RR.R...",
            ".......");
        var story = new List<string>();
        manager.OnModelEvent += modelEvent => story.Add(modelEvent.GetType().Name);
        manager.OnMatchGroupsResolved += resolved =>
        {
            // Only a group that leaves a special tile has one to tell of; later matches may leave
            // none, hence the null check.
            var crest = resolved.GetSpecialTileFormed(resolved.matchGroups[0].matchGroupId);
            story.Add(crest == null ? "" : $"{crest.Value.tileType} at {Boards.Cells([crest.Value.position])}");
        };
        manager.OnMoveResolveEnd += () => story.Add("end");
        manager.MakeSwapMove(new(2, 2), new(2, 1));

        // The swap completes four reds in row 1, and the crest appears at 21, where the moved tile
        // landed. Only the first seven entries are compared, since refilled tiles may set off
        // further matches.
        Assert.Equal([
            nameof(ModelEventBoardMovement), nameof(ModelEventBoardMarkMatchGroup),
            nameof(ModelEventBoardResolveMatchGroup), "Crest at 21", nameof(ModelEventBoardDropMovement),
            nameof(ModelEventSyncIdResolve), nameof(ModelEventBoardMarkMatchGroup)], story.Take(7));
        Assert.Single(story, "end");
        Assert.Equal("end", story[^1]);
    }

    [Fact]
    public void Changes_by_effects_are_framed_by_their_ids()
    {
        var manager = Boards.Seeded(3);
        var story = new List<object>();
        // Start and end events are stored as their bare id and the others as their type, so one
        // list shows both the frame and what happened within it.
        manager.OnModelEvent += modelEvent => story.Add(modelEvent is ModelEventSyncIdStart or ModelEventSyncIdEnd
            ? ((ModelEventSyncId)modelEvent).syncId : modelEvent.GetType());
        int ends = 0;
        manager.OnMoveResolveEnd += () => ends++;

        // Even a cell off the board runs the full sequence and uses up an id.
        Assert.Equal(1, manager.MakeCustomTileElimination([new(-1, 0)]));
        Assert.Equal([1, typeof(ModelEventBoardMarkMatchGroup), typeof(ModelEventBoardResolveMatchGroup), typeof(ModelEventBoardDropMovement),
            typeof(ModelEventSyncIdResolve), typeof(ModelEventBoardMarkMatchGroup), 1], story);

        story.Clear();
        int id = manager.GetBoardTileInfo(new(4, 4)).tileId;
        // Converting to the element and type a tile already has is still announced under the next
        // id, but the tile keeps its own id. Changing the type below gives it a new one.
        Assert.Equal(2, manager.ConvertTile([new(4, 4)], manager.GetBoardTileInfo(new(4, 4)).element));
        Assert.Equal([2, typeof(ModelEventBoardTileConversion), typeof(ModelEventBoardMarkMatchGroup), 2], story);
        Assert.Equal(id, manager.GetBoardTileInfo(new(4, 4)).tileId);
        Assert.Equal(2, ends);

        manager.ConvertTile([new(4, 4)], manager.GetBoardTileInfo(new(4, 4)).element, TileType.Diamond);
        Assert.Equal(TileType.Diamond, manager.GetBoardTileInfo(new(4, 4)).tileType);
        Assert.NotEqual(id, manager.GetBoardTileInfo(new(4, 4)).tileId);
    }

    /// <summary>Effects change the board while they hear of a match, when the matched cells are still empty.</summary>
    [Fact]
    public void Changes_inside_a_resolution_keep_the_board_whole()
    {
        for (int seed = 0; seed < 200; seed++)
        {
            var manager = Boards.Seeded(seed);
            int depth = 0;
            manager.OnMatchGroupsResolved += resolved =>
            {
                // The depth counts events heard and not levels of nesting. The first event
                // eliminates three cells, one of them just matched and so already empty; the
                // second converts three more. A final depth of at least 2 therefore shows that
                // both changes ran.
                if (depth++ == 0)
                    manager.MakeCustomTileElimination([new(seed % 8, 0), new(3, 3), resolved.matchGroups[0].GetAllMatchedTiles()[0].position]);
                if (depth == 2)
                    manager.ConvertTile([new(1, 1), new(2, 1), new(3, 1)], TileElement.Green);
            };
            manager.GetValidMove(out var from, out var to);
            manager.MakeSwapMove(from, to);
            Assert.True(depth >= 2);
            Assert.Equal(48, manager.BoardQuery(_ => true).Select(tile => tile.tileId).Distinct().Count());
            Assert.Empty(manager.GetMatchBoardData().GenerateMatches(isPreview: true).matchGroups);
        }
    }

    [Fact]
    public void A_stuck_board_is_mixed_or_replaced()
    {
        // Enough of each element: mixing helps and keeps the tiles.
        var mixed = Boards.Draw("RGBYPRGB", "BYPRGBYP", "RGBYPRGB", "BYPRGBYP", "RGBYPRGB", "BYPRGBYP");
        Assert.False(mixed.GetValidMove(out _, out _));
        int[] ids = [.. mixed.BoardQuery(_ => true).Select(tile => tile.tileId)];
        Assert.True(mixed.EnsurePossibleMove());
        Assert.True(mixed.GetValidMove(out _, out _));
        Assert.Empty(mixed.GetMatchBoardData().GenerateMatches(isPreview: true).matchGroups);
        // The ids were in rising order before the mixing, so sorting the new ones compares which
        // tiles exist and ignores where they are.
        Assert.Equal(ids, mixed.BoardQuery(_ => true).Select(tile => tile.tileId).Order());

        // One element everywhere: only new tiles help, even while effects allow just that element.
        var single = Boards.Draw("RRRR", "RRRR", "RRRR", "RRRR");
        single.OverrideAllowedElements(TileElement.Red);
        Assert.True(single.EnsurePossibleMove());
        Assert.True(single.GetValidMove(out _, out _));
        Assert.Empty(single.GetMatchBoardData().GenerateMatches(isPreview: true).matchGroups);
    }

    [Fact]
    public void A_hopeless_reshuffle_gives_up_after_ten_attempts()
    {
        // No element occurs three times here, so no arrangement can offer a match. Each attempt
        // draws once for each of the 9 tiles, and ten attempts make 90 rolls.
        var manager = Boards.Draw("RGB", "YPR", "GBY");
        int rolls = manager.randomGenerator.numRolls;
        manager.GetMatchBoardData().ReshuffleBoard(manager.randomGenerator);
        Assert.Equal(90, manager.randomGenerator.numRolls - rolls);
    }

    [Fact]
    public void Drawn_elements_become_rare()
    {
        var random = new RandomUtil.Generator(8);
        var generator = new TileGeneratorPseudoRandom(random);
        // Even with one element allowed the choice costs two rolls, so limiting the elements
        // doesn't shift the random stream.
        Assert.Equal(TileElement.Blue, generator.GetNextElement(TileElement.Blue));
        Assert.Equal(2, random.numRolls);

        int repeats = 0;
        var last = TileElement.Blue;
        for (int i = 0; i < 20_000; i++)
        {
            var next = generator.GetNextElement(TileElement.All);
            repeats += next == last ? 1 : 0;
            last = next;
        }
        // Even odds among five elements would repeat about 4000 times in 20,000. The upper bound
        // proves that a drawn element becomes less likely, the lower one that it can still follow
        // itself.
        Assert.InRange(repeats, 100, 2500);
    }
}
