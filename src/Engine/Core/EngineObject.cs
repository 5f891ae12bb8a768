using System.Diagnostics.CodeAnalysis;

namespace Orvane.Engine;

/// <summary>
/// Whatever can be destroyed while somebody still holds it. A destroyed one equals null,
/// so late callers test with <c>==</c>; mind that <c>?.</c> and <c>??</c> do not see it.
/// </summary>
public abstract class EngineObject
{
    /// <summary>Where the copy in progress leads references to this one.</summary>
    internal EngineObject? copy;

    /// <summary>Its destruction has begun; hooks can still use it, but nothing wakes it again.</summary>
    internal bool isLeaving;

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Goes at the end of this frame; until then it can still be used.</summary>
    public abstract void Destroy();

    public static bool operator ==(EngineObject? left, EngineObject? right) =>
        ReferenceEquals(left, right) || IsNone(left) && IsNone(right);

    public static bool operator !=(EngineObject? left, EngineObject? right) => !(left == right);

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other) || other is null && IsDestroyed;

    public sealed override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    static bool IsNone([NotNullWhen(false)] EngineObject? value) => value is null || value.IsDestroyed;
}

/// <summary>What copies share: pictures and the like. Destroyed, it is gone at once.</summary>
public abstract class Asset : EngineObject;
