/*
 * Lets the player turn through a hero's costumes, with the figure showing the one in the middle.
 * Initialize builds a list of ids whose first entry is the middle, and deals it out to the buttons
 * by position. A turn rotates that list, moves each button one place, and sends the button that
 * falls off one end to wait unseen at the other. Selecting and displaying are separate: each
 * costume in the middle is displayed, but only an unlocked one is selected. Nothing is saved here;
 * a caller can compare through IsHaveSkinChanged.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A hero's figure, and a ring of its costumes that turns by one at a time. One that the player owns is chosen by turning
/// to it; any other is only named. The hero's usual look has no id.
/// </summary>
public sealed class UISkinSelection : Component, IUnloadable
{
    public delegate void SkinDisplayedDelegate(string? skinId);

    public SkinDisplayedDelegate? onSkinDisplayed, onSkinSelected;
    public UIUnitInfo unitInfo = null!;
    public UIColorTintGroup lockedTint = null!;
    public GameObject skinSelectPanel = null!, skinLockedPanel = null!;
    public UIButton buttonL = null!, buttonR = null!;
    public UITextInt skinCountText = null!;

    /// <summary>An odd number. The outermost two are unseen, and wait to come in.</summary>
    public UISkinSelectButton[] skinButtons = [];

    /// <summary>The first is in the middle.</summary>
    readonly List<string?> skinIds_ = [];

    [NotCopied] IUnit? unit_;
    /// <summary>
    /// What the hero wore at Initialize, the measure for IsHaveSkinChanged.
    /// </summary>
    string? originalSkinId_;
    bool isShowSelection_;
    /// <summary>
    /// The two unseen places at the ends; the seen ones lie strictly between them.
    /// </summary>
    int minPos_, maxPos_;

    public string? SelectedSkinId { get; private set; }

    /// <param name="isOverrideSkinId">Begins with another costume than the one that the hero wears.</param>
    public void Initialize(IUnit unit, bool isShowSelection, bool isOverrideSkinId, string? overrideSkinId)
    {
        if (skinButtons.Length % 2 == 0)
            Log.Error("[UISkinSelection].Initialize: Skin Select buttons must have an odd count", this);
        (unit_, isShowSelection_, originalSkinId_) = (unit, isShowSelection, unit.GetSkinData()?.skinId);
        SelectedSkinId = isOverrideSkinId ? overrideSkinId : originalSkinId_;
        // The skin is left out here because DisplaySkin sets it next, with the lock taken into
        // account.
        unitInfo.SetUnit(unit, -1, isSetSkin: false);
        DisplaySkin(SelectedSkinId);

        skinIds_.Clear();
        skinIds_.AddRange([null, .. Offered(unit)]);
        // Brings the selected costume to the front. One that is not on offer gives -1, raised to
        // 0, so the usual look takes the middle.
        Rotate(Math.Max(0, skinIds_.IndexOf(SelectedSkinId)));
        skinSelectPanel.SetActive(skinIds_.Count > 1);
        // The usual look is counted too.
        skinCountText.value = skinIds_.Count;
        int seen = Math.Min(skinIds_.Count, skinButtons.Length - 2);
        // Division rounds toward zero. With five buttons and three or more costumes, seen is 3 and
        // the places run from -2 to 2. With two costumes seen is 2, -3 / 2 gives -1, the places
        // run from -1 to 2, and the fifth button is switched off.
        minPos_ = -(seen + 1) / 2;
        maxPos_ = minPos_ + seen + 1;
        foreach (var (index, button) in skinButtons.Index())
        {
            int position = minPos_ + index;
            button.GameObject.SetActive(skinIds_.Count > 1 && position <= maxPos_);
            if (!button.GameObject.ActiveSelf)
                continue;
            button.Initialize(this, unit.GetTemplateId(), SkinAt(position));
            button.SetPosition(position);
            button.SetIsVisible(IsSeen(position));
        }
    }

    public bool IsInitialized() => unit_ != null;

    public bool IsHaveSkinChanged() => unit_ != null && SelectedSkinId != originalSkinId_;

    /// <summary>
    /// Before Initialize everything counts as locked. When the selection is not shown, nothing
    /// does.
    /// </summary>
    public bool IsSkinLocked(string? skinId) => unit_ == null || isShowSelection_ && !UISkinSelectButton.IsSkinUnlocked(unit_.GetTemplateId(), skinId);

    /// <summary>
    /// Stores the id before raising the event. The figure is not touched; that is the work of
    /// DisplaySkin.
    /// </summary>
    public void SelectSkin(string? skinId)
    {
        SelectedSkinId = skinId;
        onSkinSelected?.Invoke(skinId);
    }

    public void DisplaySkin(string? skinId)
    {
        bool isLocked = IsSkinLocked(skinId);
        // A locked costume is not put on the figure, which stands darkened in its usual look.
        // Listeners still get the real id, so they can name it.
        unitInfo.SetSkin(isLocked ? null : skinId);
        lockedTint.active = isLocked;
        skinLockedPanel.SetActive(isLocked);
        onSkinDisplayed?.Invoke(skinId);
    }

    public void Unload()
    {
        (unit_, SelectedSkinId) = (null, null);
        skinIds_.Clear();
        unitInfo.Unload();
        foreach (var button in skinButtons)
            button.Unload();
    }

    /// <summary>In the middle of its parent, with the ring at the parent's foot.</summary>
    public static UISkinSelection Make(Component parent)
    {
        const float size = 960;
        var root = Build.Group(parent, "Costumes").Fill();
        var made = root.GameObject.AddComponent<UISkinSelection>();
        made.unitInfo = Build.UnitImage(root, UIUnitImage.UiType.FullFigure, size).Arriving();
        // It grows with the room that the screen leaves it.
        var figure = made.unitInfo.GameObject.Rect;
        (figure.AnchorMin, figure.AnchorMax, figure.SizeDelta) = (new(0.5f, 0.06f), new(0.5f, 0.94f), new(size, 0));
        made.lockedTint = made.unitInfo.GameObject.AddComponent<UIColorTintGroup>(static tint => (tint.recursive, tint.tintColor) = (true, Look.SoftInk));
        made.skinLockedPanel = Build.Chip(root, new(Look.Piece("Lock"), "HeroInfo/SkinLocked"), Letters.Label, maxWidth: size).FromBottom(216).GameObject;
        var panel = Build.Group(root, "Ring").Fill();
        made.skinSelectPanel = panel.GameObject;
        made.buttonL = Build.SignButton(panel, Tone.Blue, "Arrow_Left", size: Sizes.Info).Place(-460, -40).Named("Previous");
        made.buttonR = Build.SignButton(panel, Tone.Blue, "Arrow_Right", size: Sizes.Info).Place(460, -40).Named("Next");
        made.skinCountText = Build.Chip(panel, Goods.Thing("Skin", 0), Letters.Caption).FromBottom(204, 510).Number;
        var ring = Build.Group(panel, "Faces").FromBottom(88, 510);
        // Three faces to be seen and one waiting at each end.
        made.skinButtons = [.. Enumerable.Range(0, 5).Select(_ => UISkinSelectButton.Make(ring))];
        return made;
    }

    protected override void OnCreated()
    {
        buttonL.onClick.Add(() => Turn(-1));
        buttonR.onClick.Add(() => Turn(1));
        // The place is read at the press, so a face left of the middle turns by -1 and one right
        // of it by 1. The middle face gives 0, which Turn ignores.
        foreach (var face in skinButtons)
            face.GetComponent<UIButton>()?.onClick.Add(() => Turn(Math.Sign(face.Position)));
    }

    /// <summary>
    /// Empty when no choice is shown or the hero has no skins. Otherwise the test setting decides
    /// between all skins, locked ones included, and only those owned.
    /// </summary>
    string[] Offered(IUnit unit) => !isShowSelection_ || unit.GetStarUnitData()?.skinIds is not { Length: > 0 } all ? []
        : ABTestManager.Current.isShowLockedSkins ? all : CurrentPlayer.data?.skinsManager?.GetAllSkinsOwned(unit.GetTemplateId()) ?? [];

    bool IsSeen(int position) => position > minPos_ && position < maxPos_;

    /// <summary>
    /// Wraps in both directions. The remainder keeps its sign, so with four costumes -1 gives -1,
    /// then 3, the last one. The list must not be empty.
    /// </summary>
    string? SkinAt(int position) => skinIds_[(position % skinIds_.Count + skinIds_.Count) % skinIds_.Count];

    void Rotate(int steps)
    {
        // Copied out in full before the list is cleared, since SkinAt reads that list. Steps of 1
        // turn A, B, C into B, C, A, and -1 gives C, A, B.
        string?[] turned = [.. Enumerable.Range(steps, skinIds_.Count).Select(SkinAt)];
        skinIds_.Clear();
        skinIds_.AddRange(turned);
    }

    /// <param name="way">1 brings the next costume to the middle, -1 the one before.</param>
    void Turn(int way)
    {
        if (unit_ == null || skinIds_.Count < 2 || way == 0)
            return;
        // The list turns before the buttons, so SkinAt below already answers for the new places.
        Rotate(way);
        foreach (var button in skinButtons.Where(static button => button.GameObject.ActiveSelf))
        {
            int from = button.Position, to = from - way;
            if (to < minPos_ || to > maxPos_)
            {
                // Jumps across unseen without a glide. It keeps its old costume until a later turn
                // brings it in.
                button.SetPosition(to < minPos_ ? maxPos_ : minPos_);
                button.SetIsVisible(false);
                continue;
            }
            // A button coming in from an unseen end gets its costume now; the seen ones carry
            // theirs along.
            if (!IsSeen(from))
                button.Initialize(this, unit_.GetTemplateId(), SkinAt(to));
            button.Move(from, to, IsSeen(to));
        }
        // On a locked costume the earlier selection stands, while the figure and its lock still
        // change below.
        if (!IsSkinLocked(skinIds_[0]))
            SelectSkin(skinIds_[0]);
        DisplaySkin(skinIds_[0]);
        unitInfo.GetComponent<PopMotion>()?.Arrive();
    }
}
