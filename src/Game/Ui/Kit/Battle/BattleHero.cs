using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// A hero in battle and all that hangs on one: figure, life, mana, level, element, buffs, and the places where
/// numbers and effects appear. It shows what it is told and decides nothing.
/// </summary>
public sealed class BattleHero : Component
{
    /// <summary>The figure. Teams hang these into a layer of their own, so that neighbours overlap rightly.</summary>
    public RectTransform Picture { get; set; } = null!;

    /// <summary>Shadow and lights below the figure, which may lie below all neighbours too.</summary>
    public RectTransform Ground { get; set; } = null!;

    public Image Figure { get; set; } = null!;

    /// <summary>Floats "TeamSide" (0 top, 1 bottom); bool "IsStealth"; triggers "OnAbilityCast", "OnHitStart", "OnHitEnd", "Attack", "Death", "Revive".</summary>
    public Animator Motion { get; set; } = null!;

    /// <summary>Light around a hero whose skill is ready.</summary>
    public CanvasGroup Ready { get; set; } = null!;

    public Image ReadyGlow { get; set; } = null!;

    public CanvasGroup Reticle { get; set; } = null!;

    public Image Gem { get; set; } = null!;

    public UITextInt Level { get; set; } = null!;

    public LifeBar Life { get; set; } = null!;

    public UIFillBarMulti Mana { get; set; } = null!;

    public Image BarFrame { get; set; } = null!;

    public RectTransform Buffs { get; set; } = null!;

    public RectTransform NumberPlace { get; set; } = null!;

    public RectTransform WordPlace { get; set; } = null!;

    public RectTransform EffectFront { get; set; } = null!;

    public RectTransform EffectBack { get; set; } = null!;

    public TileElement Element { get; private set; }

    /// <param name="art">As in "Hero_Triton".</param>
    public void Show(string art, TileElement element, int level, MatchCombatGame.TeamSide side)
    {
        Element = element;
        Figure.Show(Look.Hero(art, "1"));
        Gem.Sprite = Elements.Picture("Element", element);
        ReadyGlow.Color = Elements.ColorOf(element);
        Level.value = level;
        bool isOwn = side == MatchCombatGame.TeamSide.BottomSide;
        Life.Bar.SetFillSprite(0, Look.Piece(isOwn ? "Bar_Green" : "Bar_Red"));
        Motion.SetFloat("TeamSide", isOwn ? 1 : 0);
    }

    /// <summary>Adds the sign of a buff to the row above the bars.</summary>
    public void AddBuff(string icon, bool isGood)
    {
        const float size = 64;
        var plate = Build.Picture(Buffs, Look.Buff(isGood ? "Plate_Good" : "Plate_Bad"), size, size);
        plate.BorderScale = 0.5f;
        Build.Picture(plate, Look.Buff(icon), size * 0.78f);
        plate.Arriving(from: 0.4f);
        for (int i = 0; i < Buffs.Children.Count; i++)
            ((RectTransform)Buffs.Children[i]).Place((i - (Buffs.Children.Count - 1) / 2f) * (size + 4), 0);
    }
}
