/*
 * Covers a friend row that is given a second state and the length check in the dialog for adding a
 * friend.
 */
using Orvane.UI.MetaUI;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Screens;

public sealed class FriendsTests : StageTest
{
    [Fact]
    public void A_row_that_is_used_again_offers_only_what_fits_its_new_friend()
    {
        var line = FriendUI.Prefab.Instantiate<FriendUI>(UI.UIUtil.mainCanvas!.Transform)!;
        var record = new Friends();
        record.UpdateFriend(new() { them = "Ada", origin = Friends.ORIGIN_THEM });
        line.SetFriend(Assert.Single(record.FriendRequests()));
        Assert.Equal((true, true, false), (line.accept.ActiveSelf, line.decline.ActiveSelf, line.remove.ActiveSelf));

        // The same name replaces the earlier request instead of adding a second record, and the
        // reused row must then swap its accept and decline buttons for the remove button.
        record.UpdateFriend(new() { them = "Ada", status = Friends.STATUS_FRIEND });
        line.SetFriend(Assert.Single(record.friends));
        Assert.Equal((false, false, true, "Ada is a friend"), (line.accept.ActiveSelf, line.decline.ActiveSelf, line.remove.ActiveSelf, line.text.Text));
    }

    [Fact]
    public void A_friend_code_is_handed_on_only_when_it_is_long_enough()
    {
        var screen = UIOverlayManager.Open<UIOverlayDialog>(UIAddFriendDialog.Prefab)!;
        var body = screen.GetComponent<UIAddFriendDialog>()!;
        List<string> asked = [];
        body.onAddFriendRequested.Add(asked.Add);
        Finger.WaitUntil(() => screen.openState == UIOverlay.OpenState.Opened);
        // Eight characters are one too few and nine are enough. Both codes go through the same
        // open dialog, so a refusal must not close it.
        foreach (string code in (string[])["12345678", "123456789"])
        {
            body.friendIdInput.text = code;
            Finger.Tap("Accept");
        }
        Assert.Equal(["123456789"], asked);
    }
}
