/*
 * Builds the objects of a quest's place and sets the fields that the rest of the class works with.
 * Make sets up a loading icon beside a content group; the group holds the quest's row from
 * DressQuest and the cooldown from DressCooldown, in the same space. The panels are built once,
 * and afterwards only filled and switched on and off.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Quest;

namespace Orvane.UI.MetaUI;

/// <summary>A tall row over a hollow: picture, words and bar, and at the right what it pays above its button.</summary>
public sealed partial class UIQuestObjective
{
    const float WordsAt = 320, WordsWidth = 660, ButtonWidth = 400;

    /// <summary>
    /// A special quest goes by its element, whose name is read without regard to case; a name that
    /// TileElement doesn't have throws. Other quests go by uid, and an unlisted one gets the battle
    /// picture. The lobby notice uses this too, there also for quests that name a hero.
    /// </summary>
    internal static Goods PictureOf(QuestObjective quest) => quest.GetQuestDefinitionNode() is QuestDefinitionSpecialLeafNode special
        ? new(Elements.Picture("Element", Enum.Parse<TileElement>(special.specialType, ignoreCase: true)))
        : quest.uid switch
        {
            "Win" or "WinWithHero" => Goods.Thing("Trophy"),
            "Cast" => Goods.Thing("Nav_Heroes"),
            "FormSpecial" => new(Look.Tile("CrestTile_B")),
            "SetOffSpecial" => new(Look.Tile("CrestTile_R")),
            "Chain" => Goods.Thing("Dice"),
            "OpenChest" => Goods.Chest("Silver"),
            _ => Goods.Thing("Nav_Battle"),
        };

    internal static UIQuestObjective Make(Component place)
    {
        var root = Build.Hollow(place, Sizes.Column, Sizes.TaskRow).Sewn(Tone.Dark).Named("Quest").Arriving();
        var made = root.GameObject.AddComponent<UIQuestObjective>();
        made.mainCanvasGroup = root.GameObject.GetOrAddComponent<CanvasGroup>();
        made.loadingPanel = Build.Icon(root, Look.Thing("QuestPoints"), Sizes.TightCell).Arriving(from: 0.4f).GameObject;
        made.loadingPanel.SetActive(false);
        // Holds both the quest and the cooldown, so that SetIsLoading can hide either by one
        // switch.
        var content = Build.Group(root, "Content").Fill().Arriving(from: 0.94f);
        made.contentPanel = content.GameObject;
        made.DressQuest(Build.Row(content, Tone.Dark, Sizes.TaskRow));
        made.DressCooldown(Build.Group(content, "Cooldown").Fill());
        root.GameObject.SetActive(false);
        return made;
    }

    void DressQuest(Image row)
    {
        activePanel = row.GameObject;
        // The socket ends at 36 + 248 = 284, which leaves 36 before the words at 320.
        var socket = Build.Inset(row, 248, 248).Left(36);
        Build.Light(socket, Color.Hex(0xA98CFF, 0.7f), 280, 280);
        picture = Build.Icon(socket, null, 200);
        // Shares the socket with the picture; InitializeObjective uses one or the other.
        anchorIcon = Build.CardAnchor(socket, Sizes.SmallestCard);
        titleText = Build.Title(row, "", Letters.Heading, WordsWidth).Left(WordsAt, 88);
        descText = Build.Note(row, "", Letters.Body, maxWidth: WordsWidth).Left(WordsAt, 10);
        descPanel = descText.GameObject;
        progressBar = Build.Meter(row, "Gold", 0, 1, 640).Left(WordsAt - 4, -84);

        var pays = Build.Inset(row, ButtonWidth, 88).Right(Sizes.RowPadding, 80);
        questPointReward = Build.Resource(pays).Place(-96, 0);
        goldReward = Build.Resource(pays).Place(88, 0);
        // Lies in nearly the same spot as the reload button, so UpdateProgress shows one and hides
        // the other. Half the width is added because FromRight counts to the middle.
        claimButton = Build.Button(row, Tone.Green, "Word/Claim", OnClaimButtonClick, ButtonWidth).FromRight(Sizes.RowPadding + ButtonWidth / 2, -58);
        reloadButton = Build.IconButton(row, Tone.Blue, new(Look.Piece("Sign_Swap"), "MainView/Quests/Another"), OnReloadButtonClick, ButtonWidth, Sizes.Small)
            .FromRight(Sizes.RowPadding + ButtonWidth / 2, -66);
    }

    void DressCooldown(RectTransform room)
    {
        cooldownPanel = room.GameObject;
        Build.Icon(room, Look.Thing("Sleep"), 184).FromLeft(168);
        Build.Title(room, "MainView/Quests/Next", Letters.Heading, 500).Left(WordsAt, 48);
        cooldownTimer = Build.Clock(room, Letters.Label).Left(WordsAt, -48);
        getNewButton = Build.Button(room, Tone.Blue, "MainView/Quests/Fetch", OnGetNewButtonClick, 540, Sizes.Small).FromRight(Sizes.PlatePadding + 270);
        getNewCost = Build.CostOn(getNewButton);
    }
}
