/*
 * Keeps the ten heroes of the mock battle: who is hit, how mana fills, and how damage, healing,
 * falling and reviving play out. The methods work on indexes into one flat list, 0 to 4 for the
 * top team and 5 to 9 for the bottom, and mana, fallenAt and isFlinching share those indexes.
 * Matched tiles charge mana through Charge, FindReady picks a full hero, and Cast spends the skill
 * through Hurt or Heal. A hero that falls in Hurt is stamped in fallenAt and stands up again
 * through Revive.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>What happens to the heroes.</summary>
sealed partial class MockBattle
{
    // The columns that a hero in front stands before, and those that reach the back row past them.
    static readonly int[] frontOf = [-1, 3, 3, 3, 4, 4, 4, -1], backOf = [0, 0, 0, 1, 1, 2, 2, 2];

    /// <summary>Numbers that follow each other jump to different sides.</summary>
    static readonly (float X, float Y)[] scatter = [(-85, -20), (100, 0), (-70, 85), (110, 105), (-95, 185), (85, 205)];

    int numbersShown;

    /// <summary>1 when the first is strong against the second, -1 when it is weak.</summary>
    static int AdvantageOf(TileElement attacker, TileElement target) => (attacker, target) switch
    {
        (TileElement.Red, TileElement.Green) or (TileElement.Green, TileElement.Blue) or (TileElement.Blue, TileElement.Red)
            or (TileElement.Yellow, TileElement.Purple) or (TileElement.Purple, TileElement.Yellow) => 1,
        (TileElement.Green, TileElement.Red) or (TileElement.Blue, TileElement.Green) or (TileElement.Red, TileElement.Blue)
            or (TileElement.Yellow, TileElement.Yellow) or (TileElement.Purple, TileElement.Purple) => -1,
        _ => 0,
    };

    int FirstOf(bool isBottom) => isBottom ? 5 : 0;

    bool IsStanding(int index) => Heroes[index].Life.Life > 0;

    /// <summary>
    /// Looks for a target on the side that is not playing: the front hero of the column, then the
    /// back one, then the first still standing. In the lower side's turn, column 4 tries hero 4,
    /// then hero 1, then 0 to 4. Columns 0 and 7 hold -1 in frontOf and go straight to the back
    /// row. Null means that the whole team is down.
    /// </summary>
    Kit.BattleHero? FindTarget(int column)
    {
        int first = FirstOf(!isBottomTurn);
        if (frontOf[column] >= 0 && IsStanding(first + frontOf[column]))
            return Heroes[first + frontOf[column]];
        if (IsStanding(first + backOf[column]))
            return Heroes[first + backOf[column]];
        for (int i = 0; i < 5; i++)
            if (IsStanding(first + i))
                return Heroes[first + i];
        return null;
    }

    /// <summary>A matched tile fills its friends' mana and makes them strike.</summary>
    void Charge(TileElement element)
    {
        int first = FirstOf(isBottomTurn);
        for (int i = first; i < first + 5; i++)
            if (Heroes[i].Element == element && IsStanding(i))
            {
                // Mana beyond the full nine is cut off by SetMana, so a hero that waits for its
                // skill can still be charged.
                SetMana(i, mana[i] + 1);
                Heroes[i].Motion.SetTrigger("Attack");
            }
    }

    void SetMana(int index, int value)
    {
        mana[index] = Math.Clamp(value, 0, MostMana);
        Heroes[index].Mana.Show(mana[index], MostMana);
    }

    int FindReady()
    {
        // The lowest index wins when several are full; the others keep their mana for a later
        // turn.
        int first = FirstOf(isBottomTurn);
        for (int i = first; i < first + 5; i++)
            if (mana[i] >= MostMana && IsStanding(i))
                return i;
        return -1;
    }

    void Hurt(int index, int damage, int advantage)
    {
        var hero = Heroes[index];
        // A hero can fall while other flights are still on their way to it. Leaving here keeps its
        // death from being played and stamped twice.
        if (!IsStanding(index))
            return;
        hero.Life.Life -= damage;
        hero.Motion.SetTrigger("OnHitStart");
        // The next OnUpdate sees this flag, sends OnHitEnd and clears it.
        isFlinching[index] = true;
        var numbers = advantage > 0 ? Sparks.Strong : advantage < 0 ? Sparks.Weak : Sparks.Normal;
        var place = hero.NumberPlace.Position;
        var (x, y) = scatter[numbersShown++ % scatter.Length];
        numbers.Next().Show(place.X + x, place.Y + y, damage);
        if (hero.Life.Life > 0)
            return;
        // Starts the six seconds after which OnUpdate calls Revive.
        fallenAt[index] = Time.Now;
        SetMana(index, 0);
        hero.Motion.SetTrigger("Death");
        Sparks.Death.Next().PlayAt(hero.EffectFront.Position.X, hero.EffectFront.Position.Y);
        Shaker.Shake(0.8f);
    }

    void Heal(int index, int amount)
    {
        var hero = Heroes[index];
        hero.Life.Life += amount;
        Sparks.Heal.Next().PlayAt(hero.EffectFront.Position.X, hero.EffectFront.Position.Y);
        Sparks.Healing.Next().Show(hero.NumberPlace.Position.X, hero.NumberPlace.Position.Y, amount);
    }

    /// <summary>Green heroes mend their team; the others strike everybody on the other side.</summary>
    void Cast(int caster)
    {
        bool heals = Heroes[caster].Element == TileElement.Green;
        // Healing goes to the caster's own team, a strike to the other one.
        int first = FirstOf(heals ? isBottomTurn : !isBottomTurn);
        for (int i = first; i < first + 5; i++)
        {
            if (!IsStanding(i))
                continue;
            if (heals)
            {
                Heal(i, RandomSource.Shared.Range(140, 220));
                continue;
            }
            var place = Heroes[i].EffectFront.Position;
            Sparks.HitSplash.Next(Heroes[caster].Element).PlayAt(place.X, place.Y);
            // The 1 only picks the look of the number; unlike in Strike, it does not raise the
            // damage.
            Hurt(i, RandomSource.Shared.Range(150, 260), 1);
        }
        if (!heals)
            Shaker.Shake(1.3f);
    }

    void Revive(int index)
    {
        // Zero means "not fallen". Without this OnUpdate would revive the hero again in every
        // frame.
        fallenAt[index] = 0;
        Heroes[index].Motion.SetTrigger("Revive");
        Heal(index, Heroes[index].Life.Most);
    }
}
