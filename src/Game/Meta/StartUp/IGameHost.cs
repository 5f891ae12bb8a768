using Orvane.Mordrel.Localize;

namespace Orvane;

/// <summary>
/// What the game asks of a program that brings its own server along. The splash shows while that starts;
/// the game itself never learns more of the server than its address.
/// </summary>
public interface IGameHost
{
    /// <summary>Ends when the server answers. Asked at every start of the game, so that what has failed is tried again.</summary>
    Task GetReady();

    /// <summary>What the player can do about a failure of <see cref="GetReady"/>.</summary>
    StringParamLoc Explain(Exception? failure);

    /// <summary>Something that the player should know before playing, each thing once; none when all is said.</summary>
    StringParamLoc? TakeNews();
}
