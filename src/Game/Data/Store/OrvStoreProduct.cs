namespace Orvane.Mordrel.Market;

/// <summary>A product's price as the buyer sees it.</summary>
public sealed class OrvStoreProduct
{
    public string? productIdentifier { get; set; }
    public string? formattedPrice { get; set; }
    public string? price { get; set; }
    public string? currencySymbol { get; set; }
    public string? currencyCode { get; set; }

    public OrvStoreProduct() { }

    /// <summary>A price in US dollars, for a store that names none.</summary>
    public OrvStoreProduct(string? productIdentifier, string price)
    {
        this.productIdentifier = productIdentifier;
        this.price = price;
        formattedPrice = "$" + price;
        currencySymbol = "$";
        currencyCode = "USD";
    }
}
