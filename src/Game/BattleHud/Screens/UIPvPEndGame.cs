/*
 * Runs the end of a battle as a small state machine that OnUpdate moves on. Init prepares the
 * screen and sets the Ceremony state; the ceremony marks the fallen heroes, then the screen waits
 * until UpdateWithServerResponse has delivered a result, and finally the score is counted up and
 * the home button enabled. Ceremony and results run as coroutines wrapped in Step, which holds a
 * named lock so that OnUpdate stands still meanwhile. Unload stops the running step and resets all
 * of this, and it is called by Init as well as on disabling.
 */
using System.Collections;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>
/// Another way to close a battle, which the game does not use at present: the opponent's fallen heroes are marked one by one,
/// and the trophies counted up. It does nothing before <see cref="Init"/>.
/// </summary>
public sealed partial class UIPvPEndGame : UIOverlay<UIPvPEndGame>
{
    /// <summary>
    /// The order of the values matters, because IsInterrupt compares them by size.
    /// </summary>
    public enum EndOfGameStates
    {
        WaitingToStart = 0,
        Ceremony = 1,
        WaitingForServer = 2,
        DisplayResults = 3,
        Done = 4,
    }

    /// <summary>Seconds, whatever the game's clock does.</summary>
    public float ceremonyWaitTime = 4, ceremonyDuration = 0.15f;

    public AnimCallback ceremonyAnim = null!;
    public float backgroundFadeStartTime = 2, backgroundFadeTime = 2, gapTime = 0.25f;
    public Ease backgroundEase = Ease.OutQuad;
    public UIAnchor anchorPvPUnits = null!;

    /// <summary>What is put behind and in front of a fallen hero.</summary>
    public List<UIObjectPool> unitBGVfxPools = [], unitFGVfxPools = [];

    public GameObject loadingPanel = null!;
    public UITextInt numKillsText = null!;
    public UIWidget? scorePanel, scoreBonusPanel, coinsPanel, coinsBonusPanel;
    public UITextIntAnim scoreText = null!;
    public UIButton homeButton = null!;

    /// <summary>
    /// How often each name is locked. An entry is removed when it reaches zero, so any entry at all
    /// means locked.
    /// </summary>
    readonly Dictionary<string, int> m_locks = [];
    /// <summary>
    /// The anchors made for the marks on the cards. They are kept here because Unload has to
    /// destroy them.
    /// </summary>
    readonly List<UIAnchor> marks = [];
    EndOfGameStates m_state;
    /// <summary>
    /// Null means that no answer has come yet, which keeps the state machine in WaitingForServer.
    /// </summary>
    PvPResult? m_pvpResult;
    int m_numKills;
    Action? m_doneCallback;
    [NotCopied] FrameTask? step;

    /// <summary>The waits of this state and of all before it are cut short.</summary>
    public EndOfGameStates? skipState { get; set; }

    public void Init(List<PvPUnitDesc?>? enemyUnits, int numKills, Action? doneCallback)
    {
        // This must come first, since it also clears the callback and the number of kills that are
        // set next.
        Unload();
        (m_doneCallback, m_numKills, numKillsText.value) = (doneCallback, numKills, 0);
        if (enemyUnits != null)
        {
            anchorPvPUnits.AddOrGetChild<UIPvPUnits>()?.SetData(enemyUnits, false);
            // Empty places do not count as heroes: with five places, one of them empty, four kills
            // are a victory and three a defeat.
            AudioManagerMeta.SetMusic(numKills < enemyUnits.Count(static hero => hero != null) ? Music.Defeat : Music.Victory);
        }
        foreach (var panel in (UIWidget?[])[scorePanel, scoreBonusPanel, coinsPanel, coinsBonusPanel])
            panel?.HideInstant();
        AllowHome(false);
        m_state = EndOfGameStates.Ceremony;
    }

    public void UpdateWithServerResponse(PvPResult? pvpResult)
    {
        // A null answer becomes an empty result, so that the wait ends all the same. An answer
        // that arrives during the ceremony is kept until its turn.
        m_pvpResult = pvpResult ?? new();
        loadingPanel.SetActive(false);
    }

    public void OnHomeButtonClick()
    {
        // The button is disabled before anything else, so that a second click does not run the
        // callback again.
        AllowHome(false);
        AudioManagerCore.BackToTown();
        m_doneCallback?.Invoke();
        GameStateManager.instance?.SetGameState(GameState.Main, true);
    }

    public void IncLock(string name) => m_locks[name] = m_locks.GetValueOrDefault(name) + 1;

    /// <summary>
    /// Each call takes back one IncLock of the same name. One call too many is logged and changes
    /// nothing.
    /// </summary>
    public void DecLock(string name)
    {
        if (!HasLock(name))
            Log.Error("Removing Lock causes negative lock: " + name, this);
        else if (--m_locks[name] == 0)
            m_locks.Remove(name);
    }

    public bool HasLock(string name) => m_locks.ContainsKey(name);

    /// <summary>
    /// With skipState at DisplayResults, which is 3, Ceremony, which is 1, is skipped as well. A
    /// null skipState makes the comparison false, so nothing is skipped.
    /// </summary>
    public bool IsInterrupt(EndOfGameStates state) => skipState >= state;

    public static IEnumerator InterruptableWait(float seconds, Func<bool>? isSkip, Action? doneCallback)
    {
        // The condition is asked again in every frame. Without one, the comparison with true lets
        // the full time pass.
        for (double end = Time.Now + seconds; Time.Now < end && isSkip?.Invoke() != true;)
            yield return null;
        doneCallback?.Invoke();
    }

