/*
 * Runs the draft of a team in two steps, picking and arranging. The coroutine goes from place to
 * place: it waits for an offer, deals it, sends the pick, and gets the next offer as the reply to
 * that pick. While options lie on the table, OnSelectionChanged reads draftUnits_ and
 * curTeamUnitIndex_ to preview the chosen hero in the team and on the sheet. When the service
 * counts a full team, the swap view takes over, and the Done button saves the order and closes the
 * page.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Fills the draft's team place by place from the server's offers, then lets the player arrange it. Each pick is kept at once,
/// so a draft that is left goes on at its first empty place.
/// </summary>
public sealed class UIDraftEventSelectionView : DraftChoiceView<UIDraftEventSelectionView>
{
    public Animator anim = null!;
    public UIDraftEventTeamSelect teamSelect = null!;
    public UIUnitInfo selectedUnitInfo = null!;
    public UITextInt draftCountText = null!;
    public float unitSwapDelay = 0.7f;
    public UIDraftEventTeamUnitSwap uiUnitSwap = null!;
    public UIButton doneButton = null!;

    GameObject picking = null!;
    /// <summary>
    /// The offer on the table. It is null until the first one is dealt and again after Unload, and
    /// then no preview is made.
    /// </summary>
    [NotCopied] PlayerUnitData[]? draftUnits_;
    int curTeamUnitIndex_;

    public void Initialize()
    {
        Prepare(DraftModeState.DraftUnit, "[UIDraftEventSelectionView] Not in draft mode");
        teamSelect.Initialize();
        ShowStep(isPicking: true);
        selectedUnitInfo.GameObject.SetActive(false);
        doneButton.buttonState = ButtonState.Normal;
    }

    public override void OnSelectionChanged(int index, bool isSelected)
    {
        // Compares with the previous choice, so choosing the same hero again doesn't repeat the
        // effect. An index outside the offer gives null and is skipped.
        if (isSelected && index != selectedIndex_ && draftUnits_?.ElementAtOrDefault(index) is { } hero)
        {
            teamSelect.SetTeamUnit(curTeamUnitIndex_, hero, UIDraftEventTeamSelect.VfxMode.Small);
            selectedUnitInfo.GameObject.SetActive(true);
            selectedUnitInfo.SetUnit(hero);
        }
        // Comes last, because the base overwrites the index that the check above compares with.
        base.OnSelectionChanged(index, isSelected);
    }

    public void OnDoneButtonClick()
    {
        // Disabled before anything is sent, so a second press can't send the order twice.
        // Initialize enables it again.
        doneButton.buttonState = ButtonState.Disabled;
        // An unchanged order needs no call to the server.
        if (!uiUnitSwap.IsHaveSwapped)
        {
            Close();
            return;
        }
        Service.ServerSetTeamFormation(uiUnitSwap.GetUnitIds(), _ =>
        {
            // By the time the reply comes, the page may have been destroyed or closed.
            if (this != null && isOpen)
                Close();
        });
    }

    public override void Unload()
    {
        base.Unload();
        draftUnits_ = null;
        teamSelect.Unload();
        selectedUnitInfo.Unload();
        uiUnitSwap.Unload();
    }

    protected override IEnumerator PlayDraftSelection()
    {
        (string? Error, PlayerUnitData[]? Heroes)? answer = null;
        // Serves the first request and every pick. Any reply fills the variable, even one with an
        // error and no heroes, so null means that nothing has come yet.
        void Hear(string? error, PlayerUnitData[]? heroes) => answer = (error, heroes);

        // The count of drafted heroes is also the index of the first empty place. With 2 of 5
        // drafted, picking starts at index 2 and the label shows 3 and 5.
        int size = Service.draftModeDataClient!.teamSize, first = Service.teamInfo!.GetDraftedUnitCount();
        teamSelect.uiTeam.ShowDrafted();
        draftCountText.SetMultiValue(0, first + 1);
        draftCountText.SetMultiValue(1, size);
        Service.ServerGetUnitDraftChoices(Hear);
        yield return Wait.Seconds(displayStartDelay);

        // Has no condition of its own, since the loop can be left only after a reply has been
        // checked. The increment is a guess that the service's count below confirms or corrects.
        for (curTeamUnitIndex_ = first; ; curTeamUnitIndex_++)
        {
            yield return StartTask(Await(() => answer != null));
            // A pick may have been turned down, or one from the last visit answered only now.
            int picked = Service.teamInfo?.GetDraftedUnitCount() ?? 0;
            // The service's count decides, not the loop's. If the pick for index 2 was turned
            // down, the loop arrives with 3 but the count is still 2, so the team is drawn again
            // without the preview and place 2 is offered once more.
            if (picked != curTeamUnitIndex_)
                teamSelect.uiTeam.ShowDrafted();
            // Tested before the offer is looked at, because the reply to the last pick needs no
            // heroes.
            if ((curTeamUnitIndex_ = picked) >= size)
                break;
            if (answer!.Value.Heroes is not { Length: > 0 } offer)
            {
                // Without an error, the draft has ended meanwhile.
                if (answer.Value.Error is { } error)
                    Log.Error($"[UIDraftEventSelectionView] Error getting draft units [{curTeamUnitIndex_}]: {error}");
                Close();
                yield break;
            }
            (draftUnits_, answer) = (offer, null);
            teamSelect.SetIsSelecting(curTeamUnitIndex_, true);
            draftCountText.SetMultiValue(0, curTeamUnitIndex_ + 1);
            // The first offer of a visit comes without the pop of the counter.
            if (curTeamUnitIndex_ != first)
                anim.SetTrigger("NewSelect");
            yield return StartTask(Deal<UIDraftEventUnitOption>(offer.Length, (option, index) => option.Initialize(index, toggleGroup, offer[index])));

            // Puts the hero in again with the big effect; the preview used the small one.
            teamSelect.SetTeamUnit(curTeamUnitIndex_, offer[selectedIndex_], UIDraftEventTeamSelect.VfxMode.Big);
            teamSelect.SetIsSelecting(curTeamUnitIndex_, false);
            // The reply lands in the variable that was emptied when this offer was taken, so the
            // next round waits for it and not for an old one.
            Service.ServerSetUnitDraftChoices(offer[selectedIndex_].id, Hear);
        }

        // Leaves the last pick in view for a moment before the arranging step replaces it.
        yield return Wait.Seconds(unitSwapDelay);
        ClearTable();
        ShowStep(isPicking: false);
        uiUnitSwap.Initialize(Service.teamInfo?.GetTeam());
        anim.SetTrigger("StartSwapping");
    }

    /// <summary>
    /// The two steps share the room, and exactly one of them is active.
    /// </summary>
    void ShowStep(bool isPicking)
    {
        picking.SetActive(isPicking);
        uiUnitSwap.GameObject.SetActive(!isPicking);
    }

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftSelection")]
    static GameObject Make(string name)
    {
        var (screen, room, _) = Build.Page<UIDraftEventSelectionView>(name, "DraftEvent/PickHeroes");
        var picking = Build.Group(room, "Picking").Fill();
        screen.picking = picking.GameObject;
        var plate = Build.Patch(picking, Tone.Dark, Sizes.Column, UIDraftEventSubPanel.TeamHeight)
            .FromTop(Sizes.BelowBand + UIDraftEventSubPanel.TeamHeight / 2);
        // The name is part of the animation path below, so it can't be changed alone.
        screen.teamSelect = UIDraftEventTeamSelect.Make(plate.Named("Plate"));
        screen.draftCountText = Build.Number(Build.Group(plate, "Count").FromBottom(88), 0, Letters.Heading, "DraftEvent/PickCount");
        screen.draftCountText.multipleValues = true;
        // Value 0 is the place being filled and value 1 the team's size.
        screen.draftCountText.SetValueCount(2);

        var middle = Build.Group(picking, "Middle").Place(0, -116);
        var table = Build.Group(middle, "Table").SetSize(Sizes.Column, 500).Place(0, 580).Abreast(88);
        screen.Furnish(picking, table, UIDraftEventUnitOption.Make, "DraftEvent/Pick");
        screen.selectedUnitInfo = HeroSheet.Make(middle).Place(0, -270).Arriving();

        screen.uiUnitSwap = UIDraftEventTeamUnitSwap.Make(room, screen.OnDoneButtonClick, out screen.doneButton);
        screen.uiUnitSwap.GameObject.SetActive(false);
        var controller = new AnimatorController().Trigger("NewSelect").Trigger("StartSwapping");
        controller.Base.State("Rest");
        // Each trigger starts a state of the same name that pops one part. The paths start at the
        // room, which carries the animator, so they must match the names of the groups beneath it.
        foreach (var (trigger, part) in (ReadOnlySpan<(string, string)>)[("NewSelect", "Picking/Plate/Count"), ("StartSwapping", "Swapping/Middle")])
            controller.Base.Any.To(controller.Base.State(trigger, new Clip(0.3f).Scale(part, Motions.Pop(0.3f, 0.7f, 1.06f))), 0).When(trigger);
        screen.anim = room.GameObject.AddComponent<Animator>(animator => animator.Controller = controller);
        return screen.GameObject;
    }

    /// <summary>All that a pick depends on. A hero without a second skill stands in its place.</summary>
    sealed class HeroSheet : UIUnitInfo
    {
        const float Room = 1330, SkillHeight = 360;

        GameObject passive = null!, figure = null!;

        public static UIUnitInfo Make(Component parent)
        {
            var plate = Build.Patch(parent, Tone.Dark, Sizes.Column, 1150);
            var title = Build.Title(plate, "", Letters.Title, Room).FromTop(92);
            title.GameObject.AddComponent<UIUnitInfoName>().nameText = title;
            var gains = UIHeroInfo.MakeStats(Build.Group(plate, "Stats").SetSize(Room, 200).FromTop(252));
            foreach (var gain in gains.OfType<UIUnitInfoStat>())
                gain.diffText!.GameObject.SetActive(false);
            UIHeroInfo.Skill(plate, PlayerUnitData.ABILITY_SLOT_ACTIVE, SkillHeight).FromTop(548);

            // Holds the second skill and the full figure in the same place; OnUnitChanged switches
            // between them.
            var sheet = Build.Group(plate, "Rest").SetSize(Room, SkillHeight).FromTop(924).GameObject.AddComponent<HeroSheet>();
            var stage = Build.Hollow(sheet, Room, SkillHeight);
            Build.UnitImage(stage, UIUnitImage.UiType.FullFigure, 330).FromLeft(210);
            var saying = Build.Body(stage, "", 860).Size(860, 260).Right(Sizes.Margin).Tinted(Look.Pale);
            saying.GameObject.AddComponent<UIUnitInfoDescription>().descriptionText = saying;
            (sheet.figure, sheet.passive) = (stage.GameObject, UIHeroInfo.Skill(sheet, PlayerUnitData.ABILITY_SLOT_PASSIVE, SkillHeight).GameObject);

            var all = Build.UnitInfo(plate);
            // Drops the entries that MakeStats returned from the sheet's own list. Except keeps
            // the order of the others.
            all.list = [.. all.list.Except(gains)];
            return all;
        }

        protected override void OnUnitChanged()
        {
            // Without a hero the passive skill is hidden as well, and the figure's object is
            // shown.
            passive.SetActive(Hero?.GetPassiveAbility() != null);
            figure.SetActive(!passive.ActiveSelf);
        }
    }
}
