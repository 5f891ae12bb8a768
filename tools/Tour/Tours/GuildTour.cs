/*
 * Takes a player through both sides of guild life: first as a member who searches, joins and
 * leaves, then as a founder who takes in two guests, sends one away and hands the guild to the
 * other. Play keeps a strict order, since founding needs a player without a guild and Rule needs
 * the two guests that Accept has let in. Time is passed between the two calls of Accept, so that
 * another request can come. Results are read from the guild manager as well as from the screen.
 */
using Orvane.Engine;
using Orvane.Social;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Server;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Tours;

[Tour("guild", "Search, join and leave; found a guild, design its sign, accept, promote, send away and hand over")]
sealed class GuildTour : Tour
{
    const string Name = "The Spare Chairs", HalfALine = "Bob is a";

    protected override Preparation Newcomer { get; } = new() { Name = "Pipkin", TeamLevel = 5, Gold = 2000 };

    static GuildsSubManager Guilds => GuildsSubManager.instance!;

    /// <summary>
    /// Usable only while the player is in a guild; guildInfo is null between Leave and Found.
    /// </summary>
    static GuildInfo Own => Guilds.guildInfo!;

    protected override void Play()
    {
        OpenGame();
        Tap(Picture("Nav_Social"));
        SearchAndJoin();
        Leave();
        Found();
        Accept();
        LetPass(TimeSpan.FromHours(6));
        Accept();
        Rule();
    }

    /// <summary>What the player was about to say, still in the field.</summary>
    static Sight InTheField => Thing<UIInputField>(static box => box.text == HalfALine);

    /// <summary>
    /// Finds buttons by the name of their object, for those that show no words to look for. Where
    /// several share a name, Near picks one.
    /// </summary>
    static Sight Named(string name) => Thing<UIButton>(button => button.GameObject.Name == name);

    void OpenOwnProfile()
    {
        Tap(Thing<UIGuildInfoList>());
        See("Guild/Leave");
    }

    void SearchAndJoin()
    {
        See(Mention("Geese*"));
        Admire("search");
        Tap(Named("Filter"));
        Tap(Named("Next").Near("Guild/Door"));
        Admire("filter");
        Press(Key.Escape);
        SeeNoMore("Guild/FreeChairs");
        Tap(Named("Filter"));
        Tap("Guild/Search");
        // The filter is proven by what goes missing: guilds that take members by invitation only.
        SeeNoMore("Guild/InviteMode/InviteOnly");
        Tap(Thing<UIInputField>());
        Type("damp");
        Press(Key.Enter);
        SeeNoMore("The Early Geese*");
        Tap("The Damp Lanterns*");
        See("Guild/Role/Leader");
        Admire("profile");
        // By way of a member, whose profile then lies between the guild and the lobby.
        Tap("Guild/Role/Leader");
        Tap("PlayerProfile/ViewProfile");
        // Compares with the very button of the open profile, so guild buttons on the pages beneath
        // do not match.
        Tap(Thing<UIButton>(static button => UIPlayerProfileView.instance?.GameObject.GetComponentInChildren<UIPlayerInfoGuild>()?.guildButton == button));
        Tap("Guild/Join");
        Tap("Guild/ViewGuild");
        Until(() => IsInLobby);
        Check(Own.GetMemberCount() == 29);
    }

    void Leave()
    {
        // A message comes up in the middle of the word. Neither its button nor the next guild makes a line of it.
        Tap(Thing<UIInputField>());
        Type(HalfALine);
        // The message is raised directly, with the line half typed, so that it takes the focus
        // from the field. The text must still be there afterwards.
        PopupMessageManager.PopupMessage("Word/Info", "Guild/Leave", "Word/Ok");
        Tap("Word/Ok");
        See(InTheField);
        OpenOwnProfile();
        // Disbanding belongs to leaders. A plain member sees neither the button nor, below, the
        // warning.
        Check(!Sees("Guild/Disband"));
        Tap("Guild/Leave");
        See("Common/Confirm");
        Check(!Sees(Mention("Guild/DisbandWarn")));
        Tap("Common/Confirm");
        Tap("Word/Ok");
        Check(Guilds.guildInfo == null);
    }

