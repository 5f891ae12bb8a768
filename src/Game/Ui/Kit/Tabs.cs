/*
 * Add collects the tabs in order, and Choose repaints the whole row so that the one at Current
 * stands out, then raises Chosen unless told to keep quiet.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>Several pages behind one row of names. The chosen tab stands out and jumps a little.</summary>
public sealed class Tabs : Component
{
    readonly List<(Image Face, Label Name)> tabs = [];

    public event Action<int>? Chosen;

    public int Current { get; private set; } = -1;

    public void Choose(int index, bool tell = true)
    {
        // A second choice of the same tab changes nothing and raises no event.
        if (index == Current)
            return;
        Current = index;
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].Face.Sprite = Look.Piece(i == index ? "Tab_On" : "Tab_Off");
            tabs[i].Name.Color = i == index ? Color.White : Look.Pale.WithAlpha(0.75f);
        }
        if (!tell)
            return;
        tabs[index].Face.Transform.SetAsLastSibling();
        Chosen?.Invoke(index);
    }

    /// <summary>
    /// It paints nothing: a tab keeps the look it came with until Choose next changes the index.
    /// </summary>
    internal void Add(Image face, Label name) => tabs.Add((face, name));
}
