using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// A line of dots, spaced evenly between its key points so that each key has a dot on it.
/// Showing only some of the keys reveals a path step by step.
/// </summary>
public sealed class UIDottedLineRenderer : LineGraphic
{
    public enum OrientMode
    {
        World = 0,
        PointToNext = 1,
    }

    public OrvAssetSprite? spriteAsset;

    [NotCopied] Sprite? m_loadedSprite;

    /// <summary>The room between two dots, in dots.</summary>
    public float gapDistance { get; set => Set(ref field, value); } = 1;

    public OrientMode orientMode { get; set { field = value; SetVerticesDirty(); } }

    /// <summary>Which of the points are keys, in rising order; without two, the first and the last.</summary>
    public int[]? keyIndices { get; set { field = value; SetVerticesDirty(); } }

    public int startKeyIndex { get; set => Set(ref field, Math.Max(0, value)); }

    /// <summary>Keys from this one on are not shown; a negative number shows all.</summary>
    public int displayKeyCount { get; set => Set(ref field, value); }

    public float actualGapDist => LineThickness * gapDistance;

    public override Texture? MainTexture => Dot?.Texture;

    Sprite? Dot => m_loadedSprite ??= spriteAsset?.GetSprite();

    public void SetKeyIndices(int[]? keyIndices) => this.keyIndices = keyIndices;

    /// <summary>The corners of the dot at a share of the way between two points.</summary>
    public (Vertex, Vertex, Vertex, Vertex) CreateDot(Vector2 start, Vector2 end, float t)
    {
        var center = Vector2.Lerp(start, end, Math.Clamp(t, 0, 1));
        var ahead = (orientMode == OrientMode.PointToNext && start != end ? Vector2.Normalize(end - start) : Vector2.UnitY) * LineThickness / 2;
        var left = new Vector2(-ahead.Y, ahead.X);
        var uv = Dot?.UV ?? new(0, 0, 1, 1);
        return (new(center - left - ahead, Color, new(uv.Right, uv.Y)), new(center + left - ahead, Color, uv.Min),
            new(center + left + ahead, Color, new(uv.X, uv.Top)), new(center - left + ahead, Color, uv.Max));
    }

    protected override void BuildMesh(Mesh into)
    {
        if (Points.Length < 2 || LineThickness <= 0)
            return;
        ReadOnlySpan<int> keys = keyIndices is { Length: >= 2 } ? keyIndices.AsSpan() : [0, Points.Length - 1];
        int end = displayKeyCount < 0 ? keys.Length : Math.Min(displayKeyCount, keys.Length);
        if (end - startKeyIndex < 2)
            return;
        for (int key = startKeyIndex + 1; key < end; key++)
            AddStretch(into, keys[key - 1], keys[key]);
        AddDot(into, keys[end - 1] - 1, 1);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetAllDirty();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (m_loadedSprite != null)
            spriteAsset?.UnloadSprite(m_loadedSprite);
        m_loadedSprite = null;
    }

    /// <summary>From one key up to the next, which has its dot from the stretch after.</summary>
    void AddStretch(Mesh into, int first, int last)
    {
        float whole = 0;
        for (int i = first; i < last; i++)
            whole += LengthAfter(i);
        int dots = Math.Max(1, MathUtil.RoundToInt(whole / Math.Max(LineThickness + actualGapDist, 1)));
        int point = first;
        float passed = 0;
        for (int dot = 0; dot < dots; dot++)
        {
            float place = whole * dot / dots;
            while (point < last - 1 && passed + LengthAfter(point) <= place)
                passed += LengthAfter(point++);
            AddDot(into, point, place > passed ? (place - passed) / LengthAfter(point) : 0);
        }
    }

    float LengthAfter(int point) => Vector2.Distance(PlaceOf(Points[point]), PlaceOf(Points[point + 1]));

    void AddDot(Mesh into, int point, float share)
    {
        var (a, b, c, d) = CreateDot(PlaceOf(Points[point]), PlaceOf(Points[point + 1]), share);
        into.AddQuad(a, b, c, d);
    }
}
