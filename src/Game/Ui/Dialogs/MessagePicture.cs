using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI;

/// <summary>
/// The picture above a message: a thing on a patch of cloth, with a smaller one leaning against it.
/// It is found by the message's own terms, so whoever tells the player something need not think of one.
/// </summary>
public sealed class MessagePicture : Component
{
    public sealed record Motif(Tone Cloth, string Thing, string? Prop, params string[] Terms);

    const float Height = 380;

    static readonly Motif news = new(Tone.Blue, "Megaphone", null), mishap = new(Tone.Purple, "Thread", null);

    Plate cloth = null!;
    Image thing = null!, prop = null!;

    public static IReadOnlyList<Motif> Motifs { get; } =
    [
        new(Tone.Purple, "Plug", "Sleep", "Error/ConnectionError", "Error/ConnectionTimeoutVersion", "Error/NoInternet", "Error/Login", "Error/VersionCheck"),
        new(Tone.Purple, "Parcel", "Thread", "Error/DownloadError", "Error/AssetUpdateError", "Error/CheckSumError", "Error/ClaimMail"),
        new(Tone.Purple, "Parcel", "Hourglass", "Error/DownloadTimeout", "Error/LoadingStuck", "Error/LockedQueue"),
        new(Tone.Purple, "Parcel", "Broom", "Error/DiskFull", "Error/ServerFull", "Error/Makeshift"),
        new(Tone.Purple, "Broom", "Hourglass", "Error/ServerMaintenance"),
        new(Tone.Purple, "Door", "Shield", "Error/Banned"),
        new(Tone.Blue, "News", "Broom", "Updater/Title", "Updater/ServerDataTitle"),
        new(Tone.Blue, "Globe", "Nav_Social", "Languages/Title"),
        new(Tone.Blue, "Note", "Thread", "Report/Title", "Rating/Improve"),
        new(Tone.Blue, "Handshake", null, "AccountSelection/LinkedAccountTitle"),

        new(Tone.Red, "Flag", "Soup", "MainView/Matchmaking/ForfeitWord"),
        new(Tone.Red, "Hourglass", "Nav_Battle", "MatchCombat/ExpireSoon", "MatchCombat/ExpiredDesc"),
        new(Tone.Blue, "Shield", "Nav_Battle", "MainView/Battle/ShieldLossTitle", "Word/Revenge"),
        new(Tone.Blue, "Gift", "Hourglass", "MainView/Battle/ChestSlotFull"),
        new(Tone.Blue, "Draft", "ChestOpener", "DraftEvent/ContinueToBattle"),
        new(Tone.Blue, "QuestPoints", "Dice", "MainView/Quests/ReloadConfirmTitle"),
        new(Tone.Blue, "BattlePass", "ChestOpener", "BattlePass/UnlockTierTitle"),
        new(Tone.Blue, "Nav_Store", "Gift", "MainView/Market/Name", "Error/PreviouslyPurchased"),

        new(Tone.Blue, "Door", "Mail", "Guild/RequestSent"),
        new(Tone.Green, "Chair", "TeamXp", "Guild/PromoteToQues"),
        new(Tone.Purple, "Chair", "Broom", "Guild/DemoteToQues", "Guild/DisbandSuccessful"),
        new(Tone.Blue, "Crown", "Handshake", "Guild/TransferLeaderConfirm"),
        new(Tone.Purple, "Door", "Chair", "Guild/ActionConfirm", "Guild/KickQues"),
        new(Tone.Blue, "Door", "Soup", "Guild/LeaveSuccessful"),
        new(Tone.Purple, "Chair", null, "Guild/Errors/GuildFull", "Guild/Errors/AlreadyInGuild", "Guild/Errors/GuildNotFound", "Guild/Errors/InsufficientRank"),
    ];

    /// <summary>The text says more than the title, so it is asked first. What is in no list gets a reel of thread for mending, or a megaphone.</summary>
    public static Motif Of(PopupMessageManager.MessageData message) =>
        Find(message.content.term) ?? Find(message.title.term) ?? (message.mode == UIDialogGeneric.Mode.Error ? mishap : news);

    /// <summary>None makes room for a message that brings a picture of its own.</summary>
    public void Show(Motif? motif)
    {
        // The message may be that the game's pictures are damaged.
        thing.Sprite = motif == null ? null : Look.Thing(motif.Thing);
        GameObject.SetActive(thing.Sprite != null);
        if (motif == null)
            return;
        cloth.Sprite = Look.Piece($"Panel_{motif.Cloth}");
        thing.Place(motif.Prop == null ? 0 : -Sizes.Margin, 8);
        prop.GameObject.SetActive(motif.Prop != null);
        prop.Sprite = motif.Prop == null ? null : Look.Thing(motif.Prop);
    }

    /// <summary>At the top of a dialog's room.</summary>
    internal static MessagePicture Make(RectTransform room)
    {
        var cloth = Build.Patch(room, Tone.Blue, Sizes.DialogRoom, Height).Named("Picture");
        cloth.GameObject.AddComponent<LayoutElement>(static size => size.MinHeight = size.PreferredHeight = Height);
        cloth.Transform.SetAsFirstSibling();
        Build.Light(cloth, Color.White.WithAlpha(0.4f), 760, Height - Sizes.Gap);
        Build.Picture(cloth, Look.Effect("Ground_Shadow"), 520, 80).FromBottom(68);
        var (thing, prop) = (Build.Icon(cloth, null, 296).Arriving(2, 0.6f), Build.Icon(cloth, null, Sizes.TightCell).Place(136, -60).Arriving(6, 0.4f));
        return cloth.GameObject.AddComponent<MessagePicture>(made => (made.cloth, made.thing, made.prop) = (cloth, thing, prop));
    }

    static Motif? Find(string? term) => Motifs.FirstOrDefault(motif => motif.Terms.Contains(term));
}
