/*
 * Puts input fields of many kinds on one list: a name with a live greeting, a line to send, a
 * number, a password, a read-only and a disabled field, and a letter of several lines. Show builds
 * them from top to bottom and connects the first two with handlers; the others only need their
 * settings.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Fields of every kind, to type in, select in and paste into.</summary>
static class TypingPage
{
    const float Width = Sizes.Column - Sizes.PlatePadding * 2;

    [Scene("gallery/typing"), Exhibit("Typing", "A name, a number, a secret, a letter", "News", Tone.Blue)]
    static void Show()
    {
        var list = Page.Sewn("Typing", Quilting.Social);
        var notices = new Notices();

        Build.Header(list, "A name, on paper");
        var paper = Build.Patch(list, Tone.Light, Sizes.Column, 380);
        var name = Build.Field(paper, "Who goes there?", Width, limit: 20, size: Letters.Heading, isOnPaper: true).FromTop(140);
        var echo = Build.InkTitle(paper, "", maxWidth: Width).ForPlayers().FromBottom(100);
        // The handler is added before the name is set, so the starting text can reach the greeting
        // too. An empty name clears the greeting instead of leaving "Hello, " behind.
        name.onValueChanged.Add(text => echo.Text = text.Length > 0 ? $"Hello, {text}" : "");
        // The tags count towards the limit of 20 letters; this text has 16.
        name.text = "Wren <b>Bold</b>";
        // Focus is posted to the frame loop, so it is not taken in the middle of building the
        // page.
        FrameLoop.Post(name.ActivateInputField);

        Build.Header(list, "A line to send");
        var entry = Build.Group(list).SetSize(Sizes.Column, Sizes.Small);
        var line = Build.Field(entry, "Say something, up to 140 letters", Sizes.DialogRoom, limit: 140).Left(0);
        (line.submitOnDeselect, line.submitButton) = (false, Build.Button(entry, Tone.Blue, "Send", null, 256, Sizes.Small).FromRight(128));
        // The Send button has no handler of its own: it is given to the field as submitButton, and
        // the work is done here. The length comes from the text passed in, so clearing the field
        // afterwards doesn't affect it.
        line.onEndEdit.Add(text =>
        {
            notices.Show($"Letters sent: {text.Length}");
            line.text = "";
        });

        Build.Header(list, "A number and a secret");
        var pair = Build.Group(list).SetSize(Sizes.Column, Sizes.Small);
        Build.Field(pair, "-1.5", Sizes.Half).Left(0).contentType = UIInputField.ContentType.DecimalNumber;
        // The values are assigned from left to right, so the field is already a password field
        // when "soup" goes in.
        var secret = Build.Field(pair, "Not a word of it", Sizes.Half).Right(0);
        (secret.contentType, secret.asteriskChar, secret.text) = (UIInputField.ContentType.Password, '•', "soup");

        Build.Header(list, "Only to be read, and switched off");
        var closed = Build.Group(list).SetSize(Sizes.Column, Sizes.Small);
        // The two differ in kind: the left one is read-only but can still be selected and copied
        // from, while the right one is not interactable at all.
        var (read, off) = (Build.Field(closed, "", Sizes.Half).Left(0), Build.Field(closed, "", Sizes.Half).Right(0));
        (read.text, read.readOnly, off.text, off.Interactable) = ("Select me, copy me", true, "Not now", false);

        Build.Header(list, "A letter");
        Build.Field(list, "Dear guild,", Sizes.Column, lines: 4).text =
            "Dear guild,\nthe soup is on, the bridge is mended, and the beaver has been spoken to. He says that he will think about it. 🦫\nYours, Wren";
    }
}
