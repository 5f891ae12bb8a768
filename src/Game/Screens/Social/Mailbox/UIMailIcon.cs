/*
 * Draws the picture for a mail from its chests and its icon type. An icon takes a mail in Load and
 * answers whether it could draw it; Unload lets go of the mail. UIMailIconMarked joins the other
 * three on one object: the contents for any mail, the league arrow only for mail that fits, and
 * the board mark, which hides itself when there is nothing to mark. Make builds them and returns
 * the joined icon, through which the others are driven.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.Mail.MailIconType;

namespace Orvane.UI.MetaUI;

/// <summary>The picture that a mail has in the list.</summary>
public abstract class UIMailIcon : Component, IUnloadable
{
    [NotCopied] protected Mail? m_mail;

    /// <summary>False when it has no picture for such a mail.</summary>
    public virtual bool Load(Mail mail)
    {
        m_mail = mail;
        return true;
    }

    public virtual void Unload() => m_mail = null;
}

/// <summary>The first thing inside, or an envelope.</summary>
public sealed class UIMailIconGeneric : UIMailIcon
{
    public GameObject mailIcon = null!;
    public UIChest uiChest = null!;

    public override bool Load(Mail mail)
    {
        // The same mail isn't drawn twice. Unload clears m_mail, so after it the same mail is
        // drawn again.
        if (mail == m_mail)
            return true;
        mailIcon.SetActive(!mail.IsHaveChests());
        uiChest.GameObject.SetActive(mail.IsHaveChests());
        uiChest.Initialize(mail.grantChests?.FirstOrDefault());
        uiChest.SetDisplayMode(UICollectible.DisplayMode_BorderlessIconOnly);
        return base.Load(mail);
    }

    public override void Unload()
    {
        base.Unload();
        uiChest.Unload();
    }
}

/// <summary>An arrow up or down, for a move to another league.</summary>
public sealed class UIMailIconLeagueChange : UIMailIcon
{
    public Image arrowImage = null!;
    public Sprite? arrowUpSprite, arrowDownSprite;

    /// <summary>
    /// Depends on the order of MailIconType: promotions up to PromoteLeagueDiamond come first, then
    /// demotions up to DemoteLeaguePlatinum. Load splits the same range, so PromoteLeagueSilver
    /// gets the up arrow and DemoteLeaguePlatinum the down one. A type inserted between these
    /// bounds would be taken for a league change.
    /// </summary>
    public static bool Fits(Mail mail) => mail.GetMailIconType() is >= PromoteLeagueSilver and <= DemoteLeaguePlatinum;

    public override bool Load(Mail mail)
    {
        if (!Fits(mail))
        {
            OrvDebug.LogWarning("[UIMailIconLeagueChange] Invalid mail icon type");
            // Takes away the arrow left by an earlier mail when the icon is reused.
            Unload();
            return false;
        }
        (arrowImage.Sprite, arrowImage.Color) = mail.GetMailIconType() <= PromoteLeagueDiamond ? (arrowUpSprite, Look.Good) : (arrowDownSprite, Look.Short);
        arrowImage.Enabled = true;
        return base.Load(mail);
    }

    public override void Unload()
    {
        base.Unload();
        arrowImage.Enabled = false;
    }
}

/// <summary>Says on which board a prize was won: the arena's or the event's.</summary>
public sealed class UIMailIconLeaderboardReward : UIMailIcon
{
    public Image typeImage = null!;
    public Sprite? pvpSprite, eventSprite;

    public override bool Load(Mail mail)
    {
        typeImage.Sprite = mail.GetMailIconType() switch
        {
            >= EventLeaderboardRewardBronze and <= EventLeaderboardRewardDiamond => eventSprite,
            >= PvPLeaderboardRewardBronze and <= PvPLeaderboardRewardDiamond => pvpSprite,
            _ => null,
        };
        // Any other type gives no sprite and hides the image, so this icon can be handed any mail
        // and still returns true.
        typeImage.Enabled = typeImage.Sprite != null;
        return base.Load(mail);
    }

    public override void Unload()
    {
        base.Unload();
        typeImage.Enabled = false;
    }
}

/// <summary>For a row that shows mail of any kind: what is inside, with the mark of a league or a board on its corner.</summary>
public sealed class UIMailIconMarked : UIMailIcon
{
    UIMailIcon content = null!, league = null!, board = null!;

    public override bool Load(Mail mail)
    {
        // Asked first because the arrow refuses other mail with a warning. Its answer isn't part
        // of the result, so a mail without an arrow still counts as drawn.
        if (UIMailIconLeagueChange.Fits(mail))
            league.Load(mail);
        else
            league.Unload();
        return content.Load(mail) && board.Load(mail);
    }

    public override void Unload()
    {
        content.Unload();
        league.Unload();
        board.Unload();
    }

    internal static UIMailIcon Make(Component parent, float side)
    {
        var root = Build.Group(parent, "Icon").SetSize(side, side);
        var envelope = Build.Inset(root, side, side);
        Build.Icon(envelope, Look.Thing("Mail"), side * 0.8f);
        var loot = Build.LootCell(root, side);
        return root.GameObject.AddComponent<UIMailIconMarked>(icon =>
        {
            icon.content = root.GameObject.AddComponent<UIMailIconGeneric>(made => (made.mailIcon, made.uiChest) = (envelope.GameObject, loot));
            icon.league = root.GameObject.AddComponent<UIMailIconLeagueChange>(made =>
                (made.arrowImage, made.arrowUpSprite, made.arrowDownSprite) = (Mark(), Look.Piece("Arrow_Up"), Look.Piece("Arrow_Down")));
            icon.board = root.GameObject.AddComponent<UIMailIconLeaderboardReward>(made =>
                (made.typeImage, made.pvpSprite, made.eventSprite) = (Mark(), Look.Thing("Trophy"), Look.Thing("Nav_Events")));
        });

        // Called once for the arrow and once for the board, so each has its own image in the same
        // corner; their type ranges must stay apart, or both would show at once.
        Image Mark() => Build.Icon(root, null, 92).At(1, 1).Place(20, 20);
    }
}
