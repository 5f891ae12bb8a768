/*
 * Exchanges two heroes of the formation by two taps: the first chooses a place and the second
 * names its partner. Taps reach OnUnitButtonClick, which looks up the place and calls
 * StartSwapping or Swap, depending on whether a place is chosen already. The changes stay in the
 * displayed team alone; callers read them through GetUnits, GetUnitIds and IsHaveSwapped.
 * Initialize has to fill the team before that, and it clears what an earlier use left.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The formation, in which two heroes change places when one is tapped after the other.</summary>
public sealed class UIDraftEventTeamUnitSwap : Component, IUnloadable
{
    public sealed class SlotData
    {
        public UIButton button = null!;
        public Animator anim = null!;
    }

    public UIDraftEventTeam uiTeam = null!;
    public UIWidget selectUnitText = null!, selectTargetText = null!;
    public RectTransform unitHighlight = null!;
    public UIObjectPool swapVfxPool = null!;
    public SlotData[] unitSlots = [];

    /// <summary>
    /// The place tapped first, or -1 while none is chosen.
    /// </summary>
    int selectedIndex_ = -1;

    /// <summary>
    /// Stays true even if later swaps restore the first order, until Initialize.
    /// </summary>
    public bool IsHaveSwapped { get; private set; }

    public void Initialize(PlayerUnitData?[]? units)
    {
        IsHaveSwapped = false;
        uiTeam.Show(units);
        EndSwapping();
        foreach (var slot in unitSlots)
            slot.anim.SetBool(UIDraftEventTeamSelect.Editing, true);
    }

    public void OnUnitButtonClick(UIButton button)
    {
        int place = Array.FindIndex(unitSlots, slot => slot.button == button);
        if (place < 0)
            return;
        if (selectedIndex_ < 0)
            StartSwapping(place);
        else
            Swap(selectedIndex_, place);
    }

    public void StartSwapping(int index)
    {
        Choose(index);
        // The first child is the card's "Body", which the rocking clips turn, so the rim rocks
        // along with it. As first sibling it lies behind the card.
        unitHighlight.SetParent(uiTeam.unitInfos[index].Transform.Children[0]);
        unitHighlight.Place(0, 0).SetAsFirstSibling();
    }

    public void Swap(int from, int to)
    {
        // Tapping the chosen place again changes nothing and just drops the choice.
        if (from != to)
        {
            // Kept aside because the next line overwrites this place. With A at 1 and B at 4, B
            // goes to 1 and then A to 4, where the sparks fly.
            var mover = uiTeam.GetUnitByUnitIndex(from);
            uiTeam.SetTeamUnit(from, uiTeam.GetUnitByUnitIndex(to));
            DraftCard.Burst(swapVfxPool, uiTeam.SetTeamUnit(to, mover));
            IsHaveSwapped = true;
        }
        EndSwapping();
    }

    public void EndSwapping() => Choose(-1);

    /// <summary>
    /// A copy, since later swaps and Unload write into the team's own array and would change what
    /// the receiver holds.
    /// </summary>
    public PlayerUnitData?[] GetUnits() => [.. uiTeam.GetUnits()];

    /// <summary>
    /// Empty places give null, so an index in the result is still a place.
    /// </summary>
    public string?[] GetUnitIds() => Array.ConvertAll(uiTeam.GetUnits(), static hero => hero?.id);

    public void Unload()
    {
        uiTeam.Unload();
        swapVfxPool.ReleaseAll();
    }

    protected override void OnEnabled() => Array.ForEach(unitSlots, slot => slot.button.onButtonClick.Add(OnUnitButtonClick));

    protected override void OnDisabled() => Array.ForEach(unitSlots, slot => slot.button.onButtonClick.Remove(OnUnitButtonClick));

    /// <summary>
    /// The one way to change the choice, so that the two prompts and the rim agree with it.
    /// </summary>
    void Choose(int index)
    {
        selectedIndex_ = index;
        selectUnitText.SetDisplay(index < 0);
        selectTargetText.SetDisplay(index >= 0);
        unitHighlight.GameObject.SetActive(index >= 0);
    }

    /// <summary>It fills a page's room, with the button that ends it at the foot.</summary>
    internal static UIDraftEventTeamUnitSwap Make(Component room, Action done, out UIButton doneButton)
    {
        var swap = Build.Group(room, "Swapping").Fill().GameObject.AddComponent<UIDraftEventTeamUnitSwap>();
        var middle = Build.Group(swap, "Middle").Place(0, 60);
        swap.uiTeam = UIDraftEventTeam.MakeFormation(middle, hasTooltips: false);
        // Even and odd places start rocking in opposite directions.
        swap.unitSlots = [.. swap.uiTeam.unitInfos.Select(static (card, place) =>
            new SlotData { button = card.Pressable(), anim = DraftCard.Rocking(card, place % 2 == 0 ? 1.5f : -1.5f) })];
        swap.unitHighlight = DraftCard.Rim(middle, Sizes.GridCard).Rect;
        swap.unitHighlight.GameObject.SetActive(false);
        swap.swapVfxPool = DraftCard.Sparks(middle, 24);
        (swap.selectUnitText, swap.selectTargetText) = (Prompt("DraftEvent/SwapWho", true), Prompt("DraftEvent/SwapWhere", false));
        Build.Note(middle, "DraftEvent/FormationAdvice", Letters.Body).Place(0, -790);
        doneButton = Build.Button(swap, Tone.Gold, "Word/Completed", done, Sizes.Half, Sizes.Large).FromBottom(164);
        return swap;

        UIWidget Prompt(string term, bool isFirst) =>
            Build.Title(middle, term).Place(0, 830).GameObject.AddComponent<UIWidget>(widget => (widget.easeTime, widget.displayOnAwake) = (0.15f, isFirst));
    }
}
