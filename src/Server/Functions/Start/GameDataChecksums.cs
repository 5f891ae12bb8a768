namespace Orvane.Zarkona.Server.Functions;

/// <summary>Which game data holds now.</summary>
[Answers("GameDataChecksums")]
sealed class GameDataChecksums : ServerFunction
{
    protected override void Run() => Reply["checksums"] = Backend.Files.GameData;
}
