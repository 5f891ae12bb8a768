using Orvane;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>
/// A relic lies on every hero of a team, and each copy looks after its own bearer. Its id, its group and its terms are the name of its class.
/// </summary>
public abstract class Relic : BuffRelic
{
    readonly string icon;
    readonly object?[] numbers;
    int lastTurn;

    /// <param name="numbers">What the description's {0}, {1} and so on stand for.</param>
    protected Relic(string icon, params object?[] numbers)
    {
        (this.icon, this.numbers) = (icon, numbers);
        isRelic = true;
        buffGroup = GetRelicId();
        buffName = GetRelicName();
        buffDescription = GetRelicDescription();
    }

    public sealed override string GetRelicId() => GetType().Name;

    public sealed override StringParamLoc GetRelicName() => "DraftRelic/" + GetRelicId();

    public sealed override StringParamLoc GetRelicDescription() => new($"DraftRelic/{GetRelicId()}Des", numbers);

    public sealed override OrvAssetPrefab GetRelicIcon() => new(IconBundle, icon);

    public sealed override CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff buffInstance)
    {
        if (buffInstance == this)
            this.TakeRank(context);
        return null;
    }

    protected bool IsIn(IAbilityContext context, int row) => context.GetGame().GetTeamByUnitCombatId(ownerId)?.FindUnit(ownerId)?.row == row;

    /// <summary>What happens once for the whole team is left to the first who stands.</summary>
    protected Deed? ByFirst(IAbilityContext context) => this.ByBearer(context) is { } deed && deed.Allies.Everybody()[0] == deed.Doer ? deed : null;

    /// <summary>
    /// For the start of the team's nth turn, twice its nth and so on. The copy that is asked first does it for all:
    /// who stands first can change before the others are asked.
    /// </summary>
    protected Deed? OnceEvery(IAbilityContext context, int nth)
    {
        int turn = context.GetGame().turnNum;
        if ((turn + 1) / 2 % nth != 0 || lastTurn == turn || this.ByBearer(context) is not { } deed)
            return null;
        foreach (var copy in Copies(context))
            copy.lastTurn = turn;
        return deed;
    }

    /// <summary>This relic on each hero of the team, the fallen too.</summary>
    protected IEnumerable<Relic> Copies(IAbilityContext context) => context.GetGame().GetTeamByUnitCombatId(ownerId)!.GetAllUnits(ignoreDead: false)
        .Select(ally => ally.buffManager.GetBuff(GetType(), isSubclassOk: false)).OfType<Relic>();

    /// <summary>Shows the relic over the doer, so that players can tell where the deed came from.</summary>
    protected CombatEffect? Announce(IAbilityContext context, Deed? deed) => deed != null && context.GetView().IsWatched
        ? Fx.Control.Parallel(Sight.Relic.At(new UnitPositionContext(deed.Doer), deed.Doer.element, isHeard: false, new VfxDataRelicInfo(this)), deed.Shown)
        : deed?.Shown;
}
