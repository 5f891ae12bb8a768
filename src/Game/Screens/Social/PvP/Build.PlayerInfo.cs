using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>
    /// Makes a row of this tone show somebody, from so far into it. Whoever wants the trophies too sets <see cref="UIPvPPlayerInfo.mmrText"/>.
    /// </summary>
    public static UIPvPPlayerInfo PlayerInfo(Component row, float x, Tone on, float width = 560)
    {
        var person = Person(row, x, on, width);
        return row.GameObject.AddComponent<UIPvPPlayerInfo>(info =>
        {
            (info.playerName, info.playerNameHighlight, info.guildName) = (person.Name, person.Name.Highlightable(), person.Guild);
            info.anchorGuildIcon = Anchor(person.Sign, UIObjectPoolManager.ObjectType.GuildIcon).Fill();
        });
    }
}
