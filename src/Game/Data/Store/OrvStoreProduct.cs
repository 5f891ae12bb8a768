using System.Globalization;

namespace Orvane.Mordrel.Market;

/// <summary>What the place that takes the money says of a product.</summary>
public readonly record struct StorePrice(string Text, decimal Amount, string Currency);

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

    /// <summary>A price as the store itself tells it.</summary>
    public OrvStoreProduct(string? productIdentifier, StorePrice told)
    {
        this.productIdentifier = productIdentifier;
        price = told.Amount.ToString("0.00", CultureInfo.InvariantCulture);
        formattedPrice = told.Text;
        currencySymbol = currencyCode = told.Currency;
    }
}
