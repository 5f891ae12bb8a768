namespace Orvane;

/// <summary>A failure that somebody expects and can live with, such as a missing data file or a replay that leaves its record.</summary>
public sealed class GameError(string message) : Exception(message);
