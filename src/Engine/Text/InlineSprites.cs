namespace Orvane.Engine.Text;

/// <summary>A picture between letters. Lengths are shares of the font size.</summary>
/// <param name="Height">How tall it is drawn; its width follows.</param>
/// <param name="Drop">How far it reaches below the line that letters stand on.</param>
/// <param name="Margin">Room on either side.</param>
public readonly record struct InlineSprite(Sprite Sprite, float Height = 1.1f, float Drop = 0.2f, float Margin = 0.04f)
{
    /// <summary>It never takes the colour of the letters, whatever its tag asks.</summary>
    public bool HasOwnColors { get; init; }

    internal float Width => Height * Sprite.Width / Sprite.Height;

    internal float Advance => Width + Margin * 2;
}

/// <summary>Where texts look for the pictures that their sprite tags name.</summary>
public interface IInlineSprites
{
    /// <param name="sheet">Empty when the tag names none.</param>
    bool TryFind(ReadOnlySpan<char> sheet, ReadOnlySpan<char> name, out InlineSprite sprite);
}

/// <summary>A named sheet of pictures for texts.</summary>
[Shared]
public sealed class InlineSpriteSheet(string name) : IInlineSprites
{
    readonly Dictionary<string, InlineSprite> sprites = [];

    public string Name { get; } = name;

    public void Add(string name, InlineSprite sprite)
    {
        sprites[name] = sprite;
        TextSources.Changed();
    }

    public bool TryFind(ReadOnlySpan<char> sheet, ReadOnlySpan<char> name, out InlineSprite sprite)
    {
        sprite = default;
        return (sheet.IsEmpty || sheet.SequenceEqual(Name)) && sprites.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out sprite);
    }
}

/// <summary>The pictures that all texts can use. Sources may come and go while the game runs; texts on screen follow.</summary>
public static class TextSources
{
    static readonly List<IInlineSprites> sprites = [];

    /// <summary>Counts the changes, so that a text knows when to be laid out anew.</summary>
    internal static int Version { get; private set; }

    /// <summary>Asked after all sources that are already there.</summary>
    public static void Add(IInlineSprites source)
    {
        if (sprites.Contains(source))
            return;
        sprites.Add(source);
        Changed();
    }

    public static void Remove(IInlineSprites source)
    {
        if (sprites.Remove(source))
            Changed();
    }

    internal static void Changed() => Version++;

    internal static bool TryFind(ReadOnlySpan<char> sheet, ReadOnlySpan<char> name, out InlineSprite sprite)
    {
        foreach (var source in sprites)
            if (source.TryFind(sheet, name, out sprite))
                return true;
        sprite = default;
        return false;
    }
}
