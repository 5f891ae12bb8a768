/*
 * Carries the course that the draft's choice pages share. Prepare has to run before the page
 * opens, because it decides whether OnOpened starts the subclass's PlayDraftSelection or closes
 * the page. That coroutine waits for the server through Await and lays out options through Deal.
 * Deal and the button meet in isChoosing: Deal sets it once all options lie there, and a press
 * clears it, which lets Deal end with the choice in selectedIndex_. Furnish makes the pool, toggle
 * group and button that all this needs.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A page on which the draft deals out a few things one after another, and the player takes one. Nothing can be taken until all lie there.</summary>
public abstract class DraftChoiceView<TView> : UIOverlay<TView> where TView : DraftChoiceView<TView>
{
    const string WaitId = "[UIDraftEventSelectionView].GetDraftUnits";

    public string bgMusic = AudioManagerMeta.ChestMusic;
    /// <summary>How long the server may take before the player is asked to wait.</summary>
    public float timeToShowDraftWaiting = 2;
    public float displayStartDelay = 0.15f, displayGapTime = 0.14f;
    public UIToggleGroup toggleGroup = null!;
    public UIObjectPool optionPool = null!;
    public UIButton selectButton = null!;
    public Animator selectButtonAnim = null!;

    protected int selectedIndex_ = -1;
    /// <summary>From when all is dealt until the button is pressed.</summary>
    protected bool isChoosing;

    bool isWelcome;

    protected static DraftModeSubManager Service => DraftModeSubManager.instance!;

    /// <summary>
    /// A toggle going off is ignored, so the index keeps the last choice. The first choice also
    /// forbids switching off, so from then on a second tap can't leave the player with nothing
    /// chosen.
    /// </summary>
    public virtual void OnSelectionChanged(int index, bool isSelected)
    {
        if (isSelected)
            (selectedIndex_, toggleGroup.allowSwitchOff) = (index, false);
    }

    public void OnSelectButtonClick()
    {
        // Disabling the buttons also clears isChoosing, which is what Deal waits for. A second
        // press finds it false and does nothing.
        if (isChoosing && selectedIndex_ >= 0)
            SetButtonsInteractableState(false);
    }

    public void SetButtonsInteractableState(bool isInteractable)
    {
        // The flag changes together with the look, so the button breathes just while a choice can
        // be made.
        selectButtonAnim.Enabled = isChoosing = isInteractable;
        selectButton.buttonState = isInteractable ? ButtonState.Normal : ButtonState.Disabled;
        foreach (var option in optionPool.GetActiveObjects<DraftOption>())
            option?.SetIsInteractable(isInteractable);
    }

    public override void Unload()
    {
        // The coroutine has to stop before the table is cleared, or it could go on with options
        // that are back in the pool.
        StopTasks();
        base.Unload();
        ClearTable();
    }

    protected abstract IEnumerator PlayDraftSelection();

    /// <summary>In any other state than its own, the page closes again as soon as it is open.</summary>
    protected void Prepare(DraftModeState state, string warning)
    {
        SetButtonsInteractableState(false);
        // Without a manager the comparison is null against a state, hence false, and the page will
        // close.
        isWelcome = DraftModeSubManager.instance?.GetDraftModeState() == state;
        if (isWelcome)
            AudioManagerMeta.SetInterlude(bgMusic, isOn: true);
        else
            OrvDebug.LogWarning(warning);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        StopTasks();
        if (isWelcome)
            StartTask(PlayDraftSelection());
        else
            Close();
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        AudioManagerMeta.SetInterlude(bgMusic, isOn: false);
    }

    /// <summary>
    /// A coroutine that is stopped inside Await never reaches its own call to hide the canvas, so
    /// it is hidden here too.
    /// </summary>
    protected override void Detach() => MetaManager.HidePleaseWaitCanvas(WaitId);

    /// <summary>
    /// With a patience of 2 seconds, an answer after 0.5 shows no canvas; one after 3 seconds shows
    /// it for the last second.
    /// </summary>
    protected IEnumerator Await(Func<bool> isAnswered)
    {
        double patience = Time.Now + timeToShowDraftWaiting;
        yield return Wait.Until(() => isAnswered() || Time.Now >= patience);
        if (isAnswered())
            yield break;
        MetaManager.ShowPleaseWaitCanvas(WaitId);
        yield return Wait.Until(isAnswered);
        MetaManager.HidePleaseWaitCanvas(WaitId);
    }

    /// <summary>Ends when the player has taken the one at <see cref="selectedIndex_"/>.</summary>
    protected IEnumerator Deal<TOption>(int count, Action<TOption, int> fill) where TOption : DraftOption
    {
        ClearTable();
        var options = new TOption[count];
        for (int index = 0; index < count; index++)
        {
            fill(options[index] = optionPool.Get<TOption>()!, index);
            // Set after fill, so whatever fill does to the toggle isn't taken for a choice.
            options[index].onSelectedChanged = OnSelectionChanged;
            options[index].Transform.SetAsLastSibling();
        }
        SetButtonsInteractableState(false);
        foreach (var option in options)
        {
            option.Display();
            AudioManagerMeta.PlaySFX(SFX.BubbleBounce);
            // The first option dealt is chosen for the player. That sets selectedIndex_ to 0
            // through OnSelectionChanged, so the later ones are passed over.
            if (selectedIndex_ < 0)
                option.Select();
            yield return Wait.Seconds(displayGapTime);
        }
        SetButtonsInteractableState(true);
        yield return Wait.Until(() => !isChoosing);
        AudioManagerMeta.PlaySFX(SFX.EventGood);
    }

    protected void ClearTable()
    {
        (selectedIndex_, toggleGroup.allowSwitchOff) = (-1, true);
        // The toggles leave the group before their options return to the pool, and the index is
        // back at -1 for the next deal.
        toggleGroup.UnregisterAllToggles();
        optionPool.ReleaseAll();
    }

    /// <param name="table">Lays the options out.</param>
    protected void Furnish(Component room, Component table, Func<DraftOption> makeOption, string deed)
    {
        toggleGroup = table.GameObject.AddComponent<UIToggleGroup>(static group => group.allowSwitchOff = true);
        optionPool = Build.Pool(table, makeOption);
        var breathing = new AnimatorController();
        breathing.Base.State("Breathe", new Clip(1.2f).Loop().Scale("", Curve.Through(0, 1, 0.6f, 1.03f, 1.2f, 1)));
        var foot = Build.Group(room, "Foot").SetSize(Sizes.Half, Sizes.Large).FromBottom(164);
        selectButtonAnim = foot.GameObject.AddComponent<Animator>(animator => animator.Controller = breathing);
        selectButton = Build.Button(foot, Tone.Gold, deed, OnSelectButtonClick, Sizes.Half, Sizes.Large);
    }
}
