namespace Orvane;

/// <summary>A plain object that is made when somebody first asks for it.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? _instance;

    protected Singleton() { }

    public static T instance
    {
        get
        {
            if (_instance is null)
            {
                _instance = new();
                _instance.Init();
            }
            return _instance;
        }
    }

    /// <summary>Once, right after it was made; it can already be asked for.</summary>
    protected virtual void Init() { }
}
