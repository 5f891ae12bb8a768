using Orvane.Zarkona;

namespace Orvane.Loot;

/// <summary>Something that was granted, and what it turned into when it was opened.</summary>
public sealed class LootReport
{
    public LootData.Chest? originalChest;
    public LootData.Chest[]? lootsGranted;

    public bool IsLootsTransformed() => lootsGranted is { Length: > 0 };
}
