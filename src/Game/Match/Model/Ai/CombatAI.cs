using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The computer player: casts a skill when its credit allows, else swaps two tiles. Every choice is a weighted draw from its own
/// stream, and the validator repeats them, so the number and order of the draws are fixed.
/// </summary>
public sealed partial class CombatAI : ICombatAI
{
    /// <summary>Marks the actions that a computer player made up; recorded ones count from 1.</summary>
    const uint OwnActionId = uint.MaxValue;

    static readonly Fix64 tenPercent = Fix64Util.Percent(10);

    readonly List<ITutorialRestriction> restrictions = [];
    readonly List<Fix64> weights = [];
    MatchCombatGame combatGame = null!;
    MatchBoardManager matchBoardManager = null!;
    MatchCombatGame.TeamSide mySide;
    RandomUtil.Generator random = null!;
    Fix64 spellCastCreditCost, spellCreditPerTurn, maxSpellCredit, percentRandomness, swapExponent;
    int lastSpellCreditTurn = -1;

    /// <summary>Grows each turn and pays for skills, which paces weak opponents.</summary>
    public Fix64 spellCredit { get; private set; }

    public void Init(RandomUtil.Generator rng, uint mmr, int matchAcc, MatchCombatGame combatGame, MatchBoardManager matchBoardManager,
        MatchCombatGame.TeamSide PlayerSide)
    {
        random = rng;
        this.combatGame = combatGame;
        this.matchBoardManager = matchBoardManager;
        mySide = PlayerSide;
        swapExponent = Fix64Util.Percent(matchAcc);

        var settings = CombatAISettingsData.GetSettings();
        var rating = (Fix64)(int)Math.Min(mmr, int.MaxValue);
        spellCastCreditCost = settings.spellCastCreditCost;
        spellCreditPerTurn = Fix64Util.LinearInterpolatePoints(settings.spellCreditPerTurn, rating, clamp: true);
        maxSpellCredit = Fix64Util.LinearInterpolatePoints(settings.maxSpellCredit, rating, clamp: true);
        percentRandomness = Fix64Util.LinearInterpolatePoints(settings.percentRandomness, rating, clamp: true);
    }

    public PlayerAction? GetNextAction()
    {
        if (lastSpellCreditTurn != combatGame.turnNum)
        {
            lastSpellCreditTurn = combatGame.turnNum;
            AddSpellCredit(spellCreditPerTurn);
        }
        if (spellCredit > spellCastCreditCost && GetUnitSpellToCast() is { } caster)
        {
            int targetId = GetUnitSpellTarget(caster)?.unitCombatId ?? 0;
            return new PlayerActionUseSkill(mySide, caster.unitCombatId, targetId, targetId,
                random.numRolls, matchBoardManager.randomGenerator.numRolls, combatGame.RandomGenerator.numRolls, OwnActionId);
        }
        if (!GetTileSwapPosition(out var from, out var to))
            return null;
        return new PlayerActionSwapTile(mySide, from, to,
            random.numRolls, matchBoardManager.randomGenerator.numRolls, combatGame.RandomGenerator.numRolls, OwnActionId);
    }

    public void OnCompleteAction(PlayerAction? action)
    {
        if (action is PlayerActionUseSkill)
            AddSpellCredit(-spellCastCreditCost);
    }

    void AddSpellCredit(Fix64 change) => spellCredit = Fix64Util.Clamp(spellCredit + change, 0, maxSpellCredit);

    public void ApplyTutorialRestriction(ITutorialRestriction restriction) => restrictions.Add(restriction);

    public void RemoveTutorialRestriction(ITutorialRestriction restriction) => restrictions.Remove(restriction);

    /// <summary>Makes the computer cast as soon as it can.</summary>
    public void TutorialForceSpellCreditFull() => spellCredit = 100000;

    /// <summary>Whether a person would weigh the tile: a hero of its element that may still strike somebody of a related one.</summary>
    public bool IsCanHoldTile(VecInt2 pos)
    {
        var element = matchBoardManager.GetBoardTileInfo(pos).element;
        bool isMine = false, isRelated = false;
        foreach (var unit in combatGame.GetTeam(mySide).GetHeroes(ignoreDead: false))
        {
            isMine |= unit.element == element;
            isRelated |= !unit.IsDead() && (element.IsStrongAgainst(unit.element) || element.IsWeakAgainst(unit.element));
        }
        return isMine && isRelated;
    }

    /// <summary>The index that a draw picks among the weights, -1 for none. Weights of 0 are never picked; no draw when all are.</summary>
    int ChooseByWeight(out Fix64 draw, out Fix64 total)
    {
        total = Fix64.Zero;
        foreach (var weight in weights)
            total += weight;
        draw = Fix64Util.Range(random, 0, total);
        var rest = draw;
        for (int i = 0; i < weights.Count; i++)
        {
            if (weights[i] <= 0)
                continue;
            rest -= weights[i];
            if (rest <= 0)
                return i;
        }
        return -1;
    }

    /// <summary>Blurs a score with chance: the weaker the opponent, the more. Two draws.</summary>
    Fix64 Blur(Fix64 score, out Fix64 chance)
    {
        chance = Fix64Util.Range(random, tenPercent, Fix64.One);
        return percentRandomness * chance + (Fix64.One - percentRandomness) * score;
    }

    static Fix64 Share(int part, int whole) => whole == 0 ? Fix64.Zero : Fix64Util.Ratio(part, whole);
}
