/*
 * Shows up to four chests side by side and reports a press together with the line's own number.
 * Make builds the cells and OnCreated wires their buttons; after that the owner sets the places,
 * clears the line, gives it a number and fills it through SetChestData. Unload drops the owner's
 * handler and the chests, so both must be given again before the line is reused.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>A line of chests with their names, which tells its owner of the one that is pressed.</summary>
public sealed class UIArenaPathChestLine : Component, IUnloadable
{
    public delegate void ButtonClickDelegate(int chestLineStartIndex, int chestIndex, ZarkonaChestClient chest);

    public const int Across = 4;

    public UIZarkonaChest[] chests = [];
    public ButtonClickDelegate? onButtonClick;
    int startIndex_;

    public void ClearAllChestData() => Array.ForEach(chests, static chest => chest.GameObject.SetActive(false));

    public void SetChestLineStartIndex(int startIndex) => startIndex_ = startIndex;

    /// <summary>No chest leaves a gap.</summary>
    public void SetChestData(int chestIndex, ZarkonaChestClient? chest)
    {
        GetChestUI(chestIndex)?.GameObject.SetActive(chest != null);
        // Runs for null as well, which makes the cell's parts let go of their last chest. An index
        // outside the line finds no widget and does nothing.
        GetChestUI(chestIndex)?.Initialize(chest);
    }

    /// <summary>Shares the line's width among its first places.</summary>
    public void SetPlaces(int count)
    {
        // A step is a cell and a gap, and the extra gap makes up for the one missing after the
        // last cell. With a room of 1000, a gap of 20 and 3 places, a step is 340 and a cell 320:
        // 3 × 320 + 2 × 20 = 1000. The count must be at least 1.
        float step = (Sizes.DialogRoom + Sizes.DenseGap) / count;
        foreach (var (index, cell) in chests.Index())
            cell.Size(step - Sizes.DenseGap, Sizes.TaskRow).Place(Placing.Spread(index, count, step), 0);
    }

    public UIZarkonaChest? GetChestUI(int chestIndex) => chests.ElementAtOrDefault(chestIndex);

    public void Unload()
    {
        onButtonClick = null;
        Array.ForEach(chests, static chest => chest.Unload());
    }

    protected override void OnCreated()
    {
        // Number and chest are read at the press, so a reused line reports what it shows now. The
        // "!" rests on cells without a chest being switched off.
        foreach (var (index, widget) in chests.Index())
            widget.GetComponent<UIButton>()?.onClick.Add(() => onButtonClick?.Invoke(startIndex_, index, widget.Chest!));
    }

    internal static UIArenaPathChestLine Make()
    {
        const float step = (Sizes.DialogRoom + Sizes.DenseGap) / Across, width = step - Sizes.DenseGap;
        var line = GameObject.WithRect("Line").Rect.SetSize(Sizes.DialogRoom, Sizes.TaskRow);
        return line.GameObject.AddComponent<UIArenaPathChestLine>(made => made.chests = [.. Enumerable.Range(0, Across).Select(Cell)]);

        UIZarkonaChest Cell(int index)
        {
            var cell = Build.Panel(line, Tone.Purple, width, Sizes.TaskRow).Place(Placing.Spread(index, Across, step), 0).Pressable();
            ChestTemplates.Icon(cell, 200).Place(0, 38);
            // Long names take two lines before they shrink; at this size no English one is long.
            cell.GameObject.AddComponent<UIZKChestNameText>().text = Build.Title(cell, "", 36).Size(width - Sizes.Gap, 96).FromBottom(58);
            return ChestTemplates.Gather(cell);
        }
    }
}
