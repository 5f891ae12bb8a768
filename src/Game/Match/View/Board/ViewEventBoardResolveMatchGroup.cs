/*
 * Plays the removal of matched tiles as a chain of tasks that share the list of pending groups.
 * Play starts the group with the lowest id and waits for it, until none is left. PlayGroup takes
 * tiles off the board, ring by ring if a special tile is the cause, and Take starts the waves of
 * special tiles caught in it. Once these waves are over, Form puts the newly made tile on the
 * board. Whoever starts a group must first take it out of the list, or it would play twice.
 */
using System.Collections;
using System.Globalization;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>
/// One pass of matches leaves the board: each tile turns into a projectile, special tiles go off in waves, and new ones form.
/// Then the combat view is told to let the projectiles fly.
/// </summary>
public sealed class ViewEventBoardResolveMatchGroup : ViewEvent<ModelEventBoardResolveMatchGroup>
{
    public const string ProjectilePool = "BasicTileProjectile";

    const double LongestRingWait = 0.1;
    const float CrestShake = 0.45f, LineShake = 0.7f;

    static readonly Wait fuse = Wait.Seconds(0.15);
    static readonly VecInt2[] corners = [new(1, 1), new(1, -1), new(-1, -1), new(-1, 1)], aboveAndBelow = [new(0, 1), new(0, -1)];

    MatchBoardView view = null!;
    List<MatchReport.MatchGroup> pending = [];

