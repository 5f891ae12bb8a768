/*
 * Shows a guild's invitation from the mailbox and sends the player's answer. Initialize takes the
 * mail, before or after opening, and Load writes the letter and gives the guild's number to the
 * embedded UIGuildProfile, which fetches the guild. Accepting and rejecting go through
 * GuildsSubManager with the same mail. Make builds the dialog and MakeCard the card that shows the
 * guild, and the Card name joins the two.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's invitation, with the guild on it. Closing it is no answer: the mail stays in the box.</summary>
public sealed class UIMailGuildInviteDialog : UIOverlayDialog<UIMailGuildInviteDialog>
{
    const string Asset = "Overlay_GuildInviteMailDialog", Card = "GuildInviteCard";
    const float CardHeight = 600;

    public UIGuildProfile uiGuildProfile = null!;
    public LocalizedLabel messageText = null!, senderText = null!, timeText = null!;

    [NotCopied] Mail? mail_;

    public void Initialize(Mail mail)
    {
        mail_ = mail;
        // A dialog that isn't open yet loads from OnOpen instead.
        if (isOpen)
            Load();
    }

    public void Load()
    {
        if (mail_ == null)
            return;
        UIMailboxMessage.Write(mail_, messageText, senderText, timeText);
        // The number goes in before Load, which would otherwise find 0 and show no guild. If the
        // dialog already shows another guild, SetGuild starts the new fetch itself.
        uiGuildProfile.SetGuild(mail_.fromGID);
        uiGuildProfile.Load();
    }

    public override void Unload()
    {
        mail_ = null;
        uiGuildProfile.Unload();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Load();
    }

    protected override void OnAccepted(UIDialog dialog)
    {
        // A null or empty error means success, and only then is an open mailbox closed. The
        // callback is static and looks the mailbox up when the answer comes, so it holds nothing
        // of this dialog. Without a manager nothing is sent, but the base handling still runs.
        Guilds()?.AcceptPersonalMail(mail_, static error =>
        {
            if (string.IsNullOrEmpty(error) && UIMailboxView.instance is { isOpen: true } mailbox)
                mailbox.Close();
        });
        base.OnAccepted(dialog);
    }

    protected override void OnRejected(UIDialog dialog)
    {
        Guilds()?.RejectPersonalMail(mail_);
        base.OnRejected(dialog);
    }

    /// <summary>
    /// Callers must expect null; the player has then been shown the error text.
    /// </summary>
    static GuildsSubManager? Guilds()
    {
        if (GuildsSubManager.instance == null)
            MetaUIManager.DisplayErrorFloatingText((StringParamLoc)"Word/Error");
        return GuildsSubManager.instance;
    }

    [Template(UIMailboxView.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIMailGuildInviteDialog>(Asset, "Mail/Invitation");
        var (screen, room) = (frame.Screen, frame.Room);
        // Keeps a plain close from counting as OnRejected, which would turn the guild down.
        screen.rejectOnClose = false;
        (screen.senderText, screen.timeText) = UIMailMessageDialog.Letterhead(room);
        screen.messageText = Build.Body(room, "", Sizes.DialogRoom, Letters.Label).ForPlayers().Tinted(Look.Ink).Size(Sizes.DialogRoom, 148);
        screen.messageText.MinFontSize = Letters.Caption;
        screen.uiGuildProfile = GuildTemplates.Profile(Build.Panel(room, Tone.Dark, Sizes.DialogRoom, CardHeight), Card);
        frame.Answers("Word/Accept", "Word/Reject");
        return screen.GameObject;
    }

    [Template(GuildTemplates.Bundle, Card)]
    static GameObject MakeCard()
    {
        const float start = 360, width = Sizes.DialogRoom - start - Sizes.Margin, inner = Sizes.DialogRoom - Sizes.RowPadding * 2;
        var root = GameObject.WithRect(Card).Rect.Fill();
        var sign = Build.Anchor(root, UIObjectPoolManager.ObjectType.GuildIcon, 280, 280).Left(Sizes.Margin, 120);
        var name = Build.Title(root, "", Letters.Heading, width).ForPlayers().Left(start, 180);
        var points = Build.Chip(root, Goods.Thing("Trophy", 0), Letters.Label).Left(start, 64);
        var seats = GuildTemplates.Seats(Build.Chip(root, new(Look.Piece("Sign_Friends"), 0), Letters.Label).Right(Sizes.Margin, 64));
        // The inset, 216 high and centred 140 from the bottom, reaches up to 248. The sign, 280
        // high and centred 120 above the middle of the 600 high card, begins at 280, which leaves
        // 32 between them.
        var words = Build.Body(Build.Inset(root, inner, 216).FromBottom(140), "", inner - Sizes.Margin).ForPlayers().Size(inner - Sizes.Margin, 192);
        UIGuildInfo[] parts =
        [
            GuildTemplates.Part<UIGuildInfoIcon>(root, part => part.anchorIcon = sign),
            GuildTemplates.Part<UIGuildInfoName>(root, part => part.nameText = name),
            GuildTemplates.Part<UIGuildInfoTrophies>(root, part => part.trophiesText = points.Number),
            GuildTemplates.Part<UIGuildInfoStats>(root, part => part.memberCountText = seats),
            GuildTemplates.Part<UIGuildInfoDescription>(root, part => part.descriptionText = words.Tinted(Color.White)),
        ];
        return root.GameObject.AddComponent<UIGuildInfoList>(all => all.infos = parts).GameObject;
    }
}
