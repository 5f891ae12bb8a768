using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;

namespace Orvane.UI;

/// <summary>Words with dots after them that come one by one, also while the game's clock stands still.</summary>
public sealed class UILoadingText : Component
{
    public Label? text;
    public StringParamLoc defaultText;
    public int dotCount = 3;

    /// <summary>Seconds from one dot to the next.</summary>
    public float transitionTime = 1;

    string? m_displayText;
    int dots;
    double steppedAt;

    /// <summary>From the next dot on.</summary>
    public void SetText(string words) => m_displayText = words;

    protected override void OnEnabled() => Show(0);

    protected override void OnUpdate()
    {
        if (Time.Real - steppedAt >= transitionTime)
            Show(dots < dotCount ? dots + 1 : 0);
    }

    void Show(int count)
    {
        (dots, steppedAt) = (count, Time.Real);
        text?.Text = (m_displayText ?? defaultText.ToString()) + new string('.', count);
    }
}
