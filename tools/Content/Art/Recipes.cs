using Orvane.Content.Art.Book;
using Orvane.Content.Art.Book.Arenas;

namespace Orvane.Content.Art;

/// <summary>Every bundle that is baked from recipes.</summary>
static class Recipes
{
    public static IReadOnlyList<Recipe> All { get; } =
    [
        // The slowest first, so that no core waits for them at the end.
        Titles.Recipe, .. OldBowl.Recipes, Field.Recipe, MarketSteps.Recipe, Harbour.Recipe, Kitchens.Recipe, Laundry.Recipe,
        Roofs.Recipe, Library.Recipe, Station.Recipe, Glasshouse.Recipe, WinterFair.Recipe, ClockHill.Recipe,
        .. Kit.Recipes, .. Tiles.Recipes, .. Effects.Recipes, .. Icons.Recipes, .. Chests.Recipes, .. Things.Recipes,
        .. Shop.Recipes, .. GuildSigns.Recipes, .. Events.Recipes, .. Heroes.Recipes, .. HeroTypes.Recipes, .. Fonts.Recipes,
    ];
}
