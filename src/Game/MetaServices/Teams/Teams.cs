namespace Orvane.Zarkona;

/// <summary>A player's battle teams, as the server keeps them.</summary>
public sealed class Teams
{
    /// <summary>By team, then by place, the heroes' instance ids; none for an empty place.</summary>
    public List<string?[]?>? teams;

    /// <summary>The team that others fight against.</summary>
    public byte defTeamIndex;
}
