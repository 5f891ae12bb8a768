using System.Numerics;

namespace Orvane.Engine.Text;

/// <summary>
/// A text on a rectangle. Its colour applies to letters that markup doesn't colour itself; outlines keep theirs.
/// All places it tells are in its own space.
/// </summary>
public class Label : Graphic, ILayoutElement
{
    readonly TextLayout layout = new();
    [NotCopied] Mesh? picture;
    string? text = "";

    public string Text
    {
        get => text ??= layout.Source.ToString();
        set
        {
            SetText(value);
            text = value ?? "";
        }
    }

    /// <summary>
    /// Where size and colour differ from the last style's, the label takes them over; after that it can have its own.
    /// </summary>
    public TextStyle Style
    {
        get => layout.Style;
        set
        {
            if (layout.Style.Color != value.Color)
                Color = value.Color;
            layout.Style = value;
            SetLayoutDirty();
            OnStyleChanged();
        }
    }

    public FontAsset? Font { get => Style.Font; set => Style = Style with { Font = value }; }

    public TextMaterial FontMaterial { get => Style.Material; set => Style = Style with { Material = value }; }

    public TextGradient? Gradient { get => Style.Gradient; set => Style = Style with { Gradient = value }; }

    public float FontSize
    {
        get => layout.Size;
        set
        {
            layout.Size = value;
            SetLayoutDirty();
            OnStyleChanged();
        }
    }

    /// <summary>When above 0, the text shrinks down to this size to fit.</summary>
    public float MinFontSize { get => layout.MinSize; set => layout.MinSize = value; }

    /// <summary>The size that the text has now, shrunk or not.</summary>
    public float FittedFontSize => Layout.FittedSize;

    public TextAlignment Alignment { get => layout.Alignment; set => layout.Alignment = value; }

    public TextOverflow Overflow { get => layout.Overflow; set => layout.Overflow = value; }

    public bool Wrap
    {
        get => layout.Wrap;
        set
        {
            layout.Wrap = value;
            SetLayoutDirty();
        }
    }

    /// <summary>Off for texts that players wrote.</summary>
    public bool IsMarkup
    {
        get => layout.IsMarkup;
        set
        {
            layout.IsMarkup = value;
            SetLayoutDirty();
        }
    }

    /// <summary>Bends the base line: tells for a share of the width how far letters are lifted there, and how steeply the line climbs.</summary>
    public Func<float, (float Lift, float Slope)>? Bend { get => layout.Bend; set => layout.Bend = value; }

    /// <summary>The text as it is read, without markup.</summary>
    public ReadOnlySpan<char> Characters => layout.Characters;

    public ReadOnlySpan<TextLine> Lines => Layout.Lines;

    /// <summary>The places of all characters, and of the end of the text as one more.</summary>
    public ReadOnlySpan<TextCharacter> Places => Layout.Places;

    /// <summary>How many characters from the start on the rectangle has room for.</summary>
    public int FittingCharacters => Layout.FittingCharacters;

    /// <summary>The width of the longest line when none has to wrap.</summary>
    public float PreferredWidth => layout.Measure().X;

    /// <summary>The height of all lines at the rectangle's width.</summary>
    public float PreferredHeight => HeightFor(Rect.Size.X);

    public float HeightFor(float width) => layout.Measure(width).Y;

    public LayoutSize GetLayoutSize(int axis) => new(0, axis == 0 ? PreferredWidth : PreferredHeight, -1);

    /// <summary>Shows a text that needn't be kept as a string.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (!layout.SetText(text))
            return;
        this.text = null;
        SetLayoutDirty();
        OnTextChanged();
    }

    /// <summary>The name of the link at a point of the world; none beside links.</summary>
    public string? LinkAt(Vector2 worldPoint)
    {
        return Transform.PointUnder(worldPoint) is { } local ? Layout.LinkAt(local) : null;
    }

    protected virtual void OnTextChanged() { }

    /// <summary>It has another style or size of letters.</summary>
    protected virtual void OnStyleChanged() { }

    protected internal override bool IsStill => layout.IsPainted;

    internal override int LookVersion => base.LookVersion + layout.Paintings;

    // Outlines, shadows and accents reach beyond the lines, by less than a letter.
    protected internal override Rect? DrawnArea
    {
        get
        {
            if (layout.Source.IsEmpty)
                return default(Rect);
            if (Bend is not null)
                return null;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly var line in Lines)
                (min, max) = (Vector2.Min(min, new(line.X, line.Top - line.Height)), Vector2.Max(max, new(line.X + line.Width, line.Top)));
            return Lines.IsEmpty ? default : Engine.Rect.Between(min, max).Grown(FontSize);
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        if (context.SketchScale != null)
            return;
        Layout.Draw(context.Canvas, Color, context.Color);
        foreach (var (sprite, place, isTinted) in layout.Sprites)
        {
            Color tint = Triangles.Vertices[0].Color;
            picture ??= new();
            picture.Clear();
            picture.AddRect(place, sprite.UV, tint * (isTinted ? Color : Color.White.WithAlpha(Color.a)));
            context.DrawMesh(picture, sprite.Texture, MaterialForRendering);
        }
    }

    // White, so that what modifiers make of it is the tint for the whole text.
    protected override void BuildMesh(Mesh into) => into.AddRect(Rect.Rect, new(0, 0, 1, 1), Color.White);

    TextLayout Layout
    {
        get
        {
            layout.Box = Rect.Rect;
            return layout;
        }
    }
}
