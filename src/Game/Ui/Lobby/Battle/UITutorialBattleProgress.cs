using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>How many of the first lessons' battles have been fought.</summary>
public sealed class UITutorialBattleProgress : Component
{
    public UIFillBarMulti tutorialProgressBar = null!;

    public void Initialize(int current, int max) => tutorialProgressBar.Show(current, max, instant: true);
}
