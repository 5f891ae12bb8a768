using System.Collections;
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View.Effects;

namespace Orvane.Zarkona.View;

/// <summary>The matched tiles of one pass fly along their columns at the other team. It is over when the last has arrived.</summary>
public sealed class GameViewEventTileAttack : GameViewEvent<GameEventTileAttack>
{
    /// <summary>A major scale: each link of a chain rings one step higher.</summary>
    public static readonly float[] SCALE_PITCH = [1, 1.125f, 1.265625f, 1.3333334f, 1.5f, 1.6875f, 1.8984375f];

    /// <summary>The link that has a sound of its own.</summary>
    const int GreatChain = 5;

    public static float PitchOf(int comboCount) =>
        comboCount < 2 ? 1 : SCALE_PITCH[(comboCount - 1) % SCALE_PITCH.Length] * ((comboCount - 1) / SCALE_PITCH.Length + 1);

    protected override IEnumerator Play(MatchCombatGameView view, GameEventTileAttack result)
    {
        if (result.comboCount > 1)
            view.ShowComboCount(result.comboCount);
        AudioManagerMeta.Switch(BoardSounds.Match, result.highestMatchCount switch { <= 3 => "Match3", 4 => "Match4", _ => "Match5" });
        AudioManagerMeta.SetParam(BoardSounds.Match, BoardSounds.ComboPercent, PitchOf(result.comboCount));
        BoardSounds.Play(BoardSounds.Match);
        if (result.comboCount == GreatChain)
            BoardSounds.Play(BoardSounds.Combo);
        var attackers = result.targetTeam == MatchCombatGame.TeamSide.TopSide ? view.bottomTeamView : view.topTeamView;
        foreach (var element in result.attacks.Select(static attack => attack.element).Distinct())
            attackers.PlayAttack(element);

        foreach (var flight in result.attacks.ConvertAll(attack => view.StartTask(Fly(view, result.targetTeam, attack))))
            yield return flight;
    }

    /// <summary>The blow is shown even without a projectile, or the bars would be wrong for the rest of the battle.</summary>
    static IEnumerator Fly(MatchCombatGameView view, MatchCombatGame.TeamSide targetTeam, GameEventTileAttack.AttackData attack)
    {
        if (Take(view.GetVfxFactory(), attack.tileId) is { } projectile)
        {
            bool hasHit = false;
            var place = view.GetTilePosition?.Invoke(attack.tile) ?? default;
            var start = new Vector2(place.X, place.Y);
            projectile.Transform.SetAsFirstSibling();
            projectile.Initialize(start, start with { Y = view.GetRowPosition(targetTeam, attack.targetRow) }, () => hasHit = true);
            projectile.SetMaxSpeedDistance(Math.Abs(view.GetRowPosition(targetTeam, 0) - start.Y));
            projectile.SetElement(attack.element);
            yield return Wait.Until(() => hasHit || !projectile.IsActiveAndEnabled);
        }
        if (attack.attackEffect is not { } effect)
            yield break;
        BoardSounds.PrepareHit(targetTeam == MatchCombatGame.TeamSide.BottomSide, attack.element, attack.targetElement, attack.damageFlags);
        view.StartTask(effect.Play(view));
    }

    /// <summary>The one that the board left in the tile's place. A skill may name a tile twice, and then it is gone already.</summary>
    static ProjectileTile? Take(IVfxFactory? factory, int tileId)
    {
        const string pool = ViewEventBoardResolveMatchGroup.ProjectilePool;
        var waiting = factory?.GetOrCreate(pool, ViewEventBoardResolveMatchGroup.KeyOf(tileId));
        waiting?.GetComponent<VfxId>()?.id = null;
        return waiting?.GetComponent<ProjectileTile>();
    }
}
