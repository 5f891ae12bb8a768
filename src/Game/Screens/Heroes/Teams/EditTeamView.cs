/*
 * Edits a team directly in BattleUnitsManager while the overlay is open, keeping a copy of the
 * team as it was. Initialize has to run first, since it takes that copy and names the team and the
 * hero to place. Place, Remove and Restore each change the store and then call Refresh, which
 * redraws the cards and passes on the verdict of CheckIsHaveErrors. Closing settles the matter:
 * OnClose puts the copy back if the team is too dear or empty, and saves only if the team then
 * differs from the copy.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Gives one hero a place in a team. If that makes a team that may fight, it closes by itself; otherwise it stays until
/// the team is mended or given up. Only a team that may fight is ever kept.
/// </summary>
public sealed class EditTeamView : UIOverlay<EditTeamView>
{
    public UIButton resetButton = null!, cancelButton = null!;
    public UITeamPreset uiTeamPreset = null!;
    public UITeamPresetEditView teamPresetEditView = null!;
    public UIUnitInfo unitToSwapInfo = null!;
    /// <summary>
    /// The first two take turns. The last two lie inside errorPanel and each stand for one reason.
    /// </summary>
    public GameObject noErrorPanel = null!, errorPanel = null!, costTooHighObj = null!, notEnoughHeroesObj = null!;

    /// <summary>By place: the shine around the hero that is being placed.</summary>
    GameObject[] highlights = [];

    /// <summary>By place: what its hero costs, so that the player sees whom to take out.</summary>
    UITextInt[] costs = [];

    UIButton doneButton = null!;
    UITextInt teamNumber = null!;
    /// <summary>
    /// The team's ids by place when Initialize ran, with null for an empty place. Restore and
    /// OnClose write it back.
    /// </summary>
    string?[] initialTeam_ = [];
    string? selectedUnitId_;
    int teamIndex_;
    /// <summary>
    /// Set once a placement leaves the team wrong, and kept until the next Initialize. From then on
    /// Place no longer closes the view.
    /// </summary>
    bool isHaveHadError_;

    public static OrvAssetPrefab Prefab => new(Build.TeamsBundle, "Overlay_EditTeam");

    /// <summary>
    /// Asks for a reload at each read, so keep the result instead of reading it repeatedly.
    /// </summary>
    public static HeroCollectionModel HeroesModel => HeroCollectionManager.GetUnitModel(reload: true);

    static BattleUnitsManager Store => BattleUnitsManager.instance;

    /// <summary>
    /// Builds a new array at each read, so the copy in initialTeam_ does not follow later edits.
    /// Empty places are included to keep each index equal to its place.
    /// </summary>
    string?[] Team => [.. Store.GetAllUnitIds(teamIndex_, isIncludeEmpty: true, Store.GetMaxUnitCount())];

    /// <summary>
    /// If the store has no such team, the comparison with null is false, and the team does not
    /// count as too dear.
    /// </summary>
    bool IsTooDear => Store.GetTeam(teamIndex_)?.GetTeamCost() > Store.GetMaxTeamCost();

    bool IsEmpty => Store.GetPlayerUnitCount(BattleUnitsManager.DEFAULT_MAX_UNIT_COUNT, teamIndex_) == 0;

    /// <summary>
    /// The index counts from 0 and the number on show from 1, so index 0 reads as team 1.
    /// </summary>
    public void Initialize(int teamIndex, string? selectedUnitId)
    {
        (teamIndex_, selectedUnitId_, isHaveHadError_, teamNumber.value) = (teamIndex, selectedUnitId, false, teamIndex + 1);
        initialTeam_ = Team;
        unitToSwapInfo.SetUnit(CurrentPlayer.data?.GetPlayerUnitById(selectedUnitId));
        uiTeamPreset.Initialize(Store, teamIndex, isAnimated: false);
        // Also colours the done button, which stays grey for a team that starts out wrong, though
        // the panels are set back to the advice just below.
        Refresh();
        // Nobody has done anything wrong yet.
        noErrorPanel.SetActive(true);
        errorPanel.SetActive(false);
    }

    /// <summary>Shows what is wrong with the team, and says whether anything is.</summary>
    public bool CheckIsHaveErrors()
    {
        bool isWrong = IsTooDear || IsEmpty;
        costTooHighObj.SetActive(IsTooDear);
        notEnoughHeroesObj.SetActive(IsEmpty);
        errorPanel.SetActive(isWrong);
        noErrorPanel.SetActive(!isWrong);
        // Grey is only a look: a press still reaches OnDone, which then tells the player the
        // reason.
        doneButton.Toned(isWrong ? Tone.Grey : Tone.Gold);
        return isWrong;
    }

    public override void Unload()
    {
        unitToSwapInfo.Unload();
        uiTeamPreset.Unload();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        uiTeamPreset.onSlotClick += (_, slot) => Place(slot);
        teamPresetEditView.onRemoveRequested += Remove;
        doneButton.onClick.Add(OnDone);
        resetButton.onClick.Add(Restore);
        cancelButton.onClick.Add(Cancel);
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Something else may close it, and the server would not take such a team.
        if (IsTooDear || IsEmpty)
            Store.SetUnits(initialTeam_, teamIndex_);
        // Compared place by place, so two heroes who trade places count as a change. After the
        // copy is put back there is nothing to save.
        if (!Team.SequenceEqual(initialTeam_))
            Store.SaveUnits();
    }

    /// <summary>
    /// Puts the chosen hero into the tapped place and closes if no placement has gone wrong so far.
    /// Suppose the first one makes the team too dear: the flag turns true and the view stays. A
    /// later placement that gives a good team yields true | false, still true, so the player leaves
    /// with the done button.
    /// </summary>
    void Place(int slot)
    {
        // A tap does nothing once the view is closed, without a chosen hero, or on the place where
        // that hero already stands.
        if (!isOpen || string.IsNullOrEmpty(selectedUnitId_) || Store.GetPlayerUnitId(slot, teamIndex_) == selectedUnitId_)
            return;
        Store.SetUnit(selectedUnitId_, teamIndex_, slot, isSwapExisting: true);
        bool isWrong = Refresh();
        AudioManagerMeta.PlaySFX(isWrong ? SFX.ButtonInvalid : SFX.BubbleBounce);
        // Only the card just filled bounces, so the gap is 0.
        StartTask(TeamMotion.OneAfterAnother([uiTeamPreset.slots[slot].viewTransform], 0));
        if (!(isHaveHadError_ |= isWrong))
            Close();
    }

    /// <summary>
    /// Does not close the view, even when taking this hero out mends the team.
    /// </summary>
    void Remove(int slot)
    {
        if (!isOpen)
            return;
        Store.RemoveUnit(teamIndex_, slot);
        Refresh();
    }

    void Restore()
    {
        if (!isOpen)
            return;
        Store.SetUnits(initialTeam_, teamIndex_);
        Refresh();
    }

    void Cancel()
    {
        // Has to come before Close, so that OnClose finds the team unchanged and saves nothing.
        Restore();
        Close();
    }

    void OnDone()
    {
        // Chosen before the check but used only if it fails. A team that is too dear is reported
        // as such first.
        string reason = IsTooDear ? ScriptLocalization.MainView_Heroes.TeamCostTooHigh : ScriptLocalization.MainView_Heroes.HeroNotEnough;
        if (CheckIsHaveErrors())
            MetaUIManager.DisplayErrorFloatingText(reason, doneButton.Transform.Position);
        else
            Close();
    }

    /// <summary>
    /// Brings the cards and the marks at each place in line with the store, and returns true when
    /// the team is wrong. Call it after each edit, as the marks do not follow the store by
    /// themselves.
    /// </summary>
    bool Refresh()
    {
        uiTeamPreset.Reload(isAnimated: false);
        // The store may report more places than there are cards; the rest are left out.
        foreach (var (slot, id) in Team.Take(highlights.Length).Index())
        {
            teamPresetEditView.SetRemoveButton(slot, id != null);
            // Without the null test, an empty place would shine when no hero is chosen, since null
            // equals null.
            highlights[slot].SetActive(id != null && id == selectedUnitId_);
            costs[slot].GameObject.SetActive(id != null);
            costs[slot].value = Store.GetPlayerUnit(slot, teamIndex_)?.GetUnitTeamCost() ?? 0;
        }
        return CheckIsHaveErrors();
    }

    [Template(Build.TeamsBundle, "Overlay_EditTeam")]
    static GameObject Make(string name)
    {
        var view = Build.Overlay<EditTeamView>(name);
        var column = Build.Group(view, "Column").SetSize(Sizes.Column, 2080).Popping(view.widget, 0.85f);
        Build.Ribbon(column, Tone.Purple, "EditTeam/Title", 1000).FromTop(75);
        view.unitToSwapInfo = Newcomer(Build.Group(column, "Newcomer").SetSize(Sizes.Column, 640).FromTop(520));
        view.MakeAdvice(Build.Group(column, "Advice").SetSize(Sizes.Column, Sizes.Small).FromTop(940));
        view.MakeTeam(Build.Patch(column, Tone.Purple, Sizes.Column, 760).FromTop(1412));

        view.cancelButton = Build.Button(column, Tone.Blue, "Word/Cancel", null, 400).FromBottom(124, -520).Named("Cancel");
        view.resetButton = Build.Button(column, Tone.Blue, "EditTeam/Reset", null, 400).FromBottom(124, -96).Named("Reset");
        view.doneButton = Build.Button(column, Tone.Gold, "Word/Completed", null, 592, Sizes.Large).FromBottom(124, 424).Named("Done");
        view.closeButton = view.cancelButton;
        return view.GameObject;
    }

    /// <summary>
    /// The card and the cost are separate parts under one place; Initialize hands the hero to the
    /// list returned here.
    /// </summary>
    static UIUnitInfoList Newcomer(RectTransform place)
    {
        Build.Light(place, Color.Hex(0xFFE08A, 0.45f), 1100, 900);
        var card = Build.CardAnchor(place, 400).Place(0, 52);
        card.GameObject.AddComponent<UIUnitInfoAnchors>().anchorUnits = [card];
        var cost = Build.Chip(place, default, Letters.Label, maxWidth: Sizes.Third).FromBottom(44);
        (cost.Number.localizedFormat, cost.Number.useLocalizedFormat) = ("EditTeam/HeroCost", true);
        cost.GameObject.AddComponent<UIUnitInfoTeamCost>().teamCostText = cost.Number;
        return Build.UnitInfo(place);
    }

    void MakeAdvice(RectTransform place)
    {
        noErrorPanel = Build.Chip(place, new(Look.Piece("Arrow_Down"), "EditTeam/Advice"), Letters.Label).GameObject;
        var errors = Build.Group(place, "Errors").Fill();
        errorPanel = errors.GameObject;
        costTooHighObj = Build.Tag(errors, Tone.Red, "MainView/Heroes/TeamCostTooHigh", Letters.Label, Sizes.Column).Arriving().GameObject;
        notEnoughHeroesObj = Build.Tag(errors, Tone.Red, "MainView/Heroes/HeroNotEnough", Letters.Label, Sizes.Column).Arriving().GameObject;
        errorPanel.SetActive(false);
    }

    void MakeTeam(Plate plate)
    {
        const float lineY = 276;
        teamNumber = Build.Number(plate, 1, Letters.Heading, "EditTeam/Team").Left(Sizes.PlatePadding, lineY);
        uiTeamPreset = Build.TeamCards(plate).Place(0, 36);
        uiTeamPreset.teamInfo = Build.TeamCost(plate, Letters.Heading).Right(Sizes.PlatePadding, lineY);
        highlights = [.. uiTeamPreset.slots.Select(static slot => Build.Glow(slot.button).GameObject)];
        // As first child, the shine is drawn behind the rest of the card.
        Array.ForEach(highlights, static shine => shine.Transform.SetAsFirstSibling());
        // The costs and the remove buttons hang on the plate, not on the cards, and borrow each
        // slot's x. That works because the row of cards sits at x 0 of the plate; move the row
        // sideways and they have to move as well.
        costs = [.. uiTeamPreset.slots.Select(slot => Build.Number(plate, 0, Letters.Body, "EditTeam/HeroCost")
            .Size(Sizes.TeamCard, Letters.Heading).Place(slot.optionsMenuTarget.AnchoredPosition.X, -176))];
        UIButton[] removers = [.. uiTeamPreset.slots.Select((slot, index) => Build.SignButton(plate, Tone.Red, "Close", size: Sizes.Info)
            .Place(slot.optionsMenuTarget.AnchoredPosition.X, -276).Named($"Remove{index}"))];
        teamPresetEditView = plate.GameObject.AddComponent<UITeamPresetEditView>(edit => edit.removeButtons = removers);
    }
}
