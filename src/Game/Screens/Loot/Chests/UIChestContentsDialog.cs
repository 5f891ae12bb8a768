/*
 * Lists an arena's chests in pooled lines of four and opens a bubble at the one that is pressed.
 * Initialize sets the titles, releases the old lines and binds one line to each group of chest
 * types. A line answers a press with its number and place, from which OnChestLineButtonClick finds
 * the widget again through the pool. The numbers must therefore agree with the order of the pool's
 * active lines.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Loot;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The chests of one arena, in lines. Each says what lies in it when it is pressed.</summary>
public class UIChestContentsDialog : UIOverlay
{
    public const string Asset = "Overlay_ChestContents";

    public Label arenaNameText = null!;
    public Label? headerText;
    public UIObjectPool rewardLinePrefabPool = null!;

    public virtual void Initialize(ArenaTier? arenaTier, string? header, IReadOnlyList<ChestTypes>? chestTypes)
    {
        if (arenaTier == null)
            return;
        headerText?.Text = header ?? ScriptLocalization.Get("MainView/Market/ChestContentsTitle");
        arenaNameText.Text = CurrentPlayer.season?.GetArenaTierNumberName(arenaTier.tier).ToString() ?? "";
        // Comes before the first Get, so that lines numbered from 0 match the active objects
        // again.
        rewardLinePrefabPool.ReleaseAll();
        chestTypes ??= ABTestManager.Current.chestToDisplayOnArenaInfo;
        foreach (var (number, types) in chestTypes.Chunk(UIArenaPathChestLine.Across).Index())
        {
            var line = rewardLinePrefabPool.Get<UIArenaPathChestLine>()!;
            // A line from the pool may sit anywhere among its siblings; moving it to the end keeps
            // the lines in list order.
            line.Transform.SetAsLastSibling();
            // Counts all types and not just this line's: 6 types make lines of 4 and 2 that share
            // the same four columns, while 3 types spread over the full width.
            line.SetPlaces(Math.Min(chestTypes.Count, UIArenaPathChestLine.Across));
            line.ClearAllChestData();
            line.SetChestLineStartIndex(number);
            line.onButtonClick = OnChestLineButtonClick;
            foreach (var (place, type) in types.Index())
                line.SetChestData(place, arenaTier.GetChestByType(type));
        }
    }

    public override void Unload() => rewardLinePrefabPool.ReleaseAll();

    public virtual string GetHeaderText() => ScriptLocalization.Get("MainView/ArenaPath/BattleRewards");

    public void OnChestLineButtonClick(int chestLineStartIndex, int chestIndex, ZarkonaChestClient chest)
    {
        // If the line or the place is no longer there, no bubble opens.
        if (rewardLinePrefabPool.GetActiveObject<UIArenaPathChestLine>(chestLineStartIndex)?.GetChestUI(chestIndex) is { } pressed)
            ItemTooltips.Open<UIZarkonaChest>(ObjectType.ZarkonaChestTooltip, pressed, bubble => bubble.Initialize(chest));
    }

    [Template(UIChestUnlockDialog.Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, _, _, title, _) = Build.Dialog<UIChestContentsDialog>(Asset, "");
        room.GetComponent<VerticalGroup>()!.Spacing = Sizes.Gap;
        (screen.headerText, screen.arenaNameText) = (title, Build.InkTitle(room, "", Letters.Heading, Sizes.DialogRoom));
        screen.rewardLinePrefabPool = Build.Pool(room, UIArenaPathChestLine.Make);
        return screen.GameObject;
    }
}
