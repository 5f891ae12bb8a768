/*
 * Drives animated figures without a battle, in four sections that share nothing but the page and
 * the name of the moving part. ShowFight queues attacks for four fighters, whose motions are built
 * in code from Dash. ShowKeys turns taps and swipes into one key, which Steered reads each frame.
 * ShowCallbacks starts an animation again from its own end, and ShowSounds lets a widget's coming
 * and going play the sounds.
 */
using Orvane.Audio;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>What sets things going without a battle: the queue of four fighters, one key a frame, animations that call back, and sounds on widgets.</summary>
static class PuppetsPage
{
    /// <summary>
    /// Clips find the part they move by this name, so each picture they animate has to be named
    /// with it.
    /// </summary>
    const string Body = "Body";

    /// <summary>Steps and turns by the key of the frame.</summary>
    sealed class Steered : Component
    {
        protected override void OnUpdate()
        {
            // Without an input manager the key is null, which falls to the last case and moves
            // nothing.
            var (step, turn) = InputManagerV1.instance?.downKey switch
            {
                InputManagerV1.Key.Left => (-90, 0),
                InputManagerV1.Key.Right => (90, 0),
                InputManagerV1.Key.RotateCW => (0, -90),
                InputManagerV1.Key.RotateACW => (0, 90),
                InputManagerV1.Key.Down => (0, 180),
                _ => (0, 0),
            };
            if ((step, turn) == (0, 0))
                return;
            // Steps of 90 stop at the edges: from 0, four to the right reach 360 and a fifth stays
            // there. Place sets the position anew, so the old one is read first.
            GameObject.Rect.Place(Math.Clamp(GameObject.Rect.AnchoredPosition.X + step, -360, 360), 0);
            Transform.LocalAngle += turn;
        }
    }

    [Scene("gallery/puppets"), Exhibit("Puppets", "Four fighters, swipes, and calls at the end", "Hand", Tone.Red)]
    static void Show()
    {
        var page = new Page("Puppets");
        ShowFight(page.Section("One exchange of blows after the other", 560, Tone.Red));
        ShowKeys(page.Section("Tap a side, swipe up or down, or use the arrow keys", 280));
        ShowCallbacks(page.Section("Laps at two speeds, counted at their end", 280, Tone.Blue));
        ShowSounds(page.Section("A widget that sounds as it comes and goes", 240, Tone.Purple));
    }

    static void ShowFight(RectTransform room)
    {
        var fight = room.GameObject.AddComponent<GameCharacterController>();
        (fight.playerCharacter1, fight.playerCharacter2) = (Fighter(room, "Paladin", -260, PlayerMotion()), Fighter(room, "Osmia", -540, PlayerMotion()));
        (fight.enemy1, fight.enemy2) = (Fighter(room, "Fang", 260, EnemyMotion()), Fighter(room, "Medusa", 540, EnemyMotion()));
        fight.enemy1.AddComponent<ClipPlayer>();
        fight.enemy2.AddComponent<ClipPlayer>();
        // The buttons only add to the controller's queue, so quick taps are lined up and need not
        // wait for the blow in progress.
        Build.Button(room, Tone.Blue, "Kick", () => fight.AddPlayerAttack(0, true, null), 300).Place(-510, -190);
        Build.Button(room, Tone.Blue, "Whirl", () => fight.AddPlayerAttack(100, false, null), 300).Place(-170, -190);
        Build.Button(room, Tone.Red, "Bite", fight.AddEnemyAttack, 300).Place(170, -190);
        Build.Button(room, Tone.Red, "Fall", fight.AddEnemyDead, 300).Place(510, -190);
        // Opens the show by itself, and passes the enemy's attack as the callback of the player's,
        // so that the bite answers the blow.
        room.Delay(0.6, () => fight.AddPlayerAttack(100, false, fight.AddEnemyAttack));
    }

    /// <summary>
    /// The group holds the fighter's place and the animator, while only the picture inside it
    /// moves. Clips can therefore count from 0, wherever the fighter stands.
    /// </summary>
    static GameObject Fighter(RectTransform room, string hero, float x, AnimatorController motion)
    {
        var place = Build.Group(room, hero).Place(x, 100);
        Build.Picture(place, Look.Hero("Hero_" + hero, "1"), 280).Named(Body);
        return place.GameObject.AddComponent<Animator>(animator => animator.Controller = motion).GameObject;
    }

