using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;
using StatusType = Orvane.UI.UIPlayerStatus.StatusType;

namespace Orvane.Zarkona.Kit;

/// <summary>A count of goods in a sunken field: its icon, its words, and the whole field as the button that leads to more.</summary>
public sealed record Purse(Image Field, Image Icon, LocalizedLabel Words, UIButton Button);

/// <summary>The dress of the status bar.</summary>
public static partial class Build
{
    const float StarWidth = 120;

    public static Purse Purse(Component parent, Sprite? icon, float width)
    {
        var field = Inset(parent, width, 88).Named("Purse");
        var picture = Icon(field, icon, 100).FromLeft(34);
        var words = Title(field, "", Letters.Label).Fill(86, 2, 82, 0);
        words.Wrap = false;
        var plus = Picture(field, Look.Piece("RoundButton_Green"), 68).FromRight(44);
        Picture(plus, Look.Piece("Sign_Plus"), 42).Place(0, 3);
        return new(field, picture, words, field.Pressable());
    }

    /// <summary>Gives a page that hides the status bar its own gold and gems, for loot to fly to.</summary>
    public static void HoldPurses(this UIOverlay page, PageHead head)
    {
        page.statusElements = [StatusPurse(head.Column, SpecType.GOLD, 332).FromRight(482), StatusPurse(head.Column, SpecType.GEMS, 292).FromRight(146)];
        head.Title.MaxWidth = 600;
    }

    /// <summary>A purse that follows the player's gold or gems, and that such loot flies to. Pages may have their own.</summary>
    public static UIResourceStatusPanel StatusPurse(Component parent, SpecType kind, float width)
    {
        bool isGold = kind == SpecType.GOLD;
        var (field, icon, words, button) = Purse(parent, Look.Thing(isGold ? "Gold" : "Gems"), width);
        var number = words.GameObject.AddComponent<UITextInt>(static made => made.format = Grouped);
        var count = icon.GameObject.AddComponent<UIResourceInfoCount>(info => (info.countText, info.colorChangeMode) = (number.Counting(), 0));
        var panel = field.Named(isGold ? "Gold" : "Gems").AsStatus<UIResourceStatusPanel>(UIPlayerStatus.GetStatusByLootSpecType(kind));
        (panel.resourceType, panel.button, panel.uiResource) = (kind, button, icon.GameObject.AddComponent<UIResource>(goods => goods.info = count));
        panel.lootGainListener = field.GameObject.AddComponent<UIResourceStatusLootGainListener>(listener =>
            (listener.statusPanel, listener.textIntAnim) = (panel, number.GetComponent<UITextIntAnim>()))
                .Catching(icon, isGold ? SFX.GoldDrop : SFX.GemCollect);
        return panel;
    }

    /// <summary>The team's level on its star, above the way to the next. Experience flies to it; pages may have their own.</summary>
    public static UIPlayerLevel StatusStar(Component parent, float width = StarWidth)
    {
        var root = Group(parent, "Player").SetSize(width, Sizes.StatusHeight);
        var star = Picture(root, Look.Piece("Star"), 128).FromLeft(StarWidth / 2, 20);
        var player = root.AsStatus<UIPlayerLevel>(StatusType.PlayerLevel);
        player.levelText = Number(star, 1).Size(76, 64).Place(0, -5);
        player.levelFillBar = Bar(root, "Cyan", StarWidth, 32).Left(0, -54);
        player.lootGainListener = root.GameObject.AddComponent<UIPlayerLevelStatusLootGainListener>(listener =>
            (listener.statusPanel, listener.valueChangeTime) = (player, 0.4f)).Catching(star, SFX.LootCollect);
        return player;
    }

    /// <summary>Makes a part one that the status bar shows and hides by these flags.</summary>
    public static T AsStatus<T>(this Component part, StatusType flags) where T : UIPlayerStatusElement, new() =>
        part.GameObject.AddComponent<T>(element => (element.statusTypes, element.canvasGroup) = (flags, part.GameObject.GetOrAddComponent<CanvasGroup>()));

    /// <summary>The band with all its counters, which slides up when none of them is wanted.</summary>
    internal static UIPlayerStatusElement StatusBar(Component canvas)
    {
        var column = Band(canvas, Sizes.StatusHeight, isTop: true);
        var band = (RectTransform)column.Parent!;
        var bar = band.AsStatus<UIPlayerStatusElement>(UIPlayerStatus.GetDefaultStatusDisplay());
        bar.anim = band.GameObject.AddComponent<UIPlayerStatusAnim>(slide =>
            (slide.target, slide.targetPos) = (band, new(0, Sizes.StatusHeight + Sizes.Margin)));
        bar.childElements = [PlayerLevel(column), StatusPurse(column, SpecType.GOLD, 332).FromRight(782),
            StatusPurse(column, SpecType.GEMS, 292).FromRight(446), Shield(column).FromRight(138)];
        foreach (var counter in bar.childElements)
            counter.lootGainListener?.priority = UILootGainEventListener.LastResort;
        return bar;
    }

    static UIShieldPanel Shield(Component column)
    {
        var (field, _, words, button) = Purse(column, Look.Thing("Shield"), 276);
        var shield = field.Named("Shield").AsStatus<UIShieldPanel>(StatusType.Shield);
        shield.button = button;
        shield.shieldTimeLeft = field.GameObject.AddComponent<UITimer>(timer =>
            (timer.timerText, timer.timeFormat) = (words, TimeUtil.TimeSpanFormat.LettersClosest));
        return shield;
    }

    static UIPlayerLevel PlayerLevel(Component column)
    {
        const float width = 464, textRoom = width - 144;
        var player = StatusStar(column, width).FromLeft(width / 2);
        var root = player.GameObject.Rect;
        player.nameText = Title(root, "", Letters.Label, textRoom).ForPlayers().Left(144, 32);
        player.nameHighlight = player.nameText.Highlightable();
        player.playerProfile = root.GameObject.AddComponent<UIPlayerProfile>(profile => profile.button = root.Pressable());
        player.guildIconAnchor = Anchor(root, UIObjectPoolManager.ObjectType.GuildIcon, 60, 60).Left(138, -30);
        player.guildNameText = Note(root, "", maxWidth: textRoom - 60).ForPlayers().Left(204, -31);
        player.nameText.Alignment = player.guildNameText.Alignment = TextAlignment.MiddleLeft;
        // Or a long name would lose its whole last word.
        player.nameText.Wrap = player.guildNameText.Wrap = false;
        return player;
    }
}
