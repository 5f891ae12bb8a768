using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>
/// One tile on the board: it gathers speed between cells, lands with a spring, and lights up when it is held or hinted at.
/// It decides nothing; fingers go to the board as requests.
/// </summary>
public sealed partial class TileView : Component, IObjectPoolHandler, IUnloadable
{
    const float LandingSpring = 0.33f;

    public VecInt2 gridPosition;
    public Transform viewTransform = null!;
    public CanvasGroup viewCanvasGroup = null!;
    public Animator anim = null!;
    public UIMaterialModifier? materialMod;

    /// <summary>Lies over the picture, in the shape of its element.</summary>
    public Image light = null!;

    /// <summary>Units a second at the start of a movement, before its speed factor.</summary>
    public float startVelocity;
    public float acceleration;

    MatchBoardView? board;
    Vector3 start, target;
    float velocity;
    GameObject? tileInstance;

    public bool IsMoving { get; private set; }

    /// <summary>What it shows now, which may be some steps behind the model.</summary>
    public (TileType Type, TileElement Element) Shown { get; private set; }

    public void Initialize(MatchBoardView view)
    {
        Unbind();
        board = view;
        Transform.SetParent(view.tilesRoot, keepWorldPlace: true);
        (viewCanvasGroup.Alpha, anim.Enabled, IsMoving) = (1, true, false);
        view.EventRequestSwapHintStart += OnDisplaySwapHintStart;
        view.EventRequestSwapHintEnd += OnDisplaySwapHintEnd;
    }

    /// <summary>A kind and element without a picture change nothing.</summary>
    public void SetVisual(TileType tileType, TileElement tileElement)
    {
        if (board?.GetTileViewSpriteFactory().Create((tileType, tileElement)) is not { } prefab)
            return;
        DropVisual();
        Shown = (tileType, tileElement);
        light.Sprite = Elements.Picture("TileHighlight", tileElement);
        tileInstance = prefab.Instantiate(viewTransform);
        if (tileInstance == null || materialMod == null)
            return;
        var targets = new List<UIMaterialModifierTarget>();
        tileInstance.GetComponentsInChildren(targets);
        targets.ForEach(materialMod.AddTarget);
    }

    public void BeginTargetedMovement(VecInt2 targetGrid, float speedMult)
    {
        StopMovement();
        gridPosition = targetGrid;
        SetOff(speedMult);
    }

    /// <summary>Enters its cell from another row of its column, which may lie beyond the board.</summary>
    public void BeginDropMovement(int startY, float speedMult)
    {
        MoveTo(board!.GetViewPositionForGrid(new(gridPosition.x, startY)));
        SetOff(speedMult);
    }

    public void SnapToGridImmediately()
    {
        MoveTo(target = board!.GetViewPositionForGrid(gridPosition));
        IsMoving = false;
    }

    public void StopMovement()
    {
        if (IsMoving)
            SnapToGridImmediately();
    }

    /// <summary>Whole inside the board, and nothing one cell above or below it.</summary>
    public float GetAlphaByPosition(Vector2 viewPosition)
    {
        float half = board!.gridSize / 2;
        float beyond = Math.Max(viewPosition.Y + half - board.Bounds.Top, board.Bounds.Y - (viewPosition.Y - half));
        return 1 - Math.Clamp(beyond / board.gridSize, 0, 1);
    }

    public void OnSpawn() { }

    public void OnRelease() => Unload();

    public void Unload()
    {
        DropVisual();
        if (anim != null)
            anim.Enabled = false;
        IsMoving = false;
        Unbind();
    }

    protected override void OnDestroyed() => Unload();

    // After the tasks, so that a tile sets off in the very frame of the swap.
    protected override void OnLateUpdate()
    {
        if (!IsMoving)
            return;
        float delta = Time.Delta;
        velocity += acceleration * delta;
        var way = target - Transform.LocalPosition;
        float distance = way.Length(), left = distance - (velocity + acceleration * delta / 2) * delta;
        IsMoving = left > 0;
        MoveTo(IsMoving ? target - way / distance * left : target);
        if (IsMoving || target == start)
            return;
        var direction = Vector3.Normalize(target - start);
        PlaySpring(direction.X, direction.Y, LandingSpring);
    }

    void SetOff(float speedMult)
    {
        (start, target) = (Transform.LocalPosition, board!.GetViewPositionForGrid(gridPosition));
        (velocity, IsMoving) = (startVelocity * (speedMult > 0 ? speedMult : 1), true);
    }

    void MoveTo(Vector3 place)
    {
        Transform.LocalPosition = place;
        viewCanvasGroup.Alpha = GetAlphaByPosition(new(place.X, place.Y));
    }

    void DropVisual()
    {
        OnDisplaySwapHintEnd();
        if (materialMod != null)
            materialMod.RemoveAllTargets();
        // At once: the tile may be handed out again within this frame.
        if (tileInstance != null)
            tileInstance.DestroyNow();
        (tileInstance, Shown) = (null, default);
    }

    void Unbind()
    {
        board?.EventRequestSwapHintStart -= OnDisplaySwapHintStart;
        board?.EventRequestSwapHintEnd -= OnDisplaySwapHintEnd;
        board = null;
    }
}
