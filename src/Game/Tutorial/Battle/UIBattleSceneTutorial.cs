/*
 * Shows a lesson's aids above a running battle. Initialize moves the content into the overlay of
 * the inline tutorial manager. Cells, heroes and controls are turned into world rectangles, which
 * Highlight frames and Point aims the hand at; lit covers the hand's target together with all that
 * is framed. Every late update hides the aids while no battle is on, keeps bubble and hand with
 * their heroes, and turns the spotlight on while the hand has a gesture.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;
using SkiaSharp;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.UI.MetaUI;

/// <summary>
/// What a lesson in battle has to work with: bubbles, frames and a hand, and a hold on both players.
/// This half shows things; the other waits for the player.
/// </summary>
public sealed partial class UIBattleSceneTutorial : Component, IUnloadable
{
    /// <summary>The hand keeps one to two of these away from a card, and a fifth below the middle of a tile.</summary>
    const float Reach = 100;

    public RectTransform content = null!;
    public CanvasGroup contentGroup = null!;
    public BattleUnitSpeechBubble battleUnitSpeechBubble = null!;
    public SpeechBubble bottomTeamSpeechBubble = null!, topTeamSpeechBubble = null!;
    public UIWidget highlightWidget = null!;
    public UIObjectPool highlightPool = null!;
    public Image pointer = null!;

    /// <summary>What the spotlight shines on: everything that is framed or pointed at.</summary>
    public RectTransform lit = null!;

    [NotCopied] FrameTask? pointerMovement;
    [NotCopied] MatchBoardView boardView_ = null!;
    [NotCopied] MatchCombatGameView gameView_ = null!;
    [NotCopied] MatchCombatGameManager? manager;
    [NotCopied] InlineTutorialManager? overlay;
    /// <summary>
    /// The union of the areas framed since the last HideHighlight, or null.
    /// </summary>
    Rect? framed;
    /// <summary>
    /// Set only while the hand points at a hero, so that FollowHeroes can aim it again.
    /// </summary>
    [NotCopied] (Unit Hero, TeamSide Side)? pointedAt;
    /// <summary>
    /// Keeps its value after the bubble has gone, so it counts only while the bubble is displayed.
    /// </summary>
    int speaker;
    bool wasBattleOn;

    /// <summary>What the hand shows, in the world: a slide, or a tap where both ends are one.</summary>
    public (Vector2 From, Vector2 To)? Gesture { get; private set; }

    public void Initialize(MatchBoardView boardView, MatchCombatGameView gameView)
    {
        (boardView_, gameView_, manager) = (boardView, gameView, Scenes.Find<MatchCombatGameManager>());
        overlay = MetaTutorialManager.instance?.GetTutorialManager();
        // Without an overlay the content stays under this component, and later uses of the overlay
        // are skipped.
        if (overlay == null)
            return;
        content.SetParent(overlay.contentRect, false);
        overlay.IsOverBattle = true;
    }

    public void Unload() => highlightPool.ReleaseAll();

    /// <summary>For a lesson that plays somewhere else than the trophies say.</summary>
    public void ShowArena(string place) => manager?.ShowArena(ArenaBackground.Of(place));

    public UIButton? GetElementCycleButton() => gameView_.elementCycleButton;

    /// <summary>
    /// One bubble serves all heroes, so a new remark takes the place of the one before.
    /// </summary>
    public BattleUnitSpeechBubble ShowBubbleOnUnit(int unitId, bool isInterruptableAtStart, params FloatMessage.Message[] messages)
    {
        speaker = unitId;
        var side = gameView_.GetUnitTeam(unitId);
        battleUnitSpeechBubble.Initialize(side, manager?.Game.GetTeam(side).FindUnitIndex(unitId) ?? 0, gameView_.GetTeamView(side).GetUnitPosition(unitId),
            isInterruptableAtStart);
        battleUnitSpeechBubble.Display(messages);
        return battleUnitSpeechBubble;
    }

    public void ShowBubbleOnGame(string text, float? duration = null) => ShowBubbleOnTile(new(3, 1), text, duration);

    public void ShowBubbleOnTile(VecInt2 position, string text, float? duration = null)
    {
        bottomTeamSpeechBubble.SetPosition(PlaceOf(position));
        bottomTeamSpeechBubble.Display(new FloatMessage.Message(text, duration, FloatMessage.Expression.Neutral, 100));
    }

    /// <summary>Those of the two sides; whoever has shown a hero's bubble hides it.</summary>
    public void HideBubble()
    {
        topTeamSpeechBubble.Hide();
        bottomTeamSpeechBubble.Hide();
    }

    /// <param name="rect">From the first cell to the last: a single column has no width.</param>
    public void HighlightBoardRegion(SKRectI rect) => Highlight(Around(new(rect.Left, rect.Top), new(rect.Right, rect.Bottom)));

    public void HighlightUnit(int unitCombatId) => Highlight(AroundHero(unitCombatId));

    public void HighlightUI(RectTransform uiRectTransform) => Highlight(uiRectTransform.WorldRect);

    public void HideHighlight()
    {
        // Forgotten at once, or the next spotlight would still take in the old frames.
        framed = null;
        highlightWidget.Hide();
    }

    public void PointFromTileToTile(VecInt2 start, VecInt2 end)
    {
        // The hand runs 20 below the middle of the tiles, while Gesture and the lit area keep to
        // the tiles themselves.
        var lower = new Vector2(0, -0.2f * Reach);
        Point((PlaceOf(start), PlaceOf(end)), Around(start, end), angle: 45, Slide(PlaceOf(start) + lower, PlaceOf(end) + lower));
    }

    public void PointToUnit(Unit toCast, TeamSide teamSide)
    {
        PointTo(gameView_.GetUnitPosition(toCast.unitCombatId).AsVector2(), AroundHero(toCast.unitCombatId), teamSide);
        // Must follow PointTo, which clears the field by way of StopPointing.
        pointedAt = (toCast, teamSide);
    }

    public void PointToRectTransform(RectTransform toPoint, TeamSide teamSide) => PointTo(toPoint.Position.AsVector2(), toPoint.WorldRect, teamSide);

    /// <summary>
    /// Without isDeactivate the hand stays visible, which suits Point, as it sets the hand moving
    /// again at once.
    /// </summary>
    public void StopPointing(bool isDeactivate)
    {
        pointerMovement?.Stop();
        (pointerMovement, Gesture, pointedAt) = (null, null, null);
        if (isDeactivate)
            pointer.GameObject.SetActive(false);
    }

    /// <summary>
    /// HideHighlight only hides the widget; this is what gives the frames back to the pool.
    /// </summary>
    protected override void OnStart() => highlightWidget.onHide.Add(highlightPool.ReleaseAll);

    protected override void OnLateUpdate()
    {
        bool isOn = manager is { IsBattleOn: true };
        // True only in the first update after the battle has ended, so BreakOff runs once for each
        // battle.
        if (wasBattleOn && !isOn)
            BreakOff();
        wasBattleOn = isOn;
        contentGroup.Alpha = isOn ? 1 : 0;
        FollowHeroes();
        if (overlay != null)
        {
            overlay.IsHeroHeld = gameView_.topTeamView.IsTelling || gameView_.bottomTeamView.IsTelling;
            // Frames alone get no spotlight; it needs a gesture too.
            overlay.spotlight.ShineOn(isOn && Gesture != null ? lit : null);
        }
        FreeForgottenPlayer();
    }

    protected override void OnDestroyed()
    {
        if (overlay != null)
        {
            overlay.ResetAll();
            overlay.IsOverBattle = false;
        }
        // Initialize may have moved the content to the overlay, where it would outlive this
        // component.
        if (content != null)
            content.GameObject.Destroy();
    }

    static Rect Union(Rect one, Rect? other) =>
        other is { } more ? Rect.Between(Vector2.Min(one.Min, more.Min), Vector2.Max(one.Max, more.Max)) : one;

    static void Cover(RectTransform cover, Rect area) => cover.SetSize(area.Width, area.Height).Position = new(area.Center, 0);

    /// <summary>A battle may end in the middle of its lesson, as when its time runs out. Nobody talks on over the result.</summary>
    void BreakOff()
    {
        // Stopped before the overlay is reset, so that the script cannot put up its next line
        // afterwards.
        script?.Stop();
        if (overlay != null)
            overlay.ResetAll();
    }

    /// <summary>Heroes change places, and move when the window takes another shape.</summary>
    void FollowHeroes()
    {
        if (battleUnitSpeechBubble.isDisplayed)
            battleUnitSpeechBubble.MoveTo(gameView_.GetUnitPosition(speaker));
        // Aiming again restarts the motion, so it is done only when the hero is no longer where
        // the gesture was set. Doing it every frame would keep the hand stuck at its starting
        // point.
        if (pointedAt is var (hero, side) && Gesture?.From != gameView_.GetUnitPosition(hero.unitCombatId).AsVector2())
            PointToUnit(hero, side);
    }

    Vector2 PlaceOf(VecInt2 cell) => boardView_.GetGlobalPositionForGrid(cell).AsVector2();

    /// <summary>
    /// Takes the cells in either order and adds half a tile on each side. With tiles 100 wide,
    /// columns 2 and 4 of one row have middles 200 apart and give an area 300 wide and 100 high.
    /// </summary>
    Rect Around(VecInt2 one, VecInt2 other)
    {
        var half = boardView_.GlobalGridSize.AsVector2() / 2;
        return Rect.Between(Vector2.Min(PlaceOf(one), PlaceOf(other)) - half, Vector2.Max(PlaceOf(one), PlaceOf(other)) + half);
    }

    /// <summary>The figure with its bars.</summary>
    Rect AroundHero(int unitId)
    {
        var middle = gameView_.GetUnitPosition(unitId).AsVector2();
        // An area 340 wide and 380 high that reaches further below the unit's position than above
        // it.
        return Rect.Between(middle - new Vector2(170, 230), middle + new Vector2(170, 150));
    }

    void Highlight(Rect area)
    {
        framed = Union(area, framed);
        // Every call takes another frame, so several areas can be framed at once until the
        // highlight is hidden.
        Cover(highlightPool.Get()!.Rect, area);
        highlightWidget.Display();
    }

    void PointTo(Vector2 place, Rect area, TeamSide side)
    {
        // The hand comes from above for the bottom side, turned upside down, and from below for
        // the top side. It swings between 100 and 200 from its target.
        var away = new Vector2(0, side == TeamSide.BottomSide ? Reach : -Reach);
        Point((place, place), area, angle: side == TeamSide.BottomSide ? 180 : 0, Beckon(place + away, place + 2 * away));
    }

    void Point((Vector2, Vector2) gesture, Rect area, float angle, IEnumerator motion)
    {
        // The old motion has to end first, or two tasks would pull at the hand. This also clears
        // Gesture, which is therefore set further down.
        StopPointing(isDeactivate: false);
        Cover(lit, Union(area, framed));
        pointer.GameObject.SetActive(true);
        (Gesture, pointer.Transform.LocalAngle, pointer.Color) = (gesture, angle, Color.White);
        pointerMovement = StartTask(motion);
    }

    IEnumerator Slide(Vector2 from, Vector2 to)
    {
        const float fading = 0.33f;
        for (var rest = Wait.Seconds(0.5); ;)
        {
            pointer.Color = Color.White;
            yield return Move(from, to, 0.7f);
            for (float left = fading; left > 0; left -= Time.UnscaledDelta)
            {
                pointer.Color = Color.White.WithAlpha(left / fading);
                yield return null;
            }
            // The fade stops short of zero, so the rest of the hand is wiped out here.
            pointer.Color = Color.Clear;
            yield return rest;
        }
    }

    IEnumerator Beckon(Vector2 near, Vector2 far)
    {
        // Never ends by itself; StopPointing stops the task.
        while (true)
        {
            yield return Move(near, far, 0.33f);
            yield return Move(far, near, 0.33f);
        }
    }

    IEnumerator Move(Vector2 from, Vector2 to, float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Time.Delta)
        {
            pointer.Transform.MoveInPlane(Vector2.Lerp(from, to, passed / seconds));
            yield return null;
        }
        // The loop ends without drawing the full distance, so the hand is set on its goal here.
        pointer.Transform.MoveInPlane(to);
    }
}
