using Orvane.Content.Art.Book;
using Orvane.Content.Art.Book.Arenas;

namespace Orvane.Content.Art;

/// <summary>Every bundle that is baked from recipes.</summary>
static class Recipes
{
    public static IReadOnlyList<Recipe> All { get; } = [.. Tiles.Recipes, .. Kit.Recipes, .. Effects.Recipes, .. Fonts.Recipes, .. Heroes.Recipes, .. Icons.Recipes, .. Chests.Recipes, .. Things.Recipes, .. Shop.Recipes, .. GuildSigns.Recipes, Field.Recipe, MarketSteps.Recipe, Harbour.Recipe, Kitchens.Recipe, Laundry.Recipe, Roofs.Recipe, Library.Recipe, Station.Recipe, Glasshouse.Recipe, WinterFair.Recipe, ClockHill.Recipe, .. OldBowl.Recipes, Titles.Recipe, .. Events.Recipes];
}
