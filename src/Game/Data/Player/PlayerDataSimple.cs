/*
 * Plain identity, name and team level of a player, which PlayerData inherits and extends with the
 * full record.
 */
namespace Orvane.Zarkona;

/// <summary>What everybody may know of a player.</summary>
public class PlayerDataSimple
{
    public uint uid { get; set; }
    public string? id { get; set; }
    public string? playerName { get; set; }
    public bool isNameHighlight { get; set; }
    public DateTimeOffset? createdAt { get; set; }
    public DateTimeOffset? updatedAt { get; set; }
    public int teamLvl { get; set; }
}
