/*
 * Runs a real server process and a guest client side by side and checks what the printed
 * invitation line carries between them. ReadInvitation takes the address from the server's output,
 * and Accept hands it to the guest, pointing the guest at a device folder and a shipped folder of
 * its own before building the client. Paths and ServerIdentity are static and shared by the whole
 * process, so Dispose puts back what a guest has changed. The last test needs no server and looks
 * at where an accepted invitation keeps its files when the chosen folder cannot be written.
 */
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.SocketIO;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>Friends at home: a server that runs alone, and a guest whose own files are others, with nothing in common but the line that it prints.</summary>
[Collection(WholeGame.Name)]
public sealed class InvitationTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-friends-").FullName;
    /// <summary>
    /// Taken before a guest is built, because the server needs the full files and Dispose has to
    /// restore this path.
    /// </summary>
    readonly string complete = Paths.Shipped;

    public void Dispose()
    {
        ServerIdentity.Fingerprint = null;
        Paths.Shipped = complete;
        Directory.Delete(folder, recursive: true);
    }

    string Players => Path.Combine(folder, "players");

    ServerProcess StartServer() => new(Players, complete, "https://127.0.0.2:0", buildPassword: "");

    /// <summary>What stands behind "--server" in the line for friends.</summary>
    static string ReadInvitation(ServerProcess server)
    {
        // A null line means that the server's output has ended, which leads to the exception
        // instead of an endless wait.
        while (server.ReadLine() is { } line)
            if (Regex.Match(line, @"^\s*\./play --server (\S+)$") is { Success: true } match)
                return match.Groups[1].Value;
        throw new InvalidOperationException("It invites nobody");
    }

    HeadlessClient Accept(string invitation)
    {
        // Set before Accept, which moves Paths.Persistent to a folder for that server. The client
        // below therefore gets the moved path and not "device" itself.
        Paths.Persistent = Path.Combine(folder, "device");
        Invitation.Accept(new(invitation));
        return new(Paths.Persistent, Path.Combine(Path.GetDirectoryName(complete)!, "lean"), BuildInfo.Get("backend"), buildPassword: "");
    }

    [Fact]
    public void A_friend_joins_by_the_printed_line_and_tells_nothing_to_anybody_else()
    {
        string invitation;
        uint uid;
        using (var server = StartServer())
        {
            invitation = ReadInvitation(server);
            // Changes just the last character of the invitation, so that one ending in "a0"
            // becomes "a1": the address still leads to the server, but the proof no longer fits
            // it.
            using (var client = Accept(invitation[..^1] + (invitation[^1] == '0' ? '1' : '0')))
            {
                string? error = null;
                // A null answer becomes "none", so that a non-null error always means that the
                // answer has arrived.
                AccountManager.CheckVersion((said, _) => error = said ?? "none");
                client.RunUntil(() => error != null, "the refusal");
                Assert.Equal("Error/ServerUnproven", OrvRestApiUtil.TermOfRefusal(error));
            }
            using (var client = Accept(invitation))
            {
                client.Start();
                uid = client.Player.uid;
                var logic = new HotfixLoader();
                logic.Load(true);
                client.RunUntil(() => logic.IsLoaded, "the logic");
                Assert.True(Connects(client));
                // The same client has just connected, so the refusal that follows comes from the
                // changed fingerprint and shows that sockets check it as well as web requests.
                ServerIdentity.Fingerprint = new('0', 64);
                Assert.False(Connects(client));
            }
        }
        // Windows has no Unix file modes, so the owner-only rule for the certificate is checked
        // elsewhere.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(Players, "certificate.pfx")));

        // At home a server's address changes; who it is does not, and neither does who its guests are.
        using (var server = StartServer())
        {
            // The second server uses the same players folder but asks for port 0 again, so the
            // address differs while the certificate and the accounts are kept.
            string next = ReadInvitation(server);
            Assert.NotEqual(invitation, next);
            using var client = Accept(next);
            client.LogIn();
            Assert.Equal(uid, client.Player.uid);
        }
    }

    [Fact]
    public void A_friend_whose_game_was_built_from_another_commit_hears_of_it_before_it_starts()
    {
        using var server = StartServer();
        using var client = Accept(ReadInvitation(server));
        BuildInfo.TakeVersionFromCommit();
        string own = BuildInfo.Get(BuildInfo.Version);
        // Sources that were not cloned know no commit, and are let in everywhere.
        Assert.Equal(own == BuildInfo.UnknownVersion ? "none" : "NEEDS_UPDATE", Check("1"));
        Assert.Equal("none", Check(BuildInfo.UnknownVersion));
        Assert.Equal("none", Check(own));

        // Asks the server about one version and runs the client until the reply is there; "none"
        // stands for no error.
        string Check(string version)
        {
            string? error = null;
            OrvRestAPI.InitCheckBundle(version, "Windows", (said, _) => error = said ?? "none");
            client.RunUntil(() => error != null, "the check");
            return error!;
        }
    }

    [Fact]
    public void A_guest_whose_own_folder_takes_no_file_can_be_told_which()
    {
        // A folder cannot be created below an ordinary file, so home is a path that fails on any
        // system.
        string file = Path.Combine(folder, "file"), home = Path.Combine(file, "home");
        File.WriteAllText(file, "");
        Paths.Persistent = home;
        // Reading the path back gives the substitute folder, not home; home is remembered in
        // Paths.Unwritable.
        string makeshift = Paths.Persistent;
        Invitation.Accept(new("https://127.0.0.1:1/ab"));
        Assert.Equal((home, Path.Combine(makeshift, "servers", "ab")), (Paths.Unwritable, Paths.Persistent));
        // Setting a usable folder clears Unwritable. The substitute is deleted by name, since
        // Dispose removes just the test's own folder.
        Paths.Persistent = folder;
        Assert.Null(Paths.Unwritable);
        Directory.Delete(makeshift, recursive: true);
    }

    static bool Connects(HeadlessClient client)
    {
        var socket = new SocketManager(new(BuildInfo.Get("backend") + "/socket.io/"), new SocketIOSubManager.JsonEncoder());
        socket.Open();
        // Waits for Closed as well as Open, so that a refused connection ends the wait and gives
        // false.
        client.RunUntil(() => socket.State is SocketManager.States.Open or SocketManager.States.Closed, "the socket");
        bool isOpen = socket.State == SocketManager.States.Open;
        socket.Close();
        return isOpen;
    }
}
