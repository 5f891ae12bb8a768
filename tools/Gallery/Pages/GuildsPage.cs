/*
 * Builds a guild's rating card above a search room, both fed with five sample guilds instead of a
 * real search. The guild data must be loaded before the samples are made, since their icons and
 * member keys come from it. The room is wired while inactive, then woken, and the search widget is
 * filled in a posted step afterwards.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Gallery;

/// <summary>The pieces of guilds that the lobby has no place for: a search with a button that founds a guild in a dialog, and a guild's rating.</summary>
static class GuildsPage
{
    /// <summary>
    /// Foot is the height of the large button with a gap above and below it; the search area stops
    /// there and the button sits at half of it.
    /// </summary>
    const float CardHeight = 200, Foot = Sizes.Large + Sizes.Gap * 2;

    static readonly string[] names = ["The Spare Chairs", "Second Helpings", "The Damp Geese*", "Soup at Six", "The Polite Socks*"];

    [Scene("gallery/guilds"), Exhibit("Guilds", "Find one or found one, and its rating", "Soup", Tone.Green)]
    static void Show()
    {
        var canvas = Page.Quilt();
        SamplePlayer.Join();
        StaticDataService.LoadFromDevice([typeof(GuildsDataModel)]);
        // Select passes the index as well, which becomes the place in Sample.
        DbGuild[] guilds = [.. names.Select(Sample)];
        Build.PageHead(canvas, "Guilds", Page.Leave);
        Rated(Build.Row(canvas, Tone.Light, CardHeight).FromTop(Sizes.StatusHeight + Sizes.Gap + CardHeight / 2)).Load(guilds[0], false);

        // Asleep until it is whole.
        var room = Build.Group(canvas, "CreateOrSearch").Fill(0, 0, 0, Sizes.StatusHeight + Sizes.Gap + CardHeight);
        room.GameObject.SetActive(false);
        var anchor = Build.Anchor(room).Fill(0, Foot, 0, 0);
        anchor.prefab = new(UIMainPageSocial.Bundle, "GuildSearch");
        var create = Build.Button(room, Tone.Gold, "Guild/CreateGuild", null, Sizes.Half, Sizes.Large).FromBottom(Foot / 2);
        var both = room.GameObject.AddComponent<UIGuildCreateOrSearch>(made => made.createButton = create.GetComponent<Button>());
        room.GameObject.SetActive(true);
        FrameLoop.Post(() =>
        {
            // The page may have been left before the posted step runs, and then there is nothing
            // to fill.
            if (both == null)
                return;
            // The search widget must be attached and hold its results before Load runs on the
            // pair.
            both.uiGuildSearch = anchor.AddOrGetChild<UIGuildSearch>()!;
            both.uiGuildSearch.OnSearchDone(null, guilds);
            both.Load();
        });
    }

    /// <summary>
    /// Members and points fall with the place: the first guild has 27 and 1480, the fifth 11 and
    /// 620. An eighth name would give -1 members and -25 points, which the cast to uint cannot
    /// hold.
    /// </summary>
    static DbGuild Sample(string name, int place) => new()
    {
        uid = (uint)place + 1,
        name = name,
        iconID = GuildIcon.CreateIconID(Part(GuildIconType.Background, place), Part(GuildIconType.Foreground, place * 3)),
        invMode = ((GuildInvMode)(place % 2)).ToString(),
        numPlayers = GetData()!.numPlayersPrefix + (27 - place * 4),
        guildPoints = (uint)(1480 - place * 215),
    };

    /// <summary>
    /// An index past the end of the icon list gives null instead of throwing, which matters as the
    /// foreground index goes up in threes.
    /// </summary>
    static string? Part(GuildIconType type, int index) => GetData()!.GetIconIDs(type)!.ElementAtOrDefault(index);

    /// <summary>No rating has a name so far, so its line hides itself.</summary>
    static UIGuildInfoList Rated(Component row)
    {
        var sign = Build.Anchor(row, UIObjectPoolManager.ObjectType.GuildIcon, 160, 160).Left(Sizes.RowPadding);
        var name = Build.InkTitle(row, "", Letters.Heading, 760).ForPlayers();
        var rating = Build.Title(row, "", Letters.Label).Right(Sizes.RowPadding);
        UIGuildInfo[] parts =
        [
            row.GameObject.AddComponent<UIGuildInfoIcon>(part => part.anchorIcon = sign),
            row.GameObject.AddComponent<UIGuildInfoName>(part => part.nameText = name),
            row.GameObject.AddComponent<UIGuildInfoRating>(part => part.ratingNameText = rating),
        ];
        // The parts are attached and wired first, so that the caller's Load finds them all in the
        // list.
        return row.GameObject.AddComponent<UIGuildInfoList>(list => list.infos = parts);
    }
}
