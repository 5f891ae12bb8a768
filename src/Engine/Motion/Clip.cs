namespace Orvane.Engine;

/// <summary>Motions of an object and its children over a stretch of time, with calls on the way. Shared by all who play it.</summary>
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

    /// <summary>Calls back at a time of the clip, with the object that plays it.</summary>
    public Clip At(float time, Action<GameObject> call)
    {
        events.Add(new(time, call));
        return this;
    }

    /// <summary>The same with a component of that object, if it has one of this kind.</summary>
    public Clip At<T>(float time, Action<T> call) where T : class => At(time, owner =>
    {
        if (owner.GetComponent<T>() is { } component)
            call(component);
    });

    public Clip Loop()
    {
        IsLooping = true;
        return this;
    }
}
