/*
 * Fills the lines that players have spoken, with the speaker's name and, in a guild, the role
 * beside it. SetMessage prepares these first and then calls the base, which writes the words and
 * runs Fit; in the other order the bubble would be measured with the last speaker's head. Name and
 * role take their colour from the player's id through GetTextColorByHash.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.SocketIO.Chat;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>What somebody said, in a bubble. Each speaker's name has a colour of its own.</summary>
public class UIChatMessagePlayer : UIChatMessage
{
    /// <summary>Gives the names their strength and depth; the hue is the speaker's.</summary>
    public Color nameBaseColor = Color.Hex(0x6D0E0E);

    public Label? playerNameText;
    public UIPlayerNameHighlight? nameHighlight;
    public Speech speech = null!;

    /// <summary>
    /// Only the hue depends on the id: 300 gives 45 / 255, about 0.18, the same as id 45. Large ids
    /// turn negative in the cast to int, hence Abs, and the step to long keeps Abs from overflowing
    /// on the smallest int.
    /// </summary>
    public static Color GetTextColorByHash(uint id, Color baseColor) =>
        (HSBColor.FromColor(baseColor) with { h = Math.Abs((long)(int)id) % 255 / 255f }).ToColor();

    public override void SetMessage(ChatMessage? message)
    {
        if (message != null)
            SetNameText(message.name, message.isNameHighlighted, message.playerId);
        base.SetMessage(message);
    }

    public void SetNameText(string? name, bool isHighlighted, uint playerId)
    {
        if (playerNameText == null)
            return;
        playerNameText.Text = name ?? "";
        // Id 0 stands for no player, so it gets no colour of its own.
        nameHighlight?.Initialize(isHighlighted, playerId == 0 ? null : GetTextColorByHash(playerId, nameBaseColor));
    }

    public override string? GetSenderString(string? senderName, uint senderId) => senderId == 0 || string.IsNullOrEmpty(senderName)
        ? senderName : StringUtil.ToRichTextColor(senderName, GetTextColorByHash(senderId, nameBaseColor));

    /// <summary>
    /// One's own line is copied at once, while others offer a menu that also leads to the profile.
    /// </summary>
    public override void OnButtonClick()
    {
        if (m_msg?.IsThisPlayer() == true)
            OnCopyMessage();
        else
            OpenMenu(OnShowPlayerProfile);
    }

    public void OnShowPlayerProfile()
    {
        if (m_msg != null)
            UIOverlayManager.instance?.OpenPlayerProfile(m_msg.playerId);
    }

    // The age grows while the line is shown.
    protected override float Fit() => speech.Fit(roomInHead: Sizes.Margin);
}

/// <summary>The same in the guild's room, with the speaker's seat beside the name.</summary>
public sealed class UIChatMessagePlayerGuild : UIChatMessagePlayer
{
    public Label roleText = null!;

    public override void SetMessage(ChatMessage? message)
    {
        UpdateRole(message);
        base.SetMessage(message);
    }

    public override void RefreshCellView() => SetMessage(m_msg);

    /// <summary>
    /// A speaker who is not found in the guild has the label switched off. Its old text stays, but
    /// Fit then leaves its width out.
    /// </summary>
    public void UpdateRole(ChatMessage? message)
    {
        var member = message == null ? null : Guilds?.guildInfo?.GetGuildMember(message.playerId);
        roleText.Enabled = member != null;
        if (member != null)
            (roleText.Text, roleText.Color) = (GuildsData.GetGuildRoleDisplayName(member.GetRole()), GetTextColorByHash(member.pid, nameBaseColor));
    }

    protected override float Fit()
    {
        var name = speech.Who.Rect;
        // The role starts one DenseGap after the name's right end and keeps the height the
        // template gave it.
        roleText.Place(name.AnchoredPosition.X + name.Size.X + Sizes.DenseGap, roleText.Rect.AnchoredPosition.Y);
        return speech.Fit(Sizes.Margin + (roleText.Enabled ? roleText.Rect.Size.X + Sizes.DenseGap : 0));
    }
}
