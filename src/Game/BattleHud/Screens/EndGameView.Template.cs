/*
 * Builds the screen that closes a battle and the clips that move it. Make lays out the object
 * tree, stores the parts and timings in the screen's fields, and leaves texts, rewards and the
 * choice of verdict to the screen's own code. Motion and SwordMotion animate those parts by path,
 * so a name given in the layout and the path in a clip must change together. The opening clip
 * plays by itself, while the result and the rewards wait for the triggers that the ShowResult
 * coroutine sets.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.View;

/// <summary>Read from top to bottom, and shown in that order: who won, by how much, what it brings, the way on.</summary>
public sealed partial class EndGameView
{
    /// <summary>
    /// Clip paths start below the root that carries the Animator: Staging names the "Sheet", Make
    /// the "Page" in it.
    /// </summary>
    const string Page = "Sheet/Page/";
    const float PageHeight = 2732, RibbonAt = 900, PlateAt = 1990, PlateHeight = 540, CounterWidth = 272;
    /// <summary>
    /// Sockets per side. ShowSwords runs over the player's list and uses the same index for the
    /// enemy's, so both need equal length; a sixth kill shows no further sword.
    /// </summary>
    const int MostKills = 5;

    /// <summary>Seconds that the last fall has to itself.</summary>
    const float Breath = 0.3f;

    [Template(Bundle, nameof(EndGameView))]
    static GameObject Make()
    {
        // Swords start at 1.3 s, 0.3 s after the result is triggered at 1.0 s; the fifth follows
        // at about 1.3 + 4 * 0.09 = 1.66 s.
        var screen = Staging.Ceremony<EndGameView>(nameof(EndGameView), Motion(), SortingLayer.Overlay, -100, out var sheet);
        (screen.victoryDefeatTime, screen.swordDelayTime, screen.swordGapTime, screen.loadingScreenWaitTime) = (Breath + 0.7f, Breath + 1, 0.09f, 3);
        (screen.mmrIncreaseColor, screen.mmrDecreaseColor, screen.trophySprite) = (Look.Good, Look.Short, new(Look.Thing("Trophy")));
        // The opening clip fades "Battle" through its alpha, which needs this group.
        screen.gameViewContainer.Fading();
        Build.Fade(sheet, Color.Hex(0x1A2CA0, 0.8f), Color.Hex(0x1C1258, 0.96f)).Fill(-100, -100, -100, -100).Named("Veil").Fading();
        var page = Build.Group(sheet, "Page").SetSize(Sizes.Column, PageHeight);
        // Closing fades this group. The veil is the page's sibling, so it stays until the screen
        // is dismissed.
        screen.page = page.GameObject.AddComponent<CanvasGroup>();

        Build.Rays(page, Color.Hex(0xFFD040, 0.8f), 1800).FromTop(RibbonAt - 310);
        var confetti = Build.Group(page, "Confetti").FromTop(RibbonAt - 130);
        foreach (int side in (int[])[-1, 1])
            Build.Particles(confetti, Festive.Confetti(60)).Place(side * 480, 0);
        // Only the victory clip has a track that switches it on, so after a defeat it stays off.
        confetti.GameObject.SetActive(false);
        // Place counts from the middle, FromTop from the upper edge: 2732 / 2 - 900 + 100 = 566,
        // which is 100 above the ribbon.
        screen.team = TeamPhoto.Make(page).Place(0, PageHeight / 2 - RibbonAt + 100);
        // Both verdicts share one place, and ShowResult activates one of them. The clip scales
        // their parent and need not know which.
        var verdict = Build.Group(page, "Verdict").FromTop(RibbonAt);
        (screen.victoryPanel, screen.defeatPanel) = (Verdict(verdict, "Victory", Tone.Blue), Verdict(verdict, "Defeat", Tone.Purple));
        // The term only holds the place; ShowResult sets one of the numbered lines.
        screen.resultLine = Build.Title(verdict, "MatchCombat/VictoryLine1", Letters.Heading, Sizes.Column).Place(0, -210);

        // One controller serves all sockets, because its clips name the sword relative to the
        // socket.
        var swordMotion = SwordMotion();
        (screen.playerInfo, screen.playerMmrPanel, screen.mmrChangeText) = Side(page, "Player", Tone.Cream, 1300, screen.playerSwords, swordMotion);
        (screen.enemyInfo, screen.enemyMmrPanel, screen.enemyMmrChangeText) = Side(page, "Enemy", Tone.Dark, 1516, screen.enemySwords, swordMotion);

        screen.gameTips = Tip(Plate(Build.Group(page, "Tip").FromTop(PlateAt).Fading(), "MatchCombat/Tip"));
        var rewards = Plate(Build.Group(page, "Rewards").FromTop(PlateAt), "MainView/ArenaPath/BattleRewards");
        // Fetched while the plate's tag is its only label, before the cells bring their own.
        screen.rewardsHeading = rewards.GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        // The rewards clip switches this group on at 1.05 s. That enables the event points view,
        // whose tally therefore starts in sight.
        var cells = Build.Group(rewards, "Cells").SetSize(Sizes.Column, Sizes.ResultCell).Place(0, 44).Abreast(Sizes.Gap);
        screen.liveEventsPointsPanel = LiveEventsEndGamePointsView.Make(cells);
        screen.battlePassPointsPanel = BattlePassEndGamePointsView.Make(cells);
        // The plate is switched on and off by code, its parent "Rewards" is scaled by the clip, so
        // the two do not interfere.
        screen.rewardsPanel = rewards.GameObject;
        screen.rewardPool = Build.Pool(cells, () => Build.LootCell(cells, Sizes.ResultCell, isGain: true, isNamed: true));

        var way = Build.Group(page, "WayOn").FromBottom(220);
        // No handler is given here, since OnEnabled adds it. "WayOn" has scale 0 until 1.3 s into
        // the rewards clip.
        screen.closeButton = Build.Button(way, Tone.Gold, "Word/Claim", null, Sizes.Half, Sizes.Large).Named("Continue");
        (screen.playerTrophyReceiver, screen.enemyTrophyReceiver) = (Receiver(screen.playerMmrPanel), Receiver(screen.enemyMmrPanel));
        var sender = screen.trophySender = Build.LootSender(page);
        (sender.showText, sender.spawnType, sender.spawnSequenceMaxGap) = (false, UILootGainSender.SpawnType.EvenSequence, 0.06f);
        (sender.localOffsetMin, sender.localOffsetMax, sender.waitToLandTime, sender.landTimeMinMax) = (new(40, -70), new(170, 70), 0, new(0.25f, 0.32f));
        sender.landEase = Ease.InCubic;
        sender.onLootReceiveTick.Add(screen.OnTrophyReceived);
        return screen.GameObject;
    }

    /// <summary>
    /// The name is both the object's name and the end of the term. Scaling doubles the ribbon to
    /// 1440, but not the headline, which is its sibling.
    /// </summary>
    static GameObject Verdict(Component parent, string name, Tone tone)
    {
        var panel = Build.Group(parent, name);
        Build.Ribbon(panel, tone, "", 720).Scaled(2);
        Build.Headline(panel, $"MatchCombat/{name}", Letters.Display, 1100).Place(0, 34);
        return panel.GameObject;
    }

    /// <summary>
    /// Builds one row and adds its sword animators to the list passed in, from left to right, the
    /// order in which ShowSwords strikes them.
    /// </summary>
    static (UIPvPPlayerInfo, GameObject, Label) Side(Component page, string name, Tone tone, float down, List<Animator> swords, AnimatorController motion)
    {
        var row = Build.Row(page, tone, 192).FromTop(down).Named(name).Fading();
        var info = Build.PlayerInfo(row, Sizes.Gap, tone, 460);
        var sockets = Build.Group(row, "Swords").Fill();
        for (int i = 0; i < MostKills; i++)
        {
            // Centres lie at 726, 812 and so on to 1070; a step of 86 leaves 6 between sockets 80
            // wide.
            var socket = Build.Inset(sockets, 80, 112).FromLeft(726 + i * 86);
            Build.Icon(socket, Look.Piece("Sign_Attack"), 78).Tinted(Look.Gold).Named("Sword");
            swords.Add(socket.GameObject.AddComponent<Animator>(animator => animator.Controller = motion));
        }
        // Half the width plus 28 puts the centre 164 from the edge and leaves a margin of 28.
        var counter = Build.Inset(Build.Group(row, "Trophies").FromRight(28 + CounterWidth / 2), CounterWidth, 112);
        Build.Icon(counter, Look.Thing("Trophy"), 84).FromLeft(60).Named("Trophy");
        return (info, counter.GameObject, Build.Title(counter, "0", Letters.Heading, 150).Place(48, 0));
    }

    /// <summary>
    /// Needs the child that Side names "Trophy". The cup itself is the target, so trophies land on
    /// the icon and not in the middle of the counter.
    /// </summary>
    static UILootGainReceiver Receiver(GameObject counter)
    {
        var cup = counter.Find("Trophy")!;
        cup.AddComponent<LootCatcher>(static catcher => catcher.sound = SFX.GemCollect);
        return cup.AddComponent<UILootGainReceiver>(receiver => receiver.target = cup.Transform);
    }

    static Plate Plate(Component place, string heading)
    {
        var plate = Build.Patch(place, Tone.Dark, Sizes.Column, PlateHeight);
        Build.Tag(plate, Tone.Purple, heading, Letters.Label).FromTop(4);
        return plate;
    }

    static UIGameTips Tip(Plate plate)
    {
        // The four paddings are 1.5 left of the picture, 1.5 right of the text and 1 between them.
        const float picture = 280, words = Sizes.Column - picture - 4 * Sizes.PlatePadding;
        var soup = Build.Icon(plate, Look.Thing("Soup"), picture).Left(1.5f * Sizes.PlatePadding);
        // Covers exactly the square of the soup.
        var place = Build.Anchor(plate, width: picture, height: picture).Left(1.5f * Sizes.PlatePadding);
        var text = Build.Paragraph(plate, "", words, Look.Pale).Size(words, PlateHeight - 3 * Sizes.PlatePadding).Right(1.5f * Sizes.PlatePadding);
        (text.FontSize, text.MinFontSize, text.Alignment) = (Letters.Label, Letters.Caption, TextAlignment.MiddleLeft);
        return plate.GameObject.AddComponent<UIGameTips>(tips => (tips.tipsText, tips.anchorImage, tips.usualPicture) = (text, place, soup.GameObject));
    }

    static AnimatorController SwordMotion()
    {
        var motion = new AnimatorController().Bool("IsShowSword").Trigger("Display");
        var empty = motion.Base.State("Empty", new Clip(0).Move("Sword", AnimatedProperty.Scale, Curve.Constant(0)));
        var struck = new Clip(0.3f).Move("Sword", AnimatedProperty.Scale, Curve.Through(0, 2.6f, 0.1f, 0.9f, 0.2f, 1.08f, 0.3f, 1))
            .Move("Sword", AnimatedProperty.Angle, Curve.Through(0, 50, 0.1f, -6, 0.2f, 0));
        // ShowSwords triggers "Display" on unearned sockets too; the bool keeps those in "Empty",
        // at scale 0.
        empty.To(motion.Base.State("Struck", struck), 0).When("Display").When("IsShowSword");
        return motion;
    }

    /// <summary>
    /// The base layer starts with "Defeat" and changes without a blend once "IsVictory" is set.
    /// Each cue has a layer of its own, so result and rewards can run together, and each holds its
    /// first picture until triggered, which keeps its parts hidden.
    /// </summary>
    static AnimatorController Motion()
    {
        var motion = Staging.Motion().Bool("IsVictory");
        motion.Base.State("Defeat", Opening(isVictory: false)).To(motion.Base.State("Victory", Opening(isVictory: true)), 0).When("IsVictory");

        // The player's row comes from -700, overshoots to +30 after 0.2 s and rests at 0.32 s; the
        // enemy's mirrors it 0.08 s later.
        var result = new Clip(1.6f).Appears(Page + "Tip", 1.1f, 0.3f)
            .Appears(Page + "Player", 0, 0.1f).Slides(Page + "Player", AnimatedProperty.X, -700, 0)
            .Appears(Page + "Enemy", 0.08f, 0.1f).Slides(Page + "Enemy", AnimatedProperty.X, 700, 0.08f);
        // It may begin together with the result, and leaves the swords their time.
        var rewards = new Clip(1.7f).Pops(Page + "Player/Trophies", 0.6f).Pops(Page + "Enemy/Trophies", 0.6f)
            .At<EndGameView>(0.8f, static screen => screen.TriggerTrophyFlyup())
            .Pops(Page + "Rewards", 0.9f, 1.05f).SwitchesOn(Page + "Rewards/Panel/Cells", 1.05f)
            .Pops(Page + "WayOn", 1.3f);
        return motion.Cue("ShowResult", result).Cue("ShowRewards", rewards);
    }

    static Clip Opening(bool isVictory)
    {
        // The verdict pops at 0.66 s and settles 0.34 s later, at 1.0 s, just when ShowResult sets
        // its trigger. The battle fades out while the veil fades in, from 0.3 to 0.6 s.
        var clip = new Clip(Breath + 1).Appears("Sheet/Veil", Breath, 0.3f).Move("Battle", Motions.Alpha, Curve.Steps(Breath, 1, Breath + 0.3f, 0))
            .Pops(Page + "Verdict", Breath + 0.36f, isVictory ? 1.14f : 1.04f);
        TeamPhoto.Rise(clip, Page + "Team", Breath + 0.46f);
        if (isVictory)
            return clip.Pops(Page + "Rays", Breath + 0.15f, 1.2f).SwitchesOn(Page + "Confetti", Breath + 0.5f);
        // Without this track the rays would stand behind a defeat as well.
        return clip.Move(Page + "Rays", AnimatedProperty.Active, Curve.Constant(0));
    }
}
