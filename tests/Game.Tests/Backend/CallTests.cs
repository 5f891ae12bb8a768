/*
 * Follows calls through OrvRestAPI: how replies are read, when a call is sent again, when the
 * player is asked, and how a lost login or a ban ends it. The TestClient delegate plays the
 * server, and its text, status number or Answer becomes the reply. Call waits for the outcome,
 * while tests that must act in between use InvokeRestAPI with their own callback and move time on
 * with Wait, Pass and Idle. Heard returns the calls since it was last asked and empties the
 * record, so counts depend on where it is called.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using static Orvane.Game.Tests.Backend.TestClient;
using Answer = Orvane.Engine.Tests.ScriptedServer.Answer;

namespace Orvane.Game.Tests.Backend;

/// <summary>One call and everything that can happen to it on its way.</summary>
[Collection(SharedState.Name)]
public class CallTests
{
    /// <summary>
    /// With an errorMessage the result is just the inner "result", whether it comes as an object or
    /// as JSON text. Without that key the whole map is the result. A null errorMessage is no error,
    /// but it still selects the inner part, which is missing here and gives null. An empty body
    /// counts as an empty map.
    /// </summary>
    [Theory]
    [InlineData("""{ "errorMessage": "X", "result": { "a": 1 } }""", "X", """{"a":1}""")]
    [InlineData("""{ "errorMessage": "X", "result": "{ \"a\": 1 }" }""", "X", """{"a":1}""")]
    [InlineData("""{ "errorMessage": null }""", null, null)]
    [InlineData("""{ "result": { "a": 1 }, "time": "2026-01-02T03:04:05Z" }""", null, """{"result":{"a":1},"time":"2026-01-02T03:04:05Z"}""")]
    [InlineData("", null, "{}")]
    public void Replies_are_errors_or_the_whole_map(string reply, string? error, string? result)
    {
        using var client = new TestClient((_, _) => reply);
        var outcome = Call("Anything");
        Assert.Equal(error, outcome.Error);
        Assert.Equal(result, outcome.Result == null ? null : JsonUtil.Plain.Write(outcome.Result));
    }

    [Fact]
    public void A_call_shows_who_asks_and_its_own_number()
    {
        using var client = new TestClient((_, _) => "{}");
        client.LogIn();
        client.HavePlayer();
        // The mode is handed over as an enum value and must arrive by its name, "Lock".
        Call("Anything", new() { ["kind"] = OrvRestAPI.Mode.Lock });
        Call("Anything");
        var heard = client.Heard();
        Assert.Equal(("Lock", "Anything", AccountManager.bundleVersion, """{"accountID":"a1","cognitoOpenIDToken":"hush-token"}""", "2026-01-02T03:04:05.678Z"),
            (heard[0]["kind"], heard[0]["functionName"], heard[0]["bundleVersion"], heard[0]["orvAuth"]!.ToString(), heard[0]["playerDataUpdateAt"]));
        Assert.NotEqual(heard[0]["requestID"], heard[1]["requestID"]);
    }

    [Fact]
    public void An_overloaded_server_is_asked_four_times_and_then_the_caller_hears_of_it()
    {
        using var client = new TestClient((_, _) => 503);
        // With a single address all changes of weight fall on it: 1 drops to 0.2, 0.04 and the
        // floor of 0.01, and the final answer multiplies that by 5 to 0.05.
        OrvRestAPI.OverrideBackendURL(client.Server.Url);
        OrvRestAPI.timeOutTime = 2.5f;
        Assert.Equal(("Server response error code 503", null), Call("Anything"));
        // All four sends carry the same requestID, as they are one call.
        Assert.Single(client.Heard().Select(call => call["requestID"]).Distinct());
        // Each timeout is 1.25 times the one before. The slice skips the 25 characters of the
        // prefix to reach the number.
        Assert.Equal([2.5f, 3.125f, 3.90625f, 4.8828125f], client.Logged.Where(line => line.StartsWith("Requesting with Timeout: "))
            .TakeLast(4).Select(line => float.Parse(line[25..])));
        // Three sends cost weight, the last one counts as an answer.
        Assert.Equal(0.05f, Assert.Single(OrvRestAPI.backendWeightedPaths.weightedBackends).weight, 3);
        // An answer shortens the timeout by a fifth, here to 3.90625, and does not set it back to
        // the 2.5 it began with.
        Assert.Equal(4.8828125f * 0.8f, OrvRestAPI.timeOutTime, 3);
    }

    [Fact]
    public void Silence_is_given_up_and_the_same_call_sent_again()
    {
        int sends = 0;
        using var client = new TestClient((_, _) => ++sends < 3 ? Answer.Never : "{}");
        bool isDone = false;
        OrvRestAPI.InvokeRestAPI("Anything", null, (error, _) => isDone = error == null, isLoadingIcon: true);
        Wait(() => sends == 1);
        // The first timeout is 2.5 seconds, so nothing may be sent again after 2.4, but 0.2 more
        // is enough. The second is 3.125, which the 3.2 further down just covers.
        Pass(2.4);
        Idle();
        Assert.Equal((1, true), (sends, OrvRestAPI.instance!.hasPendingRequest));
        Pass(0.2);
        Wait(() => sends == 2);
        Pass(3.2);
        Wait(() => isDone);
        Assert.Equal((3, false), (client.Heard().Count(call => call["functionName"] is "Anything"), OrvRestAPI.instance!.hasPendingRequest));
    }

    public static TheoryData<string> Breakages => ["hung up", "half", "page", "cut JSON", "a list", "no text"];

    /// <summary>
    /// Each case must count as a broken line and not as an answer. "half" closes after 100 of 500
    /// bytes, "no text" holds the byte 0xFF, which is never valid in UTF-8, and "a list" is valid
    /// JSON but no map.
    /// </summary>
    static Answer Break(string how) => how switch
    {
        "hung up" => Answer.HungUp,
        "half" => new() { Body = new byte[500], Cut = 100 },
        "page" => "<html>Please log in to this network</html>",
        "cut JSON" => """{ "updatedPlayerData": { "uid": 4""",
        "no text" => new() { Body = [.. "{ \"a\": \""u8, 0xFF, .. "\" }"u8] },
        _ => "[1, 2]",
    };

    [Theory, MemberData(nameof(Breakages))]
    public void Broken_lines_are_tried_again_and_from_the_fourth_time_on_only_when_the_player_wants(string how)
    {
        bool isHealed = false;
        using var client = new TestClient((_, _) => isHealed ? """{ "ok": true }""" : Break(how));
        var completions = new List<string?>();
        OrvRestAPI.InvokeRestAPI("Anything", null, (error, result) => completions.Add(error ?? result!["ok"]!.ToString()), mode: OrvRestAPI.Mode.Queue);
        var message = Popup();
        Assert.Equal("Error/PleaseCheckConnection", message.content.term);
        // This empties the record, so the next check shows that nothing is sent while the message
        // waits for the player.
        int sends = client.Heard().Count;
        Idle();
        Assert.Empty(client.Heard());
        message.Accept();
        Popup().Close();
        Popup();
        // The message came after four tries, so a quarter of the sends belongs to one try, however
        // often a try reaches the server. Accepting and closing each start one more try: 4 sends
        // before give 2 here, and 8 give 4.
        Assert.Equal(sends / 4 * 2, client.Heard().Count);
        isHealed = true;
        Popup().Accept();
        Wait(() => completions.Count > 0);
        // The idle time gives a second completion the chance to show itself before exactly one is
        // demanded.
        Idle();
        Assert.Equal("True", Assert.Single(completions));
        Assert.True(OrvRestAPI.instance!.isAPIQueueEmpty);
    }

    [Fact]
    public void Without_a_network_some_calls_give_up_by_themselves()
    {
        using var client = new TestClient((_, _) => "{}");
        client.Server.Dispose();
        // This mode gives up without a message to the player, and the caller just gets the error.
        Assert.Equal(("CONNECTION_TIME_OUT", null), Call("Anything", mode: OrvRestAPI.Mode.ParallelNoRetryPopUp));
        Assert.Empty(PopupMessageManager.Open);

        bool isOver = false;
        // Retry accepts each message as it opens, so the call goes on until maxRetryTimes ends it.
        // The event is static, so the handler has to be removed again afterwards.
        PopupMessageManager.onDialogOpen += Retry;
        OrvRestAPI.InvokeRestAPI("Anything", null, (error, _) => isOver = error == "MAX_RETRY_REACHED", maxRetryTimes: 4);
        Wait(() => isOver);
        PopupMessageManager.onDialogOpen -= Retry;

        static void Retry(string guid) => PopupMessageManager.Open.Single(message => message.guid == guid).Accept();
    }

    [Fact]
    public void A_call_that_cannot_even_be_sent_is_completed_and_does_not_hold_up_the_next()
    {
        using var client = new TestClient((_, _) => "{}");
        var errors = new List<string?>();
        // The last delegate throws while the call is being prepared, so it never goes out. It must
        // still complete with the text of the exception and leave the queue, or "Second" would
        // wait behind it.
        OrvRestAPI.InvokeRestAPI("First", null, (error, _) => errors.Add(error),
            _ => throw new InvalidOperationException("no idea"), mode: OrvRestAPI.Mode.Queue);
        Assert.Equal((null, 0), (Call("Second", mode: OrvRestAPI.Mode.Queue).Error, OrvRestAPI.instance!.pendingRequestCount));
        Assert.Contains("no idea", Assert.Single(errors));

        // An address without https is refused before sending, and that too has to complete the
        // call.
        OrvRestAPI.OverrideBackendURL("http://example.com");
        Assert.Contains("not reached by https", Call("Third", mode: OrvRestAPI.Mode.Queue).Error);
    }

    [Fact]
    public void A_login_that_ran_out_is_renewed_once()
    {
        string valid = "fresh-token";
        // The server takes only a token that contains the valid one. The first send is refused, a
        // login with the stored secret brings "fresh-token", and the same request goes out again
        // under its old requestID.
        using var client = new TestClient((function, call) => function == "OrvAuth" ? """{ "jwt": "fresh-token" }"""
            : call["orvAuth"]!.ToString()!.Contains(valid) ? "{}" : """{ "errorMessage": "COGNITO_TOKEN_ERROR" }""");
        client.LogIn();
        Assert.Null(Call("Anything").Error);
        var heard = client.Heard();
        Assert.Equal(["Anything", "OrvAuth", "Anything"], heard.Select(call => call["functionName"]));
        Assert.Equal(("Login", "a1", "hush-secret"), (heard[1]["action"], heard[1]["accountId"], heard[1]["password"]));
        Assert.Equal(heard[0]["requestID"], heard[2]["requestID"]);

        // Now the renewed token is refused as well. The call ends with that error after its second
        // send instead of logging in over and over, which makes three calls in all.
        valid = "another";
        Assert.Equal("COGNITO_TOKEN_ERROR", Call("Anything").Error);
        Assert.Equal(3, client.Heard().Count);
    }

    [Fact]
    public void Neither_a_list_nor_a_redirect_passes_for_an_answer()
    {
        // The blank before the list means that a look at the first character alone would not
        // recognise it. The bare number answers with status 307, which is reported as an error and
        // not followed.
        using var client = new TestClient((function, _) => function == "List" ? " []" : 307);
        Assert.NotNull(Call("List", mode: OrvRestAPI.Mode.ParallelNoRetryPopUp).Error);
        Assert.Equal("Server response error code 307", Call("Moved").Error);
    }

    [Fact]
    public void A_ban_at_the_renewal_of_a_login_is_the_last_word()
    {
        // The call is refused for its token and the login for a ban. The player must see the ban,
        // and the caller's callback stays silent.
        using var client =
            new TestClient((function, _) => $$"""{ "errorMessage": "{{(function == "OrvAuth" ? "BANNED_Cheating" : "COGNITO_TOKEN_ERROR")}}" }""");
        client.LogIn();
        bool isCompleted = false;
        OrvRestAPI.InvokeRestAPI("Anything", null, (_, _) => isCompleted = true);
        Assert.Contains("Cheating", Popup().content);
        Idle();
        Assert.False(isCompleted);
    }

    [Fact]
    public void Who_is_banned_waits_for_ever()
    {
        using var client = new TestClient((_, _) => """{ "errorMessage": "BANNED_Cheating" }""");
        // A banned call is not completed and keeps its place in the queue, so "Second" is not sent
        // even after the message is accepted. The server hears one call.
        OrvRestAPI.InvokeRestAPI("First", null, (_, _) => Assert.Fail("Completed"), mode: OrvRestAPI.Mode.Queue);
        OrvRestAPI.InvokeRestAPI("Second", null, (_, _) => Assert.Fail("Completed"), mode: OrvRestAPI.Mode.Queue);
        var message = Popup();
        Assert.Contains("Cheating", message.content);
        message.Accept();
        Idle();
        Assert.Single(client.Heard());
    }

    [Fact]
    public void Secrets_never_reach_a_log()
    {
        int calls = 0;
        // The replies follow the number of the call. The first lacks its closing brace, so a
        // broken text full of secrets passes through the error handling and is asked for again.
        // Then come the account, a refused token, the renewed login and the final answer, which
        // makes five. Every secret contains "hush", so one search finds them all.
        using var client = new TestClient((_, _) => calls++ switch
        {
            0 => """{ "accountId": "a1", "password": "hush-secret", "jwt": "hush-token" """,
            1 => """{ "accountId": "a1", "password": "hush-secret", "jwt": "hush-token" }""",
            2 => """{ "errorMessage": "COGNITO_TOKEN_ERROR" }""",
            3 => """{ "jwt": "hush-token2" }""",
            _ => "{}",
        });
        bool isThere = false;
        OrvAuthService.instance!.RequestNewAuthAccount("hush-creation", account => isThere = account?.customID == "hush-secret");
        Wait(() => isThere);
        OrvAuthService.instance.SetCurAccount("a1");
        Call("Anything", mode: OrvRestAPI.Mode.Queue);
        Assert.Equal(5, calls);
        // The last check would also pass on an empty log, so a good number of lines is required
        // first.
        Assert.True(client.Logged.Count > 20);
        Assert.DoesNotContain(client.Logged, line => line.Contains("hush"));
    }
}
