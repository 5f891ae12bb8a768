using System.Security.Cryptography;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Hotfix;

namespace Orvane.Game.Tests.LogicHost;

[Collection(SharedState.Name)]
public sealed class HotfixLoaderTests : IDisposable
{
    readonly string builtFolder = Paths.Shipped;
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-logic-").FullName;

    public HotfixLoaderTests()
    {
        foreach (string file in Directory.GetFiles(builtFolder, HotfixLoader.DLL_PATH + "*"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Paths.Shipped = folder;
    }

    public void Dispose()
    {
        Paths.Shipped = builtFolder;
        Directory.Delete(folder, true);
    }

    string Dll => HotfixLoader.DllStreamPath(HotfixLoader.DLL_PATH);

    [Fact]
    public void The_shipped_copy_is_there_when_the_call_returns()
    {
        var loader = new HotfixLoader();
        Assert.Null(loader.New<Buff>("BuffShield"));
        loader.Load(false);
        Assert.True(loader.IsLoaded, loader.Failure);
        Assert.IsAssignableFrom<Buff>(loader.New<Buff>("BuffShield"));
        Assert.Null(loader.New<Buff>("BuffNobodyKnows"));
        Assert.Null(loader.Invoke("LogicProject.PlayerAbilityCollection", "GetPlayerAbility", null, ["Nobody"]));
        Assert.Null(loader.Invoke("LogicProject.PlayerAbilityCollection", "GetPlayerAbility", null, []));
        Assert.Single(AppDomain.CurrentDomain.GetAssemblies(), assembly => assembly.GetName().Name == typeof(Buff).Assembly.GetName().Name);
    }

    [Theory]
    [InlineData("changed")]
    [InlineData("without checksum")]
    [InlineData("missing")]
    [InlineData("no assembly")]
    public void Nothing_runs_that_was_not_meant_to(string fault)
    {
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
                File.WriteAllText(Dll + ".sha256", Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(Dll))));
                break;
        }
        var loader = new HotfixLoader();
        loader.Load(false);
        Assert.False(loader.IsLoaded);
        Assert.NotNull(loader.Failure);
        Assert.Empty(loader.GetReflectionTypes());
    }
}
