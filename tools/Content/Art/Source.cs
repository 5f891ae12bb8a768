using System.Collections.Concurrent;
using System.Text.Json;
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>The raw material from the packages: rendered figures by code point, one-colour icons by name, fonts.</summary>
static class Source
{
    static readonly ConcurrentDictionary<string, SKImage> figures = new();
    static readonly ConcurrentDictionary<string, SKPath> icons = new();
    static readonly Lazy<JsonDocument> iconFile = new(() => JsonDocument.Parse(File.ReadAllBytes(Packages.PathOf("@iconify-json/game-icons", "icons.json"))));

    static readonly Lazy<SKTypeface> title = new(() =>
    {
        using var font = SKData.CreateCopy(Woff.Unwrap(Font("lilita-one", "latin", 400)));
        return SKTypeface.FromData(font);
    });

    public static SKImage Figure(string code) => figures.GetOrAdd(code, static name =>
    {
        var file = Packages.PathOf("@lobehub/fluent-emoji-3d", $"assets/{name}.webp");
        using var lazy = (File.Exists(file) ? SKImage.FromEncodedData(file) : null) ?? throw new ContentException($"There is no figure {name}.");
        return lazy.ToRasterImage(true);
    });

    /// <summary>An icon's outline in a box of 512 by 512; the caller's own copy.</summary>
    public static SKPath Icon(string name) => new(icons.GetOrAdd(name, static key =>
    {
        if (!iconFile.Value.RootElement.GetProperty("icons").TryGetProperty(key, out var icon))
            throw new ContentException($"There is no icon {key}.");
        var body = icon.GetProperty("body").GetString()!;
        int from = body.IndexOf(" d=\"", StringComparison.Ordinal) + 4;
        return SKPath.ParseSvgPathData(body[from..body.IndexOf('"', from)]);
    }));

    /// <summary>A word in the display font, as an outline that starts at (0, 0) on its base line.</summary>
    public static SKPath Letters(string text, float size)
    {
        using var font = new SKFont(title.Value, size);
        return font.GetTextPath(text, SKPoint.Empty);
    }

    public static byte[] Font(string family, string script, int weight) =>
        File.ReadAllBytes(Packages.PathOf($"@fontsource/{family}", $"files/{family}-{script}-{weight}-normal.woff"));
}
