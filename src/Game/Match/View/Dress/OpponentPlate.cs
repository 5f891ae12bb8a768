/*
 * Builds and fills the plate that names the opponent. Make creates the parts and sets the
 * component's fields, so a plate has to come from there before Show can write to it; Show may be
 * called again for another opponent.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>Says above the battle whom it is against: trophies, name and guild.</summary>
public sealed class OpponentPlate : Component
{
    const float Width = 760, NameWidth = 440;

    UITextInt trophies = null!;
    Label playerName = null!, guildName = null!;

    public void Show(MetaDungeonManager.TargetPlayerInfo? opponent, uint mmr)
    {
        trophies.value = (int)mmr;
        // Without an opponent both names are emptied, while the trophies still show the number
        // given.
        playerName.Text = opponent?.playerName?.ToString() ?? "";
        playerName.Color = opponent is { isNameHighlighted: true } ? Look.Gold : Color.White;
        guildName.Text = opponent?.guildName ?? "";
        // Alone, the name sits near the middle; with a guild it moves up to 22, to clear the
        // guild's line at -26.
        playerName.Right(40, guildName.Text == "" ? 4 : 22);
        // Joins here: the guild's icon beside its name.
    }

    public static OpponentPlate Make(Component parent)
    {
        var plate = Build.Panel(parent, Tone.Purple, Width, 132).Named("Opponent");
        Build.Picture(plate, Look.Thing("Trophy"), 104).Left(16, 2);
        return plate.GameObject.AddComponent<OpponentPlate>(made =>
        {
            made.trophies = Build.Number(plate, 0, Letters.Label, "{0:n0}").Left(128, 4);
            made.trophies.text.Color = Look.Gold;
            made.playerName = Build.Title(plate, "", Letters.Label, NameWidth).ForPlayers();
            made.guildName = Build.Note(plate, "", Letters.Caption, maxWidth: NameWidth).ForPlayers().Right(40, -26);
        });
    }
}
