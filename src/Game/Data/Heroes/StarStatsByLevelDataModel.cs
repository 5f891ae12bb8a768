/*
 * Binds the StarStatsByLevel table to the StaticDataModel base for static data.
 */
namespace Orvane.Zarkona;

public sealed class StarStatsByLevelDataModel : StaticDataModel<StarStatsByLevel>;
