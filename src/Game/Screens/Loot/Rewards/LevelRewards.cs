using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Fills a bar with the experience that a hero has gained, through as many levels as it is enough for.</summary>
public sealed class UIUnitXPAndLevelReward : Component
{
    public RectTransform XPBackground = null!, XPBar = null!;
    public Label XPText = null!, LevelText = null!, LevelUpText = null!;
    public float XPBarMaxTime = 1;

    /// <summary>Heroes keep no experience, so the screen tells it: how much one has within its level, the gain included.</summary>
    public Func<PlayerUnitData, int>? xpOf;

    /// <summary>What leads from a level to the next; 0 where there is none.</summary>
    public Func<int, int>? xpNeededAt;

    [NotCopied] FrameTask? displayCoroutineInstance;
    bool isActivated;

    public void Display(PlayerUnitData unit, int gainedUnitXP, Action? xpAnimComplete)
    {
        displayCoroutineInstance?.Stop();
        displayCoroutineInstance = StartTask(Fill(unit.GetLevel(), xpOf?.Invoke(unit) ?? gainedUnitXP, gainedUnitXP, xpAnimComplete));
    }

    public void ForceDisplay(PlayerUnitData unit, int gainedUnitXP)
    {
        if (displayCoroutineInstance == null)
            Display(unit, gainedUnitXP, null);
    }

    /// <summary>For the end of the clip that brings the widget in.</summary>
    public void IsActivated() => isActivated = true;

    IEnumerator Fill(int level, int xp, int gain, Action? done)
    {
        var anim = GetComponent<Animator>();
        int needed = xpNeededAt?.Invoke(level) ?? 0;
        float fill = needed > 0 ? Math.Max(0, (float)(xp - gain) / needed) : 1;
        XPText.Text = new StringParamLoc("Reward/XpGain", [gain]).ToString();
        LevelUpText.GameObject.SetActive(false);
        Show(level, fill);
        anim?.SetTrigger("Activate");
        for (isActivated = anim == null; !isActivated;)
            yield return null;
        while (needed > 0)
        {
            for (float to = Math.Min(1, (float)xp / needed); fill < to;)
            {
                yield return null;
                Show(fill = Math.Min(to, fill + Time.Delta / XPBarMaxTime));
            }
            if (xp < needed)
                break;
            (xp, needed) = (xp - needed, xpNeededAt!(++level));
            Show(level, fill = needed > 0 ? 0 : 1);
            LevelUpText.GameObject.SetActive(true);
            anim?.SetTrigger("LevelUp");
        }
        done?.Invoke();
    }

    void Show(int level, float fill)
    {
        LevelText.Text = new StringParamLoc("Reward/Level", [level]).ToString();
        Show(fill);
    }

    void Show(float fill) => XPBar.AnchorMax = XPBar.AnchorMax with { X = float.Lerp(XPBackground.AnchorMin.X, XPBackground.AnchorMax.X, fill) };
}

/// <summary>One line of what a new team level brings. It hides when its value stays the same.</summary>
public sealed class UITeamLevelDataLevelUpItem : Component
{
    /// <summary>The rise in place of the new value.</summary>
    public bool showDiff = true;

    /// <summary>The value is seconds, and the text takes minutes and seconds.</summary>
    public bool isTime;
    public UITextInt valueGainText = null!;

    public void SetLevel(int oldLevel, int newLevel, Func<int, int> getDataForLevel)
    {
        int before = getDataForLevel(oldLevel), after = getDataForLevel(newLevel), shown = showDiff ? after - before : after;
        GameObject.SetActive(before != after);
        if (!isTime)
        {
            valueGainText.value = shown;
            return;
        }
        valueGainText.SetValueCount(2);
        valueGainText.SetMultiValue(0, shown / 60);
        valueGainText.SetMultiValue(1, shown % 60);
    }
}
