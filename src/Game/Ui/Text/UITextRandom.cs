using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;

namespace Orvane;

/// <summary>Says any one of its terms, anew each time it is switched on.</summary>
public sealed class UITextRandom : Component
{
    public Label? text;
    public StringParamLoc[] textPool = [];

    public void UpdateRandomText()
    {
        if (textPool.Length > 0)
            text?.Text = textPool[RandomSource.Shared.Range(0, textPool.Length)];
    }

    protected override void OnEnabled() => UpdateRandomText();
}