    void Found()
    {
        Tap("MainView/Social/TabCreateGuild");
        // The name is still empty at this first try, so the game has to refuse it.
        Tap("Guild/Create");
        See(Mention("PlayerProfile/NameTooShort"));
        Tap("Guild/NameHint");
        Type(Name);
        Tap("Guild/DescriptionHint");
        Type("Soup at six. <b>Bring</b> a spoon.");
        Tap(Named("Next").Near("Guild/Door"));
        Admire("form");
        Tap("Guild/DesignSign");
        Until(() => IsCalm);
        // The ids of both parts are kept to rebuild the sign's id and compare it with the founded
        // guild's.
        string cloth = Choose(GuildIconType.Background), emblem = Choose(GuildIconType.Foreground);
        Admire("sign");
        Tap("Word/Ok");
        Tap("Guild/Create");
        Tap("Common/Confirm");
        Tap("Common/Great");
        See("Chat/Send");
        // The line begun in the old guild must not turn up in the chat of the new one.
        Check(!Sees(InTheField));
        Check(Own.profile is { name: Name, invMode: nameof(GuildInvMode.MOD_I) } && Own.profile.iconID == GuildIcon.CreateIconID(cloth, emblem));
        LetPass(TimeSpan.FromMinutes(6));
    }

    /// <summary>The first part that is not on the sign already.</summary>
    string Choose(GuildIconType type)
    {
        Frames(30);
        string kind = type == GuildIconType.Background ? "Cloth" : "Emblem";
        Sight Tile(string id) => Picture($"{kind}_{id}");
        // A part in use is seen twice, on its tile and on the sign, and so counts 2. A count of 1
        // means that the tile alone shows it, and choosing it changes the sign.
        string chosen = GetData()!.GetIconIDs(type)!.First(id => Count(Tile(id)) == 1);
        Tap(Tile(chosen));
        return chosen;
    }

    void Accept()
    {
        int before = Own.GetMemberCount();
        Tap("Word/Accept");
        // The guest is in when the guild's own count has grown by one, not when the button has
        // been pressed.
        Until(() => Own.GetMemberCount() == before + 1);
    }

    void Rule()
    {
        // Copied into an array, so that guests[1] is still the same person after guests[0] has
        // been sent away.
        var guests = Own.simplePlayerDatas!.Where(static guest => guest.uid != CurrentPlayer.uid).ToArray();
        OpenOwnProfile();
        Tap("Guild/Leave");
        // For the leader, leaving would disband the guild. The warning is looked at and cancelled,
        // as the guild is still needed.
        See(Mention("Guild/DisbandWarn"));
        Tap("Common/Cancel");
        Tap("Guild/EditSettings");
        Tap(Named("Next").Near("Guild/Where"));
        Admire("settings");
        Tap("Common/Confirm");
        Until(() => Own.profile!.GetRegion() == GuildRegions.RGN_NA && IsCalm);

        Tap(guests[0].playerName!);
        Admire("members");
        Tap("Guild/Kick");
        Tap("Common/Confirm");
        SeeNoMore(guests[0].playerName!);

        Tap(guests[1].playerName!);
        Tap(Mention("Guild/PromoteTo"));
        Tap("Common/Confirm");
        See("Guild/Role/Elder");
        Tap(guests[1].playerName!);
        Tap("PlayerProfile/ViewProfile");
        // The first promotion went through the member list; this second one goes through the
        // profile and makes the guest eligible to take over.
        Tap("Guild/Promote");
        Tap("Common/Confirm");
        See("Guild/TransferLeader");
        Admire("mate");
        Tap("Guild/TransferLeader");
        Tap("Common/Confirm");
        // Handing over makes the former leader a coleader, who can no longer send the new leader
        // away.
        Until(() => Guilds.GetMyRole() == GuildRoles.GuildColeader);
        SeeNoMore("Guild/Kick");
    }
}
