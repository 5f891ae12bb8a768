/*
 * Takes a new name from the player, checks it locally and sends it to the server. OnIdInputEnded
 * switches the accept button as the text changes; accepting, by button or by the enter key, starts
 * VerifyNameAndSubmitName, and OnAnswer receives the result. A refusal from either check goes
 * through Refuse, which leaves the dialog open for another try. The isLoading flag allows one
 * request at a time.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using NameStatus = OrvNameUtil.NameStatus;

namespace Orvane.UI.MetaUI;

/// <summary>Lets the player take another name. It is checked here first, and the dialog stays until the server has agreed.</summary>
public sealed class UINameChangeDialog : UIOverlayDialog
{
    const string Bundle = "meta/settings/prefabs", Asset = "Overlay_NameChangeDialog";
    const string WaitId = "UINameChangeDialog.WaitForNameVerify", Hint = "PlayerProfile/EditNameWarning";
    /// <summary>
    /// In seconds, the longest that a submission waits for the name checker to become ready.
    /// </summary>
    const double LongestWait = 10;

    public LocalizedLabel infoText = null!;
    public UIInputField input = null!;

    bool isLoading;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    static string CurrentName => CurrentPlayer.data?.playerName ?? "";

    public void Init()
    {
        // The field starts with the present name, which is nothing to submit, so the accept button
        // starts disabled.
        input.text = CurrentName;
        (infoText.Term, dialog.acceptButton!.buttonState) = (Hint, ButtonState.Disabled);
    }

    /// <summary>
    /// This asks merely whether there is a text and whether it differs from the present name;
    /// length, characters and the rest are judged on submission.
    /// </summary>
    public void OnIdInputEnded(string newName) =>
        dialog.acceptButton!.buttonState = newName.Length == 0 || newName == CurrentName ? ButtonState.Disabled : ButtonState.Normal;

    public IEnumerator VerifyNameAndSubmitName(string name)
    {
        // A checker that is ready skips the loop, and the wait screen does not appear. After
        // LongestWait the name is put to it even if it is still not ready.
        for (double end = Time.Real + LongestWait; !OrvNameUtil.instance.IsReady() && Time.Real < end;)
        {
            MetaManager.ShowPleaseWaitCanvas(WaitId);
            yield return null;
        }
        // The trimmed name replaces the typed one, so what is checked is also what is sent: " Ada
        // " goes out as "Ada".
        var status = OrvNameUtil.instance.IsNameOk(name = name.Trim());
        MetaManager.HidePleaseWaitCanvas(WaitId);
        if (status != NameStatus.OK)
        {
            Refuse(NameRefusal.Of(status));
        }
        else if (!isLoading)
        {
            // Set until OnAnswer clears it, so accepting again in the meantime sends no second
            // request.
            isLoading = true;
            MetaManager.instance!.accountManager!.NameChange(name, OnAnswer);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        input.onValueChanged.Add(OnIdInputEnded);
        input.onEndEdit.Add(OnIdInputEnded);
        input.onEnterKey.Add(OnEnterKey);
    }

    protected override void OnOpen()
    {
        Init();
        base.OnOpen();
    }

    /// <summary>Only now can the field take the keys.</summary>
    protected override void OnOpened()
    {
        base.OnOpened();
        input.ActivateInputField();
    }

    /// <summary>
    /// Detaching may come while VerifyNameAndSubmitName is still waiting, before it reaches its own
    /// hiding of the wait screen.
    /// </summary>
    protected override void Detach() => MetaManager.HidePleaseWaitCanvas(WaitId);

    protected override void OnAccepted(UIDialog dialog)
    {
        OrvDebug.Log(input.text);
        if (input.text != CurrentName)
            StartTask(VerifyNameAndSubmitName(input.text));
        base.OnAccepted(dialog);
    }

    protected override void OnRejected(UIDialog dialog)
    {
        base.OnRejected(dialog);
        // The template turns off closing on an answer, so cancelling has to close the dialog here,
        // unless the base call already has.
        if (isOpen)
            Close();
    }

    /// <summary>The key ends the editing, which has to go on while there is no name to take.</summary>
    void OnEnterKey()
    {
        if (dialog.acceptButton!.buttonState == ButtonState.Disabled)
            input.ActivateInputField();
        else
            dialog.acceptButton.OnClick();
    }

    void OnAnswer(string? error)
    {
        // Cleared before the early return below, so that it does not depend on the dialog still
        // being open.
        isLoading = false;
        // A lost line or a server at rest says nothing about the name.
        OrvRestAPI.HandleTypicalErrors(error, isHandleAll: false);
        // The answer may come after the player has cancelled; then there is nothing left to close
        // or to write on.
        if (IsDestroyed || !isOpen)
            return;
        if (!OrvRestAPI.IsValidErr(error))
            Close();
        else
            Refuse("PlayerProfile/NameInvalid");
    }

    void Refuse(StringParamLoc reason)
    {
        // The reason stays in the note in the warning colour and also floats up from the accept
        // button. The field then takes the keys again for a correction.
        infoText.Term = new StringParamLoc(reason, TooltipConstants.ColorType.Bad);
        UIUtil.AddFloatingText(reason, spawnPos: dialog.acceptButton!.Transform.Position);
        input.ActivateInputField();
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UINameChangeDialog>(Asset, "PlayerProfile/NewName");
        var (screen, room) = (frame.Screen, frame.Room);
        // Accepting merely starts the check, so the dialog must stay open until OnAnswer closes
        // it.
        screen.dialog.closeOnAcceptOrReject = false;
        Build.Icon(room, Look.Thing("Note"), Sizes.Cell);
        screen.input = Build.Field(room, "PlayerProfile/YourName", limit: OrvNameUtil.DefaultMaxLength, size: Letters.Heading, isOnPaper: true);
        // An emoji would be a gap in everybody's lists.
        screen.input.onValidateInput = static (_, _, typed) => char.IsSurrogate(typed) ? '\0' : typed;
        screen.infoText = Build.Note(room, Hint, Letters.Body, Look.SoftInk).Size(Sizes.DialogRoom, Sizes.TallBar);
        frame.Answers("PlayerProfile/TakeName", "Word/Cancel");
        return screen.GameObject;
    }
}
