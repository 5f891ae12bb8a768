using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The player has accepted the terms.</summary>
[Answers("PolicyEvent")]
sealed class PolicyEvent : PlayerFunction
{
    public string language = "";

    protected override void Run()
    {
        // They were named at their first start, before they could choose a language.
        if (Player.tosAcceptAt == null && LocalizationTable.Speaks(language)
            && LocalizationTable.Languages.Any(spoken => Player.playerName == NewPlayer.NameOf(Player.uid, spoken)))
            Player.playerName = NewPlayer.NameOf(Player.uid, language);
        Player.tosAcceptAt ??= Now;
    }
}
