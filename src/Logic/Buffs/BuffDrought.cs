/*
 * Rebuilds the board's element rule whenever a drought switches on or off, from this buff's
 * element and those of the other enabled droughts on living units of both teams.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>No tiles of one element fall, for either side. The board knows one rule only, so it is made of all droughts that run.</summary>
public sealed class BuffDrought : StateBuff
{
    public TileElement element;

    public BuffDrought() : base("Drought", "dam", BenignType.None, 2)
    {
        isDispellable = false;
        buffDesKeyToName = InitBuffDesKeyNames("_X1", nameof(element));
    }

    /// <summary>
    /// The "inc" parameter carries an element here, not a number.
    /// </summary>
    protected override void ReadInc(IDictionary<string, object?>? parameters) => DictionaryUtil.ParseOptional(parameters, "inc", ref element);

    protected override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn)
    {
        var game = context.GetGame();
        // When switching off, only the others count: if two droughts of different elements run and
        // one ends, its element falls again while the other stays barred.
        var dry = (isOn ? element : TileElement.None) | GetOthers(game.TopSideTeam) | GetOthers(game.BottomSideTeam);
        if (dry == TileElement.None)
            game.ResetBoardElement?.Invoke();
        else
            game.OverrideBoardElement?.Invoke(TileElement.All & ~dry);
        return null;
    }

    TileElement GetOthers(Team team)
    {
        var dry = TileElement.None;
        foreach (var unit in team.GetAllUnits(ignoreDead: true))
            foreach (var buff in unit.buffManager.BuffList)
                if (buff is BuffDrought { isEnabled: true } other && other != this)
                    dry |= other.element;
        return dry;
    }
}
