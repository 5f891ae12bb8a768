/*
 * Makes a dialog that asks whether to open a chest, and shows it over the arena. Make is the
 * template and builds the whole dialog from the top down; Show only passes the prefab on. The two
 * meet through the pair of names in Prefab and in the Template attribute, which must stay the
 * same.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>The small dialog: the thing, one question, one footnote, no at the left and yes at the right.</summary>
static class QuestionPage
{
    public static readonly OrvAssetPrefab Prefab = new("gallery", "Question");

    [Scene("gallery/question"), Exhibit("Question", "A dialog that waits for yes or no", "ChestOpener", Tone.Blue)]
    static void Show() => DialogsPage.ShowOverArena("Question", Prefab);

    [Template("gallery", "Question")]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIOverlayDialog>("Question", "Silver chest", 1320);
        var room = frame.Room;
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 520).FromTop(284);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1100).Place(-290, 0);
        Build.Picture(stage, Look.Chest("Chest_Silver"), 420, 420).Place(-300, 0).Arriving(3, from: 0.6f);
        (Goods Goods, string Name)[] inside =
            [(Goods.Thing("Gold", "33-52"), "gold"), (Goods.Thing("Card", 16), "cards"), (Goods.Thing("CardRare", 1), "Rare or more")];
        // Lines stand at 140, 0 and -140. Each is 124 high, which leaves 16 between them.
        for (int i = 0; i < inside.Length; i++)
        {
            var line = Build.Inset(stage, 540, 124).Right(44, 140 - i * 140);
            var amount = Build.Amount(line, inside[i].Goods, Letters.Heading).Left(20);
            // The note starts behind the amount, however wide that is: a width of 200 puts it at
            // 240, which is the inset of 20 and a gap of 20. The amount must be built first.
            Build.Note(line, inside[i].Name, Letters.Body).Left(amount.GameObject.Rect.Size.X + 40, -2);
        }

        Build.InkTitle(room, "Open it now?", Letters.Title).FromTop(660);
        Build.Body(room, "Opens in 2 h 14 min. The locksmith is in no hurry.", Sizes.DialogRoom).Tinted(Look.Ink).FromTop(768);
        Build.Note(room, "You have 128 gems.", color: Look.SoftInk).FromTop(844);
        frame.Answers("Open", "Word/Cancel", Goods.Thing("Gems", 14));
        // Only yes is answered with a notice. The callback is static and captures nothing from the
        // template's making.
        frame.Screen.dialog.onDialogAccepted.Add(static _ => new Notices().Show("The locksmith sighs, and gets up"));
        return frame.Screen.GameObject;
    }
}
