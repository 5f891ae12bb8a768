/*
 * Writes the same age into a chat line and a mail letter and expects the same words from both, so
 * that the two cannot drift apart.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Screens.Social;

public sealed class ChatLineTests : StageTest
{
    /// <summary>
    /// Ages round up to the next whole unit: 92 seconds are more than one minute and read as 2 min,
    /// and 3605 seconds are just over an hour and read as 2 h.
    /// </summary>
    [Theory]
    [InlineData(30, "< 1 min ago")]
    [InlineData(92, "2 min ago")]
    [InlineData(3605, "2 h ago")]
    public void A_line_in_the_chat_is_as_old_as_a_letter_in_the_mail(int seconds, string age)
    {
        var line = GameObject.WithRect("Line").AddComponent<UIChatMessage>();
        (line.plate, line.msgText, line.timeText) = (line.GameObject.Rect, Build.Body(line, "", 400), Build.Note(line, ""));
        var letter = Build.Note(line, "");

        line.SetMessage(new() { msg = "Soup is on.", time = ServerTime.Now.AddSeconds(-seconds) });
        var mail = new Mail { createdAt = ServerTime.Now.AddSeconds(-seconds), type = nameof(Mail.MailType.SYS) };
        UIMailboxMessage.Write(mail, Build.Note(line, ""), Build.Note(line, ""), letter);

        Assert.Equal((age, age), (line.timeText.Text, letter.Text));
    }
}
