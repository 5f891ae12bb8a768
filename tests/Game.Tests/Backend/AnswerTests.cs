/*
 * Checks that no error code the server can give outside the login makes the game reload.
 * ServerCodes.Read supplies the codes with their function and action. A code that
 * HandleTypicalErrors does not know is provoked through Ask, with the server answering exactly
 * that code. Reloads are collected and reported together at the end, so one run names all the
 * gaps.
 */
using Orvane.Game.Tests.Screens;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.PvP;

namespace Orvane.Game.Tests.Backend;

/// <summary>The server's errors, and those who ask for what can be answered with one.</summary>
public sealed class AnswerTests : ServedScreenTest
{
    /// <summary>
    /// The delegate is static, so its value is kept at construction and put back in Dispose.
    /// Otherwise the replacement made below would reach later tests.
    /// </summary>
    readonly Func<bool> canSkipAds = LootData.isCanSkipAds;

    public override void Dispose()
    {
        LootData.isCanSkipAds = canSkipAds;
        Errors.Clear();
        base.Dispose();
    }

    /// <summary>The game's way to ask for it: whoever lets the server answer with a new error has to see to that error there.</summary>
    void Ask(string function, string action)
    {
        switch (function, action)
        {
            case ("Matchmake", "StartFindGame"): PvPRestAPI.StartFindGame(null); break;
            case ("Matchmake", "RerollFindGame"): PvPRestAPI.WatchAdToRerollMatch(new(), null); break;
            case ("Matchmake", "FindRevengeGame"): PvPRestAPI.FindRevengeGame(1, null); break;
            case ("Matchmake", "EnterGame"): PvPRestAPI.EnterGame("t", 0, null); break;
            case ("Matchmake", "EnterRevengeGame"): PvPRestAPI.EnterRevengeGame(1, 0, null); break;
            case ("DraftMode", "enterBattle"): new DraftModeSubManager().ServerEnterBattle(null); break;
            case ("GuildsEvent", _): new GuildsSubManager().ServerGuildsCall(action, [], null); break;
            case ("NameChange", _):
                var dialog = Screens.OpenNameChangeDialog()!;
                Settle();
                dialog.input.text = "Thimble";
                dialog.dialog.Accept();
                break;
            default: Assert.Fail($"How does the game ask for {function} {action}, and what does it do about its errors?"); break;
        }
    }

    [Fact]
    public void NoErrorThatTheServerKnowsStartsTheGameOver()
    {
        LootData.isCanSkipAds = static () => true;
        string code = "";
        // The lambda reads the variable at each call, so setting code in the loop changes what the
        // server answers from then on.
        Server = _ => $$"""{ "errorMessage": "{{code}}" }""";
        // A login belongs to the start, which may well begin anew.
        var codes = ServerCodes.Read().Where(answer => answer.Function != "OrvAuth").ToLookup(answer => answer.Code);
        // An empty or misread list would let the loop pass without checking anything, so one known
        // code must be in it.
        Assert.NotEmpty(codes[PvPRestAPI.TARGET_ONLINE]);
        var unknown = new List<string>();
        foreach (var answers in codes)
        {
            code = answers.Key;
            bool isKnownToAll = OrvRestAPI.HandleTypicalErrors(code, isHandleAll: false);
            // Handling the code may have opened a message, which has to be gone before the next
            // request is made.
            AnswerMessages();
            if (isKnownToAll)
                continue;
            foreach (var (function, action, _) in answers)
            {
                // Both records are cleared, so the single call and any reload counted below belong
                // to this action alone.
                Client.Reloads.Clear();
                Client.Heard();
                Ask(function, action);
                AwaitAnswers();
                Assert.Single(Client.Heard());
                AnswerMessages();
                if (Client.Reloads.Count > 0)
                    unknown.Add($"{function} {action}: {code}");
            }
        }
        Assert.True(unknown.Count == 0, string.Join("\n", unknown));
    }

    static void AnswerMessages()
    {
        if (PopupMessageManager.Open.Count == 0)
            return;
        // Accepting a message can change the open list, so the loop runs over a copy.
        foreach (var message in PopupMessageManager.Open.ToArray())
            message.Accept();
        Settle();
    }
}
