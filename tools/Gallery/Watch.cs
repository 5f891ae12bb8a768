using System.Reflection.Metadata;
using Orvane.Engine;
using Orvane.Zarkona.Desktop;

[assembly: MetadataUpdateHandler(typeof(Orvane.Zarkona.Gallery.Watch))]

namespace Orvane.Zarkona.Gallery;

/// <summary>Shows a scene anew whenever its code has been saved, if "dotnet watch" runs the gallery, as "./play watch" does.</summary>
static class Watch
{
    static readonly AutoResetEvent changed = new(false);

    /// <summary>Called by the runtime when it has taken the new code.</summary>
    internal static void UpdateApplication(Type[]? _) => changed.Set();

    public static int InWindow(string name) => Showcase.Find(name) is not { } scene ? Shot.RefuseName(name) : GameHost.Run(scene, _ =>
    {
        if (!changed.WaitOne(0))
            return;
        Clear();
        Scenes.Load(scene);
    });

    /// <summary>Ends only by force, or when the picture cannot be taken.</summary>
    public static int InFile(string name, string file, string size = Shot.Tall, string after = Shot.Settled)
    {
        int result;
        while ((result = Shot.Take(name, file, size, after)) == 0 && changed.WaitOne())
            Clear();
        return result;
    }

    /// <summary>What goes may still copy templates, so they go last.</summary>
    static void Clear()
    {
        Scenes.Load("empty");
        Templates.ReleaseAll();
    }
}
