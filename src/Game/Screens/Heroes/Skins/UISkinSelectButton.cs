/*
 * Shows one costume as a face that can stand at any place of the ring, and moves it there at once
 * or in a glide. The owning UISkinSelection calls Initialize first, then SetPosition or Move, and
 * initializes the same button again when it comes round with another costume. Between those calls
 * the button follows the selection's event to show or hide its mark. Unload ends the glide and the
 * subscription.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One costume in the ring: its face, or a lock. It glides from place to place, and is largest in the middle, at 0.</summary>
public sealed class UISkinSelectButton : Component, IUnloadable
{
    /// <summary>
    /// Put spaces faces by Step and shrinks them by distance: place 0 has scale 1, place 1 stands
    /// at 140 with scale 0.72, and place 2 stands at 280, still at 0.72.
    /// </summary>
    const float FaceSize = 152, Step = 140;

    public CanvasGroup canvasGroup = null!;
    public GameObject lockedPanel = null!, selectedPanel = null!;
    public UIAnchor anchorSkinIcon = null!;
    public float moveTime = 0.2f;
    public Ease moveEase = Ease.OutQuad;

    [NotCopied] UISkinSelection? parentView_;
    [NotCopied] Tween? moving;
    string? skinId_;

    /// <summary>
    /// The place it belongs to, which during a glide is already the end.
    /// </summary>
    public int Position { get; private set; }

    /// <summary>
    /// The usual look, with no id, is always unlocked; without player data any other is locked.
    /// </summary>
    public static bool IsSkinUnlocked(string unitTemplateId, string? skinId) =>
        string.IsNullOrEmpty(skinId) || CurrentPlayer.data?.skinsManager?.IsHaveSkin(skinId) == true;

    public void Initialize(UISkinSelection parentView, string unitTemplateId, string? skinId)
    {
        // Leaves the former parent first, so a button initialized again hears each selection once.
        parentView_?.onSkinSelected -= OnSkinSelectionChanged;
        (parentView_, skinId_) = (parentView, skinId);
        parentView.onSkinSelected += OnSkinSelectionChanged;
        bool isOwned = IsSkinUnlocked(unitTemplateId, skinId);
        anchorSkinIcon.AddOrRemoveChild(isOwned);
        anchorSkinIcon.GetChild<UIUnitSkin>()?.Initialize(unitTemplateId, skinId);
        lockedPanel.SetActive(!isOwned);
        // Last, because the mark depends on both the new id and the lock panel set above.
        OnSkinSelectionChanged(parentView.SelectedSkinId);
    }

    public void SetPosition(int index)
    {
        moving?.Stop();
        Put(Position = index);
    }

    public void SetIsVisible(bool visible) => (canvasGroup.Alpha, canvasGroup.BlocksRaycasts) = (visible ? 1 : 0, visible);

    public void Move(int startPos, int endPos, bool isVisible)
    {
        // Read before SetIsVisible overwrites it, so a fade cut short goes on from where it was.
        float alpha = canvasGroup.Alpha;
        // The end state is set first, so it holds even when no glide follows, and a further turn
        // reads the right place.
        SetPosition(endPos);
        SetIsVisible(isVisible);
        if (moveTime <= 0 || !IsActiveAndEnabled)
            return;
        // Puts the face back at its start, so it is not seen at the end before the tween begins.
        Glide(0);
        moving = Tween.Value(this, 0, 1, moveTime, Glide).Ease(moveEase);

        void Glide(float share)
        {
            Put(float.Lerp(startPos, endPos, share));
            canvasGroup.Alpha = float.Lerp(alpha, isVisible ? 1 : 0, share);
        }
    }

    /// <summary>
    /// The usual look matches by null on both sides. A locked costume never gets the mark.
    /// </summary>
    public void OnSkinSelectionChanged(string? skinId) => selectedPanel.SetActive(skinId == skinId_ && !lockedPanel.ActiveSelf);

    public void Unload()
    {
        moving?.Stop();
        anchorSkinIcon.Unload();
        parentView_?.onSkinSelected -= OnSkinSelectionChanged;
        (parentView_, skinId_) = (null, null);
    }

    internal static UISkinSelectButton Make(Component ring)
    {
        var root = Build.Group(ring, "Costume").SetSize(FaceSize, FaceSize);
        var button = root.GameObject.AddComponent<UISkinSelectButton>();
        root.Pressable();
        button.canvasGroup = root.GameObject.AddComponent<CanvasGroup>();
        // Put scales the root's first child, so no other child may come ahead of this cell.
        var cell = Build.Row(root, Tone.Dark, FaceSize, FaceSize);
        button.anchorSkinIcon = Build.Anchor(cell, UIObjectPoolManager.ObjectType.UnitSkinSmall, FaceSize, FaceSize);
        button.lockedPanel = Build.Icon(cell, Look.Piece("Lock"), FaceSize * 0.6f).GameObject;
        button.selectedPanel = Build.Icon(cell, Look.Piece("Checkbox_On"), 56).At(1, 1).Place(14, 14).GameObject;
        return button;
    }

    // The face is scaled, not the button, whose size belongs to its press.
    void Put(float position) => this.Place(position * Step, 0).Transform.Children[0].Scaled(1 - 0.28f * Math.Min(1, Math.Abs(position)));
}
