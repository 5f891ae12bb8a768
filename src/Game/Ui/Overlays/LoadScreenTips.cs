using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>Shows a logo on a loading screen and, when the wait grows long, a tip after the other in its place.</summary>
public sealed class LoadScreenTips : Component
{
    /// <param name="weight">How often it comes, compared with the others.</param>
    /// <param name="text">A term.</param>
    public readonly record struct LoadScreenTip(float weight, string text);

    public GameObject? logo;
    public Label? text;

    /// <summary>Real seconds until the first tip, and between tips.</summary>
    public float warmupTime = 1.5f, refreshTime = 5;

    public LoadScreenTip[] tips = [];

    double? m_nextTipTime;

    public void StartTips()
    {
        Enabled = true;
        m_nextTipTime ??= Time.Real + warmupTime;
    }

    public void EndTips() => (Enabled, m_nextTipTime) = (false, null);

    protected override void OnEnabled() => Show("");

    protected override void OnDisabled() => Show("");

    protected override void OnUpdate()
    {
        if (!(Time.Real >= m_nextTipTime))
            return;
        m_nextTipTime = Time.Real + refreshTime;
        Show(CommonUtil.LString(PickTip() is { Length: > 0 } tip ? tip : "Loading..."));
    }

    string? PickTip() =>
        tips.Length == 0 ? null
            : tips[Array.Exists(tips, static tip => tip.weight > 0) ? ArrayUtil.WeightedRandomSelect(tips, static tip => tip.weight) : 0].text;

    void Show(string tip)
    {
        if (text != null)
            text.Text = tip;
        if (logo != null)
            logo.SetActive(tip.Length == 0);
    }
}
