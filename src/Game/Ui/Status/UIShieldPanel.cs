using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.PvP;

namespace Orvane.UI;

/// <summary>Says in the status bar for how long nobody can attack the player. Its plus leads to the store's shields.</summary>
public sealed class UIShieldPanel : UIPlayerStatusElement
{
    public UIButton? button;
    public UITimer? shieldTimeLeft;

    double nextUpdateTime_;

    public void OnPlusButtonClick() => UIOverlayManager.instance?.OpenMarketShield();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        button?.onClick.Add(OnPlusButtonClick);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        button?.onClick.Remove(OnPlusButtonClick);
    }

    protected override void OnUpdate()
    {
        if (shieldTimeLeft == null || Time.Now < nextUpdateTime_)
            return;
        nextUpdateTime_ = Time.Now + 1;
        var left = PvPManager.instance?.GetShieldTimeLeft() ?? TimeSpan.Zero;
        // Left running, the timer would write its last time over the word.
        shieldTimeLeft.Enabled = left > TimeSpan.Zero;
        if (shieldTimeLeft.Enabled)
        {
            shieldTimeLeft.SetTimeSpan(left);
            return;
        }
        shieldTimeLeft.SetDirty();
        shieldTimeLeft.timerText?.Text = (StringParamLoc)"Word/None";
    }
}
