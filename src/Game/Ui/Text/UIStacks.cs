/*
 * Shows a pair of counts through two UITextInt labels: SetStacks stores both numbers and the
 * craftable flag together, then Refresh pushes them out and picks the colour of the first.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>How many are owned and how many are needed, coloured by whether that is enough.</summary>
public sealed class UIStacks : Component
{
    public UITextInt stacksText = null!, maxStacksText = null!;
    public Color enoughColor = Color.White, notEnoughColor = new(1, 0, 0), craftableColor = new(0, 1, 0);

    bool m_isHaveCraftable;

    public int stacks { get; private set; }

    public int maxStacks { get; private set; }

    public bool IsEnoughStacks() => stacks >= maxStacks;

    public void SetStacks(int stacks, int maxStacks, bool isHaveCraftable)
    {
        (this.stacks, this.maxStacks, m_isHaveCraftable) = (stacks, maxStacks, isHaveCraftable);
        Refresh();
    }

    public void SetMaxStacksDisplay(bool isDisplayed)
    {
        maxStacksText.Enabled = isDisplayed;
        Refresh();
    }

    void Refresh()
    {
        (stacksText.value, maxStacksText.value) = (stacks, maxStacks);
        // Craftable wins over the count: 2 of 5 gets craftableColor with the flag set and
        // notEnoughColor without it.
        stacksText.color = m_isHaveCraftable ? craftableColor : IsEnoughStacks() ? enoughColor : notEnoughColor;
    }
}
