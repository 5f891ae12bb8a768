/*
 * Checks how static data gets from a JSON file into a model. Ship writes a file named after the
 * model type, LoadModel starts a load for a version, FinishLoading calls RunModelSetup until the
 * setup is done, and GetInstanceModel then gives the record. Two small models stand for the two
 * ways of loading, one waited for during setup and one that does not hold it up. Paths point into
 * a temporary folder during a test, and Dispose clears both services, because they are reached
 * through static lookups and would carry their state into the next test.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Data;

[Collection(SharedState.Name)]
public sealed class StaticDataTests : IDisposable
{
    public sealed class Note
    {
        /// <summary>
        /// This default tells a freshly reset record from one that was read from a file.
        /// </summary>
        public string text = "nothing";
    }

    public sealed class PatientModel : StaticDataModel<Note>
    {
        public override void Reset() => data = new();
    }

    public sealed class HastyModel : StaticDataModel<Note>
    {
        /// <summary>
        /// With this set, setup may report that it is done before the file has been read, and the
        /// first access to the model does the waiting.
        /// </summary>
        protected override bool MultithreadNonBlocking => true;

        public override void Reset() => data = new();
    }

    readonly string folder = Directory.CreateTempSubdirectory("zarkona-static-").FullName;
    readonly (string Persistent, string Shipped) before = (Paths.Persistent, Paths.Shipped);

    public StaticDataTests()
    {
        Paths.Persistent = Path.Combine(folder, "kept");
        Paths.Shipped = Path.Combine(folder, "shipped");
        // Ship writes with File.WriteAllText, which does not create missing folders.
        Directory.CreateDirectory(Path.Combine(Paths.Shipped, "AssetBundles/gamedata"));
    }

    public void Dispose()
    {
        StaticDataService.ClearService(typeof(PatientModel));
        StaticDataService.ClearService(typeof(HastyModel));
        (Paths.Persistent, Paths.Shipped) = before;
        Directory.Delete(folder, recursive: true);
    }

    static void Ship<T>(string json) => File.WriteAllText(FileStore.StreamPath(typeof(T).Name + ".json"), json);

    /// <summary>
    /// Call this only after a LoadModel that really started something: with nothing to set up
    /// RunModelSetup returns false, and the loop would not end. A failed read leaves the loop as an
    /// exception.
    /// </summary>
    static void FinishLoading(StaticDataService service)
    {
        while (!service.RunModelSetup())
            Thread.Yield();
    }

    [Fact]
    public void A_copy_from_the_server_goes_before_the_shipped_one()
    {
        Ship<PatientModel>("""{ "text": "shipped" }""");
        var service = StaticDataService.GetInstance<PatientModel>();
        // Before any load the model already exists and holds its reset record.
        Assert.Equal("nothing", StaticDataService.GetInstanceModel<PatientModel>()!.data.text);

        service.LoadModel("1");
        FinishLoading(service);
        Assert.Equal("shipped", StaticDataService.GetInstanceModel<PatientModel>()!.data.text);

        new FileStore().Save("PatientModel.json", """{ "text": "newer" }"""u8.ToArray());
        // Version 1 is already loaded, so the newer kept file is not looked at until the version
        // changes to 2.
        service.LoadModel("1");
        Assert.Equal("shipped", StaticDataService.GetInstanceModel<PatientModel>()!.data.text);
        service.LoadModel("2");
        FinishLoading(service);
        Assert.Equal("newer", StaticDataService.GetInstanceModel<PatientModel>()!.data.text);
        // No load is waiting any more, so there is nothing left to set up.
        Assert.False(service.RunModelSetup());
    }

    [Fact]
    public void An_export_writes_a_file_that_the_game_reads_and_leaves_the_kept_copies_alone()
    {
        var service = StaticDataService.GetInstance<PatientModel>();
        var options = new Util.ExportOptions { exportPath = Path.Combine(Paths.Shipped, "AssetBundles") };
        // Without PrepareExport first, Export writes nothing.
        service.Export(options);
        Assert.False(File.Exists(FileStore.StreamPath(service.Key())));

        service.PrepareExport(options);
        service.SetValue(new Note { text = "written" });
        service.Export(options);
        service.LoadModel("1");
        FinishLoading(service);
        Assert.Equal("written", StaticDataService.GetInstanceModel<PatientModel>()!.data.text);
        // The export went into the shipped folder only. A copy in the file store would take
        // precedence over shipped files at later loads.
        Assert.False(new FileStore().HasKey(service.Key()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_unreadable_file_is_an_error_and_not_an_empty_record(bool isThreaded)
    {
        // The text breaks off in the middle, so it exists but cannot be parsed.
        Ship<PatientModel>("{ text: ");
        Type? failed = null;
        void Remember(Type model) => failed = model;
        StaticDataService.onReadFailed += Remember;
        StaticDataService.isUseThreadedLoad = isThreaded;
        try
        {
            var service = StaticDataService.GetInstance<PatientModel>();
            service.LoadModel("1");

            // LoadModel itself does not fail on bad text. The error comes out of setup, with the
            // same message whether or not a thread did the reading.
            Assert.Equal("PatientModel Load Error!", Assert.Throws<InvalidDataException>(() => FinishLoading(service)).Message);
            service.GetModel();
            // Only the threaded way reports the model type through onReadFailed. Without threads
            // the exception is the only sign.
            Assert.Equal(isThreaded ? typeof(PatientModel) : null, failed);
            Assert.False(service.IsModelLoaded());
        }
        finally
        {
            // The switch is static, so it must go back to true for the tests that follow.
            StaticDataService.isUseThreadedLoad = true;
            StaticDataService.onReadFailed -= Remember;
        }
    }

    [Fact]
    public void A_start_that_broke_off_is_made_up_for_by_the_next()
    {
        Ship<PatientModel>("""{ "text": "read" }""");
        Ship<HastyModel>("{ text: ");
        var (read, failed) = (StaticDataService.GetInstance<PatientModel>(), StaticDataService.GetInstance<HastyModel>());
        read.LoadModel("1");
        failed.LoadModel("1");
        // Both models are asked for without RunModelSetup, so neither start is ever completed: one
        // has a good file, the other a broken one.
        read.GetModel();
        failed.GetModel();
        Ship<HastyModel>("""{ "text": "mended" }""");

        foreach (var service in new[] { read, failed })
        {
            // The same version is asked for again. It must not be skipped as already loaded, since
            // the setup for it never finished, and the mended file has to be read afresh.
            service.LoadModel("1");
            FinishLoading(service);
        }
        Assert.Equal(("read", "mended"),
            (StaticDataService.GetInstanceModel<PatientModel>()!.data.text, StaticDataService.GetInstanceModel<HastyModel>()!.data.text));
    }

    [Fact]
    public void Who_asks_too_early_waits_for_the_file()
    {
        Ship<HastyModel>("""{ "text": "read" }""");
        var service = StaticDataService.GetInstance<HastyModel>();
        service.LoadModel("1");

        // Setup is done at the first call, without the retries that the other model may need. The
        // next line still gets the file's text, because access waits for the read.
        Assert.True(service.RunModelSetup());
        Assert.Equal("read", StaticDataService.GetInstanceModel<HastyModel>()!.data.text);
    }

    [Fact]
    public void Programs_without_a_server_read_what_lies_here()
    {
        Ship<PatientModel>("""{ "text": "one" }""");
        Ship<HastyModel>("""{ "text": "two" }""");
        // This one call loads and sets up the models, with no version and no FinishLoading.
        StaticDataService.LoadFromDevice(typeof(PatientModel), typeof(HastyModel));

        Assert.Equal("one two", StaticDataService.GetInstanceModel<PatientModel>()!.data.text + " "
            + StaticDataService.GetInstanceModel<HastyModel>()!.data.text);
        Assert.All([typeof(PatientModel), typeof(HastyModel)], model => Assert.True(StaticDataService.GetInstance(model).IsModelLoaded()));
    }

    /// <summary>
    /// Nothing is shipped here, and LoadModel throws at once, unlike with broken text, which fails
    /// only during setup.
    /// </summary>
    [Fact]
    public void An_empty_file_cannot_be_loaded() =>
        Assert.Throws<InvalidDataException>(() => StaticDataService.GetInstance<PatientModel>().LoadModel("1"));

    [Fact]
    public void Checksums_match_when_the_server_still_has_them_all()
    {
        var before = StaticDataService.gameDataChecksums;
        StaticDataService.gameDataChecksums = new() { ["A"] = "1", ["B"] = "2" };
        try
        {
            // Every entry passed in must be known here with the same value. Entries known only
            // here, such as B, do no harm, and an empty set matches. A different value or an
            // unknown name does not.
            Assert.True(StaticDataService.IsMatchCheckSums(new Dictionary<string, string> { ["A"] = "1" }));
            Assert.True(StaticDataService.IsMatchCheckSums(new Dictionary<string, string>()));
            Assert.False(StaticDataService.IsMatchCheckSums(new Dictionary<string, string> { ["A"] = "2" }));
            Assert.False(StaticDataService.IsMatchCheckSums(new Dictionary<string, string> { ["C"] = "1" }));
        }
        finally
        {
            StaticDataService.gameDataChecksums = before;
        }
    }
}
