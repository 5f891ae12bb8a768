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

    protected bool IsIn(IAbilityContext context, int row) => context.GetGame().GetTeamByUnitCombatId(ownerId)?.FindUnit(ownerId)?.row == row;

    /// <summary>What happens once for the whole team is left to the first who stands.</summary>
    protected Deed? ByFirst(IAbilityContext context) => this.ByBearer(context) is { } deed && deed.Allies.Everybody()[0] == deed.Doer ? deed : null;

    /// <summary>For the start of a turn: whether it is the team's nth, twice its nth and so on.</summary>
    protected static bool IsEvery(IAbilityContext context, int nth) => (context.GetGame().turnNum + 1) / 2 % nth == 0;

    /// <summary>Shows the relic over the doer, so that players can tell where the deed came from.</summary>
    protected CombatEffect? Announce(IAbilityContext context, Deed? deed) => deed != null && context.GetView().IsWatched
        ? Fx.Control.Parallel(Sight.Relic.At(new UnitPositionContext(deed.Doer), deed.Doer.element, isHeard: false, new VfxDataRelicInfo(this)), deed.Shown)
        : deed?.Shown;
}
