/*
 * Takes a friend's code in a dialog and raises it as a signal when the dialog is accepted. Each
 * change of the field goes through OnIdInputEnded, which keeps the code and the accept button in
 * step. Enabling the dialog and accepting it both empty the field, so no code is left over for the
 * next use.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Asks for a friend's code, and hands it to whoever listens.</summary>
public sealed class UIAddFriendDialog : Component
{
    const string Asset = "Overlay_AddFriend";
    const int ShortestId = 9;

    public UIInputField friendIdInput = null!;
    public string inputFriendId = "";
    public readonly Signal<string> onAddFriendRequested = new();

    public static OrvAssetPrefab Prefab => new(FriendUI.Bundle, Asset);

    public UIDialog dialog => GetComponent<UIDialog>()!;

    /// <summary>
    /// Only the length is tested: 8 characters leave the button disabled, 9 enable it.
    /// </summary>
    public void OnIdInputEnded(string id) =>
        (inputFriendId, dialog.acceptButton!.buttonState) = (id, id.Length < ShortestId ? ButtonState.Disabled : ButtonState.Normal);

    public void OnDialogAccepted(UIDialog dialog)
    {
        // Raised before Clear, which empties inputFriendId.
        onAddFriendRequested.Raise(inputFriendId);
        Clear();
    }

    protected override void OnCreated()
    {
        friendIdInput.onValueChanged.Add(OnIdInputEnded);
        friendIdInput.onEndEdit.Add(OnIdInputEnded);
        dialog.onDialogAccepted.Add(OnDialogAccepted);
    }

    protected override void OnEnabled() => Clear();

    /// <summary>
    /// The assignment yields the empty text, which is passed on directly, so the stored code and
    /// the button are reset whether or not the field raises its own event.
    /// </summary>
    void Clear() => OnIdInputEnded(friendIdInput.text = "");

    [Template(FriendUI.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIOverlayDialog>(Asset, "FriendsList/Add");
        Build.Icon(frame.Room, Look.Thing("Handshake"), 280);
        var field = Build.Field(frame.Room, "FriendsList/Code", limit: 40, size: Letters.Label, isOnPaper: true);
        frame.Answers("FriendsList/Ask", "Word/Cancel");
        return frame.Screen.GameObject.AddComponent<UIAddFriendDialog>(body => body.friendIdInput = field).GameObject;
    }
}
