using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>A hero's life with its shield behind it, a mark for every 250 points, and a trail that shows what was just lost.</summary>
public sealed class UnitViewLifeBar : Component
{
    const int LifeSegment = 0, ShieldSegment = 1;

    public UIFillBarMulti lifeBar = null!;
    public UIFillBarMultiDelay? lifeDangerDelayBar;
    public OrvAssetSpriteRenderer? lifeBarSpriteRender;
    public OrvAssetSprite? lifeBarSpritePlayer, lifeBarSpriteEnemy;
    public float divisionSize = 250;

    /// <summary>Reaches as far as whole divisions do.</summary>
    public Slider divisionSlider = null!;

    public UIObjectPool divisionPool = null!;
    public UITextInt? lifeText;

    // Sums of all that was told, never cut off: changes may be shown in another order than they happened, and still add up.
    int life, lifeMax, shield;

    public int Life => Math.Clamp(life, 0, lifeMax);

    public int LifeMax => lifeMax;

    public int Shield => Math.Max(shield, 0);

    public bool IsNearlyDown => Life > 0 && Life < lifeMax / 4;

    public void Initialize(UnitView unitView, MatchCombatGame.TeamSide teamSide, Unit unit)
    {
        bool isOwn = teamSide == MatchCombatGame.TeamSide.BottomSide;
        lifeBar.SetFillSprite(LifeSegment, Look.Piece(isOwn ? "Bar_Green" : "Bar_Red"));
        lifeBarSpriteRender?.SetAndUpdateSprite(isOwn ? lifeBarSpritePlayer : lifeBarSpriteEnemy);
        SetShield(unit.life, unit.lifeMax, unit.shield, instant: true);
        lifeDangerDelayBar?.CatchUp();
        Divide();
    }

    public void Unload()
    {
        lifeBarSpriteRender?.Unload();
        divisionPool.ReleaseAll();
    }

    public void TakeHit(int damage)
    {
        life -= damage;
        Show(instant: true);
    }

    public void TakeHeal(int healAmt)
    {
        life += healAmt;
        Show(instant: false);
    }

    public void ModifyMaxHP(int newMaxHP, int curHP)
    {
        SetShield(Math.Clamp(curHP, 0, newMaxHP), newMaxHP, shield, instant: true);
        Divide();
    }

    public void ModifyShield(int shieldDelta) => SetShield(life, lifeMax, shield + shieldDelta, instant: false);

    public void SetShield(int currLife, int currLifeMax, int shield, bool instant)
    {
        (life, lifeMax, this.shield) = (currLife, currLifeMax, shield);
        Show(instant);
    }

    /// <summary>The whole length stands for the most life, or for life and shield where they are more.</summary>
    void Show(bool instant)
    {
        float length = lifeBar.totalMaxValue;
        lifeBar.updateOnValueChange = false;
        lifeBar.UpdateMaxValue(LifeSegment, lifeMax);
        lifeBar.UpdateMaxValue(ShieldSegment, Math.Max(1, Life + Shield - lifeMax));
        lifeBar.UpdateValue(LifeSegment, Life);
        lifeBar.UpdateValue(ShieldSegment, Shield);
        lifeBar.UpdateUI(instant);
        if (lifeBar.totalMaxValue != length)
            lifeDangerDelayBar?.Stretch(length / lifeBar.totalMaxValue);
        lifeText?.value = Life;
    }

    void Divide()
    {
        int count = (int)(lifeMax / divisionSize);
        divisionSlider.Value = lifeMax > 0 ? count * divisionSize / lifeMax : 0;
        divisionPool.ReleaseAll();
        for (int i = 1; i <= count; i++)
            divisionPool.Get<RectTransform>()?.Pin((float)i / count, 0, 0, 10);
    }
}
