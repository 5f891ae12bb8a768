/*
 * Checks which copy of the logic assembly HotfixLoader runs, and when it refuses to run one. The
 * constructor copies the shipped files into a temporary folder and points Paths there, so that a
 * test may damage or replace them; Dispose puts the paths back and deletes the folder. Paths and
 * the list of checksums are static, which is why the class belongs to the shared collection and
 * must leave both as other tests expect them. Each test makes its own loader and looks at
 * IsLoaded, Failure and the types it offers.
 */
using System.Collections;
using System.Diagnostics;
using System.Reflection;
using System.Reflection.PortableExecutable;
using System.Security.Cryptography;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.LogicHost;

[Collection(SharedState.Name)]
public sealed class HotfixLoaderTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so these two still catch the real
    /// paths.
    /// </summary>
    readonly string builtFolder = Paths.Shipped;
    readonly string savedFolder = Paths.Persistent;
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-logic-").FullName;

    public HotfixLoaderTests()
    {
        // The star also takes along the files whose names go on after the assembly's, such as its
        // ".sha256".
        foreach (string file in Directory.GetFiles(builtFolder, HotfixLoader.DLL_PATH + "*"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Paths.Shipped = folder;
        Paths.Persistent = Path.Combine(folder, "saved");
    }

    public void Dispose()
    {
        // The test of the server's list fills this, and it would otherwise outlive the test.
        StaticDataService.gameDataChecksums = [];
        Paths.Shipped = builtFolder;
        Paths.Persistent = savedFolder;
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Worked out at each use, so it names the copy in the temporary folder once the constructor
    /// has run.
    /// </summary>
    string Dll => HotfixLoader.DllStreamPath(HotfixLoader.DLL_PATH);

    [Fact]
    public void The_shipped_copy_is_there_when_the_call_returns()
    {
        var loader = new HotfixLoader();
        // Asking too early gives null and does not throw. The same holds further down for an
        // unknown class, an unknown ability and a call with an argument too few.
        Assert.Null(loader.New<Buff>("BuffShield"));
        loader.Load(false);
        Assert.True(loader.IsLoaded, loader.Failure);
        Assert.IsAssignableFrom<Buff>(loader.New<Buff>("BuffShield"));
        Assert.Null(loader.New<Buff>("BuffNobodyKnows"));
        Assert.Null(loader.Invoke("LogicProject.PlayerAbilityCollection", "GetPlayerAbility", null, ["Nobody"]));
        Assert.Null(loader.Invoke("LogicProject.PlayerAbilityCollection", "GetPlayerAbility", null, []));
        // The logic must use the assembly that is already here. With a second copy of it, Buff
        // would be two different types and the cast above would fail.
        Assert.Single(AppDomain.CurrentDomain.GetAssemblies(), assembly => assembly.GetName().Name == typeof(Buff).Assembly.GetName().Name);
    }

    /// <summary>Else two who built the same code would hold different files. Symbols alone bring in the folder and the sums of the sources.</summary>
    [Fact]
    public void The_shipped_copy_does_not_show_where_when_and_how_it_was_built()
    {
        // Other kinds of entry, such as the one that names the symbol file, can hold a path from
        // the building machine. The block closes the file before the loader opens it.
        using (var file = new PEReader(File.OpenRead(Dll)))
            Assert.All(file.ReadDebugDirectory(), entry => Assert.Equal(DebugDirectoryEntryType.Reproducible, entry.Type));
        var loader = new HotfixLoader();
        loader.Load(false);
        var logic = loader.GetReflectionType("BuffShield")!.Assembly;
        Assert.False(logic.GetCustomAttribute<DebuggableAttribute>()?.IsJITOptimizerDisabled);
        Assert.Null(logic.GetCustomAttribute<AssemblyConfigurationAttribute>());
        // The build tools put the source revision behind a plus sign.
        Assert.DoesNotContain('+', logic.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion);
    }

    [Theory]
    [InlineData("changed")]
    [InlineData("without checksum")]
    [InlineData("missing")]
    [InlineData("no assembly")]
    public void Nothing_runs_that_was_not_meant_to(string fault)
    {
        // The first two cases break the match between the file and its checksum, the third takes
        // the file away. The last gets past the checksum and must fail on loading.
        switch (fault)
        {
            case "changed":
                File.AppendAllText(Dll, " ");
                break;
            case "without checksum":
                File.Delete(Dll + ".sha256");
                break;
            case "missing":
                File.Delete(Dll);
                break;
            case "no assembly":
                File.WriteAllText(Dll, "Not today");
                // The sum is made to fit the nonsense, so that it is not the checksum that stops
                // it.
                File.WriteAllText(Dll + ".sha256", Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(Dll))));
                break;
        }
        var loader = new HotfixLoader();
        loader.Load(false);
        Assert.False(loader.IsLoaded);
        Assert.NotNull(loader.Failure);
        Assert.Empty(loader.GetReflectionTypes());
    }

    /// <summary>
    /// The server's list is compared as lower-case MD5, while the file beside the shipped copy
    /// holds a SHA-256.
    /// </summary>
    static string Md5(string file) => Convert.ToHexString(MD5.HashData(File.ReadAllBytes(file))).ToLowerInvariant();

    [Fact]
    public void What_the_server_lists_is_what_runs()
    {
        var fetched = new List<string>();
        string newer = Path.Combine(folder, "newer.dll");
        // Taken while the shipped copy is still intact, so its sum stays the listed one after that
        // copy has been changed below.
        File.Copy(Dll, newer);
        var loader = new HotfixLoader { Download = Fetch };
        StaticDataService.gameDataChecksums = new() { [HotfixLoader.DLL_PATH] = Md5(Dll) };
        // The shipped copy fits the list, so this leftover must be neither run nor kept, and
        // nothing is fetched.
        File.WriteAllText(HotfixLoader.DllPersistPath(HotfixLoader.DLL_PATH), "an old download");
        loader.Load(true);
        Assert.True(loader.IsLoaded, loader.Failure);
        Assert.Empty(fetched);
        Assert.False(File.Exists(HotfixLoader.DllPersistPath(HotfixLoader.DLL_PATH)));

        // The shipped copy has grown old: the new one is fetched once and kept.
        File.AppendAllText(Dll, " ");
        loader = new HotfixLoader { Download = Fetch };
        loader.Load(true);
        // Fetch waits a frame before it delivers, so the loader cannot be ready until frames have
        // run.
        Assert.False(loader.IsLoaded);
        FrameLoop.Run(0.1);
        Assert.True(loader.IsLoaded, loader.Failure);
        // A new loader finds the kept download and is ready without a frame; the count of one
        // shows that it did not fetch again.
        loader = new HotfixLoader { Download = Fetch };
        loader.Load(true);
        Assert.True(loader.IsLoaded, loader.Failure);
        Assert.Single(fetched);

        // What arrives is not what was listed.
        StaticDataService.gameDataChecksums[HotfixLoader.DLL_PATH] = new string('0', 32);
        loader = new HotfixLoader { Download = Fetch };
        loader.Load(true);
        FrameLoop.Run(0.1);
        Assert.Equal((false, true), (loader.IsLoaded, loader.Failure != null));

        // Notes the checksum that the loader asked for and brings the same file whatever that was.
        IEnumerator Fetch(string name, string checksum, string target)
        {
            yield return null;
            fetched.Add(checksum);
            File.Copy(newer, target, overwrite: true);
        }
    }
}
