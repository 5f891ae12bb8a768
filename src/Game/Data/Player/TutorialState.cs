namespace Orvane.Zarkona;

/// <summary>How far a player has come with the lessons. Only the server changes it.</summary>
public sealed class TutorialState
{
    /// <summary>The lessons that run now; none once the basics are done.</summary>
    public string? chain;
    public string? chainState;
    /// <summary>The seasons whose event was explained.</summary>
    public int[]? challenge;
    public string[]? done;

    public bool IsBasicTutorialDone() => string.IsNullOrEmpty(chain);
    public bool IsBeforeBattle() => chainState is "PreGame" or "Game";
    public bool IsTutorialDone(string tutorial) => done?.Contains(tutorial) ?? false;
    public int GetNumChallengeTutorialsDone() => challenge?.Length ?? 0;
    public bool IsChallengeTutorialDoneForSeason(int seasonId) => challenge?.Contains(seasonId) ?? false;
}
