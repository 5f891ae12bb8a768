namespace Orvane.Zarkona;

/// <summary>Where a player stands with others: asked, friends or turned down. It is a record only; no server function fills it.</summary>
public sealed class Friends
{
    public sealed class Friend
    {
        public string? them;
        public int status;

        /// <summary>Who asked, or who declined.</summary>
        public int origin;
    }

    public const int STATUS_REQUEST = 0, STATUS_FRIEND = 1, STATUS_DECLINED = 2;
    public const int ORIGIN_ME = 0, ORIGIN_THEM = 1;

    public string? friendCode;
    public List<Friend> friends = [];

    public List<Friend> FriendRequests() => With(STATUS_REQUEST);

    public List<Friend> AcceptedFriends() => With(STATUS_FRIEND);

    public List<Friend> FriendDeclines() => With(STATUS_DECLINED);

    public void RemoveFriend(string? them) => friends.RemoveAll(friend => friend.them == them);

    /// <summary>It takes the place of all that was known of that player, at the end of the list.</summary>
    public void UpdateFriend(Friend friend)
    {
        RemoveFriend(friend.them);
        friends.Add(friend);
    }

    List<Friend> With(int status) => friends.FindAll(friend => friend.status == status);
}
