using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>Where a player's achievements will be kept, once the server counts any.</summary>
public sealed class GameAchievementManager : SceneSingleton<GameAchievementManager>;
