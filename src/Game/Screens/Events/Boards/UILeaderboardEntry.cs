/*
 * Shows one player or guild as a row and opens a menu to its profile when pressed. Make builds the
 * widgets once; Initialize then fills them, called directly or through Load with its named
 * arguments, and may do so again for another entry. The entry kept in entry_ is what OnClick works
 * on, and Unload clears it. SetRank stands apart so that the rank can change while the rest of the
 * row stays.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Leaderboard;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The row of a player or a guild on a board; the player's own is Cream. A press offers the profile.</summary>
public sealed class UILeaderboardEntry : UILoadable, IUnloadable
{
    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Entry");

    public UIButton button = null!;
    public RectTransform optionsMenuTarget = null!;
    public UITextInt rankText = null!, pointValueText = null!;
    public UIByRank uiByRank = null!;
    public Label primaryText = null!, secondaryText = null!;
    public UIPlayerNameHighlight primaryHighlight = null!;
    public UIGuildIcon guildIcon = null!;
    public GameObject isMePanel = null!;
    public Image backgroundImage = null!;
    public OrvAssetSpriteRenderer pointRndr = null!;
    public OrvAssetSprite? defaultPointSprite;

    [NotCopied] LeaderboardEntry? entry_;

    /// <summary>
    /// Gives 0 when the manager, the guild or its profile is missing.
    /// </summary>
    internal static uint OwnGuildUid => Social.GuildsSubManager.instance?.guildInfo?.profile?.uid ?? 0;

    public override void Load(Dictionary<string, object?>? args)
    {
        // A missing rank becomes 0, since Convert.ToInt32 gives 0 for null; only a missing or
        // wrong entry is an error.
        if (args?.GetValueOrDefault("entry") is LeaderboardEntry entry)
            Initialize(entry, Convert.ToInt32(args.GetValueOrDefault("rank")), args.GetValueOrDefault("pointSprite") as OrvAssetSprite);
        else
            Log.Error("[UILeaderboardEntry].Load(): Invalid arguments");
    }

    public void Initialize(LeaderboardEntry? entry, int rank, OrvAssetSprite? pointSprite)
    {
        // null is allowed: it makes the row deaf to presses but leaves its old look, so the caller
        // has to hide it.
        if ((entry_ = entry) == null)
            return;
        var player = entry as SoloLeaderboardEntry;
        bool isOwn = entry!.GetUid() == (player != null ? CurrentPlayer.uid : OwnGuildUid), shines = player?.isNameHighlighted == true;
        SetRank(rank);
        backgroundImage.Sprite = Look.Piece(isOwn ? "Row_Cream" : "Row_Dark");
        primaryText.Text = entry.GetName() ?? "";
        // A guild has no second line, so its name sits at 0; a player's moves up 25 to leave room
        // for the guild name. Both cases are set each time because the row may have shown the
        // other kind before.
        primaryText.Left(primaryText.Rect.AnchoredPosition.X, player == null ? 0 : 25);
        primaryHighlight.Initialize(shines);
        if (isOwn && !shines)
            primaryText.InkName();
        secondaryText.GameObject.SetActive(player != null);
        // For a guild this also gives the no-guild text, but the label is switched off above.
        secondaryText.Text = string.IsNullOrEmpty(player?.guildName) ? CommonUtil.LString("PlayerProfile/NoGuild") : player.guildName;
        secondaryText.Color = isOwn ? Look.SoftInk : Look.Pale;
        guildIcon.Load(entry.GetGuildIconID());
        pointRndr.ShowCopyOf(pointSprite ?? defaultPointSprite);
        pointValueText.SetValue((long)entry.GetPoints());
        // The player's own guild gets the cream row but not this tag.
        isMePanel.SetActive(isOwn && player != null);
    }

    public void SetRank(int rank)
    {
        rankText.value = rank;
        uiByRank.Initialize(rank);
    }

    public void OnClick()
    {
        // The option captures this local entry, not the field, so an open menu still leads to the
        // profile it was opened for when the row is refilled or unloaded.
        if (entry_ is not { } entry || UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget("LeaderboardEntry", optionsMenuTarget, closeOnInputUp: false, UIButtonOptionsMenu.MenuPosition.Right);
        menu.AddOption(CommonUtil.LString("PlayerProfile/ViewProfile"), () => OpenProfile(entry), UIButtonOptionsMenu.ButtonType.Yellow);
        menu.Open();
    }

    public void Unload()
    {
        pointRndr.Unload();
        primaryHighlight.Unload();
        entry_ = null;
    }

    internal static UILeaderboardEntry Make(RectTransform root, float width = Sizes.Column)
    {
        var row = root.SetSize(width, Sizes.RowHeight).GameObject.AddComponent<UILeaderboardEntry>();
        row.backgroundImage = Build.Row(root, Tone.Dark, width: width);
        row.button = root.OnPress(row.OnClick).Pressable();
        root.GetComponent<PressMotion>()!.Sunk = 0.98f;
        row.rankText = Build.Number(root, 0, Letters.Heading).FromLeft(88);
        var medal = Build.Icon(root, null, 128).FromLeft(88);
        // Medal switches the same label that rankText writes to, so the number stays current while
        // a medal hides it.
        row.uiByRank = root.GameObject.AddComponent<Medal>(made => (made.picture, made.number) = (medal, row.rankText.text));
        row.guildIcon = Build.GuildIcon(root, 116).Left(172);
        // The 840 covers what stands beside the name: 308 at the left, and at the right 356 plus a
        // tag of up to 170, together 834.
        row.primaryText = Build.Title(root, "", Letters.Label, width - 840).ForPlayers().Left(308, 25);
        row.secondaryText = Build.Note(root, "", maxWidth: width - 840).ForPlayers().Left(308, -30);
        row.primaryHighlight = row.primaryText.Highlightable();
        row.optionsMenuTarget = Build.Group(root, "MenuPlace").SetSize(480, Sizes.RowHeight).Left(172);
        row.isMePanel = Build.Tag(root, Tone.Blue, "MainView/Leaderboard/You", maxWidth: 170).Right(356).GameObject;
        var score = Build.Inset(root, 300, 96).Right(24);
        row.pointRndr = Build.Picture(score, (OrvAssetSprite?)null, 108, 108).FromLeft(30).GetComponent<OrvAssetSpriteRenderer>()!;
        row.pointValueText = Build.Number(score, 0, format: Build.Grouped).Right(24);
        row.defaultPointSprite = new(Look.Thing("Trophy"));
        return row;
    }

    static void OpenProfile(LeaderboardEntry entry)
    {
        if (entry is SoloLeaderboardEntry)
            UIOverlayManager.instance?.OpenPlayerProfile(entry.GetUid());
        else
            UIOverlayManager.instance?.OpenGuildProfile(entry.GetUid());
    }

    [Template(UIMainPageLeaderboard.Bundle, "Entry")]
    static GameObject MakeTemplate(string name) => Make(GameObject.WithRect(name).Rect).GameObject;

    /// <summary>The first three places have a medal for a number.</summary>
    sealed class Medal : UIByRank
    {
        public Image picture = null!;
        public Label number = null!;

        protected override void OnRankChanged(int rank)
        {
            // Picture and number take turns: rank 2 shows Medal_2 and no number, while 0 or 4
            // shows the number.
            number.Enabled = !(picture.Enabled = rank is >= 1 and <= 3);
            if (picture.Enabled)
                picture.Sprite = Look.Thing($"Medal_{rank}");
        }
    }
}