    /// <summary>What the projectile of a tile is known by.</summary>
    public static string KeyOf(int tileId) => tileId.ToString(CultureInfo.InvariantCulture);

    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardResolveMatchGroup model)
    {
        this.view = view;
        // A sorted copy, so taking groups out leaves the model's own list as it was.
        pending = [.. model.matchGroups.OrderBy(static group => group.matchGroupId)];
        // One after the other; lines that set nothing off still go in one frame. Each takes the groups that it sets off out of the list.
        while (pending is [var group, ..])
            yield return Start(group);
        view.EventPlayResolveMatchGroup?.Invoke(model.resolveIndex);
    }

    /// <summary>As a task of its own, so that the attacks follow even when it fails.</summary>
    FrameTask Start(MatchReport.MatchGroup group)
    {
        // Out before it plays: Play's loop moves on even if the group fails, and Take does not
        // find the group again when it meets the group's own special tile.
        pending.Remove(group);
        return view.StartTask(PlayGroup(group));
    }

    IEnumerator PlayGroup(MatchReport.MatchGroup group)
    {
        var tiles = group.GetAllMatchedTiles();
        var chained = new List<FrameTask>();
        if (group.specialMatch is var (special, _))
        {
            foreach (var ring in tiles.GroupBy(tile => SquaredDistance(tile.position, special.position)).OrderBy(static ring => ring.Key).Index())
            {
                // The key is already a squared distance, so waits shrink fast: keys 1 and 2 hit
                // the limit of 0.1 seconds, 4 waits about 0.047 and 9 about 0.004.
                if (ring.Index > 0)
                    yield return Wait.Seconds(Math.Min(3 / Math.Pow(ring.Item.Key, 3), LongestRingWait));
                Take(ring.Item, special, chained);
            }
        }
        else
        {
            Take(tiles, tiles.Find(IsSpecial), chained);
        }
        // Tiles are removed by cell, so a wave still under way could take the new tile away again.
        // That is why forming comes last.
        foreach (var task in chained)
            yield return task;
        if (Model!.GetSpecialTileFormed(group.matchGroupId) is { } formed)
            yield return Form(formed, group.coreMatch ?? []);
    }

    void Take(IEnumerable<MatchBoardTile> tiles, MatchBoardTile cause, List<FrameTask> chained)
    {
        foreach (var tile in tiles)
        {
            Remove(tile);
            Jolt(tile, cause);
            // Looks for the waiting group whose special tile is this very one, by id. If there is
            // none, the tile just leaves like the others.
            if (IsSpecial(tile) && pending.Find(group => group.specialMatch?.tile.tileId == tile.tileId) is { } wave)
            {
                // Taken out before the fuse burns, since another ring or Play's loop could start
                // it meanwhile.
                pending.Remove(wave);
                chained.Add(view.StartTask(AfterFuse(wave)));
            }
        }
    }

    IEnumerator AfterFuse(MatchReport.MatchGroup wave)
    {
        yield return fuse;
        yield return PlayGroup(wave);
    }

    void Remove(MatchBoardTile tile)
    {
        view.RemoveTileView(tile.position);
        Spawn(ProjectilePool, tile, KeyOf(tile.tileId))?.Transform.SetAsFirstSibling();
        Dress(view.burstPool?.Get(), tile);
        if (tile.tileType == TileType.Crest)
            GoOff("CrestBurst", BoardSounds.Crest, CrestShake);
        else if (tile.tileType == TileType.LineBombH)
            GoOff("LineBombHBurst_" + tile.element.GetSpriteNameSuffixFromElement(), BoardSounds.LineBomb, LineShake);

        void GoOff(string pool, string sound, float shake)
        {
            Spawn(pool, tile);
            BoardSounds.Play(sound);
            CameraShake.instance?.PlayShakeByStrength(shake);
        }
    }

    /// <summary>The neighbours that a blast spares are pushed away from it.</summary>
    void Jolt(MatchBoardTile removed, MatchBoardTile cause)
    {
        // A crest pushes its four diagonal neighbours once, when it is itself removed. A line bomb
        // pushes the tiles above and below each tile that it removes.
        var spared = cause.tileType switch
        {
            TileType.Crest when removed.position == cause.position => corners,
            TileType.LineBombH => aboveAndBelow,
            _ => [],
        };
        foreach (var offset in spared)
        {
            var cell = removed.position + offset;
            // The push points away from the cause, not from the removed tile: with a line bomb at
            // (3, 2) and (5, 2) removed, the tile at (5, 3) springs towards (1, 1). Empty cells
            // and cells off the board have no tile and are passed over.
            view.GetTileView(cell)?.PlaySpring(Math.Sign(cell.x - cause.position.x), Math.Sign(cell.y - cause.position.y), 1);
        }
    }

    IEnumerator Form(MatchBoardTile formed, MatchBoardTile[] core)
    {
        var tile = view.CreateTileView(formed.position, formed.tileType, formed.element);
        tile.SnapToGridImmediately();
        tile.PlayPop();
        var effect = Spawn("SpecialTileForm", formed);
        effect?.GetComponent<FollowObject>()?.SetTarget(tile.viewTransform);
        BoardSounds.Play(BoardSounds.SpecialForm);
        foreach (var part in core)
            if (part.position != formed.position && Spawn("SpecialTileGather", part)?.GetComponent<Animator>() is { } flow)
            {
                // Points from the part to the new tile: from x = 2 to x = 4 gives 2, a positive
                // value for rightwards.
                flow.SetFloat("LeftRight", formed.position.x - part.position.x);
                flow.SetFloat("BottomTop", formed.position.y - part.position.y);
            }
        yield return Wait.Seconds(Vfx.GetWaitTime(effect));
    }

    /// <summary>
    /// Without a factory this gives null, which Dress and the callers let through, so the board
    /// changes even when no effect is shown.
    /// </summary>
    GameObject? Spawn(string pool, MatchBoardTile tile, string? key = null) => Dress(view.GetVfxFactory?.Invoke()?.Create(pool, key), tile);

    GameObject? Dress(GameObject? effect, MatchBoardTile tile)
    {
        effect?.Transform.Position = view.GetGlobalPositionForGrid(tile.position);
        effect?.GetComponent<UIByElement>()?.SetElement(tile.element);
        return effect;
    }

    static bool IsSpecial(MatchBoardTile tile) => tile.tileType != TileType.BasicTile;

    /// <summary>
    /// Whole numbers, so tiles equally far away fall into exactly the same ring: offsets (1, 2) and
    /// (2, -1) both give 5.
    /// </summary>
    static int SquaredDistance(VecInt2 a, VecInt2 b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}
