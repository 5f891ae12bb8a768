/*
 * Fills a wall of 15 slots with hero cards and empties it again, while a board lists the asset
 * bundles that are loaded. Show builds both halves and gives each a component: Parade changes the
 * sprites in the slots, OpenBundles reads OrvAssetBundle.LoadedBundles in each late update. The
 * two do not know each other; what links them is the bundle system, whose use counts change as
 * slots take and drop sprites. Parade runs one sequence of steps at a time, and the two buttons
 * replace whichever is running. OpenBundles also changes a global setting for as long as it is
 * enabled.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Heroes come and go on a wall of frames; beside it stands which bundles that keeps open, and how often each is in use.</summary>
static class BundlesPage
{
    const int Columns = 3, Rows = 5;
    const float SlotWidth = 286, SlotHeight = 374, Gap = 20;

    [Scene("gallery/bundles"), Exhibit("Come and go", "Pictures load when seen and leave when not", "CardEpic", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Come and go");
        var room = page.Section("On the wall", Rows * (SlotHeight + Gap) + 240, Tone.Purple);
        var wall = Build.Group(room, "Wall").At(0, 1).Place(0, 0);
        // There is one gap fewer than there are slots in a line, so the last one is taken off: 3 *
        // 306 - 20 = 898 wide and 5 * 394 - 20 = 1950 high.
        wall.SetSize(Columns * (SlotWidth + Gap) - Gap, Rows * (SlotHeight + Gap) - Gap);
        var parade = wall.GameObject.AddComponent<Parade>();
        for (int i = 0; i < Columns * Rows; i++)
            parade.Slots.Add(Slot(wall, i));

        var board = Build.Inset(room, 400, wall.Size.Y).At(1, 1).Place(0, 0).Named("Board");
        var heading = Build.Title(board, "Open bundles", 46).Wide(1, 60).Place(0, -22);
        heading.Color = Look.Gold;
        var list = Build.Group(board, "List").Fill(16, 16, 16, 96);
        var column = list.GameObject.AddComponent<VerticalGroup>();
        (column.Spacing, column.ChildAlignment) = (8, ChildAlignment.UpperCenter);
        var nothing = Build.Body(board, "None. Nobody looks at anything.", 320, 40);
        nothing.Color = Color.White.WithAlpha(0.6f);
        board.GameObject.AddComponent<OpenBundles>(open => (open.List, open.Nothing) = (list, nothing));

        Build.Button(room, Tone.Green, "All in", parade.FillUp, 420, 170).At(0.5f, 0).Place(-230, 10);
        Build.Button(room, Tone.Red, "All out", parade.Leave, 420, 170).At(0.5f, 0).Place(230, 10);
    }

    /// <summary>
    /// Slots run row by row from the upper left: index 4 is column 1, row 1, at 306, -394. The slot
    /// starts without a sprite, which Come takes as free.
    /// </summary>
    static OrvAssetSpriteRenderer Slot(RectTransform wall, int index)
    {
        var slot = Build.Inset(wall, SlotWidth, SlotHeight).At(0, 1)
            .Place(index % Columns * (SlotWidth + Gap), -(index / Columns) * (SlotHeight + Gap)).Named("Slot");
        var picture = Build.Picture(slot, null).Fill(8, 8, 8, 8).Named("Hero");
        // The frame is a child of the picture, which is inset by 8; the margins of -8 bring it
        // back out to the slot's edge.
        var frame = Build.Picture(picture, Look.Piece("Frame_Epic")).Fill(-8, -8, -8, -8);
        frame.IsHollow = true;
        return picture.GameObject.AddComponent<OrvAssetSpriteRenderer>(p => (p.sprite, p.fadeTime) = (null, 0.25f));
    }

    /// <summary>Sends heroes to the wall and away again, for as long as nobody gives orders.</summary>
    sealed class Parade : Component
    {
        const int CastSize = 9;

        public readonly List<OrvAssetSpriteRenderer> Slots = [];
        /// <summary>
        /// Filled in OnStart, before the first round begins. Pick needs at least one entry.
        /// </summary>
        readonly List<OrvAssetSprite> cast = [];

        public void FillUp() => Begin(Come());

        public void Leave() => Begin(Go());

        protected override void OnStart()
        {
            // The bundle path is in lower case while the sprite name keeps the case of Art. Take
            // gives fewer heroes without complaint if the roster is shorter.
            foreach (var hero in Roster.All.Take(CastSize))
                cast.Add(new($"units/{hero.Art.ToLowerInvariant()}_zip/unit_1.hd", hero.Art + "_Card"));
            Begin(Round());
        }

        /// <summary>
        /// Stops the running steps first, so that two sequences never work on the slots at once.
        /// This also ends Round for good: after a press of either button the wall stays as that
        /// button leaves it.
        /// </summary>
        void Begin(IEnumerator steps)
        {
            StopTasks();
            StartTask(steps);
        }

        IEnumerator Round()
        {
            // Each yielded sequence is played to its end before the loop goes on. Between filling
            // and emptying come 20 swaps at 0.3 seconds, about 6 seconds in which use counts go up
            // and down.
            while (true)
            {
                yield return Come();
                for (int i = 0; i < 20; i++)
                {
                    Pick(Slots).SetAndUpdateSprite(Pick(cast));
                    yield return Wait.Seconds(0.3);
                }
                yield return Go();
                yield return Wait.Seconds(2.5);
            }
        }

        IEnumerator Come()
        {
            // Filled slots are skipped without a wait, so this can take over from a half-finished
            // Go; an empty wall takes 15 * 0.12 = 1.8 seconds.
            foreach (var slot in Slots)
                if (!slot.isLoaded)
                {
                    slot.SetAndUpdateSprite(Pick(cast));
                    Tween.Punch(slot.Transform, 0.08f, 0.3);
                    yield return Wait.Seconds(0.12);
                }
        }

        IEnumerator Go()
        {
            foreach (var slot in Slots)
                if (slot.isLoaded)
                {
                    // The sprite is dropped only when the shrinking is over, so the picture does
                    // not vanish early. At 0.15 seconds the tween ends within the wait of 0.2,
                    // before the next slot starts.
                    Tween.Scale(slot.Transform, 0.5f, 0.15).Ease(Ease.InBack).OnComplete(() => Empty(slot));
                    yield return Wait.Seconds(0.2);
                }
        }

        /// <summary>
        /// Restores the scale that Go shrank to a half, or the next hero would appear small.
        /// </summary>
        static void Empty(OrvAssetSpriteRenderer slot)
        {
            slot.SetAndUpdateSprite(null);
            slot.Transform.LocalScale = new(1, 1, 1);
        }

        static T Pick<T>(List<T> from) => from[RandomSource.Shared.Range(0, from.Count)];
    }

    /// <summary>A row for each open bundle. One that nobody uses any more pales until it is closed.</summary>
    sealed class OpenBundles : Component
    {
        /// <summary>Longer than in the game, so that the eye can follow.</summary>
        const short Patience = 50;

        sealed record Row(string Bundle, CanvasGroup Group, UITextInt Uses);

        readonly List<Row> rows = [];
        /// <summary>
        /// The global buffer as it was before this board was enabled, kept so that OnDisabled can
        /// put it back for the other scenes.
        /// </summary>
        short usualPatience;

        public RectTransform List { get; set; } = null!;
        public Label Nothing { get; set; } = null!;

        /// <summary>
        /// The right side is read in full before either target is written, so usualPatience
        /// receives the old buffer and not the new one.
        /// </summary>
        protected override void OnEnabled() =>
            (usualPatience, ClientConfig.config.assetBundleUnloadBuffer) = (ClientConfig.config.assetBundleUnloadBuffer, Patience);

        protected override void OnDisabled() => ClientConfig.config.assetBundleUnloadBuffer = usualPatience;

        /// <summary>
        /// Brings the rows in line with the loaded bundles: adds what is new, updates what is
        /// there, then removes what is gone.
        /// </summary>
        protected override void OnLateUpdate()
        {
            foreach (var (name, bundle) in OrvAssetBundle.LoadedBundles)
            {
                var row = rows.Find(row => row.Bundle == name) ?? Add(name);
                row.Uses.value = bundle.UseCount;
                // A bundle in use is at full strength at once. An unused one loses 1.2 a second
                // and reaches the floor of 0.15 after about 0.7 seconds, where it stays until it
                // is closed or used again.
                row.Group.Alpha = bundle.UseCount > 0 ? 1 : Math.Max(0.15f, row.Group.Alpha - Time.Delta * 1.2f);
            }
            // Runs backwards because RemoveAt moves later rows down; going forwards would skip the
            // row after each one removed.
            for (int i = rows.Count - 1; i >= 0; i--)
                if (!OrvAssetBundle.LoadedBundles.ContainsKey(rows[i].Bundle))
                {
                    rows[i].Group.GameObject.Destroy();
                    rows.RemoveAt(i);
                }
            Nothing.GameObject.SetActive(rows.Count == 0);
        }

        Row Add(string bundle)
        {
            var plate = Build.Picture(List, Look.Piece("Row_Blue"), 368, 96).Named(bundle);
            // Shows the second part of the path without its ending, so units/abc_zip/unit_1.hd
            // reads abc. The bundle name must contain a slash, or the index throws.
            var name = Build.Title(plate, bundle.Split('/')[1].Replace("_zip", ""), 36).Fill(24, 8, 96, 8);
            (name.Alignment, name.MinFontSize) = (TextAlignment.MiddleLeft, 18);
            var uses = Build.Number(plate, 0, 56, "{0}").At(1, 0.5f).Place(-14, 0).Size(80, 70);
            plate.Arriving(from: 0.4f);
            var row = new Row(bundle, plate.GameObject.AddComponent<CanvasGroup>(), uses);
            rows.Add(row);
            return row;
        }
    }
}
