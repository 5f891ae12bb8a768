using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// Something to see on a canvas. Its triangles and its material are made anew only when marked dirty,
/// and then pass through the modifiers on the same object.
/// </summary>
public abstract class Graphic : Component
{
    static readonly ConcurrentDictionary<Type, bool> plainTypes = new();

    readonly bool drawsOnlyTriangles;
    [NotCopied] Mesh? mesh;
    [NotCopied] Material? renderMaterial;
    [NotCopied] bool hasMesh, hasMaterial;
    Rect bounds;
    int lookVersion;
    Color color = Color.White;
    Material material = Material.Default;

    /// <summary>The texture that it was last seen with since it was enabled.</summary>
    [NotCopied] internal Texture? lastDrawn;

    protected Graphic() => drawsOnlyTriangles = plainTypes.GetOrAdd(GetType(), static type =>
        type.GetMethod(nameof(Draw), BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType == typeof(Graphic));

    /// <summary>Raised when the material was marked dirty.</summary>
    public event Action? MaterialDirty;

    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            SetVerticesDirty();
        }
    }

    /// <summary>Taking none leads back to <see cref="Material.Default"/>.</summary>
    [AllowNull]
    public Material Material
    {
        get => material;
        set
        {
            if (ReferenceEquals(material, value))
                return;
            material = value ?? Material.Default;
            SetMaterialDirty();
        }
    }

    /// <summary>The material that is drawn with, after all modifiers.</summary>
    public Material MaterialForRendering
    {
        get
        {
            if (!hasMaterial)
                MakeMaterial();
            return renderMaterial!;
        }
    }

    /// <summary>Whether a pointer can hit it.</summary>
    public bool RaycastTarget { get; set; } = true;

    /// <summary>The canvas it is drawn on; none while it is not seen.</summary>
    public Canvas? Canvas { get; internal set; }

    public RectTransform Rect => GameObject.Rect;

    /// <summary>The texture its triangles are cut from; none draws them in plain colour.</summary>
    public virtual Texture? MainTexture => null;

    /// <summary>
    /// Whether it would draw the same again, as far as triangles, material and place don't tell.
    /// One that draws anything else and cannot say so is drawn in every frame.
    /// </summary>
    protected internal virtual bool IsStill => drawsOnlyTriangles;

    /// <summary>Another number whenever it may look different.</summary>
    internal virtual int LookVersion => lookVersion;

    /// <summary>What it draws on, in its own space; none when it cannot say. It is skipped while that is out of sight.</summary>
    protected internal virtual Rect? DrawnArea => drawsOnlyTriangles ? bounds : null;

    public void SetVerticesDirty()
    {
        hasMesh = false;
        lookVersion++;
    }

    public void SetMaterialDirty()
    {
        hasMaterial = false;
        lookVersion++;
        MaterialDirty?.Invoke();
    }

    /// <summary>It may want another size now.</summary>
    public void SetLayoutDirty()
    {
        if (GameObject is not null)
            LayoutPass.Mark(GameObject);
    }

    public void SetAllDirty()
    {
        SetVerticesDirty();
        SetMaterialDirty();
        SetLayoutDirty();
    }

    /// <summary>Whether a point of the world is on it. Those of odd shape look closer.</summary>
    public virtual bool Hits(Vector2 worldPoint) => Transform.PointUnder(worldPoint) is { } local && Rect.Rect.Contains(local);

    /// <summary>
    /// Draws the graphic. The base draws its triangles; others draw on <see cref="DrawContext.Canvas"/>
    /// in the colour <see cref="DrawContext.Color"/>, which has all tints and fades in it.
    /// Not called while there are no triangles, or only invisible ones.
    /// </summary>
    protected internal virtual void Draw(DrawContext context) => context.DrawMesh(Triangles, MainTexture, MaterialForRendering);

    /// <summary>Fills the mesh with triangles in the object's space; the base gives its rectangle in its colour.</summary>
    protected virtual void BuildMesh(Mesh into) => into.AddRect(Rect.Rect, new(0, 0, 1, 1), color);

    /// <summary>The triangles after all modifiers.</summary>
    protected internal Mesh Triangles
    {
        get
        {
            if (!hasMesh || mesh!.Awaited is { IsReady: true })
                MakeMesh();
            return mesh!;
        }
    }

    protected override void OnEnabled()
    {
        DrawList.Changed();
        SetLayoutDirty();
    }

    protected override void OnDisabled()
    {
        (Canvas, lastDrawn) = (null, null);
        DrawList.Changed();
        SetLayoutDirty();
    }

    protected override void OnRectChanged()
    {
        SetVerticesDirty();
        SetLayoutDirty();
    }

    protected override void OnAnimated()
    {
        SetVerticesDirty();
        SetMaterialDirty();
    }

    void MakeMesh()
    {
        hasMesh = true;
        mesh ??= new();
        mesh.Clear();
        try
        {
            BuildMesh(mesh);
            foreach (var component in GameObject.components)
                if (component is IMeshModifier modifier && component.IsActiveAndEnabled)
                {
                    mesh.DropParts();
                    modifier.ModifyMesh(mesh);
                }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
        mesh.DropInvisible();
        bounds = mesh.Bounds();
    }

    void MakeMaterial()
    {
        hasMaterial = true;
        renderMaterial = material;
        try
        {
            foreach (var component in GameObject.components)
                if (component is IMaterialModifier modifier)
                    renderMaterial = modifier.GetModifiedMaterial(renderMaterial);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }
}
