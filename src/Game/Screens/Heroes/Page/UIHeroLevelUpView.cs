/*
 * Runs the level-up ceremony while the hero page's request is under way. Initialize stores both
 * states of the hero, and Begin, called once the view is open, starts the animator and the
 * CountDown task, which drains the shard bar and then reveals the new level. Closing by tap needs
 * the level shown, the animator at rest and the answer received; a tap that lacks only the answer
 * puts up the wait canvas, and SetIsReadyToClose then closes the view by itself. TakeBack closes
 * without any of this.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Celebrates a hero's new level, and begins before the server has answered. A tap hurries it, and ends it once it has
/// played and the answer is there; a refusal ends it at once.
/// </summary>
public sealed class UIHeroLevelUpView : UIOverlay<UIHeroLevelUpView>
{
    /// <summary>
    /// Speed names the animator's float, which CountDown also reads to scale its delay. CanClose is
    /// the tag of the Rest state, and OnTap compares against it.
    /// </summary>
    const string WaitId = "UIHeroLevelUpView.WaitForServerResponse", Speed = "AnimSpeed", CanClose = "IsCanClose";
    const float PlateTop = -40, PlateHeight = 680, BarRoom = 170;

    public float pressedAnimSpeed = 3, updateShardProgressDelay = 0.45f;
    public Animator displayAnim = null!;
    public UIUnitInfo updatedUnitInfo = null!, diffUnitInfo = null!;
    public UIUnitInfoLevel unitInfoLevel = null!;
    public UIUnitInfoShardProgress shardProgress = null!;
    public Color newLevelColor = Look.Good;

    ParticleSystem confetti = null!;
    GameObject skillNews = null!;
    RectTransform numbers = null!;
    [NotCopied] IUnit? unitBefore_, unitAfter_;
    [NotCopied] LootData.Chest? chestGained_;
    [NotCopied] FrameTask? countdown;
    int originalShardCount_;
    /// <summary>
    /// In order: the answer has come; the player has tapped and the wait canvas is up; CountDown
    /// has run to its end.
    /// </summary>
    bool isReadyToClose_, isLoadingScreenLoaded_, isLevelShown;

    public static OrvAssetPrefab Prefab => new(UIHeroCollection.Bundle, "Overlay_HeroLevelUp");

    public void Initialize(IUnit unitBefore, IUnit unitAfter, string? skinId, bool isShowShardProgress)
    {
        // A countdown from an earlier call holds the earlier heroes and would reveal their level
        // in this ceremony.
        countdown?.Stop();
        (unitBefore_, unitAfter_, chestGained_, isReadyToClose_, isLevelShown) = (unitBefore, unitAfter, null, false, false);
        updatedUnitInfo.SetUnit(unitAfter, -1, isSetSkin: false);
        // The costume comes from the caller, so SetUnit is told to leave it alone and it is set
        // here.
        updatedUnitInfo.SetSkin(skinId);
        diffUnitInfo.SetUnit(unitAfter, unitBefore);
        // The old level stays up until CountDown replaces it.
        unitInfoLevel.SetUnit(unitBefore);
        skillNews.SetActive(HasRisen(PlayerUnitData.ABILITY_SLOT_ACTIVE) || HasRisen(PlayerUnitData.ABILITY_SLOT_PASSIVE));

        // Noted now because the server's reply updates the player's data, after which the
        // inventory no longer tells the count to drain from.
        originalShardCount_ = CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, unitBefore.GetTemplateId()) ?? 0;
        shardProgress.SetEnabled(isShowShardProgress);
        shardProgress.SetUnit(unitBefore);
        FitPlate(isShowShardProgress);
        // An open view gets no further OnOpened, so the ceremony has to be started here; otherwise
        // OnOpened does it.
        if (isOpen)
            Begin();

        // Both levels are looked up in the new hero's data. An ability that is level 2 before and
        // 3 after has risen; an equal level or an empty slot has not.
        bool HasRisen(int slot) => unitAfter.GetAbility(slot) != null && unitAfter.GetStarUnitData() is { } hero
            && hero.GetAbilityLevel(unitAfter.GetLevel(), slot) > hero.GetAbilityLevel(unitBefore.GetLevel(), slot);
    }

    /// <summary>It flies to its counter when the view has closed.</summary>
    public void SetChestGainedFromLevelUp(LootData.Chest? chest) => chestGained_ = chest;

    /// <summary>The server has answered, or there is nothing to wait for. A player who has tapped already need not tap again.</summary>
    public void SetIsReadyToClose()
    {
        isReadyToClose_ = true;
        // StopWaiting is true only if the player has already tapped in vain. Otherwise the view
        // stays open, and the next tap finds the flag set.
        if (StopWaiting())
            Close();
    }

    /// <summary>The level did not come after all.</summary>
    public void TakeBack()
    {
        // Stopped first, so that the refused level is not revealed while the view closes.
        countdown?.Stop();
        StopWaiting();
        if (isOpen)
            Close();
        MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.HeroInfo.LevelRefused);
    }

    public override void Unload()
    {
        countdown?.Stop();
        base.Unload();
        (unitBefore_, unitAfter_) = (null, null);
        foreach (var part in (UIUnitInfo[])[updatedUnitInfo, diffUnitInfo, shardProgress])
            part.Unload();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Begin();
    }

    protected override void OnUpdate()
    {
        // A press anywhere counts, and the button calls OnTap too, so OnTap has to bear being
        // called twice for one click.
        if (RawInput.PrimaryWentDown)
            OnTap();
    }

    protected override void OnClosed()
    {
        (var gained, chestGained_) = (chestGained_, null);
        // The field was emptied before this, so a chest is played once. It is null when the hero
        // has reached its maximum with the view open, as the hero page then plays the chest
        // itself.
        if (gained != null)
            LootGainManager.instance?.PlayLootGain(gained);
        base.OnClosed();
    }

    /// <summary>
    /// Takes the wait canvas down along with the view, which would otherwise leave it up with
    /// nobody to hide it.
    /// </summary>
    protected override void Detach() => StopWaiting();

    /// <summary>A borrowed hero has no cards. Its plate is lower by the bar's room, and the button moves up with it.</summary>
    void FitPlate(bool hasBar)
    {
        // The height is 680 with the bar and 510 without. The centre moves from -380 to -295, so
        // the upper edge stays at -40, and the button goes from -980 to -810.
        float height = hasBar ? PlateHeight : PlateHeight - BarRoom;
        numbers.SetSize(Sizes.Column, height).Place(0, PlateTop - height / 2);
        closeButton!.Place(0, PlateTop - height - 260);
    }

    void Begin()
    {
        if (unitAfter_ == null || !IsActiveAndEnabled)
            return;
        // An earlier tap may have left the speed at pressedAnimSpeed.
        displayAnim.SetFloat(Speed, 1);
        displayAnim.SetTrigger("Reset");
        // Initialize and OnOpened can both lead here, and two countdowns would work on the same
        // bar.
        countdown?.Stop();
        countdown = StartTask(CountDown(unitBefore_!, unitAfter_));
    }

    IEnumerator CountDown(IUnit before, IUnit after)
    {
        if (shardProgress.IsEnabled())
        {
            // Counted by hand so that a tap shortens it midway: at speed 3, the 0.45 seconds pass
            // in 0.15.
            for (float waited = 0; waited < updateShardProgressDelay; waited += Time.Delta * displayAnim.GetFloat(Speed))
                yield return null;
            // Adds up each level passed: from 4 to 6, Range gives 4 and 5. Max is needed because
            // Range throws on a negative count.
            int spent = Enumerable.Range(before.GetLevel(), Math.Max(0, after.GetLevel() - before.GetLevel()))
                .Sum(after.GetStarUnitData()!.GetShardsNeededToLevelUp);
            // Setting the unit fills the bar from the inventory, which the reply may already have
            // lowered. The noted count is therefore put back at once, and only then eased down:
            // with 30 owned and 10 spent, from 30 to 20.
            shardProgress.SetUnit(after);
            shardProgress.OverrideProgress(originalShardCount_, instant: true);
            shardProgress.OverrideProgress(originalShardCount_ - spent, instant: false);
            // Lets the bar finish before the level changes. Unlike the delay above, this wait does
            // not follow the tap's speed.
            yield return Wait.Seconds(shardProgress.progressBar?.easeTime ?? 0);
        }
        unitInfoLevel.SetUnit(after);
        unitInfoLevel.levelText!.color = newLevelColor;
        unitInfoLevel.GetComponent<PopMotion>()?.Arrive();
        confetti.Play();
        AudioManagerMeta.PlaySFX(SFX.EventGood);
        isLevelShown = true;
    }

    void OnTap()
    {
        if (openState != OpenState.Opened || !isInFocus || unitAfter_ == null)
            return;
        // Comes before the checks below, so a tap too early to close still hurries the ceremony.
        displayAnim.SetFloat(Speed, pressedAnimSpeed);
        // The last check keeps further taps from putting up the canvas again while the answer is
        // awaited.
        if (!isLevelShown || displayAnim.CurrentTag() != CanClose || isLoadingScreenLoaded_)
            return;
        if (isReadyToClose_)
        {
            Close();
            return;
        }
        isLoadingScreenLoaded_ = true;
        MetaManager.ShowPleaseWaitCanvas(WaitId);
    }

    /// <summary>Whether the player was waiting.</summary>
    bool StopWaiting()
    {
        // Makes repeated calls harmless, as when TakeBack is followed by Detach: the canvas is
        // hidden only if this view has shown it.
        if (!isLoadingScreenLoaded_)
            return false;
        isLoadingScreenLoaded_ = false;
        MetaManager.HidePleaseWaitCanvas(WaitId);
        return true;
    }

    [Template(UIHeroCollection.Bundle, "Overlay_HeroLevelUp")]
    static GameObject Make(string name)
    {
        var view = Build.Overlay<UIHeroLevelUpView>(name);
        var show = Build.Group(view, "Show").SetSize(Sizes.Column, 2400);
        Build.Rays(show, Color.Hex(0xFFE08A, 0.6f), 1700).Place(0, 440);
        view.confetti = Build.Particles(show, Festive.Confetti(70)).Place(0, 300).Scaled(2);
        // CountDown plays it when the level appears.
        view.confetti.PlayOnEnable = false;
        Build.UnitImage(show, UIUnitImage.UiType.FullFigure, 860).Place(0, 440).Named("Hero");

        var plate = Build.Patch(show, Tone.Dark, Sizes.Column, PlateHeight).Named("Numbers");
        view.numbers = plate.GameObject.Rect;
        // At the hero's feet: above the head it would lie under the quests' notices.
        var title = Build.Headline(show, "", Letters.Shout).Place(0, PlateTop + 30).Named("Name");
        title.GameObject.AddComponent<UIUnitInfoName>().nameText = title;
        var stats = Build.Group(plate, "Stats").SetSize(Sizes.Column, 200).FromBottom(156);
        var gains = UIHeroInfo.MakeStats(stats);
        view.diffUnitInfo = stats.GameObject.AddComponent<UIUnitInfoList>(list => list.list = gains);
        view.skillNews = Build.Tag(plate, Tone.Green, "HeroInfo/SkillImproved", Letters.Label, Sizes.DialogRoom).FromBottom(-24).GameObject;
        var all = Build.UnitInfo(show);
        // The list on the stats row is itself a UIUnitInfo and already exists here, so it has to
        // be taken out along with its gains; they need both heroes, not the new one alone.
        all.list = [.. all.list.Except([.. gains, view.diffUnitInfo])];
        view.updatedUnitInfo = all;

        // The level and the shard bar are built after the list was gathered and so stay out of it.
        // That lets them keep showing the old hero while the rest shows the new one.
        var level = Build.Number(plate, 1, Letters.Shout, "HeroInfo/Level").FromTop(136);
        level.GameObject.AddComponent<PopMotion>().From = 1.7f;
        view.unitInfoLevel = level.GameObject.AddComponent<UIUnitInfoLevel>(info => info.levelText = level);
        view.shardProgress = Build.ShardBar(plate, 900, Sizes.TallBar).FromTop(310);
        view.closeButton = Build.Button(show, Tone.Gold, "Common/Great", view.OnTap, Sizes.Half, Sizes.Large).Named("Accept");
        view.displayAnim = show.GameObject.AddComponent<Animator>(static animator => animator.Controller = Ceremony());
        return view.GameObject;
    }

    static AnimatorController Ceremony()
    {
        const float length = 0.9f;
        var controller = new AnimatorController().Trigger("Reset").Float(Speed, 1);
        var (hidden, coming) = (new Clip(length), new Clip(length));
        // Each name must match that of an object under Show, and each number is the second at
        // which the part begins to grow.
        foreach (var (part, at) in (ReadOnlySpan<(string, float)>)[("Rays", 0.01f), ("Hero", 0.05f), ("Name", 0.15f), ("Numbers", 0.25f)])
        {
            hidden.Scale(part, Curve.Constant(0));
            // Pairs of time and scale: Numbers stays at 0 until 0.25, overshoots to 1.1 at 0.43
            // and settles at 1 by 0.55. A start later than 0.6 would run past the clip's length.
            coming.Scale(part, Curve.Through(0, 0, at, 0, at + 0.18f, 1.1f, at + 0.3f, 1, length, 1));
        }
        // The button comes only with the state in which it works.
        controller.Base.State("Hidden", hidden.Scale("Accept", Curve.Constant(0)));
        var play = controller.Base.State("Play", coming.Scale("Accept", Curve.Constant(0))).SpeedBy(Speed);
        // Only Play follows the tap's speed. Rest follows at its end and carries the tag without
        // which OnTap does not close.
        play.To(controller.Base.State("Rest", new Clip(0.3f).Scale("Accept", Motions.Pop(0.3f)), CanClose), 0).AtEnd();
        // Leads in from any state, so Begin can replay the ceremony from Rest as well.
        controller.Base.Any.To(play, 0).When("Reset");
        return controller;
    }
}
