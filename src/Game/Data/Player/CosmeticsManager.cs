namespace Orvane.Zarkona;

/// <summary>What a player has bought to look better.</summary>
public sealed class CosmeticsManager
{
    public DateTimeOffset nameHighlightExpireAt;

    public bool IsHaveNameHighlight() => nameHighlightExpireAt >= ServerTime.Now;
}
