using Orvane.Zarkona.MatchCombat;

/// <summary>A buff hears only its bearer, so a hero who watches others leaves one of these on each of them.</summary>
public abstract class WatchingBuff : PassiveBuff
{
    protected WatchingBuff() => (benignType, stackingBehavior) = (BenignType.None, StackingBehavior.AddNew);

    /// <summary>What the watcher does about it; none while the watcher is down.</summary>
    protected Deed? ByWatcher(IAbilityContext context) => this.GetCaster(context) is { } watcher && !watcher.IsDead() ? new(context, watcher) : null;
}
