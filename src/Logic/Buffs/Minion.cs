using Orvane;

/// <summary>A small companion who stands between the blow and the hero. The kinds differ only in their looks.</summary>
public abstract class Minion : BuffMinion
{
    protected Minion(string icon) => (minionType, iconPrefab) = (icon, new OrvAssetPrefab(IconBundle, icon));
}

public sealed class MinionBee() : Minion("bee");

public sealed class MinionDuck() : Minion("plastic-duck");

public sealed class MinionMoth() : Minion("butterfly");

public sealed class MinionSoldier() : Minion("guards");