    public static IEnumerator WaitRealTime(float seconds, Action? doneCallback = null)
    {
        yield return Wait.RealSeconds(seconds);
        doneCallback?.Invoke();
    }

    public override void Unload()
    {
        // The step must stop before the rest is cleared, or it could go on to add marks and set a
        // state. Its DecLock is then not reached, which is why the locks are cleared here too.
        step?.Stop();
        foreach (var mark in marks)
        {
            mark.Unload();
            mark.GameObject.Destroy();
        }
        marks.Clear();
        m_locks.Clear();
        (m_pvpResult, skipState, m_state, m_numKills, m_doneCallback) = (null, null, EndOfGameStates.WaitingToStart, 0, null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        homeButton.onClick.Add(OnHomeButtonClick);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Unload();
    }

    protected override void OnUpdate()
    {
        if (m_locks.Count > 0)
            return;
        if (m_state == EndOfGameStates.Ceremony)
            step = StartTask(Step("CEREMONY", "Playing Ceremony Animation", Ceremony(), EndOfGameStates.WaitingForServer));
        else if (m_state == EndOfGameStates.WaitingForServer && m_pvpResult != null)
            m_state = EndOfGameStates.DisplayResults;
        else if (m_state == EndOfGameStates.DisplayResults)
            step = StartTask(Step("DISPLAYING_RESULTS", "Displaying rewards", Results(), EndOfGameStates.Done));
    }

    /// <summary>
    /// The lock lasts as long as the inner steps, and the next state is set only after they end. If
    /// there is no result by then, the loading panel appears until the answer comes.
    /// </summary>
    IEnumerator Step(string name, string note, IEnumerator steps, EndOfGameStates next)
    {
        IncLock(name);
        OrvDebug.Log(note);
        yield return steps;
        DecLock(name);
        m_state = next;
        loadingPanel.SetActive(m_pvpResult == null);
    }

    IEnumerator Ceremony()
    {
        // The fade runs beside the ceremony on its own delay and is not waited for.
        FadeBackground();
        yield return WaitRealTime(ceremonyWaitTime);
        Blur(true);
        ceremonyAnim.StartAnimation("Playing", "DonePlaying", null, static _ => OrvDebug.Log("Done with Ceremony Animation"));
        yield return WaitRealTime(ceremonyDuration);
        MetaManager.instance?.playerStatusOverlay?.Display();
        blurPreviousLayer = dimBackground = true;
        yield return Gap();
        // Without a team there is nobody to mark, but Step still goes on to the next state.
        if (anchorPvPUnits.GetChild<UIPvPUnits>() is not { } team)
            yield break;
        if (m_numKills > 0)
            AudioManagerMeta.Play("SFX/Gameplay/Bubble/Combo");
        // Empty places are no kills, and must not use one up.
        var cards = team.unitSelectWidget.playerUnitAnchors.Select(static anchor => anchor.GetChild<UIUnitPvP>()).OfType<UIUnitPvP>();
        // Take ends at the number of kills or of cards, whichever is smaller. The list is fixed
        // before the first wait.
        foreach (var card in cards.Take(m_numKills).ToList())
        {
            card.tintGroup?.active = true;
            unitBGVfxPools.ForEach(pool => Mark(card, pool).SetAsFirstSibling());
            unitFGVfxPools.ForEach(pool => Mark(card, pool).SetAsLastSibling());
            numKillsText.value++;
            yield return Gap();
        }

        // One gap comes before the first mark and one after each: three kills at 0.25 seconds take
        // one second, unless skipped.
        IEnumerator Gap() => InterruptableWait(gapTime, () => IsInterrupt(EndOfGameStates.Ceremony), null);
    }

    IEnumerator Results()
    {
        scorePanel?.Display();
        // The silent reset makes the count start from zero; setting the value afterwards starts
        // it. The result cannot be null here, because DisplayResults is entered only once there is
        // one.
        scoreText.uiTextInt.SetValue(0, sendCallback: false);
        scoreText.uiTextInt.value = m_pvpResult!.attackerMMRDelta;
        yield return scoreText.WaitForValueChangeEnd();
        coinsPanel?.Hide();
        AllowHome(true);
    }

    void FadeBackground()
    {
        Blur(false);
        var dimmer = UIOverlayController.instance!.overlayView!.dimmer;
        dimmer.DisplayInstant();
        // One below this screen's own order, the dimmer covers what lies behind and leaves the
        // screen itself clear.
        dimmer.GetComponent<Canvas>()!.SortingOrder = canvas!.SortingOrder - 1;
        dimmer.canvasGroup.Alpha = 0;
        // Whether the screen is open is asked only when the fade ends, so a screen closed in the
        // meantime does not leave the camera blurred.
        Tween.Value(this, 0, 1, backgroundFadeTime, alpha => dimmer.canvasGroup.Alpha = alpha).After(backgroundFadeStartTime).Ease(backgroundEase)
            .OnComplete(() => Blur(isOpen));
    }

    static void Blur(bool isBlurred) => MetaUIManager.instance?.BlurMainCamera(isBlurred);

    /// <summary>
    /// Puts a pooled picture on a new anchor at the card's icon, or on the card itself if it has no
    /// such anchor. The caller decides by sibling order whether it lies behind or in front.
    /// </summary>
    Transform Mark(UIUnitPvP card, UIObjectPool pool)
    {
        var anchor = Kit.Build.Anchor((Component?)card.anchorUnitIcon ?? card);
        pool.Get(anchor);
        marks.Add(anchor);
        return anchor.Transform;
    }

    void AllowHome(bool isAllowed) => (homeButton.Interactable, homeButton.buttonState) = (isAllowed, isAllowed ? ButtonState.Normal : ButtonState.Disabled);
}
