/*
 * Fills a row with a fighter's guild icon, name, guild and trophies; the matchmaking screen has
 * one for the opponent and one for the player. Make builds the row and sets the fields, after
 * which SetData may be called again whenever the opponent changes. Unload covers the highlight and
 * the icon, while the texts stay as they are.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>Who is about to fight: name, guild and trophies.</summary>
public sealed class UIPvPTarget : Component, IUnloadable
{
    public Label playerNameText = null!, guildNameText = null!;
    public UIPlayerNameHighlight? playerNameHighlight;
    public UIAnchor? anchorGuildIcon;
    public UITextInt? mmrText;

    /// <summary>
    /// What is missing counts as 0: a null list gives 0, and heroes of 1200 and 800 with an empty
    /// place between them give 2000.
    /// </summary>
    public static int GetTargetTeamPower(IEnumerable<PvPUnitDesc?>? units) =>
        units?.Sum(static hero => hero?.GetPlayerUnitData()?.GetStat(StarUnitData.StatType.combatPower) ?? 0) ?? 0;

    /// <param name="targetInfo">Without it they are shown as in no guild.</param>
    public void SetData(PvPTargetDesc? target, MetaDungeonManager.TargetPlayerInfo? targetInfo, bool isSelectable = false)
    {
        // A null target is logged, and whatever the row showed before stays.
        if (target == null)
        {
            OrvDebug.LogWarning("[UIPvPTarget] Null target", this);
            return;
        }
        playerNameText.Text = target.playerName ?? "";
        playerNameHighlight?.Initialize(targetInfo?.isNameHighlighted ?? false);
        // An empty guild name is treated like a missing one.
        guildNameText.Text = targetInfo?.guildName is { Length: > 0 } guild ? guild : (StringParamLoc)"PlayerProfile/NoGuild";
        // Called without a guild too, then with a null ID; skipping the call would leave the icon
        // of the opponent before.
        anchorGuildIcon?.AddOrGetChild<UIGuildIcon>()?.Load(targetInfo?.guildIconID);
        mmrText?.SetValue(target.mmrTarget);
    }

    public void Unload()
    {
        playerNameHighlight?.Unload();
        anchorGuildIcon?.Unload();
    }

    /// <summary>Fills a row. <paramref name="tail"/> is the line at its right end, in which a button may follow the trophies.</summary>
    public static UIPvPTarget Make(Component row, float margin, out RectTransform tail)
    {
        const float sign = 160, nameWidth = 480;
        var target = row.GameObject.AddComponent<UIPvPTarget>();
        target.anchorGuildIcon = Build.Anchor(row, UIObjectPoolManager.ObjectType.GuildIcon, sign, sign).Left(margin);
        target.playerNameText = Build.Title(row, "", Letters.Heading, nameWidth).ForPlayers().Left(margin + sign + 20, 30);
        target.guildNameText = Build.Note(row, "", Letters.Body, maxWidth: nameWidth).ForPlayers().Left(margin + sign + 20, -36);
        target.playerNameHighlight = target.playerNameText.Highlightable();

        // Its content is packed against the right end, so a button added after the trophies stands
        // at the margin and moves them to the left.
        tail = Build.Group(row, "Tail").SetSize(Sizes.Half, Sizes.Small).Right(margin);
        tail.Abreast(Sizes.Gap, ChildAlignment.MiddleRight);
        target.mmrText = Build.Chip(tail, Goods.Thing("Trophy"), Letters.Heading).Number;
        return target;
    }
}
