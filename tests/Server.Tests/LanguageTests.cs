/*
 * Each test reads texts as a player would receive them, over HTTP from a running server, and
 * checks their language. xUnit builds the class anew for every test case, so each has its own
 * folder, server and players, and Dispose ends them in the reverse order of dependence. Page
 * addresses come from server replies through TestClient, and the plain HttpClient then fetches
 * them. Names are read back from the player's own data after joining or after a PolicyEvent call.
 */
using System.Net;
using System.Text.RegularExpressions;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>What the server words itself, it words in the player's language.</summary>
public sealed class LanguageTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly HttpClient browser = new();
    readonly LocalServer server;

    public LanguageTests() => server = folder.Start();

    public void Dispose()
    {
        browser.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("fr"), InlineData("de"), InlineData("it"), InlineData("es"), InlineData("ru"), InlineData("ja"), InlineData("ko")]
    public async Task Every_page_is_whole_and_no_sentence_of_it_stays_English(string language)
    {
        // English is the yardstick. Both lists follow the order of the links in the terms, so Zip
        // pairs each page with its own translation.
        var (english, pages) = (await ReadPages("en"), await ReadPages(language));
        // Zip stops at the shorter list, so without this count an empty one would pass the loop
        // unchecked.
        Assert.Equal(4, pages.Count);
        foreach (var (original, page) in english.Zip(pages))
        {
            Assert.Contains($"<html lang=\"{language}\">", page);
            // A term that is missing leaves a gap.
            Assert.DoesNotMatch(@"<(h\d|p|td|a)\b[^>]*></|\{\S+\}", original + page);
            // A heading, paragraph or first table cell found word for word in both languages
            // counts as untranslated.
            Assert.Empty(Prose(original).Intersect(Prose(page)));
        }
        Assert.Contains("<td>Juan Montoreano</td><td>OFL 1.1</td>", pages[^1]);

        // Takes the text after the opening tag up to the next tag: "<p>Read <b>this" gives "Read
        // ".
        static IEnumerable<string> Prose(string page) => Regex.Matches(page, "(?<=<h2[^>]*>|<p>|<tr><td>)[^<]+").Select(words => words.Value);
    }

    /// <summary>
    /// The second value is encoded so that the markup reaches the server as one query value.
    /// Comparing whole pages shows both the fallback to English and that nothing of the value is
    /// echoed.
    /// </summary>
    [Fact]
    public async Task What_is_no_language_gets_English_and_is_not_repeated() => Assert.Equal(
        await browser.GetStringAsync(server.Address + "/help.html?language=en"),
        await browser.GetStringAsync(server.Address + "/help.html?language=" + WebUtility.UrlEncode("\"><script>")));

    /// <summary>
    /// The patterns fit dates such as "Sunday, 5 March", "5. März" and "3月5日".
    /// </summary>
    [Theory]
    [InlineData("en", "The season", @"\w+day, \d+ [A-Z]\w+"), InlineData("de", "Saison", @"\d+\. [A-Z]\w+"), InlineData("ja", "シーズン", @"\d+月\d+日")]
    public async Task The_news_have_the_words_and_the_dates_of_the_language(string language, string word, string date)
    {
        var reply = await new TestClient(server.Address).Call("GameNews", new() { ["language"] = language });
        // A dot does not match a line break, so the date must stand on the line right after the
        // word.
        Assert.Matches($"{word}.*\n.*{date}", await browser.GetStringAsync(TestClient.Text(reply, "url")));
    }

    /// <summary>
    /// Joining takes a language's name, not its code; "Goose" is none and falls back to English.
    /// </summary>
    [Theory]
    [InlineData("German", "Spieler "), InlineData("Spanish (Spain)", "Jugador "), InlineData("Japanese", "プレイヤー"), InlineData("Goose", "Player ")]
    public async Task A_newcomer_is_named_in_their_language(string language, string name)
    {
        var player = await (await TestClient.Join(server.Address, language)).Player();
        Assert.Equal(name + player.uid, player.playerName);
    }

    [Fact]
    public async Task The_given_name_follows_the_language_until_the_terms_are_accepted_and_a_chosen_one_never()
    {
        var (given, chosen) = (await TestClient.Join(server.Address), await TestClient.Join(server.Address));
        await chosen.Rename("Goose");
        // The order matters: the first call fixes the given name in Japanese, and the German one
        // after it must change nothing.
        foreach (string language in (string[])["ja", "de"])
            foreach (var client in (TestClient[])[given, chosen])
                await client.Call("PolicyEvent", new() { ["language"] = language });
        var player = await given.Player();
        Assert.Equal(("プレイヤー" + player.uid, "Goose"), (player.playerName, (await chosen.Player()).playerName));
    }

    /// <summary>As a player gets to them: by the address that the start tells, and on by its links.</summary>
    async Task<List<string>> ReadPages(string language)
    {
        var reply = await new TestClient(server.Address).Call("BundleVersionChecker", new() { ["language"] = language });
        string terms = await browser.GetStringAsync(TestClient.Text(reply, "termsOfServiceURL"));
        List<string> pages = [];
        foreach (Match link in Regex.Matches(terms, "href=\"([^\"]+)"))
            pages.Add(await browser.GetStringAsync($"{server.Address}/{link.Groups[1].Value}"));
        // The privacy address must lead to one of the pages that the terms link to.
        Assert.Contains(await browser.GetStringAsync(TestClient.Text(reply, "privacyPolicyURL")), pages);
        return pages;
    }
}
