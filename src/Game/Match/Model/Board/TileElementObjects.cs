namespace Orvane.Zarkona.Model;

/// <summary>One value for each element: a colour, a text, a picture.</summary>
public class TileElementObjects<T>
{
    public T? red, green, blue, yellow, purple, none;

    public TileElementObjects() => Init();

    /// <summary>Called while the object is made, for tables with values of their own.</summary>
    protected virtual void Init() { }

    /// <summary>The type's default for a mask of several elements.</summary>
    public T? GetElementObject(TileElement element) => element switch
    {
        TileElement.None => none,
        TileElement.Red => red,
        TileElement.Green => green,
        TileElement.Blue => blue,
        TileElement.Yellow => yellow,
        TileElement.Purple => purple,
        _ => default,
    };

    public void SetElementObject(TileElement element, T? value)
    {
        switch (element)
        {
            case TileElement.None: none = value; break;
            case TileElement.Red: red = value; break;
            case TileElement.Green: green = value; break;
            case TileElement.Blue: blue = value; break;
            case TileElement.Yellow: yellow = value; break;
            case TileElement.Purple: purple = value; break;
        }
    }

    /// <summary>All values that are set, the one for no element last.</summary>
    public IEnumerable<T> GetElementObjects()
    {
        foreach (var value in new[] { red, green, blue, yellow, purple, none })
            if (value != null)
                yield return value;
    }
}
