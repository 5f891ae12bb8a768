using Orvane.Engine.Text;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A driver that draws in software translates each new way of drawing when it first meets it, and a new screen has to wait some frames
/// for that. This draws a little of everything where nobody sees it, while the game loads: the driver keeps on the disk what it has
/// translated, and the window finds it there. What is forgotten in the <see cref="Repertoire"/> only comes late.
/// </summary>
sealed class Rehearsal : IDisposable
{
    const string Known = "Rehearsed";

    readonly Task playing;
    volatile bool isOver;

    Rehearsal(FontAsset font)
    {
        // Names this driver and this game: what they know need not be rehearsed again.
        string what = $"{DriverQueue.Driver} {typeof(Rehearsal).Module.ModuleVersionId}";
        playing = DriverQueue.IsInSoftware && Preferences.Shared.GetString(Known) != what && SideDoor.Open() is { } door
            ? Play(door, font, what)
            : Task.CompletedTask;
    }

    public bool IsPlaying => !playing.IsCompleted;

    /// <summary>On the thread that draws; none as long as there is no font. Where nothing can be gained it is over at once.</summary>
    public static Rehearsal? Begin() => FontAsset.Any is { } font ? new(font) : null;

    /// <summary>Waits for what is being translated, as the driver must not go away meanwhile.</summary>
    public void Dispose()
    {
        isOver = true;
        playing.Wait();
    }

    async Task Play(SideDoor door, FontAsset font, string what)
    {
        try
        {
            // What is drawn aside has pixels of another kind than the window, and so ways of its own.
            bool[] hasPlayed = await Task.WhenAll(PlayTwice(door, font, isAside: false), PlayTwice(door, font, isAside: true)).ConfigureAwait(false);
            if (isOver || hasPlayed.Contains(false))
                return;
            Preferences.Shared.SetString(Known, what);
            NativeHeap.Trim();
        }
        catch (Exception error)
        {
            // The game can do without, but nobody else would hear of it.
            Log.Exception(error);
        }
    }

    /// <summary>A program that the driver has kept is not quite the one that it was given, and takes translations of its own.</summary>
    Task<bool> PlayTwice(SideDoor door, FontAsset font, bool isAside)
    {
        return Task.Factory.StartNew(() => door.DrawApart(Play) && !isOver && door.DrawApart(Play), TaskCreationOptions.LongRunning);

        void Play(GRContext card, SKSurface? window)
        {
            using var aside = SKSurface.Create(card, true, new SKImageInfo(SideDoor.Side, SideDoor.Side, SKColorType.Rgba8888, SKAlphaType.Premul));
            // Under Wayland Mesa gives no surface like the window's. What would be drawn there is then translated late, as without a rehearsal.
            if ((isAside ? aside : window) is { } surface)
                new Repertoire(card, surface, door, font, () => isOver).Play();
        }
    }
}
