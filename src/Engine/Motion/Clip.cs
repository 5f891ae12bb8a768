namespace Orvane.Engine;

/// <summary>Motions of an object and its children over a stretch of time, with calls on the way. Shared by all who play it.</summary>
[Shared]
public sealed class Clip(float length)
{
    internal readonly record struct Track(string Path, AnimatedProperty Property, Curve Curve, string? Parameter);

    internal readonly record struct Event(float Time, Action<GameObject> Call);

    internal readonly List<Track> tracks = [];
    internal readonly List<Event> events = [];

    /// <summary>Seconds.</summary>
    public float Length => length;

    public bool IsLooping { get; private set; }

    /// <summary>
    /// Moves a property of a child (path of names joined with slashes; "" is the object itself) along a curve over seconds.
    /// With a parameter the curve's value is multiplied by it, which turns one clip into every direction and strength.
    /// </summary>
    public Clip Move(string path, AnimatedProperty property, Curve curve, string? by = null)
    {
        tracks.Add(new(path, property, curve, by));
        return this;
    }

    /// <summary>Mixes a graphic's colour from one to another as a curve goes from 0 to 1. Its alpha stays.</summary>
    public Clip Tint(string path, Color from, Color to, Curve share) => Move(path, AnimatedProperty.Red, share.Between(from.r, to.r))
        .Move(path, AnimatedProperty.Green, share.Between(from.g, to.g)).Move(path, AnimatedProperty.Blue, share.Between(from.b, to.b));

    /// <summary>Calls back at a time of the clip, with the object that plays it.</summary>
    public Clip At(float time, Action<GameObject> call)
    {
        events.Add(new(time, CopyRules.RefuseCaptures(call)));
        return this;
    }

    /// <summary>The same with a component of that object, if it has one of this kind.</summary>
    public Clip At<T>(float time, Action<T> call) where T : class
    {
        CopyRules.RefuseCaptures(call);
        return At(time, owner =>
        {
            if (owner.GetComponent<T>() is { } component)
                call(component);
        });
    }

    public Clip Loop()
    {
        IsLooping = true;
        return this;
    }
}
