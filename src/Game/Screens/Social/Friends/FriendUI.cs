/*
 * Shows one friendship as a sentence with the buttons that fit it, next to two small relatives: a
 * row for somebody from a social network and a list cell that loads late. Make builds the row and
 * fills the fields that SetFriend uses. SetFriend works out words and buttons from the status and
 * from who began it, and DisableButtons hides the buttons until SetFriend runs again. The presses
 * are not handled here.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>How things stand with one other player, and the buttons that can change it. Whoever lists it listens to them.</summary>
public sealed class FriendUI : UILoadable
{
    public const string Bundle = "meta/friends/prefabs";
    const string Asset = "Friend";

    public GameObject accept = null!, decline = null!, remove = null!;
    public Label text = null!;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    public void SetFriend(Friends.Friend friend)
    {
        bool isMine = friend.origin == Friends.ORIGIN_ME;
        string? term = friend.status switch
        {
            Friends.STATUS_FRIEND => "FriendsList/IsFriend",
            Friends.STATUS_REQUEST => isMine ? "FriendsList/RequestTo" : "FriendsList/RequestFrom",
            Friends.STATUS_DECLINED => isMine ? "FriendsList/YouDeclined" : "FriendsList/DeclinedYou",
            _ => null,
        };
        // A status outside the three keeps the words of the last call, while the lines below still
        // hide the buttons.
        if (term != null)
            text.Text = new StringParamLoc(term, new object?[] { friend.them }).ToString();
        remove.SetActive(friend.status == Friends.STATUS_FRIEND);
        accept.SetActive(friend.status == Friends.STATUS_REQUEST && !isMine);
        // Reads the flag just set on accept, so both answers show together, and only for a request
        // that the other player began.
        decline.SetActive(accept.ActiveSelf);
    }

    public void DisableButtons()
    {
        foreach (var button in (GameObject[])[accept, decline, remove])
            button.SetActive(false);
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var line = GameObject.WithRect(Asset).Rect.SetSize(Sizes.Column, Sizes.RowHeight).GameObject.AddComponent<FriendUI>();
        var row = Build.Row(line, Tone.Dark).Arriving();
        Build.Icon(row, Look.Piece("Sign_Friends"), 88).Left(Sizes.RowPadding);
        line.text = Build.Title(row, "", Letters.Label, 960).ForPlayers().Left(144);
        line.accept = Build.SignButton(row, Tone.Green, "Tick").Right(Sizes.DenseGap).GameObject;
        line.decline = Build.SignButton(row, Tone.Red, "Close").Right(Sizes.DenseGap * 2 + Sizes.Small).GameObject;
        // Has the same place as accept, which works because SetFriend shows remove for a friend
        // and accept for a request, never both.
        line.remove = Build.SignButton(row, Tone.Red, "Bin").Right(Sizes.DenseGap).GameObject;
        return line.GameObject;
    }
}

/// <summary>Somebody whom the player knows from a social network.</summary>
public sealed class FacebookFriendUI : Component
{
    public Label friendName = null!;
    public Image? picture;

    public void SetFriend(string? id, string name) => friendName.Text = name;
}

/// <summary>A friend's place in a list, whose content is made after a moment.</summary>
public sealed class UIFriendsListCell : DelayLoadCellView
{
    public UIWidgetLoadDelay friendViewLoadWidget => cellViewLoadWidget;
}
