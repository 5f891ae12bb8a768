/*
 * Checks services that keep state on disk or between frames: preferences, sealed secrets, signals,
 * frame work and noise. The tests of secrets play a device that restarts: StartDevice builds a new
 * store over the same folder, KeepSecret fills it and Damage spoils a file in between. Losses are
 * reported through the static DamagedFiles, which outlives a single test, so it has to be drained
 * before a test looks at it.
 */
using System.Collections;

namespace Orvane.Engine.Tests;

public sealed class ServiceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("services-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Preferences_survive_a_restart_and_a_damaged_file_starts_afresh()
    {
        var file = Path.Combine(folder, "preferences.json");
        var first = new Preferences(file);
        first.SetInt("a", -3);
        first.SetFloat("b", 0.1f);
        first.SetString("c", "ä\n");
        first.Save();
        var second = new Preferences(file);
        Assert.Equal((-3, 0.1f, "ä\n", ""), (second.GetInt("a"), second.GetFloat("b"), second.GetString("c"), second.GetString("d")));
        File.WriteAllText(file, "{");
        Assert.False(new Preferences(file).Has("a"));
    }

    [Fact]
    public void Secrets_are_stored_sealed_and_open_only_with_their_key_and_name()
    {
        var preferences = new Preferences(null);
        var store = new SecretStore(preferences, Path.Combine(folder, "a.key"));
        store.Set("token", "hush");
        Assert.DoesNotContain("hush", preferences.GetString("token"));
        Assert.Equal("hush", new SecretStore(preferences, Path.Combine(folder, "a.key")).Get("token"));
        // Sealed text moved to another name must not open there, so the entries of two secrets
        // cannot be swapped.
        preferences.SetString("other", preferences.GetString("token"));
        Assert.Null(store.Get("other"));
        Assert.Null(store.Get("missing"));
        Assert.Null(new SecretStore(preferences, Path.Combine(folder, "b.key")).Get("token"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, "a.key")));
    }

    /// <summary>
    /// Each call is a restart: both objects are built anew from the folder. The assignment inside
    /// the argument gives the store and the caller the same Preferences, so the caller can save
    /// what the store put there.
    /// </summary>
    SecretStore StartDevice(out Preferences preferences) => new(preferences = new(Path.Combine(folder, "preferences")), Path.Combine(folder, "key"));

    void KeepSecret()
    {
        StartDevice(out var preferences).Set("account", "hush");
        preferences.Save();
        // Empties what was reported up to here, so that the losses a test takes afterwards are its
        // own.
        while (DamagedFiles.TryTake(out _)) { }
    }

    void Damage(string name, string how)
    {
        string file = Path.Combine(folder, name);
        byte[] bytes = File.ReadAllBytes(file);
        // Flips one bit in the ninth byte from the end, so the file needs at least nine bytes. A
        // cut file carries this flip too and is one byte shorter, for example 31 bytes left of a
        // 32 byte key.
        bytes[^9] ^= 1;
        if (how == "gone")
            File.Delete(file);
        else
            File.WriteAllBytes(file, how == "changed" ? bytes : how == "cut" ? bytes[..^1] : []);
    }

    [Theory]
    [InlineData("gone"), InlineData("changed"), InlineData("cut"), InlineData("empty")]
    public void A_secret_outlasts_the_damage_of_each_file_in_turn(string how)
    {
        KeepSecret();
        // Each round must repair what it damaged before the next begins. The key spoilt in round
        // one has to be whole again when key.spare is spoilt in round two, or no good key would be
        // left. Damage also reads the file first, so one that was gone and not written again would
        // throw at its second turn.
        foreach (string name in (string[])["key", "key.spare", "preferences", "key.sealed", "key", "preferences"])
        {
            Damage(name, how);
            Assert.Equal("hush", StartDevice(out var preferences).Get("account"));
            preferences.Save();
        }
        while (DamagedFiles.TryTake(out var loss))
            Assert.Equal((DamagedFiles.Loss.Preferences, true), (loss.What, File.Exists(loss.KeptAt)));
    }

    [Fact]
    public void A_secret_that_is_lost_is_told_of_and_not_written_over()
    {
        KeepSecret();
        Damage("key", "cut");
        Damage("key.spare", "cut");
        var store = StartDevice(out var preferences);
        // Taken before Set, because the kept file must hold this old text and not the one sealed
        // for the new secret.
        string sealedText = preferences.GetString("account")!;
        Assert.Null(store.Get("account"));
        store.Set("account", "another");

        Assert.True(DamagedFiles.TryTake(out var loss));
        Assert.Equal(DamagedFiles.Loss.Secret, loss.What);
        Assert.Contains(sealedText, File.ReadAllText(loss.KeptAt));
        Assert.Equal(31, File.ReadAllBytes(Path.Combine(folder, "key.damaged-1")).Length);
    }

    [Theory]
    [InlineData("cut", "cut"), InlineData("cut", "gone"), InlineData("gone", "empty")]
    public void A_secret_that_went_with_both_its_files_is_told_of_as_such(string howPreferences, string howSpare)
    {
        KeepSecret();
        Damage("preferences", howPreferences);
        Damage("key.sealed", howSpare);
        var store = StartDevice(out _);
        Assert.Null(store.Get("account"));
        Assert.Null(store.Get("account"));

        Assert.True(DamagedFiles.TryTake(out var loss));
        Assert.Equal((DamagedFiles.Loss.Secret, true), (loss.What, File.Exists(loss.KeptAt)));
        Assert.False(DamagedFiles.TryTake(out _));
    }

    [Theory]
    [InlineData("key"), InlineData("key.spare")]
    public void One_key_will_do_when_the_other_cannot_be_read_or_written(string name)
    {
        KeepSecret();
        string file = Path.Combine(folder, name);
        // FileShare.None stops the store from opening this file while the handle is held. Later a
        // directory takes its place, so that it can be neither read nor written as a file.
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal("hush", StartDevice(out _).Get("account"));
        File.Delete(file);
        Directory.CreateDirectory(file);
        Assert.Equal("hush", StartDevice(out _).Get("account"));
    }

    [Fact]
    public void A_key_that_found_no_room_is_written_with_the_next_secret()
    {
        string[] blocked = [Path.Combine(folder, "key"), Path.Combine(folder, "key.spare")];
        Array.ForEach(blocked, path => Directory.CreateDirectory(path));
        var store = StartDevice(out _);
        store.Set("account", "hush");
        Array.ForEach(blocked, Directory.Delete);
        // The key that sealed the first secret had nowhere to go. This second Set has to write
        // that same key, or the first secret could not be opened after the restart.
        store.Set("other", "more");
        Assert.Equal("hush", StartDevice(out _).Get("account"));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("calc.exe")]
    [InlineData("javascript:alert(1)")]
    public void Only_pages_and_letters_are_opened(string address) => Assert.False(Device.Open(address));

    [Fact]
    public void Listeners_may_leave_while_they_are_called_and_an_error_stops_nobody()
    {
        var calls = new List<string>();
        var signal = new Signal<int>();
        void Once(int value)
        {
            calls.Add($"once {value}");
            signal.Remove(Once);
        }
        signal.Add(Once);
        signal.Add(_ => throw new InvalidOperationException("on purpose"));
        signal.Add(value => calls.Add($"always {value}"));
        signal.Raise(1);
        signal.Raise(2);
        Assert.Equal(["once 1", "always 1", "always 2"], calls);
        signal.SwitchOff(1);
        // The recording listener is silent now, so calls stays at 3, yet Count is still 2:
        // switched off does not mean removed.
        signal.Raise(3);
        Assert.Equal((3, 2), (calls.Count, signal.Count));
    }

    [Fact]
    public void Work_of_other_threads_comes_back_at_the_start_of_a_frame()
    {
        var host = new GameObject("host");
        var body = host.AddComponent<Body>();
        bool isDone = false, isPosted = false;
        var work = new TaskCompletionSource();
        IEnumerator Steps()
        {
            yield return work.Task;
            isDone = true;
        }
        body.StartTask(Steps());
        FrameLoop.Run(FrameLoop.Step);
        Assert.False(isDone);
        var other = new Thread(() =>
        {
            FrameLoop.Post(() => isPosted = true);
            work.SetResult();
        });
        other.Start();
        other.Join();
        // Join makes sure that Post has returned, so false here means that the action waits for
        // the frame loop and did not run on the other thread.
        Assert.False(isPosted);
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(isDone && isPosted);
        host.DestroyNow();
    }

    [Fact]
    public void Noise_is_smooth_and_stays_within_its_range()
    {
        float last = Noise.At(0, 0.3f);
        for (float x = 0; x < 50; x += 0.01f)
        {
            float value = Noise.At(x, 0.3f);
            Assert.InRange(value, 0, 1);
            // With steps of 0.01, a change of 0.04 means a slope of at most 4 per unit.
            Assert.InRange(value - last, -0.04f, 0.04f);
            last = value;
        }
    }
}
