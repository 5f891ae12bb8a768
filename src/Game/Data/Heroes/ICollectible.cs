namespace Orvane.Zarkona;

/// <summary>One collected thing that a player owns.</summary>
public interface ICollectible
{
    Type GetTemplateType();
    string GetTemplateId();
    string GetName();
    int GetCount();
    ICollectibleTemplate? GetTemplateData();
    int GetStacks();
    LootData.Chest? GetSellPrice();
    bool IsSameAs(ICollectible? other);
}
