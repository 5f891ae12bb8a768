/*
 * Checks that a meta lesson holds the player to one control and lets go in the end. Each test
 * starts a script through Begin, which runs it as a task under Lesson.Run, then taps, spoils
 * something or lets Lesson.Patience run out. Two buttons note their presses by name, IsFree tells
 * whether the locks are gone, and isReported is set by the callback given to the lesson.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Tutorial;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Game.Tests.Tutorial;

/// <summary>A lesson holds the player to one control, and never for good.</summary>
public sealed class LessonTests : StageTest
{
    readonly List<string> pressed = [];
    readonly UIButton other;
    UIButton wanted;
    /// <summary>
    /// Set when the lesson reports that it is over, also when it has given up on its control.
    /// </summary>
    bool isReported;

    /// <summary>
    /// The buttons stand 500 below and above the middle, so a tap on one cannot meet the other.
    /// </summary>
    public LessonTests() => (wanted, other) = (Button("wanted", -500), Button("other", 500));

    /// <summary>
    /// A lesson holds the player by two means, and both must be lifted before he is free.
    /// </summary>
    static bool IsFree => !Manager.isTutorialLock && !Manager.inputModule.isSelectiveMode;

    [Fact]
    public void Only_the_control_pointed_at_answers_even_when_it_is_made_anew()
    {
        // The control is passed as a function, so the lesson can ask again and find the new button
        // after the old one is destroyed.
        Begin(Press(() => wanted));
        Finger.Tap(other);
        wanted.GameObject.DestroyNow();
        wanted = Button("anew", 0);
        wanted.SetHoldTime(0.7f);
        // Twice the patience passes without release, since the control can be pressed all the
        // while.
        FrameLoop.Run(Lesson.Patience * 2);
        Assert.False(IsFree);

        Finger.Tap(wanted);
        Settle();
        Assert.Equal(["anew"], pressed);
        Assert.True(IsFree && isReported);
        // The lesson must leave the button as it was, with its hold time of 0.7 and without the
        // marker component.
        Assert.Equal((0.7f, null), (wanted.GetHoldTime(), wanted.GetComponent<SelectiveInputTarget>()));
    }

    [Theory, InlineData("gone"), InlineData("hidden"), InlineData("off screen"), InlineData("switched off"), InlineData("battle")]
    public void The_player_is_let_go_when_the_control_cannot_be_pressed(string accident)
    {
        Begin(Press(() => wanted));
        switch (accident)
        {
            case "gone": wanted.GameObject.DestroyNow(); break;
            case "hidden": wanted.GameObject.SetActive(false); break;
            case "off screen": wanted.Place(0, 5000); break;
            case "switched off": wanted.Interactable = false; break;
            default: Meta.gameStateManager.AssumeGameState(GameState.Battle); break;
        }
        // One second more than the patience, so that giving up is due whichever accident has
        // happened.
        FrameLoop.Run(Lesson.Patience + 1);
        Assert.True(IsFree && isReported);
        Assert.False(Overlay.pointer.pointerAnim.GetBool("IsVisible"));
    }

    [Fact]
    public void The_player_is_let_go_when_the_script_fails()
    {
        Begin(Until(static () => throw new InvalidOperationException("broken")));
        Assert.True(IsFree);
        // The failure has to be logged once, not swallowed. RemoveAll also takes the expected
        // error out of the list.
        Assert.Equal(1, Errors.RemoveAll(static error => error.Contains("broken")));
    }

    [Fact]
    public void A_message_has_the_screen_to_itself_and_costs_the_lesson_neither_a_line_nor_its_patience()
    {
        Begin(Script());
        Interrupt();
        Assert.True(Overlay.fullFigureSpeechBubble.isDisplayed);
        // This tap moves the speech on but must not reach the button under it, so "other" is
        // missing from the presses below.
        Finger.Tap(other);
        Settle();

        // The control is useless for twice the patience while a message lies on top. That time
        // must not count, or the lesson would give up here.
        wanted.Interactable = false;
        Interrupt();
        wanted.Interactable = true;
        Assert.False(IsFree);
        Finger.Tap(wanted);
        Settle();
        Assert.Equal(["wanted"], pressed);
        Assert.True(IsFree);

        IEnumerator Script()
        {
            // Remembered before the messages come. If a message changes what is in front, isOver
            // would hold while it is open, and that must not end the step.
            var place = Front;
            yield return Say("Word/Ok");
            yield return Press(() => wanted, isOver: () => Front != place);
        }

        static void Interrupt()
        {
            PopupMessageManager.PopupMessage("Word/Ok", "Word/Ok", "Word/Ok");
            FrameLoop.Run(Lesson.Patience * 2);
            Finger.Tap("Accept");
            Settle();
            Assert.Empty(PopupMessageManager.Open);
        }
    }

    void Begin(IEnumerator script)
    {
        Manager.StartTask(Lesson.Run("Test", script, () => isReported = true));
        // Settling takes the script to its first wait, so the control is already pointed at, or a
        // broken script has already failed, when Begin returns.
        Settle();
    }

    UIButton Button(string name, float y) =>
        Build.Button(Meta.metaUiManager!.foregroundCanvas, Tone.Gold, "Word/Ok", () => pressed.Add(name)).Place(0, y);
}
