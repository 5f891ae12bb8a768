using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json.Nodes;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public class StartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-").FullName;
    readonly LocalServer server;
    readonly HttpClient http = new();

    public StartTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "AssetBundles", "gamedata"));
        File.WriteAllText(Path.Combine(folder, "AssetBundles", "gamedata", "M.json"), "0123456789");
        File.WriteAllText(Path.Combine(folder, "secret"), "secret");
        server = LocalServer.Start(new() { DataFolder = Path.Combine(folder, "players"), ShippedFolder = folder });
    }

    public void Dispose()
    {
        http.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_client_learns_that_it_may_play()
    {
        var reply = await Call(new() { ["functionName"] = "BundleVersionChecker", ["clientBundle"] = "1" });
        Assert.Equal("live", reply["clientConfig"]!["env"]!.GetValue<string>());
        Assert.False(reply.ContainsKey("isMaintain") || reply.ContainsKey("updateURL"));
        Assert.Contains("</html>", await http.GetStringAsync(reply["termsOfServiceURL"]!.GetValue<string>()));
    }

    [Fact]
    public async Task A_clients_time_comes_back_word_for_word()
    {
        const string sent = "2026-01-02T03:04:05.1234567+00:00";
        var reply = await Call(new() { ["functionName"] = "ServerTime", ["clientTime"] = sent });
        Assert.Equal(sent, reply["clientTime"]!.GetValue<string>());
        Assert.InRange(TimeUtil.ParseTime(reply["serverTime"]!.GetValue<string>())!.Value, DateTimeOffset.UtcNow.AddMinutes(-1), DateTimeOffset.UtcNow);
    }

    [Fact]
    public async Task A_download_goes_on_where_it_broke_off()
    {
        var request = new HttpRequestMessage(HttpMethod.Get, server.Address + "/gamedata/M.json?checksum=x");
        request.Headers.Authorization = new("Basic", Convert.ToBase64String(Encoding.Latin1.GetBytes("buildPass:" + server.BuildPassword)));
        request.Headers.Range = new RangeHeaderValue(4, null);
        var response = await http.SendAsync(request);
        Assert.Equal(HttpStatusCode.PartialContent, response.StatusCode);
        Assert.Equal("456789", await response.Content.ReadAsStringAsync());
    }

    async Task<JsonObject> Call(JsonObject body)
    {
        var response = await http.PostAsync(server.Address, new StringContent(body.ToJsonString(), Encoding.UTF8, "application/json"));
        return JsonNode.Parse(await response.Content.ReadAsStringAsync())!.AsObject();
    }
}
