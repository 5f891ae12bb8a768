/*
 * Builds four chest slots side by side and keeps them in step. Make creates the row and, once,
 * three pools of lock buttons that the slots share. OnInitialize then gives each slot the parent
 * page and its index, and listens for the end of its countdown. When one countdown ends, the whole
 * row refreshes. Unload stops the listening and unloads the slots.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The row of places on the Battle page in which won chests wait for their locks.</summary>
public sealed class UIChestUnlockSlots : UIMainPageSubPanel, IUnloadable
{
    const int Places = 4;

    public UIChestUnlockSlot?[] slots = [];

    public static UIChestUnlockSlots Make(RectTransform place)
    {
        var row = Build.Group(place, "ChestSlots").Fill();
        // The pools are made once, outside Slot, so the four slots draw their buttons from the
        // same three pools instead of keeping twelve.
        UIObjectPool locked = Pool(UIChestUnlockButton.MakeLocked), opening = Pool(UIChestUnlockButton.MakeOpening),
            opened = Pool(UIChestUnlockButton.MakeOpened);
        return row.GameObject.AddComponent<UIChestUnlockSlots>(made => made.slots = [.. Enumerable.Range(0, Places).Select(Slot)]);

        UIObjectPool Pool(Func<Component> build) => Build.Pool(Build.Group(row, "Pool"), build);

        UIChestUnlockSlot Slot(int index)
        {
            var root = Build.Group(row, "Slot").SetSize(Sizes.Quarter, Sizes.ChestSlot).Place(Placing.Spread(index, Places, Sizes.Quarter + Sizes.Gap), 0);
            var hollow = Build.Hollow(root, Sizes.Quarter, Sizes.ChestSlot).Sewn(Tone.Dark);
            Build.Picture(hollow, Look.Chest("Chest_Wood"), 200).Place(0, 30).Tinted(Color.Hex(0x6A5AC8, 0.4f));
            Build.Note(hollow, "Chest/WinOne", maxWidth: Sizes.Quarter - 72).FromBottom(76);
            var anchor = Build.Anchor(root).Fill();
            return root.GameObject.AddComponent<UIChestUnlockSlot>(slot =>
                (slot.emptySlotBg, slot.anchorButton, slot.lockedPool, slot.openingPool, slot.openedPool) =
                (hollow.GameObject, anchor, locked, opening, opened));
        }
    }

    /// <summary>A lock that has opened lets the next one start, so all look again.</summary>
    public void OnSlotTickDownEnd(int slotIndex) => Array.ForEach(slots, static slot => slot?.Refresh());

    public void Unload()
    {
        foreach (var slot in slots)
        {
            slot?.OnTickDownEnd -= OnSlotTickDownEnd;
            slot?.Unload();
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var (i, slot) in slots.Index())
        {
            slot?.Initialize(m_parentPage!, i);
            // Taking the handler off first leaves exactly one subscription if OnInitialize runs
            // again; otherwise one countdown would refresh the row several times.
            slot?.OnTickDownEnd -= OnSlotTickDownEnd;
            slot?.OnTickDownEnd += OnSlotTickDownEnd;
        }
    }
}