    /// <summary>
    /// Each move has a trigger and a state of the same name. The trigger leads there from Idle, and
    /// the way back has no condition, so a move returns to Idle when its clip is over.
    /// </summary>
    static AnimatorController PlayerMotion()
    {
        var motion = new AnimatorController();
        var idle = motion.Base.State("Idle");
        foreach (var (name, clip) in (ReadOnlySpan<(string, Clip)>)
            [("Hikick", Dash(300, 30)), ("Spinkick", Dash(300, -30)), ("ScrewK", Dash(380, -180)), ("Land", Dash(-50, 14))])
        {
            var move = motion.Trigger(name).Base.State(name, clip);
            idle.To(move, 0).When(name);
            move.To(idle, 0);
        }
        return motion;
    }

    /// <summary>
    /// Unlike the players' motion, this one has no triggers and no transitions: its states have to
    /// be started by name. The attack goes to the left, since the enemies stand at the right.
    /// </summary>
    static AnimatorController EnemyMotion()
    {
        var motion = new AnimatorController();
        motion.Base.State("Idle_1", Dash(0, 2).Loop());
        motion.Base.State("GetHit", Dash(50, -14));
        motion.Base.State("Attack_1", Dash(-300, 20));
        motion.Base.State("Die", Dash(60, -90));
        return motion;
    }

    /// <summary>
    /// Goes out by 0.25 seconds and is back by 0.6, in both place and angle. Paladin at -260 with a
    /// way of 300 reaches 40 and ends at -260 again, so blows never add up to a drift.
    /// </summary>
    static Clip Dash(float way, float angle) => new Clip(0.6f)
        .Move(Body, AnimatedProperty.X, Curve.Through(0, 0, 0.25f, way, 0.6f, 0))
        .Move(Body, AnimatedProperty.Angle, Curve.Through(0, 0, 0.25f, angle, 0.6f, 0));

    static void ShowKeys(RectTransform room)
    {
        room.GameObject.AddComponent<InputManagerV1>(keys =>
            (keys.leftButton, keys.rightButton, keys.swipeMinDistance) = (Side("Arrow_Left", -570), Side("Arrow_Right", 570), 80));
        Build.Picture(room, Look.Thing("Trophy"), 190).GameObject.AddComponent<Steered>();

        // Builds the plate and returns its input, so the manager above gets both sides while it is
        // being set up.
        ButtonInput Side(string sign, float x)
        {
            var plate = Build.Panel(room, Tone.Blue, 200, 200).Place(x, 0).Named(sign);
            plate.RaycastTarget = true;
            Build.Icon(plate, Look.Piece(sign), 120);
            return plate.GameObject.AddComponent<ButtonInput>();
        }
    }

    static void ShowCallbacks(RectTransform room)
    {
        var motion = new AnimatorController();
        // Made first because Playing leads to it. It has no clip and serves only as the state that
        // marks the end of a lap.
        var done = motion.Base.State("DonePlaying");
        motion.Base.State("Playing", new Clip(1).Move(Body, AnimatedProperty.X, Curve.Through(0, 0, 0.5f, 900, 1, 0))).To(done, 0);
        // Both lanes use one motion and differ in AnimSpeed: the clip of 1 second takes 1 second
        // in the first lane and 2.5 in the second.
        foreach (var (y, speed) in (ReadOnlySpan<(float, float)>)[(70, 1), (-70, 0.4f)])
        {
            var lane = Build.Group(room, "Lane").Place(-540, y).GameObject;
            Build.Picture(lane.Transform, Look.Thing("Gold"), 120).Named(Body);
            var animator = lane.AddComponent<Animator>(made => made.Controller = motion);
            lane.AddComponent<AnimSpeed>().speed = speed;
            var (runner, laps) = (lane.AddComponent<AnimCallback>(made => made.toControl = animator), Build.Number(room, 0, Letters.Title).Place(560, y));
            Run();

            // Starts one lap, and its end callback counts it and calls Run again, so the laps go
            // on without a timer. The first call above sets it going.
            void Run() => runner.StartAnimation("Playing", "DonePlaying", null, _ =>
            {
                laps.value++;
                Run();
            }, delayStart: 0.2f);
        }
    }

    static void ShowSounds(RectTransform room)
    {
        var bell = Build.Picture(room, Look.Thing("Bell"), 190).Place(260, 0).GameObject;
        var widget = bell.AddComponent<UIWidget>(static made => (made.displayOnAwake, made.easeTime, made.easeOutTime) = (true, 0.2f, 0.2f));
        // Sits on the same object as the widget, whose showing and hiding it gives sounds to. The
        // button therefore only has to turn the display over.
        bell.AddComponent<WidgetAudioTriggers>(static sounds =>
            (sounds.onDisplay.playEvent, sounds.onHide.playEvent) = ("SFX/UI/EventGood", "SFX/UI/PanelClose"));
        Build.Button(room, Tone.Gold, "Come, go", () => widget.SetDisplay(!widget.IsDisplayed()), 440).Place(-240, 0);
    }
}
