/*
 * Keeps a hero's buff signs in step with the buffs it is told about. OnBuffAdd builds a sign,
 * picks the pool that suits its type and hands both to a pooled icon; OnBuffRemove takes the icon
 * off the list, lets it leave and has Arrange close the gap. The list holds at most one icon for a
 * uuid, and its order decides where each icon stands. Unload empties the list and both pools at
 * once, with no leaving motion.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The signs of what lies on a hero: buffs in rows at its feet, minions at its side.</summary>
public sealed class BuffIconsView : Component, IBuffIconsView
{
    const int PerRow = 4;
    const float Step = 66, MinionStep = 104;

    public UIObjectPool buffIconPool = null!, minionIconPool = null!;

    /// <summary>The oldest first. One that is leaving is no longer here, so its buff may come again at once.</summary>
    readonly List<BuffIcon> icons = [];

    public UnitView? UnitView { get; private set; }

    public void Initialize(UnitView unitView) => UnitView = unitView;

    public void OnBuffAdd(Buff? buff)
    {
        if (buff == null || GetBuffIcon(buff.uuid) != null || BuffIconSettings.Make(buff, Transform) is not { } sign)
            return;
        // The sign has to exist before the pool is chosen, because its settings carry the icon
        // type. With an unknown type or no icon to be had, the sign already hangs under this
        // Transform and must be destroyed.
        var pool = sign.iconType switch { BuffIconSettings.Plain => buffIconPool, BuffIconSettings.Minion => minionIconPool, _ => null };
        if (pool?.Get<BuffIcon>() is not { } icon)
        {
            sign.GameObject.Destroy();
            return;
        }
        icons.Add(icon);
        icon.Initialize(this, buff, sign.GameObject);
    }

    public void OnBuffRemove(Buff? buffToRemove)
    {
        if (buffToRemove == null || GetBuffIcon(buffToRemove.uuid) is not { } icon)
            return;
        icons.Remove(icon);
        icon.Remove();
        Arrange();
    }

    public void OnBuffRemove(IEnumerable<Buff?> buffsToRemove)
    {
        foreach (var buff in buffsToRemove)
            OnBuffRemove(buff);
    }

    public BuffIcon? GetBuffIcon(uint buffUUID) => icons.Find(icon => icon.Buff?.uuid == buffUUID);

    /// <summary>
    /// Searches the pool and not the list, so a minion already taken off the list can still be
    /// found while its icon is active and keeps its Buff. Without a match the result is the zero
    /// vector.
    /// </summary>
    public Vector3 GetMinionIconPosition(uint minionId) =>
        minionIconPool.GetActiveObjects<BuffIcon>().FirstOrDefault(icon => icon?.Buff?.uuid == minionId)?.container.Position ?? default;

    public void ModifyMinionHealth(uint buffUUID, int delta) => (GetBuffIcon(buffUUID) as BuffMinionIcon)?.ModifyHealth(delta);

    public void Unload()
    {
        UnitView = null;
        icons.Clear();
        buffIconPool.ReleaseAll();
        minionIconPool.ReleaseAll();
    }

    /// <summary>Those that are seen close up.</summary>
    internal void Arrange()
    {
        int count = icons.Count(icon => icon.IsShown && icon is not BuffMinionIcon), buffs = 0, minions = 0;
        foreach (var icon in icons.Where(icon => icon.IsShown))
            if (icon is BuffMinionIcon)
                icon.GoTo(new(minions % 2 == 0 ? 118 : -118, 96 + minions++ / 2 * MinionStep));
            else
            {
                // With 6 shown buffs, row 0 gets min(4, 6) = 4 and row 1 gets min(4, 6 - 4) = 2,
                // so a short last row is spread by its own count.
                int row = buffs / PerRow, inRow = Math.Min(PerRow, count - row * PerRow);
                icon.GoTo(new(Kit.Placing.Spread(buffs++ % PerRow, inRow, Step) + 12, row * Step));
            }
    }
}
