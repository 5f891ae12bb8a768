namespace Orvane.Engine;

/// <summary>Tells the copier a signal of any kind.</summary>
interface ISignal;

/// <summary>
/// An event that templates and code fill with listeners. They may come and go while it is being raised; an error in one
/// is logged and the others still hear. Copies of a template listen with their own components.
/// </summary>
public abstract class SignalBase<TListener> : ISignal where TListener : Delegate
{
    TListener?[] listeners = [];

    public int Count => listeners.Length;

    public void Add(TListener listener) => listeners = [.. listeners, listener];

    /// <summary>Takes one away; one that never listened changes nothing.</summary>
    public void Remove(TListener listener)
    {
        int index = Array.LastIndexOf(listeners, listener);
        if (index >= 0)
            listeners = [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    public void Clear() => listeners = [];

    /// <summary>The object that a listener belongs to; none for free functions and those switched off.</summary>
    public object? TargetOf(int index) => listeners[index]?.Target;

    /// <summary>Keeps the listener's place but no longer calls it.</summary>
    public void SwitchOff(int index)
    {
        listeners = [.. listeners];
        listeners[index] = null;
    }

    protected void Call<TState>(TState state, Action<TListener, TState> call)
    {
        foreach (var listener in listeners)
        {
            if (listener == null)
                continue;
            try
            {
                call(listener, state);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}

public sealed class Signal : SignalBase<Action>
{
    public void Raise() => Call(0, static (listener, _) => listener());
}

public sealed class Signal<T> : SignalBase<Action<T>>
{
    public void Raise(T value) => Call(value, static (listener, v) => listener(v));
}

public sealed class Signal<T1, T2> : SignalBase<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second) => Call((first, second), static (listener, v) => listener(v.first, v.second));
}
